/*
 * Runs the product page in a window, with a store that answers when a test tells it to, and checks
 * its header, title bar, shelves, media rows and badges. Most tests call `open`, which shows the
 * page in a navigation stack and remembers which request asked for it, then `answer` with the
 * result of `productPage`, and then scroll, tap or change states. Views are inspected after
 * `settle` or after the main queue has run long enough for animations. Other tests build a header
 * cell, a badge or a selector directly, without the controller.
 */
#include "kit/models/Artwork.h"
#include "kit/models/Badge.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/ProductMedia.h"
#include "kit/models/Review.h"
#include "kit/models/Video.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "kit/state/AppStateController.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/product/PlatformSelectorView.h"
#include "quellan/product/ProductMediaCollectionViewCell.h"
#include "quellan/product/ProductViewController.h"
#include "quellan/product/ScreenshotsGalleryViewController.h"
#include "quellan/shelves/LoadingPageViewController.h"
#include "quellan/views/EditorsChoiceView.h"
#include "quellan/views/ReviewRatingView.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/PageTraits.h"
#include "tests/support/RecordingFlow.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using HeaderCell = ProductLockupCollectionViewCell;

// The lockup `app`, the store and the states are shared by the helpers. `page` and `content` are
// set by `open`, so `answer`, `scrollTo`, `list` and `header` need a call of `open` first.
struct ProductPageTest : ui::WindowTest {
    ProductPageTest() {
        app->tolmId = TolmId(7);
        app->title = "Snail Regatta";
        app->subtitles = {{"Puddle Jump Games"}};
        app->tagline = "The slowest race on earth";
        app->artwork = artwork("icon");
        app->buttonAction = make<Action>();
        app->offerDisplayProperties = make<OfferDisplayProperties>();
        app->offerDisplayProperties->kind = OfferKind::app;
        app->offerDisplayProperties->itemId = TolmId(7);
        app->offerDisplayProperties->title = "Get";
        // The stack is embedded in an `ActionPage`, whose runner records the actions that the
        // tests expect after a tap.
        root->addChild(stack);
        root->view().addSubview(stack->view());
        window->setRootViewController(root);
    }

    // Passes `known` to the presenter as the lockup to show before the store has answered, or null
    // if there is none. May be called again in one test, which replaces `page` and `content`.
    void open(const Ref<Lockup>& known) {
        auto presenter = make<ProductPresenter>(store, *ui::Url::parse("store:/app"), known);
        page = make<ProductViewController>(presenter, states, make<ArtworkLoader>(ClientConfiguration{.store = store}));
        stack->setViewControllers({make<ui::ViewController>(), page}, false);
        settle();
        // The page may have asked for images after its own content, so this searches backwards for
        // the latest request that starts with "product". There has to be one, as the loop has no
        // other end.
        content = store->asked.size() - 1;
        while (!store->asked[content].starts_with("product")) --content;
    }
    // Returns a page with a shelf of images, followed by twenty rows.
    Ref<ProductPage> productPage() const {
        auto product = make<ProductPage>();
        product->lockup = app;
        auto bricks = make<Shelf>(ShelfContentType::brick);
        for (int number = 0; number < 9; ++number) {
            bricks->items.push_back(make<Brick>());
            ui::as<Brick>(bricks->items.back())->artwork = artwork("brick" + std::to_string(number));
        }
        auto rows = make<Shelf>(ShelfContentType::action);
        for (int row = 0; row < 20; ++row) rows->items.push_back(make<Action>());
        // The order matters: the images come right below the header, and the rows make the content
        // long enough to scroll the header away.
        product->shelves = {bricks, rows};
        return product;
    }
    static Ref<Artwork> artwork(const std::string& name) {
        auto artwork = make<Artwork>();
        artwork->urlTemplate = name;
        artwork->width = artwork->height = 600;
        return artwork;
    }
    static Ref<ProductMedia> media(AppPlatform platform) {
        auto media = make<ProductMedia>();
        media->platform = platform;
        // Item 0 is the video and items 1 and 2 are screenshots, so an index among the screenshots
        // is one less than the index in the row.
        media->items = {{.video = make<Video>()}, {.screenshot = artwork("first")}, {.screenshot = artwork("second")}};
        media->items[0].video->preview = artwork("film");
        return media;
    }
    void answer(const Ref<ProductPage>& product) {
        // Answers the request that `open` found. Requests for images made since then stay
        // unanswered.
        store->answer(product, content);
        settle();
    }
    void scrollTo(double offset) {  // shows the content at `offset` right below the bar
        // The list is inset by the bar, so its offset is smaller than the position in the content:
        // `scrollTo(0)` sets the offset to minus the inset.
        list().setContentOffset({0, offset - list().systemInset().top});
        settle();
    }
    ui::CollectionView& list() const { return page->collectionView(); }
    Ref<HeaderCell> header() const { return ui::as<HeaderCell>(list().cellForItem({0, 0})); }
    std::vector<bool> inBar() const {  // whether icon and button are visible
        const ProductTitleView& bar = *page->titleView();
        // A view that is still fading counts as not visible, because its alpha has to be exactly
        // 1.
        return {!bar.iconView()->isHidden() && bar.iconView()->alpha() == 1,
                !bar.offerStack().isHidden() && bar.offerStack().alpha() == 1};
    }

