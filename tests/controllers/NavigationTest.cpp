#include "platform/controllers/NavigationController.h"

#include "platform/input/GestureRecognizer.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

namespace {

// Also records the blocks and completions of its transitions, and whether it has a transitionCoordinator().
class AnimatedPage : public RecordedPage {
public:
    using RecordedPage::RecordedPage;

    void viewWillAppear(bool animated) override {
        RecordedPage::viewWillAppear(animated);
        joinChange("arriving");
    }
    void viewDidAppear(bool animated) override {
        RecordedPage::viewDidAppear(animated);
        if (transitionCoordinator()) note("has a coordinator");
    }
    void viewWillDisappear(bool animated) override {
        RecordedPage::viewWillDisappear(animated);
        joinChange("leaving");
    }
    void didMoveToParent(ViewController* parent) override { note(parent ? "added" : "removed"); }

private:
    void joinChange(const std::string& how) {
        if (!transitionCoordinator()) return;
        transitionCoordinator()->animateAlongside(
            [this, how] { note("alongside " + how); },
            [this](bool) { note(transitionCoordinator() ? "completion" : "late completion"); });
    }
};

class ListPage : public RecordedPage {
public:
    using RecordedPage::RecordedPage;

    void loadView() override {
        list = make<ScrollView>();
        list->setAlwaysBounceVertical(true);
        list->setContentSize({375, 2000});
        setView(list);
    }
    ScrollView* contentScrollView() override { return list.get(); }

    Ref<ScrollView> list;
};

}  // namespace

class NavigationTest : public PageTest {
protected:
    NavigationTest() { window->setSafeAreaInsets({20, 0, 0, 0}); }

    Ref<AnimatedPage> page(std::string name) { return make<AnimatedPage>(std::move(name), record); }

    void show(std::vector<Ref<ViewController>> pages) {
        stack->setViewControllers(std::move(pages));
        window->setRootViewController(stack);
        settle();
        record.clear();
    }

    const Ref<NavigationController> stack = make<NavigationController>();
};

TEST_F(NavigationTest, APushCallsBothPagesInOrder) {
    auto first = page("first"), second = page("second"), embedded = page("embedded");
    second->notesLayout = true;
    show({first});
    embedded->setView(make<View>());
    second->view().addSubview(embedded->view());
    second->addChild(embedded);
    told();

    stack->push(second, true);
    EXPECT_EQ(told(), (Record{"second added", "first will-disappear", "second first traits", "embedded first traits",
                              "second will-appear animated", "embedded will-appear animated", "second layout",
                              "first alongside leaving", "second alongside arriving", "embedded alongside arriving"}));
    TransitionCoordinator* coordinator = stack->transitionCoordinator();
    EXPECT_NE(coordinator, nullptr);
    for (const auto& page : {first, second, embedded}) EXPECT_EQ(page->transitionCoordinator(), coordinator);
    EXPECT_EQ(stack->parent(), nullptr);
    EXPECT_EQ(first->view().window(), window.get());

    MainQueue::runFor(NavigationController::transitionDuration);
    EXPECT_EQ(told(), (Record{"first completion", "second completion", "embedded completion", "first did-disappear",
                              "second did-appear", "embedded did-appear"}));
    EXPECT_EQ(stack->transitionCoordinator(), nullptr);
    EXPECT_EQ(first->view().window(), nullptr);
}

TEST_F(NavigationTest, APoppedPageIsFreedOnceItHasDisappeared) {
    auto first = page("first"), second = page("second");
    show({first, second});
    EXPECT_FALSE(first->isViewLoaded());

    tap(Point{20, 42});  // the back button
    EXPECT_EQ(told(), (Record{"second will-disappear", "first load", "first first traits", "first will-appear animated",
                              "second alongside leaving", "first alongside arriving"}));
    EXPECT_EQ(second->navigationController(), stack.get());
    Weak<ViewController> gone = second;
    second = nullptr;
    MainQueue::runFor(NavigationController::transitionDuration);
    EXPECT_EQ(told(), (Record{"second completion", "first completion", "second did-disappear", "first did-appear",
                              "second removed"}));
    EXPECT_EQ(gone.lock(), nullptr);
    EXPECT_EQ(stack->pop(true), nullptr);
}

