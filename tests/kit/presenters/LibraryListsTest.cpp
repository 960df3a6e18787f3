/*
 * Tests the lists of the library: the menu, the stations below it, the recently updated shows and
 * the list of shows with its sort orders. The menu and the stations have separate views but share
 * one highlight, which the menu passes on through its delegate. Edits change a list at once and go
 * to the library as requests, which the tests resolve by hand, the newest one unless an index is
 * given. Change reports that come from a list's own edits must not reload it. The chosen order of
 * the shows is kept in UserDefaults, so a later presenter finds it.
 */
#include "kit/actions/ClosureAction.h"
#include "kit/actions/DialogActions.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/Page.h"
#include "kit/models/StationDetail.h"
#include "kit/presenters/RecentlyUpdatedPresenter.h"
#include "kit/presenters/ShowsPresenter.h"
#include "kit/presenters/StationActionsPresenter.h"
#include "platform/base/UserDefaults.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

using Actions = std::vector<Ref<Action>>;
using Stations = std::vector<Ref<StationDetail>>;
using Shows = std::vector<Ref<LibraryShowLockup>>;

class LibraryListsTest : public PresenterTest {
protected:
    // Starts with empty defaults, so that an order stored by one test does not reach the next.
    LibraryListsTest() { ui::UserDefaults::setStandard(make<ui::UserDefaults>()); }

    // Gives the actions the context showDetail, which makes them open a page beside the menu. Only
    // such rows can take the highlight.
    static Actions menu(const std::vector<FlowPage>& pages) {
        Actions actions;
        for (FlowPage page : pages) {
            auto action = make<FlowAction>(page);
            action->presentationContext = FlowPresentationContext::showDetail;
            actions.push_back(action);
        }
        return actions;
    }
    // The uuid, the title and the last part of the URL are the same letter, so a station can be
    // recognised again after a reload that creates new objects.
    static Stations stations(std::string_view names) {
        Stations stations;
        for (char name : names) {
            auto station = make<StationDetail>();
            station->uuid = station->title = name;
            station->url = url("app:/" + station->uuid);
            stations.push_back(station);
        }
        return stations;
    }
    static Shows shows(std::string_view names) {
        Shows shows;
        for (char name : names) {
            shows.push_back(make<LibraryShowLockup>());
            shows.back()->podcastUuid = name;
            shows.back()->clickAction = make<Action>();
        }
        return shows;
    }

    // Loads the presenter and resolves its request with this result.
    template <class Answer>
    void load(LoadingCycle& presenter, Answer answer) {
        presenter.viewDidLoad();
        library->answer(std::move(answer));
        callsAfterTurn();
    }
};

TEST_F(LibraryListsTest, TheRowOfThePageBesideTheListsIsHighlighted) {
    auto stationsView = make<RecordingPresenterView>();
    auto list = make<StationActionsPresenter>(library);
    list->setView(stationsView);
    load(*list, stations("AB"));
    stationsView->takeCalls();
    auto menu = present<LibraryMenuPresenter>(library);
    menu->setActionsChangedDelegate(list);
    // The local variable menu hides the function of the same name, so the call needs the class
    // name.
    load(*menu, LibraryListsTest::menu({FlowPage::shows, FlowPage::allEpisodes}));

    // A collapsed menu does not show the highlight and lets the row be deselected, but it
    // remembers the page. Once expanded, the row is highlighted without another tap.
    menu->didSelectItem({0, 1});  // while the menu is collapsed
    EXPECT_FALSE(menu->isSelected({0, 1}));
    EXPECT_TRUE(menu->shouldDeselectItem({0, 1}));
    // The two presenters have different types, so the list has to name their common base.
    for (auto presenter : std::initializer_list<Ref<ActionListPresenter>>{menu, list}) presenter->setCollapsed(false);
    EXPECT_TRUE(menu->isSelected({0, 1}));
    EXPECT_FALSE(menu->shouldDeselectItem({0, 1}));
    EXPECT_EQ(view->takeCalls(), (Calls{"perform FlowAction", "reloadData"}));

    menu->didSelectItem({0, 1});  // the highlighted row again
    EXPECT_EQ(view->takeCalls(), Calls{"perform FlowAction"});
    // Station B takes the highlight from the menu. The menu's own view must reload to show this,
    // although the tap happened in the other list.
    list->didSelectItem({0, 1});
    EXPECT_EQ(view->takeCalls(), Calls{"reloadData"});
    EXPECT_FALSE(menu->isSelected({0, 1}));

    list->refresh();
    // The stations come back in reverse order. The highlight belongs to station B and not to row
    // 1, so it moves to row 0 with it.
    library->answer(stations("BA"));
    callsAfterTurn();
    EXPECT_TRUE(list->isSelected({0, 0}));
    EXPECT_FALSE(list->isSelected({0, 1}));

    // The page was opened without a tap in either list. The menu finds its row by the page, and
    // the station loses the highlight.
    menu->didOpenDetailPage(FlowPage::shows);
    EXPECT_TRUE(menu->isSelected({0, 0}));
    EXPECT_FALSE(list->isSelected({0, 0}));
}

