#include "quellan/views/LoadingViewController.h"

#include "quellan/views/LoadingShieldView.h"

namespace quellan {

LoadingViewController::LoadingViewController() { setTitle(""); }

void LoadingViewController::loadView() {
    setView(make<LoadingShieldView>());
    view().setLayoutMargins(pageMarginInsets());
}

void LoadingViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    MeasuredPage::traitCollectionDidChange(previous);
    view().setLayoutMargins(pageMarginInsets());
}

}  // namespace quellan
