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

// Watches the touches of a view and what is in it, and acts when they make its gesture.
class GestureRecognizer : public Object {
public:
    enum class State { possible, began, changed, ended, cancelled, failed };

    static constexpr double slack = 10;  // a finger that has moved less is holding still

    State state() const { return state_; }
    bool isActive() const { return state_ == State::began || state_ == State::changed; }
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled);  // off during the gesture: cancels it
    View* view() const { return view_; }
    const Weak<GestureDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<GestureDelegate> delegate) { delegate_ = std::move(delegate); }

    // One action for each target; adding again replaces it in its old place.
    void addTarget(Weak<Object> target, std::function<void(GestureRecognizer&)> action) {
        targets_.add(std::move(target), std::move(action));
    }
    void removeTarget(const Object* target) { targets_.remove(target); }

    Point location(const View* in = nullptr) const;  // the middle of its touches; none: in the window
    int numberOfTouches() const { return int(touches_.size()); }

protected:
    // What the gesture makes of its touches. It moves on through setState alone.
    virtual void touchBegan(Touch&) {}
    virtual void touchMoved(Touch&) {}
    virtual void touchEnded(Touch&) {}
    virtual void reset() {}                   // ready for the next gesture
    virtual bool canBegin() { return true; }  // its own say, before others are asked

    // Began, or the end of a gesture that never began, asks first whether it may. A refusal fails it.
    void setState(State state);

private:
    friend class View;
    friend class TouchDelivery;

    bool isWatching() const { return state_ == State::possible || isActive(); }  // else it waits for the next gesture
    void interrupt();
    void letGo(const Touch& touch);

    State state_ = State::possible;
    bool isEnabled_ = true;
    View* view_ = nullptr;
    Weak<GestureDelegate> delegate_;
    Touches touches_;
    TargetList<GestureRecognizer> targets_;
};

// Once, for one finger that has moved less than 10 points.
class TapGestureRecognizer : public GestureRecognizer {
protected:
    void touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
};

// Begins after half a second held still.
class LongPressGestureRecognizer : public GestureRecognizer {
protected:
    void touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
    void reset() override;

private:
    Ref<Task> holding_;
};

// A drag; begins after 10 points.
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

    Point translation_;            // in the window
    std::vector<Sample> samples_;  // of the last moments
};

enum class SwipeDirection { left, right, up, down };

// Once, at a quick move of 50 points its way.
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

// A drag inwards that starts within 20 points of an edge of the window. It comes before what lies there.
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
