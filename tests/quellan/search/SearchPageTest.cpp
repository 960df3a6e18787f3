/*
 * Runs the whole search page inside a navigation stack and checks which content is below the
 * header and which requests were made. Store and library are manual: they list what they were
 * asked, and store requests stay open until a test answers them or lets them fail. The fixture
 * answers the first request, for trending searches, and clears the lists, so a test starts from a
 * loaded page at rest. Tests then go through the field, the buttons and the source control as a
 * user would, and compare shown() and takeRequests() with the expected strings.
 */
#include "kit/actions/SearchAction.h"
#include "kit/actions/ShareSheetAction.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Annotation.h"
#include "kit/models/Lockup.h"
#include "kit/models/Page.h"
#include "kit/models/Shelf.h"
#include "kit/providers/SearchAdsDataProvider.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/base/NotificationCenter.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controls/SegmentedControl.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/Keyboard.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/search/SearchHintsViewController.h"
#include "quellan/search/SearchViewController.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/views/DetailCollectionViewCell.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Requests = std::vector<std::string>;

struct SearchPageTest : ui::WindowTest {
    SearchPageTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        stack->push(page, false);
        window->setRootViewController(root);
        settle();
        // The page must be in the window by now, since loading it is what makes the request that
        // is answered here.
        store->answer(TrendingSearches{"Trending", {"owls", "soup", "moon"}});
        wait();
        // Forgets the request for trending searches, so that tests can compare complete lists of
        // their own.
        takeRequests();
    }
    // Runs before the members are destroyed, so the window lets go of the controllers while the
    // store and the loader still exist.
    ~SearchPageTest() override { window->setRootViewController({}); }

    static void wait() { ui::MainQueue::runFor(1); }

    BaseSearchContainer& container() const { return *page->baseSearchContainer(); }
    SearchHeaderView& header() const { return container().searchHeaderView(); }
    SearchBar& field() const { return header().searchBar(); }
    void tapField() {
        tap(field());
        wait();
    }
    void type(const std::string& text) {
        field().insertText(text);
        wait();
    }
    // Leaves the request for results open. A test that needs results or an error calls
    // store->answer() or store->fail() next.
    void search(const std::string& term) {
        tapField();
        type(term);
        field().pressReturn();
        wait();
    }
    void cancel() {
        tap(header().actionButton());
        wait();
    }
    // Taps the middle of the left half for the store or of the right half for the library, at 0.25
    // and 0.75 of the control's width.
    void choose(SearchSource source) {
        ui::SegmentedControl& sources = header().segmentedControl();
        double place = source == SearchSource::store ? 0.25 : 0.75;
        tap(ui::convertPoint({sources.bounds().width * place, 10}, &sources, nullptr));
        wait();
    }

    // Empties both lists. Store requests come first whenever they were made, so the result doesn't
    // tell the order between store and library.
    Requests takeRequests() {
        Requests asked = std::exchange(store->asked, {});
        for (const auto& request : std::exchange(library->asked, {})) asked.push_back("library: " + request);
        return asked;
    }

    // Describes the content below the header.
    std::string shown() const {
        // Null while trending searches are shown.
        auto content = page->activeSearchSectionViewController();
        std::string name = content ? ui::className(*content) : "trending";
        // Exposes a disagreement between page and container: the added words make the comparison
        // in a test fail.
        if (content && container().activeContentView() != &content->view()) name += " without its view";
        if (!container().isTrendingEnabled()) name += ", dimmed";
        return container().isScrollEnabled() ? name + ", scrolling" : name;
    }

    // Store and library are declared first because the loader and the page are constructed from
    // them, and members are initialized in the order of their declaration.
    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ManualLibrary> library = make<ManualLibrary>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<SearchViewController> page =
        make<SearchViewController>(store, library, make<SearchResultsDefaultSearchAdsDataProvider>(), loader);
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    const Ref<ActionPage> root = make<ActionPage>();
};

TEST_F(SearchPageTest, ShowsTrendingSearchesThenHintsThenResults) {
    EXPECT_EQ(shown(), "trending, scrolling");
    tapField();
    EXPECT_EQ(shown(), "trending, dimmed");

    // Two steps, so that a request for hints is expected after "m" and another after "mo".
    type("m");
    type("o");
    EXPECT_EQ(shown(), "SearchHintsViewController, dimmed");
    EXPECT_EQ(takeRequests(), (Requests{"searchHints m", "searchHints mo"}));

    field().pressReturn();
    wait();
    EXPECT_EQ(shown(), "QuellanSearchResultsViewController");
    // Changing the source repeats the term in the library at once, without Return and without
    // asking the store again.
    choose(SearchSource::library);
    EXPECT_EQ(shown(), "QuellanSearchResultsViewController");
    EXPECT_EQ(takeRequests(), (Requests{"searchPodcasts mo", "library: search mo"}));

    tapField();
    // Two deletions empty the field. Trending searches return but stay dimmed, because editing
    // goes on until cancel().
    field().deleteBackward();
    field().deleteBackward();
    wait();
    EXPECT_EQ(shown(), "trending, dimmed");
    cancel();
    EXPECT_EQ(shown(), "trending, scrolling");
}