    const Ref<Lockup> app = make<Lockup>();
    const Ref<ManualStore> store = make<ManualStore>();
    // There are no data sources, so the tests set the states of apps themselves.
    const Ref<AppStateController> states =
        make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    Ref<ProductViewController> page;
    size_t content = 0;  // the index of the request for the page
};

TEST_F(ProductPageTest, TheBarShowsIconAndButtonWhileTheHeaderIsOffScreen) {
    using InBar = std::vector<bool>;
    open(nullptr);
    answer(productPage());
    double height = header()->bounds().height;
    // One point of the header is still visible below the bar, so the bar has to stay empty. At the
    // full height, the header is gone.
    scrollTo(height - 1);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(inBar(), (InBar{false, false}));
    scrollTo(height);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(inBar(), (InBar{true, true}));

    scrollTo(0);
    // Stops long before the fade has ended, so that the next scroll has to turn it around. A
    // completion of the old fade that still hid the views would make the following check fail.
    ui::MainQueue::runFor(0.1);
    scrollTo(height);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(inBar(), (InBar{true, true})) << "both reappear, though they were fading out";
    scrollTo(0);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(inBar(), (InBar{false, false}));
}

TEST_F(ProductPageTest, TheButtonInTheBarGrowsWithItsText) {
    open(app);
    answer(productPage());
    scrollTo(header()->bounds().height);
    ui::MainQueue::runFor(1);
    const ProductBuyStack& offer = page->titleView()->offerStack();
    // The bar is already visible when the longer text arrives, so the button has to get its new
    // size without another scroll.
    offer.offerButton()->showText("Already Installed", OfferButton::Theme::tinted);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(offer.offerButton()->bounds().size(), offer.offerButton()->intrinsicContentSize());
    // The button grows to the left: its stack still ends at the right edge of the title view.
    EXPECT_EQ(offer.frame().maxX(), page->titleView()->bounds().width);
}

TEST_F(ProductPageTest, TheBarStaysEmptyWhileAHeaderBelowALargeImageIsVisible) {
    open(app);
    auto product = productPage();
    product->uberArtwork = artwork("street");
    answer(product);
    // Makes sure that the large image is really there. The limits below must hold with this larger
    // inset, too.
    EXPECT_GT(list().contentInset().top, 100);
    // With -1, one point of the header is left below the bar and the button is hidden. With 0, the
    // button appears.
    for (double away : {-1, 0}) {
        scrollTo(header()->bounds().height + away);
        ui::MainQueue::runFor(1);
        EXPECT_EQ(page->titleView()->offerStack().isHidden(), away < 0);
    }
}

// On phones, the title's capital letters start at the top of the header. The bar must not cover accents above them.
TEST_F(ProductPageTest, TheListLeavesSpaceForAccentsBelowTheBar) {
    open(app);
    answer(productPage());
    // The distance between the upper edge of the list and the header, which includes the inset
    // because the offset is negative at rest.
    auto top = [&] { return header()->frame().y - list().contentOffset().y; };
    double bar = stack->navigationBar().frame().maxY();
    EXPECT_EQ(top(), bar + 8);
    page->setUber(artwork("street"));
    ui::MainQueue::runFor(1);
    // With a large image, the header starts at a fixed distance from the top, and the 8 points for
    // accents are not added.
    EXPECT_EQ(top(), 200);
    // Removing the image has to restore the space, not just leave the inset of the image behind.
    page->setUber(nullptr);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(top(), bar + 8);
    // The idiom changes while the page is open, so this also checks that the inset is computed
    // again. Tablets get no extra space.
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 768, 1024});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(top(), bar);
}

