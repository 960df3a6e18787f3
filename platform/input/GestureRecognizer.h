#pragma once

#include <functional>
#include <vector>

#include "platform/base/TargetList.h"
#include "platform/input/Touch.h"
#include "platform/views/Responder.h"

namespace ui {

class GestureRecognizer;
class Task;

class GestureDelegate {
public:
    virtual ~GestureDelegate() = default;

    virtual bool shouldReceive(GestureRecognizer&, Touch&) { return true; }
    virtual bool shouldBegin(GestureRecognizer&) { return true; }
    virtual bool recognizesTogether(GestureRecognizer&, GestureRecognizer&) { return false; }
};

// Recognizes a gesture in the touches on a view and its subviews, and notifies its targets.
class GestureRecognizer : public Object {
public:
    enum class State { possible, began, changed, ended, cancelled, failed };

    static constexpr double slack = 10;  // a finger that has moved fewer points counts as still

    State state() const { return state_; }
    bool isActive() const { return state_ == State::began || state_ == State::changed; }
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled);  // false cancels the current gesture
    View* view() const { return view_; }
    const Weak<GestureDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<GestureDelegate> delegate) { delegate_ = std::move(delegate); }

    // Calls the action each time the gesture begins, changes, ends or is cancelled. Taps and swipes only end. Replaces
    // an earlier action of the same target.
    void addTarget(Weak<Object> target, std::function<void(GestureRecognizer&)> action) {
        targets_.add(std::move(target), std::move(action));
    }
    void removeTarget(const Object* target) { targets_.remove(target); }

    Point location(const View* in = nullptr) const;  // the center of all touches; if `in` is null, in the window
    int numberOfTouches() const { return int(touches_.size()); }

protected:
    // Subclasses recognize their gesture in these functions, and report its progress with setState().
    virtual void touchBegan(Touch&) {}
    virtual void touchMoved(Touch&) {}
    virtual void touchEnded(Touch&) {}
    virtual void reset() {}                   // called when no touch is left, to prepare for the next gesture
    virtual bool canBegin() { return true; }  // if false, the gesture fails; called before views and delegate are asked

    // The first change of the state becomes `failed` if canBegin(), a view or the delegate refuses the gesture.
    void setState(State state);

private:
    friend class View;
    friend class TouchDelivery;

    bool isWatching() const { return state_ == State::possible || isActive(); }  // false once the gesture is over
    void interrupt();
    void removeTouch(const Touch& touch);

    State state_ = State::possible;
    bool isEnabled_ = true;
    View* view_ = nullptr;
    Weak<GestureDelegate> delegate_;
    Touches touches_;
    TargetList<GestureRecognizer> targets_;
};

// Recognizes a tap with one finger that moves less than 10 points.
class TapGestureRecognizer : public GestureRecognizer {
protected:
    void touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
};

// Begins when a finger has held still for half a second, and then follows its movement.
class LongPressGestureRecognizer : public GestureRecognizer {
protected:
    void touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
    void reset() override;

private:
    Ref<Task> holding_;
};

// Recognizes a drag. Begins after a movement of 10 points.
class PanGestureRecognizer : public GestureRecognizer {
public:
    Point translation(const View* in = nullptr) const;
    Point velocity(const View* in = nullptr) const;  // points per second

protected:
    void touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
    void reset() override;

private:
    struct Sample {
        Point translation;
        double time;
    };

    Point inView(Point vector, const View* in) const;

    Point translation_;            // in window coordinates
    std::vector<Sample> samples_;  // the latest translations, for velocity()
};

enum class SwipeDirection { left, right, up, down };

// Recognizes a swipe as soon as a finger has moved 50 points in the given direction within half a second.
class SwipeGestureRecognizer : public GestureRecognizer {
public:
    explicit SwipeGestureRecognizer(SwipeDirection direction) : direction_(direction) {}

protected:
    void touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;

private:
    SwipeDirection direction_;
    double startTime_ = 0;
};

enum class Edges : unsigned { top = 1, left = 2, bottom = 4, right = 8 };

constexpr Edges operator|(Edges a, Edges b) { return Edges(unsigned(a) | unsigned(b)); }
constexpr bool contains(Edges edges, Edges edge) { return unsigned(edges) & unsigned(edge); }

// Recognizes a drag away from a window edge, begun within 20 points of it. Takes precedence over other recognizers.
class EdgePanGestureRecognizer : public PanGestureRecognizer {
public:
    explicit EdgePanGestureRecognizer(Edges edges) : edges_(edges) {}

protected:
    void touchBegan(Touch& touch) override;
    bool canBegin() override;

private:
    const Edges edges_;
    Edges touchedEdges_{};
};

}  // namespace ui
