/*
 * Drives a table with simulated touches, scrolls and data changes, and compares the resulting
 * calls, frames and texts. TablePage is both data source and delegate: it answers the table from
 * rows and callbacks that a test can replace, and logs what it is told. The fixture connects it to
 * a table in a window and lays out twenty rows before a test body runs. A test that inserts,
 * deletes or replaces rows changes the page's data first and then tells the table, so that the
 * page's answers fit the new paths. RowHeights is tested alone, against a plain vector.
 */
#include "platform/lists/TableView.h"

#include "platform/layers/Animation.h"
#include "platform/lists/RowHeights.h"
#include "platform/lists/TableLayout.h"
#include "platform/text/Label.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Writes section and item with a dot between them, so {0, 1} becomes "0.1". The expected call logs
// in the tests below are spelled this way.
std::string text(IndexPath path) { return std::to_string(path.section) + "." + std::to_string(path.item); }

// A page of named rows that logs the calls it gets.
class TablePage : public Object, public CollectionViewDataSource, public TableViewDelegate {
public:
    std::vector<std::vector<std::string>> rows;
    std::vector<std::string> calls;
    std::function<double(IndexPath)> height = [](IndexPath) { return 50; };
    int heightRequests = 0;
    std::vector<SwipeAction> actions;
    std::function<void()> onBegin, onEnd;
    std::function<void(IndexPath)> onCommit;
    std::optional<std::string> title;
    std::function<Ref<CollectionViewCell>()> makeCell = [] { return make<TableViewCell>(); };
    int madeCells = 0;

    void setRows(int count) {
        rows = {{}};
        for (int row = 0; row < count; ++row) rows[0].push_back("r" + std::to_string(row));
    }

    // The calls since the last takeCalls(), in one line.
    std::string takeCalls() {
        // std::exchange leaves an empty log behind while the loop still reads the old entries, so
        // a second call in a row returns an empty string.
        std::string line;
        for (const auto& call : std::exchange(calls, {})) line += (line.empty() ? "" : ", ") + call;
        return line;
    }

    int numberOfSections(CollectionView&) override { return int(rows.size()); }
    int numberOfItems(CollectionView&, int section) override { return int(rows[section].size()); }
    // Returns a cell without any text, because willDisplayCell() fills it in. The counter rises
    // only when dequeueCell() has nothing to offer, which lets tests tell reuse from creation. A
    // makeCell that returns null passes that null on to the table.
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath) override {
        auto cell = dynamic_cast<TableView&>(list).dequeueCell("row");
        if (cell) return cell;
        ++madeCells;
        return makeCell();
    }
    bool canMoveItem(CollectionView&, IndexPath) override { return true; }
    // Removes the row before inserting it, so the target path counts positions in the list without
    // the moved row. Moving 0.1 to 0.3 in r0 r1 r2 r3 r4 first gives r0 r2 r3 r4 and then r0 r2 r3
    // r1 r4.
    void moveItem(CollectionView&, IndexPath from, IndexPath to) override {
        calls.push_back("move " + text(from) + " " + text(to));
        std::string row = rows[from.section][from.item];
        rows[from.section].erase(rows[from.section].begin() + from.item);
        rows[to.section].insert(rows[to.section].begin() + to.item, row);
    }

    // Sets the text at each display, as a reused cell still carries the text of its former row.
    // The cast to a reference throws if makeCell supplies some other type of cell.
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        dynamic_cast<TableViewCell&>(cell).textLabel().setText(rows[path.section][path.item]);
    }
    void didSelectItem(CollectionView&, IndexPath path) override { calls.push_back("select " + text(path)); }
    double heightForRow(CollectionView&, IndexPath path) override {
        ++heightRequests;
        return height(path);
    }
    std::optional<std::string> titleForHeader(TableView&, int) override { return title; }
    CellEditingStyle editingStyle(CollectionView&, IndexPath path) override {
        return path.item == 0 ? CellEditingStyle::insert : CellEditingStyle::remove;
    }
    void commitEditing(CollectionView&, CellEditingStyle, IndexPath path) override {
        calls.push_back("commit " + text(path));
        if (onCommit) onCommit(path);
    }
    bool canEditRow(TableView&, IndexPath path) override { return path.item != 5; }
    // After actions.clear() this is still an optional with a value, namely an empty list, and not
    // nullopt.
    std::optional<std::vector<SwipeAction>> trailingSwipeActions(TableView&, IndexPath) override { return actions; }
    void willBeginEditingRow(TableView&, IndexPath path) override {
        calls.push_back("begin " + text(path));
        if (onBegin) onBegin();
    }
    // The path is empty when the row was closed by a reload or a deletion; the log then reads "end
    // none". The callback runs after the entry is logged, so calls that it causes come later in
    // the log.
    void didEndEditingRow(TableView&, std::optional<IndexPath> path) override {
        calls.push_back("end " + (path ? text(*path) : "none"));
        if (onEnd) onEnd();
    }
};

