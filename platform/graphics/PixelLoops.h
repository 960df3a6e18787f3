#pragma once

#include "platform/graphics/Bitmap.h"

namespace ui {

// Functions that loop over single pixels. Optimized builds compile their source file with -O3, which makes blurs three
// times faster: see bench/graphics.cpp.

// Creates a bitmap from rows of pixels with a byte each for red, green, blue and, if hasAlpha, straight alpha.
Ref<Bitmap> premultiplied(const std::uint8_t* rows, size_t stride, int width, int height, bool hasAlpha);

// Scales the bitmap. Each pixel of the result is the mean of the area that it covers: enlarged pixels have hard edges.
Ref<Bitmap> resampled(const Bitmap& bitmap, int width, int height);

// Shrinks a part of the bitmap to width × height pixels, each the mean of 4 × 4 pixels. The part begins at (x, y). It
// may extend beyond the bitmap, whose edge pixels are repeated there.
Ref<Bitmap> shrunkFourTimes(const Bitmap& bitmap, int x, int y, int width, int height);

// Enlarges the bitmap four times by bilinear interpolation, from the center of the first to that of the last pixel.
Ref<Bitmap> enlarged(const Bitmap& bitmap);

// Replaces the pixels outside this area by the nearest pixel on its edge. No-op if the area is empty.
void extendEdges(Bitmap& bitmap, int left, int top, int right, int bottom);

// Blurs the bitmap by three box blurs, similar to a Gaussian blur whose standard deviation is `radius`. The result is
// smaller by blurReach() on each side.
Ref<Bitmap> blurred(const Ref<Bitmap>& bitmap, double radius);
int blurReach(double radius);

Ref<Bitmap> saturated(const Bitmap& bitmap, double saturation);
Ref<Bitmap> colored(const Bitmap& bitmap, const Color& color);  // replaces the color, multiplies the alpha
Ref<Bitmap> turned(const Bitmap& bitmap, int quartersClockwise, bool mirrored);
Ref<Bitmap> inverted(const Bitmap& bitmap);
Ref<Bitmap> brightened(const Bitmap& bitmap, double by);
Ref<Bitmap> luminanceAsAlpha(const Bitmap& bitmap);  // white, with the luminance as alpha

}  // namespace ui
