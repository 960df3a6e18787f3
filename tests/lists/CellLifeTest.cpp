/*
 * Drives a list through display, scrolling, reloads, deletions and removal, and compares the calls
 * logged by its page with an expected text. The steps of a table build on one another: each starts
 * with the cells, offset and items that the one before left, so their order matters. The other
 * tests look at a cell at the moment it is about to be shown, and at a list nested in a row of
 * another list.
 */
#include "platform/layers/Animation.h"
#include "tests/lists/SampleList.h"

namespace ui {
namespace {

// A step of a test, and the calls that it causes.
struct Step {
    const char* name;
    std::function<void()> run;
    const char* calls;
};

class CellLifeTest : public ListTest {
protected:
    void runSteps(const std::vector<Step>& steps) {
        for (const auto& [name, run, calls] : steps) {
            run();
            settle();
            EXPECT_EQ(page->takeCalls(), calls) << name;
        }
    }
};

TEST_F(CellLifeTest, CellsAreShownHiddenAndReusedInAFixedOrder) {
    runSteps({
        {"no window, no cells", [&] { list->layoutIfNeeded(); }, ""},
        {"first display", [&] { window->addSubview(list); }, "show a 0.0, show b 0.1, show c 0.2"},
        {"scrolled",
         [&] {
             // Rows are 20 high: the visible part from 30 on starts within b (20 to 40), so a
             // leaves and d and e enter.
             list->setContentOffset({0, 30});
         },
         "hide a 0.0, reuse a, show d 0.3, show e 0.4"},
        {"one item reloaded",
         [&] {
             list->reloadItems({{0, 2}, {0, 9}});
         },
         "hide c 0.2, reuse c, show c 0.2"},
        {"everything reloaded: each item gets its former cell", [&] { list->reloadData(); },
         "hide b 0.1, hide c 0.2, hide d 0.3, hide e 0.4, "
         "reuse b, show b 0.1, reuse c, show c 0.2, reuse d, show d 0.3, reuse e, show e 0.4"},
        {"covered by another page", [&] { list->removeFromSuperview(); }, ""},
        {"uncovered", [&] { window->addSubview(list); }, ""},
        {"a row deleted: the others move up",
         [&] {
             // The items change before the list is told. The cell of c is logged as hidden one
             // step later, after its fade, and still with its old path.
             page->items[0].erase(page->items[0].begin() + 2);
             list->deleteItems({{0, 2}});
         },
         "show f 0.4"},
        {"the deleted row has faded out", [] { MainQueue::runFor(0.25); }, "hide c 0.2"},
        {"page popped",
         [&] {
             list->removeFromSuperview();
             // Removal from the window alone logs nothing, as the step "covered by another page"
             // shows; this call ends the display.
             list->endDisplay();
         },
         "hide b 0.1, hide d 0.2, hide e 0.3, hide f 0.4"},
        {"page shown again", [&] { window->addSubview(list); },
         "reuse b, show b 0.1, reuse d, show d 0.2, reuse e, show e 0.3, reuse f, show f 0.4"},
    });
}

TEST_F(CellLifeTest, ACellIsCompleteWhenWillDisplayCellIsCalled) {
    // Three such cells fit in a line, so the eight items fill lines at 0, 20.1 and 40.2 and all
    // are shown at once.
    const Size size{100 / 3.0, 20.1};
    page->size = [&](IndexPath) { return size; };
    list->setEditing(true);
    list->selectItem(IndexPath{0, 1}, false);
    std::vector<std::string> layouts;
    page->onDisplay = [&](SampleCell& cell, IndexPath path) {
        EXPECT_EQ(cell.bounds().size(), size);
        EXPECT_EQ(cell.contentView().bounds().size(), size);
        EXPECT_EQ(cell.window(), window.get());
        EXPECT_TRUE(cell.isEditing());
        EXPECT_FALSE(cell.isSelected());  // selected right after this call
        EXPECT_EQ(list->indexPath(cell), path);
        EXPECT_EQ(list->visibleCells().size(), path.item + 1u);
        // Attached during the display call. The list of layouts is still empty at each further
        // call, so these cells are laid out after the last one is announced.
        cell.onLayout = [&](SampleCell& cell) { layouts.push_back(cell.name); };
        EXPECT_TRUE(layouts.empty());
    };
    window->addSubview(list);
    animate(1, [&] { window->layoutIfNeeded(); });
    EXPECT_EQ(layouts.size(), 8u);
    EXPECT_EQ(page->calls.size(), 8u);
    EXPECT_TRUE(list->cellForItem({0, 1})->isSelected());
    EXPECT_EQ(list->cellForItem({0, 1})->layer().animation("position"), std::nullopt);
}

TEST_F(CellLifeTest, AListInARowShowsOnlyTheVisiblePartOfTheRow) {
    auto outerPage = make<SamplePage>();
    outerPage->items = {{"A", "row", "B", "C", "D"}};
    auto isRow = [&](IndexPath path) { return outerPage->items[0][path.item] == "row"; };
    outerPage->size = [&](IndexPath path) { return Size{100, isRow(path) ? list->contentSize().height : 20}; };
    outerPage->onDisplay = [&](SampleCell& cell, IndexPath path) {
        if (!isRow(path)) return;
        // The inner list is as high as its content, 8 * 20 = 160, so it need not scroll itself;
        // the 60 high outer list decides which cells show.
        list->setFrame({{}, list->contentSize()});
        cell.contentView().addSubview(list);
    };
    outerPage->onEnd = [&](IndexPath path) {
        if (!isRow(path)) return;
        // Logged among the inner list's calls to prove that its cells end before the row does.
        page->calls.push_back("row ended");
        list->removeFromSuperview();
    };
    auto outerList = make<CollectionView>(make<FlowLayout>());
    setUp(*outerList, *outerPage);
    outerList->setFrame({0, 0, 100, 60});
    window->addSubview(outerList);

    auto scrollTo = [&](double y) { return [=] { outerList->setContentOffset({0, y}); }; };
    // The row starts at 20. At offset 60 the outer list shows 60 to 120, which is 40 to 100 of the
    // inner list: c, d and e. With "X" in front the row starts at 40 and the part becomes 20 to
    // 80: b, c and d.
    runSteps({
        {"first display", [] {}, "show a 0.0, show b 0.1"},
        {"outer list scrolled", scrollTo(60),
         "hide a 0.0, hide b 0.1, reuse b, show c 0.2, reuse a, show d 0.3, show e 0.4"},
        {"the row was moved",
         [&] {
             outerPage->items[0].insert(outerPage->items[0].begin(), "X");
             withoutAnimation([&] { outerList->insertItems({{0, 0}}); });
         },
         "hide e 0.4, reuse e, show b 0.1"},
        {"the inner list ends before the row", scrollTo(200), "hide b 0.1, hide c 0.2, hide d 0.3, row ended"},
        {"the row is back", scrollTo(180), "reuse d, show h 0.7"},
    });
    EXPECT_EQ(list->contentOffset(), Point());
}

}  // namespace
}  // namespace ui
