/*
 * Tracks which item is pressed and which is selected, and shows both on the item views. A touch
 * highlights the item under it; if it ends without a drag, that item becomes the selected one and
 * the handler decides whether it stays so. Both marks change through setMarkedItem(), which stores
 * the index and then lets showState() update the former and the new item.
 */
#include <algorithm>

#include "platform/input/Touch.h"
#include "quellan/shelves/HorizontalShelfView.h"

namespace quellan {

void HorizontalShelfView::setDidSelectHandler(std::function<bool(int)> handler) {
    didSelectHandler_ = std::move(handler);
}

void HorizontalShelfView::selectItem(int index) {
    setMarkedItem(highlightedItem_, {});
    setMarkedItem(selectedItem_, index);
}

void HorizontalShelfView::deselectItem() {
    setMarkedItem(highlightedItem_, {});
    setMarkedItem(selectedItem_, {});
}

// An index out of range, such as 5 with 5 items, clears the mark. The new value is stored before
// showState() runs, since that compares with the members.
void HorizontalShelfView::setMarkedItem(std::optional<int>& marked, std::optional<int> index) {
    if (index && (*index < 0 || *index >= dataSource_->numberOfItems())) index.reset();
    auto former = std::exchange(marked, index);
    showState(former);
    if (index != former) showState(index);
}

void HorizontalShelfView::showState(std::optional<int> index) {
    using enum HorizontalShelfSelectionState;
    auto view = index ? viewForItem(*index) : nullptr;
    // The highlight wins over the selection, so a selected item still reacts to being pressed.
    if (view)
        dataSource_->apply(index == highlightedItem_ ? highlighted : index == selectedItem_ ? selected : none, *view);
}

// Touches. Only one touch is tracked at a time. Buttons inside an item handle their touches themselves.

std::optional<int> HorizontalShelfView::itemHolding(const ui::View* view) const {
    while (view && view->superview() != this) view = view->superview();
    auto found = std::ranges::find_if(viewsByIndex_, [&](const auto& shown) { return shown.second == view; });
    return found == viewsByIndex_.end() ? std::nullopt : std::optional(found->first);
}

void HorizontalShelfView::touchesBegan(const ui::Touches& touches) {
    using enum ui::Touch::Phase;
    if (currentTouch_ && currentTouch_->phase() != ended && currentTouch_->phase() != cancelled) return;
    currentTouch_ = touches.front();
    setMarkedItem(highlightedItem_, itemHolding(currentTouch_->view().get()));
}

// didSelectHandler_ may reload or release this view.
void HorizontalShelfView::touchesEnded(const ui::Touches& touches) {
    if (!currentTouch_ || std::ranges::count(touches, currentTouch_) == 0) return;
    currentTouch_ = nullptr;
    auto touched = isDragging() ? std::nullopt : highlightedItem_;
    setMarkedItem(highlightedItem_, {});
    setMarkedItem(selectedItem_, touched);
    if (!selectedItem_ || !didSelectHandler_) return;
    // Keeps this view alive for deselectItem(). The copied handler likewise outlives a replacement
    // of didSelectHandler_ during the call.
    Ref<HorizontalShelfView> self = this;
    auto handler = didSelectHandler_;
    if (handler(*selectedItem_)) deselectItem();
}

void HorizontalShelfView::touchesCancelled(const ui::Touches&) {
    currentTouch_ = nullptr;
    deselectItem();
}

}  // namespace quellan
