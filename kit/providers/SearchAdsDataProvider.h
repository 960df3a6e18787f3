#pragma once

#include "kit/base/Object.h"

namespace velmora {

// Whose advertisements stand among the search results. They come with the store's answer: this only says whose.
class SearchAdsDataProviderProtocol {
public:
    virtual ~SearchAdsDataProviderProtocol() = default;
};

class SearchResultsDefaultSearchAdsDataProvider : public ui::Object, public virtual SearchAdsDataProviderProtocol {};

}  // namespace velmora
