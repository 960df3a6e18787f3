/*
 * Runs the two rect animations with a hand-made transition and checks them right after the start,
 * at 0.3 seconds, when the tab bar's part is over, and at 0.8 seconds, when the card's is. The
 * context and the added tasks write to one string, which shows their order. During the slide an
 * extra view in the container takes the place of the tab bar, which is hidden through its alpha.
 */
#include "quellan/views/BouncyRectAnimation.h"

#include "platform/controllers/TabBarController.h"
#include "platform/controls/TabBar.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using Phase = AnimationTaskTransitionPhase;

// Hands out the card as the arriving view when presenting and as the leaving view when isDismissal
// is set; the other one is null.
struct Transition : ui::TransitionContext {
    ui::View& containerView() const override { return *container; }
    ui::ViewController* fromViewController() const override { return from.get(); }
    ui::ViewController* toViewController() const override { return to.get(); }
    ui::View* fromView() const override { return isDismissal ? card.get() : nullptr; }
    ui::View* toView() const override { return isDismissal ? nullptr : card.get(); }
    Rect finalFrame(const ui::ViewController&) const override { return {40, 40, 200, 400}; }
    void completeTransition(bool finished) override { notes += finished ? "complete " : "cancelled "; }

    Ref<ui::View> container = make<ui::View>(Rect{0, 0, 375, 667}), card = make<ui::View>();
    Ref<ui::ViewController> from, to;
    bool isDismissal = false;
    std::string notes;
};

struct BouncyRectAnimationTest : ui::WindowTest {
    BouncyRectAnimationTest() {
        window->setRootViewController(tabs);
        window->addSubview(transition->container);
        settle();
    }

    void run(AnimatedTransitionWithTasks& animation) {
        // Added in another order than they run, so the notes show that the phase decides.
        for (auto [phase, note] :
             {std::pair(Phase::finish, "finish "), {Phase::start, "start "}, {Phase::during, "during "}})
            animation.addTask([this, note = note] { transition->notes += note; }, phase);
        animation.animateTransition(transition);
    }

    Ref<ui::TabBarController> tabs = make<ui::TabBarController>();
    Ref<ui::ViewController> page = make<ui::ViewController>();
    Ref<Transition> transition = make<Transition>();
};

TEST_F(BouncyRectAnimationTest, PageSpringsOutWhileTheTabBarSlidesAway) {
    transition->from = tabs;
    transition->to = page;
    run(*make<BouncyFromRectAnimation>(Rect{10, 10, 50, 50}));
    EXPECT_EQ(transition->notes, "start during ");
    EXPECT_EQ(transition->card->frame(), transition->finalFrame(*page));
    // The frame is final already, but on screen the card is still at the center of the start rect:
    // 10 + 50 / 2 = 35.
    EXPECT_EQ(std::get<ui::Point>(transition->card->layer().shown("position")), (ui::Point{35, 35}));
    EXPECT_EQ(transition->card->alpha(), 1);

    // A reference, so that the count after 0.3 seconds is that of the moment.
    const auto& shown = transition->container->subviews();
    ASSERT_EQ(shown.size(), 2U);
    EXPECT_EQ(shown.back()->frame(), Rect(0, 667, 375, 50)) << "the tab bar moves off screen";
    ui::MainQueue::runFor(0.3);
    EXPECT_EQ(shown.size(), 1U);
    EXPECT_EQ(tabs->tabBar().alpha(), 0);
    ui::MainQueue::runFor(0.5);
    EXPECT_EQ(transition->notes, "start during finish complete ");
    EXPECT_EQ(tabs->tabBar().alpha(), 1);
}

TEST_F(BouncyRectAnimationTest, PageSpringsBackWhileTheTabBarReturns) {
    transition->from = page;
    transition->to = tabs;
    transition->isDismissal = true;
    transition->card->setFrame({0, 0, 100, 200});
    transition->container->addSubview(transition->card);
    run(*make<BouncyToRectAnimation>(std::nullopt));
    // Without a target rect the card shrinks to 40 percent around its center {50, 100}: 40 by 80
    // at {50 - 20, 100 - 40}.
    EXPECT_EQ(transition->card->frame(), Rect(30, 60, 40, 80));
    EXPECT_EQ(tabs->tabBar().alpha(), 0);
    EXPECT_EQ(transition->container->subviews().back()->frame(), tabs->tabBar().frame());
    ui::MainQueue::runFor(0.3);
    EXPECT_EQ(tabs->tabBar().alpha(), 1);
    ui::MainQueue::runFor(0.5);
    // Here the transition completes before the finish tasks, the reverse of the outward animation.
    EXPECT_EQ(transition->notes, "start during complete finish ");
}

}  // namespace
}  // namespace quellan
