#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "platform/base/DisplayLink.h"
#include "platform/base/MainQueue.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/lists/ScrollCourse.h"
#include "platform/lists/ScrollIndicators.h"
#include "platform/lists/ScrollView.h"

namespace ui {

// How the user moves a list, by finger or wheel, and what follows when they let go. Offsets set with animation go to
// their target in the same way.
class ScrollView::Motion {
public:
    explicit Motion(ScrollView& list);

    PanGestureRecognizer& pan() const { return *pan_; }
    bool isTracking() const { return pan_->numberOfTouches() > 0 || drag_ == Drag::wheel; }
    bool isDragging() const { return drag_ != Drag::none; }
    bool isDecelerating() const { return isDecelerating_; }
    bool isUnderWay() const { return course_.has_value(); }
    Point destination() const;  // when under way, else the present offset
    Point velocity() const;     // points per millisecond

    bool turnWheel(Point way);
    void moveTo(Point target);    // in steps
    void redirect(Point target);  // to another place than it is under way to
    void shift(Point way);
    void stop();

    void layOutIndicators() { indicators_.layOut(list_); }

    bool takeStep() { return std::exchange(isStep_, false); }  // whether the coming change of offset is its own

private:
    enum class Drag { none, finger, wheel };
    class Pan;
    struct Axis;
    struct Turn {
        Point way;
        double time;
    };

    Axis horizontal() const;
    Axis vertical() const;
    bool canDrag(Point way) const;

    void begin(Drag drag);
    void end(Point velocity);
    void followPan();
    void endWheel();
    double page() const;
    Point restAfter(Point velocity) const;
    double rate() const;
    double timeConstant(Point target, Point velocity) const;

    void start(const ScrollCourse& course);
    void advance(double time);
    void step(Point offset);

    ScrollView& list_;
    Ref<PanGestureRecognizer> pan_;
    Drag drag_ = Drag::none;
    Point followed_;           // how much of the finger's way the content has followed
    double firstPage_ = 0;     // where the drag began
    std::vector<Turn> turns_;  // of the wheel, in the last moments
    Ref<Task> quiet_;          // ends the wheel's drag
    std::optional<ScrollCourse> course_;
    Ref<DisplayLink> link_;      // a new one for each course
    bool followsWheel_ = false;  // the present course, which a tap does not stop
    ScrollIndicators indicators_;
    bool isDecelerating_ = false;
    bool isStep_ = false;
};

}  // namespace ui
