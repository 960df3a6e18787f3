#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "platform/graphics/Image.h"

namespace ui {

enum class Filter { qrCode, invertColors, luminanceToAlpha, brightness, scale };

const char* name(Filter filter);

// An image whose pixels are computed when it is drawn.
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
    std::string bytes;       // for qrCode
    Ref<FilterImage> image;  // for all other filters
    double x = 0, y = 0;     // brightness adds x to the colors; scale multiplies the width by x, the height by y
};

// The image filters of the device. Tests can remove or replace them. Thread-safe.
class ImageFilters {
public:
    using Function = std::function<Ref<FilterImage>(const FilterInput&)>;

    static ImageFilters& shared();

    bool has(Filter filter) const;
    Ref<FilterImage> apply(Filter filter, const FilterInput& input) const;  // null for removed filters or invalid input

    void replace(Filter filter, Function function);  // null removes the filter
    void reset();

private:
    ImageFilters();

    mutable std::mutex mutex_;
    std::map<Filter, Function> functions_;
};

}  // namespace ui