TEST_F(LibraryListsTest, ARowThatOpensNoPageBesideTheMenuDoesNotMoveTheHighlight) {
    auto account = make<FlowAction>(FlowPage::account);
    account->presentationContext = FlowPresentationContext::automatic;
    auto menu = present<LibraryMenuPresenter>(library);
    load(*menu, Actions{LibraryListsTest::menu({FlowPage::shows})[0], account, make<ClosureAction>()});
    menu->setCollapsed(false);
    // Row 0 takes the highlight and the other two must leave it there. For rows 1 and 2 the last
    // call is a reload, so that the view shows the old highlight again after the tap.
    for (int row : {0, 1, 2}) {
        view->takeCalls();
        menu->didSelectItem({0, row});
        EXPECT_TRUE(menu->isSelected({0, 0}));
        EXPECT_FALSE(menu->isSelected({0, 1}) || menu->isSelected({0, 2}));
        EXPECT_EQ(view->takeCalls().back(), row == 0 ? "perform FlowAction" : "reloadData");
    }
}

TEST_F(LibraryListsTest, OnlyOneRowOfPagesWithoutUrlIsHighlighted) {
    for (FlowPage page : {FlowPage::viewController, FlowPage::podcast, FlowPage::page}) {
        // Makes two actions for the same kind of page without a URL. Each call creates new
        // objects, so after the refresh only the titles tell which row was highlighted before.
        auto ownPages = [page] {
            auto actions = LibraryListsTest::menu({page, page});
            for (const auto& action : actions) ui::as<FlowAction>(action)->setPageData(make<Page>());
            actions[0]->title = "Notes";
            actions[1]->title = "Friends";
            return actions;
        };
        auto menu = present<LibraryMenuPresenter>(library);
        load(*menu, ownPages());
        menu->setCollapsed(false);
        menu->didSelectItem({0, 1});
        menu->refresh();
        library->answer(ownPages());
        callsAfterTurn();
        EXPECT_FALSE(menu->isSelected({0, 0})) << name(page);
        EXPECT_TRUE(menu->isSelected({0, 1})) << name(page);
    }
}

TEST_F(LibraryListsTest, TheMenuIsSavedInItsNewOrder) {
    auto list = make<StationActionsPresenter>(library);
    auto stationsView = make<RecordingPresenterView>();
    list->setView(stationsView);
    load(*list, stations("A"));
    auto menu = present<LibraryMenuPresenter>(library);
    menu->setActionsChangedDelegate(list);
    load(*menu, LibraryListsTest::menu({FlowPage::shows, FlowPage::allEpisodes}));
    // Both lists are in edit mode. The stations must therefore put off the reload that follows a
    // change of the menu, and no second "stations" is among the requests until their editing ends.
    for (auto presenter : std::initializer_list<Ref<ActionListPresenter>>{menu, list}) presenter->setEditing(true);
    EXPECT_FALSE(menu->canSelectItem({0, 0}));
    menu->performUIDrivenChanges([&] { menu->moveItem({0, 0}, {0, 1}); });
    library->answer(Done());
    callsAfterTurn();
    EXPECT_EQ(library->asked, (Calls{"stations", "menu", "setMenu"}));
    EXPECT_EQ(ui::as<FlowAction>(menu->model({0, 1}))->page, FlowPage::shows);
    list->setEditing(false);
    EXPECT_EQ(library->asked.back(), "stations");  // the reload was postponed until the end of editing
}

