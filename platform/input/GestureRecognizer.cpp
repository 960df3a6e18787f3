#include "platform/input/GestureRecognizer.h"

#include <algorithm>

#include "platform/input/TouchDelivery.h"

namespace ui {

void GestureRecognizer::setEnabled(bool enabled) {
    isEnabled_ = enabled;
    if (!enabled) interrupt();
}

Point GestureRecognizer::location(const View* in) const {
    Point sum;
    for (const auto& touch : touches_) sum = sum + touch->location(in);
    double count = std::max<size_t>(touches_.size(), 1);
    return {sum.x / count, sum.y / count};
}

void GestureRecognizer::setState(State state) {
    if (!isWatching()) return;
    Ref<GestureRecognizer> self = this;
    if (state_ == State::possible && state != State::failed) {
        bool may = TouchDelivery::shared().mayBegin(*this);
        if (state_ != State::possible) return;  // interrupted by a view or delegate that was asked
        state_ = may ? state : State::failed;
        if (may) TouchDelivery::shared().didBegin(*this);
    } else {
        state_ = state;
    }
    if (state_ == state && state != State::failed) targets_.send(*this);
}

// Cancels the gesture, or fails it if it has not begun. The recognizer then ignores its present touches.
void GestureRecognizer::interrupt() {
    if (isActive()) {
        setState(State::cancelled);
    } else if (state_ == State::possible && !touches_.empty()) {
        state_ = State::failed;
    }
}

void GestureRecognizer::removeTouch(const Touch& touch) {
    std::erase(touches_, &touch);
    if (!touches_.empty()) return;
    state_ = State::possible;
    reset();
}

}  // namespace ui
