#include "platform/lists/ScrollMotion.h"

#include <algorithm>
#include <cmath>

namespace ui {

namespace {

constexpr double normalTimeConstant = 0.4, fastTimeConstant = 0.12;  // of the exponential deceleration, in seconds
constexpr double wheelVelocityTime = 0.1;  // the wheel's velocity is the average over this many seconds
constexpr double millisecond = 0.001;

double now() { return MainQueue::clock()->time(); }

}  // namespace

// Calculates the offsets of a drag in one direction, horizontally or vertically.
struct ScrollView::Motion::Axis {
    double lowest, highest;  // offsets at rest
    bool bounces, alwaysBounces;

    bool canDrag() const { return highest - lowest > 0.5 || (bounces && alwaysBounces); }

    // The offset after a finger has dragged the content. Beyond an edge, the content moves half as far as the finger.
    double pulled(double offset, double distance) const {
        if (!canDrag()) return offset;
        double beyond = offset - std::clamp(offset, lowest, highest);
        double free = offset + beyond - distance;
        double edge = std::clamp(free, lowest, highest);
        return bounces ? edge + (free - edge) / 2 : edge;
    }

    // The offset after the wheel was turned. The wheel does not scroll beyond an edge.
    double turned(double offset, double distance) const {
        return canDrag() ? std::clamp(offset - distance, lowest, highest) : offset;
    }
};

ScrollView::Motion::Axis ScrollView::Motion::horizontal() const {
    Rect range = list_.offsetRange();
    return {range.x, range.maxX(), list_.bounces(), list_.alwaysBounceHorizontal()};
}

ScrollView::Motion::Axis ScrollView::Motion::vertical() const {
    Rect range = list_.offsetRange();
    return {range.y, range.maxY(), list_.bounces(), list_.alwaysBounceVertical()};
}

// Begins only in a direction in which the list can scroll, and leaves other drags to the views around it. A touch on a
// moving list begins a drag at once, so that nothing is tapped by accident, unless the list has almost stopped or was
// moved by the wheel.
class ScrollView::Motion::Pan : public PanGestureRecognizer {
public:
    explicit Pan(Weak<ScrollView> list) : list_(std::move(list)) {}

protected:
    void touchBegan(Touch& touch) override {
        PanGestureRecognizer::touchBegan(touch);
        auto list = list_.lock();
        if (!list || isActive() || list->motion_->isAfterWheel_) return;
        if (length(list->motion_->destination() - list->contentOffset()) >= slack) setState(State::began);
    }

