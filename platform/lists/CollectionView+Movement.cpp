#include "platform/lists/CollectionViewState.h"
#include "platform/lists/ItemMovement.h"

// Begins and ends the movement of an item by hand. ItemMovement handles it in between.

namespace ui {

bool CollectionView::beginMovement(IndexPath path) {
    Ref<CollectionView> self = this;
    auto source = dataSource_.lock();
    auto cell = cellForItem(path);
    if (state_->movement || !cell || !source || !source->canMoveItem(*this, path)) return false;
    auto movement = make<ItemMovement>(*this, cell, path);
    if (cellForItem(path) != cell) return false;  // the page has changed the list in one of these calls
    state_->movement = movement;
    cell->isDragging_ = true;
    state_->shown.at({ElementCategory::cell, path}).attributes.zIndex = unlimited;
    sortSubviews();
    return true;
}

void CollectionView::updateMovement(Point point) {
    if (Ref<ItemMovement> movement = state_->movement) movement->followTo(point);
}

void CollectionView::endMovement() {
    if (!state_->movement) return;
    IndexPath from = state_->movement->from(), to = state_->movement->target();
    ListChanges changes = state_->movement->changes();
    cancelMovement();
    if (from == to) return;
    ItemCounts counts = itemCounts();
    --counts[from.section];
    ++counts[to.section];
    state_->counts = counts;
    renumber(changes);
    // A batch, so that nothing is laid out before the page's data has changed.
    performBatchUpdates([&] {
        if (auto source = dataSource_.lock()) source->moveItem(*this, from, to);
    });
}

void CollectionView::cancelMovement() {
    auto movement = std::exchange(state_->movement, {});
    if (!movement) return;
    movement->cell()->isDragging_ = false;
    state_->layoutRevision = 0;  // places all cells in the next pass, even if that is not animated
    showWithNextPass(std::make_unique<Update>(Transaction::duration()));
}

}  // namespace ui
