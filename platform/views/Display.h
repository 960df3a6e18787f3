#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Url.h"
#include "platform/graphics/Geometry.h"

namespace ui {

class ScreenPicture;

// The window on the user's desktop. It shows what all visible windows paint, hands on mouse, fingers, wheel and keys,
// and is the screen: Screen follows its size. It brings the clock that also waits for input, and ends the main queue's
// run when it is closed.
class Display {
public:
    // Throws std::runtime_error where there is no desktop.
    Display(const std::string& title, Size size);
    ~Display();

    // Web pages and new letters, in the desktop's own programs. Other kinds of address are not for them.
    static void openOnDesktop(const Url& address);

private:
    class Desktop;
    std::unique_ptr<Desktop> desktop_;
};

// Brings it up to date with all visible windows. Gives the areas that were painted anew, in pixels.
std::vector<Rect> paintWindows(ScreenPicture& picture);

}  // namespace ui
