#pragma once

#include "kit/presenters/SearchResultsPresenter.h"
#include "platform/controllers/TableViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// Base of both pages for filtering search results: a short list in a popover. The navigation bar is hidden unless the
// popover fills the window.
class SearchFacetPage : public ui::TableViewController {
public:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;
    ui::Size preferredContentSize() const override;

    int numberOfItems(ui::CollectionView&, int) override { return numberOfRows(); }
    double heightForRow(ui::CollectionView&, ui::IndexPath) override { return rowHeight; }

protected:
    explicit SearchFacetPage(Ref<SearchResultsPresenter> presenter) : presenter_(std::move(presenter)) {}

    virtual int numberOfRows() const = 0;
    const Ref<SearchResultsPresenter>& presenter() const { return presenter_; }

private:
    void updateNavigationBar(bool animated);

    static constexpr double rowHeight = ui::TableView::defaultRowHeight;  // the same for all text sizes

    const Ref<SearchResultsPresenter> presenter_;
};

}  // namespace quellan
