/*
 * Runs random batches of deletions, insertions, moves and reloads through a list and checks it
 * against the items of its page. start() builds a list with 20 items, update() derives the page's
 * next items and reports each difference to the list, and expectItemsInPlace() works out the whole
 * layout by itself to compare cells, backgrounds and content size. An item's name is a number that
 * also gives its height and the tag of its background, so a view left with the wrong item is
 * noticed.
 */
#include <random>

#include "platform/layers/Animation.h"
#include "tests/lists/SampleList.h"

namespace ui {
namespace {

// Has a background for every item.
class BackgroundLayout : public FlowLayout {
public:
    BackgroundLayout() { registerDecoration("background", ReusableView::cellClass); }

    // A background keeps the frame and path of its cell's attributes; only category and kind
    // change. The loop runs over a copy because push_back() may move the storage of the vector it
    // extends.
    std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect) override {
        auto elements = FlowLayout::layoutAttributesForElements(rect);
        for (LayoutAttributes element : std::vector(*elements)) {
            if (element.category != ElementCategory::cell) continue;
            element.category = ElementCategory::decoration;
            element.kind = "background";
            elements->push_back(element);
        }
        return elements;
    }
};

// Makes random changes of all kinds at once. After each batch, the list must show the items of the page.
class RandomUpdatesTest : public ListTest {
protected:
    // Gives 0 to count - 1, so count must be above 0. For a given seed, the remainder is the same
    // with each standard library, unlike the results of std::uniform_int_distribution.
    int upTo(int count) { return int(random_() % unsigned(count)); }
    bool isOneIn(int count) { return upTo(count) == 0; }
    // The counter runs on when start() makes another list, so no name comes twice within a test.
    std::string newItem() { return std::to_string(items_++); }
    // The remainder is taken before the 5 is added: item 6 gives 42 % 40 = 2 and a height of 7.
    // Heights lie between 5 and 44.
    static double height(const std::string& item) { return 5 + std::stoi(item) * 7 % 40; }

    std::vector<std::string>& anySection(std::vector<std::vector<std::string>>& sections) {
        return sections[upTo(int(sections.size()))];
    }
    static void insert(std::vector<std::string>& section, int position, const std::string& item) {
        section.insert(section.begin() + position, item);
    }

    // Deletions, reloads and the starts of moves are paths before the batch; insertions and the
    // ends of moves are paths after it. A reloaded item gets a new name in its old place, so a
    // cell that was not filled again shows the wrong one.
    void update() {
        const auto before = page->items;
        std::vector<std::vector<std::string>> after;
        std::map<std::string, IndexPath> moved;
        std::set<std::string> inserted;
        std::set<int> deletedSections;
        std::vector<IndexPath> deleted, reloaded;
        for (int section = 0; section < int(before.size()); ++section) {
            // The first section stays, so that anySection() finds at least one in `after`. Items
            // of a deleted section are not reported one by one.
            if (section > 0 && isOneIn(6)) {
                deletedSections.insert(section);
                continue;
            }
            after.emplace_back();
            for (int item = 0; item < int(before[section].size()); ++item) {
                const std::string& name = before[section][item];
                int fate = upTo(10);
                if (fate == 0) deleted.push_back({section, item});
                if (fate == 1) moved[name] = {section, item};
                if (fate == 2) reloaded.push_back({section, item});
                if (fate > 1) after.back().push_back(fate == 2 ? newItem() : name);
            }
        }
        for (int count = upTo(4); count > 0; --count) inserted.insert(newItem());
        auto added = inserted;
        for (const auto& [name, from] : moved) added.insert(name);
        // Paths are not noted here, because each insertion shifts the items behind it. They are
        // read from the finished `after` in the batch below.
        for (const auto& name : added) {
            auto& section = anySection(after);
            insert(section, upTo(int(section.size()) + 1), name);
        }
        std::optional<int> insertedSection;
        if (isOneIn(3)) {
            // The names in the new section are missing from `inserted`, so its two items are
            // reported only by their section.
            insertedSection = upTo(int(after.size()) + 1);
            after.insert(after.begin() + *insertedSection, {newItem(), newItem()});
        }

        list->performBatchUpdates([&] {
            page->items = after;
            list->deleteSections(deletedSections);
            list->deleteItems(deleted);
            list->reloadItems(reloaded);
            if (insertedSection) list->insertSections({*insertedSection});
            for (int section = 0; section < int(after.size()); ++section) {
                for (int item = 0; item < int(after[section].size()); ++item) {
                    const std::string& name = after[section][item];
                    if (inserted.contains(name)) list->insertItems({{section, item}});
                    if (moved.contains(name)) list->moveItem(moved[name], {section, item});
                }
            }
        });
    }

