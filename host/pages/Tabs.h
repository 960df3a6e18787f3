#pragma once

#include "host/player/Player.h"
#include "quellan/shell/FlowTabBarController.h"

namespace host {

class PlayerBar;

// The app's tabs. Shows a PlayerBar above the tab bar while the player has an episode.
class Tabs : public quellan::FlowTabBarController {
public:
    explicit Tabs(ui::Ref<Player> player);

    void setOnPlayerTapped(std::function<void()> handler);

    // Performs an action that opens a page in the selected tab. First closes pages that are presented over the tabs.
    void goTo(ui::Ref<velmora::Action> page);

    void loadView() override;
    void viewDidLayoutSubviews() override;

private:
    double heightOfBars() const override;
    void showPlayer();
    void ignoreLateTaps();

    const ui::Ref<PlayerBar> playerBar_;
    ui::Subscription changes_;
};

}  // namespace host
