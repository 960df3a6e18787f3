#pragma once

#include "platform/graphics/Geometry.h"

namespace ui {

// Whole pixels on a screen of a given scale. Rounding goes to the nearest, halves away from zero.

double usableScale(double scale);  // an unknown scale of 0 counts as the main screen's, else as 1

double pixelRounded(double value, double scale);
double pixelCeiled(double value, double scale);

Rect centered(const Rect& rect, const Rect& in, double scale);
Rect centeredHorizontally(const Rect& rect, const Rect& in, double scale);
Rect centeredVertically(const Rect& rect, const Rect& in, double scale);

Rect mirrored(const Rect& rect, const Rect& in, LayoutDirection direction);  // moved only for right-to-left

bool nearlyEqual(double a, double b);

}  // namespace ui
