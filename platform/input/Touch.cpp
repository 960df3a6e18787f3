/*
 * Converts a touch's window coordinates to those of a view, and tells whether the finger is now
 * too far from its start to count as still.
 */
#include "platform/input/Touch.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/views/View.h"

namespace ui {

Point Touch::location(const View* in) const { return convertPoint(location_, nullptr, in); }
Point Touch::startLocation(const View* in) const { return convertPoint(startLocation_, nullptr, in); }

bool Touch::hasMoved() const { return length(location_ - startLocation_) >= GestureRecognizer::slack; }

}  // namespace ui
