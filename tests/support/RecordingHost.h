#pragma once

#include "quellan/shell/AppBootstrap.h"
#include "tests/support/RecordingPlayer.h"

namespace quellan {

// The host of an app under test: records the app's calls to its delegate and player, and provides library pages.
class RecordingHost : public RecordingPlayer,
                      public virtual AppBootstrapDelegate,
                      public virtual LibraryViewControllerProviderProtocol {
public:
    void didCreate(Ref<RootFlowController>) override { calls.push_back("root flow controller"); }
    void didCreate(Ref<RootActionRunner>) override { calls.push_back("root action runner"); }
    void prepareForTest(ui::TabBarController&) override { calls.push_back("prepare for test"); }
    void didLoadViewControllers() override { calls.push_back("loaded"); }

    Ref<ui::ViewController> stationSettingsViewController(const std::string& uuid) override {
        return page("settings of " + uuid);
    }
    Ref<ui::ViewController> downloadingEpisodesViewController() override { return page("downloads"); }
    Ref<ui::ViewController> createStationViewController(const std::string& title) override { return page(title); }
};

}  // namespace quellan
