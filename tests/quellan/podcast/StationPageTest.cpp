/*
 * Checks the station page while it loads, fails, refreshes and is edited. The fixture's
 * constructor already pushes the page, so a test begins with a request waiting for its answer.
 * answer() delivers a station with two episodes and one action, while fail() of the library
 * reports an error; reportChange() makes the page load again. Tests then look at the overlay, the
 * number of rows in the sections and the item on the right of the bar.
 */
#include "kit/actions/FlowAction.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/Station.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/RefreshControl.h"
#include "quellan/podcast/StationDetailViewController.h"
#include "tests/quellan/podcast/PodcastTest.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"

namespace quellan {
namespace {

struct StationPageTest : PodcastTest {
    // Leaves the page in its loading state, so that tests can decide between an answer and an
    // error.
    StationPageTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        window->setRootViewController(root);
        stack->push(page, false);
        settle();
    }

    static Ref<Action> action(std::string title) {
        auto action = make<Action>();
        action->title = std::move(title);
        return action;
    }
    // Passing null gives a station without settings. Call it while a request is waiting, as after
    // the constructor, a retry or a reported change.
    void answer(Ref<Action> settings = action("Settings")) {
        auto station = make<Station>();
        station->episodes = {libraryEpisode("A", "A"), libraryEpisode("B", "B")};
        station->actions = {action("Owl Hours")};
        station->settingsAction = std::move(settings);
        flow->library->answer(station);
        ui::MainQueue::runFor(1);
    }
    // One number per section, so a section that is removed can be told from one that is empty.
    std::vector<int> rows() const {
        std::vector<int> rows;
        for (int section = 0; section < list().numberOfSections(); ++section)
            rows.push_back(list().numberOfItems(section));
        return rows;
    }
    ui::CollectionView& list() const { return page->collectionView(); }

    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    const Ref<StationDetailViewController> page = make<StationDetailViewController>(
        make<StationDetailPresenter>(flow->library, *ui::Url::parse("station:/a"), nullptr),
        make<ArtworkLoader>(ClientConfiguration{.store = make<ManualStore>()}));
};

TEST_F(StationPageTest, ContentStaysVisibleDuringARefresh) {
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    flow->library->fail();
    settle();
    auto shield = ui::as<ErrorShieldView>(page->overlayView());
    ASSERT_TRUE(shield);
    // The handler is called directly instead of tapping the button; it must start a new request,
    // which answer() then serves.
    shield->retryHandler()();
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    answer();
    // Two episodes, an empty section and the one action.
    EXPECT_EQ(rows(), (std::vector{2, 0, 1}));

    // Pulling the list down by 300 points starts the refresh. The old content stays, so no overlay
    // may appear until the answer comes.
    drag({100, 200}, {100, 500});
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(list().refreshControl()->isRefreshing());
    EXPECT_FALSE(page->overlayView());
    answer();
    EXPECT_FALSE(list().refreshControl()->isRefreshing());
}

TEST_F(StationPageTest, ErrorReplacesADeletedStation) {
    answer();
    // After a failed reload, the loaded station stays visible if the device is offline, but an
    // error covers it if the station was not found.
    for (auto [reason, covers] : {std::pair(LoadError::Kind::offline, false), {LoadError::Kind::notFound, true}}) {
        flow->library->reportChange(LibraryChange::stations);
        flow->library->fail(reason);
        ui::MainQueue::runFor(1);
        EXPECT_EQ(bool(ui::as<ErrorShieldView>(page->overlayView())), covers);
    }
    // Trying again would not bring the station back, so the error has no retry button.
    EXPECT_FALSE(label(*window, localizedString("ERROR_RETRY")));

    // Since the station is gone, a reload starts with the loading shield again, unlike a refresh
    // over existing content.
    flow->library->reportChange(LibraryChange::stations);
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    answer();
    EXPECT_FALSE(page->overlayView());
}

TEST_F(StationPageTest, ActionsAreHiddenDuringEditing) {
    answer();
    page->setEditing(true, true);
    ui::MainQueue::runFor(1);
    // The section of actions is removed altogether, while the empty one stays.
    EXPECT_EQ(rows(), (std::vector{2, 0}));
    EXPECT_FALSE(list().refreshControl());
    page->navigationItem().rightItem()->perform();
    ui::MainQueue::runFor(1);
    EXPECT_EQ(rows(), (std::vector{2, 0, 1}));
    EXPECT_TRUE(list().refreshControl());
}

TEST_F(StationPageTest, SettingsAreInTheBarUnlessThePageIsEdited) {
    // Looks the item up at each call, because the page may replace it.
    auto button = [&] { return page->navigationItem().rightItem(); };
    EXPECT_EQ(button()->title(), "Settings");
    EXPECT_FALSE(button()->isEnabled()) << "while the station is loading";
    answer();
    button()->perform();
    EXPECT_EQ(root->runner->performed.back()->title, "Settings");
    page->setEditing(true, false);
    // The size change during editing must not bring the settings item back in place of "Done".
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 768, 1024});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(button()->title(), "Done");
    page->setEditing(false, false);
    EXPECT_EQ(button()->title(), "Settings");

    flow->library->reportChange(LibraryChange::stations);
    answer(nullptr);
    EXPECT_EQ(button()->title(), "Edit") << "the station has no settings";
}

}  // namespace
}  // namespace quellan
