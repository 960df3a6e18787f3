/*
 * Tests the library page, which puts together a menu, the stations and the recently updated shows,
 * each loaded by a request of its own. Menu and stations are child controllers with their own
 * lists, and each of them fills one cell of the page's outer list; the page has to keep the height
 * of that cell equal to the rows inside. The constructor already opens the page, so a test begins
 * with the requests waiting and completes them by name, in an order it chooses.
 */
#include "kit/actions/FlowAction.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/StationDetail.h"
#include "kit/presenters/StationActionsPresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/RefreshControl.h"
#include "quellan/podcast/ActionListViewController.h"
#include "quellan/podcast/LibraryViewController.h"
#include "quellan/podcast/RecentlyUpdatedViewController.h"
#include "quellan/views/HeaderButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Requests = std::vector<std::string>;
using Rows = std::vector<Ref<Action>>;
using Stations = std::vector<Ref<StationDetail>>;
using Shows = std::vector<Ref<LibraryShowLockup>>;

// Height of one row in the menu or the stations. A part with three rows needs a cell of 3 * 44.5 =
// 133.5 points in the outer list.
constexpr double rowHeight = 44.5;

struct LibraryPageTest : ui::WindowTest {
    LibraryPageTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        // The Edit button that tapEdit() presses sits beside the large title, so large titles have
        // to be on.
        stack->navigationBar().setPrefersLargeTitles(true);
        window->setRootViewController(root);
        stack->push(page, false);
        settle();
    }

    // rows() and stations() return an item for each letter.
    static Rows rows(std::string_view letters) {
        Rows rows;
        for (char letter : letters) {
            rows.push_back(make<FlowAction>(FlowPage::page, ui::Url::parse("store:/" + std::string(1, letter))));
            rows.back()->title = std::string(1, letter);
        }
        return rows;
    }
    static Stations stations(std::string_view letters) {
        Stations stations;
        for (char letter : letters) {
            stations.push_back(make<StationDetail>());
            stations.back()->uuid = stations.back()->title = letter;
            stations.back()->url = *ui::Url::parse("station:/" + std::string(1, letter));
        }
        return stations;
    }
    // Searches from the end, because a reload asks again under the same name: in {"menu",
    // "stations", "menu"} the result for "menu" is 2.
    size_t numberOf(const std::string& request) const {  // index of the latest request
        const auto& asked = library->asked;
        return asked.rend() - std::find(asked.rbegin(), asked.rend(), request) - 1;
    }
    template <class Content>
    void answer(const std::string& request, Content content) {
        library->answer(std::move(content), numberOf(request));
        ui::MainQueue::runFor(1);
    }
    void fail(const std::string& request, LoadError::Kind kind = LoadError::Kind::failed) {
        library->fail(kind, numberOf(request));
        ui::MainQueue::runFor(1);
    }
    // Brings the page to its loaded state, without any shows, and discards the requests made so
    // far, so that a test sees those it causes itself.
    void load() {
        answer("menu", rows("MNO"));
        answer("stations", stations("ABC"));
        answer("recentlyUpdatedShows", Shows());
        takeRequests();
    }
    // Returns the requests made since the previous call. With 3 taken before and 5 made by now,
    // these are numbers 3 and 4. Nothing is removed from the library's list, as numberOf() relies
    // on its indexes.
    Requests takeRequests() {
        size_t first = std::exchange(takenRequests, library->asked.size());
        return {library->asked.begin() + first, library->asked.end()};
    }

    // The list inside a part, in contrast to the cell that height() measures. A missing child or
    // one of another type throws and fails the test.
    ui::CollectionView& part(int section) const {
        return dynamic_cast<ui::CollectionViewController&>(*page->children().at(section)).collectionView();
    }
    double height(int section) const { return page->collectionView().cellForItem({section, 0})->bounds().height; }
    // Finds the six letters listed here and no others: a station "D" would be left out of the
    // result.
    std::string titles(int section) const {
        std::string titles;
        for (const auto& cell : part(section).visibleCells()) {
            for (std::string title : {"A", "B", "C", "M", "N", "O"})
                if (label(*cell, title)) titles += title;
        }
        return titles;
    }
    void tapEdit() { tap(*page->navigationItem().largeTitleAccessoryView()); }

    const Ref<ManualLibrary> library = make<ManualLibrary>();
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    const Ref<LibraryMenuPresenter> menu = make<LibraryMenuPresenter>(library);
    size_t takenRequests = 0;  // number of requests that takeRequests() has returned
    // Declared after library and menu, because members are initialized in the order of their
    // declaration and the page is built from both.
    Ref<LibraryViewController> page = make<LibraryViewController>(
        menu, make<StationActionsPresenter>(library), make<RecentlyUpdatedPresenter>(library, false),
        make<ArtworkLoader>(ClientConfiguration{.store = make<ManualStore>()}));
};

