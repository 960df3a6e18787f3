/*
 * Checks where a list and its rows end up: the content offset after scrolling, resizing, reloading
 * or a switch of layouts, and the place of a row moved by hand. A test changes the page's items or
 * sizes, tells the list about it, lets the main queue run with settle() or runFor(), and compares
 * offsets, frames and logged text. In the strings each letter is an item and a space starts the
 * next section. Unless a test sets other sizes, rows are 20 high in a list of 100 by 60, so eight
 * rows reach down to 160 and the last regular offset is 100.
 */
#include "platform/controllers/NavigationController.h"
#include "platform/layers/Animation.h"
#include "tests/lists/SampleList.h"

namespace ui {
namespace {

class ListPlaceTest : public ListTest {};

class ListPage : public ViewController {
public:
    // The list itself is the page's view; the member keeps it at hand for contentScrollView().
    explicit ListPage(Ref<CollectionView> list) : list_(list) { setView(list); }
    ScrollView* contentScrollView() override { return list_.get(); }

private:
    Ref<CollectionView> list_;
};

TEST_F(ListPlaceTest, ScrollingToAnItemStaysWithinTheContent) {
    struct Case {
        IndexPath path;
        double y;
    };
    // Item 2 starts at 40, and the inset of 5 above it makes that offset 35. Item 7 would need
    // 135, but the range ends at 160 - 60 = 100. Item 8 does not exist, so the request is dropped
    // and the list rests at its top, -5.
    for (auto [path, y] : {Case{{0, 2}, 35}, {{0, 7}, 100}, {{0, 0}, -5}, {{0, 8}, -5}}) {
        startWith("abcdefgh");
        list->setContentInset({5, 0, 0, 0});
        list->scrollToItem(path, ScrollPosition::top, true);  // takes effect in the first layout
        window->addSubview(list);
        settle();
        EXPECT_EQ(list->contentOffset().y, y);
        // The list has been laid out by now, so scrolling without animation must show at once,
        // with no settle() before the check. For the item that does not exist, the 60 set here has
        // to survive.
        list->setContentOffset({0, 60});
        list->scrollToItem(path, ScrollPosition::top, false);
        EXPECT_EQ(list->contentOffset().y, path.item == 8 ? 60 : y);
    }
}

// An offset of 300 is far beyond the end, yet neither a plain layout pass nor a ninth row touches
// it. Five rows are 100 high, which brings it back to 100 - 60 = 40, and a height of 80 then
// leaves 20.
TEST_F(ListPlaceTest, TheOffsetIsClampedOnlyWhenTheContentShrinksOrTheListGrows) {
    show();
    list->setContentOffset({0, 300});
    settle();
    EXPECT_EQ(list->contentOffset().y, 300);
    page->setItems("abcdefghi");
    list->reloadData();
    settle();
    EXPECT_EQ(list->contentOffset().y, 300);
    page->setItems("abcde");
    list->reloadData();
    settle();
    EXPECT_EQ(list->contentOffset().y, 40);
    EXPECT_EQ(shown(), "c0.2 d0.3 e0.4");
    list->setFrame({0, 0, 100, 80});
    settle();
    EXPECT_EQ(list->contentOffset().y, 20) << "the list has grown";
}

// With 30 of inset at the end the last offset is 130 instead of 100, so 130 is in range until the
// inset goes.
TEST_F(ListPlaceTest, TheOffsetIsClampedWhenTheInsetAtTheEndShrinks) {
    list->setContentInset({0, 0, 30, 0});
    show();
    list->setContentOffset({0, 130});
    settle();
    list->setContentInset({});
    settle();
    EXPECT_EQ(list->contentOffset().y, 100);
    // Both changes reach the list in one layout pass. The growth to a height of 80 must still
    // clamp the offset to 160 - 80 = 80.
    list->setContentInset({20, 0, 0, 0});
    list->setFrame({0, 0, 100, 80});
    settle();
    EXPECT_EQ(list->contentOffset().y, 80) << "a larger top inset does not count";
}

TEST_F(ListPlaceTest, TheFirstVisibleRowStaysInPlaceAtAnotherWidth) {
    list->setFrame({0, 0, 100, 40});
    show();
    // The first visible row is c, which starts at 40 and has its upper 10 cut off. These 10 are
    // what has to be kept at the other widths.
    list->setContentOffset({0, 50});
    settle();
    EXPECT_EQ(shown(), "c0.2 d0.3 e0.4");
    list->setFrame({0, 0, 200, 40});  // two items in a line
    settle();
    // In pairs, c opens the second line at 20, and with the 10 that are cut off the offset is 30.
    EXPECT_EQ(list->contentOffset().y, 30);
    list->endDisplay();  // as when the list's page moves to another container
    list->setFrame({0, 0, 100, 40});
    settle();
    // The place is remembered beyond the end of the display: in a single column c starts at 40
    // again, which gives 50.
    EXPECT_EQ(list->contentOffset().y, 50);

    page->headerHeight = 30;
    // Only one item of 100 fits into a width of 150, so this time the rows change their height and
    // not their number in a line.
    page->size = [&](IndexPath) { return Size(100, list->bounds().width > 100 ? 40 : 20); };
    list->reloadData();
    // The header takes up 0 to 30, so at 10 its lower part is the first thing in view, ahead of
    // any row.
    list->setContentOffset({0, 10});
    settle();
    list->setFrame({0, 0, 150, 40});
    settle();
    EXPECT_EQ(list->contentOffset().y, 10) << "the header above the first row is visible, too";
}

TEST_F(ListPlaceTest, OnlyAFixedHeaderCoversTheRows) {
    constexpr double header = 30;
    for (bool isFixed : {false, true}) {
        startWith("abcdefghijklmnop");
        list->setContentInset({header, 0, 0, 0});
        // Both rounds have the same content inset. When the indicators are inset as well, nothing
        // counts as covered; otherwise the upper 30 of the list do.
        if (!isFixed) list->setScrollIndicatorInsets({header, 0, 0, 0});
        show();
        double covered = isFixed ? header : 0;
        // Puts the content's 50 at the first uncovered point in both rounds, with an offset of 50
        // or, below 30 of cover, 20. There c is cut by 10, so it has to be found at 20 + 10 = 30
        // in pairs and at 50 in one column.
        list->setContentOffset({0, 50 - covered});
        settle();
        for (const auto& [width, top] : {std::pair(200, 30), {100, 50}}) {  // two items in a line, then one
            list->setFrame({0, 0, double(width), 60});
            settle();
            EXPECT_EQ(list->contentOffset().y + covered, top) << width;
        }
        // The page's items and the insertion change together. X goes in at index 3, behind c at
        // index 2, so nothing above c moves.
        list->changeKeepingPosition([&] {
            page->setItems("abcXdefghijklmnop");
            list->insertItems({{0, 3}});
        });
        EXPECT_EQ(list->contentOffset().y + covered, 50) << "a row was inserted below the first visible one";
    }
}

// Two items are in a line at the larger width.
TEST_F(ListPlaceTest, ThePageMayScrollAndChangeAListThatHasAnotherWidth) {
    struct Case {
        const char* name;
        std::function<void()> before, meanwhile;
        double y;
    };
    auto widen = [&] { list->setFrame({0, 0, 200, 60}); };
    // At the start, offset 110 cuts 10 off f, item 5. What the page asks for after the widening
    // refers to the new lines: item 6 opens the fourth one, at 60. An offset set before it is
    // carried over with its row: 190 cuts 10 off item 9, whose line starts at 80, hence 90; 45
    // cuts 5 off item 2, hence 25.
    const Case cases[] = {
        {"scrolls to an item", widen,
         [&] {
             list->scrollToItem({0, 6}, ScrollPosition::top, false);
         },
         60},
        {"scrolls down", widen,
         [&] {
             list->setContentOffset({0, 95});
         },
         95},
        {"scrolls to the top", widen, [&] { list->setContentOffset({}); }, 0},
        {"has scrolled down before",
         [&] {
             list->setContentOffset({0, 190});
         },
         widen, 90},
        {"has scrolled up before",
         [&] {
             list->setContentOffset({0, 45});
         },
         widen, 25},
        {"inserts rows above", widen,
         [&] {
             // Four rows on top push f from index 5 to 9, into the line at 80. With its 10 cut
             // off, that makes 90.
             page->setItems("XYZWabcdefghijklmnop");
             list->insertItems({{0, 0}, {0, 1}, {0, 2}, {0, 3}});
         },
         90},
    };
    for (const auto& [name, before, meanwhile, y] : cases) {
        startWith("abcdefghijklmnop");
        show();
        list->setContentOffset({0, 110});
        settle();
        // No layout pass runs between the two steps, so the second one meets a list whose frame
        // and layout may disagree.
        before();
        meanwhile();
        settle();
        EXPECT_EQ(list->contentOffset().y, y) << name;
    }
}

TEST_F(ListPlaceTest, ACoveredListKeepsItsOffsetAtAnotherWidth) {
    page->size = [](IndexPath) { return Size(300, 200); };
    auto stack = make<NavigationController>();
    stack->push(make<ListPage>(list), false);
    window->setRootViewController(stack);
    settle();
    // The first offset is the top of the list, where it rests below the navigation bar; the second
    // lies in the midst of the rows.
    for (double y : {-NavigationBar::rowHeight, 500.0}) {
        list->setContentOffset({0, y});
        settle();
        stack->push(make<ViewController>(), false);
        settle();
        // The width changes while another page covers the list. Each round starts from the current
        // width, so the second one widens the window again.
        window->setFrame({0, 0, window->bounds().width + 50, 667});
        settle();
        stack->pop(false);
        settle();
        EXPECT_EQ(list->contentOffset().y, y);
    }
}

TEST_F(ListPlaceTest, AListBeyondItsEndReturnsThereWhateverIsLoadedMeanwhile) {
    for (std::string_view loaded : {"abcdefgh", "XYabcdefgh", "bcdefgh"}) {
        startWith("abcdefgh");
        show();
        list->setContentOffset({0, 100});
        settle();
        // The list is at its last offset, so dragging upwards pulls it beyond the end.
        drag({50, 55}, {50, 5});
        // Short enough to catch the list before it has returned; the assertion makes sure that the
        // items really change while it is still outside its range.
        MainQueue::runFor(0.05);
        ASSERT_GT(list->contentOffset().y, 105);
        list->changeKeepingPosition([&] {
            page->setItems(loaded);
            // The length tells the case: ten letters have two new rows on top, seven lack the
            // first. The end moves to 140 or 80 accordingly, so the list must not head for the old
            // 100.
            if (loaded.size() > 8) list->insertItems({{0, 0}, {0, 1}});
            if (loaded.size() < 8) list->deleteItems({{0, 0}});
        });
        MainQueue::runFor(2);
        EXPECT_EQ(list->contentOffset().y, list->offsetRange().maxY()) << loaded;
    }
}

TEST_F(ListPlaceTest, ItemsAreFoundByAPointInTheContent) {
    page->setItems("ab c");
    layout->setMinimumLineSpacing(4);
    layout->setSectionInset({0, 10, 0, 0});
    struct Case {
        Point point;
        std::optional<IndexPath> path;
    };
    // The list has not been put into the window, so the search has to prepare the layout itself.
    // With a spacing of 4, a covers 0 to 20 and b 24 to 44; c follows in the next section from 44
    // to 64. The left and upper edges belong to an item, the lower edge does not: 44 finds c, 64
    // finds nothing.
    const Case cases[] = {{{10, 0}, IndexPath{0, 0}},  {{9.9, 0}, {}}, {{50, 20}, {}}, {{50, 24}, IndexPath{0, 1}},
                          {{50, 44}, IndexPath{1, 0}}, {{50, 64}, {}}};
    for (const auto& [point, path] : cases)
        EXPECT_EQ(list->indexPathForItem(point), path) << point.x << ", " << point.y;
}

TEST_F(ListPlaceTest, AnotherLayoutMovesTheSameCells) {
    show();
    Ref<CollectionViewCell> b = list->cellForItem({0, 1});
    auto halves = make<FlowLayout>();
    // Two items now fit in a line, so the view of 60 holds four. The cells of a, b and c stay in
    // use, and d is the only one to be shown anew.
    page->size = [](IndexPath) { return Size{50, 30}; };
    list->setCollectionViewLayout(halves, true);
    settle();
    EXPECT_EQ(list->cellForItem({0, 1}), b);
    EXPECT_EQ(b->frame(), Rect(50, 0, 50, 30));
    EXPECT_EQ(b->contentView().bounds().size(), Size(50, 30));
    EXPECT_EQ(page->takeCalls(), "show d 0.3");
    // The list must have let go of the layout that it no longer uses.
    EXPECT_EQ(layout->collectionView(), nullptr);
    page->size = [](IndexPath) { return Size{100, 60}; };
    // One less than the height of an item, so that a alone fills the view and the other cells have
    // to leave.
    list->setFrame({0, 0, 100, 59});
    settle();
    EXPECT_EQ(list->visibleCells().size(), 1u);
}

TEST_F(ListPlaceTest, ThePageMayChangeTheLayoutThatIsCallingIt) {
    show();
    auto first = make<FlowLayout>(), last = make<FlowLayout>();
    Ref<FlowLayout> next = first;
    page->size = [&](IndexPath) {
        // Emptying `next` first makes the switch happen once; otherwise every question for a size
        // would set a layout again, in the middle of the layout's own work.
        if (auto layout = std::exchange(next, {})) list->setCollectionViewLayout(layout);
        return Size{50, 30};
    };
    layout = nullptr;  // the list has the only reference
    list->reloadData();
    // Four lines of 30. There was no settle() since the reload, so reading the size has to
    // complete the layout, including the switch that happens during it.
    EXPECT_EQ(list->contentSize().height, 120);
    settle();
    EXPECT_EQ(list->collectionViewLayout(), first);
    EXPECT_EQ(shown(), "a0.0 b0.1 c0.2 d0.3");

    next = first = make<FlowLayout>();
    list->reloadData();
    EXPECT_EQ(list->contentSize().height, 120);
    // This request comes from outside any layout call, after `first` was set from within one, and
    // has to replace it.
    list->setCollectionViewLayout(last);
    settle();
    EXPECT_EQ(list->collectionViewLayout(), last) << "the last requested layout counts";
}

// Views that the page has added stay in front of cells that are created later.
TEST_F(ListPlaceTest, ElementsKeepTheirOrderOfDepth) {
    show();
    page->headerHeight = 10;
    auto shield = make<View>();
    list->addSubview(shield);
    // Scrolling away, reloading and returning makes the list bring in cells after the shield was
    // added.
    list->setContentOffset({0, 100});
    settle();
    list->reloadData();
    settle();
    list->setContentOffset({0, 0});
    settle();
    // From back to front: the cells, the section header, then the page's own view.
    std::vector<Ref<View>> expected;
    for (const auto& cell : list->visibleCells()) expected.push_back(cell);
    expected.push_back(list->supplementaryView(sectionHeader, {0, 0}));
    expected.push_back(shield);
    std::vector<Ref<View>> order;
    // The list may have further subviews, so only the order among the expected ones is compared.
    for (const auto& view : list->subviews()) {
        if (std::ranges::count(expected, view)) order.push_back(view);
    }
    EXPECT_EQ(order, expected);
}

// Collects the paths requested in advance. Taking them empties the string, so each check sees just
// what came after the previous one.
class Prefetcher : public Object, public PrefetchDataSource {
public:
    void prefetchItems(CollectionView&, const std::vector<IndexPath>& paths) override {
        for (IndexPath path : paths) requested += text(path) + " ";
    }
    std::string takeRequested() { return std::exchange(requested, {}); }

