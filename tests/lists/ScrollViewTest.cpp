/*
 * Drives a scroll view with simulated touches, wheel events and time, and checks its offset,
 * insets, indicator and delegate calls. Most tests use a list of 300 by 600 points with 3000
 * points of content, so without insets its offset ends at 2400. pull() drags and leaves the finger
 * down, lift() releases it, and MainQueue::runFor() lets time pass for motion to go on. A Recorder
 * is the list's delegate: it logs the calls as one string, which take() returns and empties, and
 * it can set the target of a drag.
 */
#include "platform/lists/ScrollView.h"

#include <optional>

#include "platform/base/NotificationCenter.h"
#include "platform/controls/Control.h"
#include "platform/input/GestureRecognizer.h"
#include "tests/support/WindowTest.h"

namespace ui {

namespace {

// A page whose main list is its first subview.
class Page : public View, public virtual ScrollViewPage {
public:
    using View::View;

    // Compares addresses, so only the very first subview counts, not another list of the page.
    bool keepsClearOfBars(const ScrollView& list) const override {
        return !subviews().empty() && subviews()[0] == &list;
    }
};

// Logs the calls of the delegate. Consecutive calls of didScroll() are logged once.
class Recorder : public Object, public virtual ScrollViewDelegate {
public:
    void willBeginDragging(ScrollView&) override { add("begin"); }
    void didScroll(ScrollView& list) override {
        // However many steps a drag has, the log reads "begin, scroll, release", so tests do not
        // depend on the number of frames. The handler still runs for each step.
        if (!calls.ends_with("scroll")) add("scroll");
        if (onScroll) onScroll(list);
    }
    // `rest` is passed in and out: it holds the offset where the list would stop, and writing to
    // it sends the list elsewhere.
    void willEndDragging(ScrollView&, Point speed, Point& rest) override {
        add("release");
        velocity = speed;
        if (target) rest = *target;
    }
    void didEndDragging(ScrollView&, bool willDecelerate) override { add(willDecelerate ? "go on" : "stay"); }
    void willBeginDecelerating(ScrollView&) override { add("decelerate"); }
    void didEndDecelerating(ScrollView&) override { add("rest"); }

    std::string take() { return std::exchange(calls, {}); }

    std::function<void(ScrollView&)> onScroll;
    std::optional<Point> target;
    Point velocity;

private:
    void add(const char* call) { calls += (calls.empty() ? "" : ", ") + std::string(call); }

    std::string calls;
};

class List : public ScrollView {
public:
    using ScrollView::ScrollView;

    // Replaces the target that the list itself proposes; if empty, the proposal stands.
    std::optional<Point> hook;

protected:
    Point targetContentOffset(Point proposed, Point) override { return hook.value_or(proposed); }
};

class ScrollViewTest : public WindowTest {
protected:
    // The list must be the first subview of the page, or keepsClearOfBars() is false for it.
    ScrollViewTest() {
        page->addSubview(list);
        window->addSubview(page);
        list->setContentSize({300, 3000});
        list->setDelegate(recorder);
    }

    // Drags by `distance` at a constant velocity, with a touch event every hundredth of a second.
    static Touch& pull(Point from, Point distance, double seconds) {
        // Positions are computed from the start and not added up, so the last event lies at from +
        // distance. With 210 points in 0.21 seconds, there are 21 moves of 10 points, at 1000
        // points a second.
        Touch& touch = Window::touchDown(from);
        int steps = int(std::round(seconds * 100));
        for (int step = 1; step <= steps; ++step) {
            MainQueue::runFor(0.01);
            Window::touchMove(touch, {from.x + distance.x * step / steps, from.y + distance.y * step / steps});
        }
        return touch;
    }
    // Lifts the finger where it is, so that the release adds no movement.
    static void lift(Touch& touch) { Window::touchUp(touch, touch.location()); }
    static void swipe(Point from, Point distance, double seconds) { lift(pull(from, distance, seconds)); }

    // The content is as high as the frame, so a shelf can scroll only sideways.
    static Ref<List> addShelf(View& parent, const Rect& frame) {
        auto shelf = make<List>(frame);
        shelf->setContentSize({2000, frame.height});
        parent.addSubview(shelf);
        return shelf;
    }

