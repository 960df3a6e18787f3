/*
 * Asks a page for the view at given points and compares the result with the expected one. The
 * search goes from a view to its subviews, the frontmost first, and returns the view itself if
 * none of them takes the point. Two small view classes change one step each: one enlarges its
 * touchable area, the other accepts any point and records that it was asked.
 */
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Returns itself for every point, and records the call.
class GreedyView : public View {
public:
    using View::View;

    View* hitTest(Point) override {
        wasAsked = true;
        return this;
    }
    bool wasAsked = false;
};

class WideView : public View {
public:
    using View::View;

    bool pointInside(Point point) override { return bounds().inset({-10, -10, -10, -10}).contains(point); }
};

TEST(HitTest, TheFrontmostTouchableViewIsHit) {
    auto page = make<View>(Rect(0, 0, 100, 100));
    auto row = make<View>(Rect(10, 10, 80, 20));
    auto button = make<WideView>(Rect(60, 5, 10, 10));
    auto cover = make<View>(Rect(0, 50, 100, 50));
    auto turned = make<View>(Rect(20, 60, 20, 40));
    // The quarter turn around the center (30, 80) makes the view 40 wide and 20 high: it covers x
    // from 10 to 50 and y from 70 to 90. So (12, 75) hits it, but (30, 95) doesn't.
    turned->setTransform(Transform::rotation(1.5707963267948966));
    page->addSubview(row);
    row->addSubview(button);
    page->addSubview(turned);
    page->addSubview(cover);
    cover->setUserInteractionEnabled(false);

    struct Case {
        Point point;
        const View* expected;
    };
    // In the page, the button covers (70, 15) to (80, 25), and 10 more on each side for touches.
    // The point (75, 9) is in that margin but above the row, which begins at y = 10, so the row's
    // subviews aren't reached.
    const Case cases[] = {
        {{5, 5}, page.get()},     {{10, 10}, row.get()},  {{90, 10}, page.get()},  // the right edge is outside
        {{75, 20}, button.get()}, {{55, 20}, row.get()},  {{75, 9}, page.get()},   // outside of the superview
        {{12, 75}, turned.get()}, {{30, 95}, page.get()}, {{100, 0}, nullptr},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(page->hitTest(each.point), each.expected) << each.point.x << ", " << each.point.y;
    }
}

TEST(HitTest, ViewsThatCannotBeTouchedAreSkipped) {
    auto page = make<View>(Rect(0, 0, 100, 100));
    auto view = make<GreedyView>(Rect(0, 0, 10, 10));
    page->addSubview(view);
    EXPECT_EQ(page->hitTest({50, 50}), view.get()) << "the subview's result counts, also for points outside its frame";

    // Clears the record first, since earlier calls may have set it. The view must not even be
    // asked, because it would accept the point.
    auto expectPassedOver = [&](const char* why) {
        view->wasAsked = false;
        EXPECT_EQ(page->hitTest({5, 5}), page.get()) << why;
        EXPECT_FALSE(view->wasAsked) << why;
    };
    view->setHidden(true);
    expectPassedOver("hidden");
    view->setHidden(false);
    view->setAlpha(0.009);
    expectPassedOver("faded");
    view->setAlpha(1);
    view->setUserInteractionEnabled(false);
    expectPassedOver("switched off");
    view->setUserInteractionEnabled(true);
    // A scale of zero can't be inverted, so no point of the page can be converted into the view.
    view->setTransform(Transform::scale(0, 0));
    expectPassedOver("flat");
}

}  // namespace
}  // namespace ui
