#pragma once

#include "host/pages/IconButton.h"
#include "host/player/Player.h"

namespace host {

// Says what it will do: play, or pause.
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
