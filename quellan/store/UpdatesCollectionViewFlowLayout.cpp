/*
 * Adds dividers to the table layout as decoration views, each derived from the frame of the app
 * above it. The list's delegate decides which apps have a divider and how large it is. For
 * animated changes, renumber() keeps the old item counts, prepare() reads the new ones, and the
 * index path methods at the end compare the two.
 */
#include "quellan/store/UpdatesCollectionViewFlowLayout.h"

#include <algorithm>

#include "quellan/theme/Dimension.h"
#include "quellan/views/DividerView.h"

namespace quellan {

UpdatesCollectionViewFlowLayout::UpdatesCollectionViewFlowLayout() {
    registerDecoration(dividerDecorationViewKind, DividerView::cellClass);
}

// Looked up anew on each call, as the list may get another delegate. Without a list there is none,
// and callers then show no dividers.
Ref<UpdatesCollectionViewFlowLayout::Delegate> UpdatesCollectionViewFlowLayout::dividerDelegate() const {
    return collectionView() ? ui::as<Delegate>(collectionView()->delegate().lock()) : nullptr;
}

void UpdatesCollectionViewFlowLayout::prepare() {
    CollectionViewTableFlowLayout::prepare();
    // Cleared before the check below, so that no counts of an earlier list remain when there is no
    // list.
    itemCounts_.clear();
    if (!collectionView()) return;
    for (int section = 0; section < collectionView()->numberOfSections(); ++section)
        itemCounts_.push_back(collectionView()->numberOfItems(section));
}

// Dividers.

double UpdatesCollectionViewFlowLayout::spaceAboveDivider() const {
    // Reads the list's traits, so callers must first make sure that there is a list.
    return Dimension::bodySpace16.value(collectionView()->traitCollection());
}

std::optional<ui::LayoutAttributes> UpdatesCollectionViewFlowLayout::layoutAttributesForDecorationView(
    ui::ElementKind kind, ui::IndexPath path) {
    if (kind != dividerDecorationViewKind)
        return CollectionViewTableFlowLayout::layoutAttributesForDecorationView(kind, path);
    auto item = layoutAttributesForItem(path);
    auto delegate = dividerDelegate();
    // A delegate can only come from a list, so past this check collectionView() is not null.
    if (!item || !delegate || !delegate->showsDividerBelow(path)) return {};
    return ui::LayoutAttributes{
        .category = ui::ElementCategory::decoration,
        .kind = dividerDecorationViewKind,
        .indexPath = path,
        .frame = {{item->frame.x, item->frame.maxY() + spaceAboveDivider()}, delegate->dividerSize(*collectionView())}};
}

// Also queries the area above `rect`, since an item's divider may be inside of `rect` while the item is above it.
std::optional<std::vector<ui::LayoutAttributes>> UpdatesCollectionViewFlowLayout::layoutAttributesForElements(
    const ui::Rect& rect) {
    if (!collectionView()) return CollectionViewTableFlowLayout::layoutAttributesForElements(rect);
    // If the space is 16, an app that ends at y = 90 has its divider at 106. For a `rect` from y =
    // 100, the query starts at 68 and finds that app. The second 16 allows for the height of the
    // divider, which must not be greater than that.
    double above = 2 * spaceAboveDivider();
    auto found = CollectionViewTableFlowLayout::layoutAttributesForElements(
        {rect.x, rect.y - above, rect.width, rect.height + above});
    std::vector<ui::LayoutAttributes> elements, dividers;
    // `elements` is still empty here and value_or() returns a copy, so the loop can safely add to
    // it.
    for (const auto& element : found.value_or(elements)) {
        // The larger query also returns elements that end above `rect`. They are left out
        // themselves, but their dividers are still checked.
        if (element.frame.intersects(rect)) elements.push_back(element);
        if (element.category != ui::ElementCategory::cell) continue;
        auto divider = layoutAttributesForDecorationView(dividerDecorationViewKind, element.indexPath);
        if (divider && divider->frame.intersects(rect)) dividers.push_back(*divider);
    }
    elements.insert(elements.end(), dividers.begin(), dividers.end());
    return elements;
}

// List changes.

void UpdatesCollectionViewFlowLayout::renumber(const ui::ListChanges& changes) {
    CollectionViewTableFlowLayout::renumber(changes);
    // Must run before prepare() reads the new counts. Otherwise both lists would be equal and no
    // divider would be reported as changed.
    formerItemCounts_ = itemCounts_;
}

std::vector<ui::IndexPath> UpdatesCollectionViewFlowLayout::dividersThatChange(ui::ElementKind kind,
                                                                               bool isComing) const {
    std::vector<ui::IndexPath> dividers;
    auto delegate = dividerDelegate();
    if (kind != dividerDecorationViewKind || !delegate) return dividers;
    // The two lists can differ in length, for example while no former counts have been saved, so
    // only sections found in both are compared.
    for (int section = 0; section < int(std::min(itemCounts_.size(), formerItemCounts_.size())); ++section) {
        int former = formerItemCounts_[section], present = itemCounts_[section];
        if (isComing ? present <= former : present >= former) continue;
        for (int item = isComing ? former : 0; item < std::max(former, present); ++item) {
            // The delegate already answers for the new data. When one column shrinks from three
            // apps to two, item 0 keeps its divider, while 1, now the last, and 2, now gone, are
            // reported for deletion.
            if (delegate->showsDividerBelow({section, item}) == isComing) dividers.push_back({section, item});
        }
    }
    return dividers;
}

std::vector<ui::IndexPath> UpdatesCollectionViewFlowLayout::indexPathsToDeleteForDecorationView(ui::ElementKind kind) {
    return dividersThatChange(kind, false);
}

std::vector<ui::IndexPath> UpdatesCollectionViewFlowLayout::indexPathsToInsertForDecorationView(ui::ElementKind kind) {
    return dividersThatChange(kind, true);
}

std::optional<ui::LayoutAttributes> UpdatesCollectionViewFlowLayout::
    initialLayoutAttributesForAppearingSupplementaryElement(ui::ElementKind kind, ui::IndexPath path) {
    // Footers are not exempt, so the divider below the available apps keeps the animation of the
    // base class.
    if (kind == ui::sectionHeader) return {};
    return CollectionViewTableFlowLayout::initialLayoutAttributesForAppearingSupplementaryElement(kind, path);
}

std::optional<ui::LayoutAttributes> UpdatesCollectionViewFlowLayout::
    finalLayoutAttributesForDisappearingSupplementaryElement(ui::ElementKind kind, ui::IndexPath path) {
    if (kind == ui::sectionHeader) return {};
    return CollectionViewTableFlowLayout::finalLayoutAttributesForDisappearingSupplementaryElement(kind, path);
}

}  // namespace quellan
