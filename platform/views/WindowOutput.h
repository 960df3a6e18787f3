#pragma once

#include <memory>
#include <vector>

#include "platform/graphics/Bitmap.h"

struct SDL_Window;

namespace ui {

// Copies the drawn screen to the window on the desktop.
class WindowOutput {
public:
    virtual ~WindowOutput() = default;

    virtual Size sizeInPixels() const = 0;
    virtual void show(Bitmap& picture, const std::vector<Rect>& changes) = 0;  // copies only `changes`, in pixels

    static std::unique_ptr<WindowOutput> make(SDL_Window& window);  // null if the desktop supports no output
};

}  // namespace ui
