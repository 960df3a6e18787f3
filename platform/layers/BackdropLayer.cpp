#include "platform/layers/BackdropLayer.h"

namespace ui {

void BackdropLayer::setLook(const BackdropLook& style) {
    if (style == style_) return;
    style_ = style;
    setNeedsDisplay();
}

}  // namespace ui
