#pragma once

#include "kit/presenters/SearchHintsPresenter.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

class SearchHintsCollectionViewDelegate;

// What could be meant by the letters typed so far, row by row.
class SearchHintsViewController : public StoreCollectionViewController, public virtual SearchHintsPresenterView {
public:
    explicit SearchHintsViewController(const Ref<StoreDataProviderProtocol>& store);
    ~SearchHintsViewController() override;

    void setTerm(std::optional<std::string> term) { presenter_->setTerm(std::move(term)); }

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;

    void reloadData() override;
    void showLoading() override {}  // the former hints stay until there are new ones
    void hideLoading() override {}
    void showUpdateError(const Ref<ui::Error>& error) override;

private:
    explicit SearchHintsViewController(Ref<SearchHintsPresenter> presenter);

    const Ref<SearchHintsPresenter> presenter_;
    const Ref<SearchHintsCollectionViewDelegate> searchHintsCollectionViewDelegate_;
};

}  // namespace quellan
