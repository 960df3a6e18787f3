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
        std::string facetType;  // its name
        std::string value;      // the chosen one's id
    };

    std::string term;
    std::vector<FacetValue> facetValues;
    std::optional<std::string> nextPage;  // what the answer before it said
};

struct SearchAnswer {
    std::vector<Ref<SearchResult>> results;
    std::vector<Ref<SearchFacetSet>> facetSets;  // the host shows them, by a SearchFacetSetsViewController
    std::optional<std::string> nextPage;         // none: these were the last results
};

struct TrendingSearches {
    std::optional<std::string> title;
    std::vector<std::string> terms;
};

struct LibrarySearchAnswer {
    std::vector<Ref<LibraryShowLockup>> shows;
    std::vector<Ref<LibraryEpisodeLockup>> episodes;
};

}  // namespace velmora
