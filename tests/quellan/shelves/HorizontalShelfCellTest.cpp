/*
 * Checks a vertical page of horizontal shelves, where both the shelf rows and the item cells
 * inside them are recycled. The page forwards its display events to the shelf data source, which
 * fills a row when it appears and is told when it goes. Item cells report their own appearing and
 * leaving to the page, whose two sets show what is on screen and how many cells were ever used.
 * Titles such as "b6" tell which shelf and item a cell really shows, so a cell or scroll position
 * left over from another shelf is noticed.
 */
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"

#include <cmath>
#include <set>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Lockup.h"
#include "kit/presenters/ShelfPresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/lists/FlowLayout.h"
#include "platform/text/Label.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/shelves/ShelfDataSource.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

constexpr auto type = ShelfContentType::largeLockup;

// Shelves named by letters, with items "a0", "a1", …
struct Shelves : ui::Object, virtual ShelfPresenter {
    explicit Shelves(const std::string& letters) {
        for (char letter : letters) add(letter, sections.size());
    }
    // Inserts a new shelf of 20 items before the given section; a section equal to the current
    // count appends it. The list is not told, so the caller has to reload it or insert the
    // section.
    void add(char letter, size_t section) {
        auto shelf = make<Shelf>(type);
        shelf->title = std::string(1, letter);
        shelf->isHorizontal = true;
        for (int index = 0; index < 20; ++index) {
            auto lockup = make<Lockup>();
            lockup->title = letter + std::to_string(index);
            shelf->items.push_back(lockup);
        }
        sections.insert(sections.begin() + long(section), shelf);
    }

    void viewDidLoad() override {}
    void reload(bool) override {}
    int sectionCount() const override { return int(sections.size()); }
    Ref<Shelf> shelf(int section) const override { return sections.at(size_t(section)); }
    void didSelectItem(ui::IndexPath) override {}
    void didSelectSeeAll(int) override {}

    std::vector<Ref<Shelf>> sections;
};

// A page that shows each shelf as one row.
struct Page : ui::Object,
              ui::CollectionViewDataSource,
              virtual ui::FlowLayoutDelegate,
              virtual HorizontalShelfCollectionViewCellDelegate {
    int numberOfSections(ui::CollectionView&) override { return presenter->sectionCount(); }
    // A shelf is a section with a single item, so the section of a path picks the shelf and the
    // item is 0.
    int numberOfItems(ui::CollectionView&, int) override { return 1; }
    std::optional<ui::Size> sizeForItem(ui::CollectionView&, ui::FlowLayout&, ui::IndexPath) override {
        return ui::Size{375, 220};
    }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override {
        return list.dequeueCell(HorizontalShelfCollectionViewCell::reuseIdentifier(type), path);
    }
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override {
        // Set before the shelf is filled, so that the items that appear while it is filled are
        // reported to this page.
        dynamic_cast<HorizontalShelfCollectionViewCell&>(cell).setDelegate(*this);
        shelves->willDisplay(cell, path, *loader, *traits, list);
    }
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override {
        shelves->didEndDisplaying(cell, path, *loader, list);
    }
    void willDisplayShelfItem(HorizontalShelfCollectionViewCell&, ui::CollectionViewCell& item, int) override {
        // An insertion succeeds only if the item is not on screen already, and the erase below
        // only if it is. Together they require that appearing and leaving come in pairs.
        EXPECT_TRUE(displayed.insert(&item).second);
        // Nothing is ever taken out of this set, so it grows only when a cell not seen before is
        // displayed.
        everMade.insert(&item);
    }
    void didEndDisplayingShelfItem(HorizontalShelfCollectionViewCell&, ui::CollectionViewCell& item, int) override {
        EXPECT_TRUE(displayed.erase(&item));
    }

    Ref<Shelves> presenter = make<Shelves>("abcdefghijkl");
    Ref<ShelfDataSource> shelves = make<ShelfDataSource>(presenter);
    Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration());
    Ref<SnapshotPageTraitEnvironment> traits = make<SnapshotPageTraitEnvironment>(
        ui::Size{375, 667}, ui::DirectionalEdgeInsets(), ui::Device::current().traitsOfWindow(375));
    std::set<ui::View*> displayed, everMade;
};

struct HorizontalShelfCellTest : ui::WindowTest {
    HorizontalShelfCellTest() {
        list->registerCell(HorizontalShelfCollectionViewCell::cellClass,
                           HorizontalShelfCollectionViewCell::reuseIdentifier(type));
        list->setDataSource(page);
        list->setDelegate(page);
        list->setFrame({0, 0, 375, 667});
        window->addSubview(list);
        settle();
    }

    // Works only for a section that is on screen, as the list has no cell for others. The view may
    // be recycled for another shelf when the page scrolls, so ask again instead of keeping the
    // reference.
    HorizontalShelfView& row(int section) const {
        return *ui::as<HorizontalShelfCollectionViewCell>(list->cellForItem({section, 0}))->shelfView();
    }
    // The item has to be in view in its shelf, too.
    std::string title(int section, int item) const {
        return *ui::as<LargeLockupCollectionViewCell>(row(section).viewForItem(item))->titleLabel().text();
    }

