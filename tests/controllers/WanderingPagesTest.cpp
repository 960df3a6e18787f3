/*
 * Puts a tab bar controller with two navigation stacks and one plain page through seeded random
 * navigations and checks that appearance callbacks agree with what is on screen. The test
 * navigates from the front page, and each page's callbacks pass through receive(), which checks
 * their order and may start further navigations while `remaining` lasts. Problems are collected as
 * text in `faults`, because they arise deep inside callbacks, and are compared with an empty list
 * once per seed. A single random generator feeds the navigations, callbacks and transition
 * results, so a seed determines the sequence of draws. checkAll() is meaningful only after
 * `remaining` is 0 and the queue has run long enough for transitions to end.
 */
#include <random>

#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TabBarController.h"
#include "tests/support/WindowTest.h"

namespace ui {

namespace {

// An animator that cancels about a third of its transitions.
class Stage : public Object, public virtual TransitioningDelegate, public virtual AnimatedTransitioning {
public:
    explicit Stage(std::mt19937& random) : random_(random) {}

    Ref<AnimatedTransitioning> animationControllerForPresented(ViewController&, ViewController&,
                                                               ViewController&) override {
        return this;
    }
    Ref<AnimatedTransitioning> animationControllerForDismissed(ViewController&) override { return this; }

    double transitionDuration(TransitionContext*) override { return 0.2; }
    // Puts the new view at its final frame at once. Only the completion is delayed, by 0.2
    // seconds, which leaves a period in which other navigations can interrupt the transition.
    void animateTransition(Ref<TransitionContext> context) override {
        if (View* view = context->toView()) {
            view->setFrame(context->finalFrame(*context->toViewController()));
            context->containerView().addSubview(view);
        }
        // Remainder 0 cancels, 1 and 2 finish. The number is drawn when the transition starts, not
        // when it ends, so the order of draws does not depend on when the delayed block runs.
        bool finished = random_() % 3 > 0;
        MainQueue::after(transitionDuration(nullptr), [=] {
            if (View* view = context->fromView()) view->removeFromSuperview();
            context->completeTransition(finished);
        });
    }

private:
    std::mt19937& random_;
};

}  // namespace

// Pages that show, present and dismiss other pages at random, from within each of their callbacks.
class WanderingPagesTest : public WindowTest {
protected:
    class Page;

    // Removing the root can still call back into pages, which use this fixture. It therefore
    // happens here, while the members exist, and with `remaining` at 0 so that no callback starts
    // a navigation.
    ~WanderingPagesTest() override {
        remaining = 0;
        window->setRootViewController({});
    }

    // Builds the starting state for a seed: three tabs, of which the first two are stacks with one
    // page each and the third is a bare page. Clearing `pages` restarts the page numbers at 0, and
    // `remaining` stays 0 so that replacing the old root triggers no navigation.
    void reset(unsigned seed) {
        random.seed(seed);
        faults.clear();
        pages.clear();
        remaining = 0;
        std::vector<Ref<ViewController>> roots;
        for (auto& stack : stacks) {
            stack = make<NavigationController>();
            stack->setViewControllers({page()});
            roots.push_back(stack);
        }
        roots.push_back(page());
        tabs = make<TabBarController>();
        tabs->setViewControllers(roots);
        window->setRootViewController(tabs);
        settle();
    }

    // True in about `times` of `of` calls: chance(2, 3) holds for remainders 0 and 1. Each call
    // consumes a random number, so adding or moving one changes what every seed does afterwards.
    bool chance(int times, int of) { return int(random() % of) < times; }
    Ref<ViewController> page();