// A TablePage with its table, which is 300 high, so that six rows of 50 points fit.
class TableViewTest : public WindowTest {
protected:
    TableViewTest() {
        page->setRows(20);
        page->actions = {{"Delete", Color::tintRed(), [this](View&) { page->calls.push_back("delete"); }}};
        table->setDataSource(page);
        table->setDelegate(page);
        table->setFrame({0, 0, 320, 300});
        window->addSubview(table);
        settle();
    }

    // Gives the middle of a row in a table that is not scrolled and whose rows are all 50 high:
    // row 1 is at {150, 75}. The x of 150 keeps clear of the signs on the left and the grips and
    // buttons on the right.
    static Point onRow(int row) { return {150, row * 50.0 + 25}; }
    // Drags to the left by default, which opens the row, and then waits for the movement to
    // finish. A positive distance drags to the right.
    void swipe(int row, double distance = -120) {
        drag(onRow(row), onRow(row) + Point{distance, 0});
        MainQueue::runFor(0.5);
    }
    static void tapAction() { tap(Point{290, 75}); }  // taps the button of row 1, which must be open

    // Names and paths of the shown cells.
    std::string shown() {
        std::string line;
        for (const auto& cell : table->visibleCells())
            line += (line.empty() ? "" : " ") + *as<TableViewCell>(cell)->textLabel().text() + "@" +
                    std::to_string(table->indexPath(*cell)->item);
        return line;
    }
    // Distance from the upper edge of the visible part to the row: with rows of 50 and an offset
    // of 10, row 1 is at 40. The row needs a cell, since the result of cellForItem() is used
    // unchecked.
    double top(int row) { return table->cellForItem({0, row})->frame().y - table->contentOffset().y; }

    const Ref<TablePage> page = make<TablePage>();
    const Ref<TableView> table = make<TableView>();
};

// Layout and cells.

