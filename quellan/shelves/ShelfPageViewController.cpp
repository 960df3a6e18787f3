/*
 * Turns a presenter's calls into updates of the list that displays its shelves. Updates that
 * arrive before the list exists are dropped by the check of collectionViewIfLoaded(). Item paths
 * from the presenter are converted by pathInList() or cellShowing(), because a horizontal shelf is
 * a single item in the list.
 */
#include "quellan/shelves/ShelfPageViewController.h"

#include "platform/layers/Animation.h"

namespace quellan {

void ShelfPageViewController::viewDidLoad() {
    UberedCollectionViewController::viewDidLoad();
    registerPreviewing(flowPreviewing_, view());
    collectionView().setAlwaysBounceVertical(true);
    collectionView().setPrefetchDataSource(this);
    ShelfDataSource::registerSupplementaryViews(&collectionView());
}

void ShelfPageViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    UberedCollectionViewController::traitCollectionDidChange(previous);
    // The qualified name runs this version even if a subclass overrides reloadData().
    ShelfPageViewController::reloadData();
}

void ShelfPageViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    UberedCollectionViewController::viewWillTransition(size, coordinator);
    ShelfPageViewController::reloadData();
}

// Leaves existing content visible during a reload.
void ShelfPageViewController::showLoading() {
    if (shelfDataSource().presenter()->sectionCount() > 0) return setOverlayView(nullptr);
    UberedCollectionViewController::showLoading();
}

void ShelfPageViewController::prepareToDisplay(const ShelfContentTypeSet& types) {
    ShelfDataSource::registerCells(types, collectionViewIfLoaded());
}

void ShelfPageViewController::reloadData() {
    if (auto* list = collectionViewIfLoaded()) list->reloadData();
}

void ShelfPageViewController::reloadItem(ui::IndexPath path) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    // The new content may need another size, so the old layout is dropped before the reload.
    list->collectionViewLayout()->invalidateLayout();
    // For an item inside a horizontal shelf, this reloads the cell of the entire shelf.
    list->reloadItems({pathInList(path)});
}

void ShelfPageViewController::reloadShelves(const IndexSet& sections) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    list->changeKeepingPosition([&] {
        list->collectionViewLayout()->invalidateLayout();
        ui::withoutAnimation([&] { list->reloadSections(sections); });
    });
}

void ShelfPageViewController::showShelfError(const Ref<ui::Error>&, int section) {
    // A negative section stands for no shelf, so nothing is reloaded.
    if (section >= 0) reloadShelves({section});
}

Sender ShelfPageViewController::senderAt(ui::IndexPath path) {
    auto* list = collectionViewIfLoaded();
    // Null if the list is not loaded or shows no cell for this path.
    return list ? cellShowing(path, *list) : nullptr;
}

}  // namespace quellan
