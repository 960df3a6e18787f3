#include "platform/lists/ItemMovement.h"

#include <algorithm>
#include <limits>

#include "platform/input/GestureRecognizer.h"
#include "platform/lists/CollectionViewState.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

// How far the other elements move when the item leaves its line; nullopt if the line has room for several such items.
std::optional<double> heightOfLine(CollectionViewLayout& layout, IndexPath path, double listWidth) {
    auto item = layout.layoutAttributesForItem(path);
    if (!item || 2 * item->frame.width <= listWidth) return {};
    auto next = layout.layoutAttributesForItem({path.section, path.item + 1});
    auto previous = layout.layoutAttributesForItem({path.section, path.item - 1});
    if (next) return next->frame.y - item->frame.y;
    return previous ? item->frame.maxY() - previous->frame.maxY() : item->frame.height;
}

}  // namespace

CollectionView::ItemMovement::ItemMovement(CollectionView& list, Ref<CollectionViewCell> cell, IndexPath path)
    : list_(list),
      cell_(std::move(cell)),
      from_(path),
      proposed_(path),
      target_(path),
      lineHeight_(heightOfLine(*list.layout_, path, list.bounds().width)) {}

bool CollectionView::ItemMovement::isOver() const { return list_.state_->movement != this; }

void CollectionView::ItemMovement::followTo(Point finger) {
    finger_ = convertPoint(finger, &list_, nullptr);
    if (!following_) attachCell(finger);
    if (!scroll_ && length(finger_ - start_) >= GestureRecognizer::slack) {
        scroll_ = make<DisplayLink>([movement = Weak<ItemMovement>(this)](DisplayLink&) {
            if (auto self = movement.lock()) self->scrollAtEdge();
        });
    }
    followFinger();
}

// From now on the cell stays under the finger, also when the list or a scroll view around it scrolls.
void CollectionView::ItemMovement::attachCell(Point finger) {
    start_ = finger_;
    contentStart_ = finger;
    centerOffset_ = cell_->center() - finger;
    following_ = Window::beforeLayout([movement = Weak<ItemMovement>(this)] {
        if (auto self = movement.lock()) self->followFinger();
    });
}

// The cell stays where it is while another page covers the list. The list's own page may change or release the list
// whenever the layout or the delegate is called, which ends the movement.
void CollectionView::ItemMovement::followFinger() {
    if (!list_.window()) return;
    Ref<CollectionView> list = &list_;
    Point finger = convertPoint(finger_, nullptr, &list_);
    placeCell(finger);

    auto proposed = length(finger - contentStart_) < GestureRecognizer::slack ? from_ : targetAt(finger);
    if (isOver() || !proposed || *proposed == proposed_) return;
    proposed_ = *proposed;
    auto delegate = list->listDelegate();
    IndexPath target = delegate ? delegate->targetForMove(*list, from_, proposed_) : proposed_;
    if (isOver() || !list->contains(target) || target == target_) return;
    ItemCounts before = list->itemCounts(), after = before;
    --after[from_.section];
    ++after[target.section];
    ListChanges changes;
    changes.moveItem(from_, target);
    if (!changes.settle(before, after)) return;
    target_ = target;
    changes_ = std::move(changes);
    list->showWithNextPass(std::make_unique<Update>(Transaction::duration()));
}

namespace {

// The center nearest to `center` at which a cell of this length does not extend beyond `start` or `end`.
double centerWithin(double center, double length, double start, double end) {
    return std::max(start + length / 2, std::min(center, end - length / 2));
}

}  // namespace

// Keeps the cell within the list, which would clip it.
void CollectionView::ItemMovement::placeCell(Point finger) {
    Point center = finger + centerOffset_;
    Size size = cell_->bounds().size();
    Rect visible = list_.bounds();
    cell_->setCenter({centerWithin(center.x, size.width, visible.x, visible.maxX()),
                      centerWithin(center.y, size.height, visible.y, visible.maxY())});
}

