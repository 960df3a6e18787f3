/*
 * Shows Today cards, their overlays and the page around them in a test window, and checks frames,
 * hit tests and requested images. The helpers build models whose lockups carry one name in title,
 * artwork and action, so a test can tell from a string which row was tapped. show() sizes a cell,
 * fills it and puts it in the window; taps then run actions on root, whose runner records them for
 * performed(). Images and pages come from a ManualStore that answers when the test says so, which
 * lets a test look at a cell between request and answer.
 */
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/models/Video.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/lockups/InAppPurchaseTiledView.h"
#include "quellan/lockups/SmallLockupCollectionViewCell.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/today/InAppPurchaseTodayCardCollectionViewCell.h"
#include "quellan/today/ListTodayCardCollectionViewCell.h"
#include "quellan/today/RiverTodayCardCollectionViewCell.h"
#include "quellan/today/TodayCardCollectionViewCellWithBackground.h"
#include "quellan/today/TodayCardLockupListOverlayView.h"
#include "quellan/today/TodayCardLockupOverlayView.h"
#include "quellan/today/TodayCardParagraphOverlayView.h"
#include "quellan/today/VideoTodayCardCollectionViewCell.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/LinkedTextView.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/PageTraits.h"
#include "tests/support/TodayPage.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;
using Kind = TodayCardMedia::Kind;

// The name serves as id, title and artwork template, and the action is titled "open " plus the
// name: a tap that performs the action of lockup("C") makes performed() return "open C".
Ref<Lockup> lockup(std::string name) {
    auto lockup = make<Lockup>();
    lockup->tolmId = TolmId(name);
    lockup->title = name;
    lockup->clickAction = make<Action>();
    lockup->clickAction->title = "open " + name;
    lockup->artwork = make<Artwork>();
    lockup->artwork->urlTemplate = name;
    return lockup;
}

// Makes one lockup per character, so "ABC" gives three and "" gives an empty list.
std::vector<Ref<Lockup>> lockups(std::string_view letters) {
    std::vector<Ref<Lockup>> lockups;
    for (char letter : letters) lockups.push_back(lockup(std::string(1, letter)));
    return lockups;
}

// The card shares the media with the caller, so a test can change the media after this call and
// show the same card again. The title is a parameter because some layout tests need one that
// wraps. The click action has no title here, unlike those of lockup().
template <class Media>
Ref<TodayCard> cardOf(const Ref<Media>& media, std::string title = "A Card") {
    auto card = make<TodayCard>();
    card->media = media;
    card->heading = "HEADING";
    card->title = std::move(title);
    card->clickAction = make<Action>();
    return card;
}

Ref<TodayCard> listCard(std::string_view letters) {
    auto media = make<TodayCardMediaList>();
    media->lockups = lockups(letters);
    return cardOf(media);
}

template <class Overlay>
Ref<Overlay> overlayOf(std::string_view letters) {
    auto overlay = make<Overlay>();
    overlay->lockups = lockups(letters);
    return overlay;
}

struct TodayCardTest : ui::WindowTest {
    TodayCardTest() {
        window->setRootViewController(root);
        settle();
    }

    // The expansion is set before the frame and the card, so that the first layout is already that
    // of the wanted state; the same flag goes into size(), which measures for an area of 375 x
    // 667. The cell stays in root's view until a test removes it.
    template <class Card>
    Ref<Card> show(const TodayCard& card, bool isExpanded = false) {
        auto cell = make<Card>();
        cell->setExpanded(isExpanded);
        cell->setFrame({{}, Card::cellClass.size(card, isExpanded, TodayCardSizeCategory::normal, *page, {375, 667})});
        cell->applyCard(card, TodayCardSizeCategory::normal, *page, *loader);
        root->view().addSubview(cell);
        settle();
        return cell;
    }
    // Gives the title of the latest action, or "" if none ran. The title is dereferenced, so that
    // action must have one, as those of lockup() do.
    std::string performed() const {
        return root->runner->performed.empty() ? "" : *root->runner->performed.back()->title;
    }

