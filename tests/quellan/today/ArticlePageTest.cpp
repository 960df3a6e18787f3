/*
 * Opens an article page over a root page and checks how its card, text and close button behave
 * while it is scrolled, resized, covered and closed. The store is answered by hand, so a test
 * decides when the article arrives: the page is presented first and gets its content after that.
 * The card's header is no cell of the list but follows the scroll position, so the tests compare
 * both in the coordinates of the page. Presentations and layout need the main queue to run before
 * anything is checked.
 */
#include "quellan/today/ArticlePageViewController.h"

#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/models/Video.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/media/Player.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/today/VideoTodayCardCollectionViewCell.h"
#include "quellan/views/HeaderButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;

struct ArticlePageTest : ui::WindowTest {
    // How long the main queue runs to let a presentation or a change of size finish.
    static constexpr double presentationTime = 1;

    ArticlePageTest() {
        window->setRootViewController(root);
        settle();
    }

    static Ref<TodayCard> card(TodayCard::Style style = TodayCard::Style::dark) {
        auto card = make<TodayCard>();
        card->media = make<TodayCardMediaArtwork>();
        card->title = "Recording the Dark";
        card->style = style;
        return card;
    }
    // Twenty paragraphs make the article longer than the window, so it can be scrolled. They stand
    // in shelves of their own, so item {0, 0} is the first paragraph. Without a card the page has
    // no header, and the title goes to the first shelf.
    static Ref<Page> article(const Ref<TodayCard>& card, std::optional<std::string> title = {}) {
        auto article = make<ArticlePage>();
        article->card = card;
        for (int i = 0; i < 20; ++i) {
            auto paragraph = make<Paragraph>();
            paragraph->text = {"At ten past two in the morning a man in a beech wood takes off his boots."};
            auto shelf = make<Shelf>(ShelfContentType::paragraph);
            shelf->items = {paragraph};
            article->shelves.push_back(shelf);
        }
        article->shelves.front()->title = std::move(title);
        return article;
    }

    void makePage() {
        // The presenter gets no known article, so the page has nothing to show until the store
        // answers.
        page = make<ArticlePageViewController>(
            make<ArticlePagePresenter>(store, nullptr, ui::Url::parse("store:/article")),
            make<ArtworkLoader>(ClientConfiguration{.store = store}));
    }
    // The answer must come after the presentation, which makes the page ask the store. Afterwards
    // page is the new one, and its predecessor is released by the fixture.
    void open(const Ref<Page>& content, bool animated = true) {
        makePage();
        root->present(page, animated);
        ui::MainQueue::runFor(presentationTime);
        store->answer(content);
        ui::MainQueue::runFor(presentationTime);
    }
    void resizeWindow(Size size) {
        ui::Screen::main().setBounds({{}, size});
        ui::MainQueue::runFor(presentationTime);
    }