TEST_F(NavigationTest, ANewTransitionFinishesTheRunningOne) {
    auto first = page("first"), second = page("second"), third = page("third");
    show({first});
    stack->push(second, true);
    told();
    stack->push(third, false);
    EXPECT_EQ(told(), (Record{"first completion", "second completion", "first did-disappear", "second did-appear",
                              "third added", "second will-disappear", "third load", "third first traits",
                              "third will-appear", "second did-disappear", "third did-appear"}));

    stack->popToRoot(true);
    told();
    window->setRootViewController(stack);
    EXPECT_EQ(told(), Record()) << "the root page stays the same";
    window->setFrame({0, 0, 300, 400});
    EXPECT_EQ(told(), (Record{"third completion", "first completion", "third did-disappear", "first did-appear",
                              "second removed", "third removed"}));
    stack->push(second, true);
    told();
    window->setRootViewController({});
    EXPECT_EQ(told(), (Record{"first completion", "second completion", "first did-disappear", "second did-appear",
                              "second will-disappear", "second did-disappear"}));
}

// A loading page that has its result at once replaces itself in viewWillAppear().
TEST_F(NavigationTest, APageMayBeReplacedWhileItAppears) {
    class Forwarding : public AnimatedPage {
    public:
        using AnimatedPage::AnimatedPage;

        void viewWillAppear(bool animated) override {
            AnimatedPage::viewWillAppear(animated);
            if (!target) return;
            auto pages = navigationController()->viewControllers();
            pages.back() = std::exchange(target, nullptr);
            navigationController()->setViewControllers(pages);
        }

        Ref<ViewController> target;
    };
    for (bool animated : {false, true}) {
        auto first = page("first"), found = page("found");
        auto loading = make<Forwarding>("loading", record);
        loading->target = found;
        show({first});
        stack->push(loading, animated);
        EXPECT_EQ(stack->topViewController(), found.get());
        EXPECT_TRUE(found->isAppeared());
        EXPECT_FALSE(loading->isAppeared());
        EXPECT_EQ(loading->parent(), nullptr);
        EXPECT_EQ(loading->view().superview(), nullptr);
        EXPECT_EQ(first->view().superview(), nullptr);
        EXPECT_EQ(stack->transitionCoordinator(), nullptr);
        EXPECT_EQ(record.back(), "loading removed");
        for (const char* block : {"first alongside leaving", "loading alongside arriving"})
            EXPECT_EQ(std::ranges::count(record, block), animated ? 1 : 0) << block;
    }
}

TEST_F(NavigationTest, APageIsInOneStackOnly) {
    auto first = page("first"), second = page("second");
    auto other = make<NavigationController>();
    show({first, second});
    other->setViewControllers({second});
    EXPECT_EQ(second->navigationController(), other.get());
    EXPECT_EQ(stack->viewControllers(), std::vector<Ref<ViewController>>{first});
    EXPECT_TRUE(first->isAppeared());
    EXPECT_EQ(second->view().superview(), nullptr);

    other->setViewControllers({});
    stack->setViewControllers({});
    EXPECT_EQ(stack->popToRoot(true).size(), 0u);
    stack->push(second, true);
    EXPECT_TRUE(second->isAppeared());
}

TEST_F(NavigationTest, BarsReduceTheSafeAreaOfTheirPageOnly) {
    auto first = page("first"), second = page("second"), below = page("below");
    first->setTitle("First");
    second->navigationItem().setLargeTitleMode(LargeTitleMode::never);
    stack->navigationBar().setPrefersLargeTitles(true);
    show({first});
    double tall = 20 + NavigationBar::rowHeight + NavigationBar::largeTitleHeight, low = 20 + NavigationBar::rowHeight;
    EXPECT_EQ(first->view().frame(), window->bounds());
    EXPECT_EQ(first->view().safeAreaInsets(), (EdgeInsets{tall, 0, 0, 0}));

    stack->push(second, true);
    MainQueue::runFor(0.1);
    EXPECT_EQ(first->view().safeAreaInsets().top, tall);
    EXPECT_EQ(second->view().safeAreaInsets().top, low);
    EXPECT_EQ(second->view().frame(), window->bounds());

    below->setExtendsUnderBars(false);
    stack->push(below, false);
    EXPECT_EQ(below->view().frame().y,
              low + NavigationBar::largeTitleHeight * stack->navigationBar().showsLargeTitle());
    EXPECT_EQ(below->view().safeAreaInsets(), EdgeInsets{});
}

