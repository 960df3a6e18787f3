/*
 * Asks CollectionViewTableFlowLayout directly for frames, stacking order and content size, and
 * compares them with values worked out by hand. One Page acts as both data source and delegate: a
 * test sets its fields, and the layout reads them through the list when it is queried. A test that
 * changes them after a query has to call invalidateLayout() before the next one. Only the test
 * that pulls the page down puts the list in a window.
 */
#include "quellan/shelves/CollectionViewTableFlowLayout.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;

constexpr ui::ElementKind background = ShelfDisplayingFlowLayout::shelfBackgroundReusableViewKind;
constexpr ui::ElementKind globalHeader = CollectionViewTableFlowLayout::globalHeaderElementKind;

// Sections of items with the given heights.
struct Page : ui::Object, virtual ui::CollectionViewDataSource, virtual CollectionViewDelegateTableFlowLayout {
    int numberOfSections(ui::CollectionView&) override { return int(heights.size()); }
    int numberOfItems(ui::CollectionView&, int section) override { return int(heights[size_t(section)].size()); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override {
        return list.dequeueCell(ui::CollectionViewCell::cellClass.name, path);
    }
    Ref<ui::ReusableView> viewForSupplementary(ui::CollectionView& list, ui::ElementKind kind,
                                               ui::IndexPath path) override {
        return list.dequeueSupplementary(kind, ui::ReusableView::cellClass.name, path);
    }

    std::optional<Size> sizeForItem(ui::CollectionView&, ui::FlowLayout&, ui::IndexPath path) override {
        // With three columns and left = 15, an item is 360 / 3 - 17 = 103 wide. A single column
        // takes the full 375 and ignores left.
        return Size{columns > 1 ? (375 - left) / columns - 17 : 375, heights[size_t(path.section)][size_t(path.item)]};
    }
    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView&, ui::FlowLayout&, int) override {
        return ui::EdgeInsets{0, left, 0, 0};
    }
    bool shouldProvideBackground(ui::CollectionView&, ui::FlowLayout&, int section) override { return section == 0; }
    ui::EdgeInsets insetForBackground(ui::CollectionView&, ui::FlowLayout&, int) override { return {8, 0, 12, 0}; }
    bool shouldLayoutManageMultiColumn(ui::CollectionView&, ui::FlowLayout&, int) override { return true; }
    // This is the sum of the gaps in a line: three columns have two gaps of 8.5 each.
    double totalMultiColumnMargin(ui::CollectionView&, ui::FlowLayout&, int) override { return 17; }
    int multiColumnCount(ui::CollectionView&, ui::FlowLayout&, int) override { return columns; }
    double heightForGlobalHeaderView(ui::CollectionView&, ui::FlowLayout&) override { return headerHeight; }

    std::vector<std::vector<double>> heights;
    int columns = 1;
    double left = 0, headerHeight = 0;
};

class ShelfLayoutTest : public ui::WindowTest {
protected:
    ShelfLayoutTest() {
        list->registerCell(ui::CollectionViewCell::cellClass);
        list->registerSupplementary(globalHeader, ui::ReusableView::cellClass);
        list->setDataSource(page);
        list->setDelegate(page);
        list->setFrame({0, 0, 375, 600});
    }

    // Returns the frames in the order in which the layout lists them, which the comparisons with
    // whole vectors depend on. An empty kind selects the items.
    std::vector<Rect> frames(const Rect& rect, ui::ElementKind kind) {
        std::vector<Rect> frames;
        auto elements = layout->layoutAttributesForElements(rect);
        for (const auto& element : *elements) {
            if (element.kind == kind) frames.push_back(element.frame);
        }
        return frames;
    }

    const Ref<Page> page = make<Page>();
    const Ref<CollectionViewTableFlowLayout> layout = make<CollectionViewTableFlowLayout>();
    const Ref<ui::CollectionView> list = make<ui::CollectionView>(layout);
};

TEST_F(ShelfLayoutTest, ColumnsFormAGrid) {
    page->heights = {{30}, {40, 60, 50, 20, 20}};
    page->columns = 3;
    page->left = 15;
    page->headerHeight = 100;
    // Items begin at 15, 126.5 and 238. When mirrored, the first one ends at the right edge, so
    // they begin at 272, 160.5 and 49; the left inset of 15 isn't moved to the other side.
    double width = 360 / 3.0 - 17, step = width + 8.5;
    for (bool isMirrored : {false, true}) {
        list->setLayoutDirectionOverride(isMirrored ? ui::LayoutDirection::rightToLeft
                                                    : ui::LayoutDirection::leftToRight);
        layout->invalidateLayout();
        for (int item = 0; item < 5; ++item) {
            Rect frame = layout->layoutAttributesForItem({1, item})->frame;
            double fromStart = item % 3 * step;
            EXPECT_DOUBLE_EQ(frame.x, isMirrored ? 375 - fromStart - width : 15 + fromStart);
            // The header of 100 and the first section of 30 put the first line at 130. Its highest
            // item, 60, puts the second line at 190, although the items beside it are less high.
            EXPECT_EQ(frame.y, item < 3 ? 130 : 190);
            EXPECT_EQ(frame.size(), Size(width, page->heights[1][size_t(item)]));
            EXPECT_EQ(frames(frame.inset(5, 5), {}), std::vector{frame}) << "also found by its area";
        }
    }
    EXPECT_EQ(layout->collectionViewContentSize().height, 100 + 30 + 60 + 20);
}

