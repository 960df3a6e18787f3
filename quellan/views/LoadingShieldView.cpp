#include "quellan/views/LoadingShieldView.h"

#include "kit/base/LocalizedString.h"
#include "kit/metrics/MetricsLogger.h"
#include "platform/base/Text.h"
#include "platform/controls/ActivityIndicator.h"
#include "platform/layers/Animation.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/DiagnosticBackdrop.h"

namespace quellan {

namespace {

constexpr double appearanceDelay = 1;
constexpr double longLoadThreshold = 5;
constexpr double fadeDuration = 0.15;
constexpr double gap = 7;  // below the spinner and below the caption
constexpr double dotSide = 8;
constexpr ui::Color dotColor = ui::Color::white(254 / 255.0);

}  // namespace

LoadingShieldView::LoadingShieldView(const ui::Rect& frame)
    : View(frame),
      diagnosticBackdrop_(make<DiagnosticBackdrop>()),
      activityIndicator_(make<ui::ActivityIndicator>()),
      label_(make<DynamicTypeLabel>(FontUseCase::loadingShieldMessage)),
      longLoadIndicator_(make<ui::View>(ui::Rect(0, 0, dotSide, dotSide))) {
    layer().setBackgroundColor(ui::Color::white());
    activityIndicator_->setHidesWhenStopped(false);
    activityIndicator_->setAlpha(0);
    label_->setTextAlignment(ui::TextAlignment::center);
    label_->setText(localizedString("LOADING"));
    label_->setAlpha(0);
    longLoadIndicator_->setCornerRadius(dotSide / 2);
    longLoadIndicator_->setBackgroundColor(dotColor);
    longLoadIndicator_->setHidden(true);
    setColor(color_);
    addSubviews({diagnosticBackdrop_, activityIndicator_, label_, longLoadIndicator_});
}

void LoadingShieldView::setColor(ui::Color color) {
    color_ = color;
    activityIndicator_->setColor(color);
    label_->setTextColor(color);
}

void LoadingShieldView::setAnimating(bool animating) {
    isAnimating_ = animating;
    if (animating) {
        activityIndicator_->start();
        fadeContent(0, 1);
        diagnosticBackdrop_->loadIfNeeded();
    } else {
        activityIndicator_->stop();
        fadeContent(1, 0);
    }
}

void LoadingShieldView::fadeContent(double from, double to) {
    ui::withoutAnimation([&] { setContentAlpha(from); });
    ui::animate(fadeDuration, {.allowsTouches = true}, [&] { setContentAlpha(to); });
}

void LoadingShieldView::setContentAlpha(double alpha) {
    activityIndicator_->setAlpha(alpha);
    label_->setAlpha(alpha);
}

// Restarts the timers of the spinner and the dot.
void LoadingShieldView::willMoveToSuperview(ui::View* superview) {
    View::willMoveToSuperview(superview);
    for (const auto& task : {appearance_, longLoad_}) {
        if (task) task->cancel();
    }
    longLoadIndicator_->setHidden(true);
    ui::withoutAnimation([&] { setContentAlpha(0); });
    if (!superview) return;
    if (showsImmediately_) {
        setAnimating(true);
    } else {
        appearance_ = after(appearanceDelay, [](LoadingShieldView& shield) { shield.setAnimating(true); });
    }
    longLoad_ = after(longLoadThreshold, [](LoadingShieldView& shield) {
        shield.longLoadIndicator_->setHidden(false);
        MetricsLogger("loading").logInfo("Passed " + ui::shortestText(longLoadThreshold) + "s threshold");
    });
}

Ref<ui::Task> LoadingShieldView::after(double seconds, void (*step)(LoadingShieldView&)) {
    return ui::MainQueue::after(seconds, [self = Weak<LoadingShieldView>(this), step] {
        if (auto shield = self.lock()) step(*shield);
    });
}

ui::Size LoadingShieldView::sizeThatFits(ui::Size available) {
    ui::Size spinner = activityIndicator_->sizeThatFits(available), label = label_->sizeThatFits(available);
    return {std::max(spinner.width, label.width), spinner.height + gap + label.height};
}

void LoadingShieldView::layoutSubviews() {
    diagnosticBackdrop_->place();
    ui::Rect area = marginRect(*this);
    ui::Size spinner = activityIndicator_->sizeThatFits(area.size()), label = label_->sizeThatFits(area.size());
    double top = area.midY() - (spinner.height + gap + label.height) / 2;
    activityIndicator_->setFrame({{area.midX() - spinner.width / 2, top}, spinner});
    label_->setFrame({area.x, top + spinner.height + gap, area.width, label.height});
    longLoadIndicator_->setFrame({area.midX() - dotSide / 2, label_->frame().maxY() + gap, dotSide, dotSide});
}

}  // namespace quellan
