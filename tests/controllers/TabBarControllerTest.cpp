/*
 * Checks which tab is selected, which pages get loaded and which calls they receive as tabs are
 * chosen by index, by page or by tap, replaced, or covered by a transient page. The fixture shows
 * two titled tabs in the window; a third page without a title serves as an outsider. Several tests
 * change the tabs from within a callback or in the middle of an animation, where the controller
 * has to end up with one consistent page.
 */
#include "platform/controllers/TabBarController.h"

#include "platform/controllers/NavigationController.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

class TabBarControllerTest : public PageTest {
protected:
    // Each entry holds the index at the time of the call, which shows that shouldSelect() runs
    // before the selection changes and didSelect() after it. The title is dereferenced, so the
    // pages of tapped tabs need one.
    class Delegate : public Object, public virtual TabBarControllerDelegate {
    public:
        bool shouldSelect(TabBarController& tabs, ViewController& page) override {
            calls.push_back("should " + std::to_string(tabs.selectedIndex()) + " to " + *page.title());
            return allows;
        }
        void didSelect(TabBarController& tabs, ViewController& page) override {
            calls.push_back("did " + std::to_string(tabs.selectedIndex()));
        }

        Record calls;
        bool allows = true;
    };

    TabBarControllerTest() {
        for (auto& page : {first, second}) page->setTitle("tab");
        tabs->setViewControllers({first, second});
        window->setRootViewController(tabs);
        settle();
    }

    void tapTab(int index) {
        // Assumes two tabs of 120 in the middle of the bar. In a window 375 wide they start at
        // (375 - 240) / 2 = 67.5, so the tap for index 1 lands at 67.5 + 1.5 * 120 = 247.5.
        double width = 120, start = (window->bounds().width - 2 * width) / 2;
        tap(Point{start + (index + 0.5) * width, window->bounds().height - 20});
    }

    const Ref<RecordedPage> first = page("first"), second = page("second"), passing = page("passing");
    const Ref<TabBarController> tabs = make<TabBarController>();
};

TEST_F(TabBarControllerTest, OnlyTheSelectedTabIsLoaded) {
    EXPECT_EQ(told(), (Record{"first load", "first first traits", "first will-appear", "first did-appear"}));
    tabs->setSelectedIndex(1);
    EXPECT_EQ(told(), (Record{"first will-disappear", "second load", "second first traits", "second will-appear",
                              "first did-disappear", "second did-appear"}));
    EXPECT_EQ(second->view().safeAreaInsets().bottom, TabBar::height);
    // Indexes out of range, the transient index without a transient page, null and a page that is
    // no tab must all be ignored, without a single callback.
    for (int index : {-1, 2, TabBarController::transientIndex}) tabs->setSelectedIndex(index);
    tabs->setSelectedViewController(nullptr);
    tabs->setSelectedViewController(passing.get());
    EXPECT_EQ(tabs->selectedIndex(), 1);
    EXPECT_EQ(told(), Record{});
}

TEST_F(TabBarControllerTest, APageMaySelectAnotherTabInViewDidLoad) {
    tabs->setViewControllers({first, second, passing});
    passing->onLoad = [&] { tabs->setSelectedIndex(1); };
    told();
    tabs->setSelectedIndex(2);
    // The page is dropped right after its load: it gets neither traits nor an appearance, and the
    // switch goes on to the second tab.
    EXPECT_EQ(told(), (Record{"first will-disappear", "passing load", "first did-disappear", "second load",
                              "second first traits", "second will-appear", "second did-appear"}));
    EXPECT_EQ(tabs->selectedIndex(), 1);
    EXPECT_EQ(passing->view().superview(), nullptr);

    auto last = page("last");
    // This goes further: the page being loaded removes itself from the tabs.
    last->onLoad = [&] { tabs->setViewControllers({first}); };
    tabs->setViewControllers({last});
    EXPECT_EQ(last->view().superview(), nullptr);
    EXPECT_TRUE(first->isAppeared());
}

TEST_F(TabBarControllerTest, SelectingATabFinishesAPush) {
    auto stack = make<NavigationController>();
    auto root = page("root"), pushed = page("pushed");
    stack->setViewControllers({root});
    tabs->setViewControllers({stack, second});
    stack->push(pushed, true);
    told();
    tabs->setSelectedIndex(1);
    // The push is still under way, so its two outstanding calls must come first. Otherwise pushed
    // would disappear without ever having appeared.
    EXPECT_EQ(told(),
              (Record{"root did-disappear", "pushed did-appear", "pushed will-disappear", "second load",
                      "second first traits", "second will-appear", "pushed did-disappear", "second did-appear"}));
}

