/*
 * Tests the two pages that combine a table of library episodes with a page of the store in the
 * table's footer: the first fixture opens ListenNowViewController, and the one derived from it
 * PodcastDetailViewController. Library and store are manual, so their answers can arrive late,
 * fail or come in either order, and the tests check what the page shows at each stage. Requests
 * are found by name in the providers' lists of what they were asked. Both pages reload when the
 * library reports a change, and both must hold that back while a row is swiped open or fading out.
 */
#include "kit/actions/FlowAction.h"
#include "kit/models/LibraryPodcast.h"
#include "kit/models/PodcastDetail.h"
#include "kit/presenters/PodcastDetailFooterPresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/RefreshControl.h"
#include "quellan/podcast/ListenNowViewController.h"
#include "quellan/podcast/PodcastDetailViewController.h"
#include "quellan/podcast/PodcastLockupModelView.h"
#include "quellan/shelves/InfiniteScrollFooterView.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingFlow.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Episodes = std::vector<Ref<LibraryEpisodeLockup>>;

// Height of one row of the shelf from pageOfStore(), used as a lower bound: a footer with three
// rows has to be higher than 3 * 44.5 = 133.5 points.
constexpr double actionHeight = 44.5;

struct ListeningPagesTest : ui::WindowTest {
    ListeningPagesTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        // resize() changes the screen during a test. Both views have to follow it, or the page
        // would keep its old width.
        root->view().setAutoresizing({true, true});
        stack->view().setAutoresizing({true, true});
        window->setRootViewController(root);
        // An empty page lies at the bottom of the stack, so the tested page is never the first one
        // and can be popped.
        stack->push(make<ui::ViewController>(), false);
    }

    // Pages opened earlier stay in the stack below. The helpers that read page, such as table()
    // and overlay(), then work on the new one.
    void open(const Ref<ui::TableViewController>& opened) {
        page = opened;
        stack->push(page, false);
        settle();
    }
    // Two presenters share the work: one loads the store's page and the other the rows of the
    // table. Both get the library, as either side may have to show the episodes.
    void openListenNow() {
        open(make<ListenNowViewController>(make<ListenNowEpisodesPagePresenter>(store, library),
                                           make<ListenNowEpisodesTablePresenter>(library), loader));
    }

    static Ref<LibraryEpisodeLockup> episode(std::string title) {
        auto episode = make<LibraryEpisodeLockup>();
        // emplace() returns the new title, so the uuid has the same text. That is why the tests
        // can use a title as the key of a state or in the name of a request.
        episode->episodeUuid = episode->title.emplace(std::move(title));
        episode->clickAction = make<Action>();
        episode->clickAction->title = episode->title;
        return episode;
    }
    // Makes a page with a single shelf of untitled actions. If next is given, the page has a
    // continuation that is loaded when the list is scrolled to its end.
    static Ref<Page> pageOfStore(int rows, std::optional<ui::Url> next = {}) {
        auto page = make<Page>();
        page->shelves = {make<Shelf>(ShelfContentType::action)};
        for (int row = 0; row < rows; ++row) page->shelves.front()->items.push_back(make<Action>());
        page->nextPageUrl = std::move(next);
        return page;
    }

    // Works for the store and the library alike, since both record their requests in asked.
    // Without a match the subtraction wraps around to the largest size_t, which is no index of the
    // list.
    template <class Provider>
    static size_t numberOf(const Provider& provider, const std::string& request) {  // index of the latest request
        const auto& asked = provider.asked;
        return asked.rend() - std::find(asked.rbegin(), asked.rend(), request) - 1;
    }
    void answerEpisodes(const Episodes& episodes) {  // the table and the store's page request them
        // Goes through the whole list, earlier loads included. The size is read again on each
        // turn, so a request that is caused directly by one of the answers is answered too.
        for (size_t number = 0; number < library->asked.size(); ++number) {
            if (library->asked[number] == "listenNowEpisodes") library->answer(episodes, number);
        }
        ui::MainQueue::runFor(1);
    }
    void answerStore(const std::string& request, const Ref<Page>& content) {
        store->answer(content, numberOf(*store, request));
        ui::MainQueue::runFor(1);
    }
    void swipeOpen(ui::IndexPath row) {
        ui::Point right = middle(*table().cellForItem(row)) + ui::Point{100, 0};
        drag(right, right - ui::Point{150, 0});
        ui::MainQueue::runFor(1);
    }
    // The order matters: the change has to arrive when the row is already open.
    void changeLibraryWhileOpen(ui::IndexPath row) {
        swipeOpen(row);
        library->reportChange(LibraryChange::episodes);
    }
    // Deletes a row and lets both the report of the change and the answer to the deletion arrive
    // before the queue runs, so a reload is due at the very moment the row starts to fade. After
    // 0.1 seconds the title must still be there and no load started; a second later there must be
    // exactly one. The title has to be the episode's uuid too, as the request is named after it.
    void expectToFadeBeforeTheNextLoad(ui::IndexPath row, const char* title, const std::string& load) {
        swipeOpen(row);
        tap(*label(table(), "Delete"));
        library->reportChange(LibraryChange::episodes);
        library->answer(Done(), numberOf(*library, std::string("deleteEpisode ") + title));
        auto loads = [&] { return std::ranges::count(library->asked, load); };
        auto before = loads();
        ui::MainQueue::runFor(0.1);
        EXPECT_TRUE(label(table(), title));
        EXPECT_EQ(loads(), before);
        ui::MainQueue::runFor(1);
        EXPECT_EQ(loads(), before + 1);
    }
    static void resize(ui::Size size) {
        ui::Screen::main().setBounds({{}, size});
        ui::MainQueue::runFor(1);
    }

    ui::TableView& table() const { return page->tableView(); }
    // The store's page is the first child of the table's controller, and its list is what the
    // footer shows.
    ui::CollectionView& storeList() const {
        return dynamic_cast<ui::CollectionViewController&>(*page->children().front()).collectionView();
    }
    // The overlay belongs to PresenterPage, a type that the declared type of page doesn't show,
    // hence the cast. A page of another kind would throw here.
    Ref<ui::View> overlay() const { return dynamic_cast<PresenterPage<ui::TableViewController>&>(*page).overlayView(); }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ManualLibrary> library = make<ManualLibrary>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    Ref<ui::TableViewController> page;
};