    // Performs a random navigation.
    void navigate(ViewController& from) {
        bool animated = chance(2, 3);
        NavigationController* stack = from.navigationController();
        // A page outside any stack needs a substitute. One time in three, a page inside a stack
        // also acts on a randomly chosen one, which may belong to a tab that is not selected.
        if (!stack || chance(1, 3)) stack = stacks[random() % stacks.size()].get();
        switch (random() % 8) {
            case 0:
            case 1:
                return stack->push(page(), animated);
            case 2:
                stack->pop(animated);
                return;
            case 3:
                // The root page stays in place. The end of the test relies on this when it expects
                // the original pages to be the survivors.
                return stack->setViewControllers({stack->viewControllers().front(), page()}, animated);
            case 4:
                return tabs->setSelectedIndex(int(random() % tabs->viewControllers().size()));
            case 5:
                return tabs->setTransientViewController(chance(1, 2) ? page() : nullptr, animated);
            case 6:
                return from.present(presentable(), animated);
            default:
                return from.dismiss(animated);
        }
    }

    // Makes a page to present, half of the time inside a navigation controller of its own. Style
    // and delegate are set after the wrapping, because they must belong to the controller that is
    // actually presented.
    Ref<ViewController> presentable() {
        constexpr ModalPresentationStyle styles[] = {
            ModalPresentationStyle::fullScreen, ModalPresentationStyle::overFullScreen, ModalPresentationStyle::custom};
        Ref<ViewController> presented = page();
        if (chance(1, 2)) {
            auto stack = make<NavigationController>();
            stack->setViewControllers({presented});
            presented = stack;
        }
        presented->setModalPresentationStyle(styles[random() % std::size(styles)]);
        presented->setTransitioningDelegate(stage);
        return presented;
    }

    // The page that must be visible: the selected page of the uppermost presented one.
    ViewController& front() {
        // Climbs through the presentations first and only then descends into the selected
        // children. With nothing presented, the path goes from the tabs to the selected stack and
        // on to its top page.
        ViewController* page = tabs.get();
        while (ViewController* presented = page->presentedViewController()) page = presented;
        while (ViewController* shown = page->childViewControllerForStatusBarStyle()) page = shown;
        return *page;
    }

    void rotateDevice() {
        Size screen = Screen::main().bounds().size();
        Screen::main().setBounds({0, 0, screen.height, screen.width});
    }

    void checkAll();

    // `stage` holds a reference to this generator, so reseeding it in reset() also restarts the
    // sequence of cancelled transitions.
    std::mt19937 random;
    int remaining = 0;  // number of navigations that callbacks may still start
    std::vector<std::string> faults;
    // Weak, so that the test itself keeps no page alive and can count the survivors. A page's
    // index here is the number in its messages.
    std::vector<Weak<Page>> pages;
    std::array<Ref<NavigationController>, 2> stacks;
    Ref<TabBarController> tabs;
    const Ref<Stage> stage = make<Stage>(random);
};

// Tracks its last callback in `last_`, which is empty until the first one, and treats the
// callbacks as a small state machine. A cancelled transition may turn directly from will-appear to
// will-disappear or back, so both orders are accepted, while a "did" callback must follow its own
// "will".
class WanderingPagesTest::Page : public ViewController {
public:
    Page(WanderingPagesTest& test, int number) : test_(test), number_(number) {}

    void viewWillAppear(bool) override { receive("will-appear", {"", "did-disappear", "will-disappear"}); }
    void viewDidAppear(bool) override { receive("did-appear", {"will-appear"}); }
    void viewWillDisappear(bool) override { receive("will-disappear", {"will-appear", "did-appear"}); }
    void viewDidDisappear(bool) override { receive("did-disappear", {"will-disappear"}); }

