/*
 * Replaces the blur's style, and redraws only if it differs.
 */
#include "platform/layers/BackdropLayer.h"

namespace ui {

void BackdropLayer::setStyle(const BackdropStyle& style) {
    if (style == style_) return;
    style_ = style;
    setNeedsDisplay();
}

}  // namespace ui
