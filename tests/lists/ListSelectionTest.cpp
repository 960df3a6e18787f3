/*
 * Checks which items a tap selects and what the page hears about it, also when the list changes
 * while the finger is down. Each case starts with a new list, prepares it, sends touches to the
 * window and compares two strings: the page's log of calls and the paths selected in the end. In
 * the log, "highlight" and "select" are questions that the page can refuse, while "selected" and
 * "deselected" report what has happened. A cell's own state has to agree with the list's, even for
 * a cell that was leaving the screen when the state changed.
 */
#include "tests/lists/SampleList.h"

namespace ui {
namespace {

class ListSelectionTest : public ListTest {
protected:
    // The center of a row: item 1 gives 20 + 10 = 30.
    static Point row(int item) { return {50, item * 20 + 10.0}; }
    std::string selection() {
        std::string line;
        for (IndexPath path : list->indexPathsForSelectedItems()) line += text(path) + " ";
        return line;
    }
};

TEST_F(ListSelectionTest, TapsSelectByTheRulesOfTheList) {
    struct Case {
        const char* name;
        std::function<void()> prepare;
        std::vector<int> taps;
        const char *calls, *selection;
    };
    // The logs hold calls caused by taps only; selectItem() in a preparation leaves no trace. A
    // second tap on a selected item keeps it selected, except while editing with several allowed,
    // where it deselects.
    const Case cases[] = {
        {"one at a time",
         [] {},
         {1, 2},
         "highlight 0.1, select 0.1, selected 0.1, highlight 0.2, select 0.2, deselected 0.1, selected 0.2",
         "0.2 "},
        {"an item that is already selected",
         [&] {
             list->selectItem(IndexPath{0, 1}, false);
         },
         {1},
         "highlight 0.1, select 0.1, selected 0.1",
         "0.1 "},
        {"several",
         [&] { list->setAllowsMultipleSelection(true); },
         {1, 2, 2},
         "highlight 0.1, select 0.1, selected 0.1, highlight 0.2, select 0.2, selected 0.2, highlight 0.2, select 0.2, "
         "selected 0.2",
         "0.1 0.2 "},
        {"none", [&] { list->setAllowsSelection(false); }, {1}, "", ""},
        {"none while editing", [&] { list->setEditing(true); }, {1}, "", ""},
        {"several while editing",
         [&] {
             list->setEditing(true);
             list->setAllowsMultipleSelectionWhileEditing(true);
         },
         {1, 2, 1},
         "highlight 0.1, select 0.1, selected 0.1, highlight 0.2, select 0.2, selected 0.2, highlight 0.1, deselected "
         "0.1",
         "0.2 "},
        {"a tap beside the items",
         [&] {
             // At this width the last tap, at 110, hits the list but no item. In the other cases
             // it is beside the list.
             list->setFrame({0, 0, 120, 60});
         },
         {},
         "",
         ""},
    };
    for (const auto& [name, prepare, taps, calls, selection] : cases) {
        SCOPED_TRACE(name);
        startWith("abc");
        show();
        prepare();
        for (int item : taps) tap(row(item));
        // Added to every case: it must neither log a call nor change the selection.
        tap({110, 10});
        EXPECT_EQ(page->takeTaps(), calls);
        EXPECT_EQ(this->selection(), selection);
        for (int item = 0; item < 3; ++item) {
            auto cell = list->cellForItem({0, item});
            EXPECT_EQ(cell->isSelected(), this->selection().find(text({0, item})) != std::string::npos);
            EXPECT_FALSE(cell->isHighlighted());
        }
    }
}

// Whatever happens to the list between finger down and finger up, the tap stays with its item.
TEST_F(ListSelectionTest, ATapFollowsItsItem) {
    // The page's items change before the list is told, and the wait lets the rows reach their new
    // places.
    auto insert = [&] {
        page->setItems("Xabc");
        list->insertItems({{0, 0}});
        MainQueue::runFor(0.3);
    };
    Touch* finger = nullptr;
    struct Case {
        const char* name;
        std::function<void()> meanwhile;
        std::function<bool(const std::string& call, IndexPath)> onTap;
        const char *calls, *selection;
    };
    // The finger goes down on b and is lifted at the same point, whatever lies there by then. A
    // path in the log is the one that b has at the time of the call.
    const Case cases[] = {
        {"the item moves down", insert, {}, "highlight 0.1, select 0.2, selected 0.2", "0.2 "},
        {"the item is deleted",
         [&] {
             page->setItems("ac");
             list->deleteItems({{0, 1}});
         },
         {},
         "highlight 0.1",
         ""},
        {"everything is reloaded",
         [&] {
             list->reloadData();
             settle();
         },
         {},
         "highlight 0.1",
         ""},
        {"the finger moves aside and back",
         [&] {
             // Still within the row, but 30 to the side. That ends the tap, and coming back does
             // not revive it.
             Window::touchMove(*finger, {80, 30});
             EXPECT_FALSE(list->cellForItem({0, 1})->isHighlighted());
         },
         {},
         "highlight 0.1",
         ""},
        {"the page does not allow the highlight", [] {},
         [](const std::string& call, IndexPath) { return call != "highlight"; }, "highlight 0.1", ""},
        {"the page does not allow the selection", [] {},
         [](const std::string& call, IndexPath) { return call != "select"; }, "highlight 0.1, select 0.1", ""},
        {"the item moves in shouldSelectItem()", [] {},
         [&](const std::string& call, IndexPath) {
             // The question names 0.1, but by the answer b is at 0.2, so the list must find the
             // path anew before it selects.
             if (call == "select") insert();
             return true;
         },
         "highlight 0.1, select 0.1, selected 0.2", "0.2 "},
        {"the page selects again what the tap deselects",
         [&] {
             // selectItem() adds to the selection, so two items are selected although taps allow
             // only one.
             list->selectItem(IndexPath{0, 0}, false);
             list->selectItem(IndexPath{0, 2}, false);
         },
         [&](const std::string& call, IndexPath path) {
             // The selection grows while the list is clearing it. Each old item is still
             // deselected just once, and all three remain selected.
             if (call == "deselected") list->selectItem(path, false);
             return true;
         },
         "highlight 0.1, select 0.1, deselected 0.0, deselected 0.2, selected 0.1", "0.0 0.1 0.2 "},
        {"the page closes", [&] { list->removeFromSuperview(); }, {}, "highlight 0.1", ""},
    };
    for (const auto& [name, meanwhile, onTap, calls, selection] : cases) {
        SCOPED_TRACE(name);
        startWith("abc");
        show();
        // Set for each case, also when it is empty, so that no answer carries over from the
        // previous one.
        page->onTap = onTap;
        finger = &Window::touchDown(row(1));
        meanwhile();
        Window::touchUp(*finger, row(1));
        EXPECT_EQ(page->takeTaps(), calls);
        EXPECT_EQ(this->selection(), selection);
    }
}

TEST_F(ListSelectionTest, ARowThatReturnsDuringItsAnimationHasTheCurrentState) {
    show();
    list->selectItem(IndexPath{0, 1}, false);
    Touch& finger = Window::touchDown(row(2));
    Ref<CollectionViewCell> b = list->cellForItem({0, 1}), c = list->cellForItem({0, 2});
    page->setItems("XYZabcdefgh");
    // Moves b to 0.4 and c to 0.5, below the visible part, while their cells are still animated.
    list->insertItems({{0, 0}, {0, 1}, {0, 2}});
    MainQueue::runFor(0.1);
    // The highlight, the selection and the editing mode all change while both cells are on their
    // way out. The deletion then brings them back in mid-animation.
    Window::touchCancel(finger, row(2));
    list->deselectItem({0, 4}, false);
    list->setEditing(true);
    page->setItems("abcdefgh");
    list->deleteItems({{0, 0}, {0, 1}, {0, 2}});
    settle();
    // The state matters only if the very same cell returns, so the test stops here if it does not.
    ASSERT_EQ(list->cellForItem({0, 2}), c);
    EXPECT_FALSE(c->isHighlighted());
    EXPECT_FALSE(b->isSelected());
    EXPECT_TRUE(c->isEditing());
}

}  // namespace
}  // namespace ui
