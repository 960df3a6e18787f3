#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/Object.h"
#include "platform/graphics/Color.h"
#include "platform/graphics/Geometry.h"

using cairo_surface_t = struct _cairo_surface;

namespace ui {

// A rectangle of pixels in memory, initially all zero. To draw into a bitmap, create a Canvas.
class Bitmap : public Object {
public:
    enum class Format { transparent, opaque };

    Bitmap(int width, int height, Format format = Format::transparent);
    explicit Bitmap(cairo_surface_t* surface);  // takes ownership of an image surface in ARGB32 or RGB24
    ~Bitmap() override;

    // Decodes the content of a PNG, JPEG or GIF file, or another format that gdk-pixbuf supports, and rotates it
    // upright. Returns null if the data is invalid, incomplete (JPEGs may be truncated), or has over 100 million
    // pixels. Callable from any thread. To create an Image from a file:
    //     std::ifstream file(path, std::ios::binary);
    //     auto bitmap = Bitmap::read(std::string(std::istreambuf_iterator<char>(file), {}));
    //     if (bitmap) image = make<Image>(bitmap);
    static Ref<Bitmap> read(std::string_view bytes);
    bool writePng(const std::string& file) const;

    int width() const { return width_; }
    int height() const { return height_; }
    bool isOpaque() const { return isOpaque_; }
    Color color(int x, int y) const;                   // clear for positions outside
    Ref<Bitmap> cropped(const Rect& pixelRect) const;  // null if the rectangle is outside

    // Rows of premultiplied pixels, alpha in the highest byte. Call pixelsChanged() after changing a bitmap that a
    // Canvas may already have used.
    const std::uint32_t* row(int y) const { return pixels_ + y * stride_; }
    std::uint32_t* row(int y) { return pixels_ + y * stride_; }
    void pixelsChanged();
    std::uint64_t version() const { return version_; }  // unique for this bitmap and its current pixels

    cairo_surface_t* surface() const { return surface_; }

private:
    cairo_surface_t* surface_;
    std::uint32_t* pixels_;
    size_t stride_;
    int width_, height_;
    bool isOpaque_;
    std::uint64_t version_;
};

// Returns the bitmap at another size, or the same object if it already has this size. Shrinking takes the mean of all
// pixels, enlarging interpolates.
Ref<Bitmap> scaled(const Ref<Bitmap>& bitmap, int width, int height);

}  // namespace ui
