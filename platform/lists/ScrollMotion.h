#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "platform/base/DisplayLink.h"
#include "platform/base/MainQueue.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/lists/ScrollAnimation.h"
#include "platform/lists/ScrollIndicators.h"
#include "platform/lists/ScrollView.h"

namespace ui {

// Moves a scroll view: drags by finger or wheel, the deceleration after them, and animated changes of the offset.
class ScrollView::Motion {
public:
    explicit Motion(ScrollView& list);

    PanGestureRecognizer& pan() const { return *pan_; }
    bool isTracking() const { return pan_->numberOfTouches() > 0 || drag_ == Drag::wheel; }
    bool isDragging() const { return drag_ != Drag::none; }
    bool isDecelerating() const { return isDecelerating_; }
    bool hasTarget() const { return animation_.has_value(); }  // whether the list decelerates or is animated
    Point destination() const;                                 // the target, if any, else the present offset
    Point velocity() const;                                    // points per millisecond

    bool turnWheel(Point delta);
    void animateTo(Point target);
    void redirect(Point target);  // changes the target; no-op without one
    void shift(Point distance);   // moves the offset and the target, if any
    void stop();

    void layOutIndicators() { indicators_.layOut(list_); }

    bool takeStep() { return std::exchange(isStep_, false); }  // true once for each change of the offset by step()

private:
    enum class Drag { none, finger, wheel };
    class Pan;
    struct Axis;
    struct WheelEvent {
        Point delta;
        double time;
    };

    Axis horizontal() const;
    Axis vertical() const;
    bool canDrag(Point distance) const;

    void begin(Drag drag);
    void end(Point velocity);
    void followPan();
    void endWheel();
    double page() const;  // the number of the page at the present offset, as a fraction between two pages
    Point restAfter(Point velocity) const;
    double naturalTimeConstant() const;
    double timeConstant(Point target, Point velocity) const;

    void start(const ScrollAnimation& animation);
    void advance(double time);
    void step(Point offset);

    ScrollView& list_;
    Ref<PanGestureRecognizer> pan_;
    Drag drag_ = Drag::none;
    Point followed_;                       // the translation of the pan that the content has followed so far
    double firstPage_ = 0;                 // the page at which the drag began
    std::vector<WheelEvent> wheelEvents_;  // the latest events, for velocity()
    Ref<Task> wheelTimeout_;               // ends a drag by wheel after the last event
    std::optional<ScrollAnimation> animation_;
    Ref<DisplayLink> link_;      // a new object for each animation, to tell them apart
    bool isAfterWheel_ = false;  // the animation follows a drag by wheel, and is not stopped by a touch
    ScrollIndicators indicators_;
    bool isDecelerating_ = false;
    bool isStep_ = false;
};

}  // namespace ui
