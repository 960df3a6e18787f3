#pragma once

#include "kit/presenters/SearchTermsPresenter.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/base/Observable.h"

namespace velmora {

using TrendingSearchesPresenterView = SearchTermsPresenterView;

// Presents what many people search for. If there is nothing, it is loaded again as soon as the store is back.
class TrendingSearchesPresenter : public SearchTermsPresenter {
public:
    explicit TrendingSearchesPresenter(Ref<StoreDataProviderProtocol> store);

    const std::optional<std::string>& title() const { return title_; }
    bool showsSeparator(int index, bool isCompact) const;  // none below the last row, of two items on wide screens

protected:
    Load load() override;

private:
    const Ref<StoreDataProviderProtocol> store_;
    const ui::Subscription storeReturns_;
    std::optional<std::string> title_;
};

}  // namespace velmora
