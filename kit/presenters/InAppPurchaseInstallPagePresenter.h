#pragma once

#include "kit/models/InstallPageOfferConfiguration.h"
#include "kit/presenters/LoadingCycle.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "kit/state/AppStateController.h"

namespace velmora {

class InAppPurchaseInstallPagePresenterView : public virtual ActionPresenterView,
                                              public virtual ReloadablePresenterView {
public:
    virtual void processPage(const InAppPurchaseInstallPage& page) = 0;

    // Called before, during and after the installation of the app. finish() is called when the purchase has started.
    virtual void showPreInstall(const InstallPageOfferConfiguration& configuration) = 0;
    virtual void showInstallProgress(double progress, const InstallPageOfferConfiguration& configuration) = 0;
    virtual void showOffer(const InstallPageOfferConfiguration& configuration) = 0;
    virtual void finish() = 0;

    // The handler is called until its owner is destroyed.
    virtual void addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) = 0;
    virtual void removeTapHandlers(const Weak<ui::Object>& owner) = 0;
};

// Presents an in-app purchase whose app may not be installed yet. A tap installs the app and then starts the purchase.
class InAppPurchaseInstallPagePresenter : public LoadingCycle {
public:
    InAppPurchaseInstallPagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<InAppPurchaseInstallPage>& page,
                                      ui::Url pageUrl, Ref<AppStateController> appStateController);

    void setView(const Weak<InAppPurchaseInstallPagePresenterView>& view);

protected:
    Load load() override;
    void showContent() override;

private:
    void appStateDidChange();
    void didTapOffer();
    void purchase();

    const Ref<StoreDataProviderProtocol> store_;
    const ui::Url url_;
    const Ref<AppStateController> appStates_;
    Ref<InAppPurchaseInstallPage> page_;
    Ref<AppStateMachine> app_;
    bool isPurchaseDue_ = false;  // starts the purchase when the app is installed
    bool isFinished_ = false;
};

}  // namespace velmora
