/*
 * Checks when a change marks a view for layout, how many passes then run, and the geometry that
 * views work out for frames, conversions, safe areas and margins. The fixture puts `child` into
 * `parent` and `parent` into the window, settles, and sets the pass counts back to zero. Tests of
 * marks change a view and read needsLayout() before any layout runs. Tests of passes give `place`
 * a function that changes views in the middle of a layout, then call settle() or layoutIfNeeded()
 * and compare the counts.
 */
#include <functional>

#include "platform/layers/Animation.h"
#include "platform/text/Label.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Calls `place` in layoutSubviews() and counts the calls.
class PlacingView : public View {
public:
    using View::View;

    void layoutSubviews() override {
        ++passes;
        // Calling an empty std::function throws, so a view without `place` just counts.
        if (place) place(*this);
    }

    std::function<void(PlacingView&)> place;
    int passes = 0;
};

class ViewLayoutTest : public WindowTest {
protected:
    // `parent` and `child` are declared below but exist already, as members are initialized before
    // the constructor's body runs.
    ViewLayoutTest() {
        window->addSubview(parent);
        parent->addSubview(child);
        settle();
        // Adding the views has marked them, so the passes made by settle() are dropped here.
        parent->passes = child->passes = 0;
    }

    const Ref<PlacingView> parent = make<PlacingView>(Rect(0, 0, 100, 100));
    const Ref<PlacingView> child = make<PlacingView>(Rect(0, 0, 50, 50));
};

// The cases build on each other and must stay in this order: "equal margins" repeats the values of
// "margins", "equal text" those of "new text", and "subview removed" needs the view from "subview
// added".
TEST_F(ViewLayoutTest, ChangesMarkTheViewsThatNeedLayout) {
    auto added = make<View>();
    auto label = make<Label>();
    // Adding a subview marks the parent, so the label goes in and settles before the first case.
    parent->addSubview(label);
    settle();
    struct Case {
        const char* event;
        std::function<void()> cause;
        bool marksParent, marksChild;
    };
    const Case cases[] = {
        {"setNeedsLayout()", [&] { child->setNeedsLayout(); }, false, true},
        {"new size",
         [&] {
             child->setFrame({0, 0, 60, 50});
         },
         false, true},
        {"new bounds size",
         [&] {
             child->setBounds({0, 0, 70, 50});
         },
         false, true},
        {"equal frame", [&] { child->setFrame(child->frame()); }, false, false},
        {"moved",
         [&] {
             child->setCenter({10, 10});
         },
         false, false},
        {"scrolled",
         [&] {
             // The size is still the 70 by 50 from "new bounds size"; a different origin alone
             // scrolls and marks nothing.
             child->setBounds({5, 5, 70, 50});
         },
         false, false},
        {"margins",
         [&] {
             child->setLayoutMargins({1, 1, 1, 1});
         },
         false, true},
        {"equal margins",
         [&] {
             child->setLayoutMargins({1, 1, 1, 1});
         },
         false, false},
        {"subview added", [&] { parent->addSubview(added); }, true, false},
        {"subview in front again", [&] { parent->addSubview(child); }, true, false},
        {"subview removed", [&] { added->removeFromSuperview(); }, true, false},
        {"new text", [&] { label->setText("Late news"); }, true, false},
        {"equal text", [&] { label->setText("Late news"); }, false, false},
        {"fitting size", [&] { child->invalidateIntrinsicContentSize(); }, true, false},
        {"back in an equal frame",
         [&] {
             // Both views are laid out while they are apart, which clears the mark that the
             // removal left on the parent. The marks expected here thus come from addSubview(),
             // even though the child's frame is the same as before.
             child->removeFromSuperview();
             parent->layoutIfNeeded();
             child->layoutIfNeeded();
             parent->addSubview(child);
         },
         true, true},
        {"appearance",
         [&] {
             child->setHidden(true);
             child->setAlpha(0.5);
             child->setBackgroundColor(Color::black());
             child->setHidden(false);
         },
         false, false},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.event);
        each.cause();
        // Has to be read before settle(), which clears the marks.
        EXPECT_EQ(parent->needsLayout(), each.marksParent);
        EXPECT_EQ(child->needsLayout(), each.marksChild);
        settle();
        EXPECT_FALSE(parent->needsLayout() || child->needsLayout());
    }
}