    std::string requested;
};

TEST_F(ListPlaceTest, AScreenfulOfItemsIsPrefetchedOnce) {
    auto prefetcher = make<Prefetcher>();
    list->setPrefetchDataSource(prefetcher);
    page->setItems("abcd efghijkl");
    show();
    // a, b and c fill the view. The three rows after them are requested, across the border between
    // the sections.
    EXPECT_EQ(prefetcher->takeRequested(), "0.3 1.0 1.1 ");
    list->setContentOffset({0, 20});
    settle();
    // The rows ahead are now 1.0 to 1.2, and the first two were requested before.
    EXPECT_EQ(prefetcher->takeRequested(), "1.2 ");
    list->setContentOffset({0, 0});
    settle();
    EXPECT_EQ(prefetcher->takeRequested(), "");
    withoutAnimation([&] {
        page->setItems("Xabcd efghijkl");
        // The rows ahead become c, d and e at 0.3, 0.4 and 1.0. Each was shown or requested under
        // its old path, so the record has to move along with the items.
        list->insertItems({{0, 0}});
    });
    settle();
    EXPECT_EQ(prefetcher->takeRequested(), "");
    // A reload forgets what was requested, so the same three rows are asked for again.
    list->reloadData();
    settle();
    EXPECT_EQ(prefetcher->takeRequested(), "0.3 0.4 1.0 ");
}

// The page can move all rows but the last.
TEST_F(ListPlaceTest, ARowCanBeMovedByHand) {
    show();
    page->canMove = [](IndexPath path) { return path.item < 7; };
    EXPECT_FALSE(list->beginMovement({0, 7}));
    ASSERT_TRUE(list->beginMovement({0, 0}));
    Ref<CollectionViewCell> a = list->cellForItem({0, 0}), b = list->cellForItem({0, 1});
    EXPECT_TRUE(a->isDragging());
    // The first update tells where the finger holds the row, the second how far it goes: 30 down
    // takes the center of a from 10 to 40.
    list->updateMovement({50, 15});
    list->updateMovement({50, 45});
    settle();
    EXPECT_EQ(a->center(), Point(50, 40));
    EXPECT_EQ(b->frame().y, 0);
    // Until the movement ends, paths keep their old meaning: 0.0 is a, although b is displayed on
    // top. The selection then goes to 0.2 with the row.
    list->selectItem(IndexPath{0, 0}, false);

    list->endMovement();
    settle();
    EXPECT_EQ(page->moves, "0.0 to 0.2, a at 0.2");
    EXPECT_EQ(shown(), "b0.0 c0.1 a0.2");
    EXPECT_EQ(a->frame().y, 40);
    EXPECT_EQ(list->indexPathsForSelectedItems(), std::vector<IndexPath>{IndexPath(0, 2)});
    // The move rearranges cells that are on screen, so none is hidden, shown or reused.
    EXPECT_EQ(page->takeCalls(), "");

    list->beginMovement({0, 1});
    list->updateMovement({50, 30});
    // The row has been carried up by 25, over b, when the movement is cancelled; both rows must
    // return.
    list->updateMovement({50, 5});
    list->cancelMovement();
    settle();
    EXPECT_EQ(shown(), "b0.0 c0.1 a0.2");
    EXPECT_EQ(list->cellForItem({0, 1})->frame().y, 20);
    EXPECT_EQ(list->cellForItem({0, 0})->frame().y, 0);

    list->beginMovement({0, 1});  // held at the bottom edge, the row scrolls the list to its end
    list->updateMovement({50, 30});
    list->updateMovement({50, 58});
    MainQueue::runFor(1);
    EXPECT_EQ(list->contentOffset().y, 100);
    list->endMovement();
    MainQueue::runFor(0.3);
    // c ends at 0.7, where the page would not let a row be picked up: canMove does not restrict
    // where one is dropped.
    EXPECT_EQ(shown(), "g0.5 h0.6 c0.7");
}

TEST_F(ListPlaceTest, AHeldRowStaysUnderTheFingerWhenTheListScrolls) {
    page->canMove = [](IndexPath) { return true; };
    show();
    Ref<CollectionViewCell> c = list->cellForItem({0, 2});
    list->beginMovement({0, 2});
    list->updateMovement({50, 55});
    // Only 8 away from where the row was taken, which neither scrolls the list nor makes b give
    // way.
    list->updateMovement({50, 63});
    MainQueue::runFor(1);
    EXPECT_EQ(list->contentOffset().y, 0) << "the finger is at the edge, but has hardly moved";
    EXPECT_EQ(list->cellForItem({0, 1})->frame().y, 20);
    list->endMovement();
    MainQueue::runFor(1);
    EXPECT_EQ(page->moves, "");

    list->beginMovement({0, 2});
    list->updateMovement({50, 53});
    // The finger rests while the wheel scrolls the list by 35, so the center of c must go from 50
    // to 85 in the content. That is within the fifth row, hence the move to 0.4.
    Window::scrollWheel({50, 53}, {0, -35});
    settle();
    EXPECT_EQ(c->center(), Point(50, 85));
    list->endMovement();
    MainQueue::runFor(1);
    EXPECT_EQ(page->moves, "0.2 to 0.4, c at 0.4");
}

TEST_F(ListPlaceTest, AnItemOfAGridThatIsHeldOverTheRowsAboveGoesToTheFront) {
    startWith("X abcdef");
    // Three items of 30 share a line, with gaps of 5. Below X, e is the middle one of the second
    // line, centered at 50, 50.
    page->size = [](IndexPath path) { return Size(path.section == 0 ? 100 : 30, 20); };
    page->canMove = [](IndexPath path) { return path.section == 1; };
    show();
    ASSERT_TRUE(list->beginMovement({1, 4}));
    list->updateMovement({50, 50});
    // This point is over X in the section above. The item still goes to 1.0, and a moves from 0 to
    // 35.
    list->updateMovement({50, 5});
    MainQueue::runFor(1);
    EXPECT_EQ(list->cellForItem({1, 0})->frame().x, 35) << "the first item makes room";
    list->endMovement();
    MainQueue::runFor(1);
    EXPECT_EQ(page->moves, "1.4 to 1.0, e at 1.0");
}

TEST_F(ListPlaceTest, AnItemOfAGridCanMoveToAnotherSectionAndBack) {
    startWith("abc def");
    page->size = [](IndexPath) { return Size(30, 20); };
    page->canMove = [](IndexPath) { return true; };
    show();
    auto move = [&](IndexPath from, Point to) {
        ASSERT_TRUE(list->beginMovement(from));
        // Holding the item at its center makes its center follow the finger, so `to` is where it
        // ends up.
        list->updateMovement(list->cellForItem(from)->center());
        list->updateMovement(to);
        list->endMovement();
        MainQueue::runFor(1);
    };
    // The point is the center of e, so a takes index 1 in the second section; the way back aims at
    // the place of the first item.
    move({0, 0}, {50, 30});
    EXPECT_EQ(shown(), "b0.0 c0.1 d1.0 a1.1 e1.2 f1.3");
    move({1, 1}, {15, 10});
    EXPECT_EQ(shown(), "a0.0 b0.1 c0.2 d1.0 e1.1 f1.2");
}

// A large title that has collapsed does not cover the rows.
TEST_F(ListPlaceTest, ARowThatIsHeldAtTheBarScrollsItsList) {
    page->canMove = [](IndexPath) { return true; };
    page->size = [](IndexPath) { return Size(300, 200); };
    auto stack = make<NavigationController>();
    stack->navigationBar().setPrefersLargeTitles(true);
    auto listPage = make<ListPage>(list);
    listPage->setTitle("Rows");
    stack->push(listPage, false);
    window->setRootViewController(stack);
    settle();
    list->setContentOffset({0, 500});
    settle();

    double bar = stack->navigationBar().frame().maxY();
    auto hold = [&](double y) {
        // Movement points are in content coordinates. Adding the offset keeps the finger at the
        // same height on screen.
        list->updateMovement({100, list->contentOffset().y + y});
        MainQueue::runFor(0.1);
    };
    ASSERT_TRUE(list->beginMovement({0, 3}));
    hold(bar + 100);
    // The zone that scrolls starts between 45 and 35 below the bar's lower edge, not at the top of
    // the list, which lies behind the bar.
    hold(bar + 45);
    EXPECT_EQ(list->contentOffset().y, 500);
    hold(bar + 35);
    EXPECT_LT(list->contentOffset().y, 500);
}

TEST_F(ListPlaceTest, AMovementCanEndWhileThePageIsCovered) {
    page->canMove = [](IndexPath) { return true; };
    show();
    list->beginMovement({0, 0});
    list->updateMovement({50, 10});
    list->updateMovement({50, 30});
    MainQueue::runFor(1);
    EXPECT_EQ(list->cellForItem({0, 1})->frame().y, 0);
    // The rows have already made room when the list leaves the window. Cancelling there must still
    // put each one back.
    list->removeFromSuperview();
    list->cancelMovement();
    window->addSubview(list);
    settle();
    for (int item = 0; item < 3; ++item) EXPECT_EQ(list->cellForItem({0, item})->frame().y, item * 20);
}

TEST_F(ListPlaceTest, AHeldRowStaysInItsListWhileTheOuterListScrolls) {
    page->canMove = [](IndexPath) { return true; };
    auto outerList = make<ScrollView>(Rect(0, 0, 100, 60));
    outerList->setContentSize({100, 200});
    outerList->addSubview(list);
    // All eight rows fit into the list, so only the outer view can scroll, up to 200 - 60 = 140.
    list->setFrame({0, 40, 100, 160});
    window->addSubview(outerList);
    settle();
    Ref<CollectionViewCell> a = list->cellForItem({0, 0});
    list->beginMovement({0, 0});
    list->updateMovement({50, 10});
    // Neither the way up nor the shift to the side takes the row out of the list: it stops at the
    // top edge.
    list->updateMovement({70, -30});
    EXPECT_EQ(a->frame(), Rect(0, 0, 100, 20));
    // This is 58 in the outer view, close to its lower edge, which sets it scrolling. The row
    // follows, but stops at 140, where its lower edge meets the end of the list.
    list->updateMovement({50, 18});
    MainQueue::runFor(1);
    EXPECT_EQ(outerList->contentOffset().y, 140);
    EXPECT_EQ(a->frame(), Rect(0, 140, 100, 20));
    list->endMovement();
    MainQueue::runFor(1);
    EXPECT_EQ(shown(), "g0.5 h0.6 a0.7");

    list->beginMovement({0, 5});
    list->updateMovement({50, 110});
    list->updateMovement({50, 400});  // beyond the last row in one step
    list->endMovement();
    MainQueue::runFor(1);
    EXPECT_EQ(shown(), "h0.5 a0.6 g0.7");
}

TEST_F(ListPlaceTest, TheListCanBeReleasedAtEveryStepOfAMovement) {
    for (int step = 1; step <= 3; ++step) {
        startWith("abcdefgh");
        show();
        int steps = 0;
        // Counts the page's callbacks and releases the list in the one whose turn it is, while the
        // list is still in the middle of its call.
        page->onMove = [&] {
            if (++steps != step) return;
            list->removeFromSuperview();
            list = nullptr;
        };
        page->canMove = [&](IndexPath) {
            page->onMove();
            return true;
        };
        // A plain reference, so that the test does not keep the list alive. It may be used only
        // while `list` is set, which is why each call below checks that first.
        CollectionView& moved = *list;
        if (moved.beginMovement({0, 0}) && list) moved.updateMovement({50, 15});
        if (list) moved.updateMovement({50, 45});
        if (list) moved.endMovement();
        // Also fails if a movement makes fewer callbacks than `step`, as the list would then still
        // be there.
        EXPECT_EQ(list, nullptr) << step;
    }
}

}  // namespace
}  // namespace ui
