/*
 * Tests the list of search results and its filters, together with the cells and the screenshot
 * strip it uses. For the list, open() starts a search for "moon" and answer() delivers results to
 * the latest such request; the tests then compare frames, recorded requests and visible labels.
 * Requests for images go to the same manual store, so tests can count them and answer them late.
 * The tests of reused cells and of the strip create their views directly, without the page.
 */
#include "kit/actions/AppActions.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/Screenshots.h"
#include "kit/models/Video.h"
#include "kit/providers/SearchResponse.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/media/MediaCatalogue.h"
#include "quellan/lockups/LockupScreenshots.h"
#include "quellan/search/ContentSearchResultCollectionViewCell.h"
#include "quellan/search/EditorialSearchResultCollectionViewCell.h"
#include "quellan/search/InAppPurchaseSearchResultCollectionViewCell.h"
#include "quellan/search/SearchCollectionViewLayout.h"
#include "quellan/search/SearchFacetSetsViewController.h"
#include "quellan/search/SearchResultsViewController.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/PageTraits.h"
#include "tests/support/Pictures.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

// Screenshot sizes in portrait and landscape format, the same numbers with the sides swapped.
constexpr ui::Size upright{750, 1334}, wide{1334, 750};

// Without sizes the lockup gets no set of screenshots at all, not an empty one. Otherwise a single
// set holds pictures in the given order.
Ref<Lockup> app(const std::string& title, const std::vector<ui::Size>& screenshots = {}) {
    auto app = make<Lockup>();
    app->title = title;
    if (screenshots.empty()) return app;
    app->screenshots = {make<Screenshots>()};
    for (ui::Size size : screenshots) app->screenshots[0]->artwork.push_back(picture(size));
    return app;
}

// Accepts whatever the value of a search result can hold: content, an ad, a story or a purchase.
template <class Value>
Ref<SearchResult> result(Value value) {
    auto result = make<SearchResult>();
    result->value = std::move(value);
    return result;
}

Ref<SearchResult> ad(const Ref<Lockup>& app, std::optional<std::string> description = {}) {
    auto action = make<AdTransparencyAction>();
    action->title = "Ad";
    return result(SearchResult::Ad{app, action, std::move(description)});
}

// No grid and a grid without icons are different cases, and the test of reused story cells uses
// both.
Ref<EditorialSearchResult> story(std::optional<EditorialSearchResult::Grid> grid) {
    auto story = make<EditorialSearchResult>();
    story->typeText = "STORY";
    story->grid = std::move(grid);
    return story;
}

struct SearchResultsTest : ui::WindowTest {
    ~SearchResultsTest() override { window->setRootViewController({}); }

    // Returns with the first search under way, to be finished by answer() or store->fail().
    void open(ui::Size size = {375, 667}) {
        ui::Screen::main().setBounds({{}, size});
        root->addChild(page);
        root->view().addSubview(page->view());
        window->setRootViewController(root);
        wait();
    }
    void answer(std::vector<Ref<SearchResult>> results, std::optional<std::string> nextPage = {}) {
        // Every response brings the same filter with the values free and paid, whichever results
        // it holds.
        auto price = make<SearchFacetSet>();
        price->facetType = {"price", "Price", "Any"};
        price->values = {{"free", "Free"}, {"paid", "Paid"}};
        // Walks back to the latest search, because requests for images may follow it. With a
        // search at 0 and an image at 1, last goes from 2 to 1, sees the image, goes to 0 and
        // stops there. It also stops at 0 if there is no search.
        size_t last = store->asked.size();
        while (last > 0 && !store->asked[--last].starts_with("search ")) {
        }
        store->answer(SearchResponse{std::move(results), {price}, std::move(nextPage)}, last);
        wait();
    }
    static void wait() { ui::MainQueue::runFor(1); }

