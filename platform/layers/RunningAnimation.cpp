/*
 * Computes the value that a property shows at the current time. value() reads the main queue's
 * clock, turns the time into a fraction of the way, and interpolates from `from` to `to`, or to
 * the model value if `to` is missing. A spring replaces the curve, and a repeating animation uses
 * neither.
 */
#include "platform/layers/RunningAnimation.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/base/MainQueue.h"

namespace ui {

double eased(Curve curve, double fraction) {
    switch (curve) {
        case Curve::easeInOut:
            return fraction * fraction * (3 - 2 * fraction);
        case Curve::easeIn:
            return fraction * fraction;
        case Curve::easeOut:
            return fraction * (2 - fraction);
        case Curve::linear:
            break;
    }
    return fraction;
}

namespace {

// The progress of a spring that comes to rest at the end of the duration, with a thousandth of the distance left.
double sprung(const Spring& spring, double fraction, double duration) {
    // The formulas below still leave about 0.001 at the end, so this closes the gap.
    if (fraction >= 1) return 1;
    double damping = std::isfinite(spring.damping) ? std::clamp(spring.damping, 0.05, 1.0) : 1;
    // Multiplying by the duration turns a speed per unit of time into one per unit of `fraction`.
    double startSpeed = std::isfinite(spring.velocity) ? spring.velocity * duration : 0;
    // Needs its own formula, since `swing` would be 0 and is a divisor below. At the end, e^-9.23
    // * (1 + 9.23) = 0.001 is left.
    if (damping == 1) {
        constexpr double stiffness = 9.23;
        return 1 - std::exp(-stiffness * fraction) * (1 + (stiffness - startSpeed) * fraction);
    }
    constexpr double decay = 6.91;
    double swing = decay / damping * std::sqrt(1 - damping * damping);
    return 1 - std::exp(-decay * fraction) *
                   (std::cos(swing * fraction) + (decay - startSpeed) / swing * std::sin(swing * fraction));
}

}  // namespace

double RunningAnimation::end() const {
    return basic.repeats ? std::numeric_limits<double>::infinity() : begin + basic.duration;
}

double RunningAnimation::fraction(double now) const {
    if (hasEnded) return 1;
    double elapsed = now - begin;
    // The negated test also catches NaN.
    if (!(elapsed >= 0)) return 0;
    if (!(basic.duration > 0)) return 1;
    // Each round is linear: 2.5 s into a duration of 1 s gives 0.5.
    if (basic.repeats) return std::fmod(elapsed, basic.duration) / basic.duration;
    double fraction = std::min(elapsed / basic.duration, 1.0);
    return spring ? sprung(*spring, fraction, basic.duration) : eased(curve, fraction);
}

AnimatedValue RunningAnimation::value(const AnimatedValue& model) const {
    return interpolated(*basic.from, basic.to.value_or(model), fraction(MainQueue::clock()->time()));
}

bool isMoving(const RunningAnimations& animations) {
    return animations && !std::ranges::all_of(*animations, &RunningAnimation::hasEnded);
}

bool movesForever(const RunningAnimations& animations) {
    return animations && std::ranges::any_of(*animations, [](const auto& each) { return each.basic.repeats; });
}

}  // namespace ui
