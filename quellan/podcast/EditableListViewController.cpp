/*
 * Passes the list's questions about selecting and moving rows to the shelf data source, which is
 * created here for the same presenter as the list. Switching the editing mode also switches the
 * previews, as the two exclude each other.
 */
#include "quellan/podcast/EditableListViewController.h"

namespace quellan {

// The presenter is copied for both uses. Moving it in one of them could leave the other with null,
// since the order in which arguments are evaluated is not fixed.
EditableListViewController::EditableListViewController(Ref<ui::CollectionViewLayout> layout,
                                                       Ref<EditingShelfPresenter> presenter,
                                                       Ref<ArtworkLoader> artworkLoader)
    : ShelfListViewController(std::move(layout), presenter, std::move(artworkLoader),
                              make<EditingShelfDataSource>(presenter)) {
    setAllowsInteractiveMovement(false);  // a long press opens a preview instead
}

void EditableListViewController::setListEditing(bool isEditing) {
    auto* list = collectionViewIfLoaded();
    // Before the view is loaded, the call has no effect and does not force loading.
    if (!list) return;
    list->setEditing(isEditing, true);
    setOffersPreviews(!isEditing);
    // Comes last, so that the list is already in its new mode.
    didSetEditing(*list);
}

// Selection.

bool EditableListViewController::shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) {
    return shelfDataSource().shouldHighlightItem(path);
}
bool EditableListViewController::shouldSelectItem(ui::CollectionView&, ui::IndexPath path) {
    return shelfDataSource().shouldSelectItem(path);
}
void EditableListViewController::didDeselectItem(ui::CollectionView&, ui::IndexPath path) {
    shelfDataSource().didDeselectItem(path);
}

// Moving.

bool EditableListViewController::canMoveItem(ui::CollectionView&, ui::IndexPath path) {
    return shelfDataSource().canMoveItem(path);
}
ui::IndexPath EditableListViewController::targetForMove(ui::CollectionView&, ui::IndexPath from,
                                                        ui::IndexPath proposed) {
    // The data source decides where a dragged row lands, which may differ from the proposed place.
    return shelfDataSource().targetIndexPath(from, proposed);
}
void EditableListViewController::moveItem(ui::CollectionView&, ui::IndexPath from, ui::IndexPath to) {
    // Updates the data only. Nothing here moves the row in the list.
    shelfDataSource().moveItem(from, to);
}

}  // namespace quellan
