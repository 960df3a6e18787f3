/*
 * Fills a bar either by counted steps or by elapsed time, beside an optional button.
 * setProgressType() chooses the mode and its initial progress. From there,
 * setIncrementalProgress() sets the steps, while start() lets a display link add the time between
 * frames until stop(). These paths meet in showProgress(), which gives the track a fraction. The
 * time comes from the display link, not from a player.
 */
#include "quellan/video/ProgressBarControl.h"

#include <algorithm>

namespace quellan {

namespace {

using Incremental = ProgressType::Incremental;
using Continuous = ProgressType::Continuous;

constexpr double barHeight = 8;
constexpr ui::Color trackColor = ui::Color::gray().withAlpha(0.8);

// 0 if there are no steps or no time.
double fraction(double part, double whole) { return whole > 0 ? part / whole : 0; }

}  // namespace

ProgressBarControl::ProgressBarControl() : backgroundBar_(make<VideoTrack>(trackColor, ui::Color::white())) {
    addSubview(backgroundBar_);
}

// Button.

void ProgressBarControl::setVideoControlButton(Ref<VideoControlButton> button) {
    if (videoControlButton_) videoControlButton_->removeFromSuperview();
    videoControlButton_ = std::move(button);
    if (videoControlButton_) addSubview(videoControlButton_);
    setNeedsLayout();
}

void ProgressBarControl::setSelected(bool selected) {
    Control::setSelected(selected);
    if (videoControlButton_) videoControlButton_->setSelected(selected);
}

void ProgressBarControl::setVideoControlSelectionHandler(std::function<void(bool)> handler) {
    // The handler is kept only by the button, so a replacement button needs it set again.
    if (videoControlButton_) videoControlButton_->setSelectionHandler(std::move(handler));
}

// Progress.

void ProgressBarControl::setProgressType(const ProgressType& type) {
    // Keeps time that passed under the old type from counting toward the new one. The bar then
    // waits for start().
    stop();
    progressType_ = type;
    if (auto* steps = std::get_if<Incremental>(&type.value)) incrementalProgress_ = steps->initialStep;
    if (auto* time = std::get_if<Continuous>(&type.value)) {
        // For example, 5 of 20 seconds gives 0.25.
        continuousProgress_ = fraction(time->initialDuration, time->totalDuration);
    }
    showProgress();
}

void ProgressBarControl::setIncrementalProgress(int64_t steps) {
    incrementalProgress_ = steps;
    showProgress();
}

void ProgressBarControl::start() {
    // Steps do not advance with time, so there is nothing to run.
    if (!std::holds_alternative<Continuous>(progressType_.value)) return;
    if (!displayLink_) {
        // Created once and then reused. The bar owns the link, so the callback holds the bar
        // weakly to avoid a cycle.
        displayLink_ = make<ui::DisplayLink>([self = Weak<ProgressBarControl>(this)](const ui::DisplayLink& link) {
            if (auto bar = self.lock()) bar->updateProgress(link);
        });
    }
    displayLink_->setPaused(false);
}

void ProgressBarControl::stop() {
    // Without the reset, the first frame after a restart would add the whole pause to the
    // progress.
    lastTimestamp_.reset();
    if (displayLink_) displayLink_->setPaused(true);
}

void ProgressBarControl::updateProgress(const ui::DisplayLink& link) {
    auto* time = std::get_if<Continuous>(&progressType_.value);
    double now = link.targetTimestamp();
    // The first frame only records its time. Later, a gap of 0.5 seconds in a total of 20 adds
    // 0.025.
    if (time && lastTimestamp_) continuousProgress_ += fraction(now - *lastTimestamp_, time->totalDuration);
    lastTimestamp_ = now;
    showProgress();
}

void ProgressBarControl::showProgress() {
    if (auto* steps = std::get_if<Incremental>(&progressType_.value)) {
        // Limits only what is shown: 12 of 10 steps fills the bar and -3 leaves it empty, while
        // incrementalProgress_ keeps the given number.
        int64_t done = std::max<int64_t>(std::min(incrementalProgress_, steps->totalSteps), 0);
        backgroundBar_->setFraction(fraction(done, steps->totalSteps));
    } else {
        backgroundBar_->setFraction(continuousProgress_);
    }
}

void ProgressBarControl::didMoveToSuperview() {
    Control::didMoveToSuperview();
    // Adding the bar to a view again does not resume it; that takes another start().
    if (!superview()) stop();
}

// Layout.

ui::Size ProgressBarControl::sizeThatFits(ui::Size available) {
    double button = videoControlButton_ ? videoControlButton_->sizeThatFits(available).height : 0;
    return {available.width, std::max(barHeight, button)};
}

void ProgressBarControl::layoutSubviews() {
    constexpr double buttonToBar = 10;
    ui::Size size = bounds().size();
    ui::Point bar;
    if (videoControlButton_) {
        ui::Size button = videoControlButton_->sizeThatFits(size);
        videoControlButton_->setFrame({{}, button});
        // A button 44 wide in a control 44 high puts the bar at x = 54 and y = (44 - 8) / 2 = 18.
        // Without a button, the bar starts at the origin and takes the full width.
        bar = {button.width + buttonToBar, (size.height - barHeight) / 2};
    }
    backgroundBar_->setFrame({bar, {size.width - bar.x, barHeight}});
}

}  // namespace quellan
