#include "host/player/EpisodeSound.h"

#include <cmath>

#include "host/services/Products.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"

namespace host {

using namespace ui;

EpisodeSound::EpisodeSound(Url piece, std::function<void()> onOtherSound)
    : piece_(std::move(piece)), onOtherSound_(std::move(onOtherSound)) {
    rate_ = player_->rate().observe([this](double rate) {
        if (rate == 0) checkForOtherSound();
    });
    open();
}

void EpisodeSound::open() {
    auto item = make<PlayerItem>(make<UrlAsset>(piece_));
    end_ = NotificationCenter::main().observeFrom(item, PlayerItem::didPlayToEnd,
                                                  [this](const Notification&) { repeat(); });
    player_->setCurrentItem(item);
}

void EpisodeSound::play(double elapsed) {
    if (player_->error()) open();  // the sound server may be back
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
