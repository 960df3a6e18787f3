/*
 * Checks what lies between the app and its store: requests through the wrapper, the headers sent
 * with them, notices about reachability, and the removal of page content that cannot be shown. The
 * manual store records requests and holds them until a test answers, while Diagnostics collects
 * the errors and validation incidents. Promise callbacks and library changes are delivered by the
 * main queue, so tests run it before they look at results. The page checks take no store as an
 * argument; they reach the diagnostics through the current wrapper, which a test therefore has to
 * keep alive.
 */
#include <thread>

#include "kit/models/Artwork.h"
#include "kit/models/FramedMedia.h"
#include "kit/models/Lockup.h"
#include "kit/models/Page.h"
#include "kit/models/Quote.h"
#include "kit/models/Review.h"
#include "kit/models/Shelf.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardMedia.h"
#include "kit/models/TodayCardOverlay.h"
#include "kit/providers/CheckedPage.h"
#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/base/NotificationCenter.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"

namespace velmora {
namespace {

using Notes = std::vector<std::string>;

// Incidents stay grouped by report, so a test can tell one report with seven incidents from seven
// separate reports.
struct Diagnostics : ui::Object, StoreDataDiagnostics {
    void reportValidationIncidents(const std::vector<Ref<ValidationIncident>>& incidents) override {
        reports.push_back(incidents);
    }
    void reportError(const Ref<ui::Error>& error, LogType type) override { errors.push_back(error->description()); }

    std::vector<std::vector<Ref<ValidationIncident>>> reports;
    Notes errors;
};

struct Headers : ui::Object, StoreHeadersProvider {
    explicit Headers(std::map<std::string, std::string> fields) : fields(std::move(fields)) {}
    std::map<std::string, std::string> headers() const override { return fields; }