// ListenNowViewController.

TEST_F(ListeningPagesTest, StorePageIsBelowTheEpisodes) {
    openListenNow();
    EXPECT_TRUE(ui::as<LoadingShieldView>(overlay()));
    answerEpisodes({episode("A"), episode("B")});
    EXPECT_FALSE(overlay());
    answerStore("listenNowPage", pageOfStore(30, ui::Url::parse("store:/2")));
    auto footer = table().tableFooterView();
    ASSERT_TRUE(footer);
    // The footer takes the full height of the store's list, rounded up to a whole point: 1340.5
    // would give 1341. The list has nothing left to scroll by itself.
    EXPECT_EQ(footer->bounds().height, std::ceil(storeList().contentSize().height));
    EXPECT_EQ(footer->frame().y, table().cellForItem({0, 1})->frame().maxY());

    tap(*table().cellForItem({0, 1}));
    EXPECT_EQ(root->runner->performed.back()->title, "B");

    EXPECT_EQ(store->asked.back(), "listenNowPage");
    // The table is what scrolls, not the store's list, so the table has to tell the store's page
    // that its end is near.
    table().setContentOffset({0, table().offsetRange().maxY()});
    settle();
    EXPECT_EQ(store->asked.back(), "page store:/2") << "scrolling the table loads the store's next page";
    double height = footer->bounds().height;
    answerStore("page store:/2", pageOfStore(3));
    // Three rows were added, and the check asks for a growth of more than two, which is 89 points.
    EXPECT_GT(footer->bounds().height, height + 2 * actionHeight);
}

TEST_F(ListeningPagesTest, StorePageShowsTheEpisodesInWideWindows) {
    openListenNow();
    answerEpisodes({episode("A"), episode("B")});
    answerStore("listenNowPage", pageOfStore(3));
    EXPECT_EQ(table().numberOfSections(), 1);
    EXPECT_FALSE(label(storeList(), "A"));

    // A wide window on a tablet moves the episodes from the table into the store's page. The table
    // then has no sections left, and its footer starts at the top.
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    resize({1024, 768});
    EXPECT_EQ(table().numberOfSections(), 0);
    EXPECT_FALSE(table().refreshControl());
    EXPECT_TRUE(label(storeList(), "A"));
    EXPECT_EQ(table().tableFooterView()->frame().y, 0);

    // The idiom is still tablet, so the width alone brings the episodes back into the table.
    resize({375, 667});
    EXPECT_EQ(table().numberOfItems(0), 2);
    EXPECT_TRUE(table().cellForItem({0, 1}));
    EXPECT_FALSE(label(storeList(), "A"));
}

