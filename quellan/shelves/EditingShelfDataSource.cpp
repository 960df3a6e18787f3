/*
 * Answers the list's questions about editing from the presenter, and passes moves, deletions and
 * selections on to it. A removable cell gets its delete action when it is displayed; the action
 * later finds the cell's current position, deletes the item from the presenter and then the row
 * from the list. The presenter holds the selection, which is copied to the list when a cell
 * appears and restored after a tap where needed.
 */
#include "quellan/shelves/EditingShelfDataSource.h"

#include "platform/base/MainQueue.h"
#include "quellan/shelves/RemovableCell.h"

namespace quellan {

EditingShelfDataSource::EditingShelfDataSource(Ref<EditingShelfPresenter> presenter)
    : ShelfDataSource(presenter), presenter_(std::move(presenter)) {}

ui::CellEditingStyle EditingShelfDataSource::editingStyle(ui::IndexPath path) const {
    // Tested first, so the insert row keeps its insert style whatever canDeleteItem() says about
    // it.
    if (path == presenter_->indexPathForInsertCell()) return ui::CellEditingStyle::insert;
    return presenter_->canDeleteItem(path) ? ui::CellEditingStyle::remove : ui::CellEditingStyle::none;
}

bool EditingShelfDataSource::shouldIndentWhileEditing(ui::IndexPath path, const ui::CollectionView& list) const {
    return list.allowsMultipleSelectionWhileEditing() || editingStyle(path) != ui::CellEditingStyle::none;
}

// Moving and deleting.

ui::IndexPath EditingShelfDataSource::targetIndexPath(ui::IndexPath from, ui::IndexPath proposed) const {
    // Both ends must be movable, otherwise the row goes back to where it started. Dragging row 2
    // onto a fixed row 0 gives 2.
    return canMoveItem(from) && canMoveItem(proposed) ? proposed : from;
}

void EditingShelfDataSource::moveItem(ui::IndexPath from, ui::IndexPath to) {
    presenter_->performUIDrivenChanges([&] { presenter_->moveItem(from, to); });
}

void EditingShelfDataSource::deleteItem(ui::IndexPath path) {
    presenter_->performUIDrivenChanges([&] { presenter_->deleteItem(path); });
}

void EditingShelfDataSource::makeRemovable(ui::CollectionViewCell& cell, ui::IndexPath path, ui::CollectionView& list) {
    auto* removable = dynamic_cast<RemovableCell*>(&cell);
    if (!removable) return;
    cell.setEditing(presenter_->isEditing());
    removable->setCanDelete(presenter_->canDeleteItem(path));
    // The cell holds this action, so strong references to the list or the data source could form a
    // cycle. The path is not captured either, since rows may shift before the user deletes; the
    // cell itself is looked up instead.
    removable->setDeleteAction([self = Weak<EditingShelfDataSource>(this), shown = Weak<ui::ReusableView>(cell),
                                weakList = Weak<ui::CollectionView>(list)] {
        auto source = self.lock();
        auto list = weakList.lock();
        if (source && list) source->removeItem(shown, *list);
    });
}

// Reloads the list instead if it has already removed the cell, since the cell's item is then unknown.
void EditingShelfDataSource::removeItem(const Weak<ui::ReusableView>& shown, ui::CollectionView& list) {
    auto position = positionOf(shown);
    if (!position) return list.reloadData();
    // The presenter goes first, so that the data already lacks the item when the list removes its
    // row.
    deleteItem(position->path);
    list.deleteItems({position->path});
}

// Selection.

void EditingShelfDataSource::willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                                         const PageTraitEnvironment& page, ui::CollectionView& list) {
    ShelfDataSource::willDisplay(cell, path, loader, page, list);
    makeRemovable(cell, path, list);
    if (!presenter_->isSelected(path)) return;
    // Runs after the current display pass. By then the item may have moved or lost its selection,
    // so both its position and its state are looked up again.
    ui::MainQueue::post(atPositionOf(cell, [this](const Position& position) {
        if (presenter_->isSelected(position.path)) position.list->selectItem(position.path, false);
    }));
}

void EditingShelfDataSource::didSelectItem(ui::IndexPath shown, ui::IndexPath inPresenter, ui::CollectionView& list) {
    // The base class may run an action that releases the page. These references keep this object
    // and the list alive until the end of the function.
    Ref<ui::Object> self(this), keptList(list);
    Weak<ui::ReusableView> cell = list.cellForItem(shown);
    ShelfDataSource::didSelectItem(shown, inPresenter, list);
    auto position = positionOf(cell);
    // The path may have changed during the call above, hence the lookup by cell. If the cell is
    // gone, nothing is selected again.
    if (position && !presenter_->shouldDeselectItem(position->path)) list.selectItem(position->path, false);
}

}  // namespace quellan
