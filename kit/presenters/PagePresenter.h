#pragma once

#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

// Presents pages of the store that have no presenter class of their own. Needs the page or its URL.
class PagePresenter : public BasePagePresenter {
public:
    explicit PagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page = nullptr,
                           std::optional<ui::Url> pageUrl = {})
        : BasePagePresenter(std::move(store), page, std::move(pageUrl)) {}
};

}  // namespace velmora
