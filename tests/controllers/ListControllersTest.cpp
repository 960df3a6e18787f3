#include "platform/controllers/CollectionViewController.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TableViewController.h"
#include "platform/lists/TableViewCell.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

namespace {

const CellClass cellClass{"Cell", [] { return Ref<ReusableView>(make<CollectionViewCell>()); }};

template <class Base>
class ListPage : public Recorded<Base> {
public:
    using Recorded<Base>::Recorded;

    int numberOfItems(CollectionView&, int) override { return int(items.size()); }
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        return list.dequeueCell("Cell", path);
    }
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        this->note("displays " + items[path.item] + " at " + std::to_string(int(cell.bounds().width)));
    }
    void didEndDisplayingCell(CollectionView&, CollectionViewCell&, IndexPath path) override {
        this->note("ends " + items[path.item]);
    }

    std::vector<std::string> items{"a"};
};

class Grid : public ListPage<CollectionViewController> {
public:
    Grid(Record& record) : ListPage("grid", record, make<FlowLayout>()) {}

    void viewDidLoad() override {
        note("load at " + std::to_string(int(collectionView().bounds().width)));
        collectionView().registerCell(cellClass);
    }
    std::optional<Size> sizeForItem(CollectionView& list, FlowLayout&, IndexPath) override {
        return Size{list.bounds().width, 50};
    }
    bool canMoveItem(CollectionView&, IndexPath path) override { return items[path.item] != "fixed"; }
    void moveItem(CollectionView&, IndexPath from, IndexPath to) override {
        std::swap(items[from.item], items[to.item]);
    }
    void didSelectItem(CollectionView&, IndexPath path) override { note("selects " + items[path.item]); }
};

class Table : public ListPage<TableViewController> {
public:
    Table(Record& record) : ListPage("table", record, TableStyle::plain) {}

    void viewDidLoad() override { tableView().registerCell(cellClass); }
};

}  // namespace

class ListControllersTest : public PageTest {
protected:
    ListControllersTest() { window->setSafeAreaInsets({20, 0, 0, 0}); }
};

// Popping a page ends the display of its cells while the delegate still exists. Covering the page does not.
TEST_F(ListControllersTest, AListReleasesItsCellsWhenItsPageIsRemoved) {
    auto grid = make<Grid>(record);
    auto other = page("other");
    auto stack = make<NavigationController>();
    stack->setViewControllers({other});
    window->setRootViewController(stack);
    told();

    stack->push(grid, false);
    EXPECT_EQ(told(), (Record{"other will-disappear", "grid load at 375", "grid first traits", "grid will-appear",
                              "grid displays a at 375", "other did-disappear", "grid did-appear"}));
    auto cover = page("cover");
    stack->push(cover, false);
    stack->pop(false);
    EXPECT_EQ(std::ranges::count(told(), "grid ends a"), 0);

    stack->pop(false);
    EXPECT_EQ(told(), (Record{"grid will-disappear", "other will-appear", "grid did-disappear", "other did-appear",
                              "grid ends a"}));
    stack->push(grid, false);
    EXPECT_EQ(std::ranges::count(told(), "grid displays a at 375"), 1);
}

TEST_F(ListControllersTest, MainListsHaveInsetsForBars) {
    auto stack = make<NavigationController>();
    auto grid = make<Grid>(record);
    auto table = make<Table>(record);
    window->setRootViewController(stack);
    stack->setViewControllers({grid, table});
    settle();
    EXPECT_EQ(&table->view(), &table->tableView());
    EXPECT_EQ(table->tableView().systemInset().top, 64);
    EXPECT_EQ(table->tableView().contentOffset().y, -64);
    stack->pop(false);
    EXPECT_EQ(grid->view().subviews().front(), &grid->collectionView());
    EXPECT_EQ(grid->collectionView().contentOffset().y, -64);

    grid->setAutomaticallyAdjustsScrollViewInsets(false);
    settle();
    EXPECT_EQ(grid->collectionView().systemInset(), EdgeInsets{});
}

TEST_F(ListControllersTest, RowsAreAlignedWithTheNavigationBar) {
    auto stack = make<NavigationController>();
    auto table = make<Table>(record);
    stack->navigationBar().setLayoutMargins({0, 300, 0, 200});
    window->setRootViewController(stack);
    stack->push(table, false);
    EXPECT_EQ(rowMargins(&table->tableView()), (EdgeInsets{0, 300, 0, 200}));
}

TEST_F(ListControllersTest, EditingAPageEditsItsTable) {
    auto table = make<Table>(record);
    auto button = table->editButtonItem();
    button->perform();
    EXPECT_EQ(button->title(), "Done");
    EXPECT_FALSE(table->isViewLoaded());
    EXPECT_TRUE(table->tableView().isEditing());
    button->perform();
    EXPECT_FALSE(table->tableView().isEditing());
}

TEST_F(ListControllersTest, AnItemMovesWithTheFingerAfterALongPress) {
    auto grid = make<Grid>(record);
    grid->items = {"a", "b", "fixed"};
    window->setRootViewController(grid);
    settle();
    constexpr Point first{100, 20 + 25}, second{100, 20 + 75}, third{100, 20 + 125}, empty{100, 500};
    auto hold = [&]() -> Touch& {
        Touch& touch = Window::touchDown(first);
        MainQueue::runFor(0.6);
        return touch;
    };
    auto drop = [&](Touch& touch) {
        Window::touchMove(touch, second);
        MainQueue::runFor(0.1);
        Window::touchUp(touch, second);
        MainQueue::runFor(0.5);
    };
    drop(hold());
    EXPECT_EQ(grid->items, (std::vector<std::string>{"b", "a", "fixed"}));

    Touch& moving = hold();
    tap(third);
    EXPECT_TRUE(grid->collectionView().indexPathsForSelectedItems().empty()) << "other fingers select nothing";
    Touch& resting = Window::touchDown(empty);
    drop(moving);
    Window::touchUp(resting, empty);
    EXPECT_EQ(grid->items, (std::vector<std::string>{"a", "b", "fixed"})) << "other fingers neither drop nor move it";

    grid->setAllowsInteractiveMovement(false);
    drop(hold());
    EXPECT_EQ(grid->items.front(), "a");
}

}  // namespace ui
