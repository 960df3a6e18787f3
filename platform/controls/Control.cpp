/*
 * Turns touches into control events by following one touch at a time. The touch handlers pass it
 * through beginTracking(), continueTracking() and endTracking() or cancelTracking(), keep the
 * highlight in step with the finger, and send touchUpInside if it lifts inside. Actions are kept
 * in one list per event.
 */
#include "platform/controls/Control.h"

#include <algorithm>

#include "platform/input/Touch.h"

namespace ui {

Control::Control(const Rect& frame, Ref<Layer> layer) : View(frame, std::move(layer)) {}

void Control::setEnabled(bool enabled) {
    isEnabled_ = enabled;
    if (!enabled && isTracking()) cancelTouch();
}

void Control::setSelected(bool selected) { isSelected_ = selected; }

void Control::setHighlighted(bool highlighted) { isHighlighted_ = highlighted; }

void Control::setContentHorizontalAlignment(HorizontalAlignment alignment) {
    if (alignment == contentHorizontalAlignment_) return;
    contentHorizontalAlignment_ = alignment;
    setNeedsLayout();
}

void Control::addTarget(Weak<Object> target, ControlEvent event, std::function<void(Control&)> action) {
    targets_[size_t(event)].add(std::move(target), std::move(action));
}

void Control::removeTarget(const Object* target, ControlEvent event) { targets_[size_t(event)].remove(target); }

void Control::sendEvent(ControlEvent event) { targets_[size_t(event)].send(*this); }

bool Control::pointInside(Point point) {
    const EdgeInsets& margin = touchOutsideMargin_;
    // Negative insets enlarge the area: a margin of 10 on each side makes a control of 20 x 20
    // respond to 40 x 40.
    return bounds().inset({-margin.top, -margin.left, -margin.bottom, -margin.right}).contains(point);
}

void Control::touchesBegan(const Touches& touches) {
    if (isTracking() || touches.empty() || !isEnabled()) return;
    // Keeps the control alive while overridden methods run, which may release it.
    Ref<Control> self = this;
    trackedTouch_ = touches.front();
    if (!beginTracking(*touches.front())) trackedTouch_ = nullptr;
    // Checked again, since beginTracking() may refuse the touch or disable the control, which
    // cancels it.
    if (isTracking()) highlight(true);
}

void Control::touchesMoved(const Touches& touches) {
    if (!follows(touches)) return;
    Ref<Control> self = this;
    Ref<Touch> touch = trackedTouch_;
    // After a refusal follows() fails, so the rest of this touch brings neither endTracking() nor
    // an event.
    if (!continueTracking(*touch)) trackedTouch_ = nullptr;
    highlight(isTracking() && pointInside(touch->location(this)));
}

void Control::touchesEnded(const Touches& touches) {
    if (!follows(touches)) return;
    Ref<Control> self = this;
    Ref<Touch> touch = std::exchange(trackedTouch_, nullptr);
    // Taken before the callbacks, which may move the control.
    bool isInside = pointInside(touch->location(this));
    highlight(false);
    endTracking(touch.get());
    // Sent last, so that an action finds highlight and tracking already ended.
    if (isInside) sendEvent(ControlEvent::touchUpInside);
}

void Control::touchesCancelled(const Touches& touches) {
    if (!follows(touches)) return;
    Ref<Control> self = this;
    cancelTouch();
}

bool Control::follows(const Touches& touches) const {
    return isTracking() && std::find(touches.begin(), touches.end(), trackedTouch_) != touches.end();
}

void Control::highlight(bool highlighted) {
    if (highlighted != isHighlighted()) setHighlighted(highlighted);
}

void Control::cancelTouch() {
    trackedTouch_ = nullptr;
    highlight(false);
    cancelTracking();
}

}  // namespace ui