TEST_F(ViewLayoutTest, ASubviewMarkedByItsSuperviewIsLaidOutInTheSamePass) {
    // The new size marks the child while the parent's layout is running, and the same
    // layoutIfNeeded() must still reach it.
    parent->place = [&](View& view) { child->setFrame(view.bounds()); };
    parent->setFrame({0, 0, 200, 200});
    EXPECT_EQ(parent->passes, 0) << "setters only mark";
    parent->layoutIfNeeded();
    EXPECT_EQ(parent->passes, 1);
    EXPECT_EQ(child->passes, 1);
    EXPECT_EQ(child->frame(), Rect(0, 0, 200, 200));
}

TEST_F(ViewLayoutTest, ALayoutThatRearrangesSubviewsNeedsOnePass) {
    auto title = make<Label>();
    double size = 10;
    parent->place = [&](View& view) {
        // Alternates between 20 and 10, so each pass would make real changes. If these marked the
        // parent for another pass, the count below would be higher than 1.
        size = 30 - size;
        title->setFont(Font::system(size));
        title->setText(std::to_string(size));
        child->setFrame({0, 0, size, 10});
        view.bringToFront(*child);
        // Adding and removing a subview each mark the parent outside of a layout; here they must
        // not cause a second pass.
        auto extra = make<View>();
        view.addSubview(extra);
        extra->removeFromSuperview();
    };
    parent->addSubview(title);
    settle();
    EXPECT_EQ(parent->passes, 1);
    EXPECT_EQ(child->passes, 1);
}

TEST_F(ViewLayoutTest, AViewThatMarksItselfEveryTimeWaitsForTheNextFrame) {
    parent->place = [](View& view) { view.setNeedsLayout(); };
    // Setting `place` marks nothing, so the first pass has to be asked for.
    parent->setNeedsLayout();
    settle();
    // The view is marked again after each pass, so settle() stops at four passes and leaves the
    // mark for later.
    EXPECT_EQ(parent->passes, 4);
    MainQueue::runFor(1.0 / 60);
    EXPECT_EQ(parent->passes, 12) << "four passes at once, four with the next frame";
    // Without `place` the next pass leaves no new mark, which ends the cycle.
    parent->place = {};
    MainQueue::runFor(1.0 / 60);
    EXPECT_FALSE(parent->needsLayout());
}

TEST_F(ViewLayoutTest, ALayoutMayMarkSiblingsAndSuperviews) {
    auto sibling = make<PlacingView>();
    parent->insertSubview(sibling, 0);
    settle();
    child->place = [&](View&) {
        // Ends the marking after the sibling's fourth pass, so that the views could settle even if
        // the child were laid out repeatedly.
        if (sibling->passes > 3) return;
        sibling->setNeedsLayout();
        parent->setNeedsLayout();
    };
    // Inserting the sibling has already laid out the parent, so the test compares with the count
    // from here. The one further pass comes from the mark that the child sets during its own
    // layout.
    int before = parent->passes;
    child->setNeedsLayout();
    settle();
    EXPECT_EQ(parent->passes, before + 1);
    EXPECT_FALSE(sibling->needsLayout());
}

TEST_F(ViewLayoutTest, ARunningLayoutIsNotReentered) {
    int depth = 0, deepest = 0;
    parent->place = [&](View& view) {
        // `depth` is 1 within a single call; a nested call would raise it to 2 before the outer
        // one counts down.
        deepest = std::max(deepest, ++depth);
        view.setNeedsLayout();
        view.layoutIfNeeded();
        child->setNeedsLayout();
        child->layoutIfNeeded();
        EXPECT_FALSE(child->needsLayout()) << "a layout may lay out other views";
        --depth;
    };
    // Tries to get into the parent's running layout from below, by way of the window.
    child->place = [&](View&) { window->layoutIfNeeded(); };
    parent->setNeedsLayout();
    parent->layoutIfNeeded();
    EXPECT_EQ(deepest, 1);

    // With both functions gone no new marks arise, so settle() can work off those made during the
    // layout.
    parent->place = child->place = {};
    settle();
    EXPECT_FALSE(parent->needsLayout()) << "marks made during the layout must not get lost";
}

