/*
 * Sends simulated touches and wheel turns through the static functions of Window and compares what
 * views and recognizers report about them. Views and recognizer actions append to one shared log,
 * so each comparison checks both which events came and how those of views and recognizers
 * interleave. Reading the log empties it, so an expectation covers what happened since the
 * previous read. Cases that depend on time move the main queue forward between the steps of a
 * touch.
 */
#include <functional>
#include <string>
#include <vector>

#include "platform/input/GestureRecognizer.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

using Log = std::vector<std::string>;
using State = GestureRecognizer::State;

// Indexed by int(state), so the order must follow the enumerators of State: index 3 must be ended
// for a tap to log "tap ended".
const char* const stateNames[] = {"possible", "began", "changed", "ended", "cancelled", "failed"};

// Logs the touches it receives under its name and answers the questions of the touch system from
// three public flags, which a test may change even between the steps of a touch. It keeps only a
// reference to the log.
class TouchedView : public View {
public:
    TouchedView(const Rect& frame, std::string name, Log& log) : View(frame), name_(std::move(name)), log_(log) {}

    void touchesBegan(const Touches& touches) override { note("began", touches); }
    void touchesMoved(const Touches& touches) override { note("moved", touches); }
    void touchesEnded(const Touches& touches) override { note("ended", touches); }
    void touchesCancelled(const Touches& touches) override { note("cancelled", touches); }
    bool interceptsTaps() const override { return isButton; }
    // The result tells whether the view took the wheel. On false the superview gets its chance,
    // which is how the card receives a turn made over the row. A purely horizontal turn is refused
    // whatever the flag says.
    bool wheelMoved(Point delta) override {
        if (delta.y != 0 && takesWheel) log_.push_back(name_ + " wheel");
        return delta.y != 0 && takesWheel;
    }
    bool gestureShouldBegin(GestureRecognizer&) override { return allowsGestures; }

    bool isButton = false, takesWheel = false, allowsGestures = true;

private:
    void note(const std::string& what, const Touches& touches) {
        // Indexed by the phase of the first touch, so the order must match the phase enumerators.
        // The check catches a callback whose touch still carries the phase of an earlier step.
        constexpr const char* phases[] = {"began", "moved", "ended", "cancelled"};
        EXPECT_EQ(what, phases[int(touches[0]->phase())]);
        log_.push_back(name_ + " " + what);
    }

    const std::string name_;
    Log& log_;
};

// The card lies in the window at y 100 to 400, and the row fills the top 50 points of the card. A
// touch on the row can thus concern the recognizers of both views, while a touch further down
// concerns the card alone.
class GestureTest : public WindowTest {
protected:
    GestureTest() {
        window->addSubview(card);
        card->addSubview(row);
        settle();
    }

    // Attaches the recognizer after its logging action is in place. Callers may drop the result,
    // since the view keeps the recognizer; they store it to ask for its state or to detach it.
    template <class Recognizer, class... Arguments>
    Ref<Recognizer> recognize(const Ref<TouchedView>& view, const std::string& name, Arguments... arguments) {
        auto recognizer = make<Recognizer>(arguments...);
        listen(*recognizer, name);
        view->addGestureRecognizer(recognizer);
        return recognizer;
    }
    // The name is captured by value because callers pass temporaries. The window serves as the
    // target since actions end when their target is released, and it outlasts the views that some
    // tests drop.
    void listen(GestureRecognizer& recognizer, const std::string& name) {
        recognizer.addTarget(window, [this, name](GestureRecognizer& each) {
            log.push_back(name + " " + stateNames[int(each.state())]);
        });
    }

    // Leaves an empty log behind. Called as a plain statement, it discards the events that the
    // next expectation should not see.
    Log read() { return std::exchange(log, {}); }

