#pragma once

#include "platform/base/Object.h"
#include "platform/graphics/Geometry.h"

namespace ui {

class View;

// One finger from down to up; the same object all the while.
class Touch : public Object {
public:
    enum class Phase { began, moved, ended, cancelled };

    Phase phase() const { return phase_; }
    Ref<View> view() const { return view_.lock(); }  // the one that was hit
    Point location(const View* in = nullptr) const;  // none: the window
    Point startLocation(const View* in = nullptr) const;
    bool hasMoved() const;                           // so far that no tap is meant
    Point movement() const { return movement_; }     // since its last change, in the window
    double timestamp() const { return timestamp_; }  // of the last change, by the clock

private:
    friend class TouchDelivery;

    Phase phase_ = Phase::began;
    Weak<View> view_;
    Point location_, startLocation_, movement_;  // in the window
    double timestamp_ = 0;
};

}  // namespace ui