TEST(RowHeightsTest, RunsOfHeightsEqualAPlainListOfHeights) {
    // The runs start as five rows of 20, one of 0 and four of 30. Measuring rows at the start, in
    // the middle and at the end of a run makes runs split, and measuring a row at its present
    // height must change nothing but its estimated state. After each measurement all tops, heights
    // and the total are compared with the vector.
    RowHeights rows;
    std::vector<double> expected;
    auto add = [&](int count, double height) {
        rows.append(count, height, true);
        expected.insert(expected.end(), size_t(count), height);
    };
    add(3, 20);
    add(2, 20);
    add(1, 0);
    add(4, 30);
    struct Measurement {
        int row;
        double height;
    };
    for (auto [row, height] : {Measurement{0, 50}, {2, 20}, {1, 50}, {9, 30}, {3, 10}, {5, 0}, {4, 10}}) {
        rows.measure(row, height);
        expected[size_t(row)] = height;
        double top = 0;
        for (int each = 0; each < int(expected.size()); ++each) {
            EXPECT_EQ(rows.top(each), top);
            EXPECT_EQ(rows.height(each), expected[size_t(each)]);
            // One point below its top lies inside a row, as the other heights are at least 10. A
            // row of height 0 covers no point, so the search finds a later row instead, and the
            // check lets that pass.
            int found = rows.rowAt(top + 1);
            EXPECT_TRUE(found == each || rows.height(each) == 0);
            top += expected[size_t(each)];
        }
        EXPECT_EQ(rows.total(), top);
        // A position at the very end belongs to no row and gives the row count.
        EXPECT_EQ(rows.rowAt(top), rows.count());
    }
    // Rows 0 to 5 and row 9 have been measured by now, so 6 is the first estimated one. From row 9
    // on there is none, and the result is the count, 10.
    EXPECT_EQ(rows.nextEstimated(0), 6);
    EXPECT_EQ(rows.nextEstimated(9), 10);
    rows.resize(12, 5);
    // The result is 10 again, but now it names a real row: the resize added rows 10 and 11 with an
    // estimated height of 5.
    EXPECT_EQ(rows.nextEstimated(9), 10);
    EXPECT_EQ(rows.top(11), rows.total() - 5);
    rows.resize(2, 5);
    // The two rows that remain were both measured as 50.
    EXPECT_EQ(rows.total(), 100);
    rows.resize(0, 5);
    EXPECT_EQ(rows.count(), 0);
}

TEST_F(TableViewTest, HeightsAreRequestedAgainForANewWidth) {
    // The height depends on the width that the table has at the time of the call. At 400 points it
    // is 100, so twenty rows need 2000 and three of them fill the table. The new content size has
    // to be there before settle(), hence the check right after setFrame().
    page->height = [this](IndexPath) { return table->bounds().width / 4; };
    EXPECT_EQ(table->contentSize(), (Size{320, 1000}));
    table->setFrame({0, 0, 400, 300});
    EXPECT_EQ(table->contentSize(), (Size{400, 2000}));
    settle();
    EXPECT_EQ(shown(), "r0@0 r1@1 r2@2");
    EXPECT_EQ(table->cellForItem({0, 1})->frame(), Rect(0, 100, 400, 100));
}

TEST_F(TableViewTest, RowsAndTitlesAreLaidOutBetweenTheMargins) {
    // With margins of 60 only 200 of the 320 points are left for the title, so it wraps into more
    // lines. The header grows, which shows in the rows below it moving down.
    page->title = "A title that takes two lines only where the margins leave it little room";
    table->reloadData();
    settle();
    auto cell = as<TableViewCell>(table->cellForItem({0, 1}));
    auto start = [&](View& view) { return convertPoint({}, &view, table.get()).x; };
    double top = cell->frame().y;
    EXPECT_EQ(start(cell->textLabel()), 16);
    EXPECT_EQ(cell->separatorInset().left, 16);

    table->setLayoutMargins({0, 60, 0, 60});
    settle();
    cell = as<TableViewCell>(table->cellForItem({0, 1}));
    EXPECT_EQ(start(cell->textLabel()), 60);
    EXPECT_EQ(cell->separatorInset().left, 60);
    EXPECT_GT(cell->frame().y, top);

    // An inset set on the cell itself replaces the one taken from the margins, even when it is
    // zero.
    cell->setSeparatorInset({});
    EXPECT_EQ(cell->separatorInset().left, 0);
}

