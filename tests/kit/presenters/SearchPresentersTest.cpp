/*
 * Checks the presenters for trending searches, typed hints, store results and podcast results.
 * Requests stay open until a test answers them, by default the latest one, which lets answers
 * arrive late or out of order. The recurring questions are which inputs send a new request, which
 * answers are ignored, and how null or empty entries are dropped before items are counted.
 */
#include "kit/models/Artwork.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/Paragraph.h"
#include "kit/presenters/SearchHintsPresenter.h"
#include "kit/presenters/TrendingSearchesPresenter.h"
#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/base/NotificationCenter.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

using SearchTermsTest = PresenterTest;
using Terms = std::vector<std::string>;

TEST_F(SearchTermsTest, TrendingSearchesLoadWhenTheStoreBecomesReachable) {
    auto presenter = present<TrendingSearchesPresenter>(store);
    presenter->viewDidLoad();
    store->fail();
    callsAfterTurn();
    using Store = StoreDataProviderWrapper;
    // Becoming unreachable must not retry the failed load. Becoming reachable does, which makes
    // two requests in total.
    for (bool isReachable : {false, true}) {
        ui::NotificationCenter::main().post(Store::StoreReachabilityChangedNotification, nullptr,
                                            {{Store::StoreReachabilityChangedIsReachableKey, isReachable}});
    }
    EXPECT_EQ(store->asked.size(), 2u);
    // The empty term is dropped, so three items remain and index 1 is "boats".
    store->answer(TrendingSearches{"Trending", {"owls", "", "boats", "night trains"}});
    callsAfterTurn();
    std::string separators;
    for (int index = 0; index < presenter->numberOfItems(); ++index) {
        separators += presenter->showsSeparator(index, true) ? "|" : ".";
        separators += presenter->showsSeparator(index, false) ? "|" : ".";
    }
    // Each item adds two marks, the first for true and the second for false. Item 0 gives "||",
    // item 1 gives "|." and item 2 gives "..".
    EXPECT_EQ(separators, "|||...");
    presenter->didSelectItem(3);
    presenter->didSelectItem(1);
    EXPECT_EQ(view->takeCalls(), Calls{"perform SearchAction"});
    EXPECT_EQ(ui::as<SearchAction>(view->lastAction)->term, "boats");
}

TEST_F(SearchTermsTest, HintsMatchTheTypedText) {
    auto presenter = present<SearchHintsPresenter>(store);
    presenter->setTerm("o");
    presenter->viewDidLoad();
    presenter->setTerm("ow");
    // The same term again sends no request, so "ow" appears once in the list at the end.
    presenter->setTerm("ow");
    store->answer(Terms{"owls"});
    callsAfterTurn();
    // Answers the first request, for "o", after the term has become "ow". The late answer must not
    // replace the hints for "ow".
    store->answer(Terms{"otters"}, 0);
    EXPECT_EQ(callsAfterTurn(), Calls{});
    EXPECT_EQ(presenter->action(0)->term, "owls");

    presenter->setTerm("owx");
    store->fail();
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: failed");
    // The failure keeps the previous hint instead of emptying the list.
    EXPECT_EQ(presenter->numberOfItems(), 1);
    presenter->setTerm("o");
    // Clearing the term empties the list without a request, and the answer for "o" that arrives
    // afterwards must not fill it again.
    presenter->setTerm("");
    store->answer(Terms{"otters"});
    EXPECT_EQ(callsAfterTurn().back(), "reloadData");
    EXPECT_EQ(presenter->numberOfItems(), 0);
    EXPECT_EQ(store->asked, (Calls{"searchHints o", "searchHints ow", "searchHints owx", "searchHints o"}));
}

class SearchResultsTest : public PresenterTest {
protected:
    // Adds two unusable entries after the count usable ones, so results(2) holds four entries but
    // shows two. A nextPage token makes another page available.
    static SearchResponse results(int count, std::optional<std::string> nextPage = {}) {
        SearchResponse answer;
        answer.nextPage = std::move(nextPage);
        while (count-- > 0) {
            auto lockup = make<Lockup>();
            lockup->clickAction = make<Action>();
            answer.results.push_back(make<SearchResult>());
            answer.results.back()->value = SearchResult::Content{lockup};
        }
        answer.results.push_back(make<SearchResult>());  // without a lockup
        answer.results.push_back(nullptr);
        auto prices = make<SearchFacetSet>();
        prices->facetType.name = "price";
        prices->values = {{"free", "Free"}, {"paid", "Paid"}};
        answer.facetSets = {prices};
        return answer;
    }

    // Created together with the fixture, but nothing is requested until a test calls viewDidLoad.
    const Ref<SearchResultsPresenter> presenter = present<SearchResultsPresenter>(store, "owls");
};