    // Declared before loader, whose initializer uses it: members are initialized in the order of
    // their declaration.
    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
};

// Cards.

TEST_F(TodayCardTest, OverlayReducesTheSpaceForMedia) {
    auto card = listCard("ABCDEFGH");
    auto cell = show<ListTodayCardCollectionViewCell>(*card);
    EXPECT_EQ(cell->frame().size(), Size(335, 412));
    // Counted without an overlay, for the comparison below. More than two rows must fit, so that
    // there are some to lose.
    int rows = cell->rowCount();
    EXPECT_GT(rows, 2);

    auto overlay = make<TodayCardLockupOverlay>();
    overlay->lockup = lockup("X");
    auto view = make<TodayCardLockupOverlayView>();
    cell->setOverlay(view);
    view->applyModel(*overlay, TodayCard::Style::white, *page, *loader);
    settle();
    // The overlay lies at the bottom edge of the cell: its top is at 412 - 79 = 333, and the last
    // remaining row must end there or above.
    EXPECT_EQ(view->frame(), Rect(0, 412 - 79, 335, 79));
    EXPECT_LT(cell->rowCount(), rows);
    EXPECT_LE(cell->row(cell->rowCount() - 1).frame().maxY(), view->frame().y);
    EXPECT_GE(cell->row(0).frame().y, cell->titleLabel().frame().maxY());
}

TEST_F(TodayCardTest, OverlayIsExpandedWithItsCard) {
    auto cell = show<ListTodayCardCollectionViewCell>(*listCard("ABC"), true);
    auto overlay = make<TodayCardLockupOverlayView>();
    // setOverlay() must hand on the state of a cell that is already expanded, and setExpanded()
    // must hand on a later change. The divider of the overlay shows both.
    cell->setOverlay(overlay);
    EXPECT_TRUE(overlay->dividerView());
    cell->setExpanded(false);
    EXPECT_FALSE(overlay->dividerView());
}

TEST_F(TodayCardTest, CollapsedCardIsTappableAsAWhole) {
    auto cell = show<ListTodayCardCollectionViewCell>(*listCard("ABC"));
    // The hit view is the cell itself, not the label or the row under the point, so a tap on a row
    // leaves the row's action unperformed.
    EXPECT_EQ(cell->hitTest(cell->titleLabel().frame().center()), cell.get());
    EXPECT_EQ(cell->hitTest(cell->row(0).frame().center()), cell.get());
    tap(cell->row(1));
    EXPECT_EQ(performed(), "");
}

TEST_F(TodayCardTest, ExpandedListShowsAllAppsAndOpensThem) {
    auto cell = show<ListTodayCardCollectionViewCell>(*listCard("ABCDEFGH"), true);
    // An assertion, because row(2) below needs the rows to exist.
    ASSERT_EQ(cell->rowCount(), 8);
    EXPECT_GE(cell->row(0).frame().y, cell->titleLabel().frame().maxY());
    // Rows count from 0, so row 2 is the third lockup, which opens C.
    tap(cell->row(2));
    EXPECT_EQ(performed(), "open C");
}

// The new list may have fewer rows.
TEST_F(TodayCardTest, TouchIsCancelledWhenTheListChanges) {
    auto cell = show<ListTodayCardCollectionViewCell>(*listCard("ABC"), true);
    // The new card comes first, since the cell has to be expanded for row(2) to be touched, and
    // the second pass collapses it. Both changes fall between touch down and touch up. Lifting the
    // finger at the same point must perform neither the action of the old row nor that of the row
    // now in its place.
    for (bool isNewCard : {true, false}) {
        ui::Point point = middle(cell->row(2));
        ui::Touch& touch = ui::Window::touchDown(point);
        if (isNewCard) {
            cell->applyCard(*listCard("XYZ"), TodayCardSizeCategory::normal, *page, *loader);
        } else {
            cell->setExpanded(false);
        }
        settle();
        ui::Window::touchUp(touch, point);
        EXPECT_EQ(performed(), "");
    }
}

