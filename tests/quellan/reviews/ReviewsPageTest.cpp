/*
 * Opens a page of long reviews in a test window and checks how they are read in full: inside the
 * list by default, in a card presented over the page on tablets. The fixture builds thirty reviews
 * on one shelf, and a test changes them, if it needs to, before open() or openOnTablet() creates
 * the page. From then on it taps or drags, runs the main queue so that layout and animations can
 * proceed, and looks at cell heights, hidden buttons or the presented controller. The last test
 * checks that neither page nor card outlives its use.
 */
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/reviews/ReviewsViewController.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Cell = ProductReviewCollectionViewCell;

struct ReviewsPageTest : ui::WindowTest {
    ReviewsPageTest() {
        std::string text = "Line";
        // Adds 29 lines to the first. Review and response both get these 30 lines, long enough to
        // be cut in the list and to scroll in a card.
        for (int line = 1; line < 30; ++line) text += "\nLine";
        for (int i = 0; i < 30; ++i) {
            auto review = make<Review>();
            review->title = "Review " + std::to_string(i);
            review->text = text;
            review->response = {"Today", text};
            reviews.push_back(review);
        }
        auto shelf = make<Shelf>(ShelfContentType::reviews);
        shelf->items.assign(reviews.begin(), reviews.end());
        content->shelves = {shelf};
    }

    void open() {
        page = make<ReviewsViewController>(make<ReviewsPagePresenter>(store, content), loader);
        auto stack = make<ui::NavigationController>();
        stack->navigationBar().setPrefersLargeTitles(true);
        stack->setViewControllers({page}, false);
        window->setRootViewController(stack);
        ui::MainQueue::runFor(1);
    }
    // Idiom and sizes are set before open(), so the page is created under tablet conditions. The
    // drags at x = 512 rely on the default width of 1024, of which that is the middle.
    void openOnTablet(ui::Size size = {1024, 768}) {
        ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
        ui::Screen::main().setBounds({{}, size});
        window->setFrame({{}, size});
        open();
    }

