/*
 * Drives a control with simulated window touches and compares the calls it receives with an
 * expected log. A touch enters through Window::touchDown and reaches the control under it, whose
 * tracking callbacks append to `log`; the fixture's action appends to the same list, so one
 * comparison checks callbacks, highlighting and events in their order. The tests of double taps
 * use a local log or counters instead, and let time pass with MainQueue::runFor, because the
 * outcome depends on the pause between taps. The last tests cover the targets of a control:
 * replacement, removal, order and lifetime.
 */
#include "platform/controls/Control.h"

#include "platform/input/GestureRecognizer.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

using Log = std::vector<std::string>;

// Records the tracking callbacks.
class LoggingControl : public Control {
public:
    using Control::Control;

    // Adds one entry per call, not per change. The expected logs therefore also show that the
    // highlight is not set again while it stays the same.
    void setHighlighted(bool highlighted) override {
        log.push_back(highlighted ? "highlighted" : "not highlighted");
        Control::setHighlighted(highlighted);
    }

    Log log;
    // The answers of beginTracking() and continueTracking(): false refuses a touch, or stops
    // following one that was accepted.
    bool begins = true, goesOn = true;
    // Runs inside continueTracking(), before the answer is returned, so that a test can change the
    // control in the middle of a callback.
    std::function<void()> onContinue;

protected:
    bool beginTracking(Touch&) override {
        log.push_back("begin");
        return begins;
    }
    bool continueTracking(Touch&) override {
        log.push_back("continue");
        if (onContinue) onContinue();
        return goesOn;
    }
    void endTracking(Touch*) override { log.push_back("end"); }
    void cancelTracking() override { log.push_back("cancel"); }
};

class ControlTest : public WindowTest {
protected:
    ControlTest() {
        window->addSubview(control);
        // The lambda looks up `control` when the event is sent, not when the action is added.
        control->addTarget(control, ControlEvent::touchUpInside,
                           [this](Control&) { control->log.push_back("touch up inside"); });
    }

    // Initialized before the constructor's body runs, which needs it. The control covers x 100 to
    // 180 and y 100 to 140 of the window.
    Ref<LoggingControl> control = make<LoggingControl>(Rect{100, 100, 80, 40});
};

TEST_F(ControlTest, TouchesAreTrackedInAndOut) {
    Touch& touch = Window::touchDown({110, 110});
    EXPECT_TRUE(control->isTracking());
    // The control is left at x = 10 and entered again at the last point. The step from 10 to 20
    // stays outside, so it adds "continue" but no change of the highlight.
    for (Point point : {Point{120, 110}, Point{10, 110}, Point{20, 110}, Point{110, 110}}) {
        Window::touchMove(touch, point);
    }
    // The touch is released where it already is, so no further "continue" is logged. The highlight
    // goes first, then tracking ends, and the event comes last.
    Window::touchUp(touch, {110, 110});
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "continue", "continue", "not highlighted", "continue",
                                 "continue", "highlighted", "not highlighted", "end", "touch up inside"}));
    EXPECT_FALSE(control->isTracking());
}

TEST_F(ControlTest, TouchesOutsideOrCancelledSendNoEvent) {
    // Releasing at a new place counts as a move first, hence the "continue" before the end.
    // Tracking ends normally, but x = 10 is outside, so no event follows.
    Window::touchUp(Window::touchDown({110, 110}), {10, 110});
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "continue", "not highlighted", "end"}));

    control->log.clear();
    Window::touchCancel(Window::touchDown({110, 110}), {110, 110});
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "not highlighted", "cancel"}));

    control->log.clear();
    Touch& touch = Window::touchDown({110, 110});
    control->setEnabled(false);  // for example because the purchase is complete
    Window::touchUp(touch, {110, 110});
    // Disabling a pressed control gives the same log as a cancelled touch, and the release
    // afterwards adds nothing.
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "not highlighted", "cancel"}));
}

TEST_F(ControlTest, AControlMayDisableItselfWhileTracking) {
    // The control is disabled while its own continueTracking() is still running and about to
    // return true. That answer must not revive the touch: "cancel" comes once, and the release is
    // not reported.
    control->onContinue = [this] { control->setEnabled(false); };
    Touch& touch = Window::touchDown({110, 110});
    Window::touchMove(touch, {111, 110});
    Window::touchUp(touch, {111, 110});
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "continue", "not highlighted", "cancel"}));
}

// A page may be closed while one of its buttons is pressed.
TEST_F(ControlTest, RemovingAControlCancelsItsTouch) {
    Touch& touch = Window::touchDown({110, 110});
    control->removeFromSuperview();
    // The touch outlives its control in the window. Its release must neither end tracking a second
    // time nor send the event.
    Window::touchUp(touch, {110, 110});
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "not highlighted", "cancel"}));
}

