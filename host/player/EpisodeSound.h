#pragma once

#include <functional>

#include "platform/media/Player.h"

namespace host {

// What is heard while an episode plays: a short piece that repeats, as the catalogue has no more sound.
class EpisodeSound : public ui::Object {
public:
    EpisodeSound(ui::Url piece, std::function<void()> onOtherSound);  // when somebody else is heard instead

    void play(double elapsed);  // of the episode
    void pause();

private:
    void open();
    void repeat();
    void checkForOtherSound();

    const ui::Ref<ui::UrlAsset> piece_;
    const std::function<void()> onOtherSound_;
    const ui::Ref<ui::Player> player_ = ui::make<ui::Player>();
    ui::Subscription rate_, end_;
    bool isPlaying_ = false;
};

}  // namespace host