TEST_F(ListeningPagesTest, ChangesOfTheLibraryWaitForASwipedRow) {
    openListenNow();
    answerEpisodes({episode("A"), episode("B")});
    changeLibraryWhileOpen({0, 0});
    // Answers the requests made so far while the row is open. The row has to stay open even if the
    // store's page takes the new episodes.
    answerEpisodes({episode("B")});
    EXPECT_TRUE(label(table(), "Delete"));
    tap(*table().cellForItem({0, 1}));  // closes the swiped row
    // The table asks again once the row is closed, and this answer, without A, is the one it
    // applies.
    answerEpisodes({episode("B")});
    EXPECT_EQ(table().numberOfItems(0), 1);
}

TEST_F(ListeningPagesTest, ShieldDependsOnTheEpisodesOrElseOnTheStorePage) {
    openListenNow();
    // Number 0 is the first request that the library got from the page.
    library->fail(LoadError::Kind::failed, 0);
    settle();
    EXPECT_TRUE(ui::as<ErrorShieldView>(overlay()));
    ui::as<ErrorShieldView>(overlay())->retryHandler()();
    EXPECT_TRUE(ui::as<LoadingShieldView>(overlay()));
    answerEpisodes({});
    EXPECT_TRUE(ui::as<LoadingShieldView>(overlay())) << "without episodes, the store's page fills the screen";
    // Fails the latest request for the store's page, so it works for the first load as well as for
    // the one after a retry.
    auto failStore = [&] {
        store->fail(LoadError::Kind::failed, numberOf(*store, "listenNowPage"));
        ui::MainQueue::runFor(1);
    };
    failStore();
    auto shield = ui::as<ErrorShieldView>(overlay());
    ASSERT_TRUE(shield);
    shield->retryHandler()();
    // With episodes in the table, neither a store page that is still loading nor one that fails
    // brings back a shield.
    answerEpisodes({episode("A")});
    EXPECT_FALSE(overlay());
    failStore();
    EXPECT_FALSE(overlay()) << "the episodes are visible";

    auto requests = [&] { return std::ranges::count(store->asked, "listenNowPage"); };
    auto before = requests();
    drag({100, 200}, {100, 500});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(requests(), before + 1) << "pull to refresh also loads a store page that has failed";
}

TEST_F(ListeningPagesTest, AFailureOfTheLibraryIsLoggedOnce) {
    // Runs once with the episodes in the table and once with them in the store's page, as the
    // window's width decides which of the two shows them.
    for (ui::Size size : {ui::Size{375, 667}, ui::Size{1024, 768}}) {
        ui::Device::current().setIdiom(size.width > 400 ? ui::InterfaceIdiom::tablet : ui::InterfaceIdiom::phone);
        resize(size);
        ui::OutputCapture output;
        // Taken before the page opens, so that the loop below fails the requests of this page and
        // not those of the previous turn.
        size_t number = library->asked.size();
        openListenNow();
        for (; number < library->asked.size(); ++number) library->fail(LoadError::Kind::failed, number);
        store->fail(LoadError::Kind::unsupported, numberOf(*store, "listenNowPage"));
        ui::MainQueue::runFor(1);
        EXPECT_TRUE(ui::as<ErrorShieldView>(overlay()));
        // Several requests may have failed, and still there is one line. The unsupported store
        // page must not add another.
        EXPECT_EQ(output.logged().size(), 1u);
    }
}

