/*
 * Moves and deletions change the shelf's data at once through update(), and then go to the library
 * through a hook that subclasses override. The data change runs inside the view's row animation,
 * or on its own if the list view has already moved the rows. Reloads are held while editing is on.
 */
#include "kit/presenters/EditingShelfPresenter.h"

#include <algorithm>

#include "kit/providers/Unsupported.h"

namespace velmora {

void EditingShelfPresenter::setEditing(bool isEditing) {
    if (isEditing == isEditing_) return;
    isEditing_ = isEditing;
    if (auto view = viewAs<EditablePresenterView>()) view->setListEditing(isEditing);
    heldReloads_ = isEditing ? holdReloads() : ui::Subscription();
}

void EditingShelfPresenter::performUIDrivenChanges(const std::function<void()>& changes) {
    ++uiDrivenChanges_;
    changes();
    --uiDrivenChanges_;
}

void EditingShelfPresenter::moveItem(ui::IndexPath from, ui::IndexPath to) {
    // A row dropped below the last one goes to the end: in a section of 4 rows, item 4 becomes 3.
    to.item = std::min(to.item, numberOfRows(to.section) - 1);
    auto item = model(from);
    if (!item || from.section != to.section || from == to) return;
    update({{{CollectionPresenterViewUpdate::Move{from, to}}}}, [&] {
        auto items = shelf(from.section)->items;
        // The target counts rows without the moved one, so erase comes first: moving A in A B C D
        // from 0 to 2 gives B C A D.
        items.erase(items.begin() + from.item);
        items.insert(items.begin() + to.item, item);
        setItems(from.section, std::move(items));
    });
    applyEdit([&] { return didMoveItem(item, to); });
}

void EditingShelfPresenter::deleteItem(ui::IndexPath path) {
    auto item = model(path);
    if (!item) return;
    update({{{CollectionPresenterViewUpdate::Remove{path}}}}, [&] {
        auto items = shelf(path.section)->items;
        items.erase(items.begin() + path.item);
        setItems(path.section, std::move(items));
    });
    applyEdit([&] { return didDeleteItem(item); });
}

Promise<Done> EditingShelfPresenter::didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) {
    return unsupported();
}
Promise<Done> EditingShelfPresenter::didDeleteItem(const Ref<ModelProtocol>& item) { return unsupported(); }

void EditingShelfPresenter::update(const CollectionPresenterViewUpdates& updates,
                                   const std::function<void()>& applyData) {
    // Without a view, the data must still change, so applyData() then runs directly.
    auto view = uiDrivenChanges_ > 0 ? nullptr : viewAs<EditablePresenterView>();
    view ? view->performUpdates(updates, applyData) : applyData();
}

}  // namespace velmora