TEST_F(ViewLayoutTest, LayoutNeedsNoWindowAndSkipsSuperviews) {
    parent->setNeedsLayout();
    child->setNeedsLayout();
    child->layoutIfNeeded();
    EXPECT_EQ(child->passes, 1);
    EXPECT_EQ(parent->passes, 0);

    // The parent now has neither superview nor window, yet its layoutIfNeeded() goes down to the
    // marked child for a second pass.
    parent->removeFromSuperview();
    child->setNeedsLayout();
    parent->layoutIfNeeded();
    EXPECT_EQ(child->passes, 2);
}

TEST_F(ViewLayoutTest, MarksAfterTheLayoutOfATurnStartANewTurn) {
    bool isMarked = false;
    auto late = MainQueue::addStep(MainQueue::Step::transaction, [&] {
        // std::exchange() returns the old value, so the step marks the child just once. A mark in
        // each turn would keep the views from settling.
        if (!std::exchange(isMarked, true)) child->setNeedsLayout();
    });
    settle();
    EXPECT_TRUE(isMarked);
    EXPECT_FALSE(child->needsLayout());
}

TEST_F(ViewLayoutTest, AnAnimationIncludesMarkedLayout) {
    parent->place = [&](PlacingView&) { child->setCenter({75, 25}); };
    // The block only marks the parent. With laysOutSubviews the layout runs as part of the
    // animation, so the child's center is already (75, 25) while its layer still shows the start,
    // (25, 25).
    animate(0.2, {.laysOutSubviews = true}, [&] { parent->setNeedsLayout(); });
    EXPECT_EQ(child->center(), Point(75, 25));
    EXPECT_EQ(std::get<Point>(child->layer().shown("position")), Point(25, 25));
}

TEST_F(ViewLayoutTest, FlexibleSubviewsResizeWithoutRoundingErrors) {
    auto box = make<View>();
    // The box has no size yet, so a width of -20 stands for margins of 10 on both sides: at a box
    // width of 375 the inset view gets 375 - 20 = 355.
    auto filling = make<View>(), inset = make<View>(Rect(10, 5, -20, 30)), fixed = make<View>(Rect(0, 0, 7.1, 9));
    filling->setAutoresizing({true, true});
    inset->setAutoresizing({true, false});
    for (const auto& view : {filling, inset, fixed}) box->addSubview(view);
    box->setFrame({0, 0, 375, 667});
    EXPECT_EQ(inset->frame(), Rect(10, 5, 355, 30));
    EXPECT_EQ(fixed->frame(), Rect(0, 0, 7.1, 9));
    // Going through huge and tiny sizes would lose digits if each step added the difference to the
    // previous size. The comparison is exact, so such errors would show.
    for (Rect frame : {Rect(3, 4, 320.3, 77.7), Rect(3, 4, unlimited, 0), Rect(0, 0, 0.1, 1e9), Rect(1, 2, 375, 667)}) {
        box->setFrame(frame);
        EXPECT_EQ(filling->frame(), box->bounds());
    }
}

TEST_F(ViewLayoutTest, FrameAndCenterCanBeSetWithATransform) {
    auto view = make<View>(Rect(0.1, 0.2, 33.3, 10.7));
    // A center computed from the frame, such as 0.1 + 33.3 / 2, may be rounded, but the frame must
    // still come back unchanged.
    EXPECT_EQ(view->frame(), Rect(0.1, 0.2, 33.3, 10.7)) << "to the last bit";
    view->setCenter({1 / 3.0, 50});
    EXPECT_EQ(view->center(), (Point{1 / 3.0, 50}));
    EXPECT_EQ(view->bounds().size(), (Size{33.3, 10.7}));

    view->setTransform(Transform::scale(2, 0.5));
    view->setFrame({10, 20, 100, 100});
    // The bounds are the frame's size before scaling: 50 * 2 = 100 and 200 * 0.5 = 100.
    EXPECT_EQ(view->bounds().size(), (Size{50, 200}));
    EXPECT_EQ(view->frame(), Rect(10, 20, 100, 100));
}

