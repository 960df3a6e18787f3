#pragma once

#include "kit/presenters/CollectionPresenterView.h"
#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

// The base of presenters of lists in which the user can move, delete and select rows. Edits change the list at once,
// then the library. If the library refuses an edit, the list is reloaded.
//
// Index paths may be past the end: rows can be dropped there, and a selected row may have been removed meanwhile.
class EditingShelfPresenter : public ShelfListPresenter {
public:
    void setView(Weak<EditablePresenterView> view) { LoadingCycle::setView(std::move(view)); }

    bool isEditing() const { return isEditing_; }
    virtual void setEditing(bool isEditing);

    // For moves and deletions that the list view itself has already animated: the view is not notified of `changes`.
    void performUIDrivenChanges(const std::function<void()>& changes);

    virtual bool canMoveItem(ui::IndexPath path) const { return false; }  // also whether a row can be dropped there
    void moveItem(ui::IndexPath from, ui::IndexPath to);
    virtual bool canDeleteItem(ui::IndexPath path) const { return false; }
    void deleteItem(ui::IndexPath path);
    virtual std::optional<ui::IndexPath> indexPathForInsertCell() const { return {}; }

    virtual bool canSelectItem(ui::IndexPath path) const { return bool(actionOf(model(path))); }
    virtual bool isSelected(ui::IndexPath path) const { return false; }  // whether the row stays highlighted
    virtual bool shouldDeselectItem(ui::IndexPath path) const { return true; }
    virtual void didDeselectItem(ui::IndexPath path) {}

protected:
    // Apply an edit to the library. The list already shows it.
    virtual Promise<Done> didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to);
    virtual Promise<Done> didDeleteItem(const Ref<ModelProtocol>& item);

    // Changes the data. Also animates the rows, unless performUIDrivenChanges() is running.
    void update(const CollectionPresenterViewUpdates& updates, const std::function<void()>& applyData);

private:
    bool isEditing_ = false;
    ui::Subscription heldReloads_;  // active while the user edits the list
    int uiDrivenChanges_ = 0;       // the number of performUIDrivenChanges() calls that are running
};

}  // namespace velmora
