/*
 * Builds the player's buttons: one toggles playback and redraws itself when the player reports a
 * change, the others skip by a fixed number of seconds.
 */
#include "host/pages/PlayerButtons.h"

namespace host {

using ui::Ref;

PlayButton::PlayButton(double side, Ref<Player> player)
    : IconButton(side, {"PlayerPlay", "Play"}, [player] { player->isPlaying() ? player->pause() : player->resume(); }),
      changes_(player->observe([this, player = player.get()] { showPlayer(*player); })) {
    // The base class was given the play icon, which would be wrong if the player is already
    // playing.
    showPlayer(*player);
}

void PlayButton::showPlayer(const Player& player) {
    setIcon(player.isPlaying() ? Icon{"PlayerPause", "Pause"} : Icon{"PlayerPlay", "Play"});
}

Ref<IconButton> makeBackButton(double side, Ref<Player> player) {
    return ui::make<IconButton>(side, IconButton::Icon{"PlayerBack", "Back 15 Seconds"},
                                [player] { player->skip(-15); });
}

Ref<IconButton> makeAheadButton(double side, Ref<Player> player) {
    return ui::make<IconButton>(side, IconButton::Icon{"PlayerAhead", "Ahead 30 Seconds"},
                                [player] { player->skip(30); });
}

}  // namespace host
