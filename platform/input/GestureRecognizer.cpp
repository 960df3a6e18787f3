#include "platform/input/GestureRecognizer.h"

#include <algorithm>

#include "platform/input/TouchDelivery.h"

namespace ui {

void GestureRecognizer::setEnabled(bool enabled) {
    isEnabled_ = enabled;
    if (!enabled) interrupt();
}

void GestureRecognizer::addTarget(Weak<Object> target, std::function<void(GestureRecognizer&)> action) {
    std::erase_if(targets_, [](const Target& each) { return !each.object.lock(); });
    auto present = std::ranges::find(targets_, target, &Target::object);
    if (present == targets_.end()) {
        targets_.push_back({std::move(target), std::move(action)});
    } else {
        present->action = std::move(action);
    }
}

void GestureRecognizer::removeTarget(const Object* target) {
    std::erase_if(targets_, [target](const Target& each) { return each.object.lock() == target; });
}

Point GestureRecognizer::location(const View* in) const {
    Point sum;
    for (const auto& touch : touches_) sum = sum + touch->location(in);
    double count = std::max<size_t>(touches_.size(), 1);
    return {sum.x / count, sum.y / count};
}

Point GestureRecognizer::locationOfTouch(int index, const View* in) const { return touches_.at(index)->location(in); }

void GestureRecognizer::setState(State state) {
    if (!isWatching()) return;
    Ref<GestureRecognizer> self = this;
    if (state_ == State::possible && state != State::failed) {
        bool may = TouchDelivery::shared().mayBegin(*this);
        if (state_ != State::possible) return;  // interrupted by those who were asked
        state_ = may ? state : State::failed;
        if (may) TouchDelivery::shared().didBegin(*this);
    } else {
        state_ = state;
    }
    if (state_ == state && state != State::failed) sendAction();
}

// Taken out of the middle of its gesture, it hears nothing more of these touches.
void GestureRecognizer::interrupt() {
    if (isActive()) {
        setState(State::cancelled);
    } else if (state_ == State::possible && !touches_.empty()) {
        state_ = State::failed;
    }
}

void GestureRecognizer::letGo(const Touch& touch) {
    std::erase(touches_, &touch);
    if (!touches_.empty()) return;
    state_ = State::possible;
    reset();
}

void GestureRecognizer::sendAction() {
    for (const auto& target : std::vector(targets_)) {
        bool isPresent = std::ranges::count(targets_, target.object, &Target::object);
        if (auto object = target.object.lock(); object && isPresent) target.action(*this);
    }
}

}  // namespace ui
