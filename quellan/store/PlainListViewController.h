#pragma once

#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

// Base of the pages for the account, purchases and updates. showLoading() displays no spinner, but removes the error
// view. Rows are measured again when the page's size or traits change.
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
