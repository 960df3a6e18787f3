/*
 * Checks how layers animate while a test moves the clock with MainQueue::runFor. A property has a
 * model value, which changes at once, and a shown value, which follows during the animation.
 * Layers with an owner animate inside animate(), and layers without one do so by themselves once a
 * frame has shown them. Completions run in a later turn and tell whether the animation reached its
 * end, and transactions wait for the animations nested in them.
 */
#include "platform/layers/Animation.h"

#include <numbers>
#include <string>

#include "platform/layers/LayerPainter.h"
#include "platform/layers/ShapeLayer.h"
#include "platform/layers/Transaction.h"
#include "tests/support/ClockedTest.h"

namespace ui {

namespace {

// Like a view: its layer animates only in animate().
struct Owner : LayerOwner {
    Owner() { layer->setOwner(this); }
    // The layer may outlive its owner, so it must not keep a pointer to it.
    ~Owner() override { layer->setOwner(nullptr); }

    void layoutIfNeeded() override {
        // The mark is cleared before the move, so a second layout pass does not shift the layer by
        // another 10.
        if (std::exchange(isMarked, false)) layer->setPosition(layer->position() + Point{10, 0});
    }
    void setNeedsLayout() {
        isMarked = true;
        addToAnimatedLayout(*layer);
    }
    // Opacity, position and bounds animate in these tests without being named here. The border
    // width is not named either and changes at once.
    bool animates(std::string_view property) const override { return property == "strokeEnd"; }

    Ref<ShapeLayer> layer = make<ShapeLayer>();
    bool isMarked = false;
};

// Puts the results into one string, so that a single comparison covers their number, order and
// values.
std::string text(const std::vector<bool>& results) {
    std::string text;
    for (bool result : results) text += result ? "true " : "false ";
    return text;
}

}  // namespace

class AnimationTest : public ClockedTest {
protected:
    double shown(const Layer& layer, std::string_view property = "opacity") {
        return std::get<double>(layer.shown(property));
    }
    // The callback refers to the fixture's results, so it must not run after the test has ended.
    AnimationCompletion recordResult() {
        return [this](bool finished) { results.push_back(finished); };
    }
    // Layers without an owner animate automatically, but only after they were drawn in a frame.
    template <class X = Layer>
    Ref<X> shownLayer() {
        Ref<X> layer = make<X>();
        root->addSublayer(layer);
        MainQueue::runFor(0.1);
        return layer;
    }

