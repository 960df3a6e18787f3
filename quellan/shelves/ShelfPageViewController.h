/*
 * Joins a list page with a header, a delegate that answers the list's questions, and the view
 * interface of a presenter. The presenter calls the overrides below, which reload parts of the
 * list; the list then asks the ShelfListDelegate functions, which forward to the data source.
 * Sections reported by the presenter fit the list as long as both read the same presenter.
 */
#pragma once

#include "kit/presenters/ShelfPresenterView.h"
#include "quellan/shelves/FlowPreviewing.h"
#include "quellan/shelves/ShelfListDelegate.h"
#include "quellan/shelves/UberedCollectionViewController.h"

namespace quellan {

// Base of store pages, which show the shelves of a presenter. Subclasses must start loading in viewDidLoad().
class ShelfPageViewController : public UberedCollectionViewController,
                                public ShelfListDelegate,
                                public virtual ShelfPresenterView {
public:
    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;

    void showLoading() override;
    void prepareToDisplay(const ShelfContentTypeSet& types) override;
    void reloadData() override;
    void reloadItem(ui::IndexPath path) override;
    void reloadShelves(const IndexSet& sections) override;
    void showShelfError(const Ref<ui::Error>& error, int section) override;
    Sender senderAt(ui::IndexPath path) override;

protected:
    // dataSource must use the same presenter.
    template <class Presenter>
    ShelfPageViewController(Ref<ui::CollectionViewLayout> layout, const Ref<Presenter>& presenter,
                            Ref<ArtworkLoader> artworkLoader, Ref<ShelfDataSource> dataSource)
        : UberedCollectionViewController(std::move(layout), presenter, artworkLoader),
          ShelfListDelegate(std::move(dataSource), artworkLoader, *this),
          flowPreviewing_(make<FlowPreviewing>(*this, presenter)) {}

private:
    // Created after the base classes are constructed, since it receives the page itself.
    // viewDidLoad() registers it for the page's view.
    const Ref<FlowPreviewing> flowPreviewing_;
};

}  // namespace quellan
