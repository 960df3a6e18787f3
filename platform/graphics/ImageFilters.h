#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "platform/graphics/Image.h"

namespace ui {

enum class Filter { qrCode, invertColors, luminanceToAlpha, brightness, scale };

const char* name(Filter filter);

// A picture that is worked out when it is drawn.
class FilterImage : public Object {
public:
    FilterImage(Size size, std::function<Ref<Bitmap>()> pixels) : size_(size), pixels_(std::move(pixels)) {}

    Rect extent() const { return {{}, size_}; }  // in pixels
    Ref<Bitmap> bitmap() const { return pixels_(); }
    Ref<Image> image(double scale) const;

private:
    Size size_;
    std::function<Ref<Bitmap>()> pixels_;
};

struct FilterInput {
    std::string bytes;       // qrCode
    Ref<FilterImage> image;  // all others
    double x = 0, y = 0;     // brightness adds x; scale stretches by both
};

// The image filters of the device. Tests take one away, or let it give nothing. Usable on a worker.
class ImageFilters {
public:
    using Function = std::function<Ref<FilterImage>(const FilterInput&)>;

    static ImageFilters& shared();

    bool has(Filter filter) const;
    Ref<FilterImage> apply(Filter filter, const FilterInput& input) const;  // none without filter, input or result

    void replace(Filter filter, Function function);  // an empty one takes the filter away
    void reset();

private:
    ImageFilters();

    mutable std::mutex mutex_;
    std::map<Filter, Function> functions_;
};

}  // namespace ui
