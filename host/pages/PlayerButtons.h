#pragma once

#include "host/pages/IconButton.h"
#include "host/player/Player.h"

namespace host {

// Starts or pauses the player. The icon shows what the next tap does.
class PlayButton : public IconButton {
public:
    PlayButton(double side, ui::Ref<Player> player);

private:
    void showPlayer(const Player& player);

    ui::Subscription changes_;
};

ui::Ref<IconButton> makeBackButton(double side, ui::Ref<Player> player);
ui::Ref<IconButton> makeAheadButton(double side, ui::Ref<Player> player);

}  // namespace host
