/*
 * Connects a presenter of search suggestions to a list. The presenter is shared by the base class,
 * the data source and the list delegate, and it calls back here to reload or to report a failure.
 * Each change of traits or size passes a fresh snapshot to the list delegate, which reloads the
 * rows.
 */
#include "quellan/search/SearchHintsViewController.h"

#include "kit/base/LoadError.h"
#include "quellan/search/SearchHintsCollectionViewDataSource.h"
#include "quellan/search/SearchHintsCollectionViewDelegate.h"
#include "quellan/views/DetailCollectionViewCell.h"

namespace quellan {

SearchHintsViewController::SearchHintsViewController(const Ref<StoreDataProviderProtocol>& store)
    : SearchHintsViewController(make<SearchHintsPresenter>(store)) {}

SearchHintsViewController::SearchHintsViewController(Ref<SearchHintsPresenter> presenter)
    : StoreCollectionViewController(make<ui::FlowLayout>(), presenter, nullptr),
      presenter_(std::move(presenter)),
      searchHintsCollectionViewDelegate_(make<SearchHintsCollectionViewDelegate>(presenter_)) {
    setCollectionViewDelegate(searchHintsCollectionViewDelegate_);
    setCollectionViewDataSource(make<SearchHintsCollectionViewDataSource>(presenter_));
    presenter_->setView(this);
}

// Defined here because the header only forward-declares the list delegate's class.
SearchHintsViewController::~SearchHintsViewController() = default;

void SearchHintsViewController::viewDidLoad() {
    // Comes before the base class sets up the view, as the list delegate cannot measure rows
    // without page traits. There is no list to reload yet.
    searchHintsCollectionViewDelegate_->update(snapshotPageTraitEnvironment(), nullptr);
    StoreCollectionViewController::viewDidLoad();
    collectionView().setBackgroundColor(ui::Color::white());
    collectionView().setAlwaysBounceVertical(true);
    collectionView().registerCell(DetailCollectionViewCell::cellClass);
    presenter_->viewDidLoad();
}

void SearchHintsViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    StoreCollectionViewController::traitCollectionDidChange(previous);
    searchHintsCollectionViewDelegate_->update(snapshotPageTraitEnvironment(), collectionViewIfLoaded());
}

void SearchHintsViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    StoreCollectionViewController::viewWillTransition(size, coordinator);
    // Takes the snapshot for the coming size, so rows are measured for the new width during the
    // transition.
    searchHintsCollectionViewDelegate_->update(snapshotPageTraitEnvironment(size), coordinator,
                                               collectionViewIfLoaded());
}

void SearchHintsViewController::reloadData() {
    // Before the view is loaded there is nothing to reload.
    if (auto* list = collectionViewIfLoaded()) list->reloadData();
}

void SearchHintsViewController::showUpdateError(const Ref<ui::Error>& error) {
    // A failure is only logged; the list is not touched.
    logFailure("Could not load search hints", error);
}

}  // namespace quellan
