#include "platform/layers/BackdropLayer.h"

namespace ui {

void BackdropLayer::setLook(const BackdropLook& look) {
    if (look == look_) return;
    look_ = look;
    setNeedsDisplay();
}

}  // namespace ui
