/*
 * Loads popular search terms with their title, and asks the store again when it returns while
 * there are no items.
 */
#include "kit/presenters/TrendingSearchesPresenter.h"

#include "kit/providers/StoreReachability.h"

namespace velmora {

TrendingSearchesPresenter::TrendingSearchesPresenter(Ref<StoreDataProviderProtocol> store)
    : store_(std::move(store)), storeReturns_(whenStoreReturns([this] {
          if (numberOfItems() == 0) refresh();
      })) {}

Load TrendingSearchesPresenter::load() {
    return {store_->trendingSearches(), [this](const TrendingSearches& searches) {
                title_ = searches.title;
                setTerms(searches.terms);
            }};
}

bool TrendingSearchesPresenter::showsSeparator(int index, bool isCompact) const {
    // With 6 items, indices 0 to 4 get a separator in compact windows, and 0 to 3 in wide ones.
    return index < numberOfItems() - (isCompact ? 1 : 2);
}

}  // namespace velmora