TEST_F(TableViewTest, RowsCanBeMeasuredByTheirTexts) {
    table->setLayoutMargins({0, 20, 0, 20});
    const std::string shortText = "eventType", longText(300, 'x');
    struct Case {
        CellStyle style;
        std::string text, detail;
        bool isOneLine;
    };
    const Case cases[] = {
        {CellStyle::standard, shortText, "", true},    {CellStyle::standard, longText, "", false},
        {CellStyle::value, shortText, "click", true},  {CellStyle::value, shortText, longText, false},
        {CellStyle::value, longText, longText, false}, {CellStyle::subtitle, shortText, "click", false},
    };
    for (const Case& each : cases) {
        auto row = make<TableViewCell>(each.style);
        row->setAccessoryType(CellAccessory::disclosure);
        row->textLabel().setText(each.text);
        row->detailTextLabel().setText(each.detail);
        // The height is asked for before the row has a frame, so the width has to come from the
        // table and its margins. One line of text gives the line height plus 8. A long detail text
        // or the subtitle style needs more than that.
        double height = row->heightOfTexts(*table);
        EXPECT_EQ(height == row->textLabel().font().lineHeight() + 8, each.isOneLine);
        row->setFrame({0, 0, 320, height});
        table->addSubview(row);
        settle();
        for (Label* label : {&row->textLabel(), &row->detailTextLabel()}) {
            double shown = label->bounds().height;
            // Lifting the limit on lines makes sizeThatFits() return the height of the whole text
            // at the width the label was given. If that exceeds the height shown, heightOfTexts()
            // has cut off some text.
            label->setNumberOfLines(0);
            EXPECT_LE(label->sizeThatFits({label->bounds().width, unlimited}).height, shown) << *label->text();
        }
    }
}

TEST_F(TableViewTest, StandardRowsAndTitlesFollowTheTextSize) {
    page->title = "Shows";
    table->reloadData();
    settle();
    Ref<View> header = table->supplementaryView(sectionHeader, {0, 0});
    ASSERT_TRUE(header);
    EXPECT_EQ(header->frame(), Rect(0, 0, 320, 28));
    // The qualified call skips the page's override, which would return 50, and reaches the default
    // height of the delegate class.
    EXPECT_EQ(page->TableLayoutDelegate::heightForRow(*table, {}), 44);

    ContentSizePreference::shared().setCategory(ContentSizeCategory::extraExtraExtraLarge);
    settle();
    EXPECT_GT(header->frame().height, 28);
    EXPECT_GT(page->TableLayoutDelegate::heightForRow(*table, {}), 44);
}

TEST_F(TableViewTest, RowsAreMeasuredNearTheVisiblePartWithoutMovingIt) {
    page->setRows(10000);
    page->height = [](IndexPath path) { return 40 + path.item % 3 * 20; };
    page->title = "Episodes";
    table->setEstimatedRowHeight(30);
    table->setEstimatedHeaderHeight(100);
    table->reloadData();
    page->heightRequests = 0;
    EXPECT_EQ(table->contentSize().height, 20 * 50 + 9980 * 30);  // 20 rows keep their former height
    settle();
    EXPECT_EQ(top(0), 28);  // below the header
    EXPECT_LT(page->heightRequests, 20);

    // Jumps over thousands of rows. The limit on requests proves that those in between keep their
    // estimate instead of being measured on the way.
    table->scrollToItem({0, 5000}, ScrollPosition::top, false);
    settle();
    EXPECT_EQ(top(5000), 0);
    EXPECT_LT(page->heightRequests, 50);

    double before = top(5001);
    for (int step = 1; step <= 40; ++step) {
        // Scrolling up brings in rows that were estimated at 30 but are 40, 60 or 80 high. Row
        // 4999, for example, turns out to be 60, which pushes all later rows down by 30, so the
        // offset has to grow by 30 as well or the visible rows would jump. That is why each step
        // starts from the current offset and not from a computed one.
        table->setContentOffset({0, table->contentOffset().y - 10});
        settle();
        if (!table->cellForItem({0, 5001})) break;
        EXPECT_EQ(top(5001), before + step * 10) << step;
    }
}

