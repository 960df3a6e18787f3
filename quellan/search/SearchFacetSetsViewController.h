#pragma once

#include "quellan/search/SearchFacetPage.h"

namespace quellan {

// Lists the filters for search results with their selected values. A tap on a filter opens the list of its values.
class SearchFacetSetsViewController : public SearchFacetPage, public virtual SearchFacetSetsPresenterView {
public:
    explicit SearchFacetSetsViewController(Ref<SearchResultsPresenter> presenter);

    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;
    void showSelectedFacetSet() override;

protected:
    int numberOfRows() const override { return int(presenter()->facetSets().size()); }

private:
    std::optional<int> selectedFacetSetIndex_;
};

}  // namespace quellan
