/*
 * Declares a page with three roles: a library page built on the store's collection view
 * controller, the delegate of its shelf list, and the view of the station's presenter. Questions
 * about cells and edit mode are answered from its own collection view and editing state.
 */
#pragma once

#include "kit/presenters/StationDetailPresenter.h"
#include "quellan/podcast/LibraryItemPage.h"
#include "quellan/shelves/ShelfListDelegate.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace ui {
class BarButtonItem;
}  // namespace ui

namespace quellan {

class EmptyListMessage;

// A station: the episodes that it plays next, saved episodes, and further actions.
class StationDetailViewController : public LibraryItemPage<StoreCollectionViewController>,
                                    public ShelfListDelegate,
                                    public virtual StationDetailPresenterView {
public:
    StationDetailViewController(Ref<StationDetailPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void setEditing(bool isEditing, bool isAnimated = false) override;

    void showLoading() override;
    void hideLoading() override;
    void reloadData() override;
    Sender senderAt(ui::IndexPath path) override { return cellShowing(path, collectionView()); }
    bool isListEditing() const override { return isEditing(); }
    void insertSections(const IndexSet& sections, bool isAnimated) override;
    void deleteSections(const IndexSet& sections, bool isAnimated) override;

private:
    // Reloads the whole list, which also refreshes the title, the bar button and the empty
    // message.
    void pageSizeDidChange() override { reloadData(); }
    void offerRefresh();
    void updateBarButtonItem();

    // Shared with the base page and the data source, so all of them work on the same station.
    const Ref<StationDetailPresenter> presenter_;
    const Ref<ui::BarButtonItem> settingsButton_;
    const Ref<EmptyListMessage> noEpisodes_;
};

}  // namespace quellan
