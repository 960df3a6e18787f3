/*
 * Implements filters that settle the size of their result at once and compute its pixels later.
 * ImageFilters looks up the function of a filter and runs it, which yields a FilterImage whose
 * closure computes the bitmap anew on each call of bitmap(). The closures here hold references to
 * their input, so filters can be chained, and drawing the last image runs the whole chain.
 * FilterImage::image() wraps a result as a drawing for Image.
 */
#include "platform/graphics/ImageFilters.h"

#include <qrencode.h>

#include "platform/base/EnumTable.h"
#include "platform/graphics/PixelLoops.h"

namespace ui {

const char* name(Filter filter) {
    static constexpr EnumTable<const char*, Filter::scale> names({
        {Filter::qrCode, "qrCode"},
        {Filter::invertColors, "invertColors"},
        {Filter::luminanceToAlpha, "luminanceToAlpha"},
        {Filter::brightness, "brightness"},
        {Filter::scale, "scale"},
    });
    return names[filter];
}

namespace {

struct FilterDrawing : Image::Drawing {
    Ref<const FilterImage> source;

    Ref<Bitmap> pixels(int width, int height) const override { return resampled(*source->bitmap(), width, height); }
};

constexpr int quietZone = 4;  // the light margin around a code, in modules; scanners need it

// Creates the smallest code that can hold the bytes with the highest level of error correction.
Ref<FilterImage> qrCode(const std::string& bytes) {
    // Shared with the closure below, which reads the modules only when the bitmap is computed. The
    // library returns null for empty input or for more bytes than a code can hold.
    std::shared_ptr<QRcode> code(
        QRcode_encodeData(int(bytes.size()), reinterpret_cast<const unsigned char*>(bytes.data()), 0, QR_ECLEVEL_H),
        QRcode_free);
    if (!code) return {};
    // One pixel for each module: a code of 21 modules gives 21 + 2 × 4 = 29 pixels.
    int side = code->width + 2 * quietZone;
    return make<FilterImage>(Size(side, side), [code, side] {
        auto bitmap = make<Bitmap>(side, side, Bitmap::Format::opaque);
        for (int y = 0; y < side; ++y) std::fill_n(bitmap->row(y), side, 0xffffffff);
        for (int y = 0; y < code->width; ++y) {
            for (int x = 0; x < code->width; ++x) {
                // Only the lowest bit tells dark from light. The others describe the role of the
                // module.
                bool isDark = code->data[y * code->width + x] & 1;
                if (isDark) bitmap->row(y + quietZone)[x + quietZone] = 0xff000000;
            }
        }
        return bitmap;
    });
}

ImageFilters::Function pixelFilter(Ref<Bitmap> (*change)(const Bitmap& bitmap, const FilterInput& input)) {
    return [change](const FilterInput& input) {
        return make<FilterImage>(input.image->extent().size(),
                                 [change, input] { return change(*input.image->bitmap(), input); });
    };
}

Ref<FilterImage> stretched(const FilterInput& input) {
    Size from = input.image->extent().size(), size{from.width * input.x, from.height * input.y};
    // Written as a negation so that NaN is rejected too.
    if (!(size.width > 0 && size.height > 0 && size.width < 1e5 && size.height < 1e5)) return {};
    return make<FilterImage>(size, [size, image = input.image] {
        // The small tolerance keeps rounding errors from adding a pixel: 100 × 1.1 is slightly
        // more than 110 and would become 111.
        return resampled(*image->bitmap(), int(std::ceil(size.width - 1e-6)), int(std::ceil(size.height - 1e-6)));
    });
}

}  // namespace

Ref<Image> FilterImage::image(double scale) const {
    auto drawing = std::make_shared<FilterDrawing>();
    // At scale 2, 58 pixels become 29 points.
    drawing->size = {size_.width / scale, size_.height / scale};
    drawing->source = this;
    return make<Image>(Image::Content{.drawing = drawing});
}

ImageFilters& ImageFilters::shared() {
    static auto& filters = *new ImageFilters;  // workers may use it after main() has ended
    return filters;
}

ImageFilters::ImageFilters() { reset(); }

bool ImageFilters::has(Filter filter) const {
    std::lock_guard lock(mutex_);
    return functions_.contains(filter);
}

Ref<FilterImage> ImageFilters::apply(Filter filter, const FilterInput& input) const {
    Function function;
    {
        std::lock_guard lock(mutex_);
        auto found = functions_.find(filter);
        if (found != functions_.end()) function = found->second;
    }
    // The function runs on a copy and without the lock, so a slow filter doesn't block other
    // threads, and a filter may itself call ImageFilters.
    if (!function || (filter != Filter::qrCode && !input.image)) return {};
    return function(input);
}

void ImageFilters::replace(Filter filter, Function function) {
    std::lock_guard lock(mutex_);
    if (function) {
        functions_[filter] = std::move(function);
    } else {
        // Empty functions are never stored, so has() only needs to look for the key.
        functions_.erase(filter);
    }
}

void ImageFilters::reset() {
    std::lock_guard lock(mutex_);
    functions_ = {
        {Filter::qrCode, [](const FilterInput& input) { return qrCode(input.bytes); }},
        {Filter::invertColors, pixelFilter([](const Bitmap& bitmap, const FilterInput&) { return inverted(bitmap); })},
        {Filter::luminanceToAlpha,
         pixelFilter([](const Bitmap& bitmap, const FilterInput&) { return luminanceAsAlpha(bitmap); })},
        {Filter::brightness,
         pixelFilter([](const Bitmap& bitmap, const FilterInput& input) { return brightened(bitmap, input.x); })},
        {Filter::scale, stretched},
    };
}

}  // namespace ui
