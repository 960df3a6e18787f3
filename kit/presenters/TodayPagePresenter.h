#pragma once

#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

// Presents a page of today cards, in sections with a title and a detail text above it.
class TodayPagePresenter : public BasePagePresenter {
public:
    explicit TodayPagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page = nullptr,
                                std::optional<ui::Url> pageUrl = {})
        : BasePagePresenter(std::move(store), page, std::move(pageUrl), checkedTodayPage) {}

    std::optional<std::string> detail(int section) const {
        auto shelf = this->shelf(section);
        return shelf ? shelf->detail : std::nullopt;
    }
};

}  // namespace velmora
