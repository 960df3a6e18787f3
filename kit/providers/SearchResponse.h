#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/base/Object.h"

namespace velmora {

struct LibraryEpisodeLockup;
struct LibraryShowLockup;
struct SearchFacetSet;
struct SearchResult;

struct SearchQuery {
    struct FacetValue {
        std::string facetType;  // the name of the SearchFacetSet's facetType
        std::string value;      // the id of the selected value in the SearchFacetSet
    };

    std::string term;
    std::vector<FacetValue> facetValues;
    std::optional<std::string> nextPage;  // from the previous SearchResponse; nullopt for the first page
};

struct SearchResponse {
    std::vector<Ref<SearchResult>> results;
    std::vector<Ref<SearchFacetSet>> facetSets;  // filters; the host shows them in a SearchFacetSetsViewController
    std::optional<std::string> nextPage;         // nullopt: there are no more results
};

struct TrendingSearches {
    std::optional<std::string> title;
    std::vector<std::string> terms;
};

struct LibrarySearchResponse {
    std::vector<Ref<LibraryShowLockup>> shows;
    std::vector<Ref<LibraryEpisodeLockup>> episodes;
};

}  // namespace velmora
