/*
 * Builds the app once, on the first request for its root view controller. The tab-bar controller
 * first gets a loading page; then the host's store is wrapped, the services are put together, and
 * the flow controllers, action runner and tab pages are made from them. The order matters: the
 * client configuration must read the host's store before the wrapper replaces it, and the delegate
 * hears of the root controllers before the tabs exist. The compound recorder and the store field
 * are the state that setters, configuration and build share.
 */
#include "quellan/shell/AppBootstrap.h"

#include "kit/artwork/ArtworkLoader.h"
#include "kit/base/LocalizedString.h"
#include "kit/base/VLKLog.h"
#include "kit/presenters/OfferButtonPresenter.h"
#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/base/Application.h"
#include "platform/base/Bundle.h"
#include "platform/base/Fatal.h"
#include "platform/controllers/SplitViewController.h"
#include "quellan/debug/VelmoraDiagnostics.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/offers/AppStateControllerFactory.h"
#include "quellan/offers/DownloadingAppStateDataSource.h"
#include "quellan/offers/LibraryAppStateDataSource.h"
#include "quellan/offers/PurchasesAppStateDataSource.h"
#include "quellan/offers/UpdateAppStateDataSource.h"
#include "quellan/shell/FlowNavigationController.h"
#include "quellan/shell/FlowTabBarController.h"
#include "quellan/shell/RootActionRunner.h"
#include "quellan/shell/RootFlowController.h"
#include "quellan/shell/TabBarFlowController.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/LoadingViewController.h"