    Log log;
    const Ref<TouchedView> card = make<TouchedView>(Rect(0, 100, 300, 300), "card", log);
    const Ref<TouchedView> row = make<TouchedView>(Rect(0, 0, 300, 50), "row", log);
    // In window coordinates: y 120 is 20 points into the row, and y 300 is 200 points into the
    // card, well below the row.
    const Point onRow{50, 120}, onCard{50, 300};
};

TEST_F(GestureTest, ATouchStaysWithTheViewItBeganOn) {
    Touch& touch = Window::touchDown(onRow);
    EXPECT_EQ(touch.view(), row);
    // The card starts at y 100 and the row at its top, so 120 in the window is 20 in the row.
    EXPECT_EQ(touch.location(row.get()), (Point{50, 20}));
    // Each of these three changes would keep a new touch at this point from reaching the row. The
    // running touch must go on to the row regardless, because its view is chosen once, when the
    // finger goes down.
    row->setHidden(true);
    row->setUserInteractionEnabled(false);
    window->addSubview(row);
    Window::touchMove(touch, onCard);
    EXPECT_EQ(touch.startLocation(), onRow);
    Window::touchUp(touch, onCard);
    EXPECT_EQ(read(), (Log{"row began", "row moved", "row ended"}));

    // The lift happens over another point than the touch down, so a move is reported before the
    // end. The cancelled touch below stays at its point and therefore logs no move.
    Touch& lifted = Window::touchDown(onCard);
    Window::touchUp(lifted, onRow);
    EXPECT_EQ(read(), (Log{"card began", "card moved", "card ended"})) << "a lifted finger has moved first";
    Window::touchCancel(Window::touchDown(onCard), onCard);
    EXPECT_EQ(read(), (Log{"card began", "card cancelled"}));
}

TEST_F(GestureTest, TheFrontmostWindowThatIsHitTakesTheTouch) {
    struct Overlay : Window {
        using Window::Window;
        // A hit on the overlay itself counts as no hit, so the search goes on in the window
        // behind. Only subviews of the overlay, such as the toast, catch touches.
        View* hitTest(Point point) override {
            View* hit = Window::hitTest(point);
            return hit == this ? nullptr : hit;
        }
    };
    auto overlay = make<Overlay>(WindowLevel::statusBar);
    // Covers x 0 to 100 and y 100 to 150, so it lies over the first test point but not over the
    // second.
    auto toast = make<TouchedView>(Rect(0, 100, 100, 50), "toast", log);
    overlay->addSubview(toast);
    tap(onRow);
    EXPECT_EQ(read(), (Log{"row began", "row ended"})) << "the overlay is still hidden";
    overlay->setHidden(false);
    // The window is now the last one shown. If the order of showing decided, the row would get the
    // next tap; the window level has to count first.
    window->setHidden(true);
    window->setHidden(false);
    tap(onRow);
    EXPECT_EQ(read(), (Log{"toast began", "toast ended"})) << "a higher level stays in front";
    tap(onCard);
    EXPECT_EQ(read(), (Log{"card began", "card ended"}));
}

