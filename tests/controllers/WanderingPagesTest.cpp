#include <random>

#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TabBarController.h"
#include "tests/support/WindowTest.h"

namespace ui {

namespace {

// Takes its presented page aside and back, and now and then the user changes their mind about it.
class Stage : public Object, public virtual TransitioningDelegate, public virtual AnimatedTransitioning {
public:
    explicit Stage(std::mt19937& random) : random_(random) {}

    Ref<AnimatedTransitioning> animationControllerForPresented(ViewController&, ViewController&,
                                                               ViewController&) override {
        return this;
    }
    Ref<AnimatedTransitioning> animationControllerForDismissed(ViewController&) override { return this; }

    double transitionDuration(TransitionContext*) override { return 0.2; }
    void animateTransition(Ref<TransitionContext> context) override {
        if (View* view = context->toView()) {
            view->setFrame(context->finalFrame(*context->toViewController()));
            context->containerView().addSubview(view);
        }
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

// Pages that go on to others from each of the moments they are told of.
class WanderingPagesTest : public WindowTest {
protected:
    class Page;

    ~WanderingPagesTest() override {
        wishes = 0;
        window->setRootViewController({});
    }

    void reset(unsigned seed) {
        random.seed(seed);
        faults.clear();
        pages.clear();
        wishes = 0;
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

    bool chance(int times, int of) { return int(random() % of) < times; }
    Ref<ViewController> page();

    // Anything that a page may do.
    void goOn(ViewController& from) {
        bool animated = chance(2, 3);
        NavigationController* stack = from.navigationController();
        if (!stack || chance(1, 3)) stack = stacks[random() % stacks.size()].get();
        switch (random() % 8) {
            case 0:
            case 1:
                return stack->push(page(), animated);
            case 2:
                stack->pop(animated);
                return;
            case 3:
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

    // The page that people should see: the selected one of the uppermost.
    ViewController& front() {
        ViewController* page = tabs.get();
        while (ViewController* presented = page->presentedViewController()) page = presented;
        while (ViewController* shown = page->childViewControllerForStatusBarStyle()) page = shown;
        return *page;
    }

    void turnDevice() {
        Size screen = Screen::main().bounds().size();
        Screen::main().setBounds({0, 0, screen.height, screen.width});
    }

    void checkAll();

    std::mt19937 random;
    int wishes = 0;  // how often the pages may still go on by themselves
    std::vector<std::string> faults;
    std::vector<Weak<Page>> pages;
    std::array<Ref<NavigationController>, 2> stacks;
    Ref<TabBarController> tabs;
    const Ref<Stage> stage = make<Stage>(random);
};

class WanderingPagesTest::Page : public ViewController {
public:
    Page(WanderingPagesTest& test, int number) : test_(test), number_(number) {}

    void viewWillAppear(bool) override { hear("will-appear", {"", "did-disappear", "will-disappear"}); }
    void viewDidAppear(bool) override { hear("did-appear", {"will-appear"}); }
    void viewWillDisappear(bool) override { hear("will-disappear", {"will-appear", "did-appear"}); }
    void viewDidDisappear(bool) override { hear("did-disappear", {"will-disappear"}); }

    void check() {
        View* view = viewIfLoaded();
        bool isThere = view && view->window();
        if ((told_ == "did-appear") != isThere) fault(isThere ? "is there" : "is not there");
        if (told_.starts_with("will")) fault("is still on its way");
        if (isThere && transitionCoordinator()) fault("is still part of a change");
    }

private:
    void hear(const std::string& what, std::initializer_list<std::string_view> after) {
        if (std::ranges::find(after, told_) == after.end()) fault("hears " + what);
        told_ = what;
        if (test_.wishes == 0 || !test_.chance(1, 3)) return;
        --test_.wishes;
        TransitionCoordinator* change = transitionCoordinator();
        if (!change || test_.chance(1, 2)) return test_.goOn(*this);
        change->animateAlongside({}, [page = Ref<Page>(this)](bool) { page->test_.goOn(*page); });
    }

    void fault(const std::string& what) {
        test_.faults.push_back("page " + std::to_string(number_) + " " + what + " after " +
                               (told_.empty() ? "nothing" : told_));
    }

    WanderingPagesTest& test_;
    int number_;
    std::string told_;
};

Ref<ViewController> WanderingPagesTest::page() {
    auto made = make<Page>(*this, int(pages.size()));
    pages.emplace_back(made);
    return made;
}

void WanderingPagesTest::checkAll() {
    if (window->frame() != Screen::main().bounds()) faults.push_back("the window is out of place");
    for (const auto& page : pages) {
        if (auto living = page.lock()) living->check();
    }
    Touch& touch = Window::touchDown(Screen::main().bounds().center());
    if (touch.view() != &front().view()) faults.push_back("the front page gets no touches");
    Window::touchUp(touch, Screen::main().bounds().center());
}

TEST_F(WanderingPagesTest, EachPageIsToldTheTruth) {
    constexpr double longEnough = 5;
    OutputCapture refusals;  // of presentations that are not possible
    for (unsigned seed = 0; seed < 200; ++seed) {
        SCOPED_TRACE(seed);
        reset(seed);
        for (int step = 0; step < 8 && faults.empty(); ++step) {
            wishes = 3;
            goOn(front());
            if (chance(1, 4)) turnDevice();
            MainQueue::runFor(int(random() % 8) * 0.05);
            if (chance(1, 2)) continue;
            wishes = 0;
            MainQueue::runFor(longEnough);
            checkAll();
        }

        // Back to where it began.
        wishes = 0;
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
        EXPECT_EQ(std::ranges::count_if(pages, [](const auto& page) { return bool(page.lock()); }), 3);
        if (HasFailure()) return;
    }
}

}  // namespace ui
