#include "platform/input/Touch.h"

#include <cmath>

#include "platform/input/GestureRecognizer.h"
#include "platform/views/View.h"

namespace ui {

Point Touch::location(const View* in) const { return convertPoint(location_, nullptr, in); }
Point Touch::startLocation(const View* in) const { return convertPoint(startLocation_, nullptr, in); }

bool Touch::hasMoved() const {
    Point way = location_ - startLocation_;
    return std::hypot(way.x, way.y) >= GestureRecognizer::slack;
}

}  // namespace ui