TEST_F(TableViewTest, HigherRowsThanEstimatedDoNotScrollTheTableBeyondItsEnd) {
    page->setRows(40);
    page->height = [](IndexPath path) { return path.item < 30 ? 100 : 30; };
    table->setEstimatedRowHeight(50);
    table->reloadData();
    settle();
    table->setContentOffset({0, table->offsetRange().maxY()});
    settle();
    // The last ten rows of 30 fill the 300 points of the table, where the estimate of 50 expected
    // six rows. Measuring them changes the content height during layout, so the range is read
    // again here.
    EXPECT_EQ(table->contentOffset().y, table->offsetRange().maxY());
}

// Rows above the requested part are smaller than estimated, so that further rows move into that part.
TEST_F(TableViewTest, NoRequestedRowHasAnEstimatedHeight) {
    table->setEstimatedRowHeight(50);
    page->setRows(200);
    page->height = [](IndexPath) { return 10; };
    table->reloadData();
    settle();
    // At the estimate of 50 two or three rows would cover these 100 points, but at their real
    // height of 10 it takes about ten. One round of measuring is therefore not enough: the rows
    // that move in have to be measured, too.
    auto rows = table->collectionViewLayout()->layoutAttributesForElements({0, 5040, 320, 100});
    for (const auto& row : *rows) EXPECT_EQ(row.frame.height, 10) << text(row.indexPath);
}

TEST_F(TableViewTest, ThePageMayReplaceTheLayoutThatMeasuresARow) {
    auto layout = make<TableLayout>();
    page->setRows(40);
    // The first call swaps the layout while the old one is still in the middle of measuring; later
    // calls set the same layout again. The top of row 1 at 60 instead of 50 shows that the new
    // layout uses the measured height.
    page->height = [&](IndexPath) {
        table->setCollectionViewLayout(layout);
        return 60;
    };
    table->setEstimatedRowHeight(50);
    table->reloadData();
    settle();
    EXPECT_EQ(table->collectionViewLayout(), layout);
    EXPECT_EQ(top(1), 60);
}

TEST_F(TableViewTest, KnownHeightsStayWithTheirRows) {
    page->setRows(1000);
    // The height follows the name of the row, not its position, and only r0 differs. If the
    // deletion of row 1 dropped the 200 of r0 instead of the 60 of r1, the rows below would be off
    // by 140.
    page->height = [this](IndexPath path) { return page->rows[0][size_t(path.item)] == "r0" ? 200 : 60; };
    table->setEstimatedRowHeight(30);
    table->reloadData();
    settle();
    table->setContentOffset({0, 1000});
    settle();
    int row = table->indexPathsForVisibleItems().front().item;
    double before = top(row), offset = table->contentOffset().y;
    page->rows[0].erase(page->rows[0].begin() + 1);
    // Without animation the frames are final after settle() and can be compared at once.
    withoutAnimation([&] { table->deleteItems({{0, 1}}); });
    settle();
    EXPECT_EQ(top(row), before);  // the next row, which has moved up by the height of the deleted one
    EXPECT_EQ(table->contentOffset().y, offset);
}

TEST_F(TableViewTest, AnEmptyBatchReadsHeightsAndFooterAgain) {
    // Only the height of 70 counts. The table stretches the footer to its own width and puts it
    // below the last row.
    Ref<View> footer = make<View>(Rect{0, 0, 10, 70});
    table->setTableFooterView(footer);
    settle();
    EXPECT_EQ(footer->frame(), Rect(0, 1000, 320, 70));

    page->height = [](IndexPath path) { return path.item == 0 ? 80 : 50; };
    footer->setFrame({0, 1000, 320, 100});
    // The batch contains no change, yet it makes the table ask for the heights again: 80 + 19 * 50
    // gives 1030 for the rows, and the footer adds 100.
    table->beginUpdates();
    table->endUpdates();
    settle();
    EXPECT_EQ(table->contentSize().height, 1130);
    EXPECT_EQ(footer->frame(), Rect(0, 1030, 320, 100));
    EXPECT_EQ(top(1), 80);
    EXPECT_EQ(shown(), "r0@0 r1@1 r2@2 r3@3 r4@4 r5@5");
}

