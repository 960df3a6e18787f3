#include "platform/graphics/Bitmap.h"

#include <cairo.h>

#include <atomic>
#include <cstring>

#include "platform/graphics/PixelLoops.h"
#include "platform/graphics/PixelMemory.h"

namespace ui {

namespace {

std::uint64_t newVersion() {
    static std::atomic<std::uint64_t> last = 0;
    return ++last;
}

void markWritten(cairo_surface_t* surface) {
    cairo_surface_flush(surface);  // lets go of the file it was read from
    cairo_surface_mark_dirty(surface);
}

}  // namespace

Bitmap::Bitmap(int width, int height, Format format)
    : Bitmap(PixelMemory::newSurface(width, height, format == Format::opaque)) {}

Bitmap::Bitmap(cairo_surface_t* surface)
    : surface_(surface),
      pixels_(reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface))),
      stride_(cairo_image_surface_get_stride(surface) / 4),
      width_(cairo_image_surface_get_width(surface)),
      height_(cairo_image_surface_get_height(surface)),
      isOpaque_(cairo_image_surface_get_format(surface) == CAIRO_FORMAT_RGB24),
      version_(newVersion()) {
    markWritten(surface_);  // or it is taken for empty when its pixels are written one by one
}

Bitmap::~Bitmap() { cairo_surface_destroy(surface_); }

Ref<Bitmap> Bitmap::readPng(std::string_view bytes) {
    auto read = [](void* rest, unsigned char* data, unsigned int length) {
        auto& bytes = *static_cast<std::string_view*>(rest);
        if (bytes.size() < length) return CAIRO_STATUS_READ_ERROR;
        std::memcpy(data, bytes.data(), length);
        bytes.remove_prefix(length);
        return CAIRO_STATUS_SUCCESS;
    };
    cairo_surface_t* surface = cairo_image_surface_create_from_png_stream(read, &bytes);
    Ref<Bitmap> result;
    cairo_format_t format = cairo_image_surface_get_format(surface);
    if (format == CAIRO_FORMAT_ARGB32 || format == CAIRO_FORMAT_RGB24) return make<Bitmap>(surface);
    if (cairo_surface_status(surface) == CAIRO_STATUS_SUCCESS) {  // more than 8 bits a channel
        result = make<Bitmap>(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
        cairo_t* context = cairo_create(result->surface());
        cairo_set_source_surface(context, surface, 0, 0);
        cairo_paint(context);
        cairo_destroy(context);
    }
    cairo_surface_destroy(surface);
    return result;
}

bool Bitmap::writePng(const std::string& file) const {
    return cairo_surface_write_to_png(surface_, file.c_str()) == CAIRO_STATUS_SUCCESS;
}

Color Bitmap::color(int x, int y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return Color::clear();
    std::uint32_t pixel = row(y)[x];
    double alpha = isOpaque_ ? 255 : pixel >> 24;
    if (alpha == 0) return Color::clear();
    auto straight = [&](int shift) { return std::min((pixel >> shift & 255) / alpha, 1.0); };
    return {straight(16), straight(8), straight(0), alpha / 255};
}

Ref<Bitmap> Bitmap::cropped(const Rect& pixelRect) const {
    Rect part = pixelRect.integral().intersection({0, 0, double(width_), double(height_)});
    if (part.isEmpty()) return {};
    auto result = make<Bitmap>(int(part.width), int(part.height), isOpaque_ ? Format::opaque : Format::transparent);
    for (int y = 0; y < result->height(); ++y) {
        std::copy_n(row(int(part.y) + y) + int(part.x), result->width(), result->row(y));
    }
    result->pixelsChanged();
    return result;
}

void Bitmap::pixelsChanged() {
    markWritten(surface_);
    version_ = newVersion();
}

Ref<Bitmap> scaled(const Ref<Bitmap>& picture, int width, int height) {
    if (picture->width() == width && picture->height() == height) return picture;
    int shrunkWidth = std::min(width, picture->width()), shrunkHeight = std::min(height, picture->height());
    Ref<Bitmap> shrunk = picture;
    if (shrunkWidth < picture->width() || shrunkHeight < picture->height()) {
        shrunk = resampled(*picture, shrunkWidth, shrunkHeight);
    }
    if (shrunkWidth == width && shrunkHeight == height) return shrunk;

    auto result =
        make<Bitmap>(width, height, picture->isOpaque() ? Bitmap::Format::opaque : Bitmap::Format::transparent);
    cairo_t* context = cairo_create(result->surface());
    cairo_scale(context, double(width) / shrunkWidth, double(height) / shrunkHeight);
    cairo_set_source_surface(context, shrunk->surface(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(context), CAIRO_FILTER_BILINEAR);
    cairo_pattern_set_extend(cairo_get_source(context), CAIRO_EXTEND_PAD);
    cairo_paint(context);
    cairo_destroy(context);
    return result;
}

}  // namespace ui
