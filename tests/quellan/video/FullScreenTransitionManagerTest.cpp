/*
 * Drives a transition manager with presentations and simulated touches, and checks which of its
 * steps run and in which order. RecordingManager replaces the animations by entries in a string
 * and completes each transition at once. The base class still decides, from gestures and from the
 * completion, which override comes next, and a settling step ends the sequence. Fling, which turns
 * the velocity of a finger into a last movement, is checked on its own.
 */
#include "platform/layers/Animation.h"
#include "quellan/video/FullScreenTransitionManager.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

// Records the steps of a transition, and completes them at once.
class RecordingManager : public FullScreenTransitionManager {
public:
    using FullScreenTransitionManager::FullScreenTransitionManager;

    // Returns the steps and clears them, so that each check sees just what happened since the one
    // before.
    std::string takeSteps() { return std::exchange(steps, ""); }

    std::string steps;
    double fraction = 0;

protected:
    void animateTransitionToFullScreen(const Context& context) override {
        // As this override replaces the real animation, it has to put the page's view into the
        // container itself; the later drags need it there.
        context.transitionContext->containerView().addSubview(context.presentedViewController->view());
        end("to full screen", context, true);
    }
    void animateTransitionToInline(const Context& context) override { end("to inline", context, true); }
    void beginInteractiveTransition(const Context&) override { steps += "begin, "; }
    void updateInteractiveTransition(double fractionComplete, const Context&) override { fraction = fractionComplete; }
    void finishInteractiveTransition(const Context& context) override { end("finish", context, true); }
    void cancelInteractiveTransition(const Context& context) override { end("cancel", context, false); }
    void settleInFullScreen(const Context&) override { steps += "full screen"; }
    void settleInline(const Context&) override { steps += "inline"; }

private:
    // The entry is written before completeTransition(), because completion leads to the settling
    // step. A drag that springs back therefore reads "begin, cancel, full screen".
    void end(const char* step, const Context& context, bool finishes) {
        steps += std::string(step) + ", ";
        context.transitionContext->completeTransition(finishes);
    }
};

class FullScreenTransitionManagerTest : public ui::WindowTest {
protected:
    FullScreenTransitionManagerTest() {
        window->setRootViewController(below);
        settle();
        below->view().addSubview(view);
        // The manager gets a reference to the view and must not keep it alive, on which the last
        // test depends.
        manager = make<RecordingManager>(*view);
        page->setModalPresentationStyle(ui::ModalPresentationStyle::custom);
        page->setTransitioningDelegate(manager);
    }

    void present(bool animated) {
        below->present(page, animated);
        settle();
    }
    bool isPresented() const { return below->presentedViewController(); }

    const Ref<ui::ViewController> below = make<ui::ViewController>(), page = make<ui::ViewController>();
    Ref<ui::View> view = make<ui::View>(ui::Rect(10, 10, 160, 90));
    Ref<RecordingManager> manager;
};

TEST_F(FullScreenTransitionManagerTest, FlingFollowsTheVelocityOfTheFinger) {
    struct Case {
        ui::Point velocity, offset;
        double duration;
    };
    // The offset keeps the direction of the velocity, and its larger component stops at 50: (300,
    // 400) becomes (37.5, 50), still 3 to 4. The expected duration is that component divided by
    // 250, so 4 gives 0.016 and 50 gives 0.2. A velocity of zero must give zeros and not NaN.
    for (const Case& test : {Case{{0, 0}, {0, 0}, 0}, Case{{0, 1000}, {0, 50}, 0.2}, Case{{300, 400}, {37.5, 50}, 0.2},
                             Case{{30, 40}, {3, 4}, 0.016}, Case{{400, -300}, {50, -37.5}, 0.2}}) {
        Fling release(test.velocity);
        EXPECT_NEAR(release.offset.x, test.offset.x, 1e-9) << test.velocity.x;
        EXPECT_NEAR(release.offset.y, test.offset.y, 1e-9) << test.velocity.x;
        EXPECT_NEAR(release.duration, test.duration, 1e-9) << test.velocity.x;
    }
}

TEST_F(FullScreenTransitionManagerTest, LengthOfADragDecidesWhetherThePageCloses) {
    struct Case {
        double distance;
        std::string steps;
        bool staysOpen;
    };
    present(true);
    EXPECT_EQ(manager->takeSteps(), "to full screen, full screen");
    ui::Point start(180, 300);
    // The limit lies at 150 points. The drag of 149 comes first, because it leaves the page open
    // for the second one.
    for (const Case& test :
         {Case{149, "begin, cancel, full screen", true}, Case{151, "begin, finish, inline", false}}) {
        // The recognizer uses up the slack before it counts, so the slack is added to the
        // distance. The fraction is then 149 / 150 = 0.993, and for 151 it stops at 1.
        drag(start, {start.x, start.y + test.distance + ui::GestureRecognizer::slack});
        EXPECT_NEAR(manager->fraction, std::min(test.distance / 150, 1.0), 0.01);
        ui::MainQueue::runFor(0.3);
        EXPECT_EQ(manager->takeSteps(), test.steps);
        EXPECT_EQ(isPresented(), test.staysOpen);
    }
}

TEST_F(FullScreenTransitionManagerTest, CancelledDragReturnsToFullScreen) {
    present(true);
    manager->takeSteps();
    // The finger is 300 points down, twice the closing distance, yet a cancelled touch must not
    // close the page. The second round shows that the gesture still works after a cancellation.
    for (int repeat = 0; repeat < 2; ++repeat) {
        ui::Touch& touch = ui::Window::touchDown({180, 300});
        ui::Window::touchMove(touch, {180, 320});
        ui::Window::touchMove(touch, {180, 600});
        ui::Window::touchCancel(touch, {180, 600});
        settle();
        EXPECT_EQ(manager->takeSteps(), "begin, cancel, full screen");
        EXPECT_TRUE(isPresented());
    }
}

TEST_F(FullScreenTransitionManagerTest, ViewIsSettledWithoutAnimation) {
    present(false);
    // Without animation no transition step runs, but the view must still be settled in its new
    // state.
    EXPECT_EQ(manager->takeSteps(), "full screen");
    page->dismiss(false);
    EXPECT_EQ(manager->takeSteps(), "inline");
}

TEST_F(FullScreenTransitionManagerTest, PresentationWithoutTheViewIsCancelled) {
    view->removeFromSuperview();
    // Once the superview has let go, this is the last reference, so clearing it destroys the view
    // before the page is presented.
    view = nullptr;
    present(true);
    EXPECT_FALSE(isPresented());
    EXPECT_EQ(manager->takeSteps(), "");
}

}  // namespace
}  // namespace quellan
