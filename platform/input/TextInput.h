#pragma once

#include <string_view>

namespace ui {

enum class CaretMove { left, right, up, down, toStart, toEnd };

// Implemented by responders that receive typed text while they are the first responder.
class TextInput {
public:
    virtual ~TextInput() = default;

    virtual void insertText(std::string_view text) = 0;
    virtual void deleteBackward() = 0;
    virtual void deleteForward() {}
    virtual void pressReturn() = 0;
    virtual void moveCaret(CaretMove move) {}
};

}  // namespace ui
