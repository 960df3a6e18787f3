/*
 * Owns the long-lived parts of the app and acts as delegate for the framework's bootstrap, action
 * runner and debug gesture. A caller constructs it and then calls openIn(); open() passes links to
 * the tabs. The overrides are callbacks for the framework.
 */
#pragma once

#include "host/player/EpisodeController.h"
#include "host/services/SampleStore.h"
#include "host/services/SavedDevice.h"
#include "platform/services/PurchaseIntent.h"
#include "quellan/shell/AppBootstrap.h"
#include "quellan/shell/RootActionRunner.h"

namespace host {

// Enough for the references below; code that uses the tabs' members has to include their header.
class Tabs;

// The sample podcast app: the framework with the host's store, library and player.
class PodcastApp : public ui::Object,
                   public virtual quellan::AppBootstrapDelegate,
                   public virtual quellan::RootActionRunnerDelegate,
                   public virtual ui::GestureDelegate {
public:
    explicit PodcastApp(ui::Ref<Connection> connection,
                        ui::Ref<ui::UserDefaults> libraryFile = ui::make<ui::UserDefaults>(),  // default: not saved
                        ui::Ref<ui::UserDefaults> deviceFile = ui::make<ui::UserDefaults>(),
                        ui::Ref<Connection> libraryConnection = nullptr);  // null: same as connection
    ~PodcastApp() override;

    quellan::AppBootstrap& bootstrap() const { return *bootstrap_; }
    Tabs& tabs() const { return *tabs_; }
    const ui::Ref<EpisodeController>& episodes() const { return episodes_; }
    void openIn(ui::Window& window);    // also opens a status bar above the window
    void open(const ui::Url& address);  // for links from outside the app

    void didCreate(ui::Ref<quellan::RootFlowController> controller) override;
    void didCreate(ui::Ref<quellan::RootActionRunner> runner) override;
    void didLoadViewControllers() override;
    void openApp(int64_t tolmId, bool installedStateFlag) override;
    bool shouldBegin(ui::GestureRecognizer& debugGesture) override;

private:
    static void openDebug();
    void sell(const ui::PurchaseIntent& purchase) const;
    void showAlert(const std::string& title, const std::string& message) const;
    void showSavingFailure();

    // The order of these members matters, since each is built from earlier ones: the player needs
    // the library, the episodes and tabs need the player, and the bootstrap needs nearly all of
    // them.
    const ui::Ref<SavedDevice> savedDevice_;
    const ui::Ref<SampleLibrary> library_;
    const ui::Ref<Player> player_;
    const ui::Ref<EpisodeController> episodes_;
    const ui::Ref<Tabs> tabs_;
    const ui::Ref<quellan::AppBootstrap> bootstrap_;
    ui::Weak<quellan::RootFlowController> rootFlowController_;
    // Null until openIn() is called.
    ui::Ref<ui::Window> statusBar_;
    // Declared last and so destroyed first, which ends the notifications before the tabs that show
    // the alert are released. It is still active while the destructor writes the library.
    ui::Subscription failureToSave_;
};

}  // namespace host