TEST_F(GestureTest, ATapIsTakenFromTheViewBelow) {
    auto onRowTapped = recognize<TapGestureRecognizer>(row, "row tap");
    auto onCardTapped = recognize<TapGestureRecognizer>(card, "card tap");
    // Both recognizers see this tap. The inner one wins, so the row gets a cancellation in place
    // of the end of its touch, and the card's recognizer logs nothing.
    tap(onRow);
    EXPECT_EQ(read(), (Log{"row began", "row cancelled", "row tap ended"})) << "the inner recognizer decides first";
    // The action saw the state ended, but the recognizer has already gone back to possible and can
    // take the next touch.
    EXPECT_EQ(onRowTapped->state(), State::possible);
    tap(onCard);
    EXPECT_EQ(read(), (Log{"card began", "card cancelled", "card tap ended"}));

    drag(onRow, {onRow.x + 10, onRow.y}, 0);
    EXPECT_EQ(read(), (Log{"row began", "row moved", "row ended"})) << "moved too far";

    // The touch begins while everything is enabled, and the card is disabled before the lift. The
    // row still gets the end of its touch, but its recognizer must not fire, since a disabled
    // superview counts for the views inside it too.
    Touch& touch = Window::touchDown(onRow);
    card->setUserInteractionEnabled(false);
    Window::touchUp(touch, onRow);
    EXPECT_EQ(read(), (Log{"row began", "row ended"})) << "the superview's touches are disabled";
    card->setUserInteractionEnabled(true);

    row->isButton = true;
    // With the row's own recognizer gone, only the card's could take the tap, and that one must
    // leave a button alone. The recognizer keeps its action while detached, so it can simply be
    // attached again below.
    row->removeGestureRecognizer(*onRowTapped);
    tap(onRow);
    EXPECT_EQ(read(), (Log{"row began", "row ended"})) << "recognizers around a button do not get its taps";
    row->addGestureRecognizer(onRowTapped);
    tap(onRow);
    EXPECT_EQ(read(), (Log{"row began", "row cancelled", "row tap ended"})) << "the button's own recognizer does";
}

TEST_F(GestureTest, APanWinsOverATapAndATouch) {
    recognize<TapGestureRecognizer>(row, "tap");
    auto pan = recognize<PanGestureRecognizer>(card, "pan");
    Touch& touch = Window::touchDown(onRow);
    // Six points are too few for a pan, so the row still gets this move. The move to twelve points
    // begins the pan, which cancels the touch of the row and rules out the tap.
    Window::touchMove(touch, {onRow.x, onRow.y + 6});
    Window::touchMove(touch, {onRow.x, onRow.y + 12});
    // Measured from where the finger went down, not from where the pan began: 132 - 120 = 12. In
    // the card, the finger is at 132 - 100 = 32.
    EXPECT_EQ(pan->translation(), (Point{0, 12}));
    EXPECT_EQ(pan->location(card.get()), (Point{50, 32}));
    // Back within three points of the start, where a tap would be possible again, but a pan that
    // has begun keeps the touch.
    Window::touchMove(touch, {onRow.x, onRow.y + 3});
    Window::touchUp(touch, {onRow.x, onRow.y + 3});
    EXPECT_EQ(read(), (Log{"row began", "row moved", "row cancelled", "pan began", "pan changed", "pan ended"}));

    // If the view under the finger refuses the pan, the touch stays with that view.
    row->allowsGestures = false;
    drag(onRow, onCard, 0);
    EXPECT_EQ(read(), (Log{"row began", "row moved", "row ended"}));
    // The row still refuses gestures, but this touch begins on the card, so the row is not asked
    // although the finger ends over it.
    drag(onCard, onRow, 0);
    EXPECT_EQ(read(), (Log{"card began", "card cancelled", "pan began", "pan ended"}));
}