TEST_F(TabBarControllerTest, OnlyTapsCallTheDelegate) {
    auto delegate = make<Delegate>();
    tabs->setDelegate(delegate);
    tabs->setSelectedIndex(1);
    EXPECT_EQ(delegate->calls, Record{});
    // Tapping the tab that is already selected asks and tells the delegate too, with index 1 both
    // times.
    tapTab(1);
    tapTab(0);
    EXPECT_EQ(delegate->calls, (Record{"should 1 to tab", "did 1", "should 1 to tab", "did 0"}));
    delegate->allows = false;
    tapTab(1);
    EXPECT_EQ(tabs->selectedIndex(), 0);
}

TEST_F(TabBarControllerTest, ATransientPageCoversTheTabs) {
    struct Way {
        const char* name;
        std::function<void()> out;
        int index;
    };
    // The index is the tab expected afterwards. Clearing the page or taking it away returns to tab
    // 0, which was selected before; the other ways name their tab.
    const Way ways[] = {
        {"cleared", [&] { tabs->setTransientViewController({}, true); }, 0},
        {"index", [&] { tabs->setSelectedIndex(0); }, 0},
        {"controller", [&] { tabs->setSelectedViewController(second.get()); }, 1},
        {"tap", [&] { tapTab(0); }, 0},
        {"taken away", [&] { passing->removeFromParent(); }, 0},
    };
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        tabs->setTransientViewController(passing, true);
        EXPECT_EQ(tabs->selectedIndex(), TabBarController::transientIndex);
        EXPECT_EQ(tabs->selectedViewController(), passing.get());
        EXPECT_EQ(passing->tabBarController(), tabs.get());
        EXPECT_TRUE(passing->isAppeared());
        EXPECT_FALSE(first->isAppeared());
        MainQueue::runFor(1);

        way.out();
        // The queue has not run since, so the transient page must be detached at once, even when
        // its removal is animated.
        EXPECT_EQ(tabs->selectedIndex(), way.index);
        EXPECT_TRUE(tabs->selectedViewController()->isAppeared());
        EXPECT_EQ(passing->parent(), nullptr);
        EXPECT_EQ(passing->view().superview(), nullptr);
        // One of the ways ends on tab 1, and the next pass expects to start from tab 0.
        tabs->setSelectedIndex(0);
    }
}

TEST_F(TabBarControllerTest, NewTabsKeepTheSelectedPage) {
    tabs->setSelectedIndex(1);
    tabs->setViewControllers({passing, first, second});
    // The selection follows the page, not the index: second moves from 1 to 2. When it is no
    // longer among the tabs, the first tab is selected instead.
    EXPECT_EQ(tabs->selectedIndex(), 2);
    tabs->setViewControllers({first, passing});
    EXPECT_EQ(tabs->selectedViewController(), first.get());
    EXPECT_EQ(second->parent(), nullptr);
    EXPECT_FALSE(passing->isViewLoaded());
}

TEST_F(TabBarControllerTest, RemovedPagesAreFreed) {
    auto tab = page("tab"), transient = page("transient");
    Weak<ViewController> formerTab = tab, formerTransient = transient;
    tabs->setViewControllers({tab});
    tabs->setTransientViewController(transient, true);
    tabs->setViewControllers({first});
    tabs->setSelectedIndex(0);
    // Drops the last references of the test, so anything still alive after the queue has run is
    // held by the controller or an unfinished animation.
    tab = transient = nullptr;
    MainQueue::runFor(1);
    EXPECT_EQ(formerTab.lock(), nullptr);
    EXPECT_EQ(formerTransient.lock(), nullptr);
}

TEST_F(TabBarControllerTest, AStackSharesItsTabWithItsPages) {
    auto stack = make<NavigationController>();
    auto root = page("root"), pushed = page("pushed");
    auto item = make<TabBarItem>("Search", nullptr, 8);
    root->setTabBarItem(item);
    stack->setViewControllers({root, pushed});
    EXPECT_EQ(stack->tabBarItem(), item);
    EXPECT_EQ(pushed->tabBarItem(), item);
    root->setTabBarItem({});
    pushed->tabBarItem()->setBadgeValue("3");
    EXPECT_EQ(stack->tabBarItem()->badgeValue(), "3");
    // The former item had tag 8. A tag of 0 shows that clearing it gives the pages a new item,
    // which they share again, as the badge proves.
    EXPECT_EQ(root->tabBarItem()->tag(), 0);
}

}  // namespace ui
