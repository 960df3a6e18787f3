/*
 * Checks where a `ProductLayout` puts the two background decorations of a product page, one ending
 * where the content starts and one starting where it ends. The fixture connects a collection view
 * to a `Page`, whose `heights` decide how many sections there are and how high each one is. A test
 * changes `heights`, calls `reloadData` and then asks the layout itself for the elements in a
 * rectangle, so the list never has to be in a window.
 */
#include "quellan/product/ProductLayout.h"

#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

constexpr ui::ElementKind above = ProductLayout::topBackgroundReusableViewKind;
constexpr ui::ElementKind below = ProductLayout::bottomBackgroundReusableViewKind;

// The data source and delegate of a list with one item in each section.
struct Page : ui::Object, virtual ui::CollectionViewDataSource, virtual ui::FlowLayoutDelegate {
    int numberOfSections(ui::CollectionView&) override { return int(heights.size()); }
    int numberOfItems(ui::CollectionView&, int) override { return 1; }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override {
        return list.dequeueCell(ui::CollectionViewCell::cellClass.name, path);
    }
    std::optional<ui::Size> sizeForItem(ui::CollectionView&, ui::FlowLayout&, ui::IndexPath path) override {
        return ui::Size{375, heights[size_t(path.section)]};
    }

    std::vector<double> heights;
};

class ProductLayoutTest : public ui::WindowTest {
protected:
    ProductLayoutTest() {
        list->registerCell(ui::CollectionViewCell::cellClass);
        list->setDataSource(page);
        list->setDelegate(page);
        list->setFrame({0, 0, 375, 600});
    }

    // Returns the frames of the backgrounds that intersect `rect`.
    std::map<ui::ElementKind, ui::Rect> backgrounds(const ui::Rect& rect) {
        std::map<ui::ElementKind, ui::Rect> backgrounds;
        auto elements = layout->layoutAttributesForElements(rect);
        // A missing result counts as an empty one here, so the test has to ask the layout directly
        // where it expects `std::nullopt`.
        for (const auto& element : elements.value_or(std::vector<ui::LayoutAttributes>()))
            if (element.category == ui::ElementCategory::decoration) backgrounds[element.kind] = element.frame;
        return backgrounds;
    }

    const Ref<Page> page = make<Page>();
    const Ref<ProductLayout> layout = make<ProductLayout>();
    // Constructed from `layout`, so it must stay declared after it.
    const Ref<ui::CollectionView> list = make<ui::CollectionView>(layout);
};

TEST_F(ProductLayoutTest, BackgroundsStartAtTheEndsOfTheContent) {
    using Backgrounds = std::map<ui::ElementKind, ui::Rect>;
    EXPECT_EQ(layout->layoutAttributesForElements({0, 0, 375, 600}), std::nullopt) << "without sections";
    EXPECT_EQ(layout->layoutAttributesForDecorationView(below, ui::IndexPath{0, 0}), std::nullopt);

    page->heights = {700, 800};
    list->reloadData();
    EXPECT_EQ(backgrounds({0, 100, 375, 600}), Backgrounds());
    // The rectangle reaches 64 points above the content. The background is as large as the list
    // and ends at 0, so it starts at -600.
    EXPECT_EQ(backgrounds({0, -64, 375, 600}), (Backgrounds{{above, {0, -600, 375, 600}}}));
    // The sections end at 700 + 800 = 1500, and the rectangle reaches down to 1550.
    EXPECT_EQ(backgrounds({0, 950, 375, 600}), (Backgrounds{{below, {0, 1500, 375, 600}}}));

    list->setFrame({0, 0, 600, 375});
    // There is no reload here: the new frame alone has to change the size of the background.
    EXPECT_EQ(backgrounds({0, 1200, 600, 375}), (Backgrounds{{below, {0, 1500, 600, 375}}})) << "after a rotation";

    page->heights = {50};
    list->reloadData();
    EXPECT_EQ(backgrounds({0, -64, 600, 375}), (Backgrounds{{above, {0, -375, 600, 375}}, {below, {0, 50, 600, 375}}}))
        << "the page is shorter than the screen";
}

}  // namespace
}  // namespace quellan
