#include "platform/lists/ScrollMotion.h"

#include <algorithm>
#include <cmath>

namespace ui {

namespace {

constexpr double normalRate = 0.4, fastRate = 0.12;  // time constants of deceleration
constexpr double recently = 0.1;                     // how far back the speed of the wheel looks
constexpr double millisecond = 0.001;

double now() { return MainQueue::clock()->time(); }

}  // namespace

// One direction of the list.
struct ScrollView::Motion::Axis {
    double lowest, highest;  // offsets at rest
    bool bounces, alwaysBounces;

    bool canDrag() const { return highest - lowest > 0.5 || (bounces && alwaysBounces); }

    // Where the content goes when a finger pulls it: beyond an edge at half speed.
    double pulled(double offset, double way) const {
        if (!canDrag()) return offset;
        double beyond = offset - std::clamp(offset, lowest, highest);
        double free = offset + beyond - way;
        double edge = std::clamp(free, lowest, highest);
        return bounces ? edge + (free - edge) / 2 : edge;
    }

    // The wheel never goes past an edge.
    double turned(double offset, double way) const {
        return canDrag() ? std::clamp(offset - way, lowest, highest) : offset;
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

// The finger begins a drag only in a direction that the list can go; others are left to views around it. It takes hold
// of a moving list at once, so that nothing is tapped by accident; close to its rest, or after the wheel, a tap is
// meant.
class ScrollView::Motion::Pan : public PanGestureRecognizer {
public:
    explicit Pan(Weak<ScrollView> list) : list_(std::move(list)) {}

protected:
    void touchBegan(Touch& touch) override {
        PanGestureRecognizer::touchBegan(touch);
        auto list = list_.lock();
        if (!list || isActive() || list->motion_->followsWheel_) return;
        if (length(list->motion_->destination() - list->contentOffset()) >= slack) setState(State::began);
    }

    bool canBegin() override {
        auto list = list_.lock();
        return list && list->motion_->canDrag(translation(list.get()));
    }

private:
    Weak<ScrollView> list_;
};

bool ScrollView::Motion::canDrag(Point way) const {
    if (way == Point{}) return true;
    return std::abs(way.x) > std::abs(way.y) ? horizontal().canDrag() : vertical().canDrag();
}

ScrollView::Motion::Motion(ScrollView& list) : list_(list), pan_(make<Pan>(list)) {
    pan_->addTarget(pan_, [list = Weak<ScrollView>(list)](GestureRecognizer&) {
        if (auto self = list.lock()) self->motion_->followPan();
    });
}

Point ScrollView::Motion::destination() const { return course_ ? course_->target() : list_.contentOffset(); }

Point ScrollView::Motion::velocity() const {
    if (isDecelerating_) return course_->velocity(now()) * millisecond;
    Point velocity;
    if (drag_ == Drag::finger) velocity = pan_->velocity(&list_) * -millisecond;
    if (drag_ == Drag::wheel) {
        for (const Turn& turn : turns_) velocity = velocity - turn.way * (millisecond / recently);
    }
    return {horizontal().canDrag() ? velocity.x : 0, vertical().canDrag() ? velocity.y : 0};
}

// Drags.

void ScrollView::Motion::followPan() {
    Point translation = pan_->translation(&list_);
    switch (pan_->state()) {
        case GestureRecognizer::State::began: {
            // The content follows from the moment the finger had left its place.
            double way = length(pan_->translation());
            followed_ = way > 0 ? translation * (GestureRecognizer::slack / way) : Point{};
            begin(Drag::finger);
            break;
        }
        case GestureRecognizer::State::changed: {
            Point way = translation - std::exchange(followed_, translation), offset = list_.contentOffset();
            stop();
            step({horizontal().pulled(offset.x, way.x), vertical().pulled(offset.y, way.y)});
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

// Whoever makes the present offset the target lets the list stay there, also beyond its edges.
void ScrollView::Motion::end(Point velocity) {
    Point target = list_.targetContentOffset(restAfter(velocity), velocity);
    auto delegate = list_.delegate().lock();
    if (delegate) delegate->willEndDragging(list_, velocity, target);
    Point offset = list_.contentOffset();
    if (target != offset) target = list_.withinRange(target);

    stop();
    bool moves = target != offset;
    followsWheel_ = std::exchange(drag_, Drag::none) == Drag::wheel && moves;
    if (moves) start(ScrollCourse::decelerating(offset, target, now(), timeConstant(target, velocity)));
    isDecelerating_ = moves;
    list_.setNeedsLayout();
    auto course = link_;
    if (delegate) delegate->didEndDragging(list_, moves);
    if (delegate && moves && link_ == course) delegate->willBeginDecelerating(list_);
}

// False when the list cannot go further that way: one around it may.
bool ScrollView::Motion::turnWheel(Point way) {
    if (drag_ == Drag::finger) return true;
    Point offset = list_.contentOffset();
    Point next{horizontal().turned(offset.x, way.x), vertical().turned(offset.y, way.y)};
    bool isHorizontal = std::abs(way.x) > std::abs(way.y);
    bool goesAlong = isHorizontal ? (offset.x - next.x) * way.x > 0 : (offset.y - next.y) * way.y > 0;
    if (!goesAlong) return false;

    if (drag_ == Drag::none) begin(Drag::wheel);
    std::erase_if(turns_, [](const Turn& turn) { return turn.time <= now() - recently; });
    turns_.push_back({way, now()});
    step(next);

    constexpr double quietTime = 0.15;
    if (quiet_) quiet_->cancel();
    quiet_ = MainQueue::after(quietTime, [list = Weak<ScrollView>(list_)] {
        if (auto self = list.lock()) self->motion_->endWheel();
    });
    return true;
}

void ScrollView::Motion::endWheel() {
    quiet_->cancel();
    end(velocity());
    turns_.clear();
}

double ScrollView::Motion::page() const {
    double width = list_.bounds().width;
    return width > 0 ? (list_.contentOffset().x - horizontal().lowest) / width : 0;
}

// Where the list would come to rest by itself.
Point ScrollView::Motion::restAfter(Point velocity) const {
    Point offset = list_.contentOffset();
    double carry = drag_ == Drag::wheel ? 0 : rate() / millisecond;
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

// On the way to its natural target the list goes on at the speed of the finger. To a nearer one it does so too, and is
// there sooner. From beyond an edge it comes back quickly.
double ScrollView::Motion::timeConstant(Point target, Point velocity) const {
    Point offset = list_.contentOffset();
    if (offset != list_.withinRange(offset)) return fastRate;
    double fingersTime = length(target - offset) * millisecond / length(velocity);
    return std::clamp(fingersTime, fastRate, rate());
}

double ScrollView::Motion::rate() const {
    bool isFast = followsWheel_ || list_.isPagingEnabled() || list_.decelerationRate() == DecelerationRate::fast;
    return isFast ? fastRate : normalRate;
}

// The way to a target.

void ScrollView::Motion::moveTo(Point target) {
    stop();
    if (target != list_.contentOffset()) start(ScrollCourse::eased(list_.contentOffset(), target, now()));
}

void ScrollView::Motion::redirect(Point target) {
    if (course_) course_ = course_->redirected(list_.contentOffset(), target, now());
}

// What has changed above may have left less to scroll, or none of that below which made room for this.
void ScrollView::Motion::shift(Point way) {
    if (course_) course_->shift(way);
    Point place = list_.contentOffset() + way;
    step(list_.isMoving() ? place : list_.withinRange(place));
    Point rest = list_.withinRange(destination());
    if (rest != destination()) redirect(rest);
}

// At rest a list lays itself out once more: only then it may bring its offset back into a range that has shrunk.
void ScrollView::Motion::stop() {
    if (!course_) return;
    course_.reset();
    link_ = {};
    followsWheel_ = false;
    list_.setNeedsLayout();
    if (!std::exchange(isDecelerating_, false)) return;
    if (auto delegate = list_.delegate().lock()) delegate->didEndDecelerating(list_);
}

void ScrollView::Motion::start(const ScrollCourse& course) {
    course_ = course;
    link_ = make<DisplayLink>([list = Weak<ScrollView>(list_)](DisplayLink& link) {
        if (auto self = list.lock()) self->motion_->advance(link.timestamp());
    });
}

void ScrollView::Motion::advance(double time) {
    auto course = link_;
    step(course_->offset(time));
    if (link_ == course && list_.contentOffset() == course_->target()) stop();
}

void ScrollView::Motion::step(Point offset) {
    isStep_ = true;
    list_.setBounds({offset, list_.bounds().size()});
    isStep_ = false;
}

}  // namespace ui
