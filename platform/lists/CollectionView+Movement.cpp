#include <algorithm>

#include "platform/lists/CollectionViewState.h"

// An item that is moved by hand. Its cell follows the finger, the others make room, and the data changes when it is
// dropped.

namespace ui {

namespace {

constexpr double edge = 40;     // within it the list scrolls along
constexpr double fastest = 10;  // points a frame

}  // namespace

bool CollectionView::beginMovement(IndexPath path) {
    auto source = dataSource_.lock();
    auto cell = cellForItem(path);
    if (state_->movement || !cell || !source || !source->canMoveItem(*this, path)) return false;
    state_->movement = {.cell = cell, .from = path, .proposed = path, .target = path};
    cell->isDragging_ = true;
    state_->shown.at({ElementCategory::cell, path}).place.zIndex = unlimited;
    arrange();
    return true;
}

void CollectionView::updateMovement(Point point) {
    auto& movement = state_->movement;
    if (!movement) return;
    movement->finger = point - contentOffset();
    if (!movement->grip) movement->grip = movement->cell->center() - point;
    followFinger();

    double y = movement->finger.y;
    bool isAtEdge = y < edge || y > bounds().height - edge;
    if (isAtEdge && !movement->scrolling) {
        auto scroll = [list = Weak<CollectionView>(this)](DisplayLink&) {
            if (auto self = list.lock()) self->scrollAtEdge();
        };
        movement->scrolling = make<DisplayLink>(scroll);
    } else if (!isAtEdge) {
        movement->scrolling = nullptr;
    }
}

void CollectionView::scrollAtEdge() {
    double y = state_->movement->finger.y, bottom = bounds().height;
    double depth = y < edge ? y - edge : std::max(0.0, y - (bottom - edge));
    Point offset = contentOffset();
    setContentOffset(withinRange({offset.x, offset.y + std::clamp(depth / edge, -1.0, 1.0) * fastest}));
    if (state_->movement) followFinger();
}

void CollectionView::followFinger() {
    State& state = *state_;
    Point point = contentOffset() + state.movement->finger;
    state.movement->cell->setCenter(point + *state.movement->grip);

    auto proposed = indexPathForItem(point);
    if (!proposed || *proposed == state.movement->proposed) return;
    state.movement->proposed = *proposed;
    auto delegate = listDelegate();
    IndexPath target = delegate ? delegate->targetForMove(*this, state.movement->from, *proposed) : *proposed;
    if (!state.movement || !contains(target) || target == state.movement->target) return;
    state.movement->target = target;
    makeRoom();
}

// The others stand as if the item were dropped now.
void CollectionView::makeRoom() {
    auto& movement = *state_->movement;
    ItemCounts before = itemCounts(), after = before;
    --after[movement.from.section];
    ++after[movement.target.section];
    movement.changes = {};
    movement.changes.moveItem(movement.from, movement.target);
    if (!movement.changes.settle(before, after)) return;
    animate(Transaction::duration(), [&] {
        for (const auto& [key, element] : state_->shown) {
            if (element.view != movement.cell) element.view->applyLayoutAttributes(whileMoving(element.place));
        }
    });
}

LayoutAttributes CollectionView::whileMoving(LayoutAttributes element) {
    if (element.category != ElementCategory::cell) return element;
    auto path = state_->movement->changes.newPath(element.indexPath);
    auto place = path ? layout_->layoutAttributesForItem(*path) : std::nullopt;
    if (place) element.frame = Rect(place->frame.origin(), element.frame.size());
    return element;
}

void CollectionView::endMovement() {
    State& state = *state_;
    if (!state.movement) return;
    IndexPath from = state.movement->from, to = state.movement->target;
    ListChanges changes = std::move(state.movement->changes);
    dropMovedItem();
    if (from != to) {
        ItemCounts counts = itemCounts();
        --counts[from.section];
        ++counts[to.section];
        renumber(changes);
        state.counts = counts;
        if (auto source = dataSource_.lock()) source->moveItem(*this, from, to);
        layout_->invalidateLayout();
    }
}

void CollectionView::cancelMovement() { dropMovedItem(); }

// All go to where they belong.
void CollectionView::dropMovedItem() {
    auto movement = std::exchange(state_->movement, {});
    if (!movement) return;
    movement->cell->isDragging_ = false;
    showWithNextPass(std::make_unique<Update>(Transaction::duration()));
}

}  // namespace ui
