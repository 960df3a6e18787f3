#pragma once

#include "kit/base/NetworkObserver.h"
#include "kit/metrics/MetricsEventDispatcher.h"
#include "kit/metrics/MetricsRecorder.h"
#include "platform/controllers/TabBarController.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/flow/FlowController.h"
#include "quellan/shell/FlowServices.h"
#include "quellan/shell/RootViewControllerProvider.h"

namespace velmora {
struct ClientConfiguration;
}

namespace quellan {

class RootActionRunner;
class RootFlowController;

// The host hears what the app is made of, in this order.
class AppBootstrapDelegate {
public:
    virtual ~AppBootstrapDelegate() = default;

    virtual void didCreate(Ref<RootFlowController> rootFlowController) = 0;
    virtual void didCreate(Ref<RootActionRunner> rootActionRunner) = 0;
    virtual void prepareForTest(ui::TabBarController& tabController) {}  // only if the app was started for one
    virtual void didLoadViewControllers() {}
};

// The host's own pages of the library.
class LibraryViewControllerProviderProtocol {
public:
    virtual ~LibraryViewControllerProviderProtocol() = default;

    virtual Ref<ui::ViewController> stationSettingsViewController(const std::string& uuid) = 0;
    virtual Ref<ui::ViewController> downloadingEpisodesViewController() = 0;
    virtual Ref<ui::ViewController> createStationViewController(const std::string& title) = 0;
};

// Where the framework begins. The host makes one, keeps it as long as the app runs, and puts its root view controller
// into a window. The first time that one is asked for, the app is built.
class AppBootstrap : public ui::Object, public virtual RootViewControllerProvider {
public:
    // The tab-bar controller adopts FlowTabBarControllerProtocol; else nobody shows what the tabs do not show
    // themselves.
    AppBootstrap(Weak<AppBootstrapDelegate> delegate, Ref<LibraryDataProviderProtocol> libraryDataProvider,
                 Ref<EpisodeControllerProtocol> episodeController, Ref<ui::TabBarController> tabController,
                 Ref<LibraryViewControllerProviderProtocol> libraryViewControllerProvider);

    Ref<ui::ViewController> rootViewController() override;
    virtual void loadViewControllers();

    // A drag from the right edge, for engineers.
    virtual void installDebugGesture(Weak<ui::Object> target, std::function<void(ui::GestureRecognizer&)> action);

    const Ref<StoreDataProviderProtocol>& storeDataProvider() const { return storeDataProvider_; }  // none before
    void setStoreDataProvider(Ref<StoreDataProviderProtocol> provider) { storeDataProvider_ = std::move(provider); }
    Ref<NetworkObserverDelegate> networkObserverDelegate() const { return networkObserver_->delegate(); }
    void setNetworkObserverDelegate(Weak<NetworkObserverDelegate> delegate);
    const Ref<InMemoryMetricsRecorder>& debugMetricsRecorder() const { return debugMetricsRecorder_; }
    void setDebugMetricsRecorder(Ref<InMemoryMetricsRecorder> recorder);  // a former one goes on recording

protected:
    virtual void flushPendingEvents(const MetricsEventDispatcher& dispatcher);

    std::vector<MetricsEvent> pendingEvents;  // from before there is a dispatcher for them

private:
    ClientConfiguration makeClientConfiguration() const;
    void setUpTabs(const FlowServices& services);
    void installRootFlowController(const FlowServices& services);
    Ref<FlowController> makeTabBarFlowController(const FlowServices& services);
    void installRootActionRunner(const FlowServices& services, const MetricsEventDispatcher& dispatcher);

    const Weak<AppBootstrapDelegate> delegate_;
    const Ref<LibraryDataProviderProtocol> libraryDataProvider_;
    const Ref<EpisodeControllerProtocol> episodeController_;
    const Ref<ui::TabBarController> tabController_;
    const Ref<LibraryViewControllerProviderProtocol> libraryViewControllerProvider_;
    const Ref<CompoundMetricsRecorder> compoundMetricsRecorder_ = make<CompoundMetricsRecorder>();
    const Ref<NetworkObserver> networkObserver_ = make<NetworkObserver>();
    Ref<StoreDataProviderProtocol> storeDataProvider_;
    Ref<InMemoryMetricsRecorder> debugMetricsRecorder_;
    bool hasLoadedViewControllers_ = false;
};

}  // namespace quellan