TEST_F(SearchPageTest, ReturnSearchesAgainAfterAnError) {
    search("mo");
    takeRequests();
    tapField();
    // The first search is still open, so Return with the same term must not send a second request.
    // After the failure below, the same steps do send one.
    field().pressReturn();
    wait();
    EXPECT_EQ(takeRequests(), Requests());

    store->fail();
    wait();
    tapField();
    field().pressReturn();
    wait();
    EXPECT_EQ(takeRequests(), Requests{"searchPodcasts mo"});
}

TEST_F(SearchPageTest, CancelKeepsTheTermAndClearingItEndsTheSearch) {
    tapField();
    type("owl");
    cancel();
    EXPECT_EQ(field().text(), "owl");
    // The term counts as submitted although Return was not pressed, and the hints stay instead of
    // giving way to results.
    EXPECT_EQ(header().state(), SearchHeaderState::submitted);
    EXPECT_EQ(shown(), "SearchHintsViewController, dimmed");

    tap(*field().rightView());  // the clear button
    wait();
    EXPECT_EQ(field().text(), "");
    EXPECT_EQ(header().state(), SearchHeaderState::inactive);
    EXPECT_EQ(shown(), "trending, scrolling");
}

TEST_F(SearchPageTest, NewSearchWorksDuringTheFadeOfACancelledOne) {
    search("owls");
    tap(*field().rightView());
    // Stops while the old content is still fading out. The end of that fade must not take away the
    // results of the new search, which is checked a second later.
    ui::MainQueue::runFor(0.1);
    auto owls = make<SearchAction>();
    owls->term = "owls";
    page->perform(*owls);
    wait();
    EXPECT_EQ(shown(), "QuellanSearchResultsViewController");
    EXPECT_EQ(takeRequests().back(), "searchPodcasts owls");
}

TEST_F(SearchPageTest, LeavingThePageWithAnEmptyFieldEndsTheSearch) {
    tapField();
    // Leaves while the field is being edited. Nobody cancels, yet the header must be inactive when
    // the page comes back.
    stack->push(make<ui::ViewController>(), false);
    wait();
    stack->pop(false);
    wait();
    EXPECT_EQ(header().state(), SearchHeaderState::inactive);
    EXPECT_EQ(shown(), "trending, scrolling");
}

TEST_F(SearchPageTest, EmptyTermIsNotSearchedFor) {
    choose(SearchSource::library);
    EXPECT_EQ(shown(), "trending, scrolling");
    tapField();
    choose(SearchSource::store);
    EXPECT_EQ(shown(), "trending, dimmed");
    // An action without a term asks for nothing, but it does end the editing begun above, so the
    // content is no longer dimmed.
    page->perform(*make<SearchAction>());
    wait();
    EXPECT_EQ(shown(), "trending, scrolling");
    EXPECT_EQ(takeRequests(), Requests());
}

TEST_F(SearchPageTest, OnlyTheLibraryIsSearchedWhileTheStoreIsUnreachable) {
    // Imitates the provider's message about the store: the notification carries the new state in
    // its user information.
    auto reportStore = [](bool isReachable) {
        ui::NotificationCenter::main().post(
            StoreDataProviderWrapper::StoreReachabilityChangedNotification, {},
            {{StoreDataProviderWrapper::StoreReachabilityChangedIsReachableKey, isReachable}});
        wait();
    };
    double height = header().frame().height;
    reportStore(false);
    EXPECT_TRUE(header().segmentedControl().isHidden());
    EXPECT_LT(header().frame().height, height);
    // The store was the source so far, but the search must go to the library. The last request is
    // compared because typing may ask for hints before it.
    search("moon");
    EXPECT_EQ(takeRequests().back(), "library: search moon");
    reportStore(true);
    EXPECT_FALSE(header().segmentedControl().isHidden());
}

TEST_F(SearchPageTest, TrendingSearchIsRunInTheStore) {
    // With the library chosen, a trending term must still be searched for in the store.
    choose(SearchSource::library);
    tap(*label(container(), "soup"));
    wait();
    EXPECT_EQ(field().text(), "soup");
    // A single request: the term appears in the field without being typed, so no hints are asked
    // for.
    EXPECT_EQ(takeRequests(), Requests{"searchPodcasts soup"});
    // The page performs the search itself and doesn't pass the action on to the runner of the page
    // around it.
    EXPECT_TRUE(root->runner->performed.empty());
}

TEST_F(SearchPageTest, RetryAfterAnErrorShowsResults) {
    search("moon");
    store->fail();
    wait();
    ASSERT_TRUE(label(*window, "Retry"));
    tap(*label(*window, "Retry"));
    wait();
    // The error must go as soon as the new attempt starts, before there is an answer.
    EXPECT_FALSE(label(*window, "Retry"));
    // A page without shelves leads to the message that nothing was found, which quotes the term.
    store->answer<Ref<Page>>(make<Page>());
    wait();
    EXPECT_TRUE(label(*window, "Nothing found for “moon”"));
}

