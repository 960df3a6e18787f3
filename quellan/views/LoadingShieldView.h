#pragma once

#include "platform/base/MainQueue.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class ActivityIndicator;
}

namespace quellan {

class DiagnosticBackdrop;
class DynamicTypeLabel;

// Covers a page while it loads. The spinner appears after a second.
class LoadingShieldView : public ui::View {
public:
    explicit LoadingShieldView(const ui::Rect& frame = {});

    ui::Color color() const { return color_; }  // color of spinner and caption
    void setColor(ui::Color color);
    bool isAnimating() const { return isAnimating_; }
    void setAnimating(bool animating);  // fades spinner and caption in or out
    bool showsImmediately() const { return showsImmediately_; }
    void setShowsImmediately(bool shows) { showsImmediately_ = shows; }  // call before adding the shield

    void willMoveToSuperview(ui::View* superview) override;
    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    void fadeContent(double from, double to);
    void setContentAlpha(double alpha);
    Ref<ui::Task> after(double seconds, void (*step)(LoadingShieldView& shield));

    Ref<DiagnosticBackdrop> diagnosticBackdrop_;
    Ref<ui::ActivityIndicator> activityIndicator_;
    Ref<DynamicTypeLabel> label_;
    Ref<ui::View> longLoadIndicator_;  // a barely visible dot, for engineers
    Ref<ui::Task> appearance_, longLoad_;
    ui::Color color_ = ui::Color::black().withAlpha(0.6);
    bool isAnimating_ = false;
    bool showsImmediately_ = false;
};

}  // namespace quellan
