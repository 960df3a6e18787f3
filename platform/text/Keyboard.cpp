/*
 * Decides when the on-screen keyboard appears or disappears, and announces it. Focus moves run
 * inside changeFocus(), whose outermost call compares the final first responder and the height
 * with the state announced last.
 */
#include "platform/text/Keyboard.h"

#include "platform/base/NotificationCenter.h"
#include "platform/graphics/Screen.h"
#include "platform/input/TextInput.h"
#include "platform/views/Responder.h"

namespace ui {

namespace {

double keyboardHeight = 0;
bool isShown = false;
int runningFocusChanges = 0;  // nested calls of changeFocus()

struct FocusChange {
    FocusChange() { ++runningFocusChanges; }
    ~FocusChange() { --runningFocusChanges; }
};

}  // namespace

double Keyboard::height() { return keyboardHeight; }

// Posts nothing; the new height counts from the next changeFocus().
void Keyboard::setHeight(double height) { keyboardHeight = height; }

void Keyboard::changeFocus(const std::function<void()>& moveFocus) {
    {
        // Must end before the check below, where a count above 0 means that an outer call is still
        // running.
        FocusChange change;
        moveFocus();
    }
    bool isNeeded = keyboardHeight > 0 && as<TextInput>(Responder::firstResponder());
    if (runningFocusChanges > 0 || isNeeded == isShown) return;
    // Set before posting, so that an observer that moves the focus compares with the new state.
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
