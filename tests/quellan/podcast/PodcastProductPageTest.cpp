/*
 * Runs a PodcastProductViewController inside a navigation stack and window, with a store and a
 * library that the tests control by hand. The page's load stays open until a test calls answer()
 * or store->fail(), so the states before, during and after loading can be checked one by one. The
 * presenter connects store, library and page, while taps on the page end up as actions in
 * root->runner. After a change the tests call settle() or run the main queue before they look at
 * the page again.
 */
#include "kit/actions/PlayActions.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/Podcast.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/graphics/Bitmap.h"
#include "quellan/podcast/PodcastLockupModelView.h"
#include "quellan/podcast/PodcastProductViewController.h"
#include "quellan/podcast/QuickPlayModelView.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingFlow.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

struct PodcastProductPageTest : ui::WindowTest {
    PodcastProductPageTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        window->setRootViewController(root);
        // An empty page lies below the tested one, so that the tested page can be popped off the
        // stack.
        stack->push(make<ui::ViewController>(), false);
        stack->push(page, false);
        settle();
    }

    // Returns a podcast with two episodes and a shelf with twenty rows.
    static Ref<PodcastProductPage> podcast(std::string title) {
        auto podcast = make<PodcastProductPage>();
        podcast->tolmId = TolmId("owl-hours");
        podcast->title = std::move(title);
        podcast->offerDisplayProperties = make<OfferDisplayProperties>();
        podcast->offerDisplayProperties->kind = OfferKind::podcast;
        podcast->artwork = make<Artwork>();
        podcast->artwork->urlTemplate = "cover";
        podcast->artwork->width = podcast->artwork->height = 600;
        podcast->contextAction = make<Action>();
        // The ids are one higher than the item indexes: item 0 is episode "1" and item 1 is
        // episode "2".
        for (int64_t number : {1, 2}) {
            podcast->episodes.push_back(make<EpisodeOffer>());
            podcast->episodes.back()->tolmId = TolmId(number);
        }
        podcast->shelves = {make<Shelf>(ShelfContentType::action)};
        // Enough rows to scroll the header completely off the screen.
        for (int row = 0; row < 20; ++row) podcast->shelves.front()->items.push_back(make<Action>());
        return podcast;
    }
    void answer(const Ref<PodcastProductPage>& podcast) {
        store->answer(podcast, 0);
        settle();
    }
    void scrollTo(double offset) {
        // The list rests at minus its top inset, not at 0. Subtracting the inset makes offsets
        // count from the top of the content: with an inset of 64, scrollTo(0) sets -64.
        list().setContentOffset({0, offset - list().effectiveContentInset().top});
        settle();
    }

    ui::CollectionView& list() const { return page->collectionView(); }
    template <class Cell>
    Ref<Cell> cell(int section, int item) const {
        return ui::as<Cell>(list().cellForItem({section, item}));
    }
    std::string barTitle() const { return page->navigationItem().title().value_or(""); }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ManualLibrary> library = make<ManualLibrary>();
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    const Ref<PodcastProductPresenter> presenter =
        make<PodcastProductPresenter>(store, library, *ui::Url::parse("store:/podcast"), nullptr);
    // Not const, unlike the other members, because the last test drops this reference to see
    // whether the page is released. It comes after the presenter, which its initializer uses.
    Ref<PodcastProductViewController> page =
        make<PodcastProductViewController>(presenter, make<ArtworkLoader>(ClientConfiguration{.store = store}));
};

TEST_F(PodcastProductPageTest, BarShowsTheTitleWhileTheHeaderIsOffScreen) {
    answer(podcast("Owl Hours"));
    double header = cell<PodcastLockupCollectionViewCell>(0, 0)->bounds().height;
    EXPECT_EQ(barTitle(), "");
    // One point of the header is still visible here, so the bar stays empty. One point further the
    // header is gone and the title has to appear.
    scrollTo(header - 1);
    EXPECT_EQ(barTitle(), "");
    scrollTo(header);
    EXPECT_EQ(barTitle(), "Owl Hours");

    stack->push(make<ui::ViewController>(), false);
    settle();
    stack->pop(false);
    settle();
    EXPECT_EQ(barTitle(), "Owl Hours") << "after returning from another page";
    scrollTo(0);
    EXPECT_EQ(barTitle(), "");
}