    bool isOpen() const { return root->presentedViewController(); }
    // Needs an article with a card, since cardHeaderView() is null without one.
    Rect header() const { return page->cardHeaderView()->frame(); }
    // Moves the list directly, without a gesture, so nothing slows down or springs back
    // afterwards.
    void scrollBy(double distance) const {
        ui::CollectionView& list = page->collectionView();
        list.setContentOffset({0, list.contentOffset().y + distance});
    }
    // The distance from the top of the page to its first cell.
    double topOfText() const {
        // The first cell must exist, so this does not work while the article is loading or after
        // scrolling far away.
        ui::CollectionView& list = page->collectionView();
        return convertRect(list.cellForItem({0, 0})->bounds(), list.cellForItem({0, 0}).get(), &page->view()).y;
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ActionPage> root = make<ActionPage>();
    Ref<ArticlePageViewController> page;
};

TEST_F(ArticlePageTest, CardScrollsWithTheText) {
    open(article(card()));
    EXPECT_EQ(header(), Rect(0, 0, 375, 492));
    double text = topOfText();
    EXPECT_GT(text, header().maxY());
    scrollBy(30);
    EXPECT_EQ(header().y, -30);
    EXPECT_EQ(topOfText(), text - 30);
    // The list is now 630 points down, but the header stops at its own height of 492, just above
    // the page.
    scrollBy(600);
    EXPECT_EQ(header().y, -492);
    // 630 - 700 is 70 points above the start, where the header stays at the top instead of moving
    // down.
    scrollBy(-700);
    EXPECT_EQ(header().y, 0);
}

TEST_F(ArticlePageTest, DraggingOrScrollingOnTheCardScrollsTheText) {
    open(article(card()));
    // The drag begins on the card, which covers the upper 492 points, and must still move the
    // list.
    drag({100, 300}, {100, 200});
    EXPECT_LT(header().y, -50);
    double before = header().y;
    // Either direction may be the one that scrolls. The second call is made just if the first is
    // not handled.
    EXPECT_TRUE(page->cardHeaderView()->wheelMoved({0, -20}) || page->cardHeaderView()->wheelMoved({0, 20}));
    EXPECT_NE(header().y, before);
}

TEST_F(ArticlePageTest, ButtonAndPullingDownCloseThePage) {
    open(article(card()));
    drag({100, 100}, {100, 150});  // not far enough, since the text moves only half as far
    ui::MainQueue::runFor(presentationTime);
    EXPECT_TRUE(isOpen());
    drag({100, 100}, {100, 400});
    ui::MainQueue::runFor(presentationTime);
    EXPECT_FALSE(isOpen());

    open(article(nullptr));
    // A quick drag leaves the list moving. The assertion makes sure of it, since the button has to
    // work during that movement.
    drag({100, 500}, {100, 300}, 0.1);
    ASSERT_TRUE(page->collectionView().isDecelerating());
    tap(page->closeButton());
    ui::MainQueue::runFor(presentationTime);
    EXPECT_FALSE(isOpen());
}

TEST_F(ArticlePageTest, ClosedArticleIsFreed) {
    open(article(card()));
    Weak<ArticlePageViewController> closed(page);
    page->dismissAnimated(true);
    // The fixture's own reference has to go too. The queue then runs until the closing is
    // finished, as the page is still in use during it.
    page = nullptr;
    ui::MainQueue::runFor(presentationTime);
    EXPECT_FALSE(closed.lock());
}

// An article that starts with a title does not move up below the card, since its spaceAtTop() is zero.
TEST_F(ArticlePageTest, TitleAndTextStartBelowTheCardOrTheCloseButton) {
    open(article(card(), "Three Good Nights"));
    auto title = page->collectionView().supplementaryView(ui::sectionHeader, {0, 0});
    ASSERT_TRUE(title);
    Rect frame = convertRect(title->bounds(), title.get(), &page->view());
    EXPECT_EQ(frame.y, 492);
    // The title begins where the card ends, and the text follows it without a gap.
    EXPECT_EQ(topOfText(), frame.maxY());
    // Closed without animation, so that the root can present the next page at once.
    page->dismissAnimated(false);

    open(article(nullptr));
    EXPECT_FALSE(page->cardHeaderView());
    EXPECT_EQ(topOfText(), page->closeButton().frame().maxY());
    // Loading the data again must not add the space for the button a second time.
    page->reloadData();
    settle();
    EXPECT_EQ(topOfText(), page->closeButton().frame().maxY());
}

// In a navigation stack, the page is as wide as the window, but its content is narrower.
TEST_F(ArticlePageTest, CloseButtonIsBesideTheContentInAWideWindow) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    resizeWindow({1920, 1080});
    makePage();
    auto stack = make<ui::NavigationController>();
    window->setRootViewController(stack);
    // Pushed and not presented, so the page itself fills the 1920 points.
    stack->push(page, false);
    settle();
    store->answer(article(nullptr));
    settle();
    Rect button = page->closeButton().frame();
    EXPECT_EQ(button.y, 51);
    // The content is centred with 277 points on either side, half of 1920 - 1366, and has a margin
    // of 51. The button's right edge is therefore at 1592.
    EXPECT_EQ(button.maxX(), 1920 - 277 - 51);
    EXPECT_EQ(topOfText(), button.maxY());
}

TEST_F(ArticlePageTest, NewCardReplacesThePreviousOne) {
    open(article(card()));
    // This reference keeps the old header alive after the page drops it, so it can be examined.
    Ref<CardHeaderView> former = page->cardHeaderView();
    page->prepareToDisplayCard(card(TodayCard::Style::white));
    settle();
    EXPECT_FALSE(former->superview());
    scrollBy(40);
    // The old header must no longer follow the list.
    EXPECT_EQ(former->frame().y, 0);
    EXPECT_EQ(header().y, -40);
}

TEST_F(ArticlePageTest, LoadingShieldIsBelowTheCardUntilTheArticleIsLoaded) {
    auto known = make<ArticlePage>();
    known->card = card();
    // The known article brings the card along, so the card is visible before the store has
    // answered. open() always starts without one and cannot be used here.
    page = make<ArticlePageViewController>(make<ArticlePagePresenter>(store, known, ui::Url::parse("store:/article")),
                                           make<ArtworkLoader>(ClientConfiguration{.store = store}));
    root->present(page, false);
    // Runs the queue first, so that a shield that is fading in or out has settled. The result is
    // null if the page has none.
    auto shield = [&] {
        ui::MainQueue::runFor(presentationTime);
        for (const auto& view : page->view().subviews())
            if (auto shield = ui::as<LoadingShieldView>(view)) return shield;
        return Ref<LoadingShieldView>();
    };
    ASSERT_TRUE(shield());
    EXPECT_EQ(shield()->frame().y, header().maxY());
    store->answer(article(known->card));
    EXPECT_FALSE(shield());
}

