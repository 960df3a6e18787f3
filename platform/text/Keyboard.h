#pragma once

#include <functional>
#include <string_view>

namespace ui {

// The on-screen keyboard: there while somebody types into something. With a height, willShow (with "endFrame", a Rect
// on the screen) is posted when editing starts and willHide when it ends.
class Keyboard {
public:
    static constexpr std::string_view willShow = "Keyboard.willShow";
    static constexpr std::string_view willHide = "Keyboard.willHide";

    static double height();  // 0: the user has a real one
    static void setHeight(double height);

    // Moves the focus. The keyboard follows when all of it is over, so it stays between one field and the next.
    static void follow(const std::function<void()>& moveFocus);
};

}  // namespace ui