    ui::CollectionView& list() const { return page->collectionView(); }
    // Asks the layout and not a cell, so it works for items that are off screen.
    ui::Rect frame(int item) const { return list().collectionViewLayout()->layoutAttributesForItem({0, item})->frame; }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<SearchResultsPresenter> presenter = make<SearchResultsPresenter>(store, "moon");
    const Ref<SearchResultsViewController> page = make<SearchResultsViewController>(presenter, store, loader);
    const Ref<ActionPage> root = make<ActionPage>();
};

TEST_F(SearchResultsTest, ResultsAreLaidOutInOneColumnOrTwo) {
    // The five results cover an ad with a description, content with a screenshot, an ad with a
    // screenshot, a story and a purchase.
    auto purchase = make<InAppPurchaseLockup>();
    std::vector<Ref<SearchResult>> results{ad(app("A"), "Short"), result(SearchResult::Content{app("B", {wide})}),
                                           ad(app("C", {wide})), result(SearchResult::Editorial{story({})}),
                                           result(SearchResult::InAppPurchase{purchase})};
    open();
    answer(results);
    // A width of 335 leaves 40 of the 375 points for margins. The strip is 16:9, so 188.4375
    // points high, which makes item 1 62 + 16 + 188.4375 = 266.4375 points high.
    double width = 335, gap = 16, lockup = 62, strip = width * 9 / 16;
    // A single line of description adds the gap and 13 * 1.25 = 16.25 points, 94.25 in total.
    EXPECT_EQ(frame(0).size(), ui::Size(width, lockup + gap + 13 * 1.25));
    EXPECT_EQ(frame(1).size(), ui::Size(width, lockup + gap + strip));
    EXPECT_EQ(frame(2).size(), frame(1).size());
    EXPECT_EQ(frame(3).size(), ui::Size(width, 60 + gap + width * 9 / 14));
    EXPECT_EQ(frame(4).width, width);

    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    // The results are not delivered again; the same list has to arrange itself anew for the wider
    // screen.
    ui::Screen::main().setBounds({0, 0, 768, 1024});
    wait();
    ui::Rect first = frame(0), second = frame(1), third = frame(2);
    EXPECT_EQ(first.height, lockup);  // the advertisement spans both columns
    // Items 1 and 2 share the row below: one starts at the ad's left edge, the other ends at its
    // right edge.
    EXPECT_EQ(second.x, first.x);
    EXPECT_EQ(third.maxX(), first.maxX());
    EXPECT_EQ(second.y, third.y);
    EXPECT_EQ(second.size(), third.size());
}

TEST_F(SearchResultsTest, IconOfAPurchaseIsLoadedInItsDisplayedSize) {
    auto purchase = make<InAppPurchaseLockup>();
    purchase->artwork = picture({512, 512}, "lettuce");
    open();
    answer({result(SearchResult::InAppPurchase{purchase})});
    auto cell = ui::as<InAppPurchaseSearchResultCollectionViewCell>(list().cellForItem({0, 0}));
    // The expected size is read from the icon on screen, so the request must name that size and
    // not the artwork's 512 by 512. It must also be made just once.
    std::string side = std::to_string(std::lround(cell->iconView().frame().width));
    EXPECT_EQ(std::ranges::count(store->asked, "image lettuce " + side + "x" + side), 1);
}

TEST_F(SearchResultsTest, PanelOfAnAdIsShownWhileItsEdgeIsVisible) {
    open();
    answer({result(SearchResult::Content{app("A")}), ad(app("B")), result(SearchResult::Content{app("C")})});
    // Counts the decorations that the layout reports for a band 10 points high at y.
    auto panels = [&](double y) {
        auto elements = list().collectionViewLayout()->layoutAttributesForElements({0, y, 375, 10});
        return std::ranges::count(*elements, ui::ElementCategory::decoration, &ui::LayoutAttributes::category);
    };
    ui::Rect shown = frame(1);
    EXPECT_EQ(panels(shown.midY()), 1);
    // The panel is larger than the ad itself. A band starting 5 points below the ad still meets
    // it, as does one ending 5 points above, but not one starting 20 points below.
    EXPECT_EQ(panels(shown.maxY() + 5), 1);
    EXPECT_EQ(panels(shown.y - 15), 1);
    EXPECT_EQ(panels(shown.maxY() + 20), 0);
}

