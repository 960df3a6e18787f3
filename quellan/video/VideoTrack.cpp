/*
 * Draws a progress track as a clipped background with one child view laid from its left edge;
 * setFraction() only stores the value, and the next layout pass turns it into the width of the
 * fill.
 */
#include "quellan/video/VideoTrack.h"

#include "quellan/video/VideoControlBackdrop.h"

namespace quellan {

VideoTrack::VideoTrack(ui::Color color, ui::Color fillColor) {
    setUserInteractionEnabled(false);
    setClipsToBounds(true);
    setBackgroundColor(color);
    fill_->setBackgroundColor(fillColor);
    addSubview(fill_);
}

Ref<VideoTrack> VideoTrack::makeForBackdrop() {
    auto track = make<VideoTrack>(ui::Color::clear(), ui::Color::clear());
    VideoControlBackdrop::applyUnfilledTrackColor(*track);
    VideoControlBackdrop::applyFilledTrackColor(*track->fill_);
    track->fill_->setCornerRadius(thickness / 2);
    return track;
}

void VideoTrack::setFraction(double fraction) {
    fraction_ = fraction;
    setNeedsLayout();
}

void VideoTrack::layoutSubviews() {
    ui::Size size = bounds().size();
    setCornerRadius(size.height / 2);
    // A fraction of 0.25 on a track 200 wide fills 50.
    fill_->setFrame({0, 0, size.width * fraction_, size.height});
}

}  // namespace quellan
