/*
 * Ties a presenter to a list of shelves: the data source reads from the presenter, which in turn
 * calls this page as its view.
 */
#include "quellan/search/QuellanSearchResultsViewController.h"

namespace quellan {

// The base classes take copies of the presenter first; the member is initialized last, so only
// then may the parameter be moved from. The body must use presenter_.
QuellanSearchResultsViewController::QuellanSearchResultsViewController(Ref<QuellanSearchResultsPresenter> presenter,
                                                                       Ref<ArtworkLoader> artworkLoader)
    : PresenterPage(presenter, artworkLoader, make<ui::FlowLayout>()),
      ShelfListDelegate(make<ShelfDataSource>(presenter), artworkLoader, *this),
      presenter_(std::move(presenter)) {
    presenter_->setView(this);
}

void QuellanSearchResultsViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    collectionView().setKeyboardDismissMode(ui::KeyboardDismissMode::interactive);
    collectionView().setBackgroundColor(ui::Color::white());
    ShelfDataSource::registerSupplementaryViews(&collectionView());
    // Comes last, so the list is set up before the presenter starts.
    presenter_->viewDidLoad();
}

void QuellanSearchResultsViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    PresenterPage::traitCollectionDidChange(previous);
    reloadData();
}

void QuellanSearchResultsViewController::prepareToDisplay(const ShelfContentTypeSet& types) {
    ShelfDataSource::registerCells(types, &collectionView());
}

void QuellanSearchResultsViewController::reloadData() {
    // Does nothing before the list is loaded.
    if (auto* list = collectionViewIfLoaded()) list->reloadData();
}

}  // namespace quellan