// The cell of a pressed button may be recycled for another row. Drags continue.
TEST_F(ControlTest, AMovedControlDoesNotContinueItsTouch) {
    auto row = make<View>(Rect{0, 80, 375, 80});
    row->addSubview(control);
    // Within the row, which begins at y = 80, the control now covers y 90 to 130 of the window, so
    // the touches at y = 100 hit it.
    control->setFrame({100, 10, 80, 40});
    window->addSubview(row);
    auto drag = make<PanGestureRecognizer>();
    drag->addTarget(window, [this](GestureRecognizer&) { control->log.push_back("dragged"); });
    window->addGestureRecognizer(drag);

    Touch& touch = Window::touchDown({110, 100});
    // Removing an ancestor cancels the touch just as removing the control does. Adding the row
    // again must not resume it, although the control is back under the finger.
    row->removeFromSuperview();
    window->addSubview(row);
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "not highlighted", "cancel"}));
    control->log.clear();
    Window::touchUp(touch, {110, 100});
    EXPECT_EQ(control->log, Log{});

    Touch& another = Window::touchDown({110, 100});
    row->removeFromSuperview();
    control->log.clear();
    // The recognizer belongs to the window, not to the removed row, so it still follows the touch.
    // The move of 50 points makes it report a drag, while the control stays silent.
    Window::touchMove(another, {110, 150});
    EXPECT_EQ(control->log, Log{"dragged"});
    Window::touchUp(another, {110, 150});
}

TEST_F(ControlTest, AControlMayRefuseATouch) {
    control->begins = false;
    tap({110, 110});
    // A refused touch is neither highlighted nor ended: "begin" remains the single entry.
    EXPECT_EQ(control->log, Log{"begin"});

    control->log.clear();
    control->begins = true;
    control->goesOn = false;
    Touch& touch = Window::touchDown({110, 110});
    Window::touchMove(touch, {111, 110});
    Window::touchMove(touch, {112, 110});
    Window::touchUp(touch, {112, 110});
    // After continueTracking() has returned false, the highlight is removed without "end" or
    // "cancel". The second move and the release reach no callback.
    EXPECT_EQ(control->log, (Log{"begin", "highlighted", "continue", "not highlighted"}));
}

TEST_F(ControlTest, AHiddenControlStillEndsItsTouch) {
    Touch& touch = Window::touchDown({110, 110});
    // Unlike disabling or removing, these two changes do not cancel a touch that is already being
    // tracked, so its release still sends the event.
    control->setHidden(true);
    control->setUserInteractionEnabled(false);
    Window::touchUp(touch, {110, 110});
    EXPECT_EQ(control->log.back(), "touch up inside");
}

TEST_F(ControlTest, ADisabledControlBlocksTouches) {
    struct Row : View {
        using View::View;
        void touchesBegan(const Touches&) override { isTouched = true; }
        bool isTouched = false;
    };
    Ref<Row> row = make<Row>(Rect{0, 80, 375, 80});
    window->addSubview(row);
    row->addSubview(control);
    control->setFrame({100, 10, 80, 40});
    control->setEnabled(false);
    tap({110, 100});
    // The disabled control is still hit, so the touch stops there: neither its own beginTracking()
    // nor the row behind it is called. The tap at x = 10 misses the control and shows that the row
    // does receive touches.
    EXPECT_EQ(control->log, Log{});
    EXPECT_FALSE(row->isTouched);
    tap({10, 100});
    EXPECT_TRUE(row->isTouched);
}