TEST_F(ProductPageTest, ShelvesAreAddedBelowAKnownHeader) {
    open(app);
    // The store has not answered yet, so this header comes from the lockup passed to `open`. Its
    // button for more stays hidden, as the action arrives with the page.
    ASSERT_TRUE(header());
    EXPECT_EQ(header()->titleLabel().text(), "Snail Regatta");
    EXPECT_TRUE(header()->moreButton().isHidden());
    auto product = productPage();
    product->moreAction = make<Action>();
    answer(product);
    // The header is section 0 and the media belong to section 1, even if there are none. The two
    // shelves follow.
    EXPECT_EQ(list().numberOfSections(), 4);
    // Counts exactly one request: loading the image ahead and showing it later must not ask twice.
    EXPECT_EQ(std::ranges::count(store->asked, "image brick5 217x138"), 1) << "prefetched";
    ui::MainQueue::runFor(1);
    tap(header()->moreButton());
    // The tap reaches the runner of the root controller, which shows that actions find their way
    // up from a cell.
    EXPECT_EQ(root->runner->performed.back(), product->moreAction);
}

TEST_F(ProductPageTest, DeveloperAndTaglineHandleTaps) {
    open(app);
    auto product = productPage();
    product->developerAction = make<Action>();
    answer(product);
    ui::MainQueue::runFor(1);
    tap(header()->developerLabel());
    // Compares the whole list, so the tap must have performed this action and no other.
    EXPECT_EQ(root->runner->performed, std::vector{product->developerAction});
    // Long enough for the tagline to take the place of the developer, which hides the label that
    // was just tapped.
    ui::MainQueue::runFor(6);
    EXPECT_TRUE(header()->developerLabel().isHidden());
    // A tap on the tagline brings the developer back. The two seconds afterwards leave time for
    // the change.
    tap(header()->taglineLabel());
    ui::MainQueue::runFor(2);
    EXPECT_FALSE(header()->developerLabel().isHidden());
}

TEST_F(ProductPageTest, AnAppCanBeReviewedOnceItIsInstalled) {
    auto actions = make<ReviewActions>();
    actions->writeReviewAction = make<Action>();
    actions->writeReviewAction->title = "Write a Review";
    auto product = productPage();
    // Replaces both shelves, so the label searched for below can come from this shelf alone.
    product->shelves = {make<Shelf>(ShelfContentType::reviewActions)};
    product->shelves[0]->items = {actions};
    open(app);
    answer(product);
    EXPECT_FALSE(label(list(), "Write a Review"));
    // The id is that of `app`, which is how the page relates the state to its own product. The
    // page has to show the row without loading anything again.
    states->setState(TolmId(7), {AppState::Openable()});
    settle();
    EXPECT_TRUE(label(list(), "Write a Review"));
}

TEST_F(ProductPageTest, APreviewStartsLowerUnlessThereIsALargeImage) {
    auto flow = make<RecordingFlow>(root);
    // The flow controller is set for the whole program, so the last line of this test has to reset
    // it, or later tests would use a flow from this one.
    setRootFlowController(flow);
    const ui::Url address = *ui::Url::parse("store:/app");
    for (bool hasPicture : {false, true}) {
        open(app);
        // The preview has to open the very page whose request is known to the fixture, so the flow
        // gets it before `perform` is called.
        flow->nextPage = page;
        auto preview = make<LoadingPageViewController>(make<LoadingPagePresenter>(store, address, false));
        preview->setStartedAsFlowPreview(true);
        // Takes the place of the controllers that `open` has set. `content` still names the
        // request of `page`, so `answer` reaches it inside the preview.
        stack->setViewControllers({preview}, false);
        preview->perform(make<FlowAction>(FlowPage::website, address), nullptr);
        settle();
        // No content has arrived yet, so both rounds of the loop start with the lowered list. The
        // answer then decides: without a picture the list stays at 20, with one it moves to 0.
        EXPECT_EQ(list().frame().y, 20);
        auto product = productPage();
        if (hasPicture) product->uberArtwork = artwork("street");
        answer(product);
        EXPECT_EQ(list().frame().y, hasPicture ? 0 : 20);
        // Called for its effect, not its result: once the page is opened fully, the list no longer
        // starts lower, whichever product it shows.
        preview->pageToOpen();
        EXPECT_EQ(list().frame().y, 0);
    }
    setRootFlowController(nullptr);
}