// The position to propose for the item while the finger is at `point`; beyond the end of the content, the last one.
std::optional<IndexPath> CollectionView::ItemMovement::targetAt(Point point) const {
    Size content = list_.contentSize();
    point = {centerWithin(point.x, 1, 0, content.width), centerWithin(point.y, 1, 0, content.height)};
    auto path = list_.indexPathForItem(point);
    int section = from_.section;
    if (!lineHeight_ && path && path->section < section) {
        // Over fixed rows above a grid, the item goes to the first position of its own section.
        auto source = list_.dataSource_.lock();
        return source && source->canMoveItem(list_, *path) ? path : IndexPath{section, 0};
    }
    if (!lineHeight_ || (path && path->section <= section)) return path;
    // In later sections, the row at `point` moves up to make room, so the item goes before the following row.
    auto next = list_.indexPathForItem(point + Point{0, *lineHeight_});
    bool isFurtherOn = next && next->section > section && (!path || next->section == path->section);
    return isFurtherOn ? next : path;
}

namespace {

// Returns the list if it can scroll vertically, else the nearest scroll view around it that can, else null.
Ref<ScrollView> scrollingList(ScrollView& list) {
    constexpr double rounding = 0.5;
    if (list.offsetRange().height > rounding) return list;
    for (View* view = list.superview(); view; view = view->superview()) {
        if (auto* around = dynamic_cast<ScrollView*>(view)) return scrollingList(*around);
    }
    return {};
}

}  // namespace

// Scrolls while the finger is near the top or bottom, the faster the nearer it is.
void CollectionView::ItemMovement::scrollAtEdge() {
    auto list = list_.window() ? scrollingList(list_) : nullptr;
    if (!list) return;
    constexpr double fastest = 10;  // points per frame
    double edge = std::min(40.0, list->bounds().height / 4);
    double y = convertPoint(finger_, nullptr, list.get()).y;
    Rect free = list->bounds().inset(list->effectiveContentInset());
    double top = free.y - std::clamp(free.y, 0.0, list->titleCollapseDistance());
    double depth = std::max(0.0, y - free.maxY() + edge) - std::max(0.0, top + edge - y);
    Point offset = list->contentOffset();
    Point next = list->withinRange({offset.x, offset.y + std::clamp(depth / edge, -1.0, 1.0) * fastest});
    if (depth != 0 && next != offset) list->setContentOffset(next);
}

namespace {

// The position of an element among all items: headers come before the items of their section, footers after them.
IndexPath positionAmongItems(const LayoutAttributes& element) {
    if (element.category != ElementCategory::supplementary) return element.indexPath;
    return {element.indexPath.section, element.kind == sectionFooter ? std::numeric_limits<int>::max() : -1};
}

}  // namespace

void CollectionView::ItemMovement::makeRoom(LayoutAttributes& element) const {
    if (lineHeight_) {
        IndexPath end = target_, position = positionAmongItems(element);
        bool goesDown = from_ < target_;
        if (goesDown && end.section == from_.section) ++end.item;  // the item at target_ moves up, too
        bool isPassed = goesDown ? from_ < position && position < end : end <= position && position < from_;
        if (isPassed) element.frame.y += goesDown ? -*lineHeight_ : *lineHeight_;
    } else if (element.category == ElementCategory::cell) {
        // Items that are side by side take the positions of their neighbors, but keep their own sizes.
        element.indexPath = changes_.oldPath(element.indexPath).value_or(element.indexPath);
        if (auto own = list_.layout_->layoutAttributesForItem(element.indexPath))
            element.frame = Rect(element.frame.origin(), own->frame.size());
    }
}

std::optional<LayoutAttributes> CollectionView::ItemMovement::attributesForItem(IndexPath path) const {
    auto item = list_.layout_->layoutAttributesForItem(lineHeight_ ? path : changes_.newPath(path).value_or(path));
    if (item) makeRoom(*item);
    return item;
}

}  // namespace ui
