#pragma once

#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

// Base of the store's plain lists. They have no loading shield; loading again removes the error. Rows are measured
// again when the page's size or traits change.
class PlainListViewController : public StoreCollectionViewController, public virtual ReloadablePresenterView {
public:
    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    void showLoading() override { setOverlayView(nullptr); }
    void hideLoading() override {}
    void reloadData() override;

protected:
    using StoreCollectionViewController::StoreCollectionViewController;

    void pageSizeDidChange() override { reloadData(); }
};

}  // namespace quellan