TEST_F(SearchResultsTest, ResultsAreLoadedPageByPage) {
    presenter->viewDidLoad();
    store->answer(results(2, "2"));
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator", "reloadData",
                                       "setAutoPlayEnabled", "searchCompleted"}));
    presenter->loadNextPage();
    store->answer(results(1));
    // The first page filled rows 0 and 1, so the new result is added as 0.2 without a full reload.
    EXPECT_EQ(callsAfterTurn(),
              (Calls{"showNextPageLoading", "hideNextPageLoading", "showResults 0.2", "searchCompleted"}));
    EXPECT_FALSE(presenter->hasNextPage());
    EXPECT_EQ(store->asked, (Calls{"search owls", "search owls from 2"}));
    presenter->didSelectResult({0, 2});
    // Row 3 does not exist, and result 0 is not an ad, so just the selection of row 2 performs an
    // action.
    presenter->didSelectResult({0, 3});
    presenter->performAdAction({0, 0});
    EXPECT_EQ(view->takeCalls(), Calls{"perform Action"});
}

TEST_F(SearchResultsTest, AFilterStartsANewSearch) {
    // Plays both facet views at once, so a single string shows the order of opening and closing
    // across them.
    struct FacetPages : ui::Object, SearchFacetSetsPresenterView, SearchFacetValuesPresenterView {
        void showSelectedFacetSet() override { calls += "show "; }
        void dismissFacetValues() override { calls += "dismiss "; }
        std::string calls;
    };
    auto pages = make<FacetPages>();
    presenter->setFacetSetsView(pages);
    presenter->setFacetValuesView(pages);
    presenter->viewDidLoad();
    store->answer(results(2));
    callsAfterTurn();

    presenter->didSelectFacetSet(0);
    // Value 1 is "paid" and starts the filtered search; there is no value 2, so the next call does
    // nothing.
    presenter->selectFacetValue(1, 0);
    presenter->selectFacetValue(2, 0);
    EXPECT_EQ(pages->calls, "show dismiss ");
    EXPECT_EQ(presenter->facetSet(0)->selectedValue()->title, "Paid");
    store->fail();
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: failed");
    // Reloading after the failure repeats the search with the filter still applied.
    presenter->reload(true);
    store->answer(results(0));
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator", "reloadData",
                                       "setAutoPlayEnabled", "showNoResults owls", "searchCompleted"}));
    // The answer brought a new facet set without any selection, so the presenter must carry the
    // choice over.
    EXPECT_TRUE(presenter->facetValue(1, 0)->isSelected);

    // Selecting the chosen value again clears it, and the search goes out without a filter.
    presenter->selectFacetValue(1, 0);
    EXPECT_EQ(presenter->facetSet(0)->selectedValue(), std::nullopt);
    EXPECT_EQ(store->asked, (Calls{"search owls", "search owls price=paid", "search owls price=paid", "search owls"}));
}

using PodcastResultsTest = PresenterTest;

TEST_F(PodcastResultsTest, LibraryResultsAreShownOrAMessageIfThereAreNone) {
    auto presenter = present<QuellanSearchResultsPresenter>(library, "owls");
    presenter->viewDidLoad();
    // The empty first list gets no section and the null episode no row, so section 0 is the
    // episodes with one row.
    library->answer(LibrarySearchResponse{{}, {nullptr, make<LibraryEpisodeLockup>()}});
    EXPECT_EQ(callsAfterTurn()[3], "prepareToDisplay episodeWithArtwork");
    EXPECT_EQ(presenter->title(0), "Episodes");
    EXPECT_EQ(presenter->numberOfRows(0), 1);
    presenter->refresh();
    library->answer(LibrarySearchResponse());
    callsAfterTurn();
    // With no results, the message itself is a paragraph in the first row.
    auto text = ui::as<Paragraph>(presenter->model({0, 0}));
    EXPECT_EQ(std::get<std::string>(text->text.value), "Nothing found for “owls”");
}

TEST_F(PodcastResultsTest, StoreResultsAreShownAsShelves) {
    auto presenter = present<QuellanSearchResultsPresenter>(store, "owls");
    presenter->viewDidLoad();
    // The null shelf is skipped, so the shelf of lockups becomes section 0.
    store->answer(page({nullptr, shelf(ShelfContentType::smallLockup, {make<Lockup>()})}));
    callsAfterTurn();
    EXPECT_EQ(store->asked, Calls{"searchPodcasts owls"});
    EXPECT_EQ(presenter->contentType(0), ShelfContentType::smallLockup);
}

}  // namespace
}  // namespace velmora
