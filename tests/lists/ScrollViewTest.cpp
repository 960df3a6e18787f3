#include "platform/lists/ScrollView.h"

#include <optional>

#include "platform/input/GestureRecognizer.h"
#include "tests/support/WindowTest.h"

namespace ui {

namespace {

// A page whose main list is its first subview.
class Page : public View, public virtual ScrollViewPage {
public:
    using View::View;

    bool keepsClearOfBars(const ScrollView& list) const override {
        return !subviews().empty() && subviews()[0] == &list;
    }
};

// Writes down the calls of a drag; steps that follow each other count as one.
class Recorder : public Object, public virtual ScrollViewDelegate {
public:
    void willBeginDragging(ScrollView&) override { add("begin"); }
    void didScroll(ScrollView& list) override {
        if (!calls.ends_with("scroll")) add("scroll");
        if (onScroll) onScroll(list);
    }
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

    std::optional<Point> hook;

protected:
    Point targetContentOffset(Point proposed, Point) override { return hook.value_or(proposed); }
};

class ScrollViewTest : public WindowTest {
protected:
    ScrollViewTest() {
        page->addSubview(list);
        window->addSubview(page);
        list->setContentSize({300, 3000});
        list->setDelegate(recorder);
    }

    // By `way` in steps of a hundredth of a second, at an even speed.
    static Touch& pull(Point from, Point way, double seconds) {
        Touch& touch = Window::touchDown(from);
        int steps = int(std::round(seconds * 100));
        for (int step = 1; step <= steps; ++step) {
            MainQueue::runFor(0.01);
            Window::touchMove(touch, {from.x + way.x * step / steps, from.y + way.y * step / steps});
        }
        return touch;
    }
    static void letGo(Touch& touch) { Window::touchUp(touch, touch.location()); }
    static void swipe(Point from, Point way, double seconds) { letGo(pull(from, way, seconds)); }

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

    list->setContentOffset({0, 100});
    list->setContentInset({50, 0, 0, 0});
    window->setSafeAreaInsets({});
    EXPECT_EQ(list->contentOffset().y, 100);

    list->setContentSize({});
    settle();
    EXPECT_EQ(list->contentOffset().y, 100) << "content sizes never move it";
}

TEST_F(ScrollViewTest, EndsOfDrags) {
    const std::string moves = "begin, scroll, release, go on, decelerate, scroll, rest";
    const std::string stays = "begin, scroll, release, stay";
    struct Case {
        const char* what;
        double start, way, speed;  // of the content, in points and points per second
        std::optional<double> hook, target;
        double rest;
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
        {"held where it is", 500, 90, 1000, {}, 590, 590, stays},
        {"held beyond the top", 0, -90, 0, {}, -45, -45, stays},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        list->setContentOffset({0, each.start});
        list->hook = each.hook ? std::optional(Point{0, *each.hook}) : std::nullopt;
        recorder->target = each.target ? std::optional(Point{0, *each.target}) : std::nullopt;
        recorder->take();

        double way = each.way + std::copysign(GestureRecognizer::slack, each.way);
        Touch& touch = pull({150, 300}, {0, -way}, each.speed == 0 ? 0.2 : way / each.speed);
        if (each.speed == 0) MainQueue::runFor(0.2);
        letGo(touch);
        EXPECT_NEAR(recorder->velocity.y, each.speed / 1000, 0.001);
        MainQueue::runFor(5);

        EXPECT_NEAR(list->contentOffset().y, each.rest, 1e-6);
        EXPECT_EQ(recorder->take(), each.calls);
    }
}

TEST_F(ScrollViewTest, DecelerationIsAFunctionOfTheClock) {
    swipe({150, 500}, {0, -210}, 0.21);
    double start = list->contentOffset().y, target = start + 400;
    clock->skip(0.5);  // no frames
    MainQueue::runFor(0.1);
    EXPECT_NEAR(list->contentOffset().y, target - 400 * std::exp(-0.6 / 0.4), 400 * 0.0167 / 0.4);
    EXPECT_NEAR(list->velocity().y, std::exp(-0.6 / 0.4), 0.01);
}

}  // namespace

}  // namespace ui
