#pragma once

#include <cstddef>

using cairo_surface_t = struct _cairo_surface;

namespace ui {

class Bitmap;

// The memory under bitmaps. What they give back is kept for the next ones, as much as four pictures of the screen: to
// get new memory from the system takes longer than to paint on it.
class PixelMemory {
public:
    static constexpr int longestSide = 32767;  // of a surface

    enum class Use {
        lasting,
        brief,       // soon goes again, so it may take much larger memory than it needs
        overwritten  // lasting, but every pixel will be set: they need not be clear
    };

    // Clear all over, unless it is overwritten. An empty one when no picture can be that large.
    static cairo_surface_t* newSurface(int width, int height, bool isOpaque, Use use = Use::lasting);

    static void markClear(const Bitmap& bitmap);  // nobody has drawn on it, so the next one need not be cleared

    static void keepForScreen(const Bitmap& picture);  // which fills it
    static void freeSpare();
};

}  // namespace ui
