/*
 * Hands selection calls and the first touch of an event on to state_->selection, except for
 * selecting items that the list doesn't contain and for touches that begin while an item is being
 * moved.
 */
#include "platform/lists/CollectionViewState.h"

// Selection and the touches that change it, which ItemSelection handles.

namespace ui {

void CollectionView::selectItem(std::optional<IndexPath> path, bool animated) {
    if (!path) {
        // Null clears the selection. The loop runs over a copy of the paths, because
        // deselectItem() changes the collection they come from.
        for (IndexPath selected : indexPathsForSelectedItems()) deselectItem(selected, animated);
    } else if (contains(*path)) {
        state_->selection.select(*path, animated);
    }
}

void CollectionView::deselectItem(IndexPath path, bool animated) { state_->selection.deselect(path, animated); }

std::vector<IndexPath> CollectionView::indexPathsForSelectedItems() const {
    const auto& paths = state_->selection.paths();
    return {paths.begin(), paths.end()};
}

void CollectionView::touchesBegan(const Touches& touches) {
    if (state_->movement) return;  // another finger is moving an item
    Ref<CollectionView> self = this;  // the delegate may release the list
    // Follows one finger; further touches in the same event have no effect on the selection.
    state_->selection.touchBegan(*touches.front());
}

void CollectionView::touchesMoved(const Touches& touches) { state_->selection.touchMoved(*touches.front()); }

void CollectionView::touchesEnded(const Touches& touches) {
    Ref<CollectionView> self = this;
    state_->selection.touchEnded(*touches.front());
}

void CollectionView::touchesCancelled(const Touches& touches) { state_->selection.touchCancelled(*touches.front()); }

}  // namespace ui
