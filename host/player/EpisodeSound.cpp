#include "host/player/EpisodeSound.h"

#include <cmath>

#include "host/services/Products.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"

namespace host {

using namespace ui;

EpisodeSound::EpisodeSound(const Url& piece, std::function<void()> onOtherSound)
    : onOtherSound_(std::move(onOtherSound)), player_(make<ui::Player>(piece)) {
    rate_ = player_->rate().observe([this](double rate) {
        if (rate == 0) checkForOtherSound();
    });
    end_ = NotificationCenter::main().observeFrom(player_->currentItem(), PlayerItem::didPlayToEnd,
                                                  [this](const Notification&) { repeat(); });
}

void EpisodeSound::play(double elapsed) {
    isPlaying_ = true;
    player_->seek(std::fmod(elapsed, Clip::secondsOfSound));
    player_->play();
}

void EpisodeSound::pause() {
    isPlaying_ = false;
    player_->pause();
}

void EpisodeSound::repeat() {
    if (isPlaying_) play(0);
}

// By the next turn it plays again if the piece was over. Without its file the episode goes on in silence.
void EpisodeSound::checkForOtherSound() {
    MainQueue::post([self = Weak<EpisodeSound>(this)] {
        auto sound = self.lock();
        if (!sound || !sound->isPlaying_ || sound->player_->rate().get() > 0 || sound->player_->error()) return;
        sound->isPlaying_ = false;
        sound->onOtherSound_();
    });
}

}  // namespace host
