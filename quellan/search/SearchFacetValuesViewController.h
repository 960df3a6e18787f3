#pragma once

#include "quellan/search/SearchFacetPage.h"

namespace quellan {

// Lists the values of a filter for search results. The selected value has a checkmark.
class SearchFacetValuesViewController : public SearchFacetPage, public virtual SearchFacetValuesPresenterView {
public:
    SearchFacetValuesViewController(Ref<SearchResultsPresenter> presenter, int facetSetIndex);

    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;
    void dismissFacetValues() override { dismissAnimated(true); }

protected:
    int numberOfRows() const override;

private:
    const int facetSetIndex_;
};

}  // namespace quellan
