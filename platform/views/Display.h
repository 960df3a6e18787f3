#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Url.h"
#include "platform/graphics/Geometry.h"

namespace ui {

class ScreenPicture;

// The app's window on the user's desktop. Draws all visible Windows, sends them the input, and sets the size of Screen.
// Replaces the clock of MainQueue by one that also waits for input. Closing the window ends MainQueue::run(), but not
// runFor(). There can be only one Display at a time. Discards the events of other SDL windows of the app: receive them
// by SDL_AddEventWatch().
class Display {
public:
    // size: in points, enlarged to at least 320 × 480. The desktop's scale factor (under X11, Xft.dpi / 96) is the size
    // of a point in pixels: increase it for screens seen from afar. Throws std::runtime_error without a desktop.
    Display(const std::string& title, Size size);
    ~Display();

    // Opens web, mail and phone URLs in the user's default programs. Other schemes are ignored.
    static void openOnDesktop(const Url& address);

private:
    class Desktop;
    std::unique_ptr<Desktop> desktop_;
};

// Draws the changes of all visible windows into `picture`. Returns the changed areas in pixels.
std::vector<Rect> drawWindows(ScreenPicture& picture);

}  // namespace ui
