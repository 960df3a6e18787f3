#pragma once

#include <functional>

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class PageControl;
}

namespace quellan {

// Hears which screenshot stands in front.
class ScreenshotPaginationListener {
public:
    virtual ~ScreenshotPaginationListener() = default;

    virtual void focusedScreenshotDidChange(int index) = 0;
};

// The dots below a row of screenshots, one for each.
class PageControlView : public ui::View, public virtual ScreenshotPaginationListener {
public:
    explicit PageControlView(int pageCount);

    ui::PageControl& pageControl() const { return *pageControl_; }
    const std::function<void(int page)>& valueChangedHandler() const { return valueChangedHandler_; }
    void setValueChangedHandler(std::function<void(int page)> handler) { valueChangedHandler_ = std::move(handler); }

    void focusedScreenshotDidChange(int index) override;  // moves the dots, without a call of the handler
    void layoutSubviews() override;

private:
    const Ref<ui::PageControl> pageControl_;
    std::function<void(int page)> valueChangedHandler_;  // the user has chosen another page
};

}  // namespace quellan