TEST_F(LibraryListsTest, StationsCanBeMovedDeletedAndCreated) {
    auto list = present<StationActionsPresenter>(library);
    load(*list, stations("AB"));
    EXPECT_EQ(list->indexPathForInsertCell(), std::nullopt);
    list->setEditing(true);
    // The cell for a new station exists in edit mode only, in the row after the last station: two
    // stations put it at row 2. There the rules are reversed, as this cell can be selected but not
    // moved or deleted, while stations cannot be selected.
    ui::IndexPath insertCell{0, 2};
    EXPECT_EQ(list->indexPathForInsertCell(), insertCell);
    EXPECT_TRUE(list->canSelectItem(insertCell));
    EXPECT_FALSE(list->canSelectItem({0, 0}));
    EXPECT_FALSE(list->canMoveItem(insertCell) || list->canDeleteItem(insertCell));
    list->moveItem({0, 0}, {0, 1});
    // After the move the order is BA, so row 0 is B.
    list->deleteItem({0, 0});
    EXPECT_EQ(library->asked, (Calls{"stations", "moveStation A to 1", "deleteStation B"}));

    // One station is left, so the cell for a new one is now at row 1.
    list->didSelectItem({0, 1});
    auto question = ui::as<TextFieldAction>(view->lastAction);
    ASSERT_TRUE(question);
    view->takeCalls();
    // A name that is empty or consists of spaces creates nothing, so three answers lead to one
    // action. Spaces around a name are removed.
    for (const char* name : {"", "  ", " Evening "}) question->okClosure(name);
    EXPECT_EQ(view->takeCalls(), Calls{"perform FlowAction"});
    auto creation = ui::as<FlowAction>(view->lastAction);
    EXPECT_EQ(creation->page, FlowPage::createStation);
    EXPECT_EQ(creation->pageText(), "Evening");

    for (int i = 0; i < 2; ++i) {
        library->reportChange(LibraryChange::stations);  // caused by the edits above
        // Requests 1 and 2 are the move and the deletion. Each has its change report, and the
        // count of 3 shows that neither report caused a load.
        library->answer(Done(), i + 1);
    }
    callsAfterTurn();
    EXPECT_EQ(library->asked.size(), 3u);
    library->reportChange(LibraryChange::stations);  // caused by the new station, which is shown while editing
    EXPECT_EQ(library->asked.back(), "stations");
    library->answer(stations("AE"));
    callsAfterTurn();
    // Stations A and E and the cell for a new one.
    EXPECT_EQ(list->numberOfRows(0), 3);
    // The exception for the new station is used up, so this report has to wait until editing ends.
    library->reportChange(LibraryChange::stations);
    EXPECT_EQ(library->asked.size(), 4u);

    list->setEditing(false);
    EXPECT_EQ(list->numberOfRows(0), 2);
}

TEST_F(LibraryListsTest, RecentShowsHaveASectionTitleUnlessItIsHidden) {
    for (bool isAlone : {false, true}) {
        view = make<RecordingPresenterView>();
        auto presenter = present<RecentlyUpdatedPresenter>(library, isAlone);
        EXPECT_EQ(presenter->pageTitle(), "Recently Updated");
        load(*presenter, shows("AB"));
        EXPECT_EQ(presenter->numberOfRows(0), 2);
        // The title of the section is left out when the list is alone on its page. The page title
        // stays the same in both cases.
        EXPECT_EQ(presenter->title(0).has_value(), !isAlone);
    }
}

class ShowsPresenterTest : public LibraryListsTest {
protected:
    ShowsPresenterTest() { load(*presenter, shows("ABC")); }

    // The orders are 0 by title, 1 by latest episode and 2 custom. Running the closure has the
    // effect of a tap in the sheet.
    void choose(int order) { orders().at(order)->closure(nullptr); }