// The bar's height shrinks as the list scrolls, but safe area and list inset don't change.
TEST_F(NavigationTest, TheLargeTitleCollapsesWhenTheListScrolls) {
    constexpr double full = NavigationBar::rowHeight + NavigationBar::largeTitleHeight, top = -20 - full;
    auto page = make<ListPage>("page", record);
    page->setTitle("Library");
    NavigationBar& bar = stack->navigationBar();
    bar.setPrefersLargeTitles(true);
    show({page});
    ScrollView& list = *page->list;
    Ref<Label> smallTitle = label(bar, "Library");

    struct Case {
        double offset, height;
    };
    for (const Case& each : {Case{0, full}, Case{20, full - 20}, Case{52, 44}, Case{700, 44}, Case{-30, full + 30}}) {
        list.setContentOffset({0, top + each.offset});
        settle();
        EXPECT_EQ(bar.bounds().height, each.height);
        EXPECT_EQ(smallTitle->alpha(), each.height == NavigationBar::rowHeight ? 1 : 0);
        EXPECT_EQ(page->view().safeAreaInsets().top, 20 + full);
        EXPECT_EQ(list.systemInset().top, 20 + full);
    }

    // A title that is partly visible after a drag expands or collapses, whichever is nearer.
    list.setContentOffset({0, top});
    for (auto [way, rest] : {std::pair{-30.0, 0.0}, {-45.0, 52.0}, {45.0, 0.0}}) {
        Touch& touch = Window::touchDown({100, 400});
        for (double moved : {0.5, 1.0, 1.0}) {
            MainQueue::runFor(0.2);
            Window::touchMove(touch, {100, 400 + moved * way});
        }
        MainQueue::runFor(0.2);
        Window::touchUp(touch, {100, 400 + way});
        MainQueue::runFor(1);
        EXPECT_EQ(list.contentOffset().y, top + rest);
        EXPECT_EQ(bar.bounds().height, full - rest);
    }

    // The inset depends only on the item's mode, also while the title is collapsed.
    list.setContentOffset({0, 0});
    settle();
    page->navigationItem().setLargeTitleMode(LargeTitleMode::never);
    settle();
    EXPECT_EQ(list.systemInset().top, 20 + NavigationBar::rowHeight);
    page->navigationItem().setLargeTitleMode(LargeTitleMode::always);
    settle();
    EXPECT_EQ(list.systemInset().top, 20 + full);

    // Any list that does not fit can scroll far enough to collapse the title, or its last row could not stay visible.
    for (auto [height, way] : {std::pair{600.0, 52.0}, {500.0, 0.0}}) {
        list.setContentSize({375, height});
        settle();
        for (int notch = 0; notch < 3; ++notch) Window::scrollWheel({100, 400}, {0, -40});
        MainQueue::runFor(1);
        EXPECT_EQ(list.contentOffset().y, top + way);
        EXPECT_EQ(bar.bounds().height, full - way);
    }

    stack->setNavigationBarHidden(true, false);
    list.setContentSize({375, 660});
    settle();
    EXPECT_EQ(list.offsetRange().height, 660 + 20 - 667);
}