TEST_F(ListeningPagesTest, MessageIsShownWithoutEpisodesAndStorePage) {
    for (ui::Size size : {ui::Size{375, 667}, ui::Size{1024, 768}}) {
        ui::Device::current().setIdiom(size.width > 400 ? ui::InterfaceIdiom::tablet : ui::InterfaceIdiom::phone);
        resize(size);
        openListenNow();
        // Three conditions, because the label can exist while its container is hidden or a shield
        // covers it.
        auto showsMessage = [&] {
            auto message = label(table(), "No Episodes");
            return message && !message->superview()->isHidden() && !overlay();
        };
        store->fail(LoadError::Kind::unsupported, numberOf(*store, "listenNowPage"));
        // Much longer than the page waits for the library when it has a store page to show.
        // Without one there is nothing to uncover, so the loading shield has to stay.
        ui::MainQueue::runFor(10);
        EXPECT_TRUE(ui::as<LoadingShieldView>(overlay())) << "the episodes are still loading";
        EXPECT_FALSE(showsMessage());
        answerEpisodes({});
        EXPECT_TRUE(showsMessage());
        // From here on the message has to follow reloads in both directions: away when an episode
        // appears, and back when the list is empty again.
        library->reportChange(LibraryChange::episodes);
        answerEpisodes({episode("A")});
        store->fail(LoadError::Kind::unsupported, numberOf(*store, "listenNowPage"));
        answerEpisodes({episode("A")});
        EXPECT_TRUE(label(table(), "A"));
        EXPECT_FALSE(showsMessage());
        library->reportChange(LibraryChange::episodes);
        answerEpisodes({});
        EXPECT_TRUE(showsMessage());
    }
}

TEST_F(ListeningPagesTest, DeletedRowFadesBeforeTheNextLoad) {
    openListenNow();
    answerEpisodes({episode("A"), episode("B"), episode("C")});
    expectToFadeBeforeTheNextLoad({0, 0}, "A", "listenNowEpisodes");
    // The new episode D shows that the postponed load really reached the table.
    answerEpisodes({episode("B"), episode("C"), episode("D")});
    EXPECT_TRUE(label(table(), "D"));
}

TEST_F(ListeningPagesTest, StorePageDoesNotWaitLongForTheLibrary) {
    openListenNow();
    answerStore("listenNowPage", pageOfStore(3));
    EXPECT_TRUE(ui::as<LoadingShieldView>(overlay()));
    // The store's page is ready and waits for the episodes above it, so that it needn't move down
    // later. After three seconds it must be visible without them.
    ui::MainQueue::runFor(3);
    EXPECT_FALSE(overlay());
    EXPECT_GT(table().tableFooterView()->bounds().height, 3 * actionHeight);
    // A late answer is still used and adds its row above the footer.
    answerEpisodes({episode("A")});
    EXPECT_TRUE(label(table(), "A"));
}

TEST_F(ListeningPagesTest, StorePageGrowsWithItsRows) {
    auto flow = make<RecordingFlow>(nullptr);
    // Rows of the store's page take their play state from the root flow's library, not from the
    // fixture's. The flow is therefore set before the page opens and reset at the end, as it is
    // global and would reach the next test.
    setRootFlowController(flow);
    openListenNow();
    answerEpisodes({});
    auto heard = make<EpisodeLockup>();
    heard->tolmId = TolmId(7);
    heard->title = "A";
    auto content = make<Page>();
    content->shelves = {make<Shelf>(ShelfContentType::episode)};
    content->shelves.front()->items = {heard};
    answerStore("listenNowPage", content);
    double height = table().tableFooterView()->bounds().height;
    // The episode comes from the store and has no uuid here, so its state is set under its TolmId.
    flow->library->playStateController()->setState(TolmId(7), {EpisodePlayState::InProgress{60, 600}});
    ui::MainQueue::runFor(1);
    // The row gets a further line, and its new height has to pass through the store's list to the
    // footer of the table.
    EXPECT_GT(table().tableFooterView()->bounds().height, height + 10);
    setRootFlowController(nullptr);
}

// PodcastDetailViewController.

struct PodcastDetailTest : ListeningPagesTest {
    // Each test starts with this page open and its requests waiting: "podcast show" at the library
    // and "relatedPage owl-hours" at the store.
    PodcastDetailTest() {
        auto detail = make<PodcastDetail>();
        detail->podcastUuid = "show";
        open(make<PodcastDetailViewController>(make<PodcastDetailPresenter>(library, detail),
                                               make<PodcastDetailFooterPresenter>(TolmId("owl-hours"), store), loader));
    }

