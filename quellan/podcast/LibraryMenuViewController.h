#pragma once

#include "kit/presenters/LibraryMenuPresenter.h"
#include "quellan/podcast/ActionListViewController.h"

namespace quellan {

// The library's menu.
class LibraryMenuViewController : public ActionListViewController {
public:
    LibraryMenuViewController(Ref<LibraryMenuPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
        : ActionListViewController(std::move(presenter), std::move(artworkLoader)) {}

    void viewDidLoad() override {
        ActionListViewController::viewDidLoad();
        collectionView().setAllowsMultipleSelectionWhileEditing(true);  // indents the rows like those of the stations
    }
};

}  // namespace quellan
