/*
 * Adds two backgrounds to the shelf layout, each as large as the list's bounds: one ends where the
 * content starts, the other starts where it ends. prepare() computes their frames, and the
 * attribute methods hand them out. A list without sections gets neither.
 */
#include "quellan/product/ProductLayout.h"

#include "platform/lists/ReusableView.h"

namespace quellan {

ProductLayout::ProductLayout() {
    registerDecoration(topBackgroundReusableViewKind, ui::ReusableView::cellClass);
    registerDecoration(bottomBackgroundReusableViewKind, ui::ReusableView::cellClass);
}

bool ProductLayout::hasSections() const { return collectionView() && collectionView()->numberOfSections() > 0; }

void ProductLayout::prepare() {
    // Has to run first: the bottom frame below depends on the content size that results from this
    // layout.
    ShelfDisplayingFlowLayout::prepare();
    topBackgroundFrame_ = bottomBackgroundFrame_ = {};
    if (collectionView()) {
        ui::Size size = collectionView()->bounds().size();
        // For bounds 800 high and content 300 high, the top background covers -800 to 0 and the
        // bottom one 300 to 1100.
        topBackgroundFrame_ = {{0, -size.height}, size};
        bottomBackgroundFrame_ = {{0, collectionViewContentSize().height}, size};
    }
    didPrepare();
}

std::optional<std::vector<ui::LayoutAttributes>> ProductLayout::layoutAttributesForElements(const ui::Rect& rect) {
    auto elements = ShelfDisplayingFlowLayout::layoutAttributesForElements(rect);
    if (!elements || !hasSections()) return {};
    for (ui::ElementKind kind : {topBackgroundReusableViewKind, bottomBackgroundReusableViewKind}) {
        // Has a value here without a check: both kinds are handled below, and hasSections() was
        // tested above.
        auto background = layoutAttributesForDecorationView(kind, ui::IndexPath{0, 0});
        if (background->frame.intersects(rect)) elements->push_back(*background);
    }
    return elements;
}

std::optional<ui::LayoutAttributes> ProductLayout::layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                                     ui::IndexPath path) {
    bool isTop = kind == topBackgroundReusableViewKind;
    if (!isTop && kind != bottomBackgroundReusableViewKind)
        return ShelfDisplayingFlowLayout::layoutAttributesForDecorationView(kind, path);
    // The frames are valid only after prepare(), and this method may be called before it.
    prepareIfNeeded();
    if (!hasSections()) return {};
    return ui::LayoutAttributes{.category = ui::ElementCategory::decoration,
                                .kind = kind,
                                .indexPath = path,
                                .frame = isTop ? topBackgroundFrame_ : bottomBackgroundFrame_};
}

}  // namespace quellan
