/*
 * Provides the list that the collection view tests share: a page that is both data source and
 * delegate, its cells, and a fixture that puts them together. The list asks the page for cells,
 * sizes and permissions; the page answers from `items`, logs the call as text and then runs the
 * test's handler, if there is one. Tests change `items`, tell the list, and compare takeCalls(),
 * takeTaps(), `moves` or shown() with a string.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/lists/FlowLayout.h"
#include "tests/support/WindowTest.h"

namespace ui {

// A negative item stands for a whole section: {2, -1} gives "2", and {2, 5} gives "2.5".
inline std::string text(IndexPath path) {
    return path.item < 0 ? std::to_string(path.section)
                         : std::to_string(path.section) + "." + std::to_string(path.item);
}

// A cell that logs its reuse and reports its layout.
class SampleCell : public CollectionViewCell {
public:
    static const CellClass cellClass;

    void layoutSubviews() override {
        if (onLayout) onLayout(*this);
    }
    // Logs the name the cell had so far, since cellForItem() sets the new one only after
    // dequeueCell() has returned.
    void prepareForReuse() override {
        if (log) log->push_back("reuse " + name);
    }

    std::string name;
    // Points into the page that filled the cell, so that page must live as long as the cell is
    // used. It is null until then, and nothing is logged.
    std::vector<std::string>* log = nullptr;
    std::function<void(SampleCell&)> onLayout;
};

// A page of named rows, 100 wide and 20 high, that logs all calls: "show a 0.0", "hide a 0.0".
class SamplePage : public Object, public CollectionViewDataSource, public FlowLayoutDelegate {
public:
    std::vector<std::vector<std::string>> items;
    std::vector<std::string> calls, taps;
    std::function<void(SampleCell&, IndexPath)> onDisplay;
    std::function<void(IndexPath)> onEnd;
    std::function<bool(const std::string& call, IndexPath)> onTap;  // called for each step of a tap; false refuses it
    std::function<std::optional<Size>(IndexPath)> size = [](IndexPath) { return Size{100, 20}; };
    // Has no default and is called without a check, so a test must set it before it moves rows by
    // hand.
    std::function<bool(IndexPath)> canMove;
    std::function<void()> onMove;  // called when a row moved by hand gets a target or is dropped
    std::function<void(ReusableView&, IndexPath)> onDisplaySupplementary;
    std::string moves;
    double headerHeight = 0;

    // Each letter is an item; a space begins a new section.
    void setItems(std::string_view letters) {
        // The first section exists from the start, so back() is valid: "ab c" gives two sections
        // with a, b and c, and an empty string gives one empty section.
        items = {{}};
        for (char letter : letters) {
            if (letter == ' ') {
                items.emplace_back();
            } else {
                items.back().push_back(std::string(1, letter));
            }
        }
    }

    // The calls since the last takeCalls(), in one line.
    std::string takeCalls() { return inOneLine(std::exchange(calls, {})); }
    std::string takeTaps() { return inOneLine(std::exchange(taps, {})); }
    // Joins the calls like "show a 0.0, show b 0.1"; no calls give an empty string.
    static std::string inOneLine(const std::vector<std::string>& calls) {
        std::string line;
        for (const auto& call : calls) line += (line.empty() ? "" : ", ") + call;
        return line;
    }

    int numberOfSections(CollectionView&) override { return int(items.size()); }
    int numberOfItems(CollectionView&, int section) override { return int(items[section].size()); }
    // A reused cell still has its former name, so name and log are set each time.
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        auto cell = as<SampleCell>(list.dequeueCell(SampleCell::cellClass.name, path));
        cell->log = &calls;
        cell->name = items[path.section][path.item];
        return cell;
    }
    Ref<ReusableView> viewForSupplementary(CollectionView& list, ElementKind kind, IndexPath path) override {
        return list.dequeueSupplementary(kind, ReusableView::cellClass.name, path);
    }

    bool canMoveItem(CollectionView&, IndexPath path) override { return canMove(path); }
    // The target counts after the row has been taken out: moving a in "abc" from 0.0 to 0.2 leaves
    // "bc" and then gives "bca". The name is copied first because erase() destroys it. The list
    // must already have the cell at its target, as `moves` records which name is shown there.
    void moveItem(CollectionView& list, IndexPath from, IndexPath to) override {
        std::string name = items[from.section][from.item];
        items[from.section].erase(items[from.section].begin() + from.item);
        items[to.section].insert(items[to.section].begin() + to.item, name);
        std::string cell = as<SampleCell>(list.cellForItem(to))->name;
        moves += text(from) + " to " + text(to) + ", " + cell + " at " + text(to);
        // The handler is called through a copy, so it may replace or clear `onMove` while it runs.
        // The other handlers called this way have the same freedom.
        if (auto handler = onMove) handler();
    }
    // The handler may change the items or reload the list before the proposed path is accepted.
    IndexPath targetForMove(CollectionView&, IndexPath, IndexPath proposed) override {
        if (auto handler = onMove) handler();
        return proposed;
    }

    // The call is logged before the handler runs, so calls that the handler causes come after it
    // in the log.
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        auto& sample = dynamic_cast<SampleCell&>(cell);
        calls.push_back("show " + sample.name + " " + text(path));
        if (auto handler = onDisplay) handler(sample, path);
    }
    void didEndDisplayingCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        calls.push_back("hide " + dynamic_cast<SampleCell&>(cell).name + " " + text(path));
        if (auto handler = onEnd) handler(path);
    }
    void willDisplaySupplementary(CollectionView&, ReusableView& view, ElementKind kind, IndexPath path) override {
        calls.push_back("show " + std::string(kind) + " " + text(path));
        if (auto handler = onDisplaySupplementary) handler(view, path);
    }
    void didEndDisplayingSupplementary(CollectionView&, ReusableView&, ElementKind kind, IndexPath path) override {
        calls.push_back("hide " + std::string(kind) + " " + text(path));
    }

    bool shouldHighlightItem(CollectionView&, IndexPath path) override { return allow("highlight", path); }
    bool shouldSelectItem(CollectionView&, IndexPath path) override { return allow("select", path); }
    void didSelectItem(CollectionView&, IndexPath path) override { allow("selected", path); }
    void didDeselectItem(CollectionView&, IndexPath path) override { allow("deselected", path); }
    // Without `onTap`, everything is allowed. The answer counts for "highlight" and "select" only;
    // the two did-calls ignore it.
    bool allow(const std::string& call, IndexPath path) {
        taps.push_back(call + " " + text(path));
        return !onTap || onTap(call, path);
    }

    std::optional<Size> sizeForItem(CollectionView&, FlowLayout&, IndexPath path) override { return size(path); }
    std::optional<Size> headerSize(CollectionView&, FlowLayout&, int) override { return Size{0, headerHeight}; }
};

// A SamplePage with its list, which is 100 wide and 60 high, so that three rows fit.
class ListTest : public WindowTest {
protected:
    ListTest() { startWith("abcdefgh"); }

    // Being static, this also serves tests that need a second list or page.
    static void setUp(CollectionView& list, SamplePage& page) {
        list.registerCell(SampleCell::cellClass);
        list.registerSupplementary(sectionHeader, ReusableView::cellClass);
        list.setDataSource(page);
        list.setDelegate(page);
        list.setFrame({0, 0, 100, 60});
    }

    // Replaces the list by a new one, which is not shown yet.
    void startWith(std::string_view letters) {
        // There is no list yet when the constructor calls this. The page is kept with its handlers
        // and logs; only its items are replaced.
        if (list) list->removeFromSuperview();
        page->setItems(letters);
        layout = make<FlowLayout>();
        list = make<CollectionView>(layout);
        setUp(*list, *page);
    }

    // Adds the list to the window, and drops the logged calls.
    void show() {
        // The first layout is finished before the log is cleared, so a test sees only what its own
        // changes cause.
        window->addSubview(list);
        settle();
        page->calls.clear();
    }

    // Names and paths of the shown cells.
    std::string shown() {
        std::string line;
        // Gives a line like "a0.0 b0.1", in the order of visibleCells(). Each visible cell must
        // have a path, since the result of indexPath() is dereferenced.
        for (const auto& cell : list->visibleCells())
            line += (line.empty() ? "" : " ") + as<SampleCell>(cell)->name + text(*list->indexPath(*cell));
        return line;
    }

    const Ref<SamplePage> page = make<SamplePage>();
    Ref<FlowLayout> layout;
    Ref<CollectionView> list;
};

}  // namespace ui