    std::vector<bool> results;
    Ref<Layer> root = make<Layer>();
};

TEST_F(AnimationTest, ModelChangesAtOnceAndTheShownValueFollows) {
    Owner view;
    animate(
        0.3, [&] { view.layer->setOpacity(0); }, recordResult());
    EXPECT_EQ(view.layer->opacity(), 0);
    EXPECT_EQ(shown(*view.layer), 1);
    MainQueue::runFor(0.15);
    EXPECT_DOUBLE_EQ(shown(*view.layer), 0.5);
    EXPECT_EQ(text(results), "");
    MainQueue::runFor(0.15);
    EXPECT_EQ(shown(*view.layer), 0);
    EXPECT_EQ(text(results), "true ");
    MainQueue::runFor(1);
    EXPECT_EQ(text(results), "true ");
}

// An animation is cut short by a new value or by its removal, and the completion then gets false
// in the next turn. Setting the value that the model already has, or taking the layer out of the
// tree, lets it run to its end.
TEST_F(AnimationTest, CompletionSaysWhetherTheAnimationFinished) {
    struct Case {
        const char* name;
        std::function<void(Owner&)> meanwhile;  // after 0.1 of 0.3 seconds
        const char* atOnce;
        const char* later;
    };
    const Case cases[] = {
        {"nothing", [](Owner&) {}, "", "true "},
        {"animated again", [](Owner& view) { animate(0.1, [&] { view.layer->setOpacity(0.5); }); }, "false ", "false "},
        {"set without animation", [](Owner& view) { view.layer->setOpacity(0.5); }, "false ", "false "},
        {"removed", [](Owner& view) { view.layer->removeAllAnimations(); }, "false ", "false "},
        {"the same value set", [](Owner& view) { view.layer->setOpacity(0); }, "", "true "},
        {"removed from its superlayer", [](Owner& view) { view.layer->removeFromSuperlayer(); }, "", "true "},
    };
    for (const Case& each : cases) {
        Owner view;
        root->addSublayer(view.layer);
        results.clear();
        animate(
            0.3, [&] { view.layer->setOpacity(0); }, recordResult());
        MainQueue::runFor(0.1);
        each.meanwhile(view);
        EXPECT_EQ(text(results), "") << each.name << ": never inside the call";
        MainQueue::runFor(0);
        EXPECT_EQ(text(results), each.atOnce) << each.name;
        // Together with the first 0.1 seconds this reaches the full 0.3, when an undisturbed
        // animation ends.
        MainQueue::runFor(0.2);
        EXPECT_EQ(text(results), each.later) << each.name;
    }
}

TEST_F(AnimationTest, CompletionIsCalledOnceEvenIfNothingAnimates) {
    // Nothing changes in the block, but the completion still waits for delay and duration: 0.1 +
    // 0.2 = 0.3 seconds, so 0.29 is too early.
    animate(
        0.2, {.delay = 0.1}, [] {}, recordResult());
    MainQueue::runFor(0.29);
    EXPECT_EQ(text(results), "");
    MainQueue::runFor(0.01);
    EXPECT_EQ(text(results), "true ");

    Owner view;
    // The value is set at once here, but the completion still waits for the next turn. Inside the
    // block only the result of the first animation is recorded.
    withoutAnimation([&] {
        animate(
            0.2, [&] { view.layer->setOpacity(0); }, recordResult());
        EXPECT_EQ(shown(*view.layer), 0);
        EXPECT_EQ(text(results), "true ");
    });
    MainQueue::runFor(0);
    EXPECT_EQ(text(results), "true true ");
}

TEST_F(AnimationTest, OwnerMayBeDestroyedWhileItsLayerAnimates) {
    auto view = std::make_unique<Owner>();
    // This reference keeps the layer alive after its view, and the animation goes on without an
    // owner.
    Ref<Layer> kept = view->layer;
    animate(
        0.2, [&] { kept->setOpacity(0); }, recordResult());
    view.reset();
    MainQueue::runFor(0.1);
    EXPECT_DOUBLE_EQ(shown(*kept), 0.5);
    // Releasing the last reference ends the animation early, so the completion gets false.
    kept = nullptr;
    MainQueue::runFor(0);
    EXPECT_EQ(text(results), "false ");

    view = std::make_unique<Owner>();
    // The view registers for layout and is destroyed before the layout pass that follows the
    // block, so that pass must not touch it any more.
    animate(0.2, {.laysOutSubviews = true}, [&] {
        view->setNeedsLayout();
        view.reset();
    });
    MainQueue::runFor(1);
}

TEST_F(AnimationTest, LayoutOfChangedViewsAnimates) {
    Owner view;
    animate(0.2, {.curve = Curve::linear, .laysOutSubviews = true}, [&] { view.setNeedsLayout(); });
    // The layout has run before animate returned, so the model already has its final position.
    EXPECT_EQ(view.layer->position(), Point(10, 0));
    MainQueue::runFor(0.1);
    EXPECT_EQ(std::get<Point>(view.layer->shown("position")), Point(5, 0));
    view.layer->setPosition({10, 0});  // as by a later layout pass
    EXPECT_EQ(std::get<Point>(view.layer->shown("position")), Point(5, 0));
    // A new value outside animate() ends the animation, and the layer jumps to it.
    view.layer->setPosition({20, 0});
    EXPECT_EQ(std::get<Point>(view.layer->shown("position")), Point(20, 0));
}

TEST_F(AnimationTest, OnlySomePropertiesOfViewsAnimate) {
    Owner view;
    MainQueue::runFor(0.1);
    // The delay ends after 0.2 seconds. At that point the border width has long been 4, while the
    // stroke end is only about to leave 1.
    animate(1, {.delay = 0.2, .allowsTouches = true}, [&] {
        view.layer->setStrokeEnd(0);
        view.layer->setBorderWidth(4);
        view.layer->setFrame({0, 0, 100, 50});
    });
    EXPECT_FALSE(view.layer->blocksTouches());
    MainQueue::runFor(0.2);
    EXPECT_EQ(shown(*view.layer, "borderWidth"), 4);
    EXPECT_EQ(shown(*view.layer, "strokeEnd"), 1);
    MainQueue::runFor(0.5);
    EXPECT_DOUBLE_EQ(shown(*view.layer, "strokeEnd"), 0.5);
    // Half of the one second is over, so the bounds are halfway from empty to 100 by 50.
    EXPECT_EQ(std::get<Rect>(view.layer->shown("bounds")), Rect(0, 0, 50, 25));

    // Without allowsTouches the layer blocks touches until the animation ends.
    animate(1, [&] { view.layer->setOpacity(0); });
    EXPECT_TRUE(view.layer->blocksTouches());
    MainQueue::runFor(1);
    EXPECT_FALSE(view.layer->blocksTouches());
}

TEST_F(AnimationTest, SpringOvershootsAndComesToRestOnTime) {
    Owner view;
    double nan = std::numeric_limits<double>::quiet_NaN();
    // The second spring value is not a number, and the positions must still be usable and end at
    // exactly 100.
    animate(0.7, {.spring = Spring{0.5, nan}}, [&] { view.layer->setPosition({100, 0}); });
    double farthest = 0;
    // The 70 steps of 0.01 seconds cover the duration of 0.7. The largest x shows the overshoot,
    // which has to lie between 5 and 30 percent of the distance.
    for (int step = 0; step < 70; ++step) {
        MainQueue::runFor(0.01);
        farthest = std::max(farthest, std::get<Point>(view.layer->shown("position")).x);
    }
    EXPECT_GT(farthest, 105);
    EXPECT_LT(farthest, 130);
    EXPECT_EQ(std::get<Point>(view.layer->shown("position")), Point(100, 0));
    EXPECT_FALSE(view.layer->blocksTouches());
}

TEST_F(AnimationTest, SpinnerStartsWhenItsRingHasReachedItsPosition) {
    auto ring = shownLayer<ShapeLayer>(), other = shownLayer<ShapeLayer>();
    BasicAnimation spin{.property = "transform.rotation.z", .from = 0.0, .to = 2 * std::numbers::pi, .duration = 1};
    spin.repeats = true;
    // This animation repeats without end and must not hold up the completion registered below.
    other->add(spin, "rotation");

    int started = 0;
    Path circle = Path::rounded({0, 0, 24, 24}, 12);
    ring->add({.property = "path", .to = circle, .duration = Transaction::duration()}, "pathAnimation");
    ring->setPath(circle);
    // Waits for the animations of this turn, also for the one that starts on the next statement.
    // The path takes 0.25 seconds and the frame 0.3, so the spinner starts after 0.3 seconds.
    Transaction::onCompletion([&] {
        ++started;
        ring->add(spin, "rotation");
    });
    animate(0.3, [&] { ring->setFrame({50, 0, 24, 24}); });

    EXPECT_EQ(ring->animation("pathAnimation")->duration, 0.25);
    MainQueue::runFor(0.15);
    // The position is the centre of the frame: 50 + 24 / 2 = 62. Halfway there from 0 it is 31.
    EXPECT_DOUBLE_EQ(std::get<Point>(ring->shown("position")).x, 31);  // without an owner it animates, too
    MainQueue::runFor(0.14);
    EXPECT_EQ(started, 0);
    MainQueue::runFor(0.01);
    EXPECT_EQ(started, 1);
    MainQueue::runFor(0.25);
    // A quarter of a one-second turn has passed, which is a quarter of 2 pi.
    EXPECT_NEAR(shown(*ring, "transform.rotation.z"), std::numbers::pi / 2, 1e-9);
}

TEST_F(AnimationTest, FinalValueStaysUntilTheAnimationIsRemoved) {
    Ref<Layer> layer = shownLayer();
    // holdsEnd keeps the last value on show after the animation has ended, but it neither changes
    // the model nor delays the completion.
    layer->add({.property = "enterProgress", .from = 0.0, .to = 1.0, .duration = 0.3, .holdsEnd = true}, "enter");
    bool isDone = false;
    Transaction::onCompletion([&] { isDone = true; });
    MainQueue::runFor(0.3);
    EXPECT_TRUE(isDone);
    MainQueue::runFor(1);
    EXPECT_EQ(layer->shownNumber("enterProgress"), 1);
    EXPECT_EQ(layer->number("enterProgress"), 0);
    layer->removeAllAnimations();
    EXPECT_EQ(layer->shownNumber("enterProgress"), 0);
}

TEST_F(AnimationTest, LayersWithoutAnOwnerAnimateOnceTheyWereShown) {
    struct Slow : Layer {
        // Returning nothing leaves a property with its default animation; it does not switch the
        // animation off. Only progress gets its own duration.
        std::optional<BasicAnimation> implicitAnimation(std::string_view property) override {
            if (property != "progress") return {};
            return BasicAnimation{.property = "progress", .duration = 0.4};
        }
    };
    auto layer = make<Slow>();
    // The layer has not been shown in a frame yet, so this value appears at once.
    layer->setOpacity(0.5);
    EXPECT_EQ(shown(*layer), 0.5);
    root->addSublayer(layer);
    MainQueue::runFor(0.1);

    layer->setOpacity(1);
    layer->setNumber("progress", 1);
    MainQueue::runFor(0.125);
    // After 0.125 seconds opacity is halfway through the default 0.25 seconds, between 0.5 and 1.
    // Progress has done 0.125 / 0.4 = 0.3125 of its way.
    EXPECT_DOUBLE_EQ(shown(*layer), 0.75);
    EXPECT_DOUBLE_EQ(layer->shownNumber("progress"), 0.3125);
    withoutAnimation([&] { layer->setOpacity(0); });
    EXPECT_EQ(shown(*layer), 0);
    // Hiding the layer makes it count as not shown, so the next change does not animate, although
    // the layer is visible again.
    layer->setHidden(true);
    layer->setHidden(false);
    layer->setNumber("progress", 0.5);
    EXPECT_EQ(layer->shownNumber("progress"), 0.5);
}

TEST_F(AnimationTest, TransactionsCompleteAfterAllNestedAnimations) {
    std::string order;
    auto say = [&](const char* what) { return [&order, what] { order += what; }; };
    Ref<Layer> layer = shownLayer();
    // With no animation inside, both completions run before perform returns, the inner one first.
    Transaction::perform([&] { Transaction::onCompletion(say("a ")); }, say("b "));
    EXPECT_EQ(order, "a b ");

    // Belongs to the transaction of the whole turn, so it comes last although it is registered
    // first.
    Transaction::onCompletion(say("turn "));
    Transaction::perform(
        [&] {
            animate(0.1, [&] { layer->setOpacity(0); });
            Transaction::onCompletion(say("inner "));
        },
        say("outer "));
    EXPECT_EQ(order, "a b ");
    MainQueue::runFor(0.09);
    EXPECT_EQ(order, "a b ");
    MainQueue::runFor(0.01);
    EXPECT_EQ(order, "a b inner outer turn ");
}

TEST_F(AnimationTest, InterpolationPreservesShapesAndHues) {
    Transform quarter = Transform::rotation(std::numbers::pi / 2), half = Transform::rotation(std::numbers::pi);
    // Halfway to a half turn must be a quarter turn. Mixing the matrices entry by entry would give
    // zeros instead, since 1 and -1 cancel out.
    Transform shown = std::get<Transform>(interpolated(Transform(), half, 0.5));
    EXPECT_NEAR(shown.b, quarter.b, 1e-9);
    // A scale of 0 cannot be inverted or divided by, yet halfway to full size must give 0.5.
    shown = std::get<Transform>(interpolated(Transform::scale(0, 0), Transform(), 0.5));
    EXPECT_NEAR(shown.a, 0.5, 1e-9);
    EXPECT_NEAR(shown.d, 0.5, 1e-9);
    // Clear has no colour of its own to mix in, so the result is pure white with an alpha of 0.25
    // and not a grey.
    Color color = std::get<Color>(interpolated(Color::clear(), Color::white(), 0.25));
    EXPECT_EQ(color, Color::white(1, 0.25));
}

TEST_F(AnimationTest, FramesAreRequestedOnlyWhileVisibleLayersAnimate) {
    root->setFrame({0, 0, 100, 100});
    int frames = 0;
    // Counts the frames and really paints them, because whether a layer is visible is found out by
    // drawing it.
    auto drawing = MainQueue::addStep(MainQueue::Step::drawing, [&] {
        ++frames;
        Canvas canvas(make<Bitmap>(100, 100), 1);
        LayerPainter::paint(*root, canvas);
    });
    auto framesIn = [&](double seconds) {
        frames = 0;
        MainQueue::runFor(seconds);
        return frames;
    };
    Ref<Layer> wheel = shownLayer();
    wheel->setBackgroundColor(Color::black());
    wheel->setFrame({10, 10, 20, 20});
    // Lets the changes above finish their own animations, so that the next second starts at rest.
    framesIn(1);
    EXPECT_EQ(framesIn(1), 0);

    BasicAnimation spin{.property = "transform.rotation.z", .from = 0.0, .to = 6.28, .duration = 1, .repeats = true};
    wheel->add(spin, "spin");
    // At about sixty frames a second, one frame may fall outside the measured second.
    EXPECT_GE(framesIn(1), 59);
    // The root is only 100 wide, so the wheel is now out of sight. Its animation is kept but asks
    // for no frames until the wheel comes back.
    withoutAnimation([&] { wheel->setPosition({300, 0}); });
    // Gives the change of position time to be drawn, so that its frame is not counted below.
    framesIn(0.1);
    EXPECT_EQ(framesIn(1), 0);
    withoutAnimation([&] { wheel->setPosition({50, 50}); });
    EXPECT_GE(framesIn(1), 59);
    wheel->removeAllAnimations();
    framesIn(0.1);
    EXPECT_EQ(framesIn(1), 0);

    animate(0.1, [&] { wheel->setOpacity(0); });
    // The 0.1 seconds take about 6 frames, and one more shows the final value.
    EXPECT_NEAR(framesIn(1), 7, 1);
}

}  // namespace ui