    // Needs at least one episode, since the first one is also the one to play. With such a podcast
    // the table has five sections: header, play button, actions, episodes and a final row for all
    // episodes.
    static Ref<LibraryPodcast> podcast(const Episodes& episodes) {
        auto podcast = make<LibraryPodcast>();
        podcast->header = make<LibraryShowLockup>();
        podcast->header->title = "Owl Hours";
        podcast->quickPlay = episodes.front();
        for (const auto& lockup : episodes) {
            podcast->episodes.push_back(make<Episode>());
            podcast->episodes.back()->lockup = lockup;
        }
        podcast->actions = {make<FlowAction>(FlowPage::podcastEpisodes)};
        podcast->actions.front()->title = "All Episodes";
        return podcast;
    }
};

TEST_F(PodcastDetailTest, KnownHeaderIsShownWhileLoading) {
    auto detail = make<PodcastDetail>();
    detail->podcastUuid = "show";
    // Just the header is taken from this podcast; the library's answer is still to come.
    detail->lockup = podcast({episode("A")})->header;
    open(make<PodcastDetailViewController>(make<PodcastDetailPresenter>(library, detail), nullptr, loader));
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(table(), "Owl Hours"));
    // The activity indicator is in the footer of section 0, so it shows below the header while the
    // rest is loading.
    auto isMoreComing = [&] {
        auto footer = ui::as<InfiniteScrollFooterView>(table().supplementaryView(ui::sectionFooter, {0, 0}));
        return footer && footer->isAnimating();
    };
    EXPECT_TRUE(isMoreComing());
    // An animation ends when its view leaves the window, so it has to be started again on the way
    // back.
    stack->push(make<ui::ViewController>(), true);
    ui::MainQueue::runFor(1);
    stack->pop(true);
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(isMoreComing()) << "after returning from another page";
    library->answer(podcast({episode("A")}));
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(table(), "A"));
    EXPECT_FALSE(table().supplementaryView(ui::sectionFooter, {0, 0}));
}

TEST_F(PodcastDetailTest, CoverCanBeLoadedFromTheStore) {
    auto content = podcast({episode("A")});
    content->header->artwork = make<Artwork>();
    content->header->artwork->urlTemplate = "covers/owl";
    library->answer(content);
    ui::MainQueue::runFor(1);
    // The size is part of the request's name, so this also checks that the cover is asked for in
    // the size at which it is shown.
    size_t request = numberOf(*store, "image covers/owl 118x118");
    // Stops the test if there was no such request, because the index would then be the largest
    // size_t.
    ASSERT_LT(request, store->asked.size());
    auto cover = make<ui::Image>(make<ui::Bitmap>(236, 236));
    store->answer(cover, request);
    ui::MainQueue::runFor(1);
    auto header = ui::as<PodcastLockupTableViewCell>(table().cellForItem({0, 0}));
    EXPECT_TRUE(header->embeddedView().artworkView()->image());
}

TEST_F(PodcastDetailTest, HeaderGrowsWithTheSubscriptionStatus) {
    auto flow = make<RecordingFlow>(nullptr);
    setRootFlowController(flow);
    auto content = podcast({episode("A")});
    // The uuid links the header to the state that is set below under "show".
    content->header->podcastUuid = "show";
    content->header->title = "Owl Hours and everything else that is still awake at three in the morning";
    content->header->subtitles = {{"Tall Pine Radio"}};
    library->answer(content);
    ui::MainQueue::runFor(1);
    // Looks the cell up anew on each call, as the table may replace it when the row changes.
    auto height = [&] { return table().cellForItem({0, 0})->bounds().height; };
    double before = height();
    flow->library->podcastStateController()->setState("show", {PodcastState::InLibrary{"show", true}});
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(table(), "Subscribed"));
    EXPECT_GT(height(), before);
    setRootFlowController(nullptr);
}

TEST_F(PodcastDetailTest, RowsPerformTheirActions) {
    library->answer(podcast({episode("A"), episode("B")}));
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(table(), "Owl Hours"));
    // Forgets earlier actions first, so the result belongs to this tap. "nothing" means that the
    // row performed no action, and "an action" that it performed one without a title.
    auto performedByTap = [&](ui::IndexPath path) {
        root->runner->performed.clear();
        tap(*table().cellForItem(path));
        return root->runner->performed.empty() ? "nothing"
                                               : root->runner->performed.back()->title.value_or("an action");
    };
    EXPECT_EQ(performedByTap({0, 0}), "nothing");
    EXPECT_EQ(performedByTap({1, 0}), "an action") << "the play action";
    EXPECT_EQ(performedByTap({2, 0}), "All Episodes");
    EXPECT_EQ(performedByTap({3, 1}), "B");
    EXPECT_EQ(performedByTap({4, 0}), "All Episodes");
}