TEST_F(GestureTest, APanIsMeasuredInTheCoordinatesOfItsView) {
    auto pan = recognize<PanGestureRecognizer>(card, "pan");
    // Mirroring reverses the x axis of the card: a move of 120 points to the right in the window
    // is -120 in the card.
    card->layer().setMirrored(true);
    Touch& touch = Window::touchDown(onCard);
    Point at = onCard;
    // Ten points in each sixtieth of a second make 600 points per second, and twelve steps make
    // 120 points.
    for (int step = 0; step < 12; ++step) {
        MainQueue::runFor(1 / 60.0);
        Window::touchMove(touch, at = {at.x + 10, at.y});
    }
    EXPECT_EQ(pan->translation(card.get()), (Point{-120, 0}));
    EXPECT_NEAR(pan->velocity(card.get()).x, -600, 1);
    // The expected values fit an average over the last tenth of a second: after 0.05 s at rest it
    // still holds 30 points of movement, 30 / 0.1 = 300. After 0.11 s it holds none.
    MainQueue::runFor(0.05);
    EXPECT_NEAR(pan->velocity().x, 300, 1) << "slowing down";
    MainQueue::runFor(0.06);
    EXPECT_EQ(pan->velocity(), (Point{0, 0})) << "held still";

    // The pan follows the middle between the fingers. A new finger shifts that middle, which must
    // not count as movement. When one of two fingers then moves by 20, the middle moves by 10,
    // from 120 to 130.
    Touch& second = Window::touchDown({at.x, at.y - 100});
    EXPECT_EQ(pan->translation(), (Point{120, 0})) << "a second finger that is still does not move the pan";
    Window::touchMove(second, {at.x + 20, at.y - 100});
    EXPECT_EQ(pan->translation(), (Point{130, 0}));
    // The pan goes on while one finger is left. After the last lift it ends and returns to
    // possible.
    Window::touchUp(touch, at);
    EXPECT_EQ(pan->state(), State::changed);
    Window::touchUp(second, {at.x + 20, at.y - 100});
    EXPECT_EQ(pan->state(), State::possible);
}

TEST_F(GestureTest, ALongPressBeginsAfterHalfASecond) {
    auto press = recognize<LongPressGestureRecognizer>(row, "press");
    recognize<TapGestureRecognizer>(row, "tap");
    Touch& touch = Window::touchDown(onRow);
    MainQueue::runFor(0.49);
    EXPECT_EQ(read(), Log{"row began"});
    // Passes half a second, 0.51 in total, so the press begins and cancels the row's touch. From
    // then on the finger may go far away: the move is reported as a change and does not end the
    // press.
    MainQueue::runFor(0.02);
    Window::touchMove(touch, onCard);
    Window::touchUp(touch, onCard);
    EXPECT_EQ(read(), (Log{"row cancelled", "press began", "press changed", "press ended"}));

    tap(onRow);
    // Gives a timer left over from the short touch the chance to fire. Nothing may be logged after
    // the tap.
    MainQueue::runFor(1);
    EXPECT_EQ(read(), (Log{"row began", "row cancelled", "tap ended"})) << "released too early";
    // A move this long before the half second is over rules out both the press and the tap, so the
    // row keeps the touch to its end.
    Touch& moving = Window::touchDown(onRow);
    Window::touchMove(moving, onCard);
    MainQueue::runFor(1);
    Window::touchUp(moving, onCard);
    EXPECT_EQ(read(), (Log{"row began", "row moved", "row ended"}));
}

TEST_F(GestureTest, SwipesAndEdgePansKnowTheirDirection) {
    recognize<SwipeGestureRecognizer>(card, "left", SwipeDirection::left);
    recognize<SwipeGestureRecognizer>(card, "down", SwipeDirection::down);
    // 60 points in 0.2 s are 300 points per second, enough for a swipe. The same way in a full
    // second, further down, is not. The tests here look at the last entry alone, which tells who
    // had the touch when it ended.
    drag({200, 300}, {140, 300}, 0.2);
    EXPECT_EQ(read().back(), "left ended");
    drag({200, 200}, {200, 260}, 0.2);
    EXPECT_EQ(read().back(), "down ended");
    drag({200, 200}, {200, 260}, 1);
    EXPECT_EQ(read().back(), "card ended") << "too slow";

    recognize<EdgePanGestureRecognizer>(card, "edge", Edges::left | Edges::bottom);
    // The card begins at x 0. A start at 21 is too far from its edge and a start at 19 is near
    // enough, so the limit lies between them.
    drag({21, 300}, {100, 300}, 0);
    EXPECT_EQ(read().back(), "card ended");
    drag({19, 300}, {100, 300}, 0);
    EXPECT_EQ(read().back(), "edge ended");

    Touch& touch = Window::touchDown({19, 300});
    Window::touchMove(touch, {100, 300});
    tap({200, 300});
    Window::touchUp(touch, {100, 300});
    EXPECT_EQ(read().back(), "edge ended") << "a second finger does not interrupt it";

    drag({19, 300}, {19, 200}, 0);
    EXPECT_EQ(read().back(), "card ended") << "along the edge";
    recognize<PanGestureRecognizer>(row, "pan");
    // The row's pan is the inner recognizer and wins away from the edge. From x 10, the edge pan
    // of the card wins although it belongs to the outer view.
    drag({50, 120}, {150, 120}, 0);
    EXPECT_EQ(read().back(), "pan ended");
    drag({10, 120}, {150, 120}, 0);
    EXPECT_EQ(read().back(), "edge ended");

    // Takes the view out of the hierarchy while the touch is still being handed to its
    // recognizers. The edge recognizer added next then has to cope with a row that has lost its
    // superview.
    struct Remover : GestureRecognizer {
        void touchBegan(Touch&) override { view()->removeFromSuperview(); }
    };
    row->addGestureRecognizer(make<Remover>());
    recognize<EdgePanGestureRecognizer>(row, "edge of a removed row", Edges::left);
    drag(onRow, onCard, 0);
    EXPECT_FALSE(row->window());
}

