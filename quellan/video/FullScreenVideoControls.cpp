/*
 * Shows a bar with a play/pause button, elapsed time, progress and total time.
 * setPlaybackProgress() stores the times and passes them through showProgress() to the labels and
 * the progress bar, whose widths are then laid out again. The button changes nothing here but
 * forwards the choice to the delegate, so the times move on only when new progress is set.
 */
#include "quellan/video/FullScreenVideoControls.h"

#include "kit/base/LocalizedString.h"
#include "platform/base/Text.h"
#include "quellan/theme/FontUseCase.h"

namespace quellan {

namespace {

constexpr double barHeight = 47;

std::string timeText(double seconds) {
    auto text = ui::clockText(seconds);
    // Stands in for times that have no clock text.
    return text ? *text : localizedString("VIDEO_PLAYBACK_DEFAULT_DURATION");
}

Ref<DynamicTypeLabel> makeTimeLabel() {
    auto label = make<DynamicTypeLabel>(FontUseCase::videoControlsTime);
    VideoControlBackdrop::applyTrackTextColor(*label);
    return label;
}

}  // namespace

FullScreenVideoControls::FullScreenVideoControls()
    : playPauseButton_(make<VideoControlButton>(VideoControlButtonType::smallPause, VideoControlButtonType::smallPlay,
                                                VideoControlButtonStyle::glyphOnly)),
      currentTimeLabel_(makeTimeLabel()),
      totalDurationLabel_(makeTimeLabel()) {
    addSubview(backdrop_);
    ui::View& content = backdrop_->contentView();
    content.addSubviews({progressBar_, playPauseButton_, currentTimeLabel_, totalDurationLabel_});
    showProgress();
    // The button belongs to these controls, so a strong reference in its handler would keep both
    // alive forever. Without controls or a delegate, a tap does nothing.
    playPauseButton_->setSelectionHandler([self = Weak<FullScreenVideoControls>(this)](bool isPaused) {
        Ref<FullScreenVideoControls> controls = self.lock();
        auto delegate = controls ? controls->delegate_.lock() : nullptr;
        if (delegate) isPaused ? delegate->pause() : delegate->play();
    });
}

void FullScreenVideoControls::setPlaybackProgress(const PlaybackProgress& progress) {
    playbackProgress_ = progress;
    showProgress();
}

double FullScreenVideoControls::percentComplete() const {
    auto [currentTime, totalDuration] = playbackProgress_;
    // 30 of 120 seconds give 0.25. A duration of zero, as before the first progress arrives, or
    // one that is not a number gives 0 instead of an invalid fraction.
    return totalDuration > 0 ? currentTime / totalDuration : 0;
}

void FullScreenVideoControls::showProgress() {
    currentTimeLabel_->setText(timeText(playbackProgress_.currentTime));
    totalDurationLabel_->setText(timeText(playbackProgress_.totalDuration));
    progressBar_->setFraction(percentComplete());
    // New texts can change the width of the labels, and the progress bar fills the space between
    // them.
    setNeedsLayout();
}

ui::Size FullScreenVideoControls::sizeThatFits(ui::Size available) { return {available.width, barHeight}; }

void FullScreenVideoControls::layoutSubviews() {
    constexpr double horizontalInset = 20, buttonToLabel = 20, labelToBar = 5;
    ui::Rect area = bounds();
    // Centers the view vertically: one 27 high starts at 10 in a bar of 47.
    auto place = [&](const Ref<ui::View>& view, double x, ui::Size size) {
        view->setFrame({{x, (area.height - size.height) / 2}, size});
    };
    backdrop_->setFrame(area);
    place(playPauseButton_, horizontalInset, playPauseButton_->sizeThatFits(area.size()));
    place(currentTimeLabel_, playPauseButton_->frame().maxX() + buttonToLabel,
          currentTimeLabel_->sizeThatFits(area.size()));
    ui::Size totalSize = totalDurationLabel_->sizeThatFits(area.size());
    place(totalDurationLabel_, area.width - horizontalInset - totalSize.width, totalSize);
    double left = currentTimeLabel_->frame().maxX() + labelToBar;
    // Placed last, since it takes what the labels leave. In a width of 400, a total time 40 wide
    // starts at 340; if the current time ends at 110, the bar runs from 115 for 340 - 5 - 115 =
    // 220.
    place(progressBar_, left, {totalDurationLabel_->frame().x - labelToBar - left, VideoTrack::thickness});
}

}  // namespace quellan