TEST_F(ViewLayoutTest, PointsAreConvertedBetweenViews) {
    parent->setFrame({10, 20, 100, 100});
    parent->setBounds({0, 30, 100, 100});
    child->setFrame({5, 35, 50, 50});
    EXPECT_EQ(convertPoint({1, 1}, child.get(), parent.get()), (Point{6, 36}));
    // Null stands for the coordinates around the topmost view. (6, 36) in the parent, less its
    // bounds origin (0, 30), plus its frame origin (10, 20), gives (16, 26).
    EXPECT_EQ(convertPoint({1, 1}, child.get(), nullptr), (Point{16, 26}));
    EXPECT_EQ(convertRect({16, 26, 2, 2}, nullptr, child.get()), Rect(1, 1, 2, 2));

    parent->layer().setMirrored(true);
    // The rect spans x from 5 to 15 in the parent. Mirrored in a width of 100 that is 85 to 95,
    // and the parent's own x of 10 moves it to 95.
    EXPECT_EQ(convertRect({0, 0, 10, 50}, child.get(), nullptr), Rect(95, 25, 10, 50));
    auto elsewhere = make<View>(Rect(7, 7, 10, 10)), inside = make<View>(Rect(1, 2, 3, 3));
    elsewhere->addSubview(inside);
    // The frame origin (7, 7) of the topmost view is not subtracted, just the inner one: 16 - 1 =
    // 15 and 26 - 2 = 24.
    EXPECT_EQ(convertPoint({16, 26}, nullptr, inside.get()), (Point{15, 24})) << "the topmost views share coordinates";
}

TEST_F(ViewLayoutTest, SubviewsGetTheSafeAreaInsetsThatOverlapThem) {
    struct ScrollingView : View {
        // Keeps the insets from its subviews but still has them itself.
        bool sharesSafeArea() const override { return false; }
    };
    window->setSafeAreaInsets({20, 0, 34, 0});
    parent->setFrame(window->bounds());
    child->setFrame({0, 5, 375, 100});
    EXPECT_EQ(parent->safeAreaInsets(), (EdgeInsets{20, 0, 34, 0}));
    // The top inset reaches 20 down and the child starts at 5, so 15 overlap. The child ends at
    // 105, far above the bottom inset.
    EXPECT_EQ(child->safeAreaInsets(), (EdgeInsets{15, 0, 0, 0}));
    child->setFrame({0, 600, 375, 67});
    EXPECT_EQ(child->safeAreaFrame(), Rect(0, 0, 375, 33));
    EXPECT_TRUE(child->needsLayout());

    auto list = make<ScrollingView>();
    list->setFrame(parent->bounds());
    parent->addSubview(list);
    list->addSubview(child);
    EXPECT_EQ(child->safeAreaInsets(), EdgeInsets{});
    list->setBounds({0, 100, 375, 667});
    // The safe area stays in place on the screen while the content scrolls: it starts at 100 + 20
    // = 120 and is 667 - 20 - 34 = 613 high.
    EXPECT_EQ(list->safeAreaFrame(), Rect(0, 120, 375, 613));
}

TEST_F(ViewLayoutTest, TheReadableFrameHasAMaximumWidth) {
    parent->setLayoutMargins({1, 20, 2, 20});
    parent->setFrame({0, 0, 375, 100});
    EXPECT_EQ(parent->readableFrame(), Rect(20, 1, 335, 97));
    parent->setFrame({0, 0, 1024, 100});
    // The margins would leave 1024 - 40 = 984, which is cut to 672 and centered: (1024 - 672) / 2
    // = 176.
    EXPECT_EQ(parent->readableFrame(), Rect(176, 1, 672, 97));
}

}  // namespace
}  // namespace ui
