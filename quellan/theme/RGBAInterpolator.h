/*
 * Blends two colors, alpha included, by passing each pair of components to a closure with the same
 * fraction.
 */
#pragma once

#include <functional>

#include "platform/graphics/Color.h"

namespace quellan {

// Interpolates between two colors. The closure interpolates each component.
struct RGBAInterpolator {
    ui::Color from, to;
    // Must be set before color() is called, since calling an empty std::function throws. The
    // fraction reaches it unclamped.
    std::function<double(double from, double to, double fraction)> floatInterpolator;

    ui::Color color(double fraction) const {
        auto blended = [&](double from, double to) { return floatInterpolator(from, to, fraction); };
        return {blended(from.red, to.red), blended(from.green, to.green), blended(from.blue, to.blue),
                blended(from.alpha, to.alpha)};
    }
};

}  // namespace quellan
