#pragma once

#include "platform/graphics/Geometry.h"

namespace ui {

// The way of a moving list to its target: a function of time, not of frames.
class ScrollCourse {
public:
    // After a drag: slower and slower, at first by the whole distance in `timeConstant`. At rest within half a point.
    static ScrollCourse decelerating(Point start, Point target, double time, double timeConstant);
    static ScrollCourse eased(Point start, Point target, double time);  // in 0.3 s

    Point target() const { return target_; }
    Point offset(double time) const;  // at rest exactly the target
    Point velocity(double time) const;

    ScrollCourse redirected(Point start, Point target, double time) const {
        return {start, target, time, timeConstant_};
    }
    void shift(Point way);

private:
    ScrollCourse(Point start, Point target, double startTime, double timeConstant);

    Point start_, target_;
    double startTime_;
    double timeConstant_;  // 0: eased
};

}  // namespace ui
