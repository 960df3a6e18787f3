#pragma once

#include "kit/base/Object.h"

namespace velmora {

// Identifies the provider of the advertisements in search results. SearchResponse contains the advertisements
// themselves.
class SearchAdsDataProviderProtocol {
public:
    virtual ~SearchAdsDataProviderProtocol() = default;
};

class SearchResultsDefaultSearchAdsDataProvider : public ui::Object, public virtual SearchAdsDataProviderProtocol {};

}  // namespace velmora