    Ref<Cell> cell(int item) const { return ui::as<Cell>(page->collectionView().cellForItem({0, item})); }
    // Null when nothing is presented, which is how the tests see that a card has closed.
    Ref<ReviewOverflowViewController> card() const {
        return ui::as<ReviewOverflowViewController>(Ref<ui::ViewController>(page->presentedViewController()));
    }
    // Needs the item's cell to be on screen, because it taps a button inside it. Two seconds let
    // the presentation finish, so frames can be compared afterwards.
    Ref<ReviewOverflowViewController> openCard(int item) {
        tap(cell(item)->reviewMoreButton());
        ui::MainQueue::runFor(2);
        return card();
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ReviewsPage> content = make<ReviewsPage>();
    std::vector<Ref<Review>> reviews;
    Ref<ReviewsViewController> page;
};

TEST_F(ReviewsPageTest, MoreExpandsTextsInTheList) {
    open();
    double height = cell(0)->bounds().height;
    tap(cell(0)->reviewMoreButton());
    ui::MainQueue::runFor(1);
    double withText = cell(0)->bounds().height;
    EXPECT_GT(withText, height);
    EXPECT_TRUE(cell(0)->reviewMoreButton().isHidden());
    EXPECT_FALSE(cell(0)->responseMoreButton().isHidden());
    // Brings the last 300 points of the grown cell into view, where the response can be tapped.
    // Here the tap goes to the text itself and not to its button.
    page->collectionView().setContentOffset({0, withText - 300});
    ui::MainQueue::runFor(1);
    tap(cell(0)->responseTextLabel());
    ui::MainQueue::runFor(1);
    EXPECT_GT(cell(0)->bounds().height, withText);
}

TEST_F(ReviewsPageTest, TheSelectedReviewIsExpandedAtTheTop) {
    content->selectedReview = reviews[12];
    open();
    // The second round runs after another page was pushed and popped, and expects the same
    // position and the same expanded texts.
    for (int appearance = 0; appearance < 2; ++appearance) {
        ASSERT_TRUE(cell(12));
        EXPECT_TRUE(cell(12)->reviewMoreButton().isHidden());
        EXPECT_TRUE(cell(12)->responseMoreButton().isHidden());
        auto& stack = *page->navigationController();
        double top = convertRect(cell(12)->bounds(), cell(12).get(), &stack.view()).y;
        EXPECT_NEAR(top, stack.navigationBar().frame().maxY(), 1);
        // open() asks for large titles, but with the list scrolled to item 12 the bar must have
        // shrunk to a single row.
        EXPECT_EQ(stack.navigationBar().frame().height, ui::NavigationBar::rowHeight);

        stack.push(make<ui::ViewController>(), false);
        ui::MainQueue::runFor(1);
        stack.pop(false);
        ui::MainQueue::runFor(1);
    }
}

TEST_F(ReviewsPageTest, ACardShowsAWholeReviewOnTablets) {
    openOnTablet();
    // Held for the whole test, so that the very cell that was tapped is checked before, during and
    // after the card. Unlike in the list, its height must not change.
    auto origin = cell(2);
    double height = origin->bounds().height;
    ASSERT_TRUE(openCard(2));
    EXPECT_EQ(origin->bounds().height, height);
    EXPECT_TRUE(origin->isHidden());
    EXPECT_TRUE(label(card()->view(), "Review 2"));
    auto shadow = card()->view().superview()->subviews().front();
    EXPECT_EQ(shadow->frame(), card()->view().frame());
    auto& text = card()->scrollView();
    EXPECT_GT(text.contentSize().height, text.bounds().height);

    tap({10, 400});  // outside of the card
    ui::MainQueue::runFor(2);
    EXPECT_FALSE(card());
    EXPECT_FALSE(origin->isHidden());
}

TEST_F(ReviewsPageTest, TheShadowOfACardIsAnimated) {
    openOnTablet();
    tap(cell(2)->reviewMoreButton());
    // A tenth of a second is early enough to find the animations still attached to the layer. Two
    // seconds later they must be gone.
    ui::MainQueue::runFor(0.1);
    auto shadow = card()->view().superview()->subviews().front();
    EXPECT_TRUE(shadow->layer().animation("bounds"));
    EXPECT_TRUE(shadow->layer().animation("shadowPath"));
    ui::MainQueue::runFor(2);
    EXPECT_FALSE(shadow->layer().animation("shadowPath"));
}

TEST_F(ReviewsPageTest, ACardClosesWhenPulledDown) {
    // Still cut in the list, so there is a button for openCard() to tap, but far shorter than the
    // fixture's text and without a response.
    reviews[0]->text = "Short, but long enough\n\n\n\n\n\n\n\nto be cut";
    reviews[0]->response = {};
    openOnTablet();
    ASSERT_TRUE(openCard(0));
    // A pull of 40 points must leave the card open, while the one of 300 points below closes it.
    drag({512, 300}, {512, 340});
    ui::MainQueue::runFor(2);
    ASSERT_TRUE(card());
    drag({512, 300}, {512, 600});
    ui::MainQueue::runFor(2);
    EXPECT_FALSE(card());
}

TEST_F(ReviewsPageTest, ACardClosesWhenTheTabletIsRotated) {
    openOnTablet();
    ASSERT_TRUE(openCard(1));
    // The width falls from 1024 to 320 points while the idiom stays that of a tablet.
    ui::Screen::main().setBounds({0, 0, 320, 768});
    window->setFrame({0, 0, 320, 768});
    ui::MainQueue::runFor(2);
    EXPECT_FALSE(card());
    // The tapped cell was hidden behind its card and must be back. The loop takes whichever cells
    // are visible, since the new layout may show other items.
    for (const auto& shown : page->collectionView().visibleCells()) EXPECT_FALSE(shown->isHidden());
}

TEST_F(ReviewsPageTest, AClosedPageIsReleased) {
    openOnTablet();
    openCard(1);
    Weak<ui::ViewController> left = page, leftCard = card();
    page->dismiss(false);
    ui::MainQueue::runFor(1);
    // The window gives up the page here and the fixture does so on the next line. After that the
    // weak references must be empty.
    window->setRootViewController(make<ui::ViewController>());
    page = nullptr;
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(left.lock());
    EXPECT_FALSE(leftCard.lock());
}

}  // namespace
}  // namespace quellan
