#pragma once

#include "kit/presenters/SearchTermsPresenter.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/base/Observable.h"

namespace velmora {

using TrendingSearchesPresenterView = SearchTermsPresenterView;

// Presents popular search terms. An empty list is reloaded when the store becomes reachable again.
class TrendingSearchesPresenter : public SearchTermsPresenter {
public:
    explicit TrendingSearchesPresenter(Ref<StoreDataProviderProtocol> store);

    const std::optional<std::string>& title() const { return title_; }
    bool showsSeparator(int index, bool isCompact) const;  // false in the last row, which has two items in wide windows

protected:
    Load load() override;

private:
    const Ref<StoreDataProviderProtocol> store_;
    const ui::Subscription storeReturns_;
    std::optional<std::string> title_;
};

}  // namespace velmora