TEST_F(SearchResultsTest, ResultsReplaceErrorsAndTheNoResultsMessage) {
    open();
    store->fail();
    wait();
    ASSERT_TRUE(label(*window, "Retry"));
    tap(*label(*window, "Retry"));
    wait();
    // The error disappears when the new attempt begins, before answer() delivers anything.
    EXPECT_FALSE(label(*window, "Retry"));
    answer({});
    EXPECT_TRUE(label(*window, "No Results"));
    EXPECT_TRUE(list().isHidden());

    // The first value of the first filter, which is "free" in answer(). Starting this search must
    // already remove the message.
    presenter->selectFacetValue(0, 0);
    wait();
    EXPECT_FALSE(label(*window, "No Results"));
    EXPECT_EQ(store->asked.back(), "search moon price=free");
    answer({result(SearchResult::Content{app("A")})});
    EXPECT_TRUE(label(*window, "A"));
    EXPECT_FALSE(list().isHidden());
}

TEST_F(SearchResultsTest, MoreResultsAreLoadedNearTheEnd) {
    // Five entries that share one result. With a screenshot each is higher than 250 points, so
    // together they exceed the window and leave something to scroll.
    std::vector<Ref<SearchResult>> results(5, result(SearchResult::Content{app("A", {wide})}));
    open();
    // The last argument announces another page, which the list asks for once it is scrolled to its
    // end.
    answer(results, "2");
    list().setContentOffset({0, list().contentSize().height - 667});
    wait();
    answer(results);
    // The second page is added to the first, 5 + 5, and doesn't replace it.
    EXPECT_EQ(list().numberOfItems(0), 10);
}

TEST_F(SearchResultsTest, ScreenshotsOfAnAdArePrefetchedInTheirDisplayedSize) {
    // Ten results without pictures put the ad far below the window, and its screenshot is the one
    // image in the list.
    std::vector<Ref<SearchResult>> results(10, result(SearchResult::Content{app("A")}));
    results.push_back(ad(app("B", {upright}), "Short"));
    open();
    answer(results);
    auto requests = [&] {
        return std::ranges::count_if(store->asked, [](const auto& call) { return call.starts_with("image"); });
    };
    // Scrolls down in steps of 100 points until an image is asked for, and so stops at the moment
    // of prefetching.
    for (double y = 0; requests() == 0; y += 100) {
        list().setContentOffset({0, y});
        wait();
    }
    // The ad has no cell yet, which proves that the request came ahead of its display.
    EXPECT_FALSE(list().cellForItem({0, 10}));
    list().setContentOffset({0, frame(10).y});
    wait();
    EXPECT_TRUE(list().cellForItem({0, 10}));
    // Showing the ad must not cause a second request, as it would if the picture had been
    // prefetched in another size.
    EXPECT_EQ(requests(), 1);
}

// Filters.

TEST_F(SearchResultsTest, FiltersThatFillTheWindowHaveADoneButton) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    open();
    answer({result(SearchResult::Content{app("A")})});
    auto filters = make<ui::NavigationController>();
    filters->push(make<SearchFacetSetsViewController>(presenter), false);
    // Beside the list a popover closes with a tap outside of it, but in a narrow window it fills
    // the space and needs its bar with the button.
    filters->setModalPresentationStyle(ui::ModalPresentationStyle::popover);
    page->present(filters, false);
    wait();
    ASSERT_FALSE(filters->isNavigationBarHidden());
    // Goes from narrow to wide and back while the filters are open. It ends at 375, where the
    // button is visible for the tap that follows.
    for (double width : {768, 375}) {
        ui::Screen::main().setBounds({0, 0, width, 1024});
        wait();
        EXPECT_EQ(filters->isNavigationBarHidden(), width == 768);
    }
    tap(*label(*window, "Done"));
    wait();
    EXPECT_FALSE(page->presentedViewController());
}