TEST_F(LibraryPageTest, RowsAreAsHighAsTheirContent) {
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    answer("menu", rows("MNO"));
    EXPECT_FALSE(page->overlayView());
    EXPECT_EQ(height(0), 3 * rowHeight);
    answer("stations", stations("AB"));
    EXPECT_EQ(height(1), 2 * rowHeight);
    EXPECT_EQ(titles(0) + titles(1), "MNOAB");

    // Scrolled a little, to see that a part that grows by a reload doesn't throw the list back to
    // its top.
    page->collectionView().setContentOffset({0, 20});
    library->reportChange(LibraryChange::stations);
    answer("stations", stations("ABC"));
    EXPECT_EQ(height(1), 3 * rowHeight);
    EXPECT_EQ(page->collectionView().contentOffset().y, 20);

    tap(*part(1).cellForItem({0, 1}));
    EXPECT_EQ(root->runner->performed.back()->title, "B");
}

TEST_F(LibraryPageTest, ShieldCoversThePageUntilAllPartsAreLoaded) {
    fail("menu");
    answer("stations", stations("AB"));
    fail("recentlyUpdatedShows");
    auto shield = ui::as<ErrorShieldView>(page->overlayView());
    ASSERT_TRUE(shield);

    takeRequests();
    shield->retryHandler()();
    settle();
    // A retry repeats the failed parts and leaves the loaded stations alone.
    EXPECT_EQ(takeRequests(), (Requests{"menu", "recentlyUpdatedShows"}));
    // While the retry is running, no shield covers the stations that are already there.
    EXPECT_FALSE(page->overlayView());
    answer("menu", rows("MNO"));
    fail("recentlyUpdatedShows");
    EXPECT_TRUE(ui::as<ErrorShieldView>(page->overlayView()));
    tapEdit();
    EXPECT_FALSE(page->overlayView()) << "the shows are hidden during editing";
    settle();
    tapEdit();
    EXPECT_TRUE(ui::as<ErrorShieldView>(page->overlayView()));
    library->reportChange(LibraryChange::shows);  // reloads only this part, and removes its error
    answer("recentlyUpdatedShows", Shows());
    EXPECT_FALSE(page->overlayView());
}

TEST_F(LibraryPageTest, LibraryMaySupportOnlyItsMenu) {
    for (const char* part : {"menu", "stations", "recentlyUpdatedShows"}) fail(part, LoadError::Kind::unsupported);
    auto shield = ui::as<ErrorShieldView>(page->overlayView());
    ASSERT_TRUE(shield);
    shield->retryHandler()();
    settle();
    // The menu alone is enough to uncover the page; the other parts get no answer after the retry.
    answer("menu", rows("MNO"));
    EXPECT_FALSE(page->overlayView());
}

TEST_F(LibraryPageTest, UnsupportedPartDoesNotEndLoading) {
    fail("recentlyUpdatedShows", LoadError::Kind::unsupported);
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    // An empty answer gives the page nothing to show, so the loading shield has to stay until the
    // menu arrives.
    answer("stations", Stations());
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    answer("menu", rows("MNO"));
    EXPECT_FALSE(page->overlayView());
}

