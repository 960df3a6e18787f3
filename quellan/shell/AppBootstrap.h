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

// The URL that the browse tab passes to StoreDataProviderProtocol::page() for its first page.
inline constexpr std::string_view browsePageUrl = "x-vl3-internal:/builtIn/catalog";

// Implemented by the host. AppBootstrap calls these functions in this order while it builds the app.
class AppBootstrapDelegate {
public:
    virtual ~AppBootstrapDelegate() = default;

    virtual void didCreate(Ref<RootFlowController> rootFlowController) = 0;
    virtual void didCreate(Ref<RootActionRunner> rootActionRunner) = 0;
    virtual void prepareForTest(ui::TabBarController& tabController) {}  // called if Application::isRunningTests()

    // Called when all tabs exist and the first is selected.
    // To add a tab of the host's own, put its page into makeNavigationContainer(…) with the services of the root flow
    // controller, and set the tag of its tab-bar item to intValue(NavigationTab::transient).
    // To open a URL from outside of the app, perform a TabChangeAction with a FlowAction to FlowPage::unknown. Pages
    // that are presented over the app can only be opened once it is in a window.
    virtual void didLoadViewControllers() {}
};

// Creates the host's own pages of the library. If a function returns null, the page says "Coming Soon".
class LibraryViewControllerProviderProtocol {
public:
    virtual ~LibraryViewControllerProviderProtocol() = default;

    virtual Ref<ui::ViewController> stationSettingsViewController(const std::string& uuid) { return nullptr; }
    virtual Ref<ui::ViewController> downloadingEpisodesViewController() { return nullptr; }
    // Pushed by default, so dismiss() does not close the page: pop it from its navigation controller.
    virtual Ref<ui::ViewController> createStationViewController(const std::string& title) { return nullptr; }
};

// Builds the app from what the host passes in. The host keeps this object while the app runs, and puts its
// rootViewController() into a window. The first call of rootViewController(), loadViewControllers() or
// installDebugGesture() builds the app: set the store and the recorder before. All that the host has passed in is
// released with this object and tabController.
//
// The app's tint color is Theme::appTintColor, unless the app calls ui::View::setDefaultTintColor().
class AppBootstrap : public ui::Object, public virtual RootViewControllerProvider {
public:
    // tabController: must be a FlowTabBarController or implement FlowTabBarControllerProtocol, else actions cannot
    // change the tab, and links, purchases and searches do nothing. delegate: may be null; the host must retain it.
    AppBootstrap(Weak<AppBootstrapDelegate> delegate, Ref<LibraryDataProviderProtocol> libraryDataProvider,
                 Ref<EpisodeControllerProtocol> episodeController, Ref<ui::TabBarController> tabController,
                 Ref<LibraryViewControllerProviderProtocol> libraryViewControllerProvider = nullptr);
    ~AppBootstrap() override;

    Ref<ui::ViewController> rootViewController() override;
    virtual void loadViewControllers();

    // Calls `action` for drags from the right edge, for example to open the debug page. Builds the app.
    virtual void installDebugGesture(Weak<ui::Object> target, std::function<void(ui::GestureRecognizer&)> action);

    // Set the host's store before the app is built. Afterwards, storeDataProvider() returns the wrapper that pages use.
    const Ref<StoreDataProviderProtocol>& storeDataProvider() const { return storeDataProvider_; }
    void setStoreDataProvider(Ref<StoreDataProviderProtocol> provider) { storeDataProvider_ = std::move(provider); }

    Ref<NetworkObserverDelegate> networkObserverDelegate() const { return networkObserver_->delegate(); }
    void setNetworkObserverDelegate(Weak<NetworkObserverDelegate> delegate);
    const Ref<InMemoryMetricsRecorder>& debugMetricsRecorder() const { return debugMetricsRecorder_; }
    // Adds a recorder for all metrics events; recorders that were set before continue, too. The debug page shows the
    // events of the recorder that was set before the app was built.
    void setDebugMetricsRecorder(Ref<InMemoryMetricsRecorder> recorder);

protected:
    virtual void flushPendingEvents(const MetricsEventDispatcher& dispatcher);

    std::vector<MetricsEvent> pendingEvents;  // recorded before the app was built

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
    Weak<RootFlowController> rootFlowController_;
    Ref<InMemoryMetricsRecorder> debugMetricsRecorder_;
    bool hasLoadedViewControllers_ = false;
};

}  // namespace quellan
