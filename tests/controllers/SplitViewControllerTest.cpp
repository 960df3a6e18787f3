/*
 * Checks how a split controller folds two columns into one and unfolds them, and when its pages
 * learn of it. Resizing the window drives each change; the fixture's controller acts as its own
 * delegate and moves pages between its two navigation stacks. Its notes and those of the pages
 * share one record, which shows that pages move before they get new traits or appear. The last
 * test uses a plain split controller whose columns are replaced while a page loads.
 */
#include "platform/controllers/SplitViewController.h"

#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TabBarController.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

class SplitViewControllerTest : public PageTest {
protected:
    // Moves the pages of the second stack to the first one when the columns collapse, as the app's library does.
    class Folding : public Recorded<SplitViewController>, public virtual SplitViewControllerDelegate {
    public:
        using Recorded::Recorded;

        // Replaces the recording version, so the record never contains "split load".
        void viewDidLoad() override { setDelegate(this); }
        bool collapse(SplitViewController& split, ViewController& secondary, ViewController& primary) override {
            // The controller must already count as collapsed when it asks its delegate, so that
            // code called from here sees the new state. separate() checks the opposite.
            note(isCollapsed() ? "collapse" : "collapse too early");
            auto pages = primaryStack->viewControllers(), moved = secondaryStack->viewControllers();
            // The second stack gives up its pages before the first one takes them, so that no page
            // is in two stacks at once. {library} and {detail} become {library, detail} and an
            // empty stack.
            secondaryStack->setViewControllers({});
            pages.insert(pages.end(), moved.begin(), moved.end());
            primaryStack->setViewControllers(pages);
            return true;
        }
        Ref<ViewController> separate(SplitViewController& split, ViewController& primary) override {
            note(isCollapsed() ? "separate too early" : "separate");
            // Everything above the root page goes back in its former order: of {library, detail},
            // library stays and detail is pushed to the second stack, which is returned as the
            // second column.
            for (const auto& page : primaryStack->popToRoot(false)) secondaryStack->push(page, false);
            return secondaryStack;
        }
        void viewWillTransition(Size size, TransitionCoordinator& coordinator) override {
            SplitViewController::viewWillTransition(size, coordinator);
            note("will be resized");
            coordinator.animateAlongside([this] { note(isCollapsed() ? "alongside, folded" : "alongside, unfolded"); });
        }

        const Ref<NavigationController> primaryStack = make<NavigationController>();
        const Ref<NavigationController> secondaryStack = make<NavigationController>();
    };

    SplitViewControllerTest() {
        // Idiom and screen size are set before the split controller is made, so each test starts
        // with room for two columns.
        Device::current().setIdiom(InterfaceIdiom::tablet);
        Screen::main().setBounds({0, 0, 1024, 768});
        split = make<Folding>("split", record);
        split->setViewControllers({split->primaryStack, split->secondaryStack});
        split->primaryStack->setViewControllers({library});
        split->secondaryStack->setViewControllers({detail});
    }

    // Records its width in viewWillAppear(), which must be the final one.
    class Detail : public RecordedPage {
    public:
        using RecordedPage::RecordedPage;

        void viewWillAppear(bool animated) override {
            // The width reveals a page that appears before its column has its final size: 500 is
            // expected when folded and 704 beside the first column.
            note("will-appear at " + std::to_string(int(view().bounds().width)));
        }
    };

    const Ref<RecordedPage> library = page("library"), detail = make<Detail>("detail", record);
    Ref<Folding> split;
};

