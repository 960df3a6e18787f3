#include "host/PodcastApp.h"

#include <algorithm>

#include "host/pages/LibraryPages.h"
#include "host/pages/Tabs.h"
#include "kit/actions/DialogActions.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/TabChangeAction.h"
#include "kit/providers/HostStore.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/StatusBar.h"
#include "quellan/shell/RootFlowController.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/views/AccountButton.h"

namespace host {

using namespace velmora;

PodcastApp::PodcastApp(Ref<Connection> connection, Ref<ui::UserDefaults> libraryFile)
    : library_(make<SampleLibrary>(connection, Catalogue::shared(), std::move(libraryFile))),
      player_(make<Player>(library_)),
      episodes_(make<EpisodeController>(player_)),
      tabs_(make<Tabs>(player_)),
      bootstrap_(make<quellan::AppBootstrap>(this, library_, episodes_, tabs_, make<LibraryPages>(library_))) {
    useHostStore(make<SampleStore>(connection, Catalogue::shared(), library_));
    tabs_->setOnPlayerTapped([this] { episodes_->presentNowPlaying(); });
}

PodcastApp::~PodcastApp() {
    player_->pause();
    library_->writeChanges();
    quellan::RootFlowController::setShared(nullptr);
    useHostStore(nullptr);
}

void PodcastApp::openIn(ui::Window& window) {
    window.setSafeAreaInsets({ui::StatusBarWindow::height, 0, 0, 0});
    window.setBackgroundColor(ui::Color::white());
    window.setRootViewController(bootstrap_->rootViewController());
    window.setHidden(false);
    window.makeKey();
    statusBar_ = make<ui::StatusBarWindow>();
    statusBar_->setHidden(false);
}

// The page opens in the browse tab, so that there is a way back.
void PodcastApp::open(const ui::Url& address) {
    auto show = make<FlowAction>(FlowPage::unknown, address);
    show->origin = FlowOrigin::incomingUrl;
    auto change = make<TabChangeAction>();
    change->navigationTab = NavigationTab::browse;
    change->actions = {show};
    tabs_->goTo(change);
}

void PodcastApp::didCreate(Ref<quellan::RootFlowController> controller) {
    episodes_->setRootFlowController(controller);
}

void PodcastApp::didCreate(Ref<quellan::RootActionRunner> runner) { runner->setDelegate(this); }

// The account is reached from the browse page.
void PodcastApp::didLoadViewControllers() {
    for (const auto& tab : tabs_->viewControllers()) {
        auto stack = ui::as<ui::NavigationController>(tab);
        auto page = stack ? ui::as<quellan::PageViewController>(stack->viewControllers().front()) : nullptr;
        if (page) page->displayAccessoryView(make<quellan::AccountButton>());
    }
}

// The apps of the catalogue exist in name only.
void PodcastApp::openApp(int64_t tolmId, bool) {
    const auto& apps = Catalogue::shared()->apps();
    auto app = std::ranges::find(apps, tolmId, &App::number);
    if (app == apps.end()) return;
    auto alert = make<AlertAction>();
    alert->title = app->title;
    alert->message = "This is where the app would open.";
    quellan::perform(*tabs_, alert, nullptr);
}

}  // namespace host
