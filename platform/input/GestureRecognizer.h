#pragma once

#include <functional>
#include <vector>

#include "platform/input/Touch.h"
#include "platform/views/Responder.h"

namespace ui {

class GestureRecognizer;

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

    State state() const { return state_; }
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled);  // off during the gesture: cancels it
    View* view() const { return view_; }
    const Weak<GestureDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<GestureDelegate> delegate) { delegate_ = std::move(delegate); }

    void addTarget(Weak<Object> target, std::function<void(GestureRecognizer&)> action);  // one for each target
    void removeTarget(const Object* target);

    Point location(const View* in) const;  // the middle of its touches
    int numberOfTouches() const { return int(touches_.size()); }
    Point locationOfTouch(int index, const View* in) const;

protected:
    // What the gesture makes of its touches. It moves on through setState alone.
    virtual void touchBegan(Touch&) {}
    virtual void touchMoved(Touch&) {}
    virtual void touchEnded(Touch&) {}
    virtual void touchCancelled(Touch&);
    virtual void reset() {}  // ready for the next gesture

    // Began, or a tap's end, asks first whether it may; the answer says if the gesture goes on.
    bool setState(State state);

private:
    friend class View;
    friend class TouchDelivery;

    State state_ = State::possible;
    bool isEnabled_ = true;
    View* view_ = nullptr;
    Weak<GestureDelegate> delegate_;
    Touches touches_;
    std::vector<std::pair<Weak<Object>, std::function<void(GestureRecognizer&)>>> targets_;
};

// Once, for one finger that has moved less than 10 points.
class TapGestureRecognizer : public GestureRecognizer {
protected:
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
    Ref<class Task> holding_;
};

// A drag; begins after 10 points.
class PanGestureRecognizer : public GestureRecognizer {
public:
    Point translation(const View* in) const;
    Point velocity(const View* in) const;  // points per second

protected:
    void touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
    void reset() override;

private:
    struct Sample {
        Point location;
        double time;
    };

    std::vector<Sample> samples_;  // the last tenth of a second
};

enum class SwipeDirection { left, right, up, down };

// Once, at a quick move of 50 points its way.
class SwipeGestureRecognizer : public GestureRecognizer {
public:
    explicit SwipeGestureRecognizer(SwipeDirection direction) : direction_(direction) {}

protected:
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;

private:
    SwipeDirection direction_;
};

enum class Edges : unsigned { top = 1, left = 2, bottom = 4, right = 8 };

constexpr Edges operator|(Edges a, Edges b) { return Edges(unsigned(a) | unsigned(b)); }

// A drag that starts within 20 points of an edge of the window.
class EdgePanGestureRecognizer : public PanGestureRecognizer {
public:
    explicit EdgePanGestureRecognizer(Edges edges) : edges_(edges) {}

protected:
    void touchBegan(Touch& touch) override;

private:
    Edges edges_;
};

}  // namespace ui
