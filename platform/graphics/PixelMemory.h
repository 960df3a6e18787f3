#pragma once

#include <cstddef>

using cairo_surface_t = struct _cairo_surface;

namespace ui {

class Bitmap;

// Allocates the memory of bitmaps. It keeps freed memory for new bitmaps, up to four times the size of the screen,
// since getting new memory from the system takes longer than painting on it.
class PixelMemory {
public:
    enum class Use {
        lasting,
        brief,       // will be freed soon, so it may occupy a much larger block than it needs
        overwritten  // lasting, but initially undefined: the caller must set every pixel
    };

    // Returns a clear surface, unless `use` is overwritten. The surface is empty if the size is invalid or too large.
    static cairo_surface_t* newSurface(int width, int height, bool isOpaque, Use use = Use::lasting);

    static void markClear(const Bitmap& bitmap);  // call if the bitmap is still clear: its memory isn't cleared again

    static void setLimitForScreen(const Bitmap& screen);  // sets how much freed memory is kept: four times this bitmap
    static void freeSpare();                              // returns the kept memory to the system
};

}  // namespace ui
