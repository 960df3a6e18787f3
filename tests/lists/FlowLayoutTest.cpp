/*
 * Checks where the flow layout puts items, headers and insets, and when it recomputes them.
 * Several tests set the items and sizes, ask for all elements and compare them as one text. Later
 * tests record what an invalidation causes: which sizes are requested again, and whether prepare()
 * runs. For the latter a subclass logs its calls and keeps a banner at the list's offset.
 */
#include <sstream>

#include "tests/lists/SampleList.h"

namespace ui {
namespace {

class FlowLayoutTest : public ListTest {
protected:
    // All elements from left to right and top to bottom: "x,y width×height".
    std::string frames() {
        std::ostringstream text;
        Rect everything(-1000, -1000, 10000, 10000);
        auto elements = layout->layoutAttributesForElements(everything);
        for (const auto& element : *elements) {
            const Rect& frame = element.frame;
            if (text.tellp() > 0) text << ", ";
            if (element.category != ElementCategory::cell) text << element.kind << " ";
            text << frame.x << "," << frame.y << " " << frame.width << "×" << frame.height;
        }
        return text.str();
    }
};

TEST_F(FlowLayoutTest, ItemsAreArrangedInLines) {
    struct Case {
        const char* name;
        double width;
        std::vector<Size> sizes;
        const char* frames;
        // The defaults let a table entry stop after its expected frames when the rest doesn't
        // matter.
        double spacing = 0, lineSpacing = 0;
        EdgeInsets inset;
        int most = 0;
        ScrollDirection direction = ScrollDirection::vertical;
    };
    const double third = 100 / 3.0;
    const Case cases[] = {
        {"two with a gap fill the line",
         100,
         {{47.5, 10}, {47.5, 10}, {47.5, 10}},
         "0,0 47.5×10, 52.5,0 47.5×10, 0,10 47.5×10",
         5},
        {"widths that exceed the line by a rounding error",
         99.995,
         {{third, 10}, {third, 10}, {third, 10}},
         "0,0 33.3333×10, 33.3333,0 33.3333×10, 66.6667,0 33.3333×10"},
        {"free width is distributed, also in an incomplete last line",
         100,
         {{30, 10}, {30, 10}, {30, 10}, {30, 10}, {30, 10}},
         "0,0 30×10, 35,0 30×10, 70,0 30×10, 0,10 30×10, 35,10 30×10"},
        {"a single item is at the start of its line, and lines are as high as their highest item",
         100,
         {{60, 10}, {30, 25}, {120, 10}, {60, 10}},
         "0,0 60×10, 70,0 30×25, 0,32 120×10, 0,49 60×10",
         0,
         7},
        {"insets", 100, {{40, 10}, {40, 10}}, "15,8 40×10, 55,8 40×10", 0, 0, {8, 15, 4, 5}},
        {"one item per line", 100, {{20, 10}, {20, 10}}, "0,0 20×10, 0,10 20×10", 0, 0, {}, 1},
        {"before the list has a width", 0, {{-10, 10}, {-10, -5}, {20, 10}}, "0,10 20×10"},
        {"horizontal",
         100,
         {{10, 20}, {10, 20}, {30, 20}, {10, 20}},
         "2,1 10×20, 2,40 10×20, 19,1 30×20, 19,40 10×20",
         5,
         7,
         {1, 2, 0, 3},
         0,
         ScrollDirection::horizontal},
        {"one per column",
         100,
         {{10, 20}, {30, 60}},
         "0,0 10×20, 15,0 30×60",
         0,
         5,
         {},
         1,
         ScrollDirection::horizontal},
    };
    for (const auto& [name, width, sizes, frames, spacing, lineSpacing, inset, most, direction] : cases) {
        SCOPED_TRACE(name);
        startWith(std::string(sizes.size(), 'a'));
        page->size = [&](IndexPath path) { return sizes[path.item]; };
        list->setFrame({0, 0, width, 60});
        layout->setMinimumInteritemSpacing(spacing);
        layout->setMinimumLineSpacing(lineSpacing);
        layout->setSectionInset(inset);
        layout->setMaximumItemsPerLine(most);
        layout->setScrollDirection(direction);
        // The structured binding `frames` hides the method of that name, hence `this->`.
        EXPECT_EQ(this->frames(), frames);
    }
}

TEST_F(FlowLayoutTest, LinesAreFilledInReadingDirection) {
    startWith("abc");
    list->setLayoutDirectionOverride(LayoutDirection::rightToLeft);
    page->size = [](IndexPath) { return Size{40, 10}; };
    layout->setSectionInset({0, 5, 0, 15});
    // The insets keep their sides: 5 on the left and 15 on the right leave 5 to 85. The first item
    // ends at 85 and so starts at 45, the second is at 5, and the third begins a new line at the
    // right.
    EXPECT_EQ(frames(), "45,0 40×10, 5,0 40×10, 45,10 40×10");
}

TEST_F(FlowLayoutTest, HorizontalListsScrollInReadingDirection) {
    startWith("abcdef");
    page->size = [](IndexPath) { return Size{40, 100}; };
    layout->setScrollDirection(ScrollDirection::horizontal);
    show();
    auto leftEdge = [&](int item) { return convertRect({0, 0, 5, 5}, list->cellForItem({0, item}).get(), nullptr).x; };
    for (auto direction : {LayoutDirection::rightToLeft, LayoutDirection::leftToRight}) {
        list->setLayoutDirectionOverride(direction);
        settle();
        bool isMirrored = direction == LayoutDirection::rightToLeft;
        // The list is 100 wide: mirrored, the first item touches the right edge at 100 - 40 = 60
        // and the second is at 20.
        EXPECT_EQ(leftEdge(0), isMirrored ? 60 : 0);
        EXPECT_EQ(leftEdge(1), isMirrored ? 20 : 40);
    }
}

TEST_F(FlowLayoutTest, AnEmptySectionKeepsItsHeaderAndInsets) {
    startWith("a  b");
    page->headerHeight = 7;
    layout->setSectionInset({2, 0, 3, 0});
    // The first section takes 7 + 2 + 20 + 3 = 32. The empty one takes 7 + 2 + 3 = 12, so the
    // third begins at 44 and ends at 76.
    EXPECT_EQ(frames(),
              "sectionHeader 0,0 100×7, 0,9 100×20, sectionHeader 0,32 100×7, sectionHeader 0,44 100×7, "
              "0,53 100×20");
    EXPECT_EQ(list->contentSize(), Size(100, 76));
    EXPECT_EQ(layout->layoutAttributesForSupplementaryView(sectionHeader, {1, 0})->frame, Rect(0, 32, 100, 7));
    EXPECT_EQ(layout->layoutAttributesForSupplementaryView(sectionFooter, {1, 0}), std::nullopt);
    EXPECT_EQ(layout->layoutAttributesForItem({1, 0}), std::nullopt);
}

// For pages that return their content's height before they are shown, and for rows as high as the lists inside them.
TEST_F(FlowLayoutTest, TheContentSizeIsKnownBeforeTheListIsShown) {
    EXPECT_EQ(list->contentSize(), Size(100, 160));
    page->setItems("abc");
    list->reloadData();
    EXPECT_EQ(list->contentSize(), Size(100, 60));
    // Two items of 100 fit in 230, so three items need two lines of 20.
    list->setFrame({0, 0, 230, 60});
    EXPECT_EQ(list->contentSize(), Size(230, 40));
    list->performBatchUpdates([&] {
        page->setItems("abcd");
        // The size can be asked for halfway through the update, before and after the insertion.
        // Two lines hold three items as well as four, so it stays 40.
        EXPECT_EQ(list->contentSize(), Size(230, 40));
        list->insertItems({{0, 3}});
        EXPECT_EQ(list->contentSize(), Size(230, 40));
    });
    EXPECT_EQ(list->contentSize(), Size(230, 40));
    page->size = [](IndexPath) { return Size{230, 10}; };
    layout->invalidateLayout();
    // Each item now fills a line of its own: 4 * 10 = 40.
    EXPECT_EQ(list->contentSize(), Size(230, 40));
    EXPECT_EQ(page->takeCalls(), "");
}

TEST_F(FlowLayoutTest, OnlyOutdatedSizesAreRequested) {
    std::string requested;
    double height = 20;
    page->size = [&](IndexPath path) {
        requested += text(path) + " ";
        layout->setMinimumLineSpacing(path.item);  // must not invalidate the layout
        return Size(100, height);
    };
    // Returns and empties the text, so each check sees the requests since the last.
    auto takeRequested = [&] { return std::exchange(requested, {}); };
    startWith("abc");
    show();
    EXPECT_EQ(takeRequested(), "0.0 0.1 0.2 ");
    list->setContentOffset({0, 10});
    settle();
    EXPECT_EQ(takeRequested(), "");
    height = 30;
    // Item 7 does not exist and is ignored. The height 70 is 20 + 30 + 20, without the line
    // spacing that the size callback sets.
    layout->invalidateLayoutWithContext({.items = {{0, 1}, {0, 7}}});
    EXPECT_EQ(list->contentSize().height, 70);
    EXPECT_EQ(takeRequested(), "0.1 ");
    settle();
    EXPECT_EQ(list->cellForItem({0, 2})->frame().y, 50);
    // The full invalidation that follows covers the partial one: each size is requested once, not
    // item 1 twice.
    layout->invalidateLayoutWithContext({.items = {{0, 1}}});
    layout->invalidateLayout();
    settle();
    EXPECT_EQ(takeRequested(), "0.0 0.1 0.2 ");
    list->setFrame({0, 0, 100, 50});
    settle();
    EXPECT_EQ(takeRequested(), "0.0 0.1 0.2 ");
}

// Has a banner that stays at the top edge of the list.
class StickyLayout : public FlowLayout {
public:
    static constexpr ElementKind banner = "banner";

