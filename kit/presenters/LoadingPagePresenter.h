#pragma once

#include "kit/presenters/LoadingCycle.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/base/Url.h"

namespace velmora {

using LoadingPagePresenterView = ActionPresenterView;

// Loads the action that opens a URL, and makes the page perform it.
class LoadingPagePresenter : public LoadingCycle {
public:
    LoadingPagePresenter(Ref<StoreDataProviderProtocol> store, ui::Url pageUrl, bool isIncomingUrl);

    void setView(Weak<LoadingPagePresenterView> view) { LoadingCycle::setView(std::move(view)); }

protected:
    Load load() override;
    void showContent() override;

private:
    const Ref<StoreDataProviderProtocol> store_;
    const ui::Url pageUrl_;
    const bool isIncomingUrl_;
    Ref<Action> action_;  // until it is performed
};

}  // namespace velmora