TEST_F(PodcastDetailTest, OnlyEpisodesOfTheLibraryCanBeDeleted) {
    library->episodeStateController()->setState("A", {EpisodeState::InLibrary{"A"}});
    library->episodeStateController()->setState("B", {EpisodeState::NotInLibrary()});
    library->answer(podcast({episode("A"), episode("B")}));
    ui::MainQueue::runFor(1);
    // Asks the controller directly, without a swipe. An empty result means that the row can't be
    // swiped open.
    auto actions = [&](int section, int row) { return page->trailingSwipeActions(table(), {section, row}); };
    // Row {1, 0} plays episode A, which is in the library, but it isn't an entry of the list and
    // so offers no deletion.
    EXPECT_FALSE(actions(1, 0));
    EXPECT_FALSE(actions(3, 1));
    auto deletion = actions(3, 0);
    ASSERT_TRUE(deletion);
    // The row goes away at once, although the library hasn't answered the request yet.
    deletion->front().handler(table());
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(std::ranges::count(library->asked, "deleteEpisode A"));
    EXPECT_EQ(table().numberOfItems(3), 1);
}

TEST_F(PodcastDetailTest, ChangesOfTheLibraryWaitForASwipedRow) {
    library->episodeStateController()->setState("A", {EpisodeState::InLibrary{"A"}});
    library->answer(podcast({episode("A"), episode("B")}));
    ui::MainQueue::runFor(1);
    auto asked = library->asked;
    changeLibraryWhileOpen({3, 0});
    EXPECT_EQ(library->asked, asked);
    EXPECT_TRUE(label(table(), "Delete"));
    tap(*table().cellForItem({3, 1}));
    // The one request that may follow is the postponed reload of this podcast.
    asked.push_back("podcast show");
    EXPECT_EQ(library->asked, asked);
}

TEST_F(PodcastDetailTest, DeletedRowFadesBeforeTheNextLoad) {
    // Both episodes have to be in the library, or their rows wouldn't offer "Delete".
    for (const char* title : {"A", "B"})
        library->episodeStateController()->setState(title, {EpisodeState::InLibrary{title}});
    library->answer(podcast({episode("A"), episode("B")}));
    ui::MainQueue::runFor(1);
    expectToFadeBeforeTheNextLoad({3, 0}, "A", "podcast show");
    library->answer(podcast({episode("B")}));
    ui::MainQueue::runFor(1);
    // Removing this row empties its section, and the fading must not be cut short by that.
    expectToFadeBeforeTheNextLoad({3, 0}, "B", "podcast show");  // the only row of its section
}

TEST_F(PodcastDetailTest, RelatedStorePageIsBelowTheEpisodes) {
    // The store answers before the library here, so the footer exists first and has to move down
    // when the rows arrive.
    answerStore("relatedPage owl-hours", pageOfStore(3));
    library->answer(podcast({episode("A")}));
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(overlay());
    EXPECT_EQ(table().tableFooterView()->frame().y, table().cellForItem({4, 0})->frame().maxY());
    EXPECT_GT(table().tableFooterView()->frame().height, 3 * actionHeight);

    // The fixture's reference has to be dropped after the pop. A footer or presenter that held the
    // page strongly would keep it alive.
    Weak<ui::ViewController> left(page);
    stack->pop(false);
    page = nullptr;
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(left.lock());
}

TEST_F(PodcastDetailTest, ErrorOfTheLibraryCoversThePage) {
    answerStore("relatedPage owl-hours", pageOfStore(3));
    library->fail();
    settle();
    ASSERT_TRUE(ui::as<ErrorShieldView>(overlay()));
    // It isn't enough that the shield exists: the view that a touch in the middle of the window
    // reaches has to belong to it.
    EXPECT_TRUE(window->hitTest(middle(*window))->isDescendantOf(*overlay()))
        << "the shield also covers the store's page";
}

}  // namespace
}  // namespace quellan
