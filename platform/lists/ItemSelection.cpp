/*
 * Keeps the set of selected items and follows the one touch that may change it. A touch highlights
 * its item at first, and ends either released without effect or as a tap, which asks the delegate
 * and then updates the selection. Since delegate calls may change the list, the press holds paths
 * that renumber() can correct, and code after such a call reads press_ again.
 */
#include "platform/lists/ItemSelection.h"

#include "platform/layers/Animation.h"
#include "platform/layers/Transaction.h"
#include "platform/lists/ListChanges.h"

namespace ui {

void CollectionView::ItemSelection::select(IndexPath path, bool animated) {
    paths_.insert(path);
    updateCell(path, animated);
}

void CollectionView::ItemSelection::deselect(IndexPath path, bool animated) {
    if (paths_.erase(path)) updateCell(path, animated);
}

// Reads the state from contains(), so paths_ must be changed before. An item without a cell is
// still selected or deselected in paths_.
void CollectionView::ItemSelection::updateCell(IndexPath path, bool animated) {
    auto cell = list_.cellForItem(path);
    if (!cell) return;
    auto update = [&] { cell->setSelected(contains(path)); };
    if (!animated) return update();
    animate(Transaction::duration(), update);
}

// If the pressed item is gone, the press ends, which the methods that are waiting for a delegate
// notice by an empty press_.
void CollectionView::ItemSelection::renumber(const ListChanges& changes) {
    paths_ = changes.newPaths(paths_);
    if (!press_) return;
    if (auto path = changes.newPath(press_->path)) {
        press_->path = *path;
        press_->others = changes.newPaths(press_->others);
    } else {
        press_.reset();
    }
}

void CollectionView::ItemSelection::clear() {
    paths_.clear();
    press_.reset();
}

bool CollectionView::ItemSelection::allowsSeveral() const {
    return list_.isEditing_ ? list_.allowsMultipleSelectionWhileEditing_ : list_.allowsMultipleSelection_;
}

// Permission to select several items includes permission to select one, even if single selection
// is off.
bool CollectionView::ItemSelection::allowsAny() const {
    return allowsSeveral() || (list_.isEditing_ ? list_.allowsSelectionWhileEditing_ : list_.allowsSelection_);
}

// Touches. The page may change the list whenever the delegate is called, which may remove the pressed item.

void CollectionView::ItemSelection::touchBegan(Touch& touch) {
    auto path = press_ || !allowsAny() ? std::nullopt : list_.itemHolding(touch.view().get());
    if (!path) return;
    // The press is stored before the delegate is asked, so that renumber() can correct it during
    // the call. A second touch is ignored while it lasts.
    press_ = {touch, *path};
    auto delegate = list_.listDelegate();
    if (delegate && !delegate->shouldHighlightItem(list_, *path)) press_.reset();
    if (auto cell = pressedCell()) cell->setHighlighted(true);
}

void CollectionView::ItemSelection::touchMoved(const Touch& touch) {
    if (isPressing(touch) && touch.hasMoved()) releasePress();
}

void CollectionView::ItemSelection::touchEnded(const Touch& touch) {
    // A touch that moved too far just before its end is released here and does not count as a tap.
    touchMoved(touch);
    if (!isPressing(touch)) return;
    list_.window() ? tapPressedItem() : releasePress();  // the page may have closed since the touch began
}

void CollectionView::ItemSelection::touchCancelled(const Touch& touch) {
    if (isPressing(touch)) releasePress();
}

Ref<CollectionViewCell> CollectionView::ItemSelection::pressedCell() const {
    return press_ ? list_.cellForItem(press_->path) : nullptr;
}

void CollectionView::ItemSelection::releasePress() {
    // The cell is found through press_, so it must be reset last.
    if (auto cell = pressedCell()) cell->setHighlighted(false);
    press_.reset();
}

void CollectionView::ItemSelection::tapPressedItem() {
    auto delegate = list_.listDelegate();
    IndexPath path = press_->path;
    if (list_.isEditing_ && allowsSeveral() && contains(path)) {
        releasePress();
        deselect(path, false);
        if (delegate) delegate->didDeselectItem(list_, path);
        return;
    }
    if (delegate && !delegate->shouldSelectItem(list_, path)) return releasePress();

    // The items to deselect are kept in the press and not in a local copy, so that renumber()
    // corrects them between the delegate's calls.
    if (press_ && !allowsSeveral()) press_->others = paths_;
    while (press_ && !press_->others.empty()) {
        IndexPath other = press_->others.extract(press_->others.begin()).value();
        // With items 1 and 4 selected, a tap on 4 deselects 1 and skips 4, which stays selected.
        // Items that the delegate has deselected meanwhile are skipped, too.
        if (other == press_->path || !contains(other)) continue;
        deselect(other, false);
        if (delegate) delegate->didDeselectItem(list_, other);
    }
    if (!press_) return;
    // The item may have a new path since the tap began.
    path = press_->path;
    select(path, false);
    releasePress();
    if (delegate) delegate->didSelectItem(list_, path);
}

}  // namespace ui
