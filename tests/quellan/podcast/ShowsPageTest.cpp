/*
 * Checks the grid measures of library pages and the page that lists the shows of the library. The
 * fixture pushes the page onto a navigation stack inside an ActionPage, whose runner records
 * performed actions and their sender. A test calls open() first; it lets the page load and then
 * answers the library request with five shows, A to E. After that, tests touch cells or bar items,
 * run the main queue so that updates finish, and compare the presenter's order or the recorded
 * actions.
 */
#include <limits>

#include "kit/actions/DialogActions.h"
#include "kit/actions/FlowAction.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/base/UserDefaults.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controls/Button.h"
#include "quellan/lockups/EditableLockupCollectionViewCell.h"
#include "quellan/podcast/ShowsViewController.h"
#include "tests/quellan/podcast/PodcastTest.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"

namespace quellan {
namespace {

// The column width is what remains after both margins and the gaps, divided by the number of
// columns. For 375 that is (375 - 2 * 20 - 20) / 2 = 157.5. Just above 634 the grid changes from
// two columns to four: (634.5 - 40 - 3 * 20) / 4 = 133.625. The width 1024 has five columns and
// 1366 has seven.
TEST(LibraryGridTest, FollowsTheWidth) {
    struct {
        double width, margin, columnMargin, columnWidth;
    } cases[] = {{320, 16, 16, 136},    {374.9, 16, 16, 163.45},  {375, 20, 20, 157.5}, {414, 20, 20, 177},
                 {634, 20, 20, 287},    {634.5, 20, 20, 133.625}, {768, 34, 20, 160},   {1024, 52, 30, 160},
                 {1112, 52, 30, 177.6}, {1366, 51, 24, 160}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.width);
        EXPECT_EQ(libraryPageMarginInset(expected.width), expected.margin);
        EXPECT_EQ(libraryPageColumnMargin(expected.width), expected.columnMargin);
        EXPECT_NEAR(libraryPageColumnWidth(expected.width), expected.columnWidth, 1e-9);
    }
    // Widths that are negative, infinite or not a number get a margin of 34 instead of spoiling
    // the layout.
    for (double none : {-1.0, std::numeric_limits<double>::infinity(), std::numeric_limits<double>::quiet_NaN()})
        EXPECT_EQ(libraryPageMarginInset(none), 34);
}

// Selects the custom order during a test. The destructor stores an empty value, so the setting
// does not leak into other tests.
struct CustomOrder {
    CustomOrder() { ui::UserDefaults::standard().set("ShowsOrder", "custom"); }
    ~CustomOrder() { ui::UserDefaults::standard().set("ShowsOrder", ui::Value()); }
};

struct ShowsPageTest : PodcastTest {
    void open() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        window->setRootViewController(root);
        // The page has to be on screen and settled before the library answers below.
        stack->push(page, false);
        settle();
        std::vector<Ref<LibraryShowLockup>> shows;
        for (std::string title : {"A", "B", "C", "D", "E"}) {
            shows.push_back(make<LibraryShowLockup>());
            shows.back()->podcastUuid = title;
            shows.back()->title = title;
            shows.back()->clickAction = make<FlowAction>(FlowPage::podcast);
            shows.back()->clickAction->title = title;
        }
        flow->library->answer(shows);
        ui::MainQueue::runFor(1);
    }

    ui::CollectionView& list() const { return page->collectionView(); }
    Ref<EditableLockupCollectionViewCell> show(int item) const {
        return ui::as<EditableLockupCollectionViewCell>(list().cellForItem({ShowsPresenter::shows, item}));
    }
    // Joins the titles in the presenter's order, which shows whether a move or deletion reached
    // the model and not just the cells.
    std::string titles() const {
        std::string titles;
        for (const auto& item : presenter->shelf(ShowsPresenter::shows)->items) titles += *actionOf(item)->title;
        return titles;
    }
    Ref<Action> performed() const { return root->runner->performed.empty() ? nullptr : root->runner->performed.back(); }

