/*
 * Lists the values of one facet set, identified by its index. Each row is read from the presenter
 * when it is needed, so the page keeps no copy of the values or of the selection.
 */
#include "quellan/search/SearchFacetValuesViewController.h"

#include "platform/text/Label.h"

namespace quellan {

SearchFacetValuesViewController::SearchFacetValuesViewController(Ref<SearchResultsPresenter> presenter,
                                                                 int facetSetIndex)
    : SearchFacetPage(std::move(presenter)), facetSetIndex_(facetSetIndex) {
    this->presenter()->setFacetValuesView(this);
}

int SearchFacetValuesViewController::numberOfRows() const {
    auto facetSet = presenter()->facetSet(facetSetIndex_);
    // A facet set that cannot be found counts as having no rows.
    return facetSet ? int(facetSet->values.size()) : 0;
}

Ref<ui::CollectionViewCell> SearchFacetValuesViewController::cellForItem(ui::CollectionView&, ui::IndexPath path) {
    auto row = make<ui::TableViewCell>();
    auto value = presenter()->facetValue(path.item, facetSetIndex_);
    if (!value) return row;
    row->textLabel().setText(value->title);
    row->setAccessoryType(value->isSelected ? ui::CellAccessory::checkmark : ui::CellAccessory::none);
    return row;
}

void SearchFacetValuesViewController::didSelectItem(ui::CollectionView&, ui::IndexPath path) {
    // Only reports the choice; the page closes when dismissFacetValues() is called.
    presenter()->selectFacetValue(path.item, facetSetIndex_);
}

}  // namespace quellan