namespace quellan {

namespace {

// Describes one tab of the tab bar; makeTabPage() turns it into a page with its tab-bar item.
struct Tab {
    FlowDestination destination;
    std::string_view image;  // name in the host's files
    NavigationTab tab;
    std::string_view title;  // key in texts.json; empty if the page sets title and tag itself
};

std::vector<Tab> tabs() {
    using Place = FlowDestination::Place;
    // The order here is the order in the tab bar. Listen comes first, so setSelectedIndex(0) in
    // setUpTabs() opens the app with it.
    return {
        {{Place::listen}, "TabBar_ListenNow", NavigationTab::listenNow, "TITLE_LISTEN"},
        {{Place::libraryTab}, "TabBar_Library", NavigationTab::library, "TITLE_LIBRARY"},
        {{FlowDestination::Page{nullptr, ui::Url::parse(browsePageUrl)}},
         "TabBar_Browse",
         NavigationTab::browse,
         "TITLE_CATALOG"},
        {{FlowDestination::SearchResults()}, "TabBar_Search", NavigationTab::search, {}},
    };
}

Ref<ui::ViewController> makeTabPage(const Tab& tab, FlowController& flowController, const FlowServices& services) {
    auto page = flowController.viewController(tab.destination);
    auto image = ui::Image::named(tab.image, ui::Bundle::main());
    // The search entry has an empty title: its page keeps its own tab-bar item and only receives
    // the image. The other pages get a new item, whose tag is the number of their NavigationTab.
    if (tab.title.empty()) {
        page->tabBarItem()->setImage(image);
    } else {
        page->setTabBarItem(make<ui::TabBarItem>(localizedString(tab.title), image, intValue(tab.tab)));
    }
    if (ui::as<ui::SplitViewController>(page)) return page;           // contains navigation controllers already
    if (!page->title()) page->setTitle(page->tabBarItem()->title());  // until the page has loaded its own
    // The page becomes the root of its own navigation container, so each such tab has a separate
    // stack. The push is not animated because nothing is on screen to move from.
    auto container = makeNavigationContainer(services);
    container->push(std::move(page), false);
    return container;
}

// Stands in if the host passes no provider: it inherits the functions that return null, so callers
// need no null check and the pages say "Coming Soon".
struct NoLibraryPages : ui::Object, LibraryViewControllerProviderProtocol {};

// The order of the sources is their priority: the first one that knows an app determines its state.
Ref<AppStateController> makeAppStateController() {
    const auto& jobs = JobManagerObserver::shared();
    std::vector<Ref<AppStateDataSourceProtocol>> sources{
        make<DownloadingAppStateDataSource>(jobs), make<UpdateAppStateDataSource>(jobs),
        make<LibraryAppStateDataSource>(), make<PurchasesAppStateDataSource>(), make<DefaultAppStateDataSource>()};
    auto controller = AppStateControllerFactory(sources, defaultAppTransitionRules()).makeAppStateController();
    // Offer buttons that are given no controller and the services of the flow controllers thus
    // share one controller, and with it the same app states.
    OfferButtonPresenter::setDefaultController(controller);
    return controller;
}

}  // namespace

AppBootstrap::AppBootstrap(Weak<AppBootstrapDelegate> delegate, Ref<LibraryDataProviderProtocol> libraryDataProvider,
                           Ref<EpisodeControllerProtocol> episodeController, Ref<ui::TabBarController> tabController,
                           Ref<LibraryViewControllerProviderProtocol> libraryViewControllerProvider)
    : delegate_(std::move(delegate)),
      libraryDataProvider_(std::move(libraryDataProvider)),
      episodeController_(std::move(episodeController)),
      tabController_(std::move(tabController)),
      libraryViewControllerProvider_(libraryViewControllerProvider ? std::move(libraryViewControllerProvider)
                                                                   : make<NoLibraryPages>()) {
    // The library, the episode controller and the tab-bar controller are required and checked at
    // construction, so a wrong setup stops here and not later, when a page first uses them. The
    // delegate may be null.
    if (!libraryDataProvider_) ui::fatal("The app has no library: pass a LibraryDataProviderProtocol to AppBootstrap");
    if (!episodeController_)
        ui::fatal("The app has no episode controller: pass an EpisodeControllerProtocol to AppBootstrap");
    if (!tabController_) ui::fatal("The app has no tab-bar controller: pass a FlowTabBarController to AppBootstrap");
    ui::View::setFallbackTintColor(Theme::appTintColor);
}

// Keeps a shared controller that another AppBootstrap has set.
AppBootstrap::~AppBootstrap() {
    if (RootFlowController::shared() == rootFlowController_.lock()) RootFlowController::setShared(nullptr);
}

Ref<ui::ViewController> AppBootstrap::rootViewController() {
    // Does nothing after the first call, so callers always get the same tab-bar controller.
    loadViewControllers();
    return tabController_;
}

// Sets the flag first, since the delegate may call rootViewController() while the app is being built.
void AppBootstrap::loadViewControllers() {
    if (std::exchange(hasLoadedViewControllers_, true)) return;
    // Tells a delegate that was never passed, which is allowed, from one that was passed but has
    // been released. Only the second is logged, and the build goes on without a delegate in both
    // cases.
    bool isDelegateGone = delegate_ != nullptr && !delegate_.lock();
    if (isDelegateGone)
        VLKLog("The delegate of AppBootstrap was released before the app was built: the host must retain it",
               LogType::error);
    setRootViewControllerProvider(this);
    // Shown until setUpTabs() replaces it with the real tabs.
    tabController_->setViewControllers({make<LoadingViewController>()});

    // Must come before the assignment below: the configuration takes the host's store from
    // storeDataProvider_, which then becomes the wrapper. In reverse order, the configuration
    // would hold the wrapper itself.
    ClientConfiguration configuration = makeClientConfiguration();
    // The store gets a NetworkObserver of its own, since the delegate of networkObserver_ belongs to the host.
    storeDataProvider_ =
        make<StoreDataProviderWrapper>(StoreDataProviderFactory{configuration, make<NetworkObserver>()});
    // From here on storeDataProvider_ is the wrapper, so pages and presenters load through it and
    // not directly from the host's store.
    setUpTabs({storeDataProvider_, libraryDataProvider_, make<ArtworkLoader>(configuration), makeAppStateController(),
               episodeController_, libraryViewControllerProvider_});
}

ClientConfiguration AppBootstrap::makeClientConfiguration() const {
    ClientConfiguration configuration;
    configuration.metricsRecorder = compoundMetricsRecorder_;
    configuration.diagnostics = make<VelmoraDiagnostics>();
    configuration.cacheFilter = make<CompoundPlatformCacheFilter>();
    configuration.headersProvider = make<CompoundHeadersProvider>();
    // Without a store from the host, the configuration gets the empty store, so its store field is
    // not left null.
    configuration.store = storeDataProvider_ ? storeDataProvider_ : emptyStore();
    return configuration;
}

void AppBootstrap::installDebugGesture(Weak<ui::Object> target, std::function<void(ui::GestureRecognizer&)> action) {
    auto gesture = make<ui::EdgePanGestureRecognizer>(ui::Edges::right);
    gesture->addTarget(std::move(target), std::move(action));
    // The call to rootViewController() is what builds the app if that has not happened yet.
    rootViewController()->view().addGestureRecognizer(gesture);
}

void AppBootstrap::setNetworkObserverDelegate(Weak<NetworkObserverDelegate> delegate) {
    networkObserver_->setDelegate(std::move(delegate));
}

void AppBootstrap::setDebugMetricsRecorder(Ref<InMemoryMetricsRecorder> recorder) {
    debugMetricsRecorder_ = std::move(recorder);
    // Null clears the field but removes nothing from the compound recorder, so a recorder that was
    // set before still gets events.
    if (debugMetricsRecorder_) compoundMetricsRecorder_->add(debugMetricsRecorder_);
}

void AppBootstrap::flushPendingEvents(const MetricsEventDispatcher& dispatcher) {
    // The exchange empties the list before the first dispatch. A second flush therefore sends no
    // event twice, and an event that is added during the loop waits in the new list without
    // disturbing the iteration.
    for (const MetricsEvent& event : std::exchange(pendingEvents, {})) dispatcher.dispatch(event, MetricsBase());
}

// Tabs.

void AppBootstrap::setUpTabs(const FlowServices& services) {
    // Comes first, so the delegate receives the root flow controller before the action runner, as
    // AppBootstrapDelegate promises.
    installRootFlowController(services);
    auto flowController = makeTabBarFlowController(services);
    MetricsEventDispatcher dispatcher(services.storeDataProvider);
    // Sends the events recorded before the build ahead of those that the action runner and the
    // pages cause.
    flushPendingEvents(dispatcher);
    installRootActionRunner(services, dispatcher);
    // The strong reference keeps the delegate alive until this function ends, so both calls below
    // reach the same object.
    auto delegate = delegate_.lock();
    if (delegate && ui::Application::isRunningTests()) delegate->prepareForTest(*tabController_);

    // The pages are collected first and handed over together, so the loading page gives way to the
    // complete set of tabs in one step.
    std::vector<Ref<ui::ViewController>> pages;
    for (const Tab& tab : tabs()) pages.push_back(makeTabPage(tab, *flowController, services));
    tabController_->setViewControllers(std::move(pages));
    tabController_->setSelectedIndex(0);
    if (delegate) delegate->didLoadViewControllers();
    // Comes last, when the tabs exist and the host has had its chance to add its own in
    // didLoadViewControllers().
    PendingAppLaunch::didFinishLaunch(dispatcher);
}

void AppBootstrap::installRootFlowController(const FlowServices& services) {
    auto controller = make<RootFlowController>(tabController_, services);
    // Passes the recorder as it is now; setDebugMetricsRecorder() does not update this controller
    // later.
    controller->setDebugMetricsRecorder(debugMetricsRecorder_);
    RootFlowController::setShared(controller);
    // A weak reference is enough: the destructor only compares it with the shared controller, to
    // clear that one if it is still ours.
    rootFlowController_ = controller;
    if (auto delegate = delegate_.lock()) delegate->didCreate(controller);
}

Ref<FlowController> AppBootstrap::makeTabBarFlowController(const FlowServices& services) {
    auto controller = make<TabBarFlowController>(*tabController_, makeNavigationContainer(services), services);
    // The cast gives null for a tab-bar controller without the protocol. The flow controller is
    // still returned then, since setUpTabs() needs it to create the pages.
    if (auto tabs = ui::as<FlowTabBarControllerProtocol>(tabController_)) tabs->setFlowController(controller);
    return controller;
}

void AppBootstrap::installRootActionRunner(const FlowServices& services, const MetricsEventDispatcher& dispatcher) {
    auto runner = make<RootActionRunner>(*tabController_, services.appStateController, dispatcher);
    if (auto tabs = ui::as<FlowTabBarControllerProtocol>(tabController_)) tabs->setActionRunner(runner);
    if (auto delegate = delegate_.lock()) delegate->didCreate(runner);
}

}  // namespace quellan
