/*
 * Declares the page of purchases, which is at once the list page, the delegate for its shelves and
 * the view of its presenter.
 */
#pragma once

#include "kit/presenters/PurchasesPresenter.h"
#include "quellan/shelves/ShelfListDelegate.h"
#include "quellan/store/PlainListViewController.h"

namespace quellan {

class EmptyListMessage;

// Lists everything that was bought with the user's account.
class PurchasesViewController : public PlainListViewController,
                                public ShelfListDelegate,
                                public virtual PurchasesPresenterView {
public:
    explicit PurchasesViewController(Ref<ArtworkLoader> artworkLoader);
    // Defined in the .cpp file, where EmptyListMessage is a complete type.
    ~PurchasesViewController() override;

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    void reloadData() override;
    Sender senderAt(ui::IndexPath path) override { return cellShowing(path, collectionView()); }

    bool shouldProvideBackground(ui::CollectionView&, ui::FlowLayout&, int) override { return false; }

protected:
    bool hidesFirstSeparator() const override { return true; }  // the navigation bar has a line

private:
    // The public constructor creates the presenter and delegates to this one, so that the base
    // classes and presenter_ can share a single object.
    PurchasesViewController(Ref<PurchasesPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    const Ref<PurchasesPresenter> presenter_;
    const Ref<EmptyListMessage> noPurchases_;
};

}  // namespace quellan
