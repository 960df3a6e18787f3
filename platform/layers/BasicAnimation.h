#pragma once

#include <optional>
#include <string>
#include <variant>

#include "platform/graphics/Color.h"
#include "platform/graphics/Geometry.h"
#include "platform/graphics/Path.h"

namespace ui {

using AnimatedValue = std::variant<double, Point, Size, Rect, Transform, Color, Path>;

AnimatedValue interpolated(const AnimatedValue& from, const AnimatedValue& to, double fraction);

// One property of a layer on its way, evenly. Properties go by name: "position", "path", "strokeEnd",
// "transform.rotation.z" or a subclass's own number.
struct BasicAnimation {
    std::string property;
    std::optional<AnimatedValue> from;  // none: from what is shown now
    std::optional<AnimatedValue> to;    // none: to the model's value
    double duration = 0.25;
    bool repeats = false;
    bool holdsEnd = false;            // shows the last value until it is removed
    std::optional<double> beginTime;  // by the clock; may lie in the past
};

}  // namespace ui