// The artwork has just a template; its image arrives when a test calls store->answer().
Ref<TodayCard> pictureCard() {
    auto media = make<TodayCardMediaArtwork>();
    media->artwork = make<Artwork>();
    media->artwork->urlTemplate = "harbour";
    return cardOf(media);
}

TEST_F(TodayCardTest, CardStaysVisibleDuringAResize) {
    auto card = pictureCard();
    auto cell = show<TodayCardCollectionViewCellWithBackground>(*card);
    // The second argument picks the request: 0 is the one made by show(), 1 the one made for the
    // new page size below.
    store->answer(bundleImage("TodayCloseStyleDark"), 0);
    ui::MainQueue::runFor(1);
    // Holding this reference keeps the old image alive, so a new image cannot get its address and
    // pass for it in the comparisons.
    Ref<ui::Image> former = cell->imageBackgroundView().image();

    cell->forgetArtworkFetch(*loader);  // the list reloads
    // The other page size causes a second request. Until that is answered, the former image and
    // the content must stay, or the card would blink.
    cell->applyCard(*card, TodayCardSizeCategory::normal, *pageTraits({400, 700}), *loader);
    EXPECT_FALSE(cell->contentView().isHidden());
    EXPECT_EQ(cell->imageBackgroundView().image(), former);
    store->answer(bundleImage("TodayCloseStyleDark"), 1);
    ui::MainQueue::runFor(1);
    EXPECT_NE(cell->imageBackgroundView().image(), former);
}

TEST_F(TodayCardTest, LateImageOfAPreviousCardIsIgnored) {
    auto card = pictureCard();
    auto cell = show<TodayCardCollectionViewCellWithBackground>(*card);
    EXPECT_TRUE(cell->contentView().isHidden());  // until the image is loaded

    // This media has no artwork, so there is nothing to wait for and the content appears at once.
    // The answer to the first card's request then comes late and must not become the background.
    cell->applyCard(*cardOf(make<TodayCardMediaArtwork>()), TodayCardSizeCategory::normal, *page, *loader);
    EXPECT_FALSE(cell->contentView().isHidden());
    store->answer(bundleImage("TodayCloseStyleDark"), 0);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(cell->imageBackgroundView().image());
}

TEST_F(TodayCardTest, RiverMovesAndReloadsOnlyChangedApps) {
    auto media = make<TodayCardMediaRiver>();
    media->lockups = lockups("ABCDEFGHIJ");
    auto cell = show<RiverTodayCardCollectionViewCell>(*cardOf(media));
    RiverView& river = cell->riverView();
    // Converted into the river's coordinates, the position shows a movement whether the item
    // itself or a view around it moves.
    auto first = [&] {
        return convertRect(river.itemViews().front()->bounds(), river.itemViews().front().get(), &river);
    };
    double start = first().x;
    ui::MainQueue::runFor(2);
    // Two seconds move the first item about 20 points to the left, which is 10 points per second.
    EXPECT_NEAR(start - first().x, 20, 1);

    // At that speed, 1000 seconds are worth 10000 points, far more than the river is wide. The
    // items must still lie near the visible strip, with x between -173 and 531, instead of having
    // run off to the left.
    clock->waitUntil(clock->time() + 1000);  // like a device that was suspended
    ui::MainQueue::runFor(1);
    for (const auto& item : river.itemViews()) {
        double x = convertRect(item->bounds(), item.get(), &river).x;
        EXPECT_GT(x, -74 - 98 - 1);
        EXPECT_LT(x, 335 + 2 * 98);
    }

    // The list of requests grows with each image asked for. The same lockups again must add none,
    // "XYZ" adds one for each of its three artworks, and a river without lockups must drop its
    // item views.
    size_t asked = store->asked.size();
    cell->applyCard(*cardOf(media), TodayCardSizeCategory::normal, *page, *loader);
    settle();
    EXPECT_EQ(store->asked.size(), asked);
    auto other = make<TodayCardMediaRiver>();
    other->lockups = lockups("XYZ");
    cell->applyCard(*cardOf(other), TodayCardSizeCategory::normal, *page, *loader);
    settle();
    EXPECT_EQ(store->asked.size(), asked + 3);
    cell->applyCard(*cardOf(make<TodayCardMediaRiver>()), TodayCardSizeCategory::normal, *page, *loader);
    settle();
    EXPECT_TRUE(river.itemViews().empty());
}