TEST_F(ProductPageTest, ATapExpandsTheScreenshotsForOtherDevices) {
    auto product = productPage();
    for (auto platform : {AppPlatform::phone, AppPlatform::pad, AppPlatform::watch})
        product->media.push_back(media(platform));
    open(nullptr);
    answer(product);
    // Asks the layout instead of the cells, because a collapsed row has no height and may not have
    // a cell.
    auto heights = [&] {
        std::vector<double> heights;
        for (int item = 0; item < list().numberOfItems(1); ++item)
            heights.push_back(list().collectionViewLayout()->layoutAttributesForItem({1, item})->frame.height);
        return heights;
    };
    std::vector<double> collapsed = heights();
    ASSERT_EQ(collapsed.size(), 3u);
    EXPECT_GT(collapsed[0], 0);
    // Heights are not negative, so a sum of 0 means that both rows are collapsed.
    EXPECT_EQ(collapsed[1] + collapsed[2], 0);
    scrollTo(collapsed[0]);
    // The label names the devices of the two collapsed rows. The scroll before has brought it into
    // view, as a tap needs a place on screen.
    tap(*label(list(), "Tablet, Watch"));
    ui::MainQueue::runFor(1);
    // No height is 0 any more, so the tap has expanded both rows, not just the next one.
    EXPECT_FALSE(std::ranges::count(heights(), 0));
    // With more than one row visible, the first one has to name its device as well.
    EXPECT_TRUE(label(list(), "Phone"));
}

TEST_F(ProductPageTest, ScreenshotsOpenInFullScreen) {
    setRootFlowController(make<RecordingFlow>(root));
    auto product = productPage();
    product->media = {media(AppPlatform::phone)};
    open(nullptr);
    answer(product);
    // Section 1 holds the media, with one item for each platform. There is a single platform here,
    // so item 0 is the row.
    auto row = ui::as<ProductMediaCollectionViewCell>(list().cellForItem({1, 0}));
    // Scrolls to the end of the row, so that its last item has a cell that can be tapped.
    row->collectionView().setContentOffset({row->collectionView().offsetRange().maxX(), 0});
    settle();
    scrollTo(header()->bounds().height);
    tap(*row->collectionView().cellForItem({0, 2}));
    ui::MainQueue::runFor(1);
    // The gallery is presented inside a navigation controller of its own, which hides the
    // fixture's `stack` in the rest of this test.
    auto* stack = dynamic_cast<ui::NavigationController*>(root->presentedViewController());
    ASSERT_TRUE(stack);
    auto* gallery = dynamic_cast<ScreenshotsGalleryViewController*>(stack->topViewController());
    ASSERT_TRUE(gallery);
    // The tapped item 2 follows the video and one screenshot, so it is number 1 of the two in the
    // gallery.
    EXPECT_EQ(gallery->selectedIndex(), 1) << "the gallery does not contain the video";
    EXPECT_EQ(gallery->collectionView().numberOfItems(0), 2);
    setRootFlowController(nullptr);
}

TEST_F(ProductPageTest, AnAppearanceIsReportedOnceThereIsContent) {
    open(nullptr);
    // The first load has to fail before the events are counted, so that the two events expected
    // below belong to what follows.
    store->fail(LoadError::Kind::failed, content);
    settle();
    size_t eventsBefore = store->recorder->events().size();
    // The first pair of parentheses returns the handler and the second one calls it.
    ui::as<ErrorShieldView>(page->overlayView())->retryHandler()();
    settle();
    // The retry has made a new request, and `content` is still the index of the failed one, so
    // `answer` of the fixture cannot be used here.
    store->answer(productPage());
    settle();
    EXPECT_FALSE(page->overlayView());
    EXPECT_EQ(store->recorder->events().size(), eventsBefore + 2);  // for the retry and the page
}

