#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/Object.h"
#include "platform/graphics/Color.h"
#include "platform/graphics/Geometry.h"

using cairo_surface_t = struct _cairo_surface;

namespace ui {

// A block of pixels in memory, transparent to begin with. What draws into it is a Canvas.
class Bitmap : public Object {
public:
    enum class Format { transparent, opaque };

    Bitmap(int width, int height, Format format = Format::transparent);
    explicit Bitmap(cairo_surface_t* surface);  // takes over a picture of one of these formats
    ~Bitmap() override;

    // The picture in a file's bytes, PNG, JPEG, GIF or whatever else gdk-pixbuf knows, the right way up. None when they
    // are no whole picture (a JPEG may be cut), or one of over 100 million pixels. From any thread. An Image of a file:
    //     std::ifstream file(path, std::ios::binary);
    //     auto picture = Bitmap::read(std::string(std::istreambuf_iterator<char>(file), {}));
    //     if (picture) image = make<Image>(picture);
    static Ref<Bitmap> read(std::string_view bytes);
    bool writePng(const std::string& file) const;

    int width() const { return width_; }
    int height() const { return height_; }
    bool isOpaque() const { return isOpaque_; }
    Color color(int x, int y) const;                   // clear outside
    Ref<Bitmap> cropped(const Rect& pixelRect) const;  // none when nothing of it lies inside

    // Rows of premultiplied pixels, alpha in the highest byte. Call pixelsChanged() after changing a bitmap that may
    // already have been painted.
    const std::uint32_t* row(int y) const { return pixels_ + y * stride_; }
    std::uint32_t* row(int y) { return pixels_ + y * stride_; }
    void pixelsChanged();
    std::uint64_t version() const { return version_; }  // no other bitmap, and no other state of this one, has it

    cairo_surface_t* surface() const { return surface_; }

private:
    cairo_surface_t* surface_;
    std::uint32_t* pixels_;
    size_t stride_;
    int width_, height_;
    bool isOpaque_;
    std::uint64_t version_;
};

// The picture at another size: shrunk by the mean of all its pixels, enlarged smoothly. The same one if it fits
// already.
Ref<Bitmap> scaled(const Ref<Bitmap>& picture, int width, int height);

}  // namespace ui
