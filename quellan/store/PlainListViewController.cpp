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
    fitRowsToPage();
}

void PlainListViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    StoreCollectionViewController::viewWillTransition(size, coordinator);
    coordinator.animateAlongside([self = Weak<PlainListViewController>(this)] {
        if (auto page = self.lock()) page->fitRowsToPage();
    });
}

void PlainListViewController::reloadData() {
    if (auto* list = collectionViewIfLoaded()) list->reloadData();
}

}  // namespace quellan
