#pragma once

#include <functional>
#include <string_view>

namespace ui {

// The on-screen keyboard. Unless its height is 0, willShow is posted when text editing starts, with the keyboard's
// frame on the screen as "endFrame" (a Rect), and willHide when editing ends.
class Keyboard {
public:
    static constexpr std::string_view willShow = "Keyboard.willShow";
    static constexpr std::string_view willHide = "Keyboard.willHide";

    static double height();  // 0 by default: the user has a hardware keyboard
    static void setHeight(double height);

    // Calls `moveFocus`, then shows or hides the keyboard if necessary. Nested calls leave that to the outermost one,
    // so that the keyboard stays while the focus moves from field to field.
    static void changeFocus(const std::function<void()>& moveFocus);
};

}  // namespace ui
