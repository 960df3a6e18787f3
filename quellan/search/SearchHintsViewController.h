/*
 * Declares the controller that shows suggestions while the user types. A new term goes straight to
 * the presenter, which answers through the view callbacks below.
 */
#pragma once

#include "kit/presenters/SearchHintsPresenter.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

class SearchHintsCollectionViewDelegate;

// Lists search terms that the store suggests for the typed text.
class SearchHintsViewController : public StoreCollectionViewController, public virtual SearchHintsPresenterView {
public:
    explicit SearchHintsViewController(const Ref<StoreDataProviderProtocol>& store);
    ~SearchHintsViewController() override;

    void setTerm(std::optional<std::string> term) { presenter_->setTerm(std::move(term)); }

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;

    void reloadData() override;
    void showLoading() override {}  // the previous hints stay until new ones are loaded
    void hideLoading() override {}
    void showUpdateError(const Ref<ui::Error>& error) override;

private:
    // Lets the public constructor create one presenter that the base class and the members can
    // share.
    explicit SearchHintsViewController(Ref<SearchHintsPresenter> presenter);

    // Must stay declared before the list delegate, which is constructed from it; members are
    // initialized in the order of their declaration.
    const Ref<SearchHintsPresenter> presenter_;
    const Ref<SearchHintsCollectionViewDelegate> searchHintsCollectionViewDelegate_;
};

}  // namespace quellan