TEST_F(SplitViewControllerTest, ColumnsCollapseBeforePagesGetNewTraits) {
    EXPECT_FALSE(split->isCollapsed());
    window->setRootViewController(split);
    EXPECT_EQ(library->view().bounds().width, SplitViewController::primaryWidth);
    // The first column is compact even in a wide window, while the second one is regular.
    EXPECT_EQ(library->traitCollection().horizontalSizeClass, SizeClass::compact);
    EXPECT_EQ(detail->view().bounds().width, 1024 - SplitViewController::primaryWidth);
    EXPECT_EQ(detail->traitCollection().horizontalSizeClass, SizeClass::regular);
    EXPECT_TRUE(library->isAppeared() && detail->isAppeared());
    told();

    window->setFrame({0, 0, 500, 768});
    // The columns fold first. Then detail leaves its column, gets its compact traits and appears
    // at the full 500 on top of library, which therefore disappears.
    EXPECT_EQ(told(),
              (Record{"split will be resized", "split collapse", "detail will-disappear", "detail did-disappear",
                      "detail traits", "library will-disappear", "detail will-appear at 500", "library did-disappear",
                      "detail did-appear", "split traits", "split alongside, folded"}));
    settle();
    EXPECT_EQ(detail->view().bounds().width, 500);
    EXPECT_EQ(split->secondaryStack->view().superview(), nullptr);

    window->setFrame({0, 0, 1024, 768});
    settle();
    // On the way back detail gets its regular traits before it appears at 1024 - 320 = 704, and
    // library can be seen again.
    EXPECT_EQ(told(), (Record{"split will be resized", "split separate", "detail will-disappear", "library will-appear",
                              "detail did-disappear", "library did-appear", "split traits", "detail traits",
                              "detail will-appear at 704", "split alongside, unfolded", "detail did-appear"}));
    EXPECT_EQ(detail->navigationController(), split->secondaryStack.get());
}

TEST_F(SplitViewControllerTest, ColumnsCollapseBeforeTheyFirstAppear) {
    window->setFrame({0, 0, 500, 768});
    window->setRootViewController(split);
    EXPECT_EQ(told(),
              (Record{"split collapse", "split first traits", "split will-appear", "detail load", "detail first traits",
                      "detail will-appear at 500", "split did-appear", "detail did-appear"}));
    // Folding comes before the first appearance, so library is covered by detail from the start
    // and its view is never needed.
    EXPECT_FALSE(library->isViewLoaded());
}

// The window is resized while another tab is selected.
TEST_F(SplitViewControllerTest, ColumnsCollapseAndExpandWhenTheyReappear) {
    auto tabs = make<TabBarController>();
    tabs->setViewControllers({split, page("other")});
    window->setRootViewController(tabs);
    // The passes depend on each other: the first one folds the columns at 500, and the second one
    // needs them folded to see them separate at 1024.
    for (double width : {500.0, 1024.0}) {
        tabs->setSelectedIndex(1);
        window->setFrame({0, 0, width, 768});
        told();
        tabs->setSelectedIndex(0);
        settle();
        // The resize itself was dropped by told() above. Coming back to the tab must catch up with
        // it before the pages in the columns appear.
        EXPECT_EQ(told()[1], width < 600 ? "split collapse" : "split separate");
        EXPECT_EQ(detail->navigationController(), width < 600 ? split->primaryStack : split->secondaryStack);
        EXPECT_TRUE(detail->isAppeared());
        EXPECT_EQ(library->isAppeared(), width > 600);
    }
}

TEST_F(SplitViewControllerTest, APageMayChangeTheColumnsInViewDidLoad) {
    struct Case {
        const char* name;
        double width;
        std::vector<Ref<ViewController>> columns;
    };
    auto other = page("other");
    for (const Case& each : {Case{"wide", 1024, {other}}, Case{"narrow", 500, {other}},
                             Case{"wide and empty", 1024, {}}, Case{"narrow and empty", 500, {}}}) {
        SCOPED_TRACE(each.name);
        window->setFrame({0, 0, each.width, 768});
        auto columns = make<SplitViewController>();
        auto menu = page("menu");
        // The controller is in the middle of loading menu when its columns change. It must not go
        // on to show menu, whether other remains or no column at all.
        menu->onLoad = [&] { columns->setViewControllers(each.columns); };
        columns->setViewControllers({menu, other});
        window->setRootViewController(columns);
        settle();
        EXPECT_EQ(menu->view().superview(), nullptr);
        EXPECT_FALSE(menu->isAppeared());
        EXPECT_EQ(other->isAppeared(), !each.columns.empty());
        // The page other is used again by the next case, so it is first taken out of the window
        // and then out of its columns.
        window->setRootViewController({});
        columns->setViewControllers({});
    }
}

}  // namespace ui
