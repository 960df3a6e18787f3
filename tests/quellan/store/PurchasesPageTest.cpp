/*
 * Shows the list of purchases and answers its request with filled and empty pages. A filled page
 * is checked for taps and for its layout after a change of device, an empty one for the message
 * that takes the list's place.
 */
#include "kit/models/Lockup.h"
#include "kit/models/Page.h"
#include "quellan/store/PurchasesViewController.h"
#include "tests/quellan/store/StoreListTest.h"

namespace quellan {
namespace {

TEST_F(StoreListTest, PurchasesAreLoadedAfterARetry) {
    auto page = show(make<PurchasesViewController>(artworkLoader));
    EXPECT_FALSE(page->overlayView());
    EXPECT_TRUE(failsAndRetries(*page));

    auto app = make<Lockup>();
    app->title = "Snail Regatta";
    app->clickAction = make<Action>();
    ShelfContent shelf;
    shelf.contentType = ShelfContentType::largeLockup;
    // The second lockup has neither title nor action and must still get its place in the list.
    shelf.items = {app, make<Lockup>()};
    auto purchases = make<Page>();
    purchases->shelves = {make<Shelf>(std::move(shelf))};
    answer(purchases);
    ui::CollectionView& list = page->collectionView();
    ASSERT_EQ(list.numberOfItems(0), 2);
    tap(*label(list, "Snail Regatta"));
    ui::MainQueue::runFor(1);
    // Compares with the very action of the tapped lockup, so a wrong or repeated action fails too.
    EXPECT_EQ(root->runner->performed, std::vector{app->clickAction});
    EXPECT_TRUE(list.indexPathsForSelectedItems().empty());

    double width = list.cellForItem({0, 0})->frame().width;
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    ui::MainQueue::runFor(1);
    EXPECT_NE(list.cellForItem({0, 0})->frame().width, width);
}

TEST_F(StoreListTest, AMessageReplacesAnEmptyList) {
    auto page = show(make<PurchasesViewController>(artworkLoader));
    // The label is found before any answer, so it exists from the start and its hidden superview
    // keeps it out of sight.
    const ui::Label& message = *label(page->view(), "No Purchases");
    EXPECT_TRUE(message.superview()->isHidden());
    auto nothing = make<Page>();
    // The page does have a shelf, but one without items, which must count as empty as well.
    nothing->shelves = {make<Shelf>(ShelfContentType::smallLockup)};
    answer(nothing);
    EXPECT_FALSE(message.superview()->isHidden());
    EXPECT_FALSE(page->overlayView());
}

}  // namespace
}  // namespace quellan