    void prepare() override {
        FlowLayout::prepare();
        calls.push_back("prepare");
        place();
    }
    std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect) override {
        auto elements = FlowLayout::layoutAttributesForElements(rect);
        elements->push_back(*layoutAttributesForSupplementaryView(banner, IndexPath::single(0)));
        return elements;
    }
    std::optional<LayoutAttributes> layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path) override {
        return LayoutAttributes{
            .category = ElementCategory::supplementary, .kind = kind, .indexPath = path, .frame = {0, y, 100, 5}};
    }
    bool shouldInvalidateLayout(const Rect& newBounds) override {
        // Called while the list still has its old bounds, so a scroll from 0 to 15 logs 0 here and
        // 15 in invalidateLayoutWithContext.
        calls.push_back("should invalidate at " + std::to_string(int(collectionView()->bounds().y)));
        return true;
    }
    InvalidationContext invalidationContext(const Rect& newBounds) override {
        InvalidationContext context = FlowLayout::invalidationContext(newBounds);
        // The banner is named as outdated, so that invalidateLayoutWithContext recognizes the
        // context and moves the banner without prepare().
        context.supplementary[banner] = {IndexPath::single(0)};
        return context;
    }
    void invalidateLayoutWithContext(const InvalidationContext& context) override {
        FlowLayout::invalidateLayoutWithContext(context);
        if (!context.supplementary.contains(banner)) return;
        calls.push_back("invalidate at " + std::to_string(int(collectionView()->bounds().y)));
        place();
    }