TEST_F(TodayCardTest, RiverIsBelowTheTitleAtEveryTextSize) {
    auto media = make<TodayCardMediaRiver>();
    media->lockups = lockups("ABCDEFGHIJ");
    using enum ui::ContentSizeCategory;
    for (auto textSize : {extraSmall, large, extraExtraExtraLarge}) {
        // show() measures and fills the cell, so the category has to be set before it.
        ui::ContentSizePreference::shared().setCategory(textSize);
        auto cell = show<RiverTodayCardCollectionViewCell>(*cardOf(media));
        EXPECT_GE(cell->riverView().frame().y, cell->titleLabel().frame().maxY());
        EXPECT_LE(cell->riverView().frame().maxY(), cell->bounds().height);
        // Taken out, so that the cells of the former sizes do not pile up in the window.
        cell->removeFromSuperview();
    }
}

TEST_F(TodayCardTest, TextsOfAPurchaseNeverOverlap) {
    auto media = make<TodayCardInAppPurchase>();
    media->lockup = make<InAppPurchaseLockup>();
    media->lockup->title = "Disco Shell";
    media->lockup->descriptionText = "It changes nothing, and it changes everything.";
    // Makes a new cell at each call and reads media at that moment, so the loops below need to
    // change just the text size and the parent.
    auto expectRoomForAll = [&] {
        auto cell = show<InAppPurchaseTodayCardCollectionViewCell>(*cardOf(media, "A title that takes two lines here"));
        EXPECT_LE(cell->iconView().frame().maxY(), cell->nameLabel().frame().y);
        EXPECT_GE(cell->iconView().frame().y, cell->titleLabel().frame().maxY());
        // However much room the texts take, more than 50 points of height must remain for the
        // icon.
        EXPECT_GT(cell->iconView().frame().height, 50);
        EXPECT_LE(cell->subtitleTextView().frame().maxY(), cell->descriptionLabel().frame().y + 0.01);
        EXPECT_TRUE(cell->subtitleTextView().text());
        cell->removeFromSuperview();
    };
    using enum ui::ContentSizeCategory;
    for (auto textSize : {extraSmall, large, extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        for (const std::string app : {"Snail Regatta",
                                      "Snail Regatta, or the Long Way Round the Lettuce at Night in "
                                      "the Rain, with All of Its Seasons and a Cup"}) {
            SCOPED_TRACE(std::to_string(int(textSize)) + " " + app);
            media->lockup->parent = lockup(app);
            expectRoomForAll();
        }
    }
    // One cell gets the card twice, first with a parent and then without. The subtitle depends on
    // the parent, so the text of the first pass must be gone after the second.
    auto cell = show<InAppPurchaseTodayCardCollectionViewCell>(*cardOf(media));
    media->lockup->parent = nullptr;
    cell->applyCard(*cardOf(media), TodayCardSizeCategory::normal, *page, *loader);
    EXPECT_FALSE(cell->subtitleTextView().text());
}

TEST_F(TodayCardTest, VideoAndTextsNeverOverlap) {
    auto media = make<TodayCardMediaVideo>();
    media->video = make<Video>();
    auto card = cardOf(media, "A title that takes two lines here");
    using enum ui::ContentSizeCategory;
    // Two descriptions, three text sizes and two states make 12 layouts. The card shares media, so
    // setting descriptionText below changes what the next cell shows.
    for (auto description : {std::optional<std::string>(), std::optional<std::string>("A child carries a lantern.")}) {
        for (auto textSize : {extraSmall, large, extraExtraExtraLarge}) {
            for (bool isExpanded : {false, true}) {
                SCOPED_TRACE(description.value_or("none") + " " + std::to_string(int(textSize)));
                media->descriptionText = description;
                ui::ContentSizePreference::shared().setCategory(textSize);
                auto cell = show<VideoTodayCardCollectionViewCell>(*card, isExpanded);
                Rect heading = cell->headingLabel().frame(), title = cell->titleLabel().frame();
                // The lowest text is the description, or the title if there is none. It must end
                // about 20 points above the bottom edge of the cell.
                Rect last = description ? cell->descriptionLabel().frame() : title;
                // The frame of the superview is compared, because the video view's own frame is
                // relative to that superview and not to the labels' coordinates.
                EXPECT_LE(cell->videoView()->superview()->frame().maxY(), heading.y);
                EXPECT_LE(heading.maxY(), title.y + 5);  // the heading has only capitals, without descenders
                EXPECT_TRUE(!description || title.maxY() <= last.y + 5);
                EXPECT_NEAR(last.maxY(), cell->bounds().maxY() - 20, 5);
                cell->removeFromSuperview();
            }
        }
    }
}

TEST_F(TodayCardTest, TapOnTheVideoReachesTheCard) {
    auto media = make<TodayCardMediaVideo>();
    media->video = make<Video>();
    auto cell = show<VideoTodayCardCollectionViewCell>(*cardOf(media));
    EXPECT_EQ(cell->hitTest(cell->titleLabel().frame().center()), cell.get());
    // The view found here may be another than the cell, but it must not keep the tap from the
    // card.
    EXPECT_FALSE(cell->hitTest({30, 30})->interceptsTaps());
}

// Overlays.

TEST_F(TodayCardTest, OverlayIsTappableAsAWholeOnlyWithAHandler) {
    auto view = make<TodayCardLockupOverlayView>();
    auto overlay = make<TodayCardLockupOverlay>();
    overlay->lockup = lockup("A");
    view->applyModel(*overlay, TodayCard::Style::dark, *page, *loader);
    view->setFrame({0, 0, 335, 79});
    root->view().addSubview(view);
    settle();
    // Without a handler the hit test finds nothing, so a touch there goes to whatever lies behind
    // the overlay.
    EXPECT_FALSE(view->hitTest({100, 40}));
    int taps = 0;
    view->setClickActionHandler([&] { ++taps; });
    tap(ui::Point{100, 40});
    EXPECT_EQ(taps, 1);
}

TEST_F(TodayCardTest, LockupListOverlayShowsUpToFourApps) {
    auto view = make<TodayCardLockupListOverlayView>();
    root->view().addSubview(view);
    // One view takes these lists in turn, so each must fully replace the one before: six letters
    // show four items, then come two, none and three.
    for (std::string_view letters : {"ABCDEF", "XY", "", "ABC"}) {
        SCOPED_TRACE(letters);
        view->applyModel(*overlayOf<TodayCardLockupListOverlay>(letters), TodayCard::Style::white, *page, *loader);
        view->setFrame({{}, view->sizeThatFits({335, 412})});
        settle();
        auto isShown = [](const auto& item) { return !item->isHidden(); };
        size_t count = std::min(letters.size(), size_t(4));
        EXPECT_EQ(std::ranges::count_if(view->itemViews(), isShown), std::ptrdiff_t(count));
        // With an unsigned count of zero, count - 1 below would wrap round to a huge index.
        if (count == 0) continue;
        // The last visible item is tapped: for "ABCDEF" that is the fourth, which must open D, and
        // for "XY" the second, which must open Y and not the B it held before.
        tap(*view->itemViews()[count - 1]);
        EXPECT_EQ(performed(), std::string("open ") + letters[count - 1]);
    }
}

TEST_F(TodayCardTest, PoolReusesOverlaysByKind) {
    TodayCardOverlayReusePool pool(3);
    using enum TodayCardOverlay::Kind;
    // In this function lockup is the enumerator, which hides the helper function of that name. The
    // three references are held to the end, so a new overlay cannot get the address of an old one
    // and be mistaken for it.
    auto first = pool.dequeueOverlay(lockup), second = pool.dequeueOverlay(lockup), third = pool.dequeueOverlay(lockup);
    for (const auto& overlay : {first, second, third}) pool.enqueue(overlay);
    // No paragraph overlay was put in, so the pool must supply one of the right kind rather than a
    // waiting lockup overlay. The first two lockup overlays then come back in the order in which
    // they were put in. The next request must give something other than the third, and the unknown
    // kind gives null.
    EXPECT_EQ(pool.dequeueOverlay(paragraph)->kind(), paragraph);
    EXPECT_EQ(pool.dequeueOverlay(lockup), first);
    EXPECT_EQ(pool.dequeueOverlay(lockup), second);
    EXPECT_NE(pool.dequeueOverlay(lockup), third);
    EXPECT_FALSE(pool.dequeueOverlay(unknown));
}

// The page.

TEST_F(TodayCardTest, WidthsOfCardsDependOnPageAndCount) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    struct Case {
        Size page;
        int count;
        std::string categories;
    };
    // Width decides, down to a single point: at 1366 the last two of five cards are EE, at 1365
    // they are WW. The page of 1024 x 1366 gives the same five letters as the one of 1365 x 1024.
    for (const auto& [size, count, categories] : std::initializer_list<Case>{{{1366, 1024}, 1, "E"},
                                                                             {{1366, 1024}, 5, "WNNEE"},
                                                                             {{1366, 1024}, 12, "WNNNWNNNWWNN"},
                                                                             {{1365, 1024}, 5, "WNNWW"},
                                                                             {{1024, 1366}, 5, "WNNWW"},
                                                                             {{320, 1024}, 3, "NNN"}}) {
        // Collects one letter per card, in the order of their indexes. The value of the category
        // is the index into "NWE", so 0 adds N, 1 adds W and 2 adds E.
        std::string found;
        for (int index = 0; index < count; ++index)
            found += "NWE"[int(TodayCardDataSource::sizeCategory(index, count, *pageTraits(size)))];
        EXPECT_EQ(found, categories) << size.width;
    }
}

