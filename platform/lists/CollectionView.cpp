/*
 * Connects a list with its data source, layout and pool, and answers questions about items and
 * shown views. Item counts are fetched once and kept in state_->counts until a reload or a change
 * empties them. Questions about views read state_->shown, which the layout pass fills, and find
 * nothing while a reload is due. Changes of bounds or layout place no views themselves: they
 * invalidate the layout and note what the next pass has to keep.
 */
#include "platform/lists/CollectionView.h"

#include <algorithm>

#include "platform/base/TypeName.h"
#include "platform/lists/CollectionViewState.h"
#include "platform/views/Window.h"

namespace ui {

// Reached when a cell is needed, so a data source that never reports items can do without an
// override.
Ref<CollectionViewCell> CollectionViewDataSource::cellForItem(CollectionView&, IndexPath) {
    fatal(typeName(typeid(*this)) + " has items but no cells for them: override cellForItem()");
}

CollectionView::CollectionView(Ref<CollectionViewLayout> layout)
    : layout_(std::move(layout)), state_(std::make_unique<State>(*this)) {
    layout_->collectionView_ = this;
    layout_->invalidateLayout();
    observeVisibleBounds();
    all().push_back(this);
}

CollectionView::~CollectionView() {
    // The layout is reference-counted and may outlive the list, so its plain pointer back has to
    // be cleared.
    layout_->collectionView_ = nullptr;
    std::erase(all(), this);
}

void CollectionView::setDataSource(Weak<CollectionViewDataSource> source) {
    dataSource_ = std::move(source);
    reloadData();
}

Ref<CollectionViewDelegate> CollectionView::listDelegate() const {
    // The list uses the delegate of its ScrollView; the result is null if that isn't a
    // CollectionViewDelegate.
    return as<CollectionViewDelegate>(delegate().lock());
}

// Reuse.

void CollectionView::registerCell(const CellClass& cellClass, std::string_view identifier) {
    state_->pool.registerClass({}, identifier, cellClass);
}

void CollectionView::registerSupplementary(ElementKind kind, const CellClass& cellClass, std::string_view identifier) {
    state_->pool.registerClass(kind, identifier, cellClass);
}

Ref<CollectionViewCell> CollectionView::dequeueCell(std::string_view identifier, IndexPath path) {
    auto cell = as<CollectionViewCell>(state_->pool.take({}, identifier, path));
    if (!cell) fatal("The class registered for " + std::string(identifier) + " must derive from CollectionViewCell");
    return cell;
}

Ref<CollectionViewCell> CollectionView::dequeueUsedCell(std::string_view identifier) {
    return as<CollectionViewCell>(state_->pool.takeUsed(identifier));
}

Ref<ReusableView> CollectionView::dequeueSupplementary(ElementKind kind, std::string_view identifier, IndexPath path) {
    return state_->pool.take(kind, identifier, path);
}

// Items.

const std::vector<int>& CollectionView::itemCounts() {
    auto& counts = state_->counts;
    if (counts) return *counts;
    // Filled locally and stored at the end, so that a half-filled cache is never visible to the
    // page's code. Negative counts become 0, and without a data source there are no sections. The
    // returned reference holds until the cache is emptied.
    ItemCounts items;
    if (auto source = dataSource_.lock()) {
        items.resize(std::max(0, source->numberOfSections(*this)));
        for (int section = 0; section < int(items.size()); ++section)
            items[section] = std::max(0, source->numberOfItems(*this, section));
    }
    return counts.emplace(std::move(items));
}

int CollectionView::numberOfSections() { return int(itemCounts().size()); }

int CollectionView::numberOfItems(int section) {
    const auto& counts = itemCounts();
    // An unknown section has 0 items. prefetchAhead() relies on this when it steps past the first
    // section.
    return section >= 0 && section < int(counts.size()) ? counts[section] : 0;
}

bool CollectionView::contains(IndexPath path) { return hasItem(itemCounts(), path); }

// Shown views. After reloadData(), no item has a view until the next layout pass.

const CollectionView::Element* CollectionView::shownElement(const ElementKey& key) const {
    auto found = state_->shown.find(key);
    return found == state_->shown.end() || state_->isReloadDue ? nullptr : &found->second;
}

Ref<CollectionViewCell> CollectionView::cellForItem(IndexPath path) {
    const Element* element = shownElement({ElementCategory::cell, path});
    return element ? static_cast<CollectionViewCell*>(element->view.get()) : nullptr;
}

Ref<ReusableView> CollectionView::supplementaryView(ElementKind kind, IndexPath path) {
    const Element* element = shownElement({ElementCategory::supplementary, path, kind});
    return element ? element->view : nullptr;
}

std::optional<IndexPath> CollectionView::indexPath(const ReusableView& view) {
    if (state_->isReloadDue) return {};
    for (const auto& [key, element] : state_->shown) {
        if (element.view == &view) return key.path;
    }
    return {};
}

// Climbs to the direct subview of the list that contains the view. From a view outside the list
// the climb ends at null, which matches no element.
std::optional<IndexPath> CollectionView::itemHolding(const View* view) const {
    while (view && view->superview() != this) view = view->superview();
    for (const auto& [key, element] : state_->shown) {
        if (element.view == view && key.category == ElementCategory::cell && !state_->isReloadDue) return key.path;
    }
    return {};
}

std::vector<Ref<CollectionViewCell>> CollectionView::visibleCells() {
    std::vector<Ref<CollectionViewCell>> cells;
    for (IndexPath path : indexPathsForVisibleItems()) cells.push_back(cellForItem(path));
    return cells;
}

std::vector<IndexPath> CollectionView::indexPathsForVisibleItems() {
    std::vector<IndexPath> paths;
    if (state_->isReloadDue) return paths;
    for (const auto& [key, element] : state_->shown) {
        if (key.category == ElementCategory::cell) paths.push_back(key.path);
    }
    return paths;
}

std::vector<Ref<ReusableView>> CollectionView::visibleSupplementaryViews(ElementKind kind) {
    std::vector<Ref<ReusableView>> views;
    if (state_->isReloadDue) return views;
    for (const auto& [key, element] : state_->shown) {
        if (key.category == ElementCategory::supplementary && key.kind == kind) views.push_back(element.view);
    }
    return views;
}

void CollectionView::setEditing(bool editing, bool animated) {
    // Stored for cells that appear later, which get the value in display().
    isEditing_ = editing;
    auto updateCells = [&] {
        for (const auto& cell : visibleCells()) cell->setEditing(editing);
    };
    if (!animated) return updateCells();
    animate(Transaction::duration(), {.laysOutSubviews = true}, updateCells);
}

// Layout.

void CollectionView::setCollectionViewLayout(Ref<CollectionViewLayout> layout, bool animated) {
    // Remembered so that the last request wins. If A and then B are requested while the list is
    // busy, the posted call for A finds B here and does nothing.
    state_->requestedLayout = layout;
    if (layout == layout_) return;
    // Deferred while layout_ may be calling its delegate, since the layout must not be released during such a call.
    if (isBusy() || layout_->isMeasuring_) {
        return MainQueue::post([list = Weak<CollectionView>(this), layout, animated] {
            auto self = list.lock();
            if (self && self->state_->requestedLayout == layout) self->setCollectionViewLayout(layout, animated);
        });
    }
    // Called while the old layout still has its pointer to the list, which the next line clears.
    layout_->prepareForTransition(*layout);
    std::exchange(layout_, std::move(layout))->collectionView_ = nullptr;
    layout_->collectionView_ = this;
    layout_->invalidateLayout();
    // Makes the next pass place the views again even if the change isn't animated.
    state_->layoutRevision = 0;
    if (animated && window()) showWithNextPass(std::make_unique<Update>(Transaction::duration()));
}

Size CollectionView::contentSize() const { return layout_->collectionViewContentSize(); }

std::optional<IndexPath> CollectionView::indexPathForItem(Point point) {
    // Asks for a square of one point, then checks the frames, because the layout may also return
    // headers or neighbours that don't contain the point.
    auto elements = layout_->layoutAttributesForElements(Rect(point, {1, 1})).value_or(std::vector<LayoutAttributes>());
    for (const auto& element : elements) {
        if (element.category == ElementCategory::cell && element.frame.contains(point)) return element.indexPath;
    }
    return {};
}

// The layout compares the new bounds with the old ones here, and boundsDidChange() invalidates it. A new width changes
// the heights of rows and the number of items in a line, so the first visible row is kept in place.
void CollectionView::setBounds(const Rect& bounds) {
    // Must come before ScrollView::setBounds(), because the row is found from the offset and
    // bounds that are still in force.
    if (bounds.width != this->bounds().width) noteFirstRow();
    if (bounds != this->bounds() && layout_->shouldInvalidateLayout(bounds))
        state_->outdatedByBounds = layout_->invalidationContext(bounds);
    ScrollView::setBounds(bounds);
}

void CollectionView::setContentOffset(Point offset, bool animated) {
    // A requested offset takes precedence over the row noted for a new width, which the next pass
    // would otherwise scroll back to.
    state_->firstRow.reset();
    ScrollView::setContentOffset(offset, animated);
}

void CollectionView::boundsDidChange() {
    ScrollView::boundsDidChange();
    if (auto outdated = std::exchange(state_->outdatedByBounds, {})) layout_->invalidateLayoutWithContext(*outdated);
}

Point CollectionView::targetContentOffset(Point proposed, Point velocity) {
    return layout_->targetContentOffset(proposed, velocity);
}

// Scrolling to an item.

void CollectionView::scrollToItem(IndexPath path, ScrollPosition position, bool animated) {
    if (!state_->hasBeenShown) {
        // Before the first display the bounds may still be empty, so the request waits for
        // scrollToRequestedItem(). A later request replaces an earlier one.
        state_->scrollRequest = {path, position};
        return;
    }
    auto attributes = contains(path) ? layout_->layoutAttributesForItem(path) : std::nullopt;
    if (!attributes) return;
    Point offset = contentOffset();
    switch (position) {
        case ScrollPosition::top: {
            // Scrolling collapses a large title first, unless the item is so close to the top that both are visible.
            double title = titleCollapseDistance();
            // With a title of 52 within an inset of 140, an item at 400 gives 400 + 52 - 140 =
            // 312, which puts it right below the 88 that remain once the title has collapsed. An
            // item at 40 gives -140, the start of the list.
            offset.y = (attributes->frame.y > title ? attributes->frame.y + title : 0) - effectiveContentInset().top;
            break;
        }
        case ScrollPosition::left:
            offset.x = attributes->frame.x - effectiveContentInset().left;
            break;
        case ScrollPosition::centeredHorizontally:
            // An item with its middle at 500 in a list 320 wide gives 340, so that 160 lie on
            // either side.
            offset.x = attributes->frame.midX() - bounds().width / 2;
            break;
    }
    // Items near the ends can't reach the requested position without scrolling past the content,
    // so the offset is limited.
    setContentOffset(withinRange(offset), animated);
}

}  // namespace ui
