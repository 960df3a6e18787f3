#pragma once

#include <string_view>

namespace ui {

// The on-screen keyboard. With a height, willShow (with "endFrame", a Rect) is posted when editing starts and willHide
// when it ends, and nothing when the focus moves from field to field.
class Keyboard {
public:
    static constexpr std::string_view willShow = "Keyboard.willShow";
    static constexpr std::string_view willHide = "Keyboard.willHide";

    static double height();  // 0: the user has a real one
    static void setHeight(double height);

    static void editingDidBegin();
    static void editingDidEnd();
};

}  // namespace ui
