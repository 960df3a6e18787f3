/*
 * Gives tests an app that runs on a library file in a temporary folder and can be restarted within
 * a test. start() builds the app on that file and opens it in the window; library(), episode() and
 * playState() go through the running app, so they need start() first.
 */
#pragma once

#include <filesystem>

#include "host/PodcastApp.h"
#include "host/pages/Tabs.h"
#include "quellan/shell/FlowSplitViewController.h"
#include "tests/support/WindowTest.h"

namespace host {

// Starts the sample app, whose library is saved in a folder of the test.
class PodcastAppTest : public ui::WindowTest {
protected:
    PodcastAppTest() { Catalogue::shared()->simulateMedia(); }
    // The app is released and given time to settle while its folder still exists.
    ~PodcastAppTest() override {
        app = nullptr;
        settle();
        std::filesystem::remove_all(folder);
    }

    void start(const ui::Ref<ui::UserDefaults>& deviceFile = ui::make<ui::UserDefaults>()) {
        // Without this, the new app would be built while the former one still exists.
        app = nullptr;
        app = ui::make<PodcastApp>(connection, ui::make<ui::UserDefaults>(file), deviceFile);
        app->openIn(*window);
        settle();
    }
    quellan::FlowSplitViewController& startInLibrary() {  // in a resizable window on a desktop
        ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
        start();
        tap(*label(app->tabs().tabBar(), "Library"));
        ui::MainQueue::runFor(1);
        return dynamic_cast<quellan::FlowSplitViewController&>(*app->tabs().selectedViewController());
    }
    SampleLibrary& library() const { return *app->episodes()->player()->library(); }
    const Episode& episode(const std::string& address) const {
        return *library().find<Episode>(SampleLibrary::uuid("episode/" + address));
    }
    velmora::EpisodePlayState playState(const Episode& episode) const {
        auto states = library().playStateController();
        return states->stateMachine(SampleLibrary::uuid(episode.address()))->currentState();
    }

    // The process id keeps test processes that run at once apart. This must stay above file, which
    // is built from it.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("podcast-app-" + std::to_string(getpid()));
    const std::filesystem::path file = folder / "library.json";
    const ui::Ref<Connection> connection = ui::make<Connection>();
    ui::Ref<PodcastApp> app;
};

}  // namespace host
