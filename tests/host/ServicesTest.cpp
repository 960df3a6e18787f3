/*
 * Checks the sample store and the sample library through their promises, state machines and change
 * notifications. Both use one connection, whose delay and failure settings decide when and how
 * requests are answered. Answers arrive through the main queue, so a test makes its calls, runs
 * the queue with settle() or runFor(), and only then compares what the callbacks have collected.
 * Many callbacks capture local variables by reference, so the queue has to run before those
 * variables go out of scope.
 */
#include "host/services/SampleDevice.h"
#include "host/services/SampleLibrary.h"
#include "host/services/SampleStore.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "kit/models/LibraryPodcast.h"
#include "kit/models/Page.h"
#include "kit/models/Podcast.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/ProductPage.h"
#include "kit/models/Review.h"
#include "kit/models/SearchResult.h"
#include "kit/models/Shelf.h"
#include "kit/models/StationDetail.h"
#include "platform/base/Text.h"
#include "platform/services/OwnReviews.h"
#include "tests/support/ClockedTest.h"

namespace host {
namespace {

using namespace velmora;
using Notes = std::vector<std::string>;

class ServicesTest : public ui::ClockedTest {
protected:
    // Records the name alone on success and the name with the error's description on failure. Both
    // go into one list, so a single comparison covers the outcome and the order of several
    // requests.
    template <class T>
    void note(const Promise<T>& promise, const std::string& name) {
        promise.then([this, name](const T&) { notes.push_back(name); },
                     [this, name](const auto& error) { notes.push_back(name + ": " + error->description()); });
    }
    // Empties the list as well, so that the next comparison sees only what came later.
    Notes taken() { return std::exchange(notes, {}); }
    // Runs what is due now without advancing to delayed work, so it is enough only while the
    // connection has no delay.
    static void settle() { ui::MainQueue::runFor(0); }

