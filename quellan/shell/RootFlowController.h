#pragma once

#include "platform/base/Observable.h"
#include "quellan/shell/BaseFlowController.h"

namespace quellan {

// The flow controller at the top: it presents over the whole app what nobody below has taken.
class RootFlowController : public BaseFlowController {
public:
    // Serves whoever finds no other. It keeps the services of the whole app alive.
    static Ref<RootFlowController> shared();
    static void setShared(Ref<RootFlowController> controller);

    RootFlowController(Weak<ui::ViewController> rootViewController, FlowServices services,
                       Ref<SearchAdsDataProviderProtocol> advertisingDataProvider = nullptr);

    Ref<SearchAdsDataProviderProtocol> advertisingDataProvider() override;

    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) override;  // it has no tabs of its own
    void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                bool requiresNavigationController) override;

private:
    Ref<ui::ViewController> wrapped(Ref<ui::ViewController> page);
    void dismissForStorefrontChange();

    const Weak<ui::ViewController> rootViewController_;
    const Ref<SearchAdsDataProviderProtocol> advertisingDataProvider_;
    ui::Subscription storefrontChangeObserver_;
};

}  // namespace quellan
