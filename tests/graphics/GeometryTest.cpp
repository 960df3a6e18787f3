/*
 * Checks the arithmetic of rectangles, affine transforms and pixel snapping against results worked
 * out by hand. The tests on plain values stand alone, while those on the fixture also depend on
 * the main screen, a shared object that supplies a scale when the caller's is unusable. The
 * fixture notes the screen's scale and bounds before a test and writes them back afterwards, so
 * changes made by one test don't reach the next.
 */
#include "platform/graphics/Geometry.h"

#include <gtest/gtest.h>

#include <numbers>

#include "platform/graphics/Pixels.h"
#include "platform/graphics/Screen.h"

namespace ui {
namespace {

TEST(Geometry, RectanglesIntersectOnlyIfTheyShareAnArea) {
    const Rect area(0, 0, 10, 10);
    const struct {
        Rect other;
        Rect shared;
    } cases[] = {
        {{4, 6, 20, 20}, {4, 6, 6, 4}}, {{2, 2, 3, 3}, {2, 2, 3, 3}}, {{10, 0, 5, 10}, Rect::null()},
        {{0, -5, 10, 5}, Rect::null()}, {{5, 5, 0, 3}, Rect::null()}, {{8, 8, -4, -4}, Rect::null()},
        {Rect::null(), Rect::null()},
    };
    // Both directions are tried because an intersection must not depend on the order of its
    // operands. In the first case the overlap runs from (4, 6) to (10, 10), which gives 6 × 4.
    // Touching edges, a zero width and negative sizes share no area and give null.
    for (const auto& [other, shared] : cases) {
        EXPECT_EQ(area.intersection(other), shared) << other.x << " " << other.y;
        EXPECT_EQ(other.intersection(area), shared) << other.x << " " << other.y;
        EXPECT_EQ(area.intersects(other), !shared.isNull()) << other.x << " " << other.y;
    }
}

TEST(Geometry, NullRectanglesAreIgnoredByUnions) {
    // Insetting by 6 on both sides would leave a width of 10 - 12 = -2, so the result is null. An
    // inset of 5 leaves a width of 0, which is empty but not null.
    EXPECT_TRUE(Rect(0, 0, 10, 20).inset(6, 0).isNull());
    EXPECT_EQ(Rect(0, 0, 10, 20).inset(5, 0), Rect(5, 0, 0, 20));
    // Unlike the inset by two numbers, edge insets keep a negative width: 10 - 16 = -6.
    EXPECT_EQ(Rect(0, 0, 10, 20).inset(EdgeInsets{0, 8, 0, 8}), Rect(8, 0, -6, 20));
    EXPECT_EQ(Rect::null().united({1, 2, 3, 4}), Rect(1, 2, 3, 4));
    EXPECT_EQ(Rect(1, 2, 3, 4).united(Rect::null().offset(5, 5)), Rect(1, 2, 3, 4));
    // A default rectangle is an empty one at the origin, not null, so it stretches the union to
    // (0, 0): 1 + 3 = 4 and 2 + 4 = 6.
    EXPECT_EQ(Rect(1, 2, 3, 4).united(Rect()), Rect(0, 0, 4, 6));
    EXPECT_FALSE(Rect().isNull());
}

TEST(Geometry, RectanglesContainOnlyTheirTopAndLeftEdges) {
    const Rect area(10, 10, 5, 5);
    EXPECT_TRUE(area.contains({10, 10}));
    EXPECT_FALSE(area.contains({15, 12}));
    EXPECT_FALSE(area.contains({12, 15}));
}

TEST(Geometry, TransformsApplyInOrderAndCanBeInverted) {
    const Transform map = Transform::scale(2, 3)
                              .then(Transform::rotation(std::numbers::pi / 2))  // clockwise: right becomes down
                              .then(Transform::translation(10, 0));
    // (1, 1) is scaled to (2, 3), turned to (-3, 2) and moved to (7, 2). Another order would end
    // elsewhere.
    const Point mapped = map.apply(Point{1, 1});
    EXPECT_NEAR(mapped.x, 7, 1e-12);
    EXPECT_NEAR(mapped.y, 2, 1e-12);
    const Point back = map.inverted().apply(mapped);
    EXPECT_NEAR(back.x, 1, 1e-12);
    EXPECT_NEAR(back.y, 1, 1e-12);
    EXPECT_EQ(Transform::scale(-1, 1).apply(Rect(1, 2, 3, 4)), Rect(-4, 2, 3, 4));
}

class PixelsTest : public testing::Test {
protected:
    ~PixelsTest() override {
        Screen::main().setScale(scale);
        Screen::main().setBounds(bounds);
    }

    const double scale = Screen::main().scale();
    const Rect bounds = Screen::main().bounds();
};

TEST_F(PixelsTest, RoundsToTheNearestPixel) {
    EXPECT_DOUBLE_EQ(pixelRounded(2.5, 3), 8 / 3.0);
    EXPECT_DOUBLE_EQ(pixelRounded(-0.25, 2), -0.5);  // halves away from zero
    EXPECT_DOUBLE_EQ(pixelCeiled(2.1, 2), 2.5);
    // The rectangle's own origin is ignored. (10 - 3) / 2 = 3.5 is a whole pixel at scale 2, but
    // at scale 1 it is rounded to 4.
    EXPECT_EQ(centered({7, 7, 3, 4}, {0, 0, 10, 10}, 2), Rect(3.5, 3, 3, 4));
    EXPECT_EQ(centered({0, 0, 3, 5}, {0, 0, 10, 10}, 1), Rect(4, 3, 3, 5));
    EXPECT_EQ(mirrored({10, 5, 20, 8}, {0, 0, 100, 50}, LayoutDirection::rightToLeft), Rect(70, 5, 20, 8));
    EXPECT_EQ(mirrored({10, 5, 20, 8}, {0, 0, 100, 50}, LayoutDirection::unspecified), Rect(10, 5, 20, 8));
}

TEST_F(PixelsTest, AnUnknownScaleIsReplacedByTheScreens) {
    // This relies on the main screen having a scale of 2 when the test starts.
    EXPECT_EQ(usableScale(0), 2);
    Screen::main().setScale(3);
    EXPECT_EQ(usableScale(std::nan("")), 3);
    EXPECT_EQ(Screen::main().displayScale(), 3);
    // With neither a usable argument nor a usable screen scale, 1 is the last resort.
    Screen::main().setScale(0);
    EXPECT_EQ(usableScale(-1), 1);
    Screen::main().setBounds({0, 0, 667, 375});
    EXPECT_EQ(Screen::main().referenceBounds(), Rect(0, 0, 375, 667));
}

}  // namespace
}  // namespace ui
