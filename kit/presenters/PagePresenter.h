#pragma once

#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

// Presents any page of the store that has no presenter of its own kind. Either the page is known or its address.
class PagePresenter : public BasePagePresenter {
public:
    explicit PagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page = nullptr,
                           std::optional<ui::Url> pageUrl = {})
        : BasePagePresenter(std::move(store), page, std::move(pageUrl)) {}
};

}  // namespace velmora