TEST_F(ArticlePageTest, CardFillsThePageInCardMode) {
    open(article(card()));
    page->setCardModeEnabled(true);
    settle();
    EXPECT_EQ(header(), page->view().bounds());
    EXPECT_FALSE(page->cardHeaderView()->card().isExpanded());
    // In card mode scrolling must not move the header. When the mode ends, the card is expanded
    // again and returns to its height of 492.
    scrollBy(100);
    EXPECT_EQ(header(), page->view().bounds());
    page->setCardModeEnabled(false);
    settle();
    EXPECT_TRUE(page->cardHeaderView()->card().isExpanded());
    EXPECT_EQ(header().height, 492);
}

TEST_F(ArticlePageTest, TapOutsideClosesThePageOnATablet) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    resizeWindow({1024, 768});
    // The tap has to work after both kinds of presentation.
    for (bool animated : {true, false}) {
        SCOPED_TRACE(animated);
        open(article(card()), animated);
        // Converted to the coordinates of the window, where the page is centred: 1024 / 2 = 512.
        Rect frame = convertRect(page->view().bounds(), &page->view(), nullptr);
        EXPECT_EQ(frame.y, 44);
        EXPECT_EQ(frame.midX(), 512);
        EXPECT_EQ(header().width, frame.width);
        // This point is in the window, to the left of the page.
        tap({10, 400});
        ui::MainQueue::runFor(presentationTime);
        EXPECT_FALSE(isOpen());
    }
}

TEST_F(ArticlePageTest, CardFollowsTheSizeOfTheWindow) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    resizeWindow({1024, 768});
    open(article(card()));
    EXPECT_GT(page->view().continuousCornerRadius(), 0);
    for (Size size : {Size{507, 768}, Size{768, 1024}}) {
        resizeWindow(size);
        EXPECT_EQ(header().size(), page->cardHeaderSize());
        EXPECT_EQ(header().width, page->view().bounds().width);
        EXPECT_GT(topOfText(), header().maxY());
        // The page has rounded corners at a width of 768 but none at 507, so they must be removed
        // and come back as the window changes.
        EXPECT_EQ(page->view().continuousCornerRadius() > 0, size.width == 768);
    }
}

TEST_F(ArticlePageTest, TextKeepsItsPositionUnderAnotherPage) {
    open(article(card()));
    double text = topOfText();
    auto other = make<ui::ViewController>();
    page->present(other, false);
    // The text size changes twice while the page is covered and ends at the original size. The
    // position can be compared just because of that, since another size would move the text by
    // itself.
    for (auto category : {ui::ContentSizeCategory::extraExtraExtraLarge, ui::ContentSizeCategory::large}) {
        ui::ContentSizePreference::shared().setCategory(category);
        ui::MainQueue::runFor(presentationTime);
    }
    other->dismissAnimated(false);
    ui::MainQueue::runFor(presentationTime);
    EXPECT_EQ(topOfText(), text);
}

TEST_F(ArticlePageTest, VideoInTheCardPlaysWhileItIsVisible) {
    auto media = make<TodayCardMediaVideo>();
    media->video = make<Video>();
    media->video->videoUrl = ui::Url::parse("https://videos.example/clip");
    media->autoplays = true;
    // Tells the player the length and size of the clip under this address, so that it can play.
    ui::MediaCatalogue::shared().set(*media->video->videoUrl, {.duration = 60, .size = {16, 9}});
    auto model = card();
    model->media = media;
    open(article(model));
    // The cast throws if the card shows no video, which ends the test here. The reference also
    // keeps the view for the check after closing.
    Ref<VideoView> video = dynamic_cast<VideoViewProviding&>(page->cardHeaderView()->card()).videoView();
    EXPECT_TRUE(video->isPlaying());

    int pauses = 0;
    // Counts the moments when the rate falls to zero. A short pause during the resize would be
    // missed by isPlaying(), which is true again afterwards.
    auto observation = video->videoPlayerView().player().rate().observe([&](double rate) { pauses += rate == 0; });
    resizeWindow({667, 667});
    EXPECT_TRUE(video->isPlaying());
    EXPECT_EQ(pauses, 0);
    // This moves the card out of sight, which has to pause the video. Scrolling back resumes it.
    scrollBy(600);
    ui::MainQueue::runFor(presentationTime);
    EXPECT_FALSE(video->isPlaying());
    scrollBy(-600);
    ui::MainQueue::runFor(presentationTime);
    EXPECT_TRUE(video->isPlaying());
    page->dismissAnimated(true);
    ui::MainQueue::runFor(presentationTime);
    EXPECT_FALSE(video->isPlaying());
    // The catalogue is shared, so the entry would otherwise remain for later tests.
    ui::MediaCatalogue::shared().clear();
}

}  // namespace
}  // namespace quellan
