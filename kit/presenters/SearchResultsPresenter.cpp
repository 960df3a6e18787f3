/*
 * Loads search results page by page and keeps the filters chosen for them. Selecting a facet value
 * changes chosenValues_ and reloads; query() turns these choices into the filters of each request.
 * load() replaces the results and facet sets, while loadPage() only appends results. shownResults_
 * tracks how many results were handed over for display, so that showNextPage() inserts just the
 * new ones.
 */
#include "kit/presenters/SearchResultsPresenter.h"

#include "kit/actions/Action.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "platform/base/Cases.h"

namespace velmora {

namespace {

// The item that the result shows. It is also the sender of the result's actions.
Ref<ModelProtocol> modelOf(const SearchResult& result) {
    using Result = SearchResult;
    return std::visit(ui::Cases{[](const Result::Editorial& editorial) -> Ref<ModelProtocol> { return editorial.item; },
                                [](const auto& other) -> Ref<ModelProtocol> { return other.lockup; }},
                      result.value);
}

// Returns a copy, because the store may still use the original.
Ref<SearchFacetSet> withValue(const SearchFacetSet& set, const std::string& chosenId) {
    auto copy = make<SearchFacetSet>();
    copy->facetType = set.facetType;
    copy->values = set.values;
    // Sets the flag of every value, so choosing one also deselects the value chosen before.
    for (FacetValue& value : copy->values) value.isSelected = value.id == chosenId;
    return copy;
}

}  // namespace

SearchResultsPresenter::SearchResultsPresenter(Ref<StoreDataProviderProtocol> store, std::string term)
    : store_(std::move(store)), term_(std::move(term)) {}

SearchQuery SearchResultsPresenter::query() const {
    SearchQuery query{.term = term_};
    for (const auto& [set, value] : chosenValues_)
        if (!value.empty()) query.facetValues.push_back({set, value});
    return query;
}

// Results.

Load SearchResultsPresenter::load() {
    // Captures the choices that the request was made with, since chosenValues_ may change before
    // the answer arrives. isContentCurrent() then sees that the results belong to older choices.
    return {store_->search(query()), [this, values = chosenValues_](const SearchResponse& answer) {
                shownValues_ = values;
                results_.clear();
                addResults(answer.results);
                facetSets_.clear();
                for (const auto& set : answer.facetSets) {
                    if (!set) continue;
                    auto chosen = values.find(set->facetType.name);
                    // A choice made here overrides the selection in the answer; a set that was
                    // never touched is kept as the store sent it.
                    facetSets_.push_back(chosen == values.end() ? set : withValue(*set, chosen->second));
                }
                setNextPage(answer.nextPage);
            }};
}

Load SearchResultsPresenter::loadPage(const std::string& address) {
    // The term and filters are sent again along with the address of the page.
    SearchQuery next = query();
    next.nextPage = address;
    return {store_->search(std::move(next)), [this](const SearchResponse& answer) {
                addResults(answer.results);
                setNextPage(answer.nextPage);
            }};
}

void SearchResultsPresenter::addResults(const std::vector<Ref<SearchResult>>& results) {
    // Results without an item to show are dropped, so that numberOfResults() and the rows agree.
    for (const auto& result : results)
        if (result && modelOf(*result)) results_.push_back(result);
}

void SearchResultsPresenter::showContent() {
    // Updated even without a view, because showNextPage() starts counting from here.
    shownResults_ = numberOfResults();
    auto view = viewAs<SearchResultsPresenterView>();
    if (!view) return;
    view->reloadData();
    view->setAutoPlayEnabled(true);  // the page disables it until the first results are loaded
    if (results_.empty()) view->showNoResults(term_);
    view->searchCompleted();
}

void SearchResultsPresenter::showNextPage() {
    std::vector<ui::IndexPath> paths;
    while (shownResults_ < numberOfResults()) paths.push_back({0, shownResults_++});
    auto view = viewAs<SearchResultsPresenterView>();
    if (!view) return;
    view->showResults(paths);
    view->searchCompleted();
}

Ref<SearchResult> SearchResultsPresenter::result(ui::IndexPath path) const {
    return path.item >= 0 && path.item < numberOfResults() ? results_[path.item] : nullptr;
}

void SearchResultsPresenter::didSelectResult(ui::IndexPath path) {
    auto chosen = result(path);
    auto model = chosen ? modelOf(*chosen) : nullptr;
    if (model) perform(model->clickAction, model);
}

void SearchResultsPresenter::performAdAction(ui::IndexPath path) {
    auto chosen = result(path);
    // Null for results that are no ads, so these are ignored. The pointer leads into the result,
    // which `chosen` keeps alive.
    auto* ad = chosen ? std::get_if<SearchResult::Ad>(&chosen->value) : nullptr;
    if (ad) perform(ad->action, ad->lockup);
}

// Filters.

Ref<SearchFacetSet> SearchResultsPresenter::facetSet(int index) const {
    return index >= 0 && index < int(facetSets_.size()) ? facetSets_[index] : nullptr;
}

void SearchResultsPresenter::didSelectFacetSet(int index) {
    if (auto view = facetSetsView_.lock(); view && facetSet(index)) view->showSelectedFacetSet();
}

std::optional<FacetValue> SearchResultsPresenter::facetValue(int index, int set) const {
    auto facetSet = this->facetSet(set);
    bool isThere = facetSet && index >= 0 && index < int(facetSet->values.size());
    return isThere ? std::optional(facetSet->values[index]) : std::nullopt;
}

void SearchResultsPresenter::selectFacetValue(int index, int set) {
    auto value = facetValue(index, set);
    // A value is found only if both indexes are in range, so facetSets_[set] needs no check of its
    // own below.
    if (!value) return;
    std::string chosenId = value->isSelected ? "" : value->id;
    chosenValues_[facetSets_[set]->facetType.name] = chosenId;
    // Replaced before the new results arrive, so the filter pages can show the choice at once.
    facetSets_[set] = withValue(*facetSets_[set], chosenId);
    if (auto view = facetValuesView_.lock()) view->dismissFacetValues();
    // Comes last, because load() builds its query from chosenValues_.
    reload(true);
}

}  // namespace velmora
