/*
 * Calculates offset and velocity from the time passed since the start, so late or dropped frames
 * do not change the course; a time constant of 0 selects the eased curve.
 */
#include "platform/lists/ScrollAnimation.h"

#include <algorithm>
#include <cmath>

#include "platform/layers/Animation.h"

namespace ui {

ScrollAnimation::ScrollAnimation(Point start, Point target, double startTime, double timeConstant)
    : start_(start), target_(target), startTime_(startTime), timeConstant_(timeConstant) {}

ScrollAnimation ScrollAnimation::decelerating(Point start, Point target, double time, double timeConstant) {
    return {start, target, time, timeConstant};
}

ScrollAnimation ScrollAnimation::eased(Point start, Point target, double time) { return {start, target, time, 0}; }

Point ScrollAnimation::offset(double time) const {
    constexpr double duration = 0.3, restingDistance = 0.5;
    double passed = std::max(time - startTime_, 0.0);
    Point distance = target_ - start_;
    if (timeConstant_ == 0) {
        double done = ui::eased(Curve::easeInOut, std::min(passed / duration, 1.0));
        return done == 1 ? target_ : start_ + distance * done;
    }
    // The distance left shrinks by the factor e in each time constant: of 100 points, about 37 are
    // left after one. At half a point the result jumps to the target, so that callers can compare
    // for equality.
    double left = std::exp(-passed / timeConstant_);
    Point rest = distance * left;
    return length(rest) <= restingDistance ? target_ : target_ - rest;
}

Point ScrollAnimation::velocity(double time) const {
    if (timeConstant_ == 0) return {};
    Point rest = target_ - offset(time);
    return {rest.x / timeConstant_, rest.y / timeConstant_};
}

void ScrollAnimation::shift(Point distance) {
    // Moving both ends keeps the distance left, and so the velocity.
    start_ = start_ + distance;
    target_ = target_ + distance;
}

}  // namespace ui
