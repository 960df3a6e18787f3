/*
 * Answers a search with ads, apps, stories and purchases. Each kind is collected in a list of its
 * own, mixed() merges the lists in a fixed pattern, the filters remove what the user has excluded,
 * and only then is one page cut out. Nothing is kept between calls: a further page is found by
 * running the same query again and starting at the index that the previous answer gave.
 */
#include <algorithm>

#include "host/services/Storefront.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/SearchAction.h"
#include "kit/actions/TabChangeAction.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/SearchFacetSet.h"
#include "platform/base/Text.h"

// Search results other than podcasts, with several pages and filters.

namespace host {

using namespace velmora;

namespace {

using Results = std::vector<Ref<SearchResult>>;

constexpr size_t pageSize = 10;

template <class Value>
Ref<SearchResult> result(Value value) {
    auto result = make<SearchResult>();
    result->value = std::move(value);
    return result;
}

// Takes one result of each kind in turn, but two apps.
Results mixed(std::vector<Results> kinds) {
    Results mixed;
    // Holds, for each kind, the index of its next unused result.
    std::vector<size_t> places(kinds.size());
    size_t count = 0;
    for (const Results& kind : kinds) count += kind.size();
    while (mixed.size() < count) {
        // Apps have index 1 in the list that search() passes, so the order there matters. One ad,
        // three apps, one story and one purchase give ad, app, app, story, purchase in the first
        // round and the third app in the second. Lists that have run out are skipped.
        for (size_t kind = 0; kind < kinds.size(); ++kind) {
            for (int more = kind == 1 ? 2 : 1; more > 0 && places[kind] < kinds[kind].size(); --more)
                mixed.push_back(kinds[kind][places[kind]++]);
        }
    }
    return mixed;
}

// Editorials have no lockup and give null, so the filters have to check for it.
const Lockup* lockupOf(const SearchResult& result) {
    if (auto content = std::get_if<SearchResult::Content>(&result.value)) return content->lockup.get();
    if (auto ad = std::get_if<SearchResult::Ad>(&result.value)) return ad->lockup.get();
    auto purchase = std::get_if<SearchResult::InAppPurchase>(&result.value);
    return purchase ? purchase->lockup.get() : nullptr;
}

// A filter for search results, with the values that the user can choose.
struct Filter {
    struct Value {
        std::string id, title;
        std::function<bool(const SearchResult&)> admits;
    };

    FacetType type;
    std::vector<Value> values;
};

const std::vector<Filter>& filters() {
    auto isFree = [](const SearchResult& result) {
        auto* lockup = lockupOf(result);
        return lockup && lockup->offerDisplayProperties && lockup->offerDisplayProperties->isFree;
    };
    // The number is the position of an alternative in the variant SearchResult::value. Reordering
    // the variant would change what these filters admit.
    auto isKind = [](size_t kind) { return [=](const SearchResult& result) { return result.value.index() == kind; }; };
    auto hasRating = [](double least) {
        return [=](const SearchResult& result) {
            auto* lockup = lockupOf(result);
            return lockup && lockup->rating.value_or(0) >= least;
        };
    };
    // Built on the first call and never deleted, so the list stays usable while the program shuts
    // down. The conditions capture by value, because the lambdas above are gone after that call.
    static const auto& filters = *new std::vector<Filter>{
        {{"price", "Price", "Any"},
         {{"free", "Free", isFree}, {"paid", "Paid", [=](const SearchResult& each) { return !isFree(each); }}}},
        {{"kind", "Kind", "All"},
         {{"apps", "Apps", isKind(0)}, {"stories", "Stories", isKind(2)}, {"purchases", "Purchases", isKind(3)}}},
        {{"rating", "Rating", {}}, {{"4", "4 Stars and More", hasRating(4)}, {"4.5", "4½ and More", hasRating(4.5)}}},
    };
    return filters;
}

// Removes results that the chosen value does not admit. Returns the filter's model.
Ref<SearchFacetSet> apply(const Filter& filter, const SearchQuery& query, Results& results) {
    auto set = make<SearchFacetSet>();
    set->facetType = filter.type;
    for (const auto& [id, title, admits] : filter.values) {
        bool isChosen = std::ranges::any_of(query.facetValues, [&](const SearchQuery::FacetValue& chosen) {
            return chosen.facetType == filter.type.name && chosen.value == id;
        });
        // Every chosen value removes results in turn, so two values of one filter must both admit
        // a result: "4" together with "4.5" leaves what "4.5" alone would.
        if (isChosen) std::erase_if(results, [&](const auto& result) { return !admits(*result); });
        set->values.push_back({id, title, isChosen});
    }
    return set;
}

}  // namespace

SearchResponse Storefront::search(const SearchQuery& query) const {
    // A missing text does not match, so optional fields can be passed without a check.
    auto matches = [wanted = ui::evenlySpaced(query.term)](const std::optional<std::string>& text) {
        return text && ui::firstMatch(wanted, *text);
    };
    Results ads, apps, editorials, purchases;
    Promotions promotions = this->promotions();
    for (const auto& ad : promotions.advertisements) {
        if (matches(ad.lockup->title) || matches(ad.lockup->tagline) || matches(ad.descriptionText))
            ads.push_back(result(ad));
    }
    for (const auto& item : promotions.editorials) {
        if (matches(item->title) || matches(item->subtitle))
            editorials.push_back(result(SearchResult::Editorial{item}));
    }
    for (const App& app : catalogue_->apps()) {
        if (matches(app.title) || matches(app.maker) || matches(app.tagline) || matches(app.summary)) {
            auto lockup = make<Lockup>();
            fill(*lockup, app.address());
            apps.push_back(result(SearchResult::Content{lockup}));
        }
        // Purchases are looked at even if their app does not match, so a search can find a
        // purchase alone.
        for (const Purchase& purchase : app.purchases) {
            if (!matches(purchase.title) && !matches(purchase.summary)) continue;
            auto lockup = make<InAppPurchaseLockup>();
            fill(*lockup, purchase.address());
            // The size is taken before the purchase is added, so this hits the third, the sixth
            // and so on.
            if (purchases.size() % 3 == 2) lockup->parent = nullptr;  // some are shown without their app
            purchases.push_back(result(SearchResult::InAppPurchase{lockup}));
        }
    }

    Results found = mixed({ads, apps, editorials, purchases});
    SearchResponse answer;
    // Each filter narrows the results that the one before has left. This has to happen before
    // paging, since the indexes below count filtered results.
    for (const Filter& filter : filters()) answer.facetSets.push_back(apply(filter, query, found));
    // With 23 results the pages start at 0, 10 and 20. The first two answers carry "10" and "20"
    // as nextPage, the last none. An index beyond the end is cut to the size and gives an empty
    // page.
    size_t first = std::min<size_t>(query.nextPage ? std::stoul(*query.nextPage) : 0, found.size());
    size_t next = std::min(first + pageSize, found.size());
    answer.results.assign(found.begin() + first, found.begin() + next);
    if (next < found.size()) answer.nextPage = std::to_string(next);
    return answer;
}

// Needs no catalogue and is therefore static. The tab changes first; the actions that open the
// search page and search for the term are attached to that change.
Ref<Action> Storefront::searchFor(const std::string& term) {
    auto search = make<SearchAction>();
    search->term = term;
    auto changeTab = make<TabChangeAction>();
    changeTab->navigationTab = NavigationTab::search;
    changeTab->actions = {make<FlowAction>(FlowPage::search), search};
    return changeTab;
}

}  // namespace host