    // Declared before the presenter, so the order is already set when the presenter is
    // constructed.
    const CustomOrder order;
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    const Ref<ShowsPresenter> presenter = make<ShowsPresenter>(flow->library);
    const Ref<ShowsViewController> page =
        make<ShowsViewController>(presenter, make<ArtworkLoader>(ClientConfiguration{.store = make<ManualStore>()}));
};

TEST_F(ShowsPageTest, SortButtonIsARowOrInTheBar) {
    open();
    EXPECT_EQ(page->navigationItem().rightItems().size(), 1u);
    auto row = list().cellForItem({ShowsPresenter::sort, 0});
    ASSERT_TRUE(row);
    tap(*row);
    EXPECT_TRUE(ui::as<SheetAction>(performed()));
    EXPECT_EQ(root->runner->sender, row);
    EXPECT_FALSE(row->isSelected());

    // Both the idiom and the width change here; the sort row then gives way to a second bar item.
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 768, 1024});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(list().numberOfItems(ShowsPresenter::sort), 0);
    ASSERT_EQ(page->navigationItem().rightItems().size(), 2u);
    page->navigationItem().rightItems()[1]->perform();
    EXPECT_EQ(root->runner->sender, page->navigationItem().rightItems()[1]);
    // At a width of 768, four columns of 160 and three gaps of 20 fill the 700 points between the
    // margins, so the fourth show is still in the first row.
    EXPECT_EQ(show(3)->frame().y, show(0)->frame().y);  // four columns
    EXPECT_GT(show(0)->frame().y, 0);
}

TEST_F(ShowsPageTest, ShowsAreMovedAndDeleted) {
    open();
    tap(*show(1));
    EXPECT_EQ(performed()->title, "B");
    page->navigationItem().rightItem()->perform();
    ui::MainQueue::runFor(1);
    EXPECT_EQ(page->navigationItem().rightItem()->title(), "Done");
    tap(*show(1));
    // The count is still 1 from the tap on B before editing: while editing, a tap on a show
    // performs nothing.
    EXPECT_EQ(root->runner->performed.size(), 1u);

    tap(show(1)->removeButton());
    ui::MainQueue::runFor(1);
    EXPECT_EQ(titles(), "ACDE");
    EXPECT_EQ(flow->library->asked.back(), "deleteShow B");

    auto moveShow = [](ui::Point from, ui::Point to) {  // a long press starts the drag
        ui::Touch& touch = ui::Window::touchDown(from);
        ui::MainQueue::runFor(1);
        ui::Window::touchMove(touch, to);
        ui::MainQueue::runFor(1);
        ui::Window::touchUp(touch, to);
        ui::MainQueue::runFor(1);
    };
    // Dropping A on the last of the four shows puts it at the end.
    moveShow(middle(*show(0)), middle(*show(3)));
    EXPECT_EQ(titles(), "CDEA");
    // The sort row belongs to another section. Dropping E there keeps it among the shows and moves
    // it to their front.
    moveShow(middle(*show(2)), middle(*list().cellForItem({ShowsPresenter::sort, 0})));
    EXPECT_EQ(titles(), "ECDA");
}

TEST_F(ShowsPageTest, MessageIsShownWithoutShows) {
    open();
    auto message = label(page->view(), "No Shows");
    ASSERT_TRUE(message);
    page->navigationItem().rightItem()->perform();
    ui::MainQueue::runFor(1);
    // The message must stay hidden while at least one show is left. The first show is removed in
    // each round, since the others move up.
    for (int left = 5; left > 0; --left) {
        EXPECT_TRUE(message->superview()->isHidden());
        tap(show(0)->removeButton());
        ui::MainQueue::runFor(1);
    }
    EXPECT_FALSE(message->superview()->isHidden());
}

}  // namespace
}  // namespace quellan
