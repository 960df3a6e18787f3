/*
 * Checks the geometry of paths: their length, cutting out a part by fractions of that length,
 * blending two paths, and the difference between corner styles. Curves are compared with
 * tolerances because their lengths are approximated, while straight outlines and unchanged paths
 * must match exactly. Out-of-range input is limited or gives an empty path.
 */
#include "platform/graphics/Path.h"

#include <gtest/gtest.h>

#include <numbers>

namespace ui {
namespace {

constexpr double pi = std::numbers::pi;

TEST(Path, MeasuresItsLength) {
    Path circle;
    circle.arc({5, 5}, 10, 0, 2 * pi);
    Path more;
    // From 1 to 20 the angle covers 19 radians, about three turns.
    more.arc({5, 5}, 10, 1, 20);
    EXPECT_NEAR(circle.length(), 20 * pi, 0.02);
    EXPECT_NEAR(more.length(), 20 * pi, 0.02);  // limited to one full circle
    EXPECT_DOUBLE_EQ(Path::rect({0, 0, 30, 40}).length(), 140);
    // The straight parts are 2 × (100 - 40) = 120 long, and the four corners form a circle of 2π ×
    // 20.
    EXPECT_NEAR(Path::rounded({0, 0, 100, 40}, 50).length(), 120 + 40 * pi, 0.05);  // the radius is limited to 20
    EXPECT_EQ(Path().length(), 0);
}

// Progress rings grow clockwise from the top.
TEST(Path, IsTrimmedAlongItsLength) {
    // A radius of half the side turns the square into a circle that starts at (10, 0).
    const Path ring = Path::rounded({0, 0, 20, 20}, 10);
    const struct {
        double from, to;
        Point start, end;
    } cases[] = {{0, 0.25, {10, 0}, {20, 10}}, {0.25, 0.5, {20, 10}, {10, 20}}, {-1, 0.75, {10, 0}, {0, 10}}};
    for (const auto& [from, to, start, end] : cases) {
        const Path part = ring.trimmed(from, to);
        EXPECT_NEAR(part.points().front().x, start.x, 1e-3) << to;
        EXPECT_NEAR(part.points().front().y, start.y, 1e-3) << to;
        EXPECT_NEAR(part.points().back().x, end.x, 1e-3) << to;
        EXPECT_NEAR(part.points().back().y, end.y, 1e-3) << to;
        // A single move means that the part is one unbroken line, even where it crosses from one
        // curve into the next.
        EXPECT_EQ(std::ranges::count(part.verbs(), Path::Verb::move), 1) << to;
        // A negative start counts as 0, so the part from -1 to 0.75 has three quarters of the
        // length.
        EXPECT_NEAR(part.length(), ring.length() * (to - std::max(from, 0.0)), 1e-3) << to;
    }
    EXPECT_EQ(ring.trimmed(0, 1), ring);
    EXPECT_TRUE(ring.trimmed(0.5, 0.5).isEmpty());
    EXPECT_TRUE(ring.trimmed(std::nan(""), 1).isEmpty());
}

TEST(Path, InterpolatesOnlyBetweenPathsWithEqualVerbs) {
    const Path capsule = Path::rounded({0, 0, 74, 28}, 14), circle = Path::rounded({23, 0, 28, 28}, 14);
    // The left edge is halfway between 0 and 23, and the right edge between 74 and 51: 62.5 - 11.5
    // = 51.
    EXPECT_EQ(capsule.interpolated(circle, 0.5).bounds(), Rect(11.5, 0, 51, 28));
    EXPECT_EQ(capsule.interpolated(circle, 1), circle);
    // Paths with different verbs cannot be blended, so the target is returned at once, even at
    // 0.1.
    EXPECT_EQ(capsule.interpolated(Path::rect({0, 0, 5, 5}), 0.1), Path::rect({0, 0, 5, 5}));
}

TEST(Path, ShapesOfOneRectangleDiffer) {
    // A radius of 50 exceeds half the side, yet the three shapes must stay distinct.
    for (double radius : {1.0, 10.0, 50.0}) {
        const Rect rect(0, 0, 20, 20);
        EXPECT_NE(Path::rounded(rect, radius), Path::rect(rect));
        EXPECT_NE(Path::continuous(rect, radius), Path::rect(rect));
        EXPECT_NE(Path::continuous(rect, radius), Path::rounded(rect, radius));
    }
}

}  // namespace
}  // namespace ui