TEST_F(SearchResultsTest, SelectingAFilterValueStartsANewSearch) {
    open();
    answer({result(SearchResult::Content{app("A")})});
    auto filters = make<ui::NavigationController>();
    filters->push(make<SearchFacetSetsViewController>(presenter), false);
    page->present(filters, false);
    wait();
    // The title of the filter's default, shown as long as no value is selected.
    EXPECT_TRUE(label(*window, "Any"));
    tap(*label(*window, "Price"));
    wait();
    // Choosing a value closes the filters and searches for the same term again, now with the
    // value's identifier in the request.
    tap(*label(*window, "Paid"));
    wait();
    EXPECT_FALSE(page->presentedViewController());
    EXPECT_EQ(store->asked.back(), "search moon price=paid");
}

// Reused cells.

TEST_F(SearchResultsTest, ReusedCellShowsNothingOfAnAd) {
    // The same cell is filled twice, as happens when a list reuses it. Whatever the ad has set
    // must be undone by the second call, which gets an app without screenshots.
    auto cell = make<ContentSearchResultCollectionViewCell>();
    auto page = pageTraits();
    auto advertised = ad(app("A", {upright}), "Text");
    cell->apply(std::get<SearchResult::Ad>(advertised->value), true, nullptr, *page);
    EXPECT_EQ(cell->descriptionText(), "Text");
    EXPECT_FALSE(cell->lockupView().subtitleButton().isHidden());
    cell->apply(*app("B"), *page);
    EXPECT_FALSE(cell->descriptionText());
    EXPECT_TRUE(cell->lockupView().subtitleButton().isHidden());
    EXPECT_EQ(cell->screenshots().screenshotDisplayType(), ScreenshotDisplayType::none);
    EXPECT_EQ(cell->backgroundColor(), ui::Color::white());
}

TEST_F(SearchResultsTest, ReusedCellShowsNoIconsOfThePreviousStory) {
    auto fetcher = make<ArtworkIconFetcher>(store);
    auto cell = make<EditorialSearchResultCollectionViewCell>();
    cell->setFrame({{}, EditorialSearchResultCollectionViewCell::size(335, pageTraits()->traitCollection())});
    window->addSubview(cell);
    // Counts the views that are visible and also have an image, so empty placeholders don't count.
    auto shownIcons = [&] {
        wait();
        return std::ranges::count_if(cell->artworkGrid().artworkViews(),
                                     [](const auto& view) { return !view->isHidden() && view->image(); });
    };
    // Icons arrive in two steps: the fetcher asks for the artwork of an identifier, which is
    // answered here, and then the loader asks for the image, which is left open.
    auto showIcons = [&](const std::string& id) {
        cell->apply(*story(EditorialSearchResult::Grid{{TolmId(id)}}), *fetcher, loader);
        wait();
        auto icon = picture({100, 100});
        icon->urlTemplate = id;
        store->answer(std::map<TolmId, Ref<Artwork>>{{TolmId(id), icon}});
        wait();
    };
    // From here on this name hides the function picture(), which the lambda above still calls.
    auto picture = make<ui::Image>(make<ui::Bitmap>(10, 10));
    showIcons("a");
    // Position of the open image request for "a", the latest one at this point.
    size_t firstIcon = store->asked.size() - 1;
    showIcons("b");
    // The image for "a" arrives after the cell has moved on to "b" and must not appear. The answer
    // without a position then goes to the request for "b".
    store->answer(Ref<ui::Image>(picture), firstIcon);
    EXPECT_EQ(shownIcons(), 0);
    store->answer(Ref<ui::Image>(picture));
    // One identifier is enough to fill more than ten views, since the grid repeats its icons.
    EXPECT_GT(shownIcons(), 10);

    cell->apply(*story(EditorialSearchResult::Grid()), *fetcher, loader);  // a grid without icons
    EXPECT_EQ(shownIcons(), 0);
    cell->apply(*story({}), *fetcher, loader);
    EXPECT_EQ(cell->displayType(), ContentDisplayType::none);
}