TEST_F(TableViewTest, CellsThatThePageCreatesAreReused) {
    EXPECT_EQ(page->madeCells, 6);
    for (int step = 1; step <= 10; ++step) {
        table->setContentOffset({0, step * 50.0});
        settle();
    }
    // Six cells were made at the start, and each of the ten steps brings in one new row. Without
    // reuse there would be 16 cells by now.
    EXPECT_LE(page->madeCells, 8);
    EXPECT_EQ(shown(), "r10@10 r11@11 r12@12 r13@13 r14@14 r15@15");
}

TEST_F(TableViewTest, ACellIsReusedOnlyUnderTheIdentifierItWasMadeFor) {
    auto lookForOther = [&] { EXPECT_FALSE(table->dequeueCell("other")); };  // for example to measure a row
    page->height = [&](IndexPath) {
        lookForOther();
        return 50;
    };
    // This lookup fails between the request for "row" and the return of the new cell. The cell
    // must not be filed under "other" because of it, which the last lookup checks after
    // endDisplay().
    page->makeCell = [&] {
        lookForOther();
        return make<TableViewCell>();
    };
    table->reloadData();
    table->setContentOffset({0, 25});
    settle();
    // The reload gets by with the six cells of the first layout. At an offset of 25 parts of seven
    // rows are visible, so one more is made.
    EXPECT_EQ(page->madeCells, 7);
    table->endDisplay();
    lookForOther();
}

TEST_F(TableViewTest, AMissingCellIsLoggedOnce) {
    OutputCapture output;
    page->makeCell = [] { return nullptr; };
    // Rows 0 to 5 already have cells from the first layout, so row 6 is the one that gets none. It
    // is in view at both offsets, and the second must not log the message again.
    for (double y : {25, 30}) {
        table->setContentOffset({0, y});
        settle();
    }
    EXPECT_EQ(output.logged(),
              std::vector<std::string>{"Fault: A list has no cell for item 6 of section 0: TablePage::cellForItem must "
                                       "return one. If dequeueCell returns null, make a new cell"});
}

// Rows that are swiped open.

TEST_F(TableViewTest, SwipesOpenOnlyRowsWithActions) {
    swipe(1);
    EXPECT_EQ(page->takeCalls(), "begin 0.1");
    // The first tap elsewhere closes the open row and selects nothing. The second one selects.
    tap(onRow(3));
    EXPECT_EQ(page->takeCalls(), "end 0.1");
    tap(onRow(3));
    EXPECT_EQ(page->takeCalls(), "select 0.3");

    // Twenty points to the left are enough to begin, but not to keep the row open.
    swipe(1, -20);
    EXPECT_EQ(page->takeCalls(), "begin 0.1, end 0.1");
    // None of these three may open a row: a drag to the right, a row that canEditRow() refuses,
    // and a row whose list of actions is empty. Only "begin" is searched for, as other calls do
    // not matter here.
    swipe(1, 120);
    swipe(5);
    page->actions.clear();
    swipe(1);
    EXPECT_EQ(page->takeCalls().find("begin"), std::string::npos);
}