    bool canBegin() override {
        auto list = list_.lock();
        return list && list->motion_->canDrag(translation(list.get()));
    }

private:
    Weak<ScrollView> list_;
};

bool ScrollView::Motion::canDrag(Point distance) const {
    if (distance == Point{}) return true;
    return std::abs(distance.x) > std::abs(distance.y) ? horizontal().canDrag() : vertical().canDrag();
}

ScrollView::Motion::Motion(ScrollView& list) : list_(list), pan_(make<Pan>(list)) {
    pan_->addTarget(pan_, [list = Weak<ScrollView>(list)](GestureRecognizer&) {
        if (auto self = list.lock()) self->motion_->followPan();
    });
}

Point ScrollView::Motion::destination() const { return animation_ ? animation_->target() : list_.contentOffset(); }

Point ScrollView::Motion::velocity() const {
    if (isDecelerating_) return animation_->velocity(now()) * millisecond;
    Point velocity;
    if (drag_ == Drag::finger) velocity = pan_->velocity(&list_) * -millisecond;
    if (drag_ == Drag::wheel) {
        for (const auto& event : wheelEvents_) velocity = velocity - event.delta * (millisecond / wheelVelocityTime);
    }
    return {horizontal().canDrag() ? velocity.x : 0, vertical().canDrag() ? velocity.y : 0};
}

// Drags.

void ScrollView::Motion::followPan() {
    Point translation = pan_->translation(&list_);
    switch (pan_->state()) {
        case GestureRecognizer::State::began: {
            // The content does not follow the movement that was needed to begin the drag.
            double distance = length(pan_->translation());
            followed_ = distance > 0 ? translation * (GestureRecognizer::slack / distance) : Point{};
            begin(Drag::finger);
            break;
        }
        case GestureRecognizer::State::changed: {
            Point distance = translation - std::exchange(followed_, translation), offset = list_.contentOffset();
            stop();
            step({horizontal().pulled(offset.x, distance.x), vertical().pulled(offset.y, distance.y)});
            break;
        }
        case GestureRecognizer::State::ended:
            end(velocity());
            break;
        default:
            end({});
    }
}

void ScrollView::Motion::begin(Drag drag) {
    if (drag_ == Drag::wheel) endWheel();
    stop();
    drag_ = drag;
    firstPage_ = std::round(page());
    if (drag == Drag::finger && list_.keyboardDismissMode() == KeyboardDismissMode::interactive) {
        if (auto typing = firstResponder()) typing->resignFirstResponder();
    }
    if (auto delegate = list_.delegate().lock()) delegate->willBeginDragging(list_);
}

// If a subclass or the delegate sets the target to the present offset, the list stays there, even beyond its edges.
void ScrollView::Motion::end(Point velocity) {
    Point target = list_.targetContentOffset(restAfter(velocity), velocity);
    auto delegate = list_.delegate().lock();
    if (delegate) delegate->willEndDragging(list_, velocity, target);
    Point offset = list_.contentOffset();
    if (target != offset) target = list_.withinRange(target);

    stop();
    bool moves = target != offset;
    isAfterWheel_ = std::exchange(drag_, Drag::none) == Drag::wheel && moves;
    if (moves) start(ScrollAnimation::decelerating(offset, target, now(), timeConstant(target, velocity)));
    isDecelerating_ = moves;
    list_.setNeedsLayout();
    auto link = link_;
    if (delegate) delegate->didEndDragging(list_, moves);
    if (delegate && moves && link_ == link) delegate->willBeginDecelerating(list_);
}

// Returns false if the list cannot scroll further in this direction, so that a scroll view around it can.
bool ScrollView::Motion::turnWheel(Point delta) {
    if (drag_ == Drag::finger) return true;
    Point offset = list_.contentOffset();
    Point next{horizontal().turned(offset.x, delta.x), vertical().turned(offset.y, delta.y)};
    bool isHorizontal = std::abs(delta.x) > std::abs(delta.y);
    bool scrolls = isHorizontal ? (offset.x - next.x) * delta.x > 0 : (offset.y - next.y) * delta.y > 0;
    if (!scrolls) return false;

    if (drag_ == Drag::none) begin(Drag::wheel);
    std::erase_if(wheelEvents_, [](const WheelEvent& event) { return event.time <= now() - wheelVelocityTime; });
    wheelEvents_.push_back({delta, now()});
    step(next);

    constexpr double quietTime = 0.15;
    if (wheelTimeout_) wheelTimeout_->cancel();
    wheelTimeout_ = MainQueue::after(quietTime, [list = Weak<ScrollView>(list_)] {
        if (auto self = list.lock()) self->motion_->endWheel();
    });
    return true;
}

void ScrollView::Motion::endWheel() {
    wheelTimeout_->cancel();
    end(velocity());
    wheelEvents_.clear();
}

double ScrollView::Motion::page() const {
    double width = list_.bounds().width;
    return width > 0 ? (list_.contentOffset().x - horizontal().lowest) / width : 0;
}

// The offset at which the list comes to rest after a drag, unless a subclass or the delegate changes it.
Point ScrollView::Motion::restAfter(Point velocity) const {
    Point offset = list_.contentOffset();
    double carry = drag_ == Drag::wheel ? 0 : naturalTimeConstant() / millisecond;
    Point rest = offset + velocity * carry;
    if (list_.isPagingEnabled()) {
        constexpr double leastSpeed = 0.1;
        double page = this->page();
        if (velocity.x > leastSpeed)
            page = std::floor(page) + 1;
        else if (velocity.x < -leastSpeed)
            page = std::ceil(page) - 1;
        page = std::clamp(std::round(page), firstPage_ - 1, firstPage_ + 1);
        rest.x = horizontal().lowest + page * list_.bounds().width;
    }
    return list_.withinRange(rest);
}

// Chosen so that the list continues at the velocity of the finger, if possible. From beyond an edge it returns quickly.
double ScrollView::Motion::timeConstant(Point target, Point velocity) const {
    Point offset = list_.contentOffset();
    if (offset != list_.withinRange(offset)) return fastTimeConstant;
    double fingersTime = length(target - offset) * millisecond / length(velocity);
    return std::clamp(fingersTime, fastTimeConstant, naturalTimeConstant());
}

double ScrollView::Motion::naturalTimeConstant() const {
    bool isFast = isAfterWheel_ || list_.isPagingEnabled() || list_.decelerationRate() == DecelerationRate::fast;
    return isFast ? fastTimeConstant : normalTimeConstant;
}

// Animated scrolling.

void ScrollView::Motion::animateTo(Point target) {
    stop();
    if (target != list_.contentOffset()) start(ScrollAnimation::eased(list_.contentOffset(), target, now()));
}

void ScrollView::Motion::redirect(Point target) {
    if (animation_) animation_ = animation_->redirected(list_.contentOffset(), target, now());
}

// The content may be shorter now, so the target is clamped again, and so is the offset unless the list is moving.
void ScrollView::Motion::shift(Point distance) {
    if (animation_) animation_->shift(distance);
    Point offset = list_.contentOffset() + distance;
    step(list_.isMoving() ? offset : list_.withinRange(offset));
    Point rest = list_.withinRange(destination());
    if (rest != destination()) redirect(rest);
}

// Marks the list for layout: returnToContent() does not clamp the offset before the list rests.
void ScrollView::Motion::stop() {
    if (!animation_) return;
    animation_.reset();
    link_ = {};
    isAfterWheel_ = false;
    list_.setNeedsLayout();
    if (!std::exchange(isDecelerating_, false)) return;
    if (auto delegate = list_.delegate().lock()) delegate->didEndDecelerating(list_);
}

void ScrollView::Motion::start(const ScrollAnimation& animation) {
    animation_ = animation;
    link_ = make<DisplayLink>([list = Weak<ScrollView>(list_)](DisplayLink& link) {
        if (auto self = list.lock()) self->motion_->advance(link.timestamp());
    });
}

void ScrollView::Motion::advance(double time) {
    auto link = link_;
    step(animation_->offset(time));
    if (link_ == link && list_.contentOffset() == animation_->target()) stop();
}

void ScrollView::Motion::step(Point offset) {
    isStep_ = true;
    list_.setBounds({offset, list_.bounds().size()});
    isStep_ = false;
}

}  // namespace ui
