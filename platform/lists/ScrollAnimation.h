#pragma once

#include "platform/graphics/Geometry.h"

namespace ui {

// The animation of a list's offset to a target. The offset depends on the time only, not on the frames in between.
class ScrollAnimation {
public:
    // For the end of a drag: slows down exponentially, with a time constant in seconds. Ends when half a point is left.
    static ScrollAnimation decelerating(Point start, Point target, double time, double timeConstant);
    static ScrollAnimation eased(Point start, Point target, double time);  // lasts 0.3 s, beginning at `time`

    Point target() const { return target_; }
    Point offset(double time) const;  // exactly target() when the animation is over
    Point velocity(double time) const;

    ScrollAnimation redirected(Point start, Point target, double time) const {
        return {start, target, time, timeConstant_};
    }
    void shift(Point distance);

private:
    ScrollAnimation(Point start, Point target, double startTime, double timeConstant);

    Point start_, target_;
    double startTime_;
    double timeConstant_;  // 0 if created by eased()
};

}  // namespace ui