    const Ref<Recorder> recorder = make<Recorder>();
    const Ref<Page> page = make<Page>(Rect(0, 0, 300, 600));
    const Ref<List> list = make<List>(Rect(0, 0, 300, 600));
};

TEST_F(ScrollViewTest, TheOffsetFollowsInsetsOnlyAtRestAtTheTop) {
    list->setContentInset({10, 0, 0, 0});
    EXPECT_EQ(list->contentOffset().y, -10);

    window->setSafeAreaInsets({20, 0, 34, 0});
    EXPECT_EQ(list->systemInset().top, 20);
    EXPECT_EQ(list->effectiveContentInset().top, 30);
    EXPECT_EQ(list->contentOffset().y, -30);

    // Away from the top, changes of either inset must leave the offset alone.
    list->setContentOffset({0, 100});
    list->setContentInset({50, 0, 0, 0});
    window->setSafeAreaInsets({});
    settle();
    EXPECT_EQ(list->contentOffset().y, 100);

    list->setContentSize({});
    settle();
    // The safe area is empty again, so only the content inset of 50 is left.
    EXPECT_EQ(list->contentOffset().y, -50) << "there is nothing to scroll any more";
}

// A header of 100 points changes its height to `top`.
TEST_F(ScrollViewTest, NoGapRemainsAboveAListWhoseTopInsetShrinks) {
    struct Case {
        const char* name;
        double offset, top, expected;
    };
    // The top goes from -100 to -top. An offset between the two would show a gap and becomes -top:
    // -60 turns into -30 for a top of 30. One already past the new top stays, as does -120, which
    // was beyond the old top before.
    const Case cases[] = {{"header removed", -60, 0, 0},
                          {"scrolled as far as the header shrinks", -30, 30, -30},
                          {"scrolled less than the header shrinks", -60, 30, -30},
                          {"scrolled further", -20, 30, -20},
                          {"pulled down", -120, 30, -120},
                          {"header grows", -60, 150, -60}};
    for (const auto& [name, offset, top, expected] : cases) {
        for (bool isAnimated : {false, true}) {
            list->setContentInset({100, 0, 0, 0});
            // The animated round starts at 50, so the inset changes while the list is on its way,
            // and the end of the animation must be corrected as well.
            list->setContentOffset({0, isAnimated ? 50 : offset});
            list->setContentOffset({0, offset}, isAnimated);
            MainQueue::runFor(0.1);
            list->setContentInset({top, 0, 0, 0});
            MainQueue::runFor(1);
            EXPECT_EQ(list->contentOffset().y, expected) << name << (isAnimated ? ", while scrolling" : "");
        }
    }
}

TEST_F(ScrollViewTest, TheEndOfADragDependsOnVelocityListAndDelegate) {
    const std::string moves = "begin, scroll, release, go on, decelerate, scroll, rest";
    const std::string stays = "begin, scroll, release, stay";
    struct Case {
        const char* what;
        double start, distance, speed;  // of the content, in points and points per second
        std::optional<double> hook, target;
        double rest;
        // A released list goes on for 0.4 seconds' worth of its speed: 1000 points a second add
        // 400, and -500 take away 200. The result is kept within 0 and 2400, so 2090 + 1000 ends
        // at 2400. Beyond the top, the content follows at half the distance, so a pull by 90
        // stands at -45. If the target equals the current offset, there is no deceleration.
        std::string calls;
    } cases[] = {
        {"slow release", 500, 90, 0, {}, {}, 590, stays},
        {"flick", 500, 90, 1000, {}, {}, 590 + 400, moves},
        {"flick back", 500, -90, -500, {}, {}, 410 - 200, moves},
        {"flick beyond the end", 2000, 90, 2500, {}, {}, 2400, moves},
        {"pulled beyond the top", 0, -90, 0, {}, {}, 0, moves},
        {"the list's own target", 500, 90, 1000, 700, {}, 700, moves},
        {"the delegate has the last word", 500, 90, 0, 700, 800, 800, moves},
        {"a target beyond the end", 500, 90, 1000, {}, 9000, 2400, moves},
        {"a target that keeps the offset", 500, 90, 1000, {}, 590, 590, stays},
        {"a target that keeps the offset beyond the top", 0, -90, 0, {}, -45, -45, stays},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        list->setContentOffset({0, each.start});
        list->hook = each.hook ? std::optional(Point{0, *each.hook}) : std::nullopt;
        recorder->target = each.target ? std::optional(Point{0, *each.target}) : std::nullopt;
        // Drops what setting the start offset has logged.
        recorder->take();

        // The recognizer uses up the slack before the content moves, so the finger travels farther
        // by that much, in the same direction. Distance and speed have the same sign, which makes
        // the duration positive; a speed of 0 gets a fixed duration instead of a division by zero.
        double distance = each.distance + std::copysign(GestureRecognizer::slack, each.distance);
        Touch& touch = pull({150, 300}, {0, -distance}, each.speed == 0 ? 0.2 : distance / each.speed);
        // A finger that rests before it is lifted has no velocity left.
        if (each.speed == 0) MainQueue::runFor(0.2);
        lift(touch);
        // The delegate gets points per millisecond, so 1000 points a second arrive as 1.
        EXPECT_NEAR(recorder->velocity.y, each.speed / 1000, 0.001);
        MainQueue::runFor(5);

        EXPECT_NEAR(list->contentOffset().y, each.rest, 1e-6);
        EXPECT_EQ(recorder->take(), each.calls);
    }
}

TEST_F(ScrollViewTest, AnIndicatorShowsTheVisiblePartDuringADrag) {
    window->setSafeAreaInsets({20, 0, 0, 0});
    list->setContentSize({300, 2 * 580});  // twice the height below the safe area inset
    // The content moves from -20 by 580 to 560, which is the end: 1160 - 600.
    Touch& touch = pull({150, 590}, {0, -580 - GestureRecognizer::slack}, 0.1);
    settle();
    const Layer& indicator = *list->layer().sublayers().at(0);
    // The indicator is a layer within the scrolled content, so the offset is subtracted to get its
    // place in the visible part.
    auto frame = [&] { return indicator.frame().offset(0, -list->contentOffset().y); };
    // The track is 580 points less a margin of 3 at both ends, 574. Half of the content is
    // visible, so the indicator takes 287, from 310 to 597. At the top it starts at 20 + 3.
    EXPECT_EQ(frame(), Rect(294, 310, 3, 287)) << "at the end";
    Window::touchMove(touch, {150, 590 - GestureRecognizer::slack});
    settle();
    EXPECT_EQ(frame(), Rect(294, 23, 3, 287)) << "at the top";
    EXPECT_EQ(indicator.opacity(), 1);

    MainQueue::runFor(0.2);
    lift(touch);
    settle();
    EXPECT_EQ(indicator.opacity(), 0);
}

TEST_F(ScrollViewTest, DecelerationDependsOnTheTimeNotOnFrames) {
    swipe({150, 500}, {0, -210}, 0.21);
    double start = list->contentOffset().y, target = start + 400;
    clock->skip(0.5);  // no frame is drawn meanwhile
    MainQueue::runFor(0.1);
    // What remains of the 400 points shrinks by a factor of e every 0.4 seconds; after 0.6 seconds
    // it is about 89. The tolerance is the way covered in 0.0167 seconds at the first speed of
    // 1000 points a second, 16.7 points.
    EXPECT_NEAR(list->contentOffset().y, target - 400 * std::exp(-0.6 / 0.4), 400 * 0.0167 / 0.4);
    EXPECT_NEAR(list->velocity().y, std::exp(-0.6 / 0.4), 0.01);
}

TEST_F(ScrollViewTest, TouchesAndCodeStopAMovingList) {
    auto button = make<Control>(Rect(0, 0, 300, 3000));
    list->addSubview(button);
    // The button fills the content, so each touch below lands on it. None may count as a tap,
    // because the touches catch or drag the list.
    button->addTarget(recorder, ControlEvent::touchUpInside, [](Control&) { FAIL() << "nothing is tapped"; });

    swipe({150, 500}, {0, -210}, 0.21);
    MainQueue::runFor(0.1);
    recorder->take();
    double caught = list->contentOffset().y;
    Touch& touch = Window::touchDown({150, 300});
    // The touch alone ends the deceleration and begins a new drag, before the finger has moved.
    EXPECT_EQ(recorder->take(), "rest, begin");
    EXPECT_TRUE(list->isTracking());
    Window::touchMove(touch, {150, 295});
    // Five points are less than the slack, which a caught list does not wait for.
    EXPECT_EQ(list->contentOffset().y, caught + 5) << "the content follows at once";
    MainQueue::runFor(0.2);
    lift(touch);
    EXPECT_EQ(recorder->take(), "scroll, release, stay");

    swipe({150, 500}, {0, -210}, 0.21);
    MainQueue::runFor(0.1);
    recorder->take();
    list->setContentOffset({0, 50});
    // Setting the offset in code also ends the deceleration, so the list must still be at 50 a
    // second later.
    EXPECT_EQ(recorder->take(), "scroll, rest");
    MainQueue::runFor(1);
    EXPECT_EQ(list->contentOffset().y, 50);

    // A page that keeps the list from being pulled down sets its offset during the drag.
    recorder->onScroll = [](ScrollView& list) {
        if (list.contentOffset().y < 0) list.setContentOffset({0, 0});
    };
    // The variable hides the member function of the same name already in its own initializer,
    // hence `this->`.
    Touch& pull = this->pull({150, 300}, {0, 200}, 0.2);
    EXPECT_EQ(list->contentOffset().y, 0);
    Window::touchMove(pull, {150, 470});
    // The finger goes back by 30 points and the content follows at once: the drag continues from
    // the offset that the delegate has set, and the part of the pull that was held back is not
    // made up first.
    EXPECT_EQ(list->contentOffset().y, 30);
    lift(pull);
}

TEST_F(ScrollViewTest, AnimatedOffsetsChangeWithEachFrame) {
    int steps = 0;
    recorder->onScroll = [&](ScrollView&) { ++steps; };
    list->setContentOffset({0, 300}, true);
    MainQueue::runFor(0.15);
    // Halfway through an animation of about 0.3 seconds, the list has covered about half the way.
    EXPECT_NEAR(list->contentOffset().y, 150, 30);
    MainQueue::runFor(0.2);
    EXPECT_EQ(list->contentOffset().y, 300);
    // Counts the handler's calls, as the log joins them into a single "scroll".
    EXPECT_NEAR(steps, 18, 2);
    EXPECT_EQ(recorder->take(), "scroll");

    list->setContentOffset({0, 0}, true);
    MainQueue::runFor(0.1);
    list->setContentInset({40, 0, 0, 0});
    MainQueue::runFor(0.4);
    EXPECT_EQ(list->contentOffset().y, -40) << "a list that scrolls to its top follows the new top";
}

TEST_F(ScrollViewTest, TheWheelScrollsTheInnermostListThatCanMove) {
    auto inner = make<List>(Rect(0, 0, 300, 200));
    inner->setContentSize({300, 250});
    list->addSubview(inner);
    auto shelf = addShelf(*list, {0, 200, 300, 100});
    Point onInner{150, 100}, onShelf{150, 250};

    Window::scrollWheel(onInner, {0, -40});
    Window::scrollWheel(onInner, {0, -40});
    // Two turns of 40 points would make 80, but the inner list has only 250 - 200 = 50 to go. The
    // other 30 are not passed on; only the next turn, which finds the inner list at its end, moves
    // the outer one.
    EXPECT_EQ(inner->contentOffset().y, 50) << "the wheel does not scroll beyond the edge";
    EXPECT_EQ(list->contentOffset().y, 0);
    Window::scrollWheel(onInner, {0, -40});
    EXPECT_EQ(list->contentOffset().y, 40);
    EXPECT_EQ(recorder->take(), "begin, scroll");
    // A wheel has no release of its own. The drag counts as over once no event has come for a
    // while, here between 0.14 and 0.16 seconds.
    MainQueue::runFor(0.14);
    EXPECT_EQ(recorder->take(), "");
    MainQueue::runFor(0.02);
    EXPECT_EQ(recorder->take(), "release, stay");
    EXPECT_GT(recorder->velocity.y, 0);

    list->setContentOffset({});
    // The larger part decides the direction and the smaller one is dropped: 30 sideways go to the
    // shelf, and of {-10, -30} the outer list gets the 30.
    Window::scrollWheel(onShelf, {-30, -10});
    EXPECT_EQ(shelf->contentOffset(), (Point{30, 0}));
    Window::scrollWheel(onShelf, {-10, -30});
    EXPECT_EQ(list->contentOffset(), (Point{0, 30}));

    MainQueue::runFor(1);
    shelf->setPagingEnabled(true);
    Window::scrollWheel(onShelf, {-30, 0});
    MainQueue::runFor(2);
    // The shelf stands at 60 of 300 points, less than half a page, and still goes forward in the
    // direction of the wheel.
    EXPECT_EQ(shelf->contentOffset().x, 300) << "on to the next page";
}

// The delegate sets a target, like pages that scroll their header image off screen completely.
TEST_F(ScrollViewTest, ATapIsPossibleWhileAListMovesAfterTheWheel) {
    int taps = 0;
    auto button = make<Control>(Rect(0, 0, 300, 3000));
    button->addTarget(recorder, ControlEvent::touchUpInside, [&](Control&) { ++taps; });
    list->addSubview(button);
    recorder->target = Point{0, 300};
    Window::scrollWheel({150, 300}, {0, -100});
    // Long enough for the wheel's drag to end and the list to be on its way from 100 to 300.
    MainQueue::runFor(0.3);
    ASSERT_TRUE(list->isDecelerating());
    tap({150, 300});
    EXPECT_EQ(taps, 1);
    MainQueue::runFor(1);
    // The tap has not stopped the list, which still reaches its target.
    EXPECT_EQ(list->contentOffset().y, 300);

    recorder->target = Point{0, 900};
    swipe({150, 500}, {0, -210}, 0.21);
    MainQueue::runFor(0.1);
    tap({150, 300});
    EXPECT_EQ(taps, 1) << "after a swipe, a tap only stops the list";
}

TEST_F(ScrollViewTest, ATapInAShelfDoesNotReachTheRowThatHoldsIt) {
    class Row : public View {
    public:
        using View::View;
        void touchesBegan(const Touches&) override { ++taps; }
        int taps = 0;
    };
    auto row = make<Row>(Rect(0, 0, 300, 100));
    // The view in the shelf does not handle touches itself, so the tap at 20 would be passed on to
    // its parents if the shelf did not keep it. The tap at 70 hits the row below the shelf.
    addShelf(*row, {0, 0, 300, 50})->addSubview(make<View>(Rect(0, 0, 300, 50)));
    list->addSubview(row);
    tap({100, 20});
    EXPECT_EQ(row->taps, 0);
    tap({100, 70});
    EXPECT_EQ(row->taps, 1);
}

TEST_F(ScrollViewTest, FingersScrollTheListThatCanMoveInTheirDirection) {
    auto shelf = addShelf(*list, {0, 200, 300, 100});
    swipe({150, 250}, {0, -60}, 0.1);
    // Of the 60 points, the slack takes 10. The check comes right after the release, before the
    // list glides on.
    EXPECT_EQ(list->contentOffset().y, 50);
    EXPECT_EQ(shelf->contentOffset().x, 0);
    // The glide must be over before the offset is set for the next swipe.
    MainQueue::runFor(5);
    list->setContentOffset({});
    swipe({150, 250}, {-60, 5}, 0.1);
    EXPECT_EQ(list->contentOffset().y, 0);
    EXPECT_NEAR(shelf->contentOffset().x, 50, 1);
    MainQueue::runFor(5);

    shelf->layer().setMirrored(true);
    shelf->setContentOffset({});
    swipe({150, 250}, {60, 0}, 0.1);
    // In a mirrored shelf, a finger that moves to the right increases the offset.
    EXPECT_NEAR(shelf->contentOffset().x, 50, 1) << "right to left";
    MainQueue::runFor(5);

    // Another view of the page can scroll the list, too, if it has the list's gesture recognizer.
    auto header = make<View>(Rect(0, 0, 300, 100));
    page->addSubview(header);
    header->addGestureRecognizer(list->panGestureRecognizer());
    list->setContentOffset({});
    swipe({150, 90}, {0, -60}, 0.1);
    EXPECT_EQ(list->contentOffset().y, 50);
    MainQueue::runFor(5);

    list->setContentOffset({});
    list->setScrollEnabled(false);
    // The swipe starts on the header and the wheel turns over the list; neither may scroll when
    // scrolling is disabled.
    swipe({150, 90}, {0, -60}, 0.1);
    Window::scrollWheel({150, 400}, {0, -40});
    EXPECT_EQ(list->contentOffset().y, 0);
}

TEST_F(ScrollViewTest, PagingMovesByOnePageAndKeepsThePageAtAnotherWidth) {
    auto pages = addShelf(*page, {0, 0, 300, 600});
    pages->setPagingEnabled(true);
    struct Case {
        // Each case starts on the page where the last one ended. A quick swipe moves on by one
        // page, however fast it is. After a slow drag and a rest, the nearest page wins: 90 of 300
        // points go back to page 2, and 190 go on to page 3.
        double distance, seconds, page;
    } cases[] = {{-260, 0.05, 1}, {-100, 0.1, 2}, {-100, 2, 2}, {-200, 2, 3}, {100, 0.1, 2}, {290, 0.05, 1}};
    for (const Case& each : cases) {
        // The path is centred on the page, so that long drags stay within its 300 points: -260
        // runs from 280 to 20.
        Touch& touch = pull({150 - each.distance / 2, 300}, {each.distance, 0}, each.seconds);
        if (each.seconds > 1) MainQueue::runFor(0.2);
        lift(touch);
        MainQueue::runFor(2);
        EXPECT_EQ(pages->contentOffset().x, 300 * each.page) << each.distance << " in " << each.seconds;
    }
    pages->setFrame({0, 0, 500, 300});
    // Page 1 now begins at 500, as the offset is a multiple of the new width.
    EXPECT_EQ(pages->contentOffset().x, 500);
}

TEST_F(ScrollViewTest, AListInsideAnotherHasInsetsForBarsUnlessItCannotScroll) {
    // This list is its own page, so it asks for clearance from bars although it lies within
    // another list.
    class Results : public ScrollView, public virtual ScrollViewPage {
    public:
        using ScrollView::ScrollView;

        bool keepsClearOfBars(const ScrollView&) const override { return true; }
    };
    window->setSafeAreaInsets({20, 0, 100, 0});
    auto results = make<Results>(Rect(0, 100, 300, 500));
    list->addSubview(results);
    settle();
    // Only the part of the bottom area beyond 67 points counts, so 100 gives 33 and 110 gives 43.
    // The top stays 0, because the results begin below the 20 points there.
    EXPECT_EQ(results->systemInset(), (EdgeInsets{0, 0, 100 - 67, 0}));
    window->setSafeAreaInsets({20, 0, 110, 0});
    EXPECT_EQ(results->systemInset().bottom, 110 - 67);
    results->setScrollEnabled(false);
    EXPECT_EQ(results->systemInset(), EdgeInsets{});
}

TEST_F(ScrollViewTest, ADragEndsTyping) {
    class Field : public View {
        bool canBecomeFirstResponder() override { return true; }
    };
    auto field = make<Field>();
    list->addSubview(field);
    field->becomeFirstResponder();
    swipe({150, 400}, {0, -60}, 0.1);
    // Without a dismiss mode set, dragging leaves the keyboard focus alone.
    EXPECT_TRUE(field->isFirstResponder());
    list->setKeyboardDismissMode(KeyboardDismissMode::interactive);
    // The wheel comes before the last swipe, which takes the focus away.
    Window::scrollWheel({150, 400}, {0, -40});
    EXPECT_TRUE(field->isFirstResponder()) << "the wheel does not end typing";
    swipe({150, 400}, {0, -60}, 0.1);
    EXPECT_FALSE(field->isFirstResponder());
}

TEST_F(ScrollViewTest, ScrollTestsMeasureEachFrame) {
    struct Result {
        std::string name;
        size_t frames;
    };
    std::vector<Result> results;
    auto observation = NotificationCenter::main().observeFrom(
        list, std::string(ScrollView::didEndScrollTest), [&](const Notification& notification) {
            results.push_back({notification.value<std::string>("name").value(),
                               notification.value<std::vector<double>>("frameTimes").value().size()});
        });
    double farthest = 0;
    recorder->onScroll = [&](ScrollView& list) { farthest = std::max(farthest, list.contentOffset().y); };
    // The distance of 9000 is cut at the end of the content, so the list turns back at 2400.
    list->performScrollTest("twice", 2, 100, 9000);
    EXPECT_EQ(list->contentOffset().y, 0) << "the test has only started";
    MainQueue::runFor(3);
    EXPECT_EQ(farthest, 2400);
    EXPECT_EQ(list->contentOffset().y, 0);

    list->performScrollTest("cut short", 0, 0, 9000);
    MainQueue::runFor(0.1);
    list->removeFromSuperview();
    list->performScrollTest("unseen", 1, 100, 9000);
    // Each of the three calls must have been reported once, in order, and the last one without
    // waiting, as its list is in no window.
    ASSERT_EQ(results.size(), 3);
    EXPECT_EQ(results[0].name, "twice");
    // At 100 points per frame, 2400 points take 24 frames, and two rounds there and back make four
    // such ways.
    EXPECT_EQ(results[0].frames, 4 * 24);
    EXPECT_EQ(results[1].name, "cut short");
    EXPECT_EQ(results[2].frames, 0);
}

}  // namespace

}  // namespace ui
