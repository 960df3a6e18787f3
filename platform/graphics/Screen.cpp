/*
 * Holds the properties of the shared screen and, through change(), calls the observers when a
 * setter brings a different value.
 */
#include "platform/graphics/Screen.h"

namespace ui {

Screen& Screen::main() {
    static Screen screen;
    return screen;
}

template <class T>
void Screen::change(T& field, const T& value) {
    if (value == field) return;
    // Stored before the handlers run, so that they read the new value.
    field = value;
    for (const auto& handler : handlers_.current()) handler();
}

void Screen::setScale(double scale) { change(scale_, scale); }
void Screen::setDisplayScale(std::optional<double> scale) { change(displayScale_, scale); }
void Screen::setBounds(const Rect& bounds) { change(bounds_, bounds); }

Rect Screen::referenceBounds() const {
    auto [shorter, longer] = std::minmax({bounds_.width, bounds_.height});
    return {0, 0, shorter, longer};
}

}  // namespace ui
