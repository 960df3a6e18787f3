/*
 * Copies each new picture of a player into the layer's contents, and derives from it whether there
 * is something to display.
 */
#include "platform/media/PlayerLayer.h"

namespace ui {

PlayerLayer::PlayerLayer() { setContentMode(ContentMode::aspectFit); }

void PlayerLayer::setPlayer(Ref<Player> player) {
    player_ = std::move(player);
    // With a null player, the old observation would otherwise go on and could replace the empty
    // contents.
    picture_.reset();
    if (!player_) return show(nullptr);
    picture_ = player_->picture().observeNow([this](const Ref<Image>& picture) { show(picture); });
}

void PlayerLayer::setVideoGravity(VideoGravity gravity) {
    videoGravity_ = gravity;
    setContentMode(gravity == VideoGravity::fit ? ContentMode::aspectFit : ContentMode::aspectFill);
}

void PlayerLayer::show(const Ref<Image>& picture) {
    setContents(picture);
    bool isReady = picture != nullptr;
    if (isReady != readyForDisplay_.get()) readyForDisplay_.set(isReady);
}

}  // namespace ui
