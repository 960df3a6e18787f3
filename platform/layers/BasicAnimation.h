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

// Animates a property of a layer linearly. `property` is its name, such as "position", "path" or "strokeEnd",
// "transform.rotation.z" for the rotation only, or a key of Layer::setNumber().
struct BasicAnimation {
    std::string property;
    std::optional<AnimatedValue> from;  // nullopt: the currently shown value
    std::optional<AnimatedValue> to;    // nullopt: the value of the layer's property
    double duration = 0.25;
    bool repeats = false;
    bool holdsEnd = false;            // the final value stays until the animation is removed
    std::optional<double> beginTime;  // by MainQueue::clock(), may be in the past; nullopt: now
};

}  // namespace ui
