/*
 * Tests the two places that show the episodes to listen to next: a table for narrow windows, and a
 * page that puts them above the shelves of the store. The page combines two loads, one from the
 * store and one from the library, which may finish in either order, late or not at all. The tests
 * resolve them by hand and run the main queue for a given time where the page waits. When the
 * window is compact the page hides its episodes, because the table shows them.
 */
#include "kit/models/Artwork.h"
#include "kit/models/LibraryLockups.h"
#include "kit/presenters/ListenNowEpisodesPagePresenter.h"
#include "kit/presenters/ListenNowEpisodesTablePresenter.h"
#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/base/NotificationCenter.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

using Episodes = std::vector<Ref<LibraryEpisodeLockup>>;

class ListenNowPresentersTest : public PresenterTest {
protected:
    // Numbers the episodes from 1, because the size is read after the new one is added. Row 1 is
    // therefore episode "2".
    static Episodes episodes(int count) {
        Episodes episodes;
        while (count-- > 0) {
            episodes.push_back(make<LibraryEpisodeLockup>());
            episodes.back()->episodeUuid = std::to_string(episodes.size());
            episodes.back()->clickAction = make<Action>();
        }
        return episodes;
    }
    static Ref<Page> storePage() { return page({shelf(ShelfContentType::artwork, {make<Artwork>()})}); }
};

TEST_F(ListenNowPresentersTest, TheTableLoadsWhenItIsFirstShown) {
    auto table = present<ListenNowEpisodesTablePresenter>(library);
    table->configureForRegularWidth();
    // The table is not visible at regular width, so neither the layout nor a change of the library
    // makes it load.
    library->reportChange(LibraryChange::episodes);
    EXPECT_EQ(library->asked, Calls{});
    table->configureForCompactWidth();
    // The second call must not start another load, as the first is still running.
    table->configureForCompactWidth();
    library->answer(episodes(3));
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator", "reloadTable"}));

    table->didSelectEpisode(0);
    EXPECT_EQ(view->lastSender, table->episode(0));
    table->deleteEpisode(1);
    EXPECT_EQ(callsAfterTurn(), (Calls{"perform Action", "deleteTableItem 1"}));
    EXPECT_EQ(table->numberOfEpisodes(), 2);
    EXPECT_EQ(library->asked, (Calls{"listenNowEpisodes", "deleteEpisode 2"}));
    library->reportChange(LibraryChange::episodes);
    // Resolves the deletion, which is still the newest request: the report before it has not
    // started a load. Unlike a list that the user arranges, this one loads again afterwards, since
    // the next episode may take the free place.
    library->answer(Done());
    callsAfterTurn();
    EXPECT_EQ(library->asked.size(), 3u);
    library->answer(episodes(3));  // including the podcast's next episode
    callsAfterTurn();
    EXPECT_EQ(table->numberOfEpisodes(), 3);

    table->configureForRegularWidth();
    library->reportChange(LibraryChange::episodes);
    EXPECT_EQ(library->asked.size(), 3u);
    // The change was missed while the table was hidden, so showing it again loads anew.
    table->configureForCompactWidth();
    EXPECT_EQ(library->asked.size(), 4u);
}

// A host may override observeChanges() without checking whether the observers still exist.
TEST_F(ListenNowPresentersTest, ANotificationAfterThePresentersEndIsIgnored) {
    struct Library : ManualLibrary {
        // Ignores the observer and keeps the handler for good, so the handler can be called after
        // its presenter is gone.
        void observeChanges(Weak<ui::Object>, std::function<void(LibraryChange)> handler) override {
            handlers.push_back(std::move(handler));
        }
        std::vector<std::function<void(LibraryChange)>> handlers;
    };
    auto careless = make<Library>();
    // Both presenters are temporary objects and end with their statements. The handlers called
    // below must notice this themselves, and no request may result.
    make<ListenNowEpisodesTablePresenter>(careless);
    make<ListenNowEpisodesPagePresenter>(store, careless);
    ASSERT_EQ(careless->handlers.size(), 2u);
    for (const auto& handler : careless->handlers) handler(LibraryChange::episodes);
    EXPECT_EQ(careless->asked, Calls{});
}

class ListenNowPageTest : public ListenNowPresentersTest {
protected:
    // The visible sections of the page: "e" for the user's episodes, "s" for a shelf of the store.
    std::string shownSections() const {
        std::string shown;
        for (int section = 0; section < presenter->sectionCount(); ++section) {
            if (presenter->isShelfHidden(section)) continue;
            shown += presenter->contentType(section) == ShelfContentType::episodeWithArtwork ? "e" : "s";
        }
        return shown;
    }