// Another page is pushed while the wheel still scrolls the list.
TEST_F(NavigationTest, APageKeepsItsOffsetDuringAPushAndPop) {
    auto page = make<ListPage>("page", record);
    page->setTitle("Listen Now");
    stack->navigationBar().setPrefersLargeTitles(true);
    show({page});
    ScrollView& list = *page->list;
    const double top = list.contentOffset().y;
    for (auto [height, way] : {std::pair{2000.0, 52.0}, {2000.0, 80.0}, {2000.0, 700.0}, {560.0, 52.0}}) {
        list.setContentSize({375, height});
        list.setContentOffset({0, top});
        settle();
        Window::scrollWheel({100, 400}, {0, -way});
        stack->push(this->page("second"), true);
        MainQueue::runFor(1);
        stack->pop(true);
        MainQueue::runFor(1);
        EXPECT_EQ(list.contentOffset().y, top + way);
    }
}

// The page changes the alpha of its title view during the transition.
TEST_F(NavigationTest, TheBarsContentFadesInDuringAPush) {
    auto first = page("first"), second = page("second");
    auto title = make<View>();
    second->navigationItem().setTitleView(title);
    show({first});
    stack->push(second, true);
    title->setAlpha(0.5);
    MainQueue::runFor(0.1);
    EXPECT_EQ(title->layer().shown("opacity"), AnimatedValue(0.0));
    MainQueue::runFor(NavigationController::transitionDuration);
    EXPECT_EQ(title->layer().shown("opacity"), AnimatedValue(0.5));
}

// A background that stays in place would cover the image at the top of the other page during the transition.
TEST_F(NavigationTest, TheBarsBackgroundMovesWithTheOnlyPageThatHasOne) {
    class PicturePage : public ViewController {
    public:
        void viewWillAppear(bool) override { setGlass(0); }
        void viewWillDisappear(bool) override { setGlass(1); }

    private:
        void setGlass(double opacity) {
            auto change = [this, opacity] { navigationController()->navigationBar().setBackgroundOpacity(opacity); };
            transitionCoordinator() ? transitionCoordinator()->animateAlongside(change) : change();
        }
    };
    auto picture = make<PicturePage>();
    show({picture});
    Layer& glass = stack->navigationBar().background().layer();
    auto expectGlass = [&](double opacity, double place) {
        EXPECT_EQ(glass.shown("opacity"), AnimatedValue(opacity));
        EXPECT_EQ(glass.shown("transform"), AnimatedValue(Transform::translation(place, 0)));
    };
    stack->push(make<ViewController>(), true);
    expectGlass(1, stack->view().bounds().width);
    MainQueue::runFor(NavigationController::transitionDuration);
    expectGlass(1, 0);

    stack->pop(true);
    expectGlass(1, 0);
    MainQueue::runFor(NavigationController::transitionDuration);
    expectGlass(0, 0);
}

TEST_F(NavigationTest, AHiddenBarHasNoContentToFadeOut) {
    struct PageWithoutBar : ViewController {
        void viewWillDisappear(bool animated) override {
            navigationController()->setNavigationBarHidden(false, animated);
        }
    };
    size_t viewsWithPicture = 0;
    for (bool isHidden : {false, true}) {
        auto stack = make<NavigationController>();
        stack->setViewControllers({make<PageWithoutBar>()});
        stack->setNavigationBarHidden(isHidden, false);
        window->setRootViewController(stack);
        settle();
        stack->push(page("second"), true);
        size_t views = stack->navigationBar().subviews().size();
        EXPECT_TRUE(!isHidden || views == viewsWithPicture - 1);
        viewsWithPicture = views;
        MainQueue::runFor(1);
    }
}

TEST_F(NavigationTest, ATapTogglesTheBarsBeforeItCallsOtherTargets) {
    auto first = page("first");
    show({first});
    bool wasHidden = false;
    stack->barHideOnTapGestureRecognizer().addTarget(
        first, [&](GestureRecognizer&) { wasHidden = stack->isNavigationBarHidden(); });
    tap(Point{100, 300});
    EXPECT_FALSE(stack->isNavigationBarHidden());
    stack->setHidesBarsOnTap(true);
    tap(Point{100, 300});
    EXPECT_TRUE(wasHidden);
    settle();
    EXPECT_EQ(first->view().safeAreaInsets().top, 20);
    tap(Point{100, 300});
    settle();
    EXPECT_EQ(first->view().safeAreaInsets().top, 64);
}

}  // namespace ui