TEST_F(ProductPageTest, TheTaglineReplacesTheDeveloperOnce) {
    auto page = pageTraits();
    auto cell = make<HeaderCell>();
    window->addSubview(cell);
    // Fills the same cell again each time, as a list does on a reload. What the cell remembers
    // between the calls is what this test is about.
    auto show = [&](std::optional<std::string> tagline) {
        app->tagline = std::move(tagline);
        HeaderCell::Header header{.lockup = app, .iconSize = {118, 118}};
        // The frame is set before `apply`, with the height that the cell itself computes for this
        // header at a width of 375.
        cell->setFrame({{}, HeaderCell::size(header, 375, *page)});
        cell->apply(header, *page);
        settle();
    };
    auto shown = [&] {
        std::vector<std::string> texts;
        // Leaves out a label in the middle of a fade, so the result has two texts if both labels
        // are fully visible and none while they change.
        for (auto* label : {&cell->developerLabel(), &cell->taglineLabel()})
            if (!label->isHidden() && label->alpha() == 1) texts.push_back(label->text().value_or(""));
        return texts;
    };
    using Texts = std::vector<std::string>;
    // An empty tagline counts as none: even after six seconds, the developer is still there.
    show("");
    ui::MainQueue::runFor(6);
    EXPECT_EQ(shown(), Texts{"Puddle Jump Games"});
    show("The slowest race on earth");
    ui::MainQueue::runFor(6);
    EXPECT_EQ(shown(), Texts{"The slowest race on earth"});
    // Without a tagline, the developer has to be back right after `settle`, with no time for an
    // animation.
    show(std::nullopt);
    EXPECT_EQ(shown(), Texts{"Puddle Jump Games"});
    show("The slowest race on earth");
    ui::MainQueue::runFor(6);
    EXPECT_EQ(shown(), Texts{"Puddle Jump Games"}) << "the tagline appears only once";
}

TEST_F(ProductPageTest, HeadersAreHighEnoughForTheirContent) {
    for (ui::Size size : {ui::Size(320, 568), ui::Size(375, 667), ui::Size(768, 1024)}) {
        // The width decides the idiom: 320 and 375 are phones, 768 is a tablet.
        ui::Device::current().setIdiom(size.width > 700 ? ui::InterfaceIdiom::tablet : ui::InterfaceIdiom::phone);
        ui::Screen::main().setBounds({{}, size});
        for (auto textSize : {ui::ContentSizeCategory::extraSmall, ui::ContentSizeCategory::extraExtraExtraLarge}) {
            SCOPED_TRACE(std::to_string(size.width) + ", text size " + std::to_string(int(textSize)));
            ui::ContentSizePreference::shared().setCategory(textSize);
            settle();
            // Created after the idiom, the bounds and the text size have been set, so that the
            // traits can match them.
            auto page = pageTraits(size);
            HeaderCell::Header header{.lockup = app, .iconSize = {100, 100}};
            // Two kinds of badges, so that the height has to suffice for a rating as well as for
            // an age.
            for (auto kind : {BadgeKind::rating, BadgeKind::contentRating}) {
                header.badges.push_back(make<Badge>());
                header.badges.back()->kind = kind;
            }
            auto cell = make<HeaderCell>();
            window->addSubview(cell);
            cell->setFrame({{}, HeaderCell::size(header, size.width, *page)});
            cell->apply(header, *page);
            settle();
            // Checked from the bottom to the top: the badges end inside the cell, start below the
            // buttons, and the buttons start below the developer. A height that is too small shows
            // up as an overlap in one of these lines.
            EXPECT_LE(cell->badgeStackView().frame().maxY(), cell->bounds().height);
            EXPECT_GE(cell->badgeStackView().frame().y, cell->buyStack().frame().maxY());
            EXPECT_GE(cell->buyStack().frame().y, cell->developerLabel().frame().maxY());
            // The window outlives the loop, so each cell is removed before the next size is tried.
            cell->removeFromSuperview();
        }
    }
}

