/*
 * Gives plain list pages a white list that always bounces and a styled status bar, and turns a
 * change of traits into a reload through pageSizeDidChange().
 */
#include "quellan/store/PlainListViewController.h"

#include "quellan/views/PaletteBackgroundView.h"

namespace quellan {

void PlainListViewController::viewDidLoad() {
    StoreCollectionViewController::viewDidLoad();
    setStatusBarBackgroundView(PaletteBackgroundView::navigationBarStyled());
    collectionView().setBackgroundColor(ui::Color::white());
    collectionView().setAlwaysBounceVertical(true);
}

void PlainListViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    StoreCollectionViewController::traitCollectionDidChange(previous);
    pageSizeDidChange();
}

void PlainListViewController::reloadData() {
    // Before the list is loaded there is nothing to reload, so the call has no effect.
    if (auto* list = collectionViewIfLoaded()) list->reloadData();
}

}  // namespace quellan