TEST_F(PodcastProductPageTest, HeaderGrowsWithTheSubscriptionStatus) {
    auto flow = make<RecordingFlow>(nullptr);
    // Set before the content is answered, so that the header finds this flow's library when it is
    // filled.
    setRootFlowController(flow);
    auto content = podcast("Owl Hours and everything else that is still awake at three in the morning");
    content->subtitles = {{"Tall Pine Radio"}};
    answer(content);
    // Looks the cell up on every call, since a layout update may put another cell in its place.
    auto height = [&] { return cell<PodcastLockupCollectionViewCell>(0, 0)->bounds().height; };
    double before = height();
    auto states = flow->library->podcastStateController();
    // podcast() leaves itemId at its default, so the state is stored under whatever value the
    // offer has and not under a literal.
    states->setState(content->offerDisplayProperties->itemId, {PodcastState::InLibrary{"show", true}});
    ui::MainQueue::runFor(1);
    EXPECT_GT(height(), before);
    // The root flow controller is set outside the fixture, so the test takes its own one out
    // again.
    setRootFlowController(nullptr);
}

TEST_F(PodcastProductPageTest, HeaderShowsTheIconOnceLoaded) {
    auto content = podcast("Owl Hours");
    answer(content);
    auto shown = [&] { return cell<PodcastLockupCollectionViewCell>(0, 0)->embeddedView().artworkView()->image(); };
    EXPECT_EQ(store->asked.back(), "image cover 118x118");
    EXPECT_FALSE(shown());
    // 236 pixels at scale 2 are 118 points, the size that was asked for.
    store->answer(make<ui::Image>(make<ui::Bitmap>(236, 236), 2));
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(shown());

    page->processLockup("owl-hours", nullptr);  // without an icon, the page keeps the loaded one
    // Scrolling away and back makes the list show the header anew, so the icon has to come from
    // what the page keeps and not from an untouched cell.
    scrollTo(800);
    scrollTo(0);
    EXPECT_TRUE(shown());
}

TEST_F(PodcastProductPageTest, TilesPlayTheirEpisodes) {
    answer(podcast("Owl Hours"));
    auto played = [&] {
        // Another kind of action gives an empty text, so the comparison fails instead of
        // dereferencing null.
        auto action = ui::as<PlayAction>(root->runner->performed.back());
        return action ? action->episodeOffer->tolmId.text() : "";
    };
    tap(cell<QuickPlayCollectionViewCell>(1, 1)->embeddedView().playButton());
    EXPECT_EQ(played(), "2");
    // A tap on the tile itself plays the episode too, not just one on its play button.
    tap(*cell<ui::CollectionViewCell>(1, 0));
    EXPECT_EQ(played(), "1");

    // The context buttons of episodes are always visible, the podcast's only if the podcast is in the library.
    auto& header = cell<PodcastLockupCollectionViewCell>(0, 0)->embeddedView();
    EXPECT_TRUE(header.contextActionButton().isHidden());
    tap(cell<QuickPlayCollectionViewCell>(1, 0)->embeddedView().contextActionButton());
    // Two plays and the context button make three actions, so each tap performed exactly one.
    EXPECT_EQ(root->runner->performed.size(), 3U);
    library->podcastStateController()->setState(TolmId("owl-hours"), {PodcastState::InLibrary{"show", true}});
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(cell<PodcastLockupCollectionViewCell>(0, 0)->embeddedView().contextActionButton().isHidden());
}

TEST_F(PodcastProductPageTest, KnownContentIsShownWhileLoading) {
    auto known = podcast("Owl Hours");
    // Leaves the title and episodes but no shelves or artwork, as content that is known before the
    // load has finished.
    known->shelves.clear();
    known->artwork = nullptr;
    auto second = make<PodcastProductViewController>(
        make<PodcastProductPresenter>(store, library, *ui::Url::parse("store:/podcast"), known),
        make<ArtworkLoader>(ClientConfiguration{.store = store}));
    stack->push(second, false);
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(second->view(), "Owl Hours"));
    // A visible section footer is the sign that the rest is still loading. It must disappear once
    // the store has answered.
    auto isMoreComing = [&] { return !second->collectionView().visibleSupplementaryViews(ui::sectionFooter).empty(); };
    EXPECT_TRUE(isMoreComing());
    store->answer(podcast("Owl Hours"));
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(isMoreComing());
}

TEST_F(PodcastProductPageTest, NextLoadRemovesTheError) {
    store->fail();
    settle();
    auto shield = ui::as<ErrorShieldView>(page->overlayView());
    ASSERT_TRUE(shield);
    // The first pair of parentheses fetches the handler, the second calls it. The error must give
    // way to the loading shield at once, without settling in between.
    shield->retryHandler()();
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    store->answer(podcast("Owl Hours"));
    settle();
    EXPECT_FALSE(page->overlayView());

    // The fixture and the stack each hold the page, so both must let go before the weak reference
    // can expire. The presenter is still alive at that point, so the check also fails if it owns
    // the page.
    Weak<ui::ViewController> left(page);
    page = nullptr;
    stack->pop(false);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(left.lock());
}

}  // namespace
}  // namespace quellan