// The second tap of a double tap on "Delete" must not hit a control that the first tap has moved under the finger.
TEST_F(ControlTest, AControlCanAbsorbDoubleTaps) {
    constexpr Point place{110, 110}, beside{50, 110}, away{110, 200};
    Log log;
    // Makes an action that logs `what`. The parameter is `auto&` so that the same function serves
    // controls and gesture recognizers; the name is copied because the action runs after write()
    // has returned.
    auto write = [&](std::string what) { return [&log, what](auto&) { log.push_back(what); }; };
    auto page = make<View>(window->bounds());
    auto tapping = make<TapGestureRecognizer>();
    tapping->addTarget(page, write("page"));
    page->addGestureRecognizer(tapping);
    auto dragging = make<PanGestureRecognizer>();
    dragging->addTarget(page, [&](GestureRecognizer& drag) {
        // A recognizer may report several states during one drag. Counting just the first keeps
        // one entry per drag.
        if (drag.state() == GestureRecognizer::State::began) log.push_back("drag");
    });
    page->addGestureRecognizer(dragging);
    window->addSubview(page);
    const Rect frame = control->frame();
    // Has the same frame as the control, so once added to the page it covers the control
    // completely.
    auto next = make<Control>(frame);
    next->addTarget(page, ControlEvent::touchUpInside, write("next"));

    struct {
        const char* name;
        std::function<void()> action;
        const char* later;  // the receiver of a later tap at `place`
    } cases[] = {
        {"all stays as it is", [] {}, "delete"},
        {"the control is removed", [&] { control->removeFromSuperview(); }, "page"},
        {"the control is hidden", [&] { control->setHidden(true); }, "page"},
        {"the control moves",
         [&] {
             control->setFrame({100, 300, 80, 40});
         },
         "page"},
        {"another control is in front", [&] { page->addSubview(next); }, "next"},
        {"the action takes long", [&] { clock->skip(1); }, "delete"},
        {"the next task takes long", [&] { MainQueue::post([&] { clock->skip(1); }); }, "delete"},
    };
    for (const auto& [name, action, later] : cases) {
        // Undoes what the previous case did. Adding an action for the same target and event
        // replaces the earlier one, so "delete" is logged once per tap.
        next->removeFromSuperview();
        page->addSubview(control);
        control->setFrame(frame);
        control->setHidden(false);
        control->setAbsorbsDoubleTaps(true);
        control->addTarget(page, ControlEvent::touchUpInside, [&](Control&) {
            log.push_back("delete");
            action();
        });
        // Lets the previous case's pause run out, or the first tap could be absorbed as its
        // continuation.
        MainQueue::runFor(1);
        log.clear();
        tap(place);
        MainQueue::runFor(0.1);
        tap(place);
        EXPECT_EQ(log, Log{"delete"}) << name;
        // Absorbing concerns taps at the same place: a tap 60 points away and a drag that starts
        // on the spot both work without waiting.
        tap(beside);
        drag(place, away, 0.1);
        EXPECT_EQ(log, (Log{"delete", "page", "drag"})) << name << ": the rest works at once";
        MainQueue::runFor(0.5);
        tap(place);
        EXPECT_EQ(log.back(), later) << name;
    }

    control->setAbsorbsDoubleTaps(false);
    MainQueue::runFor(1);
    log.clear();
    for (int taps = 0; taps < 2; ++taps) tap(place);
    EXPECT_EQ(log, (Log{"delete", "delete"})) << "other buttons accept quick taps";
}

// A "Done" button may disappear and uncover a price button.
TEST_F(ControlTest, ADoubleTapDoesNotHitAnAbsorbingControlBelow) {
    constexpr Point place{110, 110}, near{122, 122}, beside{140, 110};
    int taken = 0, opened = 0;
    auto row = make<View>(window->bounds());
    auto opening = make<TapGestureRecognizer>();
    opening->addTarget(row, [&](auto&) { ++opened; });
    row->addGestureRecognizer(opening);
    row->addGestureRecognizer(make<PanGestureRecognizer>());
    row->addSubview(control);
    control->addTarget(row, ControlEvent::touchUpInside, [&](Control&) { ++taken; });
    window->addSubview(row);
    // Covers the whole width at the height of the control and lies in front of the row, so the
    // first tap hits it, removes it and uncovers the control.
    auto upper = make<Control>(Rect{0, 100, 375, 40});
    upper->addTarget(row, ControlEvent::touchUpInside, [](Control& tapped) { tapped.removeFromSuperview(); });

    // The cases enclose the limits: a pause of 0.45 s still makes a double tap and 0.55 s does
    // not; `near`, 12 points off in both directions, is the same place, while `beside`, 30 points
    // off, is another.
    const struct {
        const char* name;
        bool upperBuys, lowerBuys;
        double pause;
        Point second;
        bool counts;
    } cases[] = {
        {"a quick double tap", false, true, 0.1, place, false},
        {"a slow double tap", false, true, 0.45, near, false},
        {"two taps", false, true, 0.55, place, true},
        {"another place", false, true, 0.1, beside, true},
        {"another place after a purchase", true, false, 0.1, beside, true},
        {"no absorbing control", false, false, 0.1, place, true},
    };
    for (const auto& [name, upperBuys, lowerBuys, pause, second, counts] : cases) {
        window->addSubview(upper);
        upper->setAbsorbsDoubleTaps(upperBuys);
        control->setAbsorbsDoubleTaps(lowerBuys);
        MainQueue::runFor(1);
        taken = 0;
        tap(place);
        MainQueue::runFor(pause);
        tap(second);
        // `counts` converts to 0 or 1, the expected number of events from the lower control.
        EXPECT_EQ(taken, counts) << name;
    }

    control->setAbsorbsDoubleTaps(true);
    MainQueue::runFor(1);
    taken = 0;
    Window::touchCancel(Window::touchDown(place), place);
    drag({110, 300}, place, 0.1);
    tap(place);
    EXPECT_EQ(taken, 1) << "cancelled touches and drags begin no double tap";

    // Takes 0.25 s for the touch and 0.3 s for the pause after it, which is short enough for the
    // next touch to continue a double tap.
    auto tapSlowly = [&](bool isIgnored) {
        if (isIgnored) Window::beginIgnoringTouches();
        Touch& touch = Window::touchDown(place);
        MainQueue::runFor(0.25);
        Window::touchUp(touch, place);
        if (isIgnored) Window::endIgnoringTouches();
        MainQueue::runFor(0.3);
    };
    MainQueue::runFor(1);
    taken = 0;
    for (bool isIgnored : {true, false}) tapSlowly(isIgnored);
    EXPECT_EQ(taken, 1) << "an ignored tap begins no double tap";
    // The ignored tap starts 0.3 s after the counted one. The last tap comes 0.3 + 0.25 + 0.3 =
    // 0.85 s after the counted one, too late on its own, and is absorbed because the ignored tap
    // has prolonged the sequence.
    for (bool isIgnored : {true, false}) tapSlowly(isIgnored);
    EXPECT_EQ(taken, 1) << "but an ignored tap can continue one";
    EXPECT_EQ(opened, 0) << "the row below must get no taps";
}

