#include <algorithm>
#include <limits>

#include "platform/input/GestureRecognizer.h"
#include "platform/lists/CollectionViewState.h"
#include "platform/views/Window.h"

// An item that is moved by hand. Its cell follows the finger, the others make room, and the data changes when it is
// dropped.

namespace ui {

bool CollectionView::beginMovement(IndexPath path) {
    Ref<CollectionView> self = this;
    auto source = dataSource_.lock();
    auto cell = cellForItem(path);
    if (state_->movement || !cell || !source || !source->canMoveItem(*this, path)) return false;
    auto lineHeight = heightOfLine(path);
    if (cellForItem(path) != cell) return false;  // the page has changed the list at one of these questions
    state_->movement = {.cell = cell, .from = path, .proposed = path, .target = path, .lineHeight = lineHeight};
    cell->isDragging_ = true;
    state_->shown.at({ElementCategory::cell, path}).place.zIndex = unlimited;
    arrange();
    return true;
}

void CollectionView::updateMovement(Point point) {
    Ref<CollectionView> self = this;
    auto& movement = state_->movement;
    if (!movement) return;
    movement->finger = convertPoint(point, this, nullptr);
    if (!movement->following) takeHold(point);
    if (!movement->scrolling && length(movement->finger - movement->start) >= GestureRecognizer::slack) {
        movement->scrolling = make<DisplayLink>([list = Weak<CollectionView>(this)](DisplayLink&) {
            if (auto self = list.lock()) self->scrollAtEdge();
        });
    }
    followFinger();
}

// From now on the cell stays under the finger, whatever scrolls.
void CollectionView::takeHold(Point point) {
    auto& movement = *state_->movement;
    movement.start = movement.finger;
    movement.home = point;
    movement.grip = movement.cell->center() - point;
    movement.following = Window::beforeLayout([list = Weak<CollectionView>(this)] {
        if (auto self = list.lock()) self->followFinger();
    });
}

namespace {

// The list itself, or the one around it where it stands in a row and shows all its content.
Ref<ScrollView> scrollingList(ScrollView& list) {
    constexpr double rounding = 0.5;
    if (list.offsetRange().height > rounding) return list;
    for (View* view = list.superview(); view; view = view->superview()) {
        if (auto* around = dynamic_cast<ScrollView*>(view)) return scrollingList(*around);
    }
    return {};
}

}  // namespace

// While the finger is near the top or bottom the list scrolls along, the faster the nearer it is.
void CollectionView::scrollAtEdge() {
    auto list = window() ? scrollingList(*this) : nullptr;
    if (!list) return;
    constexpr double fastest = 10;  // points a frame
    double edge = std::min(40.0, list->bounds().height / 4);
    double y = convertPoint(state_->movement->finger, nullptr, list.get()).y;
    Rect free = list->bounds().inset(list->effectiveContentInset());
    double top = free.y - std::clamp(free.y, 0.0, list->wayOfTitle());
    double depth = std::max(0.0, y - free.maxY() + edge) - std::max(0.0, top + edge - y);
    Point offset = list->contentOffset();
    Point next = list->withinRange({offset.x, offset.y + std::clamp(depth / edge, -1.0, 1.0) * fastest});
    if (depth != 0 && next != offset) list->setContentOffset(next);
}

// The rows of later sections move up when the item joins them, so it goes before the one that follows.
std::optional<IndexPath> CollectionView::placeUnder(Point finger) {
    int section = state_->movement->from.section;
    auto lineHeight = state_->movement->lineHeight;
    auto place = indexPathForItem(finger);
    if (!lineHeight || (place && place->section <= section)) return place;
    auto next = indexPathForItem(finger + Point{0, *lineHeight});
    bool isFurtherOn = next && next->section > section && (!place || next->section == place->section);
    return isFurtherOn ? next : place;
}

// The cell stays within the list, which would cut it off, and where it is while another page covers the list. The page
// may change the list at every question, which ends the movement.
void CollectionView::followFinger() {
    if (!window()) return;
    State& state = *state_;
    Point point = convertPoint(state.movement->finger, nullptr, this);
    Ref<CollectionViewCell> cell = state.movement->cell;
    Point center = point + state.movement->grip;
    auto within = [](double middle, double length, double start, double end) {
        return std::max(start + length / 2, std::min(middle, end - length / 2));
    };
    cell->setCenter({within(center.x, cell->bounds().width, bounds().x, bounds().maxX()),
                     within(center.y, cell->bounds().height, bounds().y, bounds().maxY())});

    Size content = contentSize();  // a finger beyond its end means the last place
    Point inside{within(point.x, 1, 0, content.width), within(point.y, 1, 0, content.height)};
    auto proposed =
        length(point - state.movement->home) < GestureRecognizer::slack ? state.movement->from : placeUnder(inside);
    if (!state.movement || !proposed || *proposed == state.movement->proposed) return;
    state.movement->proposed = *proposed;
    auto delegate = listDelegate();
    IndexPath target = delegate ? delegate->targetForMove(*this, state.movement->from, *proposed) : *proposed;
    if (!state.movement || !contains(target) || target == state.movement->target) return;
    ItemCounts before = itemCounts(), after = before;
    --after[state.movement->from.section];
    ++after[target.section];
    ListChanges changes;
    changes.moveItem(state.movement->from, target);
    if (!changes.settle(before, after)) return;
    state.movement->target = target;
    state.movement->changes = std::move(changes);
    showWithNextPass(std::make_unique<Update>(Transaction::duration()));
}

namespace {

// In the order of the list: headers before the items of their section, footers after them.
IndexPath placeInOrder(const LayoutAttributes& element) {
    if (element.category != ElementCategory::supplementary) return element.indexPath;
    return {element.indexPath.section, element.kind == sectionFooter ? std::numeric_limits<int>::max() : -1};
}

}  // namespace

// How much the others move when the item leaves a line that it has to itself. None where items stand side by side.
std::optional<double> CollectionView::heightOfLine(IndexPath from) const {
    auto place = layout_->layoutAttributesForItem(from);
    if (!place || 2 * place->frame.width < bounds().width) return {};
    auto next = layout_->layoutAttributesForItem({from.section, from.item + 1});
    auto former = layout_->layoutAttributesForItem({from.section, from.item - 1});
    if (next) return next->frame.y - place->frame.y;
    return former ? place->frame.maxY() - former->frame.maxY() : place->frame.height;
}

// The element goes where it would stand if the moved item were dropped now. Items side by side take the places of their
// neighbours.
void CollectionView::makeRoom(LayoutAttributes& element) const {
    const auto& movement = *state_->movement;
    if (movement.lineHeight) {
        IndexPath from = movement.from, target = movement.target, place = placeInOrder(element);
        bool goesDown = from < target;
        if (goesDown && target.section == from.section) ++target.item;  // behind the one that stands there
        bool isPassed = goesDown ? from < place && place < target : target <= place && place < from;
        if (isPassed) element.frame.y += goesDown ? -*movement.lineHeight : *movement.lineHeight;
    } else if (element.category == ElementCategory::cell) {
        element.indexPath = movement.changes.oldPath(element.indexPath).value_or(element.indexPath);
        if (auto own = layout_->layoutAttributesForItem(element.indexPath))
            element.frame = Rect(element.frame.origin(), own->frame.size());
    }
}

// The layout counts as if the moved item were dropped, the views still as before.
std::optional<LayoutAttributes> CollectionView::placeOfItem(IndexPath path) const {
    const auto& movement = state_->movement;
    bool takesOthersPlace = movement && !movement->lineHeight;
    auto place =
        layout_->layoutAttributesForItem(takesOthersPlace ? movement->changes.newPath(path).value_or(path) : path);
    if (place && movement) makeRoom(*place);
    return place;
}

void CollectionView::endMovement() {
    State& state = *state_;
    if (!state.movement) return;
    IndexPath from = state.movement->from, to = state.movement->target;
    ListChanges changes = std::move(state.movement->changes);
    dropMovedItem();
    if (from == to) return;
    ItemCounts counts = itemCounts();
    --counts[from.section];
    ++counts[to.section];
    state.counts = counts;
    renumber(changes);
    // As in every batch, nothing is laid out before the page's data has changed.
    performBatchUpdates([&] {
        if (auto source = dataSource_.lock()) source->moveItem(*this, from, to);
    });
}

void CollectionView::cancelMovement() { dropMovedItem(); }

// All go to where they belong.
void CollectionView::dropMovedItem() {
    auto movement = std::exchange(state_->movement, {});
    if (!movement) return;
    movement->cell->isDragging_ = false;
    state_->layoutRevision = 0;  // also if no animation comes of it, as on a page that is covered
    showWithNextPass(std::make_unique<Update>(Transaction::duration()));
}

}  // namespace ui
