/*
 * Keeps pixels in a Cairo image surface and gives direct access to its memory, so that Cairo and
 * plain loops work on the same data. Creation ends in the constructor that adopts a surface and
 * stores its pointer, stride and size. After direct writes, pixelsChanged() tells Cairo about them
 * and gives the bitmap a new version number.
 */
#include "platform/graphics/Bitmap.h"

#include <cairo.h>
#include <gdk-pixbuf/gdk-pixbuf.h>

#include <algorithm>
#include <atomic>

#include "platform/graphics/PixelLoops.h"
#include "platform/graphics/PixelMemory.h"

namespace ui {

namespace {

constexpr std::int64_t maxPixels = 100'000'000;  // in a file: 43 bytes can claim a size that would exhaust the memory

std::uint64_t newVersion() {
    // One counter serves all bitmaps. It is atomic because they can be created on several threads
    // at once.
    static std::atomic<std::uint64_t> last = 0;
    return ++last;
}

void markWritten(cairo_surface_t* surface) {
    cairo_surface_flush(surface);  // mark_dirty aborts if encoded image data is attached, as by Cairo's PNG reader
    cairo_surface_mark_dirty(surface);
}

}  // namespace

Bitmap::Bitmap(int width, int height, Format format)
    : Bitmap(PixelMemory::newSurface(width, height, format == Format::opaque)) {}

// The destructor releases the surface. Cairo gives the stride in bytes, and dividing by 4 turns it
// into pixels for row(). It can exceed the width, so rows must not be treated as one continuous
// block.
Bitmap::Bitmap(cairo_surface_t* surface)
    : surface_(surface),
      pixels_(reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface))),
      stride_(cairo_image_surface_get_stride(surface) / 4),
      width_(cairo_image_surface_get_width(surface)),
      height_(cairo_image_surface_get_height(surface)),
      isOpaque_(cairo_image_surface_get_format(surface) == CAIRO_FORMAT_RGB24),
      version_(newVersion()) {
    markWritten(surface_);  // Cairo treats surfaces that it allocated as clear, even after row() has set pixels
}

Bitmap::~Bitmap() { cairo_surface_destroy(surface_); }

Ref<Bitmap> Bitmap::read(std::string_view bytes) {
    bool isCutPng = bytes.starts_with("\x89PNG") && bytes.find("IEND") == bytes.npos;  // the loader would accept it
    if (bytes.empty() || isCutPng) return {};

    GdkPixbufLoader* loader = gdk_pixbuf_loader_new();
    bool isTooLarge = false;
    auto refuseTooLarge = [](GdkPixbufLoader* loader, int width, int height, bool* isTooLarge) {
        // Multiplies in 64 bits, since a claimed size of 100,000 by 100,000 would overflow an int.
        if (std::int64_t(width) * height <= maxPixels) return;
        *isTooLarge = true;
        gdk_pixbuf_loader_set_size(loader, 0, 0);
    };
    // The plus sign turns the lambda into a plain function pointer, which G_CALLBACK can cast.
    g_signal_connect(loader, "size-prepared", G_CALLBACK(+refuseTooLarge), &isTooLarge);
    bool isRead = gdk_pixbuf_loader_write(loader, reinterpret_cast<const guchar*>(bytes.data()), bytes.size(), nullptr);
    // A loader must be closed even after a failed write, so the call comes first, where && cannot
    // skip it.
    isRead = gdk_pixbuf_loader_close(loader, nullptr) && isRead;

    Ref<Bitmap> result;
    if (GdkPixbuf* read = isRead && !isTooLarge ? gdk_pixbuf_loader_get_pixbuf(loader) : nullptr) {
        // The loader owns the pixbuf it returns, whereas the upright one is a reference of its own
        // that has to be released here.
        GdkPixbuf* upright = gdk_pixbuf_apply_embedded_orientation(read);
        result = premultiplied(gdk_pixbuf_read_pixels(upright), gdk_pixbuf_get_rowstride(upright),
                               gdk_pixbuf_get_width(upright), gdk_pixbuf_get_height(upright),
                               gdk_pixbuf_get_has_alpha(upright));
        g_object_unref(upright);
    }
    g_object_unref(loader);
    return result && result->width() > 0 ? result : nullptr;
}

bool Bitmap::writePng(const std::string& file) const {
    return cairo_surface_write_to_png(surface_, file.c_str()) == CAIRO_STATUS_SUCCESS;
}

Color Bitmap::color(int x, int y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return Color::clear();
    std::uint32_t pixel = row(y)[x];
    // Cairo leaves the highest byte undefined in opaque surfaces, so it must not be read as alpha.
    double alpha = isOpaque_ ? 255 : pixel >> 24;
    if (alpha == 0) return Color::clear();
    // Undoes the premultiplication: a byte of 64 at an alpha of 128 gives 0.5. The limit of 1
    // matters if a color byte is larger than alpha.
    auto straight = [&](int shift) { return std::min((pixel >> shift & 255) / alpha, 1.0); };
    return {straight(16), straight(8), straight(0), alpha / 255};
}

Ref<Bitmap> Bitmap::cropped(const Rect& pixelRect) const {
    // Clipping keeps the copies below within the rows: x = -10 with a width of 30 leaves columns 0
    // to 19.
    Rect part = pixelRect.integral().intersection({0, 0, double(width_), double(height_)});
    if (part.isEmpty()) return {};
    auto result = make<Bitmap>(int(part.width), int(part.height), isOpaque_ ? Format::opaque : Format::transparent);
    for (int y = 0; y < result->height(); ++y) {
        std::copy_n(row(int(part.y) + y) + int(part.x), result->width(), result->row(y));
    }
    return result;
}

void Bitmap::pixelsChanged() {
    markWritten(surface_);
    version_ = newVersion();
}

Ref<Bitmap> scaled(const Ref<Bitmap>& bitmap, int width, int height) {
    if (bitmap->width() == width && bitmap->height() == height) return bitmap;
    // Each axis is shrunk first and enlarged afterwards: 100 by 50 becomes 40 by 50 and then 40 by
    // 80.
    int shrunkWidth = std::min(width, bitmap->width()), shrunkHeight = std::min(height, bitmap->height());
    Ref<Bitmap> shrunk = bitmap;
    if (shrunkWidth < bitmap->width() || shrunkHeight < bitmap->height()) {
        shrunk = resampled(*bitmap, shrunkWidth, shrunkHeight);
    }
    if (shrunkWidth == width && shrunkHeight == height) return shrunk;

    auto result =
        make<Bitmap>(width, height, bitmap->isOpaque() ? Bitmap::Format::opaque : Bitmap::Format::transparent);
    cairo_t* context = cairo_create(result->surface());
    cairo_scale(context, double(width) / shrunkWidth, double(height) / shrunkHeight);
    cairo_set_source_surface(context, shrunk->surface(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(context), CAIRO_FILTER_BILINEAR);
    // Without padding, the filter would blend the outermost pixels with transparent surroundings
    // and fade the edges.
    cairo_pattern_set_extend(cairo_get_source(context), CAIRO_EXTEND_PAD);
    cairo_paint(context);
    cairo_destroy(context);
    return result;
}

}  // namespace ui