    // Asks for a new sheet on each call, because the checkmark is set for the order that is
    // current when the sheet is made.
    std::vector<Ref<ClosureAction>> orders() {
        std::vector<Ref<ClosureAction>> orders;
        auto sheet = ui::as<SheetAction>(presenter->sortAction());
        for (const auto& order : sheet->actions) orders.push_back(ui::as<ClosureAction>(order));
        return orders;
    }
    std::string checkedOrder() {
        for (const auto& order : orders())
            if (order->presentationStyle == ActionPresentationStyle::checkmark) return *order->title;
        return "none";
    }

    // Members are created after the base class is constructed, so the presenter already finds the
    // empty defaults. It exists before the constructor of this class loads it.
    const Ref<ShowsPresenter> presenter = present<ShowsPresenter>(library);
};

TEST_F(ShowsPresenterTest, TheSelectedOrderIsStoredAndAFailureToLoadItIsShown) {
    EXPECT_EQ(checkedOrder(), "By Title");
    choose(1);
    // Choosing an order loads at once. The order is part of the request, so the library does the
    // sorting.
    EXPECT_EQ(library->asked, (Calls{"shows title", "shows recentlyUpdated"}));
    library->fail();
    EXPECT_EQ(callsAfterTurn(), (Calls{"hideRefreshingIndicator", "showUpdateError Load error: failed"}));
    presenter->reload(true);
    library->answer(shows("CBA"));
    callsAfterTurn();
    // Section 0 holds the row for sorting and section 1 the shows. The failed load has not undone
    // the choice: the reload still asked for the new order.
    EXPECT_EQ(ui::as<LibraryShowLockup>(presenter->model({1, 0}))->podcastUuid, "C");
    EXPECT_EQ(checkedOrder(), "By Latest Episode");
    EXPECT_EQ(*actionOf(presenter->model({0, 0}))->accessoryText, "By Latest Episode");

    view = make<RecordingPresenterView>();
    // A second presenter has nothing in common with the first but the library and the defaults, so
    // it must have read the stored order.
    present<ShowsPresenter>(library)->viewDidLoad();
    EXPECT_EQ(library->asked.back(), "shows recentlyUpdated");
}

TEST_F(ShowsPresenterTest, TheSortRowIsShownIfTheBarHasNoSortButton) {
    for (bool isCompact : {true, false}) {
        presenter->setCompact(isCompact);
        // One of the two ways to sort is offered at a time: the row in a compact layout, the
        // button otherwise.
        EXPECT_EQ(presenter->isShelfHidden(ShowsPresenter::sort), !isCompact);
        EXPECT_EQ(presenter->showsSortButton(), !isCompact);
    }
}

TEST_F(ShowsPresenterTest, ShowsCanOnlyMoveInTheCustomOrderWhileEditing) {
    presenter->setEditing(true);
    EXPECT_EQ(presenter->editButtonTitle(), "Done");
    EXPECT_FALSE(presenter->canMoveItem({1, 0}));
    choose(2);
    // The custom order is chosen, but its shows have not arrived. Reordering is switched on after
    // the answer, since a move in the old list would send a wrong position.
    EXPECT_EQ(view->takeCalls(), Calls{"setListEditing"});
    library->answer(shows("ABC"));
    EXPECT_EQ(callsAfterTurn().back(), "setListReordering");
    EXPECT_TRUE(presenter->canMoveItem({1, 0}));
    EXPECT_FALSE(presenter->canMoveItem({0, 0}));
    presenter->performUIDrivenChanges([&] { presenter->moveItem({1, 0}, {1, 2}); });
    // After the move the order is BCA, so the first show is B.
    presenter->performUIDrivenChanges([&] { presenter->deleteItem({1, 0}); });
    EXPECT_EQ(library->asked, (Calls{"shows title", "shows custom", "moveShow A to 2", "deleteShow B"}));
    presenter->setEditing(false);
    EXPECT_EQ(callsAfterTurn(), (Calls{"setListEditing off", "setListReordering off"}));
}

}  // namespace
}  // namespace velmora