    std::vector<std::string> calls;
    double y = 0;

private:
    void place() { y = collectionView()->bounds().y; }
};

TEST_F(FlowLayoutTest, AHeaderCanFollowTheOffsetWithoutAPreparation) {
    auto sticky = make<StickyLayout>();
    list->setCollectionViewLayout(sticky);
    list->registerSupplementary(StickyLayout::banner, ReusableView::cellClass);
    show();
    Ref<ReusableView> header = list->supplementaryView(StickyLayout::banner, IndexPath::single(0));
    EXPECT_EQ(header->frame(), Rect(0, 0, 100, 5));
    EXPECT_EQ(list->subviews().back(), header);
    sticky->calls.clear();
    list->setContentOffset({0, 15});
    EXPECT_EQ(sticky->calls, (std::vector<std::string>{"should invalidate at 0", "invalidate at 15"}));
    settle();
    EXPECT_EQ(header->frame(), Rect(0, 15, 100, 5));
    // The count is still two after settling, so scrolling did not run prepare(); the new frame
    // below does.
    EXPECT_EQ(sticky->calls.size(), 2u);
    list->setFrame({0, 0, 100, 40});
    settle();
    EXPECT_EQ(sticky->calls.back(), "prepare");
}

}  // namespace
}  // namespace ui
