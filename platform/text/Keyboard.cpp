#include "platform/text/Keyboard.h"

#include "platform/base/NotificationCenter.h"
#include "platform/graphics/Screen.h"
#include "platform/input/TextInput.h"
#include "platform/views/Responder.h"

namespace ui {

namespace {

double keyboardHeight = 0;
bool isShown = false;
int movesOfFocus = 0;  // that are going on, one inside the other

struct MoveOfFocus {
    MoveOfFocus() { ++movesOfFocus; }
    ~MoveOfFocus() { --movesOfFocus; }
};

}  // namespace

double Keyboard::height() { return keyboardHeight; }

void Keyboard::setHeight(double height) { keyboardHeight = height; }

void Keyboard::follow(const std::function<void()>& moveFocus) {
    {
        MoveOfFocus move;
        moveFocus();
    }
    bool isNeeded = keyboardHeight > 0 && as<TextInput>(Responder::firstResponder());
    if (movesOfFocus > 0 || isNeeded == isShown) return;
    isShown = isNeeded;
    if (isShown) {
        Rect screen = Screen::main().bounds();
        Rect endFrame(screen.x, screen.maxY() - keyboardHeight, screen.width, keyboardHeight);
        NotificationCenter::main().post(std::string(willShow), nullptr, {{"endFrame", endFrame}});
    } else {
        NotificationCenter::main().post(std::string(willHide));
    }
}

}  // namespace ui
