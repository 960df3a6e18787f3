/*
 * Shows one row per facet set and opens the values of the one tapped. A tap goes to the presenter
 * first; the page of values is pushed only when showSelectedFacetSet() is called.
 */
#include "quellan/search/SearchFacetSetsViewController.h"

#include "platform/controllers/NavigationController.h"
#include "platform/text/Label.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/search/SearchFacetValuesViewController.h"
#include "quellan/views/AccessoryType.h"

namespace quellan {

SearchFacetSetsViewController::SearchFacetSetsViewController(Ref<SearchResultsPresenter> presenter)
    : SearchFacetPage(std::move(presenter)) {
    // The parameter hides the method of the same name and has been moved from, hence `this->`.
    this->presenter()->setFacetSetsView(this);
    addDoneItem(*this, *this);
}

Ref<ui::CollectionViewCell> SearchFacetSetsViewController::cellForItem(ui::CollectionView&, ui::IndexPath path) {
    auto row = make<ui::TableViewCell>(ui::CellStyle::value);
    auto facetSet = presenter()->facetSet(path.item);
    // An index without a facet set yields an empty row.
    if (!facetSet) return row;
    auto chosen = facetSet->selectedValue();
    row->textLabel().setText(facetSet->facetType.localizedName);
    row->detailTextLabel().setText(chosen ? chosen->title : facetSet->facetType.localizedDefaultSelectedValue);
    row->setAccessoryView(AccessoryType{AccessoryType::Symbol::chevron}.makeAccessoryView());
    return row;
}

void SearchFacetSetsViewController::didSelectItem(ui::CollectionView&, ui::IndexPath path) {
    // Stored before the presenter is told, so that the index is ready if it calls
    // showSelectedFacetSet() at once.
    selectedFacetSetIndex_ = path.item;
    presenter()->didSelectFacetSet(path.item);
}

void SearchFacetSetsViewController::showSelectedFacetSet() {
    auto* stack = navigationController();
    // The optional tells "nothing tapped yet" from the valid index 0.
    if (!selectedFacetSetIndex_ || !stack) return;
    stack->push(make<SearchFacetValuesViewController>(presenter(), *selectedFacetSetIndex_), true);
}

}  // namespace quellan