TEST_F(ControlTest, TheTouchableAreaHasAMargin) {
    // The order is top, left, bottom, right, and a negative margin shrinks the area. The bounds of
    // 80 by 40 become x from -10 to below 75 and y from -10 to below 50.
    control->setTouchOutsideMargin({10, 10, 10, -5});
    for (auto [point, isInside] : std::vector<std::pair<Point, bool>>{
             {{-10, -10}, true}, {{-11, 0}, false}, {{74, 49}, true}, {{75, 10}, false}, {{10, 50}, false}}) {
        EXPECT_EQ(control->pointInside(point), isInside) << point.x << ", " << point.y;
    }
}

TEST_F(ControlTest, EachLivingTargetGetsOneActionInOrder) {
    Log log;
    Ref<Object> first = make<View>(), gone = make<View>(), last = make<View>();
    auto add = [&](const Ref<Object>& target, ControlEvent event, std::string name) {
        control->addTarget(target, event, [&log, name](Control&) { log.push_back(name); });
    };
    add(first, ControlEvent::valueChanged, "first");
    add(gone, ControlEvent::valueChanged, "gone");
    add(last, ControlEvent::valueChanged, "last");
    add(last, ControlEvent::editingChanged, "other event");
    add(first, ControlEvent::valueChanged, "first again");
    // Drops the sole reference. The control does not keep its targets alive, so the action of this
    // one is skipped.
    gone = nullptr;
    control->sendEvent(ControlEvent::valueChanged);
    // The second action for `first` has replaced the earlier one but kept its place before `last`.
    EXPECT_EQ(log, (Log{"first again", "last"}));

    log.clear();
    control->removeTarget(first.get(), ControlEvent::valueChanged);
    // Removing a target that is no longer there has no effect.
    control->removeTarget(first.get(), ControlEvent::valueChanged);
    control->sendEvent(ControlEvent::valueChanged);
    EXPECT_EQ(log, Log{"last"});
}

// A button may delete its own row.
TEST_F(ControlTest, AControlLivesUntilItsActionsHaveRun) {
    Log log;
    Ref<Object> other = make<View>();
    control->addTarget(window, ControlEvent::touchUpInside, [&](Control& sender) {
        sender.removeFromSuperview();
        // Gives up the fixture's reference after the superview's. The sender must still be usable
        // in the next line and in the action of `other`, so sending the event has to keep it
        // alive.
        control = nullptr;
        log.push_back(sender.description());
    });
    control->addTarget(other, ControlEvent::touchUpInside,
                       [&](Control& sender) { log.push_back(sender.description()); });
    control->removeTarget(control.get(), ControlEvent::touchUpInside);
    Weak<Control> watched = control;
    tap({110, 110});
    EXPECT_EQ(log.size(), 2u);
    // Lets pending work finish, after which nothing may hold the control any more.
    MainQueue::runFor(1);
    EXPECT_FALSE(watched.lock());
}

}  // namespace
}  // namespace ui