    // Whether the list has a background with the item's tag and frame.
    bool hasBackground(const std::string& name, const Rect& frame) const {
        // The tag is set when a background is displayed, so a view that now belongs to another
        // item fails here even if its frame fits.
        return std::ranges::any_of(list->subviews(), [&](const auto& view) {
            return !as<SampleCell>(view) && view->tag() == std::stoi(name) && view->frame() == frame;
        });
    }

    // A row begins at the lowest edge so far, and its cells share that top. In two columns,
    // heights of 12, 30 and 7 give tops of 0, 0 and 30 and a content height of 37. A cell must
    // exist exactly for those frames that meet the visible bounds.
    void expectItemsInPlace() {
        double y = 0, bottom = 0;
        for (int section = 0; section < int(page->items.size()); ++section) {
            for (int item = 0; item < int(page->items[section].size()); ++item) {
                const std::string& name = page->items[section][item];
                int column = item % columns_;
                if (column == 0) y = bottom;
                Rect frame{column * width(), y, width(), height(name)};
                bottom = std::max(bottom, frame.maxY());
                auto cell = as<SampleCell>(list->cellForItem({section, item}));
                ASSERT_EQ(cell != nullptr, frame.intersects(list->bounds())) << text({section, item});
                if (!cell) continue;
                ASSERT_EQ(cell->name, name) << text({section, item});
                ASSERT_EQ(cell->frame(), frame) << text({section, item});
                ASSERT_EQ(cell->alpha(), 1) << text({section, item});
                ASSERT_TRUE(hasBackground(name, frame)) << text({section, item});
            }
            y = bottom;
        }
        ASSERT_EQ(list->contentSize().height, bottom);
    }

    double width() const { return 100.0 / columns_; }

    // The page outlives its lists, so handlers set on it remain. The column count must be set
    // before the list is shown, since width() divides by it, and the tag handler before the first
    // backgrounds appear.
    void start(unsigned seed, int columns = 1) {
        random_.seed(seed);
        columns_ = columns;
        startWith("");
        list->setCollectionViewLayout(make<BackgroundLayout>());
        page->onDisplaySupplementary = [this](ReusableView& background, IndexPath path) {
            background.setTag(std::stoi(page->items[path.section][path.item]));
        };
        page->items = {{}, {}, {}};
        for (int count = 20; count > 0; --count) anySection(page->items).push_back(newItem());
        page->size = [this](IndexPath path) { return Size{width(), height(page->items[path.section][path.item])}; };
        show();
    }

private:
    std::mt19937 random_;
    int items_ = 0;
    int columns_ = 1;
};

TEST_F(RandomUpdatesTest, TheListShowsTheItemsOfItsPage) {
    for (unsigned seed = 0; seed < 40; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        start(seed);
        for (int step = 0; step < 25; ++step) {
            if (isOneIn(3)) list->setContentOffset({0, double(upTo(int(list->contentSize().height) + 1))});
            isOneIn(3) ? withoutAnimation([&] { update(); }) : update();
            if (isOneIn(2)) MainQueue::runFor(0.1);  // the next update comes during the animation
            settle();
            // A failed ASSERT only leaves the helper; this macro ends the test, too, at the first
            // wrong step.
            ASSERT_NO_FATAL_FAILURE(expectItemsInPlace()) << "step " << step;
        }
    }
}

// Moves rows by hand while the page changes its items, and reloads and lays out the list.
TEST_F(RandomUpdatesTest, RowsMovedByHandAreMovedInThePagesData) {
    page->canMove = [](IndexPath) { return true; };
    for (unsigned seed = 0; seed < 40; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        // The handler of the previous round is dropped, so that start() builds the next list
        // without it.
        page->onMove = {};
        start(seed, 1 + int(seed % 2));
        // This runs inside the page's answers to the list, when a target is asked for and when a
        // row is dropped, so the list must cope with a reload or a batch in the middle of a move.
        page->onMove = [&] {
            if (isOneIn(3)) list->layoutIfNeeded();
            if (isOneIn(10)) list->reloadData();
            if (isOneIn(10)) update();
        };
        for (int step = 0; step < 15; ++step) {
            auto rows = list->indexPathsForVisibleItems();
            if (rows.empty() || !list->beginMovement(rows[upTo(int(rows.size()))])) continue;
            // Makes one to six moves, each to a point in the visible 100 by 60 points.
            for (int moves = upTo(6); moves >= 0; --moves) {
                list->updateMovement(list->contentOffset() + Point(upTo(100), upTo(60)));
                if (isOneIn(3)) MainQueue::runFor(0.1);
                if (isOneIn(20)) update();
            }
            isOneIn(5) ? list->cancelMovement() : list->endMovement();
            settle();
            ASSERT_NO_FATAL_FAILURE(expectItemsInPlace()) << "step " << step;
        }
    }
}

}  // namespace
}  // namespace ui