TEST_F(GestureTest, StoppingARecognizerInTheMiddleCancelsItOnce) {
    auto pan = recognize<PanGestureRecognizer>(card, "pan");
    // Disabling, detaching and moving to another view must all stop a running pan in the same way.
    // Each is called twice, and the second call must not report another cancellation.
    const std::function<void()> stops[] = {
        [&] { pan->setEnabled(false); },
        [&] { card->removeGestureRecognizer(*pan); },
        [&] { row->addGestureRecognizer(pan); },
    };
    for (const auto& stop : stops) {
        Touch& touch = Window::touchDown(onCard);
        Window::touchMove(touch, {onCard.x, onCard.y - 20});
        // Drops the beginning of the pan, so that the expectation below sees the cancellation
        // alone.
        read();
        stop();
        stop();
        Window::touchMove(touch, {onCard.x, onCard.y - 40});
        EXPECT_EQ(read(), Log{"pan cancelled"});
        Window::touchUp(touch, {onCard.x, onCard.y - 40});
        EXPECT_EQ(read(), Log{});
        EXPECT_EQ(pan->state(), State::possible);
        // Undoes whichever stop has run. After the third, adding the pan to the card also takes it
        // away from the row, as the last expectation confirms.
        pan->setEnabled(true);
        card->addGestureRecognizer(pan);
    }
    EXPECT_TRUE(row->gestureRecognizers().empty());
}

TEST_F(GestureTest, NoGestureBeginsOnAViewThatHasLeftItsWindow) {
    recognize<TapGestureRecognizer>(row, "tap");
    Touch& touch = Window::touchDown(onRow);
    card->removeFromSuperview();
    // Drops the beginning of the touch. The row still gets its end although it has left the
    // window, but the tap must not be recognized.
    read();
    Window::touchUp(touch, onRow);
    EXPECT_EQ(read(), Log{"row ended"});
}

TEST_F(GestureTest, ARecognizerCanBeRemovedByItsOwnAction) {
    auto tapping = make<TapGestureRecognizer>();
    int taps = 0;
    // Pulls everything away while the recognizer is still calling its targets: its place on the
    // row, the card in the window, and the test's own reference. The recognizer must survive until
    // the call is over.
    tapping->addTarget(card, [&](GestureRecognizer& recognizer) {
        ++taps;
        recognizer.view()->removeGestureRecognizer(recognizer);
        card->removeFromSuperview();
        tapping = {};
    });
    // Checks that the state has not been reset by the removal in the first action. It does not
    // check that this second action is called.
    tapping->addTarget(window, [&](GestureRecognizer& recognizer) { EXPECT_EQ(recognizer.state(), State::ended); });
    row->addGestureRecognizer(tapping);
    tap(onRow);
    tap(onRow);
    EXPECT_EQ(taps, 1);

    auto pan = make<PanGestureRecognizer>();
    auto brief = make<View>();
    brief->addGestureRecognizer(pan);
    // Releases the view while the test still holds the recognizer, whose link to its view must
    // become null.
    brief = {};
    EXPECT_EQ(pan->view(), nullptr);
}

