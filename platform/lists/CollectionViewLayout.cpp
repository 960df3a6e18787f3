/*
 * Tracks which parts of a layout are outdated and prepares it only when a query needs it.
 * Invalidations are collected and request a layout pass of the list; the next query hands them to
 * prepare(). The base queries only trigger this and return empty results, so subclasses supply the
 * elements.
 */
#include "platform/lists/CollectionViewLayout.h"

#include "platform/base/ScopedFlag.h"
#include "platform/lists/CollectionView.h"

namespace ui {

namespace {

void add(const InvalidationContext& context, InvalidationContext& all) {
    all.flowLayoutAttributes |= context.flowLayoutAttributes;
    all.delegateMetrics |= context.delegateMetrics;
    all.items.insert(all.items.end(), context.items.begin(), context.items.end());
    for (const auto& [kind, paths] : context.supplementary) {
        auto& known = all.supplementary[kind];
        known.insert(known.end(), paths.begin(), paths.end());
    }
}

LayoutAttributes transparentInPlace(ElementKind kind, IndexPath path) {
    return {
        .category = ElementCategory::supplementary, .kind = kind, .indexPath = path, .frame = Rect::null(), .alpha = 0};
}

}  // namespace

// Stores only the address, so `cellClass` must outlive the layout's use of it.
void CollectionViewLayout::registerDecoration(ElementKind kind, const CellClass& cellClass) {
    decorations_[kind] = &cellClass;
}

// Preparation.

void CollectionViewLayout::invalidateLayout() { invalidateLayoutWithContext({}); }

void CollectionViewLayout::invalidateLayoutWithContext(const InvalidationContext& context) {
    // Headers and footers alone are not recorded and cause no prepare(), only a new revision and a
    // layout pass.
    if (!context.namesSupplementaryAlone()) {
        // With needsPreparation_ set, an empty invalidated_ means that everything is outdated, and
        // adding a narrower context would lose that. After invalidateLayout(), a context with one
        // item therefore leaves invalidated_ empty; in the opposite order, the item is dropped.
        bool isEverything = context.isEmpty() || (needsPreparation_ && invalidated_.isEmpty());
        if (isEverything) {
            invalidated_ = {};
        } else {
            add(context, invalidated_);
        }
        needsPreparation_ = true;
    }
    ++revision_;
    if (collectionView_) collectionView_->setNeedsLayout();
}

bool CollectionViewLayout::canCallDelegate() const {
    return !isPreparing_ && !(collectionView_ && collectionView_->isUpdating());
}

void CollectionViewLayout::prepareIfNeeded() {
    // Returning here keeps the collected parts, so a query after the batch still prepares them.
    if (!needsPreparation_ || !canCallDelegate()) return;
    ScopedFlag preparing(isPreparing_);
    // Both members are reset before prepare(), so that an invalidation made during it counts for
    // the next preparation.
    needsPreparation_ = false;
    outdated_ = std::exchange(invalidated_, {});
    prepare();
    ++revision_;
}

// Queries.

Size CollectionViewLayout::collectionViewContentSize() {
    prepareIfNeeded();
    return {};
}

std::optional<std::vector<LayoutAttributes>> CollectionViewLayout::layoutAttributesForElements(const Rect& rect) {
    prepareIfNeeded();
    return {};
}

std::optional<LayoutAttributes> CollectionViewLayout::layoutAttributesForItem(IndexPath path) {
    prepareIfNeeded();
    return {};
}

std::optional<LayoutAttributes> CollectionViewLayout::layoutAttributesForSupplementaryView(ElementKind kind,
                                                                                           IndexPath path) {
    prepareIfNeeded();
    return {};
}

std::optional<LayoutAttributes> CollectionViewLayout::layoutAttributesForDecorationView(ElementKind kind,
                                                                                        IndexPath path) {
    prepareIfNeeded();
    return {};
}

// Changes of the bounds. These functions are called before the list gets its new bounds.

bool CollectionViewLayout::shouldInvalidateLayout(const Rect& newBounds) {
    // Scrolling changes only the origin and keeps the layout; a new width or height outdates it.
    return collectionView_ && newBounds.size() != collectionView_->bounds().size();
}

InvalidationContext CollectionViewLayout::invalidationContext(const Rect& newBounds) { return {}; }

// Updates.

std::optional<LayoutAttributes> CollectionViewLayout::initialLayoutAttributesForAppearingSupplementaryElement(
    ElementKind kind, IndexPath path) {
    return transparentInPlace(kind, path);
}

std::optional<LayoutAttributes> CollectionViewLayout::finalLayoutAttributesForDisappearingSupplementaryElement(
    ElementKind kind, IndexPath path) {
    return transparentInPlace(kind, path);
}

std::vector<IndexPath> CollectionViewLayout::indexPathsToDeleteForDecorationView(ElementKind kind) { return {}; }

std::vector<IndexPath> CollectionViewLayout::indexPathsToInsertForDecorationView(ElementKind kind) { return {}; }

}  // namespace ui
