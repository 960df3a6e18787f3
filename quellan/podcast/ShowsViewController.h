/*
 * Declares a page that its presenter drives through ShowsPresenterView: the presenter starts and
 * ends editing, reordering and refreshing, and the page passes the user's taps back to it.
 */
#pragma once

#include "kit/presenters/ShowsPresenter.h"
#include "quellan/podcast/EditableListViewController.h"
#include "quellan/podcast/LibraryPageTraitEnvironment.h"

namespace ui {
class BarButtonItem;
}

namespace quellan {

// A grid of the library's shows, in the order chosen by the user.
class ShowsViewController : public EditableListViewController,
                            public virtual ShowsPresenterView,
                            public virtual LibraryPageTraitEnvironment {
public:
    ShowsViewController(Ref<ShowsPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    void reloadData() override;
    void setListEditing(bool isEditing) override;
    // Items can be dragged only while the presenter allows reordering.
    void setListReordering(bool isReordering) override { setAllowsInteractiveMovement(isReordering); }
    void hideRefreshingIndicator() override;

    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    void updateBarButtonItems();

    const Ref<ShowsPresenter> presenter_;
    // Declared after presenter_, because their initializers ask it for the titles.
    const Ref<ui::BarButtonItem> editButton_, sortButton_;
};

}  // namespace quellan
