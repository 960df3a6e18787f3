#pragma once

#include <map>

#include "kit/models/SearchFacetSet.h"
#include "kit/models/SearchResult.h"
#include "kit/presenters/LoadingCycle.h"
#include "kit/presenters/MetricsPagePresenter.h"
#include "platform/base/IndexPath.h"

namespace velmora {

class SearchResultsPresenterView : public virtual ActionPresenterView,
                                   public virtual PaginatedPresenterView,
                                   public virtual ReloadablePresenterView {
public:
    virtual void showNoResults(const std::string& term) = 0;
    virtual void showResults(const std::vector<ui::IndexPath>& paths) = 0;  // inserts the results of the next page
    virtual void searchCompleted() = 0;  // called even without results, since there may be filters

    virtual bool isAutoPlayEnabled() const = 0;
    virtual void setAutoPlayEnabled(bool isEnabled) = 0;
};

class SearchFacetSetsPresenterView {
public:
    virtual ~SearchFacetSetsPresenterView() = default;

    virtual void showSelectedFacetSet() = 0;  // called by didSelectFacetSet()
};

class SearchFacetValuesPresenterView {
public:
    virtual ~SearchFacetValuesPresenterView() = default;

    virtual void dismissFacetValues() = 0;
};

// Presents the store's search results, page by page, and the filters for them.
class SearchResultsPresenter : public LoadingCycle, public virtual MetricsPagePresenter {
public:
    SearchResultsPresenter(Ref<StoreDataProviderProtocol> store, std::string term);

    void setView(Weak<SearchResultsPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    const std::string& term() const { return term_; }
    int numberOfResults() const { return int(results_.size()); }
    Ref<SearchResult> result(ui::IndexPath path) const;
    void didSelectResult(ui::IndexPath path);
    void performAdAction(ui::IndexPath path);

    // The filters. Their pages use this presenter, too. Each facet set has at most one selected value.
    void setFacetSetsView(Weak<SearchFacetSetsPresenterView> view) { facetSetsView_ = std::move(view); }
    void setFacetValuesView(Weak<SearchFacetValuesPresenterView> view) { facetValuesView_ = std::move(view); }
    const std::vector<Ref<SearchFacetSet>>& facetSets() const { return facetSets_; }
    Ref<SearchFacetSet> facetSet(int index) const;
    void didSelectFacetSet(int index);
    std::optional<FacetValue> facetValue(int index, int set) const;
    void selectFacetValue(int index, int set);  // deselects a value that is already selected

    std::optional<MetricsPage> metricsPage() const override { return MetricsPage{PageMetricsEvent(nullptr, {})}; }
    Ref<StoreDataProviderProtocol> storeDataProvider() const override { return store_; }

protected:
    Load load() override;
    void showContent() override;
    Load loadPage(const std::string& address) override;
    void showNextPage() override;
    bool isContentCurrent() const override { return hasContent() && chosenValues_ == shownValues_; }

private:
    using ChosenValues = std::map<std::string, std::string>;  // maps the names of facet sets to the ids of values

    SearchQuery query() const;
    void addResults(const std::vector<Ref<SearchResult>>& results);

    const Ref<StoreDataProviderProtocol> store_;
    const std::string term_;
    std::vector<Ref<SearchResult>> results_;
    int shownResults_ = 0;
    std::vector<Ref<SearchFacetSet>> facetSets_;
    ChosenValues chosenValues_, shownValues_;  // differ until the results for chosenValues_ are loaded
    Weak<SearchFacetSetsPresenterView> facetSetsView_;
    Weak<SearchFacetValuesPresenterView> facetValuesView_;
};

}  // namespace velmora
