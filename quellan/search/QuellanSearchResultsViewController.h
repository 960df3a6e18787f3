/*
 * Declares a page that plays three roles: controller of the list, delegate for its shelves, and
 * view of the presenter. The presenter drives it through overrides such as prepareToDisplay() and
 * reloadData().
 */
#pragma once

#include "kit/presenters/QuellanSearchResultsPresenter.h"
#include "platform/controllers/CollectionViewController.h"
#include "quellan/shelves/ShelfListDelegate.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

// The podcasts and episodes found for a term.
class QuellanSearchResultsViewController : public PresenterPage<ui::CollectionViewController>,
                                           public ShelfListDelegate,
                                           public virtual QuellanSearchResultsPresenterView {
public:
    QuellanSearchResultsViewController(Ref<QuellanSearchResultsPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    void prepareToDisplay(const ShelfContentTypeSet& types) override;
    void reloadData() override;
    // The path is translated by pathInList() before the list sees it, whereas senderAt() hands its
    // path to cellShowing() as it is.
    void reloadItem(ui::IndexPath path) override { collectionView().reloadItems({pathInList(path)}); }
    Sender senderAt(ui::IndexPath path) override { return cellShowing(path, collectionView()); }
    void showLoading() override { setOverlayView(nullptr); }  // removes an error; there is no spinner
    // Nothing to undo, since showLoading() puts nothing on the screen.
    void hideLoading() override {}

protected:
    bool hidesFirstSeparator() const override { return true; }
    // A new page size reloads the whole list, just as changed traits do.
    void pageSizeDidChange() override { reloadData(); }

private:
    const Ref<QuellanSearchResultsPresenter> presenter_;
};

}  // namespace quellan
