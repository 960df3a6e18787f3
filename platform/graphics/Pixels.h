#pragma once

#include "platform/graphics/Geometry.h"

namespace ui {

// Rounding to whole pixels on a screen of the given scale. Halves are rounded away from zero.

double usableScale(double scale);  // replaces an unknown scale (0) by that of the main screen, or by 1

double pixelRounded(double value, double scale);
double pixelCeiled(double value, double scale);

Rect centered(const Rect& rect, const Rect& in, double scale);
Rect centeredHorizontally(const Rect& rect, const Rect& in, double scale);
Rect centeredVertically(const Rect& rect, const Rect& in, double scale);

Rect mirrored(const Rect& rect, const Rect& in, LayoutDirection direction);  // unchanged unless right-to-left

bool nearlyEqual(double a, double b);

}  // namespace ui