// When a reload removes the card with the overlay, its path already belongs to another card.
TEST_F(TodayCardTest, ReusedCardShowsNoPreviousOverlay) {
    // Wraps the cards in a page with a single shelf, so the card at position n has the path {0,
    // n}.
    auto pageOf = [](const std::vector<Ref<TodayCard>>& cards) {
        auto shelf = make<Shelf>(ShelfContentType::todayCard);
        shelf->title = "Today";
        shelf->detail = "Picked over breakfast";
        shelf->items.assign(cards.begin(), cards.end());
        auto page = make<Page>();
        page->shelves = {shelf};
        return page;
    };
    auto withOverlay = listCard("AB");
    auto overlay = make<TodayCardLockupOverlay>();
    overlay->lockup = lockup("A");
    withOverlay->overlay = overlay;

    auto presenter = make<TodayPagePresenter>(store, nullptr, ui::Url::parse("store:/today"));
    auto today = make<TodayPage>(presenter, loader);
    window->setRootViewController(today);
    settle();
    store->answer<Ref<Page>>(pageOf({withOverlay, listCard("CD")}));
    settle();
    // Looks the cell up anew at each call, since a reload may put another cell at the same path.
    auto cell = [&](int item) {
        return ui::as<AnyTodayCardCollectionViewCell>(today->collectionView().cellForItem({0, item}));
    };
    // An assertion, because the next line dereferences the cell.
    ASSERT_TRUE(cell(0));
    EXPECT_TRUE(cell(0)->overlay());
    // The detail of the shelf is shown in capitals, so that is the text to look for.
    EXPECT_TRUE(label(today->view(), "PICKED OVER BREAKFAST"));

    // The reload replaces both cards by a single one, which takes the path {0, 0} where the
    // overlay was. Its cell must show none, even if it is the same cell as before.
    presenter->reload(true);
    store->answer<Ref<Page>>(pageOf({listCard("EF")}));
    settle();
    EXPECT_FALSE(cell(0)->overlay());
}

}  // namespace
}  // namespace quellan
