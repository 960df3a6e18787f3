#pragma once

#include "platform/graphics/Bitmap.h"

namespace ui {

// All work on single pixels. Optimised builds compile this file for speed: bench/graphics.cpp shows the difference.

// From bytes of red, green and blue, and of alpha where they have it.
Ref<Bitmap> premultiplied(const std::uint8_t* rows, size_t stride, int width, int height, bool hasAlpha);

// Each pixel the mean of the area it stands for. Enlarged pictures keep hard edges.
Ref<Bitmap> resampled(const Bitmap& picture, int width, int height);

// Each pixel the mean of 4 × 4 pixels, counted from a place that may lie outside: there the edge goes on.
Ref<Bitmap> quartered(const Bitmap& picture, int x, int y, int width, int height);

// The way back: 4 × 4 pixels between the middles of each four neighbours.
Ref<Bitmap> enlarged(const Bitmap& picture);

// Outside this area, if there is any, the picture becomes as its edge.
void extendEdges(Bitmap& picture, int left, int top, int right, int bottom);

// Softened like by a bell curve of this deviation, by three box blurs. Smaller by their reach on all four sides.
Ref<Bitmap> blurred(const Ref<Bitmap>& picture, double radius);
int blurReach(double radius);

Ref<Bitmap> saturated(const Bitmap& picture, double saturation);
Ref<Bitmap> colored(const Bitmap& picture, const Color& color);  // keeps the coverage
Ref<Bitmap> turned(const Bitmap& picture, int quartersClockwise, bool mirrored);
Ref<Bitmap> inverted(const Bitmap& picture);
Ref<Bitmap> brightened(const Bitmap& picture, double by);
Ref<Bitmap> lightAsCoverage(const Bitmap& picture);  // white where it was light, clear where it was dark

}  // namespace ui
