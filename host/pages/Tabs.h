#pragma once

#include "host/player/Player.h"
#include "quellan/shell/FlowTabBarController.h"

namespace host {

class PlayerBar;

// The app's tabs. While there is something to play, its bar stands above theirs.
class Tabs : public quellan::FlowTabBarController {
public:
    explicit Tabs(ui::Ref<Player> player);

    void setOnPlayerTapped(std::function<void()> handler);

    // Into the open tab, from wherever the user is. What stands over the tabs is closed first.
    void goTo(ui::Ref<velmora::Action> page);

    void loadView() override;
    void viewDidLayoutSubviews() override;

private:
    double heightOfBars() const override;
    void showPlayer();
    void keepTapsApart();

    const ui::Ref<PlayerBar> playerBar_;
    ui::Subscription changes_;
};

}  // namespace host
