/*
 * Keeps a cell's content view and its optional backgrounds stacked behind its other subviews, with
 * one shared function for swapping them, and turns the selected and highlighted flags into the
 * alpha of one background.
 */
#include "platform/lists/CollectionViewCell.h"

namespace ui {

constinit const CellClass CollectionViewCell::cellClass{"CollectionViewCell", makeCell<CollectionViewCell>};

CollectionViewCell::CollectionViewCell() { replace(contentView_, make<View>(), 0); }

void CollectionViewCell::setBackgroundView(Ref<View> view) { replace(backgroundView_, std::move(view), 0); }

void CollectionViewCell::setSelectedBackgroundView(Ref<View> view) {
    // Index 1 is just in front of an existing background view. A background view set later goes in
    // at 0 and pushes this one forward, so both orders of calls give the same stack.
    replace(selectedBackgroundView_, std::move(view), backgroundView_ ? 1 : 0);
    showSelection();
}

void CollectionViewCell::replace(Ref<View>& part, Ref<View> view, size_t index) {
    if (part == view) return;
    if (part) part->removeFromSuperview();
    part = std::move(view);
    if (!part) return;
    part->setFrame(bounds());
    part->setAutoresizing({true, true});
    insertSubview(part, index);
}

void CollectionViewCell::setSelected(bool selected) {
    isSelected_ = selected;
    showSelection();
}

void CollectionViewCell::setHighlighted(bool highlighted) {
    isHighlighted_ = highlighted;
    showSelection();
}

void CollectionViewCell::setEditing(bool editing) { isEditing_ = editing; }

// Changes the alpha, so that the background fades when the selection changes with an animation.
void CollectionViewCell::showSelection() {
    if (selectedBackgroundView_) selectedBackgroundView_->setAlpha(isSelected_ || isHighlighted_ ? 1 : 0);
}

}  // namespace ui
