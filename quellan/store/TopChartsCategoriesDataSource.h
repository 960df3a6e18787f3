/*
 * Lets the category picker read its rows straight from the presenter of the top charts page. Row
 * numbers pass through unchanged, so the row that the picker reports is one that the presenter
 * understands, and nothing is cached that could differ from the presenter's state.
 */
#pragma once

#include "kit/presenters/TopChartsPagePresenter.h"
#include "quellan/store/SelectCategoryViewController.h"

namespace quellan {

// Provides the categories that have top charts of their own.
class TopChartsCategoriesDataSource : public ui::Object, public virtual SelectCategoryViewControllerDataSource {
public:
    explicit TopChartsCategoriesDataSource(Ref<TopChartsPagePresenter> presenter) : presenter_(std::move(presenter)) {}

    int numberOfCategories() const override { return presenter_->numberOfCategories(); }
    Ref<Artwork> categoryArtwork(int row) const override { return presenter_->categoryArtwork(row); }
    std::optional<std::string> categoryTitle(int row) const override { return presenter_->categoryTitle(row); }
    bool isCategorySelected(int row) const override { return presenter_->isCategorySelected(row); }

private:
    const Ref<TopChartsPagePresenter> presenter_;
};

}  // namespace quellan
