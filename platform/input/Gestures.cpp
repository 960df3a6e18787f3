/*
 * Turns finger movements into taps, long presses, drags, swipes and edge drags. The recognizers
 * judge distances in window coordinates and report with setState(), which ignores calls once the
 * gesture is over and can turn the first change into a failure. A drag's translation and samples
 * build up over its touches until reset() clears them after the last finger is lifted.
 */
#include <algorithm>
#include <cmath>

#include "platform/base/MainQueue.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/views/Window.h"

namespace ui {

// Tap.

void TapGestureRecognizer::touchBegan(Touch&) {
    // The new touch is already counted here, so a second finger gives 2 and rules out a tap.
    if (numberOfTouches() > 1) setState(State::failed);
}

void TapGestureRecognizer::touchMoved(Touch& touch) {
    if (touch.hasMoved()) setState(State::failed);
}

void TapGestureRecognizer::touchEnded(Touch&) { setState(State::ended); }

// Long press.

void LongPressGestureRecognizer::touchBegan(Touch&) {
    constexpr double holdingTime = 0.5;
    if (numberOfTouches() > 1) return;
    // The weak reference lets the recognizer go away while the task waits. If the finger has moved
    // too far by then, setState() ignores the call.
    holding_ = MainQueue::after(holdingTime, [recognizer = Weak<LongPressGestureRecognizer>(this)] {
        if (auto self = recognizer.lock()) self->setState(State::began);
    });
}

void LongPressGestureRecognizer::touchMoved(Touch& touch) {
    if (isActive()) {
        setState(State::changed);
    } else if (touch.hasMoved()) {
        setState(State::failed);
    }
}

void LongPressGestureRecognizer::touchEnded(Touch&) { setState(isActive() ? State::ended : State::failed); }

void LongPressGestureRecognizer::reset() {
    // Otherwise the task of a short press would begin the next one early: after a press from 0 to
    // 0.1 s, a new one at 0.3 s would begin at 0.5 s, held for only 0.2 s.
    if (holding_) holding_->cancel();
    holding_ = {};
}

// Pan.

namespace {

constexpr double velocityTime = 0.1;  // velocity() is the average over this many seconds

}  // namespace

void PanGestureRecognizer::touchBegan(Touch& touch) {
    if (samples_.empty()) samples_.push_back({translation_, touch.timestamp()});
}

void PanGestureRecognizer::touchMoved(Touch& touch) {
    // Divided so that the translation follows the fingers' center: two fingers that each move 10
    // points give 10, not 20.
    translation_ = translation_ + touch.movement() * (1.0 / numberOfTouches());
    // One sample at or before the start of the period must stay, since velocity() interpolates
    // from it. At 0.30 s, samples of 0.10, 0.18 and 0.25 s lose only the first.
    double time = touch.timestamp();
    while (samples_.size() > 1 && samples_[1].time <= time - velocityTime) samples_.erase(samples_.begin());
    samples_.push_back({translation_, time});

    if (isActive()) {
        setState(State::changed);
    } else if (length(translation_) >= slack) {
        setState(State::began);
    }
}

void PanGestureRecognizer::touchEnded(Touch&) {
    // The lifted finger is still counted, so 1 means that it is the last.
    if (numberOfTouches() == 1) setState(isActive() ? State::ended : State::failed);
}

void PanGestureRecognizer::reset() {
    translation_ = {};
    samples_.clear();
}

Point PanGestureRecognizer::translation(const View* in) const { return inView(translation_, in); }

// The average over the last tenth of a second, and so 0 for a finger that has stopped. The translation at the start of
// this time is interpolated between samples, unless the finger was still between them.
Point PanGestureRecognizer::velocity(const View* in) const {
    double now = MainQueue::clock()->time(), start = now - velocityTime;
    auto later = std::ranges::find_if(samples_, [=](const Sample& sample) { return sample.time > start; });
    if (later == samples_.end()) return {};
    Sample then = *later;
    if (later != samples_.begin()) {
        const Sample& earlier = *(later - 1);
        // With samples of 0 points at 1.00 s and 40 at 1.08 s, and now 1.12 s, the start is 1.02 s
        // and done is 0.25. The translation then was 10, which gives (40 - 10) / 0.1 = 300 points
        // per second.
        double gap = later->time - earlier.time, done = gap < velocityTime ? (start - earlier.time) / gap : 0;
        Point distance = later->translation - earlier.translation;
        then = {earlier.translation + distance * done, start};
    }
    double time = now - then.time;
    if (time <= 0) return {};
    Point distance = translation_ - then.translation;
    return inView(distance * (1 / time), in);
}

Point PanGestureRecognizer::inView(Point vector, const View* in) const {
    // Subtracting the converted origin cancels the view's position, which must not affect a
    // distance.
    return convertPoint(vector, nullptr, in) - convertPoint({}, nullptr, in);
}

// Swipe.

void SwipeGestureRecognizer::touchBegan(Touch& touch) {
    if (numberOfTouches() > 1) return setState(State::failed);
    startTime_ = touch.timestamp();
}

void SwipeGestureRecognizer::touchMoved(Touch& touch) {
    constexpr double longestTime = 0.5, leastDistance = 50;
    Point distance = touch.location() - touch.startLocation();
    bool isHorizontal = direction_ == SwipeDirection::left || direction_ == SwipeDirection::right;
    bool isBackwards = direction_ == SwipeDirection::left || direction_ == SwipeDirection::up;
    // Positive in the wanted direction: for a swipe to the left, a distance of (-60, 5) gives 60
    // along and 5 across.
    double along = (isHorizontal ? distance.x : distance.y) * (isBackwards ? -1 : 1);
    double across = std::abs(isHorizontal ? distance.y : distance.x);

    // Tested first, so that a movement that is long enough but too late fails.
    if (touch.timestamp() - startTime_ > longestTime || across >= leastDistance) {
        setState(State::failed);
    } else if (along >= leastDistance) {
        setState(State::ended);
    }
}

void SwipeGestureRecognizer::touchEnded(Touch&) { setState(State::failed); }

// Edge pan.

void EdgePanGestureRecognizer::touchBegan(Touch& touch) {
    if (isActive()) return;  // a second finger may begin anywhere
    constexpr double reach = 20;
    if (!view() || !view()->window()) return setState(State::failed);  // removed by another recognizer
    Rect window = view()->window()->bounds();
    Point start = touch.startLocation();
    const std::pair<Edges, double> distances[] = {{Edges::top, start.y - window.minY()},
                                                  {Edges::left, start.x - window.minX()},
                                                  {Edges::bottom, window.maxY() - start.y},
                                                  {Edges::right, window.maxX() - start.x}};
    // Near a corner, two edges can be touched; canBegin() then accepts a drag away from either.
    touchedEdges_ = {};
    for (auto [edge, distance] : distances)
        if (contains(edges_, edge) && distance <= reach) touchedEdges_ = touchedEdges_ | edge;
    if (touchedEdges_ == Edges()) return setState(State::failed);
    PanGestureRecognizer::touchBegan(touch);
}

// Refuses drags along the edge, so that lists scroll there as anywhere else.
bool EdgePanGestureRecognizer::canBegin() {
    Point moved = translation();
    bool isHorizontal = std::abs(moved.x) > std::abs(moved.y);
    // The edge that the drag leads away from. From the left edge, a movement of (12, 3) gives left
    // and may begin, but (3, 12) gives top and is refused.
    Edges from = isHorizontal ? (moved.x > 0 ? Edges::left : Edges::right) : (moved.y > 0 ? Edges::top : Edges::bottom);
    return contains(touchedEdges_, from);
}

}  // namespace ui
