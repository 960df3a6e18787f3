#pragma once

#include "platform/layers/Layer.h"
#include "platform/media/Player.h"

namespace ui {

enum class VideoGravity { fit, fill };

// Shows the video of a player.
class PlayerLayer : public Layer {
public:
    PlayerLayer();

    const Ref<Player>& player() const { return player_; }
    void setPlayer(Ref<Player> player);

    VideoGravity videoGravity() const { return videoGravity_; }
    void setVideoGravity(VideoGravity gravity);

    const Observable<bool>& readyForDisplay() const { return readyForDisplay_; }  // whether there is a video frame

private:
    void show(const Ref<Image>& picture);

    Ref<Player> player_;
    VideoGravity videoGravity_ = VideoGravity::fit;
    Observable<bool> readyForDisplay_;
    Subscription picture_;
};

}  // namespace ui
