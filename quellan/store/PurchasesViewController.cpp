/*
 * Connects the list of purchases to its presenter and lays a message over the list when nothing
 * was bought. One presenter feeds the page, the data source and the message, and reloadData()
 * refreshes the rows and the message together.
 */
#include "quellan/store/PurchasesViewController.h"

#include "kit/base/LocalizedString.h"
#include "quellan/podcast/EmptyListMessage.h"

namespace quellan {

PurchasesViewController::PurchasesViewController(Ref<ArtworkLoader> artworkLoader)
    : PurchasesViewController(make<PurchasesPresenter>(), std::move(artworkLoader)) {}

// The base classes take copies of the references; only presenter_, initialized after them, may
// move the presenter away.
PurchasesViewController::PurchasesViewController(Ref<PurchasesPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : PlainListViewController(make<CollectionViewTableFlowLayout>(), presenter, artworkLoader),
      ShelfListDelegate(make<ShelfDataSource>(presenter), artworkLoader, *this),
      presenter_(std::move(presenter)),
      noPurchases_(make<EmptyListMessage>("NO_PURCHASES")) {
    presenter_->setView(this);
    setTitle(localizedString("PURCHASED"));
    setPrefersLargeTitle(true);
}

PurchasesViewController::~PurchasesViewController() = default;

void PurchasesViewController::viewDidLoad() {
    PlainListViewController::viewDidLoad();
    ShelfDataSource::registerCells({ShelfContentType::smallLockup}, &collectionView());
    ShelfDataSource::registerSupplementaryViews(&collectionView());
    // Comes last, so that the cell classes are registered before the presenter can cause a reload.
    presenter_->viewDidLoad();
}

void PurchasesViewController::viewDidLayoutSubviews() {
    PlainListViewController::viewDidLayoutSubviews();
    noPurchases_->layOutOver(collectionView());
}

void PurchasesViewController::reloadData() {
    PlainListViewController::reloadData();
    noPurchases_->setHidden(!presenter_->isNothingBought());
}

}  // namespace quellan
