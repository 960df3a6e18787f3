#include "platform/graphics/Screen.h"

namespace ui {

Screen& Screen::main() {
    static Screen screen;
    return screen;
}

Rect Screen::referenceBounds() const {
    auto [shorter, longer] = std::minmax({bounds_.width, bounds_.height});
    return {0, 0, shorter, longer};
}

}  // namespace ui
