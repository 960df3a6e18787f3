#pragma once

#include "quellan/search/SearchFacetPage.h"

namespace quellan {

// The filters for search results, each with what is chosen. A tap leads to its values.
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
