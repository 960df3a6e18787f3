/*
 * Shows one image through the view's layer. A new image and changes of tint, traits or direction
 * all end in showImage(), which sets the layer's contents and tint afresh from the current state.
 */
#include "platform/views/ImageView.h"

namespace ui {

// The frame is computed before `image` is moved from, because base classes are initialized before
// members.
ImageView::ImageView(Ref<Image> image) : View(Rect({}, image ? image->size() : Size{})), image_(std::move(image)) {
    setUserInteractionEnabled(false);
    showImage();
}

void ImageView::setImage(Ref<Image> image) {
    image_ = std::move(image);
    showImage();
}

void ImageView::showImage() {
    bool isMirrored = image_ && image_->mirrorsForRightToLeft() && layoutDirection() == LayoutDirection::rightToLeft;
    layer().setContents(isMirrored ? image_->mirrored() : image_);
    layer().setContentsTint(image_ && image_->isTemplate() ? std::optional(tintColor()) : std::nullopt);
}

Size ImageView::sizeThatFits(Size) { return image_ ? image_->size() : Size{}; }

Size ImageView::intrinsicContentSize() { return image_ ? image_->size() : View::intrinsicContentSize(); }

void ImageView::tintColorDidChange() { showImage(); }

void ImageView::traitCollectionDidChange(const TraitCollection*) { showImage(); }

// The override leaves the traits unchanged, so traitCollectionDidChange() is not called and the
// image must be shown again here.
void ImageView::setLayoutDirectionOverride(LayoutDirection direction) {
    View::setLayoutDirectionOverride(direction);
    showImage();
}

}  // namespace ui
