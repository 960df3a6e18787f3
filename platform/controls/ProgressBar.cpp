/*
 * Draws progress as two stacked image views, a track over the whole bounds and a filled part whose
 * width is the bar's width times the progress. The setters only store a value or an image and
 * request a layout; layoutSubviews() then computes the frames and corner radii. showColors() has
 * to run after each change of an image or the tint color, because a part gets a background color
 * only while it has no image.
 */
#include "platform/controls/ProgressBar.h"

#include "platform/graphics/Pixels.h"

namespace ui {

namespace {

constexpr double thickness = 2;
constexpr Color trackColor = Color::gray().withAlpha(0.2);

}  // namespace

ProgressBar::ProgressBar() : View({0, 0, 0, thickness}), track_(make<ImageView>()), filledPart_(make<ImageView>()) {
    setUserInteractionEnabled(false);
    addSubviews({track_, filledPart_});
    showColors();
}

void ProgressBar::setProgress(float progress) {
    float clamped = progress > 0 ? std::min(progress, 1.0f) : 0;  // also 0 for NaN
    if (clamped == progress_) return;
    progress_ = clamped;
    setNeedsLayout();
}

Ref<Image> ProgressBar::trackImage() const { return track_->image(); }

void ProgressBar::setTrackImage(Ref<Image> image) {
    track_->setImage(std::move(image));
    showColors();
}

Ref<Image> ProgressBar::progressImage() const { return filledPart_->image(); }

void ProgressBar::setProgressImage(Ref<Image> image) {
    filledPart_->setImage(std::move(image));
    showColors();
}

Size ProgressBar::sizeThatFits(Size available) { return {available.width, thickness}; }

Size ProgressBar::intrinsicContentSize() { return {noIntrinsicSize, thickness}; }

void ProgressBar::layoutSubviews() {
    Rect bounds = this->bounds();
    Rect filled = bounds;
    // At a width of 200 and a progress of 0.25, the filled part is 50 wide. mirrored() then places
    // it for the layout direction.
    filled.width *= progress_;
    track_->setFrame(bounds);
    filledPart_->setFrame(mirrored(filled, bounds, layoutDirection()));
    track_->setCornerRadius(track_->image() ? 0 : bounds.height / 2);
    filledPart_->setCornerRadius(filledPart_->image() ? 0 : bounds.height / 2);
}

void ProgressBar::tintColorDidChange() {
    View::tintColorDidChange();
    showColors();
}

void ProgressBar::showColors() {
    track_->setBackgroundColor(track_->image() ? std::nullopt : std::optional(trackColor));
    filledPart_->setBackgroundColor(filledPart_->image() ? std::nullopt : std::optional(tintColor()));
    setNeedsLayout();
}

}  // namespace ui