    const Ref<ListenNowEpisodesPagePresenter> presenter = present<ListenNowEpisodesPagePresenter>(store, library);
};

TEST_F(ListenNowPageTest, ThePageBeginsWithTheEpisodesUnlessATableShowsThem) {
    presenter->viewDidLoad();
    store->answer(storePage());
    callsAfterTurn();
    // The store has answered but the episodes have not, so the page still shows nothing. Otherwise
    // the shelves would jump down when the episodes arrive.
    EXPECT_EQ(shownSections(), "");
    library->answer(episodes(2));
    callsAfterTurn();
    EXPECT_EQ(shownSections(), "es");
    EXPECT_EQ(presenter->rowsPerColumn(0), 2);
    presenter->setIsCompact(true);
    EXPECT_EQ(callsAfterTurn(), Calls{"reloadData"});
    EXPECT_EQ(shownSections(), "s");

    presenter->setIsCompact(false);
    library->reportChange(LibraryChange::episodes);
    library->answer(episodes(5));
    // The first call comes from the change of width and the second from the new episodes, which
    // reload their section alone. The store is not asked again.
    EXPECT_EQ(callsAfterTurn(), (Calls{"reloadData", "reloadShelves 0"}));
    EXPECT_EQ(presenter->numberOfRows(0), 5);
    // Two episodes gave a column of two rows, while five give three rows in a column.
    EXPECT_EQ(presenter->rowsPerColumn(0), 3);
    EXPECT_EQ(store->asked.size(), 1u);
}

TEST_F(ListenNowPageTest, TheEpisodesAreShownAloneUntilTheStoreIsReachable) {
    ui::OutputCapture output;
    presenter->viewDidLoad();
    library->answer(episodes(1));
    store->fail();
    callsAfterTurn();
    EXPECT_EQ(shownSections(), "e");

    using Store = StoreDataProviderWrapper;
    // A reachable store makes the page load both parts again, which is why the library and the
    // store have new requests to resolve.
    ui::NotificationCenter::main().post(Store::StoreReachabilityChangedNotification, nullptr,
                                        {{Store::StoreReachabilityChangedIsReachableKey, true}});
    library->fail();
    store->answer(storePage());
    callsAfterTurn();
    EXPECT_EQ(shownSections(), "es");  // the episodes stay, although their reload has failed
}

TEST_F(ListenNowPageTest, EpisodesThatLoadSlowlyAreAddedToThePage) {
    presenter->viewDidLoad();
    store->answer(storePage());
    ui::MainQueue::runFor(2.9);
    EXPECT_EQ(shownSections(), "");
    // The page has now waited 3.1 seconds in all. Its patience ends between 2.9 and 3.1 seconds,
    // and it then shows the store's shelves alone.
    ui::MainQueue::runFor(0.2);
    EXPECT_EQ(shownSections(), "s");
    library->answer(episodes(2));
    callsAfterTurn();
    // The late episodes made the whole page load again. This time the library does not answer
    // within the wait, and the page uses the episodes that came late before.
    store->answer(storePage());
    ui::MainQueue::runFor(3.1);  // longer than the page waits for the episodes
    EXPECT_EQ(shownSections(), "es");
    library->answer(episodes(3));
    callsAfterTurn();
    EXPECT_EQ(presenter->numberOfRows(0), 3);
    EXPECT_EQ(store->asked.size(), 2u);
}

TEST_F(ListenNowPageTest, AnEmptyPageIsNoError) {
    ui::OutputCapture output;
    auto unsupported = [&] { store->fail(LoadError::Kind::unsupported); };
    auto noEpisodes = [&] { library->answer(Episodes()); };
    struct Case {
        std::function<void()> answerOfStore, answerOfLibrary;
        std::string shown;
    };
    for (const auto& [answerOfStore, answerOfLibrary, shown] :
         {Case{unsupported, noEpisodes, "reloadData"}, Case{[&] { store->answer(page({})); }, noEpisodes, "reloadData"},
          Case{[&] { store->fail(); }, noEpisodes, "showUpdateError Load error: failed"},
          Case{unsupported, [&] { library->fail(LoadError::Kind::unreadable); },
               "showUpdateError Load error: unreadable"}}) {
        auto presenter = present<ListenNowEpisodesPagePresenter>(store, library);
        presenter->viewDidLoad();
        answerOfStore();
        // Here the page waits longer than it does with shelves to show: without content from the
        // store, it would be empty. An error or an empty page must not appear before the library
        // has answered.
        ui::MainQueue::runFor(10);
        EXPECT_EQ(view->takeCalls(), Calls{"showLoading"}) << "the episodes may still come";
        answerOfLibrary();
        EXPECT_EQ(callsAfterTurn().back(), shown);
        EXPECT_TRUE(presenter->isEmpty());

        library->reportChange(LibraryChange::episodes);
        library->answer(episodes(1));
        callsAfterTurn();
        // New episodes make an empty page load as a whole, so both the store and the library have
        // another request to resolve.
        answerOfStore();
        library->answer(episodes(1));
        callsAfterTurn();
        EXPECT_FALSE(presenter->isEmpty());
    }
}