    const std::map<std::string, std::string> fields;
};

class ProvidersTest : public ui::ClockedTest {
protected:
    // The caller has to hold the result, because the wrapper is the current store only while it
    // exists. Store and diagnostics are those of the fixture, so tests can inspect them directly.
    Ref<StoreDataProviderWrapper> makeWrapper(Ref<StoreHeadersProvider> headers = nullptr) {
        return make<StoreDataProviderWrapper>(
            StoreDataProviderFactory{{.metricsRecorder = make<InMemoryMetricsRecorder>(),
                                      .diagnostics = diagnostics,
                                      .headersProvider = std::move(headers),
                                      .store = store},
                                     make<NetworkObserver>()});
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<Diagnostics> diagnostics = make<Diagnostics>();
};

// Store and Library override no request, so the protocols' own implementations answer with an
// error. The error reaches the caller each time, but the log gets one line for each kind of
// request.
TEST_F(ProvidersTest, UnsupportedRequestsFailAndAreLoggedOnce) {
    ui::OutputCapture output;
    Notes errors;
    auto note = [&](const Ref<ui::Error>& error) {
        errors.push_back(error->description());
        // This adds nothing to the log here, since the expected output consists only of the three
        // lines about missing support.
        logFailure("Could not load", error);
    };
    struct Store : ui::Object, StoreDataProviderProtocol {};
    struct Library : ui::Object, LibraryDataProviderProtocol {};
    auto library = make<Library>();
    // The wrapper is built by hand because makeWrapper would use the manual store, which does
    // support pages.
    auto wrapper = make<StoreDataProviderWrapper>(
        StoreDataProviderFactory{{.diagnostics = diagnostics, .store = make<Store>()}, make<NetworkObserver>()});
    // The second round shows that callers still get their errors although nothing more is logged.
    for (int turn = 0; turn < 2; ++turn) {
        errors.clear();
        wrapper->page({}).then(nullptr, note);
        library->menu().then(nullptr, note);
        library->subscribe("show");
        ui::MainQueue::runFor(0);
        EXPECT_EQ(errors, (Notes{"Load error: unsupported (page)", "Load error: unsupported (menu)"}));
    }
    EXPECT_EQ(output.logged(), (Notes{"The store does not support page", "The library does not support menu",
                                      "The library does not support subscribing"}));
    // An unsupported request is not an error for the diagnostics.
    EXPECT_EQ(diagnostics->errors, Notes{});
    // The default implementation has to return the same controller each time, or states set
    // through one call would be lost to the next.
    EXPECT_EQ(library->episodeStateController(), library->episodeStateController());
}

// Calls the protocol's own implementation, as for a request that the wrapper does not override.
TEST_F(ProvidersTest, ARequestThatTheWrapperDoesNotForwardIsFatal) {
    // Turns a fatal error into an exception that the test can expect, instead of ending the
    // process.
    ui::FatalGuard guard;
    EXPECT_THROW(makeWrapper()->StoreDataProviderProtocol::page({}), ui::FatalError);
}

TEST_F(ProvidersTest, LibraryObserversAreNotifiedOnTheMainThread) {
    struct Library : ui::Object, LibraryDataProviderProtocol {};
    auto library = make<Library>();
    std::vector<LibraryChange> seen;
    library->observeChanges(library, [&](LibraryChange change) {
        EXPECT_TRUE(ui::MainQueue::isCurrent());
        seen.push_back(change);
    });
    // The thread has ended before seen is checked, so an empty list means that the change waits
    // for the main queue and not that the thread was slow.
    std::thread([&] { library->reportChange(LibraryChange::shows); }).join();
    EXPECT_TRUE(seen.empty());
    ui::MainQueue::runFor(0);
    EXPECT_EQ(seen, std::vector{LibraryChange::shows});
}

TEST_F(ProvidersTest, TheCurrentStoreIsTheWrapperWhileItExists) {
    auto wrapper = makeWrapper();
    EXPECT_EQ(currentStore(), wrapper);
    Ref<Page> received;
    wrapper->page(*ui::Url::parse("app:/a")).then([&](const Ref<Page>& page) { received = page; });
    // Nobody handles the result of this request, yet its failure must reach the diagnostics.
    wrapper->updates();
    EXPECT_EQ(store->asked, (Notes{"page app:/a", "updates"}));
    auto page = make<Page>();
    // The numbers are positions among the requests made: 0 is the page and 1 the updates.
    // Answering the first does not renumber the second.
    store->answer(page, 0);
    store->fail(LoadError::Kind::offline, 1);
    ui::MainQueue::runFor(0);
    EXPECT_EQ(received, page);
    EXPECT_EQ(diagnostics->errors, Notes{"Load error: offline"});
    wrapper = nullptr;
    // Code that asks for the current store gets an object even when no wrapper is left.
    EXPECT_TRUE(currentStore());
}

// Later providers win over earlier ones, and the request's own fields win over both. Here a=1
// comes from the first provider, b=2 from the second, and c=own from the request although both
// providers set c.
TEST_F(ProvidersTest, RequestsHaveTheHeadersOfAllProviders) {
    auto headers = make<CompoundHeadersProvider>();
    headers->add(make<Headers>(std::map<std::string, std::string>{{"a", "1"}, {"b", "1"}, {"c", "1"}}));
    headers->add(make<Headers>(std::map<std::string, std::string>{{"b", "2"}, {"c", "2"}}));
    auto wrapper = makeWrapper(headers);
    // The action is given no store; it sends its request through the current wrapper, which adds
    // the headers.
    auto action = make<HttpAction>();
    action->request = {.url = *ui::Url::parse("s://h"), .headers = {{"c", "own"}}};

    std::string answer;
    auto promise = action->start(ui::WorkerQueue::global());
    promise.then([&](const std::string& text) { answer = text; });
    ui::MainQueue::runFor(0);
    EXPECT_EQ(store->asked, Notes{"send GET a=1 b=2 c=own s://h"});
    store->answer(std::string("done"));
    ui::MainQueue::runFor(0);
    EXPECT_EQ(answer, "done");
}

TEST_F(ProvidersTest, ReachabilityChangesOfTheStoreArePosted) {
    auto wrapper = makeWrapper();
    Notes notes;
    using Wrapper = StoreDataProviderWrapper;
    auto observation = ui::NotificationCenter::main().observe(
        Wrapper::StoreReachabilityChangedNotification, [&](const ui::Notification& notification) {
            notes.push_back(*notification.value<bool>(Wrapper::StoreReachabilityChangedIsReachableKey) ? "yes" : "no");
        });
    // Three reports lead to only two notifications, because one is posted when the store's
    // reachability changes and not for each report.
    NetworkObserver::report(false, false, true);
    NetworkObserver::report(false, true, true);
    EXPECT_FALSE(wrapper->isStoreReachable());
    NetworkObserver::report(true, false, true);
    // The main queue has not been run, so the notifications were posted while report was still
    // running.
    EXPECT_EQ(notes, (Notes{"no", "yes"}));
}

Ref<Shelf> shelfOf(ShelfContentType type, std::vector<Ref<ModelProtocol>> items) {
    auto shelf = make<Shelf>(type);
    shelf->items = std::move(items);
    return shelf;
}

// The title lets a test recognise a card that was replaced by a copy.
Ref<TodayCard> cardWith(Ref<TodayCardMedia> media, Ref<TodayCardOverlay> overlay = nullptr) {
    auto card = make<TodayCard>();
    card->title = "Card";
    card->media = std::move(media);
    card->overlay = std::move(overlay);
    return card;
}

TEST_F(ProvidersTest, ItemsThatNoCellCanShowAreRemoved) {
    auto wrapper = makeWrapper();
    auto page = make<Page>();
    auto lockup = make<Lockup>();
    auto good = shelfOf(ShelfContentType::smallLockup, {lockup});
    // This shelf has no items but a url to load them from, so it must not be dropped as empty.
    auto later = make<Shelf>(ShelfContentType::brick);
    later->url = ui::Url::parse("app:/later");
    page->title = "Title";
    page->shelves = {good, later};
    // A page with nothing to correct comes back as the same object, without a copy or a report.
    EXPECT_EQ(checked(page), page);
    EXPECT_TRUE(diagnostics->reports.empty());

    auto flat = shelfOf(ShelfContentType::smallLockup, {lockup});
    flat->rowsPerColumn = 0;
    // Four of the seven entries remain: good, the mixed shelf with only its lockup, flat with a
    // corrected row count, and later. The null entry goes, and so do the artwork shelf and the
    // card shelf, which have no usable item left.
    page->shelves = {good,
                     nullptr,
                     shelfOf(ShelfContentType::smallLockup, {make<Artwork>(), lockup, nullptr}),
                     shelfOf(ShelfContentType::artwork, {lockup}),
                     flat,
                     shelfOf(ShelfContentType::todayCard, {cardWith(make<TodayCardMediaGrid>())}),
                     later};
    auto result = checked(page);
    ASSERT_EQ(result->shelves.size(), 4u);
    EXPECT_EQ(result->title, "Title");
    // Shelves without faults are shared with the original page, not copied.
    EXPECT_EQ(result->shelves[0], good);
    EXPECT_EQ(result->shelves[1]->items, std::vector<Ref<ModelProtocol>>{lockup});
    EXPECT_EQ(result->shelves[2]->rowsPerColumn, 1);
    EXPECT_EQ(result->shelves[3], later);
    EXPECT_EQ(page->shelves.size(), 7u);  // unchanged, since the store may still use it
    // The correction from 0 to 1 was made in a copy of the shelf.
    EXPECT_EQ(flat->rowsPerColumn, 0);
    // All incidents of one page are handed over in a single report.
    ASSERT_EQ(diagnostics->reports.size(), 1u);
    EXPECT_EQ(diagnostics->reports[0].size(), 7u);

    auto reviews = make<ReviewsPage>();
    reviews->selectedReview = make<Review>();
    // The null shelf forces a copy, which shows that the copy is still a ReviewsPage and keeps the
    // fields of that type.
    reviews->shelves = {nullptr};
    EXPECT_EQ(ui::as<ReviewsPage>(checked(reviews))->selectedReview, reviews->selectedReview);
}

TEST_F(ProvidersTest, ImagesWithoutASizeAreReportedOnce) {
    auto wrapper = makeWrapper();
    // The two differ only in their size: sound gets 1 by 1, while flat keeps an artwork whose size
    // was not set.
    auto flat = make<FramedArtwork>(), sound = make<FramedArtwork>();
    flat->artwork = make<Artwork>();
    sound->artwork = make<Artwork>();
    sound->artwork->width = sound->artwork->height = 1;
    auto quote = make<Quote>(), quoteWithPicture = make<Quote>();
    quoteWithPicture->artwork = flat->artwork;
    auto videosInRow = shelfOf(ShelfContentType::framedVideo, {make<FramedVideo>()});
    videosInRow->isHorizontal = true;
    // The artwork without a size is used in three shelves, and flat stands twice in the first, yet
    // the whole list leads to one report with four incidents.
    std::vector<Ref<Shelf>> shelves = {shelfOf(ShelfContentType::framedArtwork, {flat, sound, flat}),
                                       shelfOf(ShelfContentType::quote, {quote, quoteWithPicture}),
                                       shelfOf(ShelfContentType::artwork, {flat->artwork, sound->artwork}),
                                       shelfOf(ShelfContentType::framedVideo, {make<FramedVideo>()}), videosInRow};
    EXPECT_EQ(checked(shelves), shelves);  // the items stay, because their texts are visible
    ASSERT_EQ(diagnostics->reports.size(), 1u);
    EXPECT_EQ(diagnostics->reports[0].size(), 4u);
}

// A card needs complete media to stay, while an incomplete overlay costs it only the overlay. Of
// the six cards, complete and halfCard remain.
TEST_F(ProvidersTest, IncompleteTodayCardsAreRemoved) {
    auto river = make<TodayCardMediaRiver>();
    // One missing lockup is enough to make the whole river card incomplete.
    river->lockups = {make<Lockup>(), nullptr};
    auto complete = cardWith(make<TodayCardMediaArtwork>());
    auto halfCard = cardWith(make<TodayCardMediaArtwork>(), make<TodayCardLockupOverlay>());
    auto page = make<ArticlePage>();
    page->shelves = {
        shelfOf(ShelfContentType::todayCard, {complete, cardWith(nullptr), cardWith(make<TodayCardMediaVideo>()),
                                              cardWith(make<TodayCardMediaAppIcon>()), cardWith(river), halfCard})};
    page->card = cardWith(make<TodayCardInAppPurchase>());

    // The cast succeeds only if the corrected copy is still an ArticlePage.
    auto result = ui::as<ArticlePage>(checkedTodayPage(page));
    ASSERT_TRUE(result);
    // The page's own card follows the same rule as the cards in shelves; its media names no
    // purchase.
    EXPECT_FALSE(result->card);
    ASSERT_EQ(result->shelves.size(), 1u);
    const auto& cards = result->shelves[0]->items;
    ASSERT_EQ(cards.size(), 2u);
    EXPECT_EQ(cards[0], complete);
    // This is a copy of halfCard without the overlay. The original keeps its overlay, as the last
    // line checks.
    EXPECT_EQ(ui::as<TodayCard>(cards[1])->title, "Card");
    EXPECT_FALSE(ui::as<TodayCard>(cards[1])->overlay);
    EXPECT_TRUE(halfCard->overlay);
}

}  // namespace
}  // namespace velmora
