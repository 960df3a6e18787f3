/*
 * Adds a remove button to the artwork-over-text cell. Two switches control it: setCanDelete()
 * unhides the button, and editing gives it a frame, so it shows only when both are on. A tap runs
 * the action stored by setDeleteAction().
 */
#include "quellan/lockups/EditableLockupCollectionViewCell.h"

#include "platform/controls/Button.h"
#include "quellan/theme/BundleImage.h"

namespace quellan {

namespace {

// The button spans -7 to 15 on both axes, so it straddles the cell's top left corner.
constexpr ui::Rect removeButtonFrame{-7, -7, 22, 22};

}  // namespace

constinit const ModelViewClass EditableLockupCollectionViewCell::cellClass =
    modelViewClass<EditableLockupCollectionViewCell>("EditableLockupCollectionViewCell");

ui::Size EditableLockupCollectionViewCell::size(const Lockup&, ui::Size, bool, const PageTraitEnvironment& page) {
    return itemSize(page.pageColumnWidth(), page.traitCollection());
}

EditableLockupCollectionViewCell::EditableLockupCollectionViewCell() : removeButton_(make<ui::Button>()) {
    removeButton_->setImage(bundleImage("RemoveControlMinus"));
    removeButton_->setBackgroundImage(bundleImage("RemoveControlStroke"));
    removeButton_->setTintColor(ui::Color::tintRed());
    removeButton_->setAbsorbsDoubleTaps(true);
    // The action is read at the tap, so it can be set or replaced at any time; without one the tap
    // does nothing. The local copy stays alive if the call replaces deleteAction_.
    removeButton_->addTarget(*this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        if (auto remove = deleteAction_) remove();
    });
    removeButton_->setHidden(true);
    contentView().addSubview(removeButton_);
}

void EditableLockupCollectionViewCell::apply(Lockup& lockup, ModelViewLayoutAxis, bool, const Hints&,
                                             const PageTraitEnvironment& page) {
    show(lockup, page.pageColumnWidth());
}

void EditableLockupCollectionViewCell::setCanDelete(bool canDelete) { removeButton_->setHidden(!canDelete); }

void EditableLockupCollectionViewCell::setEditing(bool editing) {
    ArtworkOverTextCell::setEditing(editing);
    // layoutSubviews() picks the button's frame by isEditing(), so a change needs a new layout.
    setNeedsLayout();
}

void EditableLockupCollectionViewCell::layoutSubviews() {
    ArtworkOverTextCell::layoutSubviews();
    removeButton_->setFrame(isEditing() ? removeButtonFrame : ui::Rect());
}

// The remove button extends beyond the cell's bounds.
ui::View* EditableLockupCollectionViewCell::hitTest(ui::Point point) {
    // The button goes first, with the point in its own coordinates, since the base class need not
    // look outside the bounds.
    if (auto* button = removeButton_->hitTest(ui::convertPoint(point, this, removeButton_.get()))) return button;
    return ArtworkOverTextCell::hitTest(point);
}

}  // namespace quellan