    const Ref<Page> page = make<Page>();
    const Ref<ui::CollectionView> list = make<ui::CollectionView>(make<ui::FlowLayout>());
};

TEST_F(HorizontalShelfCellTest, ScrollingThePageRecyclesShelvesAndItems) {
    row(0).setContentOffset({900, 0});
    settle();
    size_t made = 0;
    for (double y = 0; y <= list->offsetRange().maxY(); y += 40) {
        list->setContentOffset({0, y});
        settle();
        for (const auto& cell : list->visibleCells()) {
            int section = list->indexPath(*cell)->section;
            // Only the first shelf was scrolled, so it has to show item 6 and the others item 0,
            // whichever recycled row they use.
            EXPECT_EQ(title(section, section == 0 ? 6 : 0),
                      char('a' + section) + std::string(section == 0 ? "6" : "0"));
        }
        // By this offset enough cells have to exist for the rest of the way. The steps of 40 hit
        // 400 exactly, and the count must not grow after that.
        if (y == 400) made = page->everMade.size();
    }
    EXPECT_EQ(page->everMade.size(), made);
    // At the end of the page this allows four rows of five items, out of 12 * 20 = 240 items in
    // all.
    EXPECT_LE(page->displayed.size(), 4 * 5U) << "rows off screen display nothing";

    // Ending the display of the page also has to end that of the items nested in its rows.
    list->removeFromSuperview();
    list->endDisplay();
    EXPECT_TRUE(page->displayed.empty());
}

TEST_F(HorizontalShelfCellTest, ScrollPositionIsRestoredUnlessTheShelfWasReplaced) {
    auto scrollAwayAndBack = [this] {
        // Goes to the bottom and back, which takes the first rows off screen and gives their cells
        // to other shelves.
        for (double y : {list->offsetRange().maxY(), 0.0}) {
            list->setContentOffset({0, y});
            settle();
        }
    };
    for (int section : {0, 1}) row(section).setContentOffset({900, 0});
    settle();
    scrollAwayAndBack();
    for (int section : {0, 1, 2}) EXPECT_EQ(row(section).contentOffset().x, section < 2 ? 900 : 0) << section;
    EXPECT_EQ(title(1, 6), "b6");

    drag({300, 100}, {200, 100});  // still decelerating when the page is scrolled
    EXPECT_TRUE(row(0).isDecelerating());
    // The distance between two neighbouring items is the width of a column with its gap. It is
    // measured while both are still in view.
    double pitch = row(0).viewForItem(6)->frame().x - row(0).viewForItem(5)->frame().x;
    scrollAwayAndBack();
    // The drag of 100 began at 900, so the saved position lies at 1000 or beyond. It also has to
    // be a whole number of columns, not the point the shelf happened to pass when its row went off
    // screen.
    EXPECT_GE(row(0).contentOffset().x, 1000);
    EXPECT_EQ(std::remainder(row(0).contentOffset().x, pitch), 0) << "at the start of a column";

    // Replaces shelves, first while they are visible, then while they are off screen.
    auto refresh = [this](std::string letters) {
        // Builds every shelf anew, including those whose letter stays the same. A position that
        // survives is therefore kept by what the shelf contains and not by the identity of the
        // object.
        page->presenter->sections = make<Shelves>(letters)->sections;
        list->reloadData();
        settle();
    };
    refresh("xbcdefghijkl");
    EXPECT_EQ(row(0).contentOffset().x, 0);
    EXPECT_EQ(row(1).contentOffset().x, 900);
    list->setContentOffset({0, list->offsetRange().maxY()});
    settle();
    // "b" becomes "y" while its row is off screen, so the saved 900 has to be dropped when the row
    // comes back, not during the reload.
    refresh("xycdefghijkl");
    scrollAwayAndBack();
    EXPECT_EQ(row(1).contentOffset().x, 0);
    EXPECT_EQ(title(1, 0), "y0");
}

TEST_F(HorizontalShelfCellTest, ShelfKeepsItsScrollPositionInReloadsAndInsertions) {
    row(1).setContentOffset({900, 0});
    settle();
    list->reloadData();
    settle();
    EXPECT_EQ(row(1).contentOffset().x, 900);
    EXPECT_EQ(title(1, 6), "b6");

    // The presenter gets the shelf first, so that the number of sections is right when the list
    // inserts its own.
    page->presenter->add('x', 0);
    list->insertSections({0});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(title(0, 0), "x0");
    // Shelf "b" has moved from section 1 to 2, and its position has to move with it.
    EXPECT_EQ(row(2).contentOffset().x, 900);
    // Scrolls further after the move: new items have to come from "b" at its new section, not from
    // the shelf now at the old one.
    row(2).setContentOffset({1800, 0});
    settle();
    EXPECT_EQ(title(2, 11), "b11");
}

}  // namespace
}  // namespace quellan