// Each case opens row 1, causes one event and compares the log directly afterwards, so the end of
// editing has to be reported during the event and not after an animation. A reload or a deletion
// reports no path, even when the deleted row is another one than the open row.
TEST_F(TableViewTest, AnyOtherEventClosesAnOpenRow) {
    struct Case {
        const char* name;
        std::function<void()> next;
        std::string calls;
    };
    std::vector<std::string>& rows = page->rows[0];
    const Case cases[] = {
        {"its action", [] { tapAction(); }, "delete, end 0.1"},
        {"another row", [this] { swipe(3); }, "end 0.1, begin 0.3"},
        {"scrolling",
         [this] {
             table->setContentOffset({0, 10});
         },
         "end 0.1"},
        {"a finger that scrolls", [this] { drag(onRow(4), onRow(2)); }, "end 0.1"},
        {"new data", [this] { table->reloadData(); }, "end none"},
        {"a deletion",
         [&] {
             rows.erase(rows.begin());
             table->deleteItems({{0, 0}});
         },
         "end none"},
        {"the end of editing", [this] { table->setEditing(false, true); }, "end 0.1"},
        {"leaving the window", [this] { table->removeFromSuperview(); }, "end 0.1"},
    };
    for (const Case& each : cases) {
        swipe(1);
        EXPECT_EQ(page->takeCalls(), "begin 0.1") << each.name;
        each.next();
        EXPECT_EQ(page->takeCalls(), each.calls) << each.name;
        MainQueue::runFor(1);
        // The button must be gone from its old place. The tap may well select a row there, so only
        // "delete" is ruled out.
        tapAction();
        std::string later = page->takeCalls();
        EXPECT_EQ(later.find("delete"), std::string::npos) << each.name;
        // Restores the start for the next case: the table goes back into the window, a tap closes
        // a row that is still open, such as row 3 after the second case, and the offset and the
        // log are reset.
        window->addSubview(table);
        tap(onRow(5));
        table->setContentOffset({});
        MainQueue::runFor(1);
        page->calls.clear();
    }
}

// A page may look up the shown rows in didEndEditingRow(), when its data has already changed.
TEST_F(TableViewTest, ShownCellsHaveTheirNewPathsWhenAChangeClosesARow) {
    std::string seen;
    // Runs inside deleteItems(), when the page has only three rows left. If r3 still had its old
    // path, at(3) would throw. The expected text also shows that the deleted cell is no longer
    // among the visible ones and that the callback ran once.
    page->onEnd = [&] {
        for (const auto& cell : table->visibleCells())
            seen += page->rows[0].at(size_t(table->indexPath(*cell)->item)) + " ";
    };
    page->setRows(4);
    table->reloadData();
    settle();
    swipe(1);
    page->rows[0].erase(page->rows[0].begin() + 1);
    table->deleteItems({{0, 1}});
    EXPECT_EQ(seen, "r0 r2 r3 ");
    MainQueue::runFor(1);
    EXPECT_EQ(shown(), "r0@0 r2@1 r3@2");
}

TEST_F(TableViewTest, EditingIsOnlyStoredWhileARowIsOpen) {
    // The page switches the mode from within the table's own calls. While row 1 is open,
    // isEditing() reports the new mode, but the cells do not change yet. Closing the row applies
    // the stored mode, as the last check shows with the cell of row 0.
    page->onBegin = [this] { table->setEditing(true, true); };
    page->onEnd = [this] { table->setEditing(false, true); };
    swipe(1);
    EXPECT_TRUE(table->isEditing());
    EXPECT_FALSE(table->cellForItem({0, 0})->isEditing());
    tapAction();
    EXPECT_FALSE(table->isEditing());
    EXPECT_EQ(page->takeCalls(), "begin 0.1, delete, end 0.1");

    page->onEnd = nullptr;  // the page stays in editing mode
    swipe(2);
    tap(onRow(4));
    EXPECT_TRUE(table->cellForItem({0, 0})->isEditing());
}

// Editing.

