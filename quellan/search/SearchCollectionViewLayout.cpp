/*
 * Extends a flow layout with decoration panels that lie behind chosen items. The delegate of the
 * collection view decides which items get one, if it implements
 * CollectionViewDelegateSearchLayout. A panel's frame is derived from its item's frame on request,
 * so panels take no space in the flow and need no preparation of their own.
 */
#include "quellan/search/SearchCollectionViewLayout.h"

#include "quellan/search/AdDecorationView.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

namespace {

constexpr double lineSpacing = 40;

}  // namespace

Ref<SearchCollectionViewLayout> searchResultsTableFlowLayout() {
    auto layout = make<SearchCollectionViewLayout>();
    layout->setMinimumLineSpacing(lineSpacing);
    return layout;
}

Ref<SearchCollectionViewLayout> searchResultsGridFlowLayout() {
    auto layout = searchResultsTableFlowLayout();
    layout->setBackgroundCornerRadius(10);
    return layout;
}

SearchCollectionViewLayout::SearchCollectionViewLayout() {
    registerDecoration(adDecorationViewKind, AdDecorationView::cellClass);
}

void SearchCollectionViewLayout::prepare() {
    FlowLayout::prepare();
    // Follows the base's preparation, so that whatever reacts to it finds the new item positions.
    didPrepare();
}

std::vector<ui::IndexPath> SearchCollectionViewLayout::visibleIndexPaths() {
    std::vector<ui::IndexPath> paths;
    if (!collectionView()) return paths;
    // Calls the base version to leave out the panels; the category check below drops headers and
    // other elements that are not cells.
    auto elements = FlowLayout::layoutAttributesForElements(collectionView()->visibleBounds());
    for (const auto& element : *elements) {
        if (element.category == ui::ElementCategory::cell) paths.push_back(element.indexPath);
    }
    return paths;
}

// Includes the panels of items just outside of `rect`, since panels are larger than their items.
std::optional<std::vector<ui::LayoutAttributes>> SearchCollectionViewLayout::layoutAttributesForElements(
    const ui::Rect& rect) {
    double margin = this->margin();
    // With a margin of 16, an item that ends 10 above `rect` has a panel reaching 6 into it, so
    // the search area grows by the margin on each side.
    auto nearby = FlowLayout::layoutAttributesForElements(rect.inset({-margin, -margin, -margin, -margin}));
    auto delegate =
        collectionView() ? ui::as<CollectionViewDelegateSearchLayout>(collectionView()->delegate().lock()) : nullptr;
    std::vector<ui::LayoutAttributes> elements, panels;
    for (const auto& element : *nearby) {
        // The wider search also finds items outside `rect`, so items and panels are each tested
        // against it separately.
        if (element.frame.intersects(rect)) elements.push_back(element);
        if (!delegate || delegate->backgroundStyle(element.indexPath) == SearchBackgroundStyle::none) continue;
        auto panel = layoutAttributesForDecorationView(adDecorationViewKind, element.indexPath);
        if (panel && panel->frame.intersects(rect)) panels.push_back(*panel);
    }
    elements.insert(elements.end(), panels.begin(), panels.end());
    return elements;
}

double SearchCollectionViewLayout::margin() const {
    // Without a collection view, default traits stand in.
    return Dimension::bodySpace16.value(collectionView() ? collectionView()->traitCollection() : ui::TraitCollection());
}

// In compact widths, panels are as wide as the list.
std::optional<ui::LayoutAttributes> SearchCollectionViewLayout::layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                                                  ui::IndexPath path) {
    auto item = layoutAttributesForItem(path);
    if (!item || kind != adDecorationViewKind) return {};
    bool isCompact =
        collectionView() && collectionView()->traitCollection().horizontalSizeClass == ui::SizeClass::compact;
    // In compact widths the item's own x is used on both sides: an item at x = 20 and 335 wide
    // gets a panel from 0 to 375. This fills the list only if the item is centered in it.
    double above = margin(), beside = isCompact ? item->frame.x : above;
    return ui::LayoutAttributes{.category = ui::ElementCategory::decoration,
                                .kind = kind,
                                .indexPath = path,
                                .frame = item->frame.inset({-above, -beside, -above, -beside}),
                                .zIndex = -1,
                                .cornerRadius = isCompact ? 0 : backgroundCornerRadius_};
}

}  // namespace quellan
