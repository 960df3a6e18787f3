#pragma once

#include "kit/presenters/CollectionPresenterView.h"
#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

// The base of presenters whose list the user can edit: move rows, delete them, choose one. The list changes at once and
// the library after it; if that refuses, the list is loaded again and everything is back in its place.
//
// Paths may lie just past the end: a row is dropped there, or has gone since it was chosen.
class EditingShelfPresenter : public ShelfListPresenter {
public:
    void setView(Weak<EditablePresenterView> view) { LoadingCycle::setView(std::move(view)); }

    bool isEditing() const { return isEditing_; }
    virtual void setEditing(bool isEditing);

    // For what the page itself has done or is doing to its rows: the view hears nothing of the changes inside.
    void performUIDrivenChanges(const std::function<void()>& changes);

    virtual bool canMoveItem(ui::IndexPath path) const { return false; }  // or drop one there
    void moveItem(ui::IndexPath from, ui::IndexPath to);
    virtual bool canDeleteItem(ui::IndexPath path) const { return false; }
    void deleteItem(ui::IndexPath path);
    virtual std::optional<ui::IndexPath> indexPathForInsertCell() const { return {}; }

    virtual bool canSelectItem(ui::IndexPath path) const { return bool(actionOf(model(path))); }
    virtual bool isSelected(ui::IndexPath path) const { return false; }  // and stays so on the screen
    virtual bool shouldDeselectItem(ui::IndexPath path) const { return true; }
    virtual void didDeselectItem(ui::IndexPath path) {}

protected:
    // What the library has to do, when the list shows it already.
    virtual Promise<Done> didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to);
    virtual Promise<Done> didDeleteItem(const Ref<ModelProtocol>& item);

    // Changes the data, and the rows on the screen with it unless the page does that.
    void update(const CollectionPresenterViewUpdates& updates, const std::function<void()>& applyData);

private:
    bool isEditing_ = false;
    ui::Subscription heldReloads_;  // while the user edits the list
    int uiDrivenChanges_ = 0;       // nested
};

}  // namespace velmora
