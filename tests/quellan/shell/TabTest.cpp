/*
 * Drives the tab bar with taps and with tab-change actions, and checks which tab is selected,
 * which pages it displays and which tab is remembered. The fixture calls start() when it is made,
 * so a test begins with a running app. Requests go through go() or open() from a tab's own
 * controller, and results are read from the selected index, from shown() and from the stored tab
 * identifier. That identifier is read through a new DebugSettings object at every check, so it is
 * state outside the fixture that a test has to set before relying on it.
 */
#include "kit/actions/ClosureAction.h"
#include "kit/actions/SearchAction.h"
#include "kit/actions/TabChangeAction.h"
#include "platform/lists/ScrollView.h"
#include "quellan/flow/DebugSettings.h"
#include "quellan/search/SearchViewController.h"
#include "quellan/shell/TabChangeDelegate.h"
#include "tests/quellan/shell/FlowTest.h"

namespace quellan {
namespace {

class TabTest : public FlowTest {
protected:
    TabTest() { start(); }

    void tapTab(int index) {
        ui::Rect bar = tabs->tabBar().bounds();
        // Aims at the middle of one of four equally wide tabs: on a bar 400 wide, index 2 gives
        // 400 * 2.5 / 4 = 250. The divisor has to match the number of tabs in the bar.
        tap(convertPoint({bar.width * (index + 0.5) / 4, ui::TabBar::height / 2}, &tabs->tabBar(), nullptr));
        ui::MainQueue::runFor(1);
    }

    // Changes to a tab and opens page A there.
    void change(NavigationTab tab) {
        auto open = make<FlowAction>(FlowPage::createStation);
        open->setPageData(std::string("A"));
        auto change = make<TabChangeAction>();
        change->navigationTab = tab;
        change->actions = {open};
        // The change is sent from whichever tab is selected at this moment, so select the starting
        // tab before calling this.
        go(*tabs->selectedViewController(), change);
    }

    static std::string recorded() {
        auto tab = DebugSettings().mostRecentTabIdentifier();
        return tab ? std::string(rawValue(*tab)) : "none";
    }
};

TEST_F(TabTest, ActionsArePerformedInTheRequestedTab) {
    struct Case {
        Tab from;
        NavigationTab request;
        int selected;
        std::string shown, recorded;
    };
    // A leading "." in the expected pages is the first page of the tab. The transient case expects
    // "A" alone, because its page is not pushed onto a tab's stack.
    for (const Case& each : std::vector<Case>{
             {listenNow, NavigationTab::browse, browse, ". A", "browse"},
             {listenNow, NavigationTab::library, library, ". A", "library"},
             {browse, NavigationTab::current, browse, ". A", "browse"},
             {search, NavigationTab::browseFromSearch, browse, ". A", "browse"},
             {browse, NavigationTab::browseFromSearch, browse, ". A", "search"},  // the tab is not recorded
             {listenNow, NavigationTab::transient, ui::TabBarController::transientIndex, "A", "search"}}) {
        SCOPED_TRACE(testing::Message() << each.from << " to " << int(each.request));
        // A new start for each case drops the pages that the case before has opened.
        start();
        // The stored tab is set to "search" first, so a case that expects "search" at the end
        // shows that nothing was written. Setting the selected index directly does not write it
        // either.
        recordSelectedTab(NavigationTab::search);
        tabs->setSelectedIndex(each.from);
        settle();
        change(each.request);
        EXPECT_EQ(tabs->selectedIndex(), each.selected);
        EXPECT_EQ(shown(), each.shown);
        EXPECT_EQ(recorded(), each.recorded);
    }
}

TEST_F(TabTest, ActionsArePerformedInTabsOfTheHost) {
    auto pages = tabs->viewControllers();
    for (const char* title : {"Clubs", "Events"}) {
        auto container = makeNavigationContainer(RootFlowController::shared()->services());
        container->push(RecordingHost::page(title), false);
        // Both containers carry the transient identifier. A request for that tab therefore finds
        // the first of them, "Clubs", instead of covering the tabs with a page.
        container->setTabBarItem(make<ui::TabBarItem>(title, nullptr, intValue(NavigationTab::transient)));
        pages.push_back(container);
    }
    tabs->setViewControllers(pages);
    change(NavigationTab::transient);
    EXPECT_EQ(shown(), "Clubs A");
    // The four own tabs have indices 0 to 3, so "Clubs" is 4 and "Events" is 5. The request for
    // the current tab has to go by the selected index, as the identifier is the same for both.
    tabs->setSelectedIndex(5);
    change(NavigationTab::current);
    EXPECT_EQ(shown(), "Events A");
}

TEST_F(TabTest, ATapOnTheSelectedTabReturnsToItsFirstPage) {
    for (Tab tab : {listenNow, library}) {
        tapTab(tab);
        open(*tabs->selectedViewController(), "A");
        EXPECT_EQ(shown(), ". A");
        tapTab(browse);
        // This tap comes from another tab, so it only switches back and keeps page A. The next one
        // hits the tab that is already selected and pops to the first page.
        tapTab(tab);
        EXPECT_EQ(shown(), ". A");
        tapTab(tab);
        EXPECT_EQ(shown(), ".");
    }
    EXPECT_EQ(recorded(), "library");
}

// The search tab still shows a result of an earlier search in the library.
TEST_F(TabTest, ATermFromAnotherTabIsSearchedForInTheStore) {
    tapTab(search);
    auto page = ui::as<SearchViewController>(stack(search).topViewController());
    ASSERT_TRUE(page);
    page->baseSearchContainer()->searchHeaderView().setSource(SearchSource::library);
    open(*page, "A");
    tapTab(browse);
    auto term = make<SearchAction>();
    term->term = "Reed & Half Moon";
    auto change = make<TabChangeAction>();
    change->navigationTab = NavigationTab::search;
    // The actions run in order: the search page has to be in front before the term is handed to
    // it.
    change->actions = {make<FlowAction>(FlowPage::search), term};
    go(stack(browse), change);
    EXPECT_EQ(tabs->selectedIndex(), search);
    // The last request is a store search although the header was set to the library, and the term
    // arrives with its ampersand unescaped.
    EXPECT_EQ(store->asked.back(), "searchPodcasts Reed & Half Moon");
}

TEST_F(TabTest, TapsOnTabsAreRecorded) {
    auto recorder = make<InMemoryMetricsRecorder>();
    // The recorder is attached after the app has started, so the first event it holds comes from
    // the tap below.
    app->setDebugMetricsRecorder(recorder);
    tapTab(browse);
    ASSERT_FALSE(recorder->events().empty());
    const MetricsFields& click = recorder->events().front();
    EXPECT_EQ(click.at("eventType"), ui::Value("click"));
    EXPECT_EQ(click.at("pageContext"), ui::Value("browse"));
}

// A transient page, such as an error, covers the tabs until another tab is selected.
TEST_F(TabTest, ATransientPageClosesWhenATabIsSelected) {
    // Although it is opened from the stack of the browse tab, the page goes to the transient index
    // and not onto that stack.
    open(stack(browse), "A", FlowPresentationContext::reuseTab);
    EXPECT_EQ(tabs->selectedIndex(), ui::TabBarController::transientIndex);
    tapTab(search);
    EXPECT_EQ(tabs->selectedIndex(), search);
}

}  // namespace
}  // namespace quellan
