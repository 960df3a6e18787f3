#include "quellan/store/PurchasesViewController.h"

#include "kit/base/LocalizedString.h"

namespace quellan {

PurchasesViewController::PurchasesViewController(Ref<PurchasesPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : PlainListViewController(make<CollectionViewTableFlowLayout>(), presenter, artworkLoader),
      ShelfListDelegate(make<ShelfDataSource>(presenter), artworkLoader, *this),
      presenter_(std::move(presenter)) {
    presenter_->setView(this);
    setTitle(localizedString("PURCHASED"));
    setPrefersLargeTitle(true);
}

void PurchasesViewController::viewDidLoad() {
    PlainListViewController::viewDidLoad();
    ShelfDataSource::registerCells({ShelfContentType::smallLockup}, &collectionView());
    ShelfDataSource::registerSupplementaryViews(&collectionView());
    presenter_->viewDidLoad();
}

}  // namespace quellan
