#pragma once

#include <memory>
#include <vector>

#include "platform/graphics/Bitmap.h"

struct SDL_Window;

namespace ui {

// The way that a picture of the screen takes to the window on the desktop.
class WindowOutput {
public:
    virtual ~WindowOutput() = default;

    virtual Size sizeInPixels() const = 0;
    virtual void show(Bitmap& picture, const std::vector<Rect>& changes) = 0;  // areas in pixels; the rest is there

    static std::unique_ptr<WindowOutput> make(SDL_Window& window);  // none when the desktop has no way to offer
};

}  // namespace ui