    Notes notes;
    // The order of these members matters: the library is built with the connection, and the store
    // with both.
    const Ref<Connection> connection = make<Connection>();
    const Ref<SampleLibrary> library = make<SampleLibrary>(connection);
    const Ref<SampleStore> store = make<SampleStore>(connection, Catalogue::shared(), library);
};

TEST_F(ServicesTest, ABadgeFormatsTheNumberOfRatingsForTheUser) {
    // German groups digits with a full stop, hence 10.000, while the word after the number stays
    // English. The guard has to be in place before the page is built.
    ui::LocaleGuard german("de_DE");
    auto page = Storefront(Catalogue::shared()).appPage("app/keeper-of-small-lights");
    EXPECT_EQ(page->badges[0]->caption, "10.000 Ratings");
}

TEST_F(ServicesTest, AConnectionCanBeSlowOrFail) {
    auto askAll = [&] {
        note(store->page(Catalogue::url("page/browse")), "page");
        note(store->send({.method = "POST", .url = Catalogue::url("rate/owl-hours")}), "send");
        note(store->image({.urlTemplate = Catalogue::url("artwork/covers/owl-hours").text(), .size = {30, 20}}),
             "image");
        note(library->stations(), "stations");
    };
    connection->delay = 2;
    askAll();
    // 1.9 is just short of the delay of 2, so nothing may have arrived; the 0.2 that follow reach
    // 2.1 and let all four answers in.
    ui::MainQueue::runFor(1.9);
    EXPECT_EQ(taken(), Notes());
    ui::MainQueue::runFor(0.2);
    // ranges::sort() returns the end of the range, so what counts here is its effect: the notes
    // are in alphabetical order, whichever answer came first.
    EXPECT_EQ(std::ranges::sort(notes), notes.end());
    EXPECT_EQ(taken(), (Notes{"image", "page", "send", "stations"}));

    connection->delay = 0;
    connection->failure = LoadError::Kind::offline;
    askAll();
    settle();
    std::ranges::sort(notes);
    EXPECT_EQ(taken(), (Notes{"image: Load error: offline", "page: Load error: offline", "send: Load error: offline",
                              "stations: Load error: offline"}));
}

TEST_F(ServicesTest, StarsAreSavedBeforeTheResponseUnlessTheRequestFails) {
    auto& reviews = ui::OwnReviews::shared();
    const ui::Url url = Catalogue::url("write-review/ledger-of-clouds");
    const ui::Review written{2, "Vapour", ""};
    connection->delay = 8;
    // The successful pass has to come first. It leaves the written review with 2 stars in place,
    // and the failing pass expects to find those 2 stars unchanged.
    for (bool fails : {false, true}) {
        if (fails) connection->failure = LoadError::Kind::offline;
        store->send({.method = "POST", .url = Catalogue::url("rate/ledger-of-clouds"), .body = R"({"stars":"5"})"});
        // The response is still 8 seconds away, so 5 stars at this point can't have come from it.
        settle();
        EXPECT_EQ(reviews.review(url)->stars, fails ? 2 : 5);
        // The user writes a review while the request is still under way. Running for 9 seconds
        // passes the response at 8, which must not overwrite the newer review, whether it is a
        // success or an error.
        reviews.setReview(url, written);
        ui::MainQueue::runFor(9);
        EXPECT_EQ(reviews.review(url), written);
    }
}

TEST_F(ServicesTest, AddressesFromOutsideAreResolved) {
    // The first six addresses lead to a page and the last three to an error. The notes are
    // compared unsorted, so the answers must also arrive in the order of the requests.
    for (const char* address :
         {"podcast/owl-hours", "article/recording-the-dark", "charts/fiction", "episode/owl-hours/6",
          "station-settings/on-the-way", "library/savedEpisodes", "page/owl-hours", "episode/owl-hours/99", ""}) {
        store->resolve(Catalogue::url(address), true)
            .then(
                [&](const Ref<Action>& action) {
                    auto flow = ui::as<FlowAction>(action);
                    EXPECT_EQ(flow->origin, FlowOrigin::incomingUrl);
                    notes.push_back(std::string(name(flow->page)));
                },
                [&](const auto& error) { notes.push_back(error->description()); });
    }
    settle();
    EXPECT_EQ(notes, (Notes{"product", "article", "topCharts", "episodeDetails", "stationSettings", "savedEpisodes",
                            "Load error: not found", "Load error: not found", "Load error: not found"}));
}

TEST_F(ServicesTest, ReviewsHaveSeveralPagesAndOpenAtTheirPosition) {
    size_t count = 0;
    std::optional<ui::Url> next = Catalogue::url("reviews/small-hours-physics");
    while (next) {
        // The exchange clears next before the request is made, and only a page that names a
        // successor sets it again. The loop therefore ends after the last page, and also if a
        // request fails.
        store->page(*std::exchange(next, {})).then([&](const Ref<Page>& page) {
            count += page->shelves.front()->items.size();
            next = page->nextPageUrl;
        });
        settle();
    }
    EXPECT_EQ(count, 200);

    store->podcast(Catalogue::url("podcast/small-hours-physics")).then([&](const Ref<PodcastProductPage>& podcast) {
        for (const auto& shelf : podcast->shelves) {
            if (shelf->contentType != ShelfContentType::reviews) continue;
            for (const auto& item : shelf->items) {
                auto page = ui::as<FlowAction>(item->clickAction)->pageData<ReviewsPage>();
                const auto& all = page->shelves.front()->items;
                // The selected review must be one of the items on the page it opens; otherwise the
                // page would have no position to open at.
                EXPECT_NE(std::ranges::find(all, Ref<ModelProtocol>(page->selectedReview)), all.end());
                EXPECT_EQ(page->selectedReview->title, ui::as<Review>(item)->title);
                // The review in the shelf leads to this page through its click action, but the
                // selected one on the page leads nowhere further.
                EXPECT_FALSE(page->selectedReview->clickAction);
                notes.push_back("review");
            }
        }
    });
    settle();
    // The expectations above run inside a callback and a filtered loop, so they would pass
    // unnoticed if no review were reached. Eight notes prove that eight reviews were checked.
    EXPECT_EQ(notes, Notes(8, "review"));
}

TEST_F(ServicesTest, AnAccountHasEachPurchasedAppOnce) {
    auto& database = VLKPurchasesDatabase::shared();
    const auto owner = SampleDevice::owner.identifier;
    signIn({});
    database.setPurchases({{{.accountId = owner, .storeId = 2}, {.accountId = owner, .storeId = 1}}});
    // These are added while nobody is signed in and carry no account. Signing in below hands them
    // to the owner, who already has app 1.
    for (int64_t app : {1, 3, 4}) database.add({.storeId = app});
    signIn(SampleDevice::owner);
    std::vector<int64_t> apps;
    for (const ui::PurchasableItem& purchase : *database.all())
        if (purchase.accountId == owner) apps.push_back(purchase.storeId);
    // The latest additions come first: 4 and 3, then the owner's earlier 2 and 1. App 1 was added
    // a second time but is listed once, at its old place.
    EXPECT_EQ(apps, (std::vector<int64_t>{4, 3, 2, 1}));
}

TEST_F(ServicesTest, EachAccountHasItsOwnPurchases) {
    auto device = make<SampleDevice>(*Catalogue::shared());
    // Asks the store anew on each call and returns the titles from all shelves in page order, for
    // whichever account is signed in at that moment.
    auto purchases = [&] {
        Notes titles;
        store->purchases().then([&](const Ref<Page>& page) {
            for (const auto& shelf : page->shelves)
                for (const auto& item : shelf->items) titles.push_back(*ui::as<Lockup>(item)->title);
        });
        settle();
        return titles;
    };
    Notes expected = purchases();
    EXPECT_EQ(expected.size(), 9u);
    for (const char* address : {"app/tidepool-tactics", "app/grumpy-vegetables"}) {
        const App& app = *Catalogue::shared()->find<App>(address);
        VLKPurchasesDatabase::shared().add({.accountId = SampleDevice::owner.identifier, .storeId = app.number});
        // A new purchase is expected at the top, so the second app ends up before the first, and
        // the list grows from 9 to 11 titles.
        expected.insert(expected.begin(), app.title);
    }
    EXPECT_EQ(purchases(), expected);
    signIn(SampleDevice::accountOf("Ada"));
    EXPECT_EQ(purchases(), Notes{"Nocturne Footpaths"});
    signIn(SampleDevice::accountOf("Bob"));
    EXPECT_EQ(purchases(), Notes());
    // The blank after the name must not matter. Bob's empty list was current before, so Ada's
    // purchase can only show up if this sign-in worked.
    store->signIn("Ada ", "lovelace");
    settle();
    EXPECT_EQ(purchases(), Notes{"Nocturne Footpaths"});
    signIn({});
    EXPECT_EQ(purchases(), Notes());
}

TEST_F(ServicesTest, SearchFindsPodcastsAndEpisodes) {
    Ref<Page> found, nothing;
    // The term is in capitals and the expected title is not, so the search has to ignore case.
    store->searchPodcasts("MOON").then([&](const Ref<Page>& page) { found = page; });
    store->searchPodcasts("xyzzy").then([&](const Ref<Page>& page) { nothing = page; });
    store->searchHints("owl").then([&](const Notes& hints) { notes = hints; });
    settle();
    // This is an assertion because the next line reads the first shelf and must not run without
    // one.
    ASSERT_EQ(found->shelves.size(), 2u);
    EXPECT_EQ(ui::as<Lockup>(found->shelves[0]->items[0])->title, "Why Is the Moon Following Us?");
    // A search without matches is answered with a page that has no shelves, not with an error.
    EXPECT_TRUE(nothing->shelves.empty());
    EXPECT_EQ(notes, Notes{"Owl Hours"});
}

TEST_F(ServicesTest, ASearchInTheStoreFindsEveryKindOfResult) {
    std::set<size_t> kinds;
    store->search({.term = "for"}).then([&](const SearchResponse& found) {
        for (const auto& result : found.results) kinds.insert(result->value.index());
    });
    settle();
    // The set holds the index of each variant alternative that occurred. It reaches the size of
    // the variant only if every kind of result was found at least once.
    EXPECT_EQ(kinds.size(), std::variant_size_v<decltype(SearchResult::value)>);
}

TEST_F(ServicesTest, TheLibraryFindsAddedPodcastsAndEpisodes) {
    const Episode& added = *library->find<Episode>(TolmId("paper-comet/1"));
    auto found = [&](const std::string& term) {
        library->search(term).then([&](const LibrarySearchResponse& answer) {
            for (const auto& show : answer.shows) notes.push_back(*show->title);
            for (const auto& episode : answer.episodes) notes.push_back(*episode->title);
        });
        settle();
        return taken();
    };
    // The episode can be looked up by its id, but a search must not return it until it has been
    // added.
    EXPECT_EQ(found(added.title), Notes());
    library->addEpisode(SampleLibrary::uuid(added.address()));
    settle();
    EXPECT_EQ(found(added.title), Notes{added.title});
    // The title doesn't contain the word, so the search has to look at more than titles.
    EXPECT_EQ(found("comedy"), Notes{"Two Geese, One Lift"});
}

TEST_F(ServicesTest, ASubscriptionChangesTheStateForBothIds) {
    auto states = library->podcastStateController();
    // The same podcast is watched under its store id and under its library id. Both machines have
    // to report the same state after a change.
    auto inStore = states->stateMachine(TolmId("paper-comet"));
    auto inLibrary = states->stateMachine(SampleLibrary::uuid("podcast/paper-comet"));
    EXPECT_EQ(inStore->currentState().value.index(), PodcastState{PodcastState::NotInLibrary()}.value.index());
    library->observeChanges(library, [&](LibraryChange change) { notes.push_back(std::to_string(int(change))); });

    library->addPodcast(make<velmora::Podcast>(), TolmId("paper-comet"));
    // The state changes at once, before the queue has run, so that a screen can show the wait
    // immediately.
    EXPECT_EQ(inStore->currentState(), PodcastState{PodcastState::Waiting()});
    settle();
    PodcastState subscribed{PodcastState::InLibrary{SampleLibrary::uuid("podcast/paper-comet"), true}};
    EXPECT_EQ(inStore->currentState(), subscribed);
    EXPECT_EQ(inLibrary->currentState(), subscribed);
    // The numbers are the values of LibraryChange, in the order in which the observer was told.
    EXPECT_EQ(taken(), (Notes{"3", "1"}));

    note(library->deleteShow(SampleLibrary::uuid("podcast/paper-comet")), "deleted");
    settle();
    EXPECT_EQ(inStore->currentState(), PodcastState{PodcastState::NotInLibrary()});
    // The promise of the deletion is resolved after the observer has heard of all three changes.
    EXPECT_EQ(taken(), (Notes{"2", "3", "1", "deleted"}));
    note(library->podcast(SampleLibrary::uuid("podcast/paper-comet")), "page");
    settle();
    EXPECT_EQ(taken(), Notes{"page: Load error: not found"});

    connection->failure = LoadError::Kind::offline;
    library->addPodcast(make<velmora::Podcast>(), TolmId("paper-comet"));
    settle();
    // A failed addition must return to the initial state and not remain in Waiting.
    EXPECT_EQ(inStore->currentState(), PodcastState{PodcastState::NotInLibrary()});
}

TEST_F(ServicesTest, EpisodesAreAddedAndDownloaded) {
    std::string uuid = SampleLibrary::uuid("episode/paper-comet/1");
    auto machine = library->episodeStateController()->stateMachine(TolmId("paper-comet/1"));
    // Only episodes in the library can be downloaded, so this call must leave the state as it is.
    library->downloadEpisode(uuid);
    EXPECT_EQ(machine->currentState(), EpisodeState{EpisodeState::NotInLibrary()});
    library->addEpisode(uuid);
    // Setting the playback between the addition and its answer must not end the waiting state.
    library->setPlayback({{library->find<Episode>(uuid), 12}});
    EXPECT_EQ(machine->currentState(), EpisodeState{EpisodeState::Waiting()});
    settle();
    EXPECT_EQ(machine->currentState(), EpisodeState{EpisodeState::InLibrary{uuid}});

    library->downloadEpisode(uuid);
    ui::MainQueue::runFor(1.01);
    // A quarter is done after about one second. At that pace a download takes about four seconds,
    // so the runs of 5 below are long enough for a complete one.
    EXPECT_NEAR(std::get<EpisodeState::Downloading>(machine->currentState().value).progress, 0.25, 0.01);
    library->cancelDownload(TolmId("paper-comet/1"));
    // This waits longer than a whole download takes, to show that the cancelled one doesn't finish
    // later after all.
    ui::MainQueue::runFor(5);
    EXPECT_EQ(machine->currentState(), EpisodeState{EpisodeState::InLibrary{uuid}});
    library->downloadEpisode(uuid);
    ui::MainQueue::runFor(5);
    EXPECT_EQ(machine->currentState(), EpisodeState{EpisodeState::Downloaded{uuid}});
    library->removeDownload(uuid);
    settle();
    // Removing the download keeps the episode itself in the library.
    EXPECT_EQ(machine->currentState(), EpisodeState{EpisodeState::InLibrary{uuid}});

    // The addition has to settle first, because a download is ignored while the episode is not in
    // the library.
    library->addEpisode(SampleLibrary::uuid("episode/paper-comet/2"));
    settle();
    Notes downloads;
    for (const char* address : {"episode/paper-comet/2", "episode/owl-hours/1"})
        library->downloadEpisode(SampleLibrary::uuid(address));
    for (const Episode* episode : library->downloads()) downloads.push_back(episode->address());
    EXPECT_EQ(downloads, (Notes{"episode/paper-comet/2", "episode/owl-hours/1"})) << "in the order of their start";
    // This episode is deleted while its download is still running, which must succeed. The second
    // call names an unknown episode and must be rejected.
    note(library->deleteEpisode(SampleLibrary::uuid("episode/owl-hours/1")), "deleted");
    note(library->deleteEpisode(SampleLibrary::uuid("episode/owl-hours/99")), "deleted");
    ui::MainQueue::runFor(1);
    EXPECT_EQ(notes, (Notes{"deleted", "deleted: Load error: not found"}));
}

TEST_F(ServicesTest, APlayedEpisodeIsReplacedByTheNextOne) {
    // Asks both places and joins the answers, Listen Now first. Two equal titles therefore mean
    // that both offer the same episode.
    auto next = [&](const std::string& podcast) {  // the titles in Listen Now and on the podcast's page
        Notes titles;
        library->listenNowEpisodes().then([&](const auto& episodes) {
            for (const auto& episode : episodes)
                if (episode->episodeUuid.starts_with(SampleLibrary::uuid("episode/" + podcast)))
                    titles.push_back(*episode->title);
        });
        library->podcast(SampleLibrary::uuid("podcast/" + podcast)).then([&](const auto& page) {
            titles.push_back(*page->quickPlay->title);
        });
        settle();
        return titles;
    };
    const Episode& begun = *library->find<Episode>(TolmId("owl-hours/6"));
    const Episode& newest = *library->find<Episode>(TolmId("owl-hours/4"));
    EXPECT_EQ(next("owl-hours"), Notes(2, begun.title));
    library->markPlayed(begun, true);
    EXPECT_EQ(next("owl-hours"), Notes(2, newest.title));
    library->setPlayback({{&begun, 12}});
    EXPECT_EQ(next("owl-hours"), Notes(2, begun.title)) << "it is heard once more";
    library->unsubscribe(*begun.podcast);
    // A single title is left, so only one of the two places still offers the episode after
    // unsubscribing.
    EXPECT_EQ(next("owl-hours"), Notes{begun.title});
}

TEST_F(ServicesTest, StationsAreMovedAndDeleted) {
    auto titles = [&] {
        Notes titles;
        library->stations().then([&](const auto& stations) {
            for (const auto& station : stations) titles.push_back(station->title);
        });
        settle();
        return titles;
    };
    EXPECT_EQ(titles(), (Notes{"On the Way", "Washing-Up", "Falling Asleep", "Rainy Sundays"}));
    // The position counts in the list without the moved station: taken from place 0 and inserted
    // at 2, it stands behind the two that moved up.
    library->moveStation(SampleLibrary::uuid("station/on-the-way"), 2);
    EXPECT_EQ(titles(), (Notes{"Washing-Up", "Falling Asleep", "On the Way", "Rainy Sundays"}));
    library->moveStation(SampleLibrary::uuid("station/on-the-way"), 1);
    EXPECT_EQ(titles(), (Notes{"Washing-Up", "On the Way", "Falling Asleep", "Rainy Sundays"}));
    library->deleteStation(SampleLibrary::uuid("station/washing-up"));
    EXPECT_EQ(titles(), (Notes{"On the Way", "Falling Asleep", "Rainy Sundays"}));
}

}  // namespace
}  // namespace host