// Screenshots are side by side, without overlapping each other or the strip's edges.
TEST_F(SearchResultsTest, ScreenshotsFitIntoTheirStrip) {
    using Type = ScreenshotDisplayType;
    // Expected types for the compact and the regular width class, in this order.
    struct Case {
        std::vector<ui::Size> screenshots;
        Type narrow, regular;
    };
    // The first screenshot decides: a wide one in front gives the landscape type even if an
    // upright one follows. Three or more that start upright show three in compact width but two in
    // regular width.
    const Case cases[] = {{{}, Type::none, Type::none},
                          {{upright}, Type::oneUp, Type::oneUp},
                          {{upright, wide}, Type::twoUp, Type::twoUp},
                          {{upright, wide, upright, upright}, Type::threeUp, Type::twoUp},
                          {{{768, 1024}, {768, 1024}, {768, 1024}}, Type::threeUp, Type::twoUp},
                          {{wide, upright}, Type::landscape, Type::landscape}};
    for (const auto& [screenshots, narrow, regular] : cases) {
        for (auto sizeClass : {ui::SizeClass::compact, ui::SizeClass::regular}) {
            auto strip = make<LockupScreenshots>(ui::Rect(0, 0, 335, 188));
            std::vector<Ref<Artwork>> artworks;
            for (ui::Size size : screenshots) artworks.push_back(picture(size));
            strip->configureLockupScreenshots(artworks, nullptr, {.horizontalSizeClass = sizeClass});
            strip->layoutIfNeeded();
            EXPECT_EQ(strip->screenshotDisplayType(), sizeClass == ui::SizeClass::compact ? narrow : regular);
            // Right edge of the previous visible view. The next one must not start before it,
            // apart from a tolerance for rounding.
            double end = 0;
            for (const auto& view : strip->imageViews()) {
                // The strip can hold more views than its type shows, and the hidden ones have no
                // meaningful place.
                if (view->isHidden()) continue;
                EXPECT_GE(view->frame().x, end - 0.001);
                EXPECT_LE(view->frame().height, 188.001);
                end = view->frame().maxX();
            }
            EXPECT_LE(end, 335.001);
        }
    }
}

// setPlaybackFrame() excludes the part of the list that is covered by a header.
TEST_F(SearchResultsTest, FirstVisibleVideoPlays) {
    std::vector<Ref<SearchResult>> results;
    for (const char* name : {"a", "b", "c", "d"}) {
        auto found = app(name, {wide});
        found->video = make<Video>();
        found->video->videoUrl = ui::Url::parse("https://videos.example/" + std::string(name));
        found->video->playbackId = name;
        found->video->preview = picture(wide);
        // Makes a video of 60 seconds known under its address before the page opens and wants to
        // play it.
        ui::MediaCatalogue::shared().set(*found->video->videoUrl, {.duration = 60, .size = {16, 9}});
        results.push_back(result(SearchResult::Content{found}));
    }
    open();
    answer(results);
    // Joins the names of all playing videos, so a result of "a" also shows that no second one is
    // playing.
    auto playing = [&] {
        std::string names;
        for (const auto& cell : list().visibleCells()) {
            auto video = dynamic_cast<VideoViewProviding&>(*cell).videoView();
            if (video->isPlaying()) names += video->playbackId();
        }
        return names;
    };
    EXPECT_EQ(playing(), "a");
    // Leaves out the top 250 of the window's 667 points, and 417 is the rest. After the short
    // scroll below, playback must have moved on to the second video.
    page->videoPlaybackCoordinator()->setPlaybackFrame(ui::Rect(0, 250, 375, 417));
    list().setContentOffset({0, 10});
    wait();
    EXPECT_EQ(playing(), "b");
    // Reloading sets up the cells again, and playback must stay with "b" and not fall back to the
    // first video.
    list().reloadData();
    wait();
    EXPECT_EQ(playing(), "b");
    // The catalogue is shared, so the entries are removed for the tests that follow.
    ui::MediaCatalogue::shared().clear();
}

}  // namespace
}  // namespace quellan