TEST_F(TableViewTest, SignsOfEditedRowsInsertAndRemove) {
    table->setAllowsSelectionWhileEditing(true);
    table->setEditing(true);
    settle();
    // The sign takes 38 points on the left and the grip 52 on the right, which leaves 230. Row 5
    // has no sign but keeps its grip, because canMoveItem() allows it, and so has 268.
    EXPECT_EQ(table->cellForItem({0, 1})->contentView().frame(), Rect(38, 0, 320 - 38 - 52, 50));
    EXPECT_EQ(table->cellForItem({0, 5})->contentView().frame(), Rect(0, 0, 320 - 52, 50));  // row 5 cannot be edited

    tap(Point{27, 25});
    EXPECT_EQ(page->takeCalls(), "select 0.0");
    // A tap on the sign for removal commits nothing; it reveals a button that has to be tapped as
    // well. A second tap on the sign leaves that button in place, as tapAction() then proves.
    for (int taps = 0; taps < 2; ++taps) tap(Point{27, 75});
    MainQueue::runFor(0.5);
    EXPECT_EQ(page->takeCalls(), "");

    page->onCommit = [this](IndexPath path) {
        page->rows[0].erase(page->rows[0].begin() + path.item);
        table->deleteItems({path});
    };
    // The button that belongs to the sign calls commitEditing() and not the page's swipe action,
    // which would log "delete".
    tapAction();
    MainQueue::runFor(1);
    EXPECT_EQ(page->takeCalls(), "commit 0.1");
    EXPECT_EQ(shown(), "r0@0 r2@1 r3@2 r4@3 r5@4 r6@5");

    tap(Point{27, 75});
    MainQueue::runFor(0.5);
    // Leaving the editing mode takes the revealed button away, so a tap at its place selects the
    // row.
    table->setEditing(false);
    MainQueue::runFor(0.5);
    tap(Point{290, 75});
    EXPECT_EQ(page->takeCalls(), "select 0.1");
    EXPECT_EQ(table->cellForItem({0, 1})->contentView().frame(), Rect(0, 0, 320, 50));
}

TEST_F(TableViewTest, GripsMoveRows) {
    table->setEditing(true);
    settle();
    // An x of 295 is within the 52 points of the grip. The drag goes from the middle of row 1 to
    // the middle of row 3 and must not scroll the table.
    drag({295, 75}, {295, 175});
    MainQueue::runFor(1);
    EXPECT_EQ(page->takeCalls(), "move 0.1 0.3");
    EXPECT_EQ(table->contentOffset(), Point());
    EXPECT_EQ(shown(), "r0@0 r2@1 r3@2 r1@3 r4@4 r5@5");
}

// While a row is held, the others already have their final frames. The row is dropped under the finger.
TEST_F(TableViewTest, RowsMakeRoomForTheHeightOfTheMovedRow) {
    struct Case {
        IndexPath from, over, to;
    };
    for (auto [from, over, to] :
         {Case{{0, 1}, {0, 3}, {0, 3}}, {{0, 3}, {0, 0}, {0, 0}}, {{0, 0}, {1, 0}, {1, 1}}, {{1, 1}, {0, 2}, {0, 2}}}) {
        SCOPED_TRACE(text(from) + " to " + text(to));
        // Each name is the height of its row, so heights move along when moveItem() changes the
        // data. The rows are set anew for each case for the same reason.
        page->rows = {{"20", "90", "30", "40"}, {"20", "25", "35"}};
        page->title = "Section";
        page->height = [&](IndexPath path) { return std::stod(page->rows[path.section][path.item]); };
        table->reloadData();
        settle();
        Ref<CollectionViewCell> moved = table->cellForItem(from);
        // Taken before the movement begins, since the other rows then shift. In the third case row
        // 0.0 leaves a gap of 20, the second section moves up by 20, and the finger is now just
        // below row 1.0; hence the target 1.1.
        Point finger = table->cellForItem(over)->center();
        table->beginMovement(from);
        table->updateMovement(moved->center());
        table->updateMovement(finger);
        settle();
        auto frames = [&] {
            std::map<const View*, Rect> frames;
            for (const auto& view : table->subviews()) {
                // The held row is left out, because it follows the finger and gets its final frame
                // only when it is dropped.
                if (as<ReusableView>(view) && view != moved) frames[view.get()] = view->frame();
            }
            return frames;
        };
        auto before = frames();
        table->endMovement();
        settle();
        EXPECT_EQ(table->indexPath(*moved), to);
        EXPECT_TRUE(moved->frame().contains(finger));
        EXPECT_EQ(frames(), before);
        MainQueue::runFor(1);
    }
}

}  // namespace
}  // namespace ui
