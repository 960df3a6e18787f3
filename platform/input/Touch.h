#pragma once

#include "platform/base/Object.h"
#include "platform/graphics/Geometry.h"

namespace ui {

class View;

// A finger on the screen. The same object is passed to all events until the finger is lifted.
class Touch : public Object {
public:
    enum class Phase { began, moved, ended, cancelled };

    Phase phase() const { return phase_; }
    Ref<View> view() const { return view_.lock(); }  // the view hit when the touch began; null if it no longer exists
    Point location(const View* in = nullptr) const;  // if `in` is null, in window coordinates
    Point startLocation(const View* in = nullptr) const;
    bool hasMoved() const;                           // whether it is now 10 points or more from startLocation()
    Point movement() const { return movement_; }     // the distance since the previous event, in window coordinates
    double timestamp() const { return timestamp_; }  // the time of the last event, by the main queue's clock

private:
    friend class TouchDelivery;

    Phase phase_ = Phase::began;
    Weak<View> view_;
    Point location_, startLocation_, movement_;  // in window coordinates
    double timestamp_ = 0;
};

}  // namespace ui