TEST_F(SearchPageTest, ResultsOfAllKindsRespondToTaps) {
    auto information = make<Annotation>();
    information->items = {{"English"}, {"French"}};
    auto podcast = make<Lockup>();
    podcast->clickAction = make<ShareSheetAction>();
    auto results = make<Page>();
    // The shelves become sections 0 and 1 of the list, in this order.
    results->shelves = {make<Shelf>(ShelfContentType::annotation), make<Shelf>(ShelfContentType::smallLockup)};
    results->shelves[0]->items = {information};
    results->shelves[1]->items = {podcast};
    search("moon");
    store->answer(results);
    wait();

    ui::CollectionView& list = page->activeSearchSectionViewController()->collectionView();
    double height = list.cellForItem({0, 0})->frame().height;
    // An annotation opens in place: its second item appears and the cell grows. The lockup tapped
    // below has an action instead, which reaches the root's runner with the cell as its sender.
    tap(*list.cellForItem({0, 0}));
    wait();
    EXPECT_TRUE(label(list, "French"));
    EXPECT_GT(list.cellForItem({0, 0})->frame().height, height);
    tap(*list.cellForItem({1, 0}));
    EXPECT_EQ(root->runner->sender, list.cellForItem({1, 0}));
}

TEST_F(SearchPageTest, OnlyTheFirstPageOfItsStackHidesTheBar) {
    EXPECT_TRUE(stack->isNavigationBarHidden());
    // Same class as the first page, but second in the stack, so it must show the bar.
    auto pushed = make<SearchViewController>(store, library, nullptr, loader);
    stack->push(pushed, false);
    wait();
    EXPECT_FALSE(stack->isNavigationBarHidden());
    double bar = 44;  // hidden on the first page, whose header is higher instead
    EXPECT_EQ(pushed->baseSearchContainer()->searchHeaderView().frame().height, header().frame().height - bar);
    stack->pop(false);
    wait();
    EXPECT_TRUE(stack->isNavigationBarHidden());
}

TEST_F(SearchPageTest, MarginsFollowAResizeUnderAnotherPage) {
    stack->push(make<ActionPage>(), false);
    wait();
    // Width and text size change while the page is covered. It has to catch up by the time it is
    // shown again.
    ui::Screen::main().setBounds({0, 0, 320, 568});
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::small);
    wait();
    stack->pop(false);
    wait();
    EXPECT_EQ(container().layoutMargins().left, 16);
}

TEST_F(SearchPageTest, SearchActionWaitsUntilThePageIsLoaded) {
    auto later = make<SearchViewController>(store, library, nullptr, loader);
    // Both actions arrive before the view exists. Just the later one, "moon", is searched for
    // after loading, and performing them must not load the view early.
    for (const char* term : {"owls", "moon"}) {
        auto search = make<SearchAction>();
        search->term = term;
        later->perform(*search);
    }
    EXPECT_FALSE(later->isViewLoaded());
    stack->push(later, false);
    wait();
    EXPECT_EQ(takeRequests(), (Requests{"trendingSearches", "searchPodcasts moon"}));
}

TEST_F(SearchPageTest, HintsEndAboveTheKeyboard) {
    // Set before the tap that brings up the keyboard. The list of hints lies beneath header and
    // keyboard, so its insets must equal their heights.
    ui::Keyboard::setHeight(291);
    tapField();
    type("m");
    ui::CollectionView& hints = page->activeSearchSectionViewController()->collectionView();
    EXPECT_EQ(hints.contentInset().bottom, 291);
    EXPECT_EQ(hints.contentInset().top, header().frame().height);
    // The term "m" stays after cancelling, and so does the list of hints, whose bottom inset must
    // go back to zero.
    cancel();
    EXPECT_EQ(hints.contentInset().bottom, 0);
    // The height is shared by all tests of the process, so it is put back.
    ui::Keyboard::setHeight(0);
}

TEST_F(SearchPageTest, HintsIgnoreTheCaseOfTypedLetters) {
    tapField();
    // The dotted capital İ becomes two code points in lower case, an i and a combining dot, so the
    // text changes its length when its case is folded.
    type("İo");
    store->answer(std::vector<std::string>{"MOON RADİO"});
    wait();
    ui::CollectionView& hints = page->activeSearchSectionViewController()->collectionView();
    auto row = ui::as<DetailCollectionViewCell>(hints.cellForItem({0, 0}));
    ASSERT_TRUE(row);
    std::string text = *row->titleLabel().text();
    EXPECT_EQ(text, "moon radi̇o");
    tap(*row);
    wait();
    // The row shows the hint in lower case, but a tap enters it as the store sent it.
    EXPECT_EQ(field().text(), "MOON RADİO");
}

TEST_F(SearchPageTest, PoppedPageIsFreed) {
    search("moon");
    Weak<SearchViewController> weak;
    {
        auto other = make<SearchViewController>(store, library, nullptr, loader);
        weak = other;
        stack->push(other, false);
    }
    wait();
    stack->pop(false);
    wait();
    EXPECT_FALSE(weak.lock());
}

}  // namespace
}  // namespace quellan
