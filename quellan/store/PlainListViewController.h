#pragma once

#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

// The base of the store's plain lists. They show nothing of their loading; what was said of an
// error ends with it. Their rows are measured again whenever the page's size or traits change.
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
