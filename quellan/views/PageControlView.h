#pragma once

#include <functional>

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class PageControl;
}

namespace quellan {

// Notified when the user has scrolled to another screenshot.
class ScreenshotPaginationListener {
public:
    virtual ~ScreenshotPaginationListener() = default;

    virtual void focusedScreenshotDidChange(int index) = 0;
};

// Dots below a row of screenshots, one for each screenshot.
class PageControlView : public ui::View, public virtual ScreenshotPaginationListener {
public:
    explicit PageControlView(int pageCount);

    ui::PageControl& pageControl() const { return *pageControl_; }
    const std::function<void(int page)>& valueChangedHandler() const { return valueChangedHandler_; }
    void setValueChangedHandler(std::function<void(int page)> handler) { valueChangedHandler_ = std::move(handler); }

    void focusedScreenshotDidChange(int index) override;  // does not call the handler
    void layoutSubviews() override;

private:
    const Ref<ui::PageControl> pageControl_;
    std::function<void(int page)> valueChangedHandler_;  // called when the user has chosen another page
};

}  // namespace quellan
