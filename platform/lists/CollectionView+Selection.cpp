#include "platform/lists/CollectionViewState.h"

// Touches and the selection. Whatever the page does meanwhile, the touched item keeps its identity: it is renumbered
// with the others and forgotten when it goes.

namespace ui {

void CollectionView::selectItem(std::optional<IndexPath> path, bool animated) {
    if (!path) {
        for (IndexPath selected : std::set(state_->selection)) deselectItem(selected, animated);
    } else if (contains(*path)) {
        state_->selection.insert(*path);
        showSelection(*path, animated);
    }
}

void CollectionView::deselectItem(IndexPath path, bool animated) {
    if (state_->selection.erase(path)) showSelection(path, animated);
}

void CollectionView::showSelection(IndexPath path, bool animated) {
    auto cell = cellForItem(path);
    if (!cell) return;
    auto show = [&] { cell->setSelected(state_->selection.contains(path)); };
    if (!animated) return show();
    animate(Transaction::duration(), show);
}

std::vector<IndexPath> CollectionView::indexPathsForSelectedItems() const {
    return {state_->selection.begin(), state_->selection.end()};
}

bool CollectionView::selectsSeveral() const {
    return isEditing_ ? allowsMultipleSelectionWhileEditing_ : allowsMultipleSelection_;
}

bool CollectionView::selectsAny() const {
    return selectsSeveral() || (isEditing_ ? allowsSelectionWhileEditing_ : allowsSelection_);
}

// Touches.

void CollectionView::touchesBegan(const Touches& touches) {
    State& state = *state_;
    auto path = state.press || !selectsAny() ? std::nullopt : itemHolding(touches.front()->view().get());
    if (!path) return;
    Ref<CollectionView> self = this;
    state.press = {touches.front(), *path};
    auto delegate = listDelegate();
    if (delegate && !delegate->shouldHighlightItem(*this, *path)) state.press.reset();
    if (auto cell = pressedCell()) cell->setHighlighted(true);
}

// Who moves the finger does not mean a tap, also where nothing follows it.
void CollectionView::touchesMoved(const Touches& touches) {
    if (isPressing(*touches.front()) && touches.front()->hasMoved()) releasePress();
}

void CollectionView::touchesEnded(const Touches& touches) {
    Ref<CollectionView> self = this;
    touchesMoved(touches);
    if (!isPressing(*touches.front())) return;
    window() ? tapPressedItem() : releasePress();  // its page may have closed under the finger
}

void CollectionView::touchesCancelled(const Touches& touches) {
    if (isPressing(*touches.front())) releasePress();
}

bool CollectionView::isPressing(const Touch& touch) const { return state_->press && state_->press->touch == &touch; }

std::optional<IndexPath> CollectionView::itemHolding(const View* view) const {
    while (view && view->superview() != this) view = view->superview();
    for (const auto& [key, element] : state_->shown) {
        if (element.view == view && key.category == ElementCategory::cell && !state_->isReloadDue) return key.path;
    }
    return {};
}

Ref<CollectionViewCell> CollectionView::pressedCell() {
    return state_->press ? cellForItem(state_->press->path) : nullptr;
}

void CollectionView::releasePress() {
    if (auto cell = pressedCell()) cell->setHighlighted(false);
    state_->press.reset();
}

// The page may change the list at every call, which may take the pressed item away.
void CollectionView::tapPressedItem() {
    State& state = *state_;
    auto delegate = listDelegate();
    IndexPath path = state.press->path;
    if (isEditing_ && selectsSeveral() && state.selection.contains(path)) {
        releasePress();
        deselectItem(path, false);
        if (delegate) delegate->didDeselectItem(*this, path);
        return;
    }
    if (delegate && !delegate->shouldSelectItem(*this, path)) return releasePress();

    if (state.press && !selectsSeveral()) state.press->others = state.selection;
    while (state.press && !state.press->others.empty()) {
        IndexPath other = state.press->others.extract(state.press->others.begin()).value();
        if (other == state.press->path || !state.selection.contains(other)) continue;
        deselectItem(other, false);
        if (delegate) delegate->didDeselectItem(*this, other);
    }
    if (!state.press) return;
    path = state.press->path;
    selectItem(path, false);
    releasePress();
    if (delegate) delegate->didSelectItem(*this, path);
}

}  // namespace ui