TEST_F(LibraryPageTest, PullToRefreshLoadsMenuAndStations) {
    load();
    // Pulls the list down by 300 points, which is far enough to start a refresh.
    drag({100, 200}, {100, 500});
    ui::MainQueue::runFor(1);
    auto control = page->collectionView().refreshControl();
    ASSERT_TRUE(control->isRefreshing());
    EXPECT_EQ(takeRequests(), (Requests{"menu", "stations"}));
    answer("menu", rows("MNO"));
    EXPECT_TRUE(control->isRefreshing());
    // Refreshing ends with the last of the two answers. This one also adds a fourth station, so
    // the height changes while the list is scrolling back.
    answer("stations", stations("ABCD"));
    EXPECT_FALSE(control->isRefreshing());
    ui::CollectionView& list = page->collectionView();
    EXPECT_EQ(list.contentOffset().y, list.offsetRange().y)
        << "the list stopped scrolling back when its height changed";
}

TEST_F(LibraryPageTest, StationsAreDeletedAndAdded) {
    load();
    tapEdit();
    ui::MainQueue::runFor(1);
    // Section 2 holds the shows, which disappear during editing.
    EXPECT_EQ(page->collectionView().numberOfItems(2), 0);
    // Three stations and one more row make 4 * 44.5 = 178 points.
    EXPECT_EQ(height(1), 4 * rowHeight);  // includes the row that adds a station

    takeRequests();
    auto& stationList = dynamic_cast<ActionListViewController&>(*page->children().at(1));
    for (int turn = 0; turn < 2; ++turn) {
        // Both turns delete row 0: once A is gone, B has moved up into its place.
        stationList.commitEditing(part(1), ui::CellEditingStyle::remove, {0, 0});
        ui::MainQueue::runFor(1);
    }
    EXPECT_EQ(titles(1), "C");
    EXPECT_EQ(height(1), 2 * rowHeight);
    EXPECT_EQ(takeRequests(), (Requests{"deleteStation A", "deleteStation B"}));
    // With C as the last station in row 0, row 1 is the one that adds a station.
    tap(*part(1).cellForItem({0, 1}));
    EXPECT_TRUE(root->runner->performed.size() == 1);  // the row that adds a station asks for a name

    tapEdit();
    ui::MainQueue::runFor(1);
    EXPECT_EQ(page->collectionView().numberOfItems(2), 1);
    // The additional row goes away with the end of editing, which leaves C alone.
    EXPECT_EQ(height(1), rowHeight);
}

TEST_F(LibraryPageTest, RowsOfTheMenuAreMovedByTheirGrips) {
    load();
    tapEdit();
    ui::MainQueue::runFor(1);
    auto rowAt = [&](int item) { return middle(*part(0).cellForItem({0, item})); };
    // The grip is near the trailing edge, here 30 points from the right of a row 375 points wide.
    // A drag that starts elsewhere wouldn't hit it.
    double grip = 375 - 30;
    // M is dropped 10 points below the middle of the last row and so lands behind O: "MNO" becomes
    // "NOM".
    drag({grip, rowAt(0).y}, {grip, rowAt(2).y + 10}, 1);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(titles(0), "NOM");
    EXPECT_EQ(library->asked.back(), "setMenu");
}

TEST_F(LibraryPageTest, PoppedPageIsFreed) {
    load();
    tapEdit();
    // The fixture itself keeps the menu's presenter, so that one isn't expected to go. The page
    // and its two parts are, even though editing is still on.
    Weak<ui::Object> left[] = {page, page->children().at(0), page->children().at(1)};
    stack->setViewControllers({});
    page = nullptr;
    ui::MainQueue::runFor(1);
    for (const auto& object : left) EXPECT_FALSE(object.lock());
}

}  // namespace
}  // namespace quellan
