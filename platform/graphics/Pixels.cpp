/*
 * Aligns coordinates to the pixel grid of a screen by scaling them to pixels, rounding and scaling
 * back, and places rectangles within others on that grid.
 */
#include "platform/graphics/Pixels.h"

#include "platform/graphics/Screen.h"

namespace ui {

// The result is always positive and finite, so callers can divide by it. NaN fails the comparison
// with 0.
double usableScale(double scale) {
    for (double candidate : {scale, Screen::main().scale()}) {
        if (candidate > 0 && std::isfinite(candidate)) return candidate;
    }
    return 1;
}

double pixelRounded(double value, double scale) {
    double unit = usableScale(scale);
    return std::round(value * unit) / unit;
}

// At a scale of 2, 10.1 becomes 10.5, whereas pixelRounded() gives 10.
double pixelCeiled(double value, double scale) {
    double unit = usableScale(scale);
    return std::ceil(value * unit) / unit;
}

Rect centered(const Rect& rect, const Rect& in, double scale) {
    return centeredHorizontally(centeredVertically(rect, in, scale), in, scale);
}

Rect centeredHorizontally(const Rect& rect, const Rect& in, double scale) {
    return {pixelRounded(in.midX() - rect.width / 2, scale), rect.y, rect.width, rect.height};
}

Rect centeredVertically(const Rect& rect, const Rect& in, double scale) {
    return {rect.x, pixelRounded(in.midY() - rect.height / 2, scale), rect.width, rect.height};
}

Rect mirrored(const Rect& rect, const Rect& in, LayoutDirection direction) {
    if (direction != LayoutDirection::rightToLeft) return rect;
    return {in.minX() + in.maxX() - rect.maxX(), rect.y, rect.width, rect.height};
}

// The first comparison is needed for equal infinities, whose difference is NaN.
bool nearlyEqual(double a, double b) { return a == b || std::abs(a - b) < 1e-7; }

}  // namespace ui
