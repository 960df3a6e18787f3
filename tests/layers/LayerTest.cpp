/*
 * Checks the geometry of a layer and its place in the tree, without painting. The frame follows
 * from the size of the bounds, the position, which is the frame's center here, and the transform;
 * setting the frame goes the opposite way. Many cases are chosen where that way back is hard, such
 * as infinite sizes and diagonal rotations.
 */
#include "platform/layers/Layer.h"

#include <cmath>
#include <numbers>

#include "platform/layers/Animation.h"
#include "tests/support/ClockedTest.h"

namespace ui {

using LayerTest = ClockedTest;

TEST_F(LayerTest, FrameIsReturnedAsItWasSet) {
    auto layer = make<Layer>();
    // Recomputing x as the center minus half an infinite width would give infinity minus infinity,
    // which is NaN.
    double endless = std::numeric_limits<double>::infinity();
    for (const Rect& frame : {Rect(0.1, 0.3, 0.7, 33.3), Rect(5, 5, -10, -2), Rect(0, 0, unlimited, 1),
                              Rect(0, 0, endless, 1), Rect(-endless, 3, 4, 5)}) {
        layer->setFrame(frame);
        EXPECT_EQ(layer->frame(), frame);
        EXPECT_FALSE(std::isnan(layer->position().x));
    }
    layer->setFrame({0, 0, 24, 24});
    // The center stays when the size changes: x is 50 - 12 = 38 before and 50 - 5 = 45 after. The
    // origin of the bounds does not move the frame.
    layer->setPosition({50, 15});
    EXPECT_EQ(layer->frame(), Rect(38, 3, 24, 24));
    layer->setBounds({7, 9, 10, 10});
    EXPECT_EQ(layer->frame(), Rect(45, 10, 10, 10));
}

TEST_F(LayerTest, FrameOfARotatedLayerIsItsBoundingBox) {
    auto layer = make<Layer>();
    layer->setTransform(Transform::rotation(std::numbers::pi / 2));
    layer->setFrame({10, 10, 20, 40});
    EXPECT_NEAR(layer->bounds().width, 40, 1e-9);
    EXPECT_NEAR(layer->frame().x, 10, 1e-9);
    EXPECT_NEAR(layer->frame().height, 40, 1e-9);

    auto tilted = make<Layer>();
    tilted->setTransform(Transform::rotation(std::numbers::pi / 4));
    tilted->setFrame({});
    tilted->setBounds({0, 0, 10, 10});
    tilted->setPosition({20, 20});
    EXPECT_NEAR(tilted->frame().width, 10 * std::numbers::sqrt2, 1e-9);
    EXPECT_NEAR(tilted->frame().midX(), 20, 1e-9);
}

TEST_F(LayerTest, ARotatedLayerKeepsItsSizeIfNoneFitsTheFrame) {
    struct Case {
        const char* name;
        double degrees;
        Size frame;
        Size expected;
    };
    const Size before{30, 10};
    // The bounds must solve w cos + h sin = frame width and w sin + h cos = frame height. At 45
    // degrees both left sides are equal, so there is no solution or no single one. At 30 degrees,
    // a frame of 10 x 100 would need a width of about -83.
    const Case cases[] = {
        {"quarter turn", 90, {20, 40}, {40, 20}},
        {"quarter turn, no height", 90, {20, 0}, {0, 20}},
        {"diagonal", 45, {20, 40}, before},
        {"diagonal, square", 45, {20, 20}, before},
        {"nearly diagonal", 45 + 1e-12, {20, 40}, before},
        {"too narrow for its height", 30, {10, 100}, before},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        auto layer = make<Layer>();
        layer->setBounds({{}, before});
        layer->setTransform(Transform::rotation(each.degrees * std::numbers::pi / 180));
        layer->setFrame({{5, 5}, each.frame});
        EXPECT_NEAR(layer->bounds().width, each.expected.width, 1e-9);
        EXPECT_NEAR(layer->bounds().height, each.expected.height, 1e-9);
        EXPECT_GE(std::min(layer->bounds().width, layer->bounds().height), 0);
        EXPECT_EQ(layer->position(), Point(5 + each.frame.width / 2, 5 + each.frame.height / 2));
    }

    auto layer = make<Layer>();
    layer->setTransform(Transform::rotation(std::numbers::pi / 4));
    layer->setFrame({0, 0, 20, 40});
    EXPECT_EQ(layer->bounds().size(), Size(20, 40)) << "the layer had no size";
}

TEST_F(LayerTest, MirroringFlipsAboutTheCenter) {
    auto layer = make<Layer>();
    layer->setFrame({100, 0, 50, 20});
    layer->setBounds({200, 0, 50, 20});
    EXPECT_EQ(layer->toSuperlayer().apply(Point{210, 5}), Point(110, 5));
    layer->setMirrored(true);
    EXPECT_EQ(layer->frame(), Rect(100, 0, 50, 20));
    // 210 is 10 from the left edge of the bounds, so it lands at 100 + 10, and mirrored at 150 -
    // 10.
    EXPECT_EQ(layer->toSuperlayer().apply(Point{210, 5}), Point(140, 5));
}

TEST_F(LayerTest, SublayersMoveBetweenParents) {
    auto first = make<Layer>(), second = make<Layer>(), a = make<Layer>(), b = make<Layer>();
    first->addSublayer(a);
    first->addSublayer(b);
    first->addSublayer(a);
    EXPECT_EQ(first->sublayers(), (std::vector<Ref<Layer>>{b, a}));
    second->insertSublayer(a, 7);
    EXPECT_EQ(first->sublayers(), std::vector<Ref<Layer>>{b});
    EXPECT_EQ(a->superlayer(), second.get());
    // Releases the parent while `a` lives on, so `a` must not keep a pointer to it.
    second = nullptr;
    EXPECT_EQ(a->superlayer(), nullptr);
}

}  // namespace ui
