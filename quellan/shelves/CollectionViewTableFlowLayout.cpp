/*
 * Puts one global header above the content of a flow layout. The base class lays out its elements
 * as if there were no header. Rectangles passed to it are therefore moved up by the header's
 * height, and frames it returns are moved down by the same amount. prepare() determines the
 * header's frame, and while the list is pulled down only the header's position is updated.
 */
#include "quellan/shelves/CollectionViewTableFlowLayout.h"

#include <algorithm>

namespace quellan {

void CollectionViewTableFlowLayout::prepare() {
    ShelfDisplayingFlowLayout::prepare();
    // Reset first, so that a layout without a list has no header.
    globalHeaderFrame_ = {};
    if (ui::CollectionView* list = collectionView()) {
        auto delegate = ui::as<CollectionViewDelegateTableFlowLayout>(list->delegate().lock());
        // A delegate that does not implement the table flow interface results in no header, and
        // negative heights are treated as zero below.
        double height = delegate ? delegate->heightForGlobalHeaderView(*list, *this) : 0;
        ui::Rect bounds = list->bounds();
        globalHeaderFrame_ = {0, headerTop(bounds), bounds.width, std::max(height, 0.0)};
    }
    // Called last, when the frames of both the content and the header are known.
    didPrepare();
}

// At the list's top, the bounds start above the content by the top inset. While pulled down, they start even higher.
double CollectionViewTableFlowLayout::headerTop(const ui::Rect& bounds) const {
    if (!globalHeaderAvoidsOverscroll_) return 0;
    // With a top inset of 64, the list rests at y = -64, which gives 0. Pulled down by 30, it is
    // at -94 and the header moves to -30. Scrolled to y = 100, the sum is positive and the result
    // stays 0.
    return std::min(bounds.y + collectionView()->effectiveContentInset().top, 0.0);
}

// Queries.

ui::Size CollectionViewTableFlowLayout::collectionViewContentSize() {
    ui::Size size = ShelfDisplayingFlowLayout::collectionViewContentSize();
    return {size.width, size.height + headerHeight()};
}

std::optional<ui::LayoutAttributes> CollectionViewTableFlowLayout::belowHeader(
    std::optional<ui::LayoutAttributes> element) const {
    if (element) element->frame.y += headerHeight();
    return element;
}

std::optional<std::vector<ui::LayoutAttributes>> CollectionViewTableFlowLayout::layoutAttributesForElements(
    const ui::Rect& rect) {
    // Needed before the base class is called, because the offset below already uses the header's
    // height.
    prepareIfNeeded();
    // With a header of 50, a query from 0 to 600 becomes -50 to 550, and an item that the base
    // class places at 100 is returned at 150.
    auto elements = ShelfDisplayingFlowLayout::layoutAttributesForElements(rect.offset(0, -headerHeight()));
    for (auto& element : *elements) element.frame.y += headerHeight();
    if (rect.intersects(globalHeaderFrame_)) {
        if (auto header = layoutAttributesForSupplementaryView(globalHeaderElementKind, globalHeaderPath))
            elements->push_back(*header);
    }
    return elements;
}

std::optional<ui::LayoutAttributes> CollectionViewTableFlowLayout::layoutAttributesForItem(ui::IndexPath path) {
    return belowHeader(ShelfDisplayingFlowLayout::layoutAttributesForItem(path));
}

std::optional<ui::LayoutAttributes> CollectionViewTableFlowLayout::layoutAttributesForSupplementaryView(
    ui::ElementKind kind, ui::IndexPath path) {
    if (kind != globalHeaderElementKind)
        return belowHeader(ShelfDisplayingFlowLayout::layoutAttributesForSupplementaryView(kind, path));
    prepareIfNeeded();
    // A header without height has no attributes, so the list does not create a view for it.
    if (globalHeaderFrame_.isEmpty()) return {};
    return ui::LayoutAttributes{
        .category = ui::ElementCategory::supplementary, .kind = kind, .indexPath = path, .frame = globalHeaderFrame_};
}

std::optional<ui::LayoutAttributes> CollectionViewTableFlowLayout::layoutAttributesForDecorationView(
    ui::ElementKind kind, ui::IndexPath path) {
    return belowHeader(ShelfDisplayingFlowLayout::layoutAttributesForDecorationView(kind, path));
}

// Invalidation.

bool CollectionViewTableFlowLayout::shouldInvalidateLayout(const ui::Rect& newBounds) {
    // During normal scrolling headerTop() stays 0, so the header causes an invalidation only while
    // its overscroll position changes.
    bool headerMoves = !globalHeaderFrame_.isEmpty() && headerTop(newBounds) != globalHeaderFrame_.y;
    return headerMoves || ShelfDisplayingFlowLayout::shouldInvalidateLayout(newBounds);
}

ui::InvalidationContext CollectionViewTableFlowLayout::invalidationContext(const ui::Rect& newBounds) {
    ui::InvalidationContext context = ShelfDisplayingFlowLayout::invalidationContext(newBounds);
    // If the base class has nothing to invalidate, only the header moves, and naming it alone
    // spares the other elements.
    if (context.isEmpty()) context.supplementary[globalHeaderElementKind] = {globalHeaderPath};
    return context;
}

void CollectionViewTableFlowLayout::invalidateLayoutWithContext(const ui::InvalidationContext& context) {
    ShelfDisplayingFlowLayout::invalidateLayoutWithContext(context);
    // Moves the header in place without a new prepare(). Its height stays the same, so the offset
    // of the other elements remains valid.
    if (collectionView() && context.supplementary.contains(globalHeaderElementKind))
        globalHeaderFrame_.y = headerTop(collectionView()->bounds());
}

}  // namespace quellan