    void check() {
        // Asks only for a loaded view, so that the check does not itself load the view of a page
        // that was never shown.
        View* view = viewIfLoaded();
        bool isInWindow = view && view->window();
        // Works in both directions: a page that has appeared must be in the window, and one that
        // has not, or has disappeared, must be outside it.
        if ((last_ == "did-appear") != isInWindow) fault(isInWindow ? "is in the window" : "is not in the window");
        if (last_.starts_with("will")) fault("is still appearing or disappearing");
        if (isInWindow && transitionCoordinator()) fault("is still part of a transition");
    }

private:
    // Checks the callback against the previous one before overwriting `last_`, since the message
    // quotes the old value. `last_` must be updated before navigating, because a navigation can
    // call back into this page at once.
    void receive(const std::string& what, std::initializer_list<std::string_view> after) {
        if (std::ranges::find(after, last_) == after.end()) fault("gets " + what);
        last_ = what;
        if (test_.remaining == 0 || !test_.chance(1, 3)) return;
        // Spent before navigating, so that nested callbacks see the smaller number and the
        // recursion ends.
        --test_.remaining;
        TransitionCoordinator* change = transitionCoordinator();
        if (!change || test_.chance(1, 2)) return test_.navigate(*this);
        // Waits for the running transition to end. The block owns the page, which might otherwise
        // be gone by then. Its share of `remaining` is already spent, so it navigates even if the
        // test has set the number to 0 meanwhile.
        change->animateAlongside({}, [page = Ref<Page>(this)](bool) { page->test_.navigate(*page); });
    }

    void fault(const std::string& what) {
        test_.faults.push_back("page " + std::to_string(number_) + " " + what + " after " +
                               (last_.empty() ? "nothing" : last_));
    }

    WanderingPagesTest& test_;
    int number_;
    std::string last_;
};

Ref<ViewController> WanderingPagesTest::page() {
    auto made = make<Page>(*this, int(pages.size()));
    pages.emplace_back(made);
    return made;
}

// Expects a settled state. Besides the pages' own checks, it touches the centre of the screen to
// prove that no leftover view covers the front page. The touch is lifted again so that it does not
// carry over into later steps.
void WanderingPagesTest::checkAll() {
    if (window->frame() != Screen::main().bounds()) faults.push_back("the window has a wrong frame");
    for (const auto& page : pages) {
        if (auto living = page.lock()) living->check();
    }
    Touch& touch = Window::touchDown(Screen::main().bounds().center());
    if (touch.view() != &front().view()) faults.push_back("the front page gets no touches");
    Window::touchUp(touch, Screen::main().bounds().center());
}

TEST_F(WanderingPagesTest, CallbacksMatchTheVisiblePages) {
    constexpr double longEnough = 5;
    OutputCapture refusals;  // log entries about impossible presentations
    for (unsigned seed = 0; seed < 200; ++seed) {
        SCOPED_TRACE(seed);
        reset(seed);
        // Ends at the first fault, so that the messages are not buried under its consequences.
        for (int step = 0; step < 8 && faults.empty(); ++step) {
            remaining = 3;
            navigate(front());
            if (chance(1, 4)) rotateDevice();
            // Waits 0 to 0.35 seconds. Against a transition of 0.2 seconds, the next step can come
            // before, during or after its end.
            MainQueue::runFor(int(random() % 8) * 0.05);
            if (chance(1, 2)) continue;
            // Half of the steps get here. New navigations are stopped first, since otherwise a
            // late callback could leave a transition running during the check.
            remaining = 0;
            MainQueue::runFor(longEnough);
            checkAll();
        }

        // Return to the initial state.
        remaining = 0;
        MainQueue::runFor(longEnough);
        while (tabs->presentedViewController()) {
            tabs->dismiss(false);
            MainQueue::runFor(longEnough);
        }
        for (const auto& stack : stacks) stack->popToRoot(true);
        tabs->setSelectedIndex(0);
        MainQueue::runFor(longEnough);
        checkAll();
        EXPECT_EQ(faults, std::vector<std::string>{});
        EXPECT_EQ(window->subviews().size(), 1u);
        EXPECT_EQ(&front(), stacks[0]->viewControllers().front().get());
        // The three are the roots of both stacks and the page of the third tab. A higher count
        // means that a pushed, presented or transient page is still owned by something.
        EXPECT_EQ(std::ranges::count_if(pages, [](const auto& page) { return bool(page.lock()); }), 3);
        if (HasFailure()) return;
    }
}

}  // namespace ui