TEST_F(ProductPageTest, CompactBadgesHaveShorterTexts) {
    auto page = pageTraits();
    auto badge = make<Badge>();
    badge->kind = BadgeKind::rating;
    badge->caption = "10,000 Ratings";
    badge->compactCaption = "10K";
    badge->rating = 4.5;
    badge->ratingFormatted = "4.5";
    BadgeView view;
    showBadge(view, *badge, false, page->traitCollection());
    EXPECT_EQ(view.valueText(), "4.5");
    EXPECT_EQ(view.caption(), "10,000 Ratings");
    EXPECT_EQ(ui::as<ReviewRatingView>(view.valueView())->starSize(), StarSize::medium);
    showBadge(view, *badge, true, page->traitCollection());
    // The compact form drops the number and keeps the stars, smaller and with the short caption.
    EXPECT_EQ(view.valueText(), std::nullopt);
    EXPECT_EQ(view.caption(), "10K");
    EXPECT_EQ(ui::as<ReviewRatingView>(view.valueView())->starSize(), StarSize::small);
    badge->kind = BadgeKind::editorsChoice;
    // The same view is filled with another kind, so the stars of the rating have to be replaced by
    // the new value view.
    showBadge(view, *badge, true, page->traitCollection());
    EXPECT_TRUE(ui::as<EditorsChoiceView>(view.valueView()));
    EXPECT_EQ(view.alignment(), ui::TextAlignment::center);
}

TEST_F(ProductPageTest, NarrowHeadersShortenTheirBadges) {
    HeaderCell::Header header{.lockup = app, .iconSize = {100, 100}};
    for (const char* caption : {"10,000 Ratings", "Years Old", "in Puzzle Games"}) {
        auto badge = make<Badge>();
        // The list is empty for the first caption, so the first badge is the rating and the other
        // two are content ratings.
        badge->kind = header.badges.empty() ? BadgeKind::rating : BadgeKind::contentRating;
        badge->caption = caption;
        // Makes short captions that are easy to tell from the full ones: "10,000 Ratings" becomes
        // "10,".
        badge->compactCaption = std::string(caption).substr(0, 3);
        badge->ratingFormatted = "4.5";
        badge->contentRating = "12+";
        header.badges.push_back(badge);
    }
    auto cell = make<HeaderCell>();
    window->addSubview(cell);
    // Lays the same cell out again for a width and a text size and returns the caption of its
    // first badge. Calls depend on each other on purpose, as the cell must also be able to return
    // to the long captions.
    auto captions = [&](double width, ui::ContentSizeCategory textSize) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        settle();
        auto page = pageTraits({width, 568});
        cell->setFrame({{}, HeaderCell::size(header, width, *page)});
        cell->apply(header, *page);
        settle();
        const auto& badges = cell->badgeStackView().subviews();
        // The last badge must end inside the stack, whichever captions were chosen. The small
        // tolerance allows for rounding.
        EXPECT_LE(badges.back()->frame().maxX(), cell->badgeStackView().bounds().width + 0.01);
        return ui::as<BadgeView>(badges.front())->caption();
    };
    EXPECT_EQ(captions(320, ui::ContentSizeCategory::extraExtraExtraLarge), "10,");
    EXPECT_EQ(captions(320, ui::ContentSizeCategory::small), "10,000 Ratings");
    // Only the frame changes here, without `apply`, so the cell has to choose the captions again
    // during layout.
    cell->setFrame({0, 0, 200, 300});
    settle();
    EXPECT_EQ(ui::as<BadgeView>(cell->badgeStackView().subviews().front())->caption(), "10,");
    // The header shares these badges, so the next call sees the change. With nothing shorter to
    // use, the full caption has to stay.
    for (const auto& badge : header.badges) badge->compactCaption.reset();
    EXPECT_EQ(captions(320, ui::ContentSizeCategory::extraExtraExtraLarge), "10,000 Ratings") << "truncated";
}

TEST_F(ProductPageTest, SelectorsNameTheDevices) {
    using enum AppPlatform;
    using Selector = PlatformSelectorView;
    // Joins the description and the number of badges into one text, with "-" for a missing
    // description.
    auto described = [](const Selector::Content& content) {
        return content.description.value_or("-") + ", " + std::to_string(content.badges.size());
    };
    EXPECT_EQ(described(Selector::contentFor(phone, {phone})), "Phone, 1");
    // A page for the watch alone says so, while a page for the phone alone just names the phone.
    EXPECT_EQ(described(Selector::contentFor(watch, {watch})), "Only for Watch, 1");
    EXPECT_EQ(described(Selector::contentFor(watch, {phone, watch})), "Watch, 1");
    // The phone is left out of the description. Three devices are named, but there are two badges,
    // so the counts need not agree.
    EXPECT_EQ(described(Selector::contentForOthers({phone, pad, watch, desktop})), "Tablet, Watch, Desktop, 2");
    EXPECT_EQ(described(Selector::contentFor(other, {other})), "-, 0");
}

}  // namespace
}  // namespace quellan