TEST_F(ShelfLayoutTest, BackgroundIsBehindEachItem) {
    page->heights = {{50, 50}, {50}};
    // Each background is 8 + 50 + 12 = 70 high and starts 8 above its item, so it may begin above
    // the content and overlap its neighbor: the first ends at 62, the second begins at 42.
    EXPECT_EQ(frames({0, 0, 375, 600}, background), (std::vector<Rect>{{0, -8, 375, 70}, {0, 42, 375, 70}}));
    // The second item ends at 100, but its background reaches 112, so a query from 105 must still
    // find it.
    EXPECT_EQ(frames({0, 105, 375, 600}, background).size(), 1U) << "visible longer than its item";
    auto ground = layout->layoutAttributesForDecorationView(background, {0, 1});
    EXPECT_EQ(ground->frame, Rect(0, 42, 375, 70));
    EXPECT_LT(ground->zIndex, layout->layoutAttributesForItem({0, 1})->zIndex);
}

TEST_F(ShelfLayoutTest, GlobalHeaderIsAboveAllSections) {
    page->heights = {{50}, {50}};
    page->headerHeight = 44;
    EXPECT_EQ(layout->collectionViewContentSize(), Size(375, 144));
    EXPECT_EQ(layout->layoutAttributesForItem({0, 0})->frame, Rect(0, 44, 375, 50));
    EXPECT_EQ(frames({0, 0, 375, 20}, globalHeader), std::vector<Rect>(1, {0, 0, 375, 44}));
    EXPECT_EQ(frames({0, 0, 375, 20}, {}).size(), 0U);
    EXPECT_EQ(frames({0, 60, 375, 20}, globalHeader).size(), 0U);

    page->headerHeight = 0;
    layout->invalidateLayout();
    EXPECT_EQ(layout->collectionViewContentSize().height, 100);
    EXPECT_EQ(frames({0, 0, 375, 600}, globalHeader).size(), 0U);
}

// The content inset makes space for a bar at the top of the page, so the list's offset is -64 at rest.
TEST_F(ShelfLayoutTest, HeaderStaysInPlaceWhileThePageIsPulledDown) {
    page->heights = {std::vector<double>(40, 50)};
    page->headerHeight = 44;
    layout->setGlobalHeaderAvoidsOverscroll(true);
    list->setContentInset({64, 0, 0, 0});
    window->addSubview(list);
    settle();
    int preparations = 0;
    // Registered after the first layout, so that it would notice a preparation caused by
    // scrolling. Moving the header has to work without one.
    layout->observeNextPreparation([&] { ++preparations; });
    auto headerTop = [&](double offset) {
        list->setContentOffset({0, offset});
        settle();
        return layout->layoutAttributesForSupplementaryView(globalHeader, layout->globalHeaderPath)->frame.y;
    };
    EXPECT_EQ(headerTop(-64), 0);
    // At 36 points beyond the rest position of -64, the header moves by -36 and so stays 64 below
    // the top edge of the list.
    EXPECT_EQ(headerTop(-100), -36);
    EXPECT_EQ(headerTop(-64), 0);
    EXPECT_EQ(headerTop(-30), 0);
    EXPECT_EQ(headerTop(500), 0);
    EXPECT_EQ(preparations, 0);
    EXPECT_EQ(layout->layoutAttributesForItem({0, 0})->frame.y, 44);
}

TEST_F(ShelfLayoutTest, ObserverIsCalledOnceAfterPreparation) {
    // The sections cover 0 to 700, 700 to 750 and 750 to 1450. In a list 600 high, offset 0 shows
    // only the first, while offset 650 shows the range up to 1250 and thus all three.
    page->heights = {{700}, {50}, {700}};
    std::vector<std::set<int>> told;
    auto tell = [&] { told.push_back(layout->visibleSections()); };
    layout->observeNextPreparation([&] { ADD_FAILURE() << "this observer has been replaced"; });
    layout->observeNextPreparation([&] {
        tell();
        layout->observeNextPreparation(tell);
    });
    layout->collectionViewContentSize();
    layout->invalidateLayout();
    layout->collectionViewContentSize();
    EXPECT_EQ(told, std::vector<std::set<int>>{{0}});
    list->setContentOffset({0, 650});
    EXPECT_EQ(layout->visibleSections(), (std::set<int>{0, 1, 2}));
}

}  // namespace
}  // namespace quellan