TEST_F(GestureTest, DelegatesCanRefuseTouchesAndGestures) {
    struct Delegate : Object, GestureDelegate {
        bool shouldReceive(GestureRecognizer&, Touch&) override { return receives; }
        bool shouldBegin(GestureRecognizer&) override { return begins; }
        bool recognizesTogether(GestureRecognizer&, GestureRecognizer&) override { return together; }
        bool receives = true, begins = true, together = false;
    };
    auto delegate = make<Delegate>();
    recognize<PanGestureRecognizer>(row, "inner");
    recognize<PanGestureRecognizer>(card, "outer")->setDelegate(delegate);
    auto panned = [&] {
        drag(onRow, {onRow.x + 20, onRow.y}, 0);
        return read();
    };
    EXPECT_EQ(panned(), (Log{"row began", "row cancelled", "inner began", "inner ended"}));
    // Only the outer pan has a delegate, and its consent alone is enough for both to run. It stays
    // given below, so the later refusals come from the other two answers.
    delegate->together = true;
    EXPECT_EQ(panned(),
              (Log{"row began", "row cancelled", "inner began", "outer began", "inner ended", "outer ended"}));
    delegate->begins = false;
    EXPECT_EQ(panned(), (Log{"row began", "row cancelled", "inner began", "inner ended"}));
    delegate->begins = true;
    delegate->receives = false;
    EXPECT_EQ(panned(), (Log{"row began", "row cancelled", "inner began", "inner ended"}));
}

TEST_F(GestureTest, TargetsAreCalledInOrderUntilTheyAreReleased) {
    auto tapping = make<TapGestureRecognizer>();
    row->addGestureRecognizer(tapping);
    auto first = make<View>(), second = make<View>();
    tapping->addTarget(first, [&](GestureRecognizer&) { log.push_back("once"); });
    tapping->addTarget(second, [&](GestureRecognizer&) { log.push_back("second"); });
    // Replaces the first action of the same target but keeps its place in the order, so "once" is
    // not logged and "first" comes before "second".
    tapping->addTarget(first, [&](GestureRecognizer&) { log.push_back("first"); });
    tap(onRow);
    EXPECT_EQ(read(), (Log{"row began", "row cancelled", "first", "second"}));
    // Releasing a target ends its action just as removing it does. The tap is still recognized and
    // cancels the row's touch, but nobody is told.
    first = {};
    tapping->removeTarget(second.get());
    tap(onRow);
    EXPECT_EQ(read(), (Log{"row began", "row cancelled"}));
}

TEST_F(GestureTest, NewTouchesAreIgnoredDuringTransitions) {
    card->takesWheel = true;
    Touch& touch = Window::touchDown(onRow);
    // The calls nest: after two beginnings and one end, new touches and wheel turns are still
    // ignored. The touch that was already down runs to its end.
    Window::beginIgnoringTouches();
    Window::beginIgnoringTouches();
    Window::endIgnoringTouches();
    Window::touchUp(touch, onRow);
    tap(onRow);
    Window::scrollWheel(onRow, {0, 10});
    EXPECT_EQ(read(), (Log{"row began", "row ended"}));
    Window::endIgnoringTouches();
    Window::scrollWheel(onRow, {0, 10});
    Window::scrollWheel(onRow, {10, 0});
    row->takesWheel = true;
    Window::scrollWheel(onRow, {0, 10});
    EXPECT_EQ(read(), (Log{"card wheel", "row wheel"})) << "the innermost view that takes the wheel";
}

}  // namespace
}  // namespace ui
