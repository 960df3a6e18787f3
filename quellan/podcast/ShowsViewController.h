#pragma once

#include "kit/presenters/ShowsPresenter.h"
#include "quellan/podcast/EditableListViewController.h"
#include "quellan/podcast/LibraryPageTraitEnvironment.h"

namespace ui {
class BarButtonItem;
class ContentUnavailableView;
}  // namespace ui

namespace quellan {

// The shows of the library, side by side in the order that the user chooses.
class ShowsViewController : public EditableListViewController,
                            public virtual ShowsPresenterView,
                            public virtual LibraryPageTraitEnvironment {
public:
    ShowsViewController(Ref<ShowsPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    void reloadData() override;
    void performUpdates(const CollectionPresenterViewUpdates& updates, std::function<void()> applyData,
                        std::function<void()> completion = nullptr) override;
    void setListEditing(bool isEditing) override;
    void setListReordering(bool isReordering) override { setAllowsInteractiveMovement(isReordering); }
    void hideRefreshingIndicator() override;

    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    void updateBarButtonItems();
    void updateMessage();

    const Ref<ShowsPresenter> presenter_;
    const Ref<ui::BarButtonItem> editButton_, sortButton_;
    const Ref<ui::ContentUnavailableView> noShows_;
};

}  // namespace quellan