// The store does not support the page: only the episodes fill it.
TEST_F(ListenNowPageTest, APageWithoutStoreContentReloadsWhenTheWindowGetsWide) {
    auto answerStore = [&] { store->fail(LoadError::Kind::unsupported); };
    struct Case {
        std::function<void()> answerOfLibrary;
        std::string shown;
    };
    for (const auto& [answerOfLibrary, shown] :
         {Case{[&] { library->answer(episodes(1)); }, "reloadData"},
          Case{[&] { library->fail(); }, "showUpdateError Load error: failed"}}) {
        ui::OutputCapture output;
        auto presenter = present<ListenNowEpisodesPagePresenter>(store, library);
        presenter->setIsCompact(true);
        presenter->viewDidLoad();
        answerStore();
        answerOfLibrary();
        // In a compact window the episodes belong to the table. Even if the library fails, the
        // page shows no error for it.
        EXPECT_EQ(callsAfterTurn().back(), "reloadData");
        // The hidden episodes are now the page's only content, so it loads again, and a failure of
        // the library becomes visible.
        presenter->setIsCompact(false);
        EXPECT_EQ(callsAfterTurn(), Calls{"showLoading"});
        answerStore();
        answerOfLibrary();
        EXPECT_EQ(callsAfterTurn().back(), shown);
    }
}

TEST_F(ListenNowPageTest, AnOlderResultOfTheLibraryIsUsedUntilThereIsANewerOne) {
    ui::OutputCapture output;
    presenter->viewDidLoad();
    store->fail(LoadError::Kind::unsupported);
    library->reportChange(LibraryChange::episodes);
    // Request 0 is the first load of the library and 1 the one caused by the report. The older one
    // failed, but the newer may still succeed, so the page goes on loading.
    library->fail(LoadError::Kind::failed, 0);
    EXPECT_EQ(callsAfterTurn(), Calls{"showLoading"});
    library->answer(Episodes(), 1);
    EXPECT_EQ(callsAfterTurn().back(), "reloadData");

    presenter->reload(true);
    store->fail(LoadError::Kind::unsupported);
    library->reportChange(LibraryChange::episodes);
    library->answer(Episodes(), 3);
    // The newer request 3 has already succeeded with an empty list, so the late failure of request
    // 2 must not turn the page into an error.
    library->fail(LoadError::Kind::failed, 2);
    EXPECT_EQ(callsAfterTurn().back(), "reloadData");

    presenter->reload(true);
    store->fail(LoadError::Kind::unsupported);
    library->reportChange(LibraryChange::episodes);
    library->answer(episodes(2), 4);
    // Now the newer request fails. The two episodes of the older request 4 are better than an
    // error and stay.
    library->fail(LoadError::Kind::failed, 5);
    EXPECT_EQ(callsAfterTurn().back(), "reloadData");
    EXPECT_FALSE(presenter->isEmpty());
}

TEST_F(ListenNowPageTest, AnEmptyResultAlsoReplacesAnError) {
    ui::OutputCapture output;
    presenter->viewDidLoad();
    store->fail(LoadError::Kind::unsupported);
    library->fail();
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: failed");
    library->reportChange(LibraryChange::episodes);
    library->answer(Episodes());
    // The page showed an error, so the empty result starts a full load instead of just filling a
    // section. That load ends without the error.
    EXPECT_EQ(callsAfterTurn(), Calls{"showLoading"});
    store->fail(LoadError::Kind::unsupported);
    library->answer(Episodes());
    EXPECT_EQ(callsAfterTurn().back(), "reloadData");
}

TEST_F(ListenNowPageTest, AFailureOfTheStoreIsShownBelowTheTable) {
    presenter->setIsCompact(true);
    presenter->viewDidLoad();
    library->answer(episodes(1));
    store->fail();
    // The episodes have loaded, but the table shows them in a compact window. The page has nothing
    // of its own, so the store's failure is shown.
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: failed");
    presenter->setIsCompact(false);
    // At regular width the page shows episodes again and starts a new load at once, without
    // waiting for a turn of the main queue.
    EXPECT_EQ(view->takeCalls(), Calls{"showLoading"});
}

}  // namespace
}  // namespace velmora
