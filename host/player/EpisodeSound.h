#pragma once

#include <functional>

#include "platform/media/Player.h"

namespace host {

// Plays the sound of episodes: a short piece that repeats, since the catalogue has no other sound.
class EpisodeSound : public ui::Object {
public:
    EpisodeSound(ui::Url piece, std::function<void()> onOtherSound);  // onOtherSound: other media interrupts the piece

    void play(double elapsed);  // elapsed: seconds since the episode's start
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
