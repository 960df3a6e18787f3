/*
 * Casts a shadow along the outline of a rounded rectangle. The setters store the corner or shadow
 * and request a layout, in which the shadow path is rebuilt.
 */
#include "quellan/views/ShadowView.h"

namespace quellan {

void ShadowView::setCorner(double radius, CornerStyle style) {
    if (corner_ == Corner{radius, style}) return;
    corner_ = {radius, style};
    roundCorners(*this, radius, style);
    setNeedsLayout();
}

// The alpha of the shadow's color determines the opacity, so the layer's shadowOpacity is 1 for every shadow.
void ShadowView::setShadow(const std::optional<Shadow>& shadow) {
    shadow_ = shadow;
    layer().setShadowColor(shadow ? std::optional(shadow->color) : std::nullopt);
    layer().setShadowRadius(shadow ? shadow->blurRadius : 0);
    layer().setShadowOffset(shadow ? shadow->offset : ui::Size());
    layer().setShadowOpacity(shadow ? 1 : 0);
    // A shadow lies outside the bounds, so clipping would cut it off.
    setClipsToBounds(!shadow);
    setNeedsLayout();
}

void ShadowView::layoutSubviews() {
    auto outline = corner_.style == CornerStyle::continuous ? ui::Path::continuous(bounds(), corner_.radius)
                                                            : ui::Path::rounded(bounds(), corner_.radius);
    // The path is built from the current bounds and doesn't follow them by itself, so each layout
    // must set it again.
    layer().setShadowPath(corner_.radius > 0 ? outline : ui::Path::rect(bounds()));
}

}  // namespace quellan
