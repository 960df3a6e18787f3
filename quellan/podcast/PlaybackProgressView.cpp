/*
 * Draws a rounded track with a filled subview, whose width is computed from the progress at the
 * next layout.
 */
#include "quellan/podcast/PlaybackProgressView.h"

#include <cmath>

#include "quellan/theme/Theme.h"

namespace quellan {

PlaybackProgressView::PlaybackProgressView() {
    progressView_->setBackgroundColor(Theme::playbackProgressColor);
    setBackgroundColor(Theme::playbackProgressTrackColor);
    setCornerRadius(progressHeight / 2);
    // Cuts the rectangular fill to the track's round ends.
    setClipsToBounds(true);
    addSubview(progressView_);
}

void PlaybackProgressView::setPlaybackProgress(double progress) {
    playbackProgress_ = progress;
    setNeedsLayout();
}

void PlaybackProgressView::layoutSubviews() {
    ui::Rect fill = bounds();
    // Rounded down to whole points: 100 points at 0.337 give 33.
    fill.width = std::floor(fill.width * playbackProgress_);
    progressView_->setFrame(fill);
}

}  // namespace quellan
