#pragma once

#include "kit/presenters/SearchResultsPresenter.h"
#include "platform/controllers/TableViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// Base of both pages for filtering search results: a short list in a popover, without a navigation bar.
class SearchFacetPage : public ui::TableViewController {
public:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    ui::Size preferredContentSize() const override;

    int numberOfItems(ui::CollectionView&, int) override { return numberOfRows(); }
    double heightForRow(ui::CollectionView&, ui::IndexPath) override { return rowHeight; }

protected:
    explicit SearchFacetPage(Ref<SearchResultsPresenter> presenter) : presenter_(std::move(presenter)) {}

    virtual int numberOfRows() const = 0;
    const Ref<SearchResultsPresenter>& presenter() const { return presenter_; }

private:
    static constexpr double rowHeight = ui::TableView::defaultRowHeight;  // the same for all text sizes

    const Ref<SearchResultsPresenter> presenter_;
};

}  // namespace quellan
