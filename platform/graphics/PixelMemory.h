#pragma once

#include <cstddef>

using cairo_surface_t = struct _cairo_surface;

namespace ui {

class Bitmap;

// The memory under bitmaps. What they give back is kept for the next ones, up to 8 MB: to get new memory from the
// system takes longer than to paint on it.
class PixelMemory {
public:
    enum class Use {
        lasting,
        brief,       // soon goes again, so it may take much larger memory than it needs
        overwritten  // lasting, but every pixel will be set: they need not be clear
    };

    // Clear all over, unless it is overwritten. An empty one when no picture can be that large.
    static cairo_surface_t* newSurface(int width, int height, bool isOpaque, Use use = Use::lasting);

    static void markClear(const Bitmap& bitmap);  // nobody has drawn on it, so the next one need not be cleared

    static void freeSpare();
};

}  // namespace ui
