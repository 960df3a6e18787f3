/*
 * Connects the host's store, library, player and tabs to the framework and answers its callbacks.
 * The constructor builds the services and registers the handlers, then openIn() puts the interface
 * into a window. The root controller arrives later through didCreate(), and store pages can be
 * made only from then on. Links from outside become tab actions, while purchases and app launches
 * end in alerts performed on the tabs.
 */
#include "host/PodcastApp.h"

#include <algorithm>

#include "host/pages/LibraryPages.h"
#include "host/pages/StorePages.h"
#include "host/pages/Tabs.h"
#include "kit/actions/DialogActions.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/TabChangeAction.h"
#include "kit/base/VLKClient.h"
#include "kit/metrics/MetricsRecorder.h"
#include "platform/base/NotificationCenter.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/StatusBar.h"
#include "quellan/debug/DebugSettingsViewController.h"
#include "quellan/flow/DebugSettings.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shell/RootFlowController.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/video/VideoContent.h"
#include "quellan/views/AccountButton.h"

namespace host {

using namespace velmora;

// The connection is copied rather than moved, because the store in the body needs it again. The
// two files are used once and can be moved.
PodcastApp::PodcastApp(Ref<Connection> connection, Ref<ui::UserDefaults> libraryFile, Ref<ui::UserDefaults> deviceFile,
                       Ref<Connection> libraryConnection)
    : savedDevice_(make<SavedDevice>(std::move(deviceFile))),
      library_(make<SampleLibrary>(libraryConnection ? libraryConnection : connection, Catalogue::shared(),
                                   std::move(libraryFile))),
      player_(make<Player>(library_)),
      episodes_(make<EpisodeController>(player_)),
      tabs_(make<Tabs>(player_)),
      bootstrap_(make<quellan::AppBootstrap>(this, library_, episodes_, tabs_, make<LibraryPages>(library_))) {
    // The app owns the bootstrap that receives this store, so a strong reference here could keep
    // the app alive forever. The result is null once the app is gone, and also while there is no
    // root controller.
    auto makePage = [self = Weak<PodcastApp>(this)](const std::string& address) {
        auto app = self.lock();
        auto root = app ? app->rootFlowController_.lock() : nullptr;
        return root ? makeStorePage(address, root->services()) : nullptr;
    };
    bootstrap_->setStoreDataProvider(make<SampleStore>(connection, Catalogue::shared(), library_, makePage));
    // The receiver is global and holds a plain `this`, so the destructor has to clear it.
    ui::PurchaseIntent::setReceiver([this](const ui::PurchaseIntent& purchase) { sell(purchase); });
    tabs_->setOnPlayerTapped([this] { episodes_->presentNowPlaying(); });
    VLKClient::current().setInternalBuild(true);
    quellan::setVideoFilesAllowed(true);                                   // for the catalogue's clips
    bootstrap_->setDebugMetricsRecorder(make<InMemoryMetricsRecorder>());  // must be set before the app is built
    failureToSave_ = ui::NotificationCenter::main().observe(ui::UserDefaults::didNotSave,
                                                            [this](const auto&) { showSavingFailure(); });
}

// Shows the alert only once, since its text also applies to later changes.
void PodcastApp::showSavingFailure() {
    // Dropping the subscription is what limits this to one alert: nothing subscribes again during
    // the life of the app object.
    failureToSave_.reset();
    auto alert = make<AlertAction>();
    alert->title = "Changes Cannot Be Saved";
    alert->message =
        "The disk is full, or the app may not write to its folder. What you change is lost when you close the app.";
    quellan::perform(*tabs_, alert, nullptr);
}

PodcastApp::~PodcastApp() {
    player_->pause();
    // Without this, a later purchase would call into a destroyed object.
    ui::PurchaseIntent::setReceiver(nullptr);
    // Last chance to save, while the library is still alive.
    library_->writeChanges();
}

void PodcastApp::openIn(ui::Window& window) {
    // Leaves room at the top for the status bar, which is a separate window opened below.
    window.setSafeAreaInsets({ui::StatusBarWindow::height, 0, 0, 0});
    window.setRootViewController(bootstrap_->rootViewController());
    // A recognizer can report several states for one gesture. Reacting only to `began` opens the
    // page once. The handler captures nothing, which works because openDebug() is static.
    bootstrap_->installDebugGesture(this, [](ui::GestureRecognizer& gesture) {
        if (gesture.state() == ui::GestureRecognizer::State::began) openDebug();
    });
    // installDebugGesture() has added its recognizer after all others.
    bootstrap_->rootViewController()->view().gestureRecognizers().back()->setDelegate(this);
    window.setHidden(false);
    // The member keeps the status bar's window alive after this method returns.
    statusBar_ = make<ui::StatusBarWindow>();
    statusBar_->setHidden(false);
}

// If the gesture is disabled in the debug settings, the page receives the drag.
bool PodcastApp::shouldBegin(ui::GestureRecognizer&) { return quellan::DebugSettings().debugGestureEnabled(); }

void PodcastApp::openDebug() {
    auto app = quellan::RootFlowController::shared();
    app->show({quellan::FlowDestination::Place::debug}, quellan::FlowPresentationHints::standard);
}

// Opens the page in the browse tab, so that the user can go back.
void PodcastApp::open(const ui::Url& address) {
    // Must come first, or an address meant for the debug settings would be shown as a page in the
    // browse tab.
    if (quellan::DebugSettingsViewController::isActivation(address)) return openDebug();
    auto show = make<FlowAction>(FlowPage::unknown, address);
    show->origin = FlowOrigin::incomingUrl;
    auto change = make<TabChangeAction>();
    change->navigationTab = NavigationTab::browse;
    // Nesting the page in the tab change hands both to the tabs as one action.
    change->actions = {show};
    tabs_->goTo(change);
}

void PodcastApp::didCreate(Ref<quellan::RootFlowController> controller) {
    // Kept weakly; makePage from the constructor looks it up anew for each page.
    rootFlowController_ = controller;
    episodes_->setRootFlowController(controller);
}

void PodcastApp::didCreate(Ref<quellan::RootActionRunner> runner) { runner->setDelegate(this); }

// Adds the account button to the browse page.
void PodcastApp::didLoadViewControllers() {
    // No tab is picked by name. A tab gets a button if it is a navigation stack whose first
    // controller is a PageViewController, and other tabs are skipped.
    for (const auto& tab : tabs_->viewControllers()) {
        auto stack = ui::as<ui::NavigationController>(tab);
        auto page = stack ? ui::as<quellan::PageViewController>(stack->viewControllers().front()) : nullptr;
        if (page) page->displayAccessoryView(make<quellan::AccountButton>());
    }
}

// Shows an alert instead of opening the app, since the apps of the catalogue don't exist.
void PodcastApp::openApp(int64_t tolmId, bool) {
    const auto& apps = Catalogue::shared()->apps();
    auto app = std::ranges::find(apps, tolmId, &App::number);
    // An unknown number is ignored without an alert.
    if (app != apps.end()) showAlert(app->title, "This is where the app would open.");
}

void PodcastApp::sell(const ui::PurchaseIntent& purchase) const {
    const auto& apps = Catalogue::shared()->apps();
    auto app = std::ranges::find(apps, purchase.bundleId(), &App::bundleId);
    if (app == apps.end()) return;
    // Product identifiers are matched by their last part. The dot prevents partial matches: a
    // purchase named "coins" fits "game.coins" but not "game.bigcoins". The loop doesn't stop at a
    // match.
    for (const Purchase& wanted : app->purchases)
        if (purchase.productId().ends_with("." + wanted.name))
            showAlert(wanted.title, "This is where " + app->title + " would sell it.");
}

void PodcastApp::showAlert(const std::string& title, const std::string& message) const {
    auto alert = make<AlertAction>();
    alert->title = title;
    alert->message = message;
    quellan::perform(*tabs_, alert, nullptr);
}

}  // namespace host
