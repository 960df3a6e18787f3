#pragma once

#include "platform/base/Observable.h"
#include "quellan/shell/BaseFlowController.h"

namespace quellan {

// The last flow controller of the responder chain: presents pages over the whole app.
class RootFlowController : public BaseFlowController {
public:
    // The app's flow controller, used where the responder chain has none. Null if there is no app.
    static Ref<RootFlowController> shared();
    static void setShared(Ref<RootFlowController> controller);

    RootFlowController(Weak<ui::ViewController> rootViewController, FlowServices services,
                       Ref<SearchAdsDataProviderProtocol> advertisingDataProvider = nullptr);

    Ref<SearchAdsDataProviderProtocol> advertisingDataProvider() override;

    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) override;  // only performs the actions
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
