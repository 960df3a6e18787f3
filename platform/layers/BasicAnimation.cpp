/*
 * Computes the value between two animated values at a fraction of the way. interpolated() picks
 * the overload of between() for the type of the end value, and the overloads for geometry and
 * colors reduce the work to single numbers. Transforms are first split into parts, since mixing
 * their matrix elements would shrink a layer during a rotation. Fractions aren't clamped: 1.2 on
 * the way from 0 to 10 gives 12.
 */
#include "platform/layers/BasicAnimation.h"

#include <cmath>
#include <numbers>

namespace ui {

namespace {

double between(double from, double to, double fraction) {
    if (fraction == 0 || from == to) return from;
    // An infinite distance can't be divided, so the value jumps to the end.
    if (fraction == 1 || !std::isfinite(to - from)) return to;
    return from + (to - from) * fraction;
}

Point between(Point from, Point to, double fraction) {
    return {between(from.x, to.x, fraction), between(from.y, to.y, fraction)};
}

Size between(Size from, Size to, double fraction) {
    return {between(from.width, to.width, fraction), between(from.height, to.height, fraction)};
}

Rect between(const Rect& from, const Rect& to, double fraction) {
    return {between(from.origin(), to.origin(), fraction), between(from.size(), to.size(), fraction)};
}

// Weighted by alpha, so that a color doesn't change its hue while it fades in from clear.
Color between(Color from, Color to, double fraction) {
    double alpha = between(from.alpha, to.alpha, fraction);
    // Avoids a division by zero, and also catches an alpha that has become negative beyond the
    // ends.
    if (!(alpha > 0)) return to.withAlpha(0);
    // From clear to opaque red at 0.5, alpha is 0.5 and the share 1 * 0.5 / 0.5 = 1: fully red at
    // half opacity. Between two opaque colors the share is the plain fraction.
    double share = to.alpha * fraction / alpha;
    return {between(from.red, to.red, share), between(from.green, to.green, share), between(from.blue, to.blue, share),
            alpha};
}

// A transform as a combination of scale, skew, rotation and translation, which are interpolated separately.
struct Parts {
    double angle, width, height, skew, x, y;

    // The angle and width are those of the transformed x axis; turning the y axis back by this
    // angle gives skew and height. For a quarter turn (a 0, b 1, c -1, d 0) that is width 1, skew
    // 0 and height 1. Mirroring makes the height negative.
    explicit Parts(const Transform& t) : angle(std::atan2(t.b, t.a)), width(std::hypot(t.a, t.b)), x(t.tx), y(t.ty) {
        double sine = std::sin(angle), cosine = std::cos(angle);
        skew = t.c * cosine + t.d * sine;
        height = t.d * cosine - t.c * sine;
    }
    Transform transform() const {
        // Translation comes last, so that x and y are neither rotated nor scaled.
        return Transform{width, 0, skew, height, 0, 0}
            .then(Transform::rotation(angle))
            .then(Transform::translation(x, y));
    }
};

// Rotates in the shorter direction, or clockwise if both are equally long.
Transform between(const Transform& from, const Transform& to, double fraction) {
    if (fraction == 0) return from;
    if (fraction == 1) return to;
    Parts start(from), end(to), now = start;
    // Brings the difference into the range from -π to π: from 170° to -170° it is -340°, which
    // becomes 20°.
    double rotation = std::remainder(end.angle - start.angle, 2 * std::numbers::pi);
    // Rounding may give a half turn either sign, so values close to -π become π.
    if (rotation < 1e-9 - std::numbers::pi) rotation += 2 * std::numbers::pi;
    now.angle = start.angle + rotation * fraction;
    now.width = between(start.width, end.width, fraction);
    now.height = between(start.height, end.height, fraction);
    now.skew = between(start.skew, end.skew, fraction);
    now.x = between(start.x, end.x, fraction);
    now.y = between(start.y, end.y, fraction);
    return now.transform();
}

Path between(const Path& from, const Path& to, double fraction) { return from.interpolated(to, fraction); }

}  // namespace

AnimatedValue interpolated(const AnimatedValue& from, const AnimatedValue& to, double fraction) {
    return std::visit(
        [&](const auto& end) -> AnimatedValue {
            // Values of different types can't be mixed; the end value then applies at once.
            auto start = std::get_if<std::decay_t<decltype(end)>>(&from);
            return start ? between(*start, end, fraction) : end;
        },
        to);
}

}  // namespace ui
