#include "host/player/EpisodeSound.h"

#include <cmath>

#include "host/services/Products.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"

namespace host {

using namespace ui;

EpisodeSound::EpisodeSound(Url piece, std::function<void()> onOtherSound)
    : piece_(make<UrlAsset>(std::move(piece))), onOtherSound_(std::move(onOtherSound)) {
    rate_ = player_->rate().observe([this](double rate) {
        if (rate == 0) checkForOtherSound();
    });
    piece_->load([] {});  // and with it what plays it, which would keep the first Play waiting
}

void EpisodeSound::open() {
    auto item = make<PlayerItem>(piece_);
    end_ = NotificationCenter::main().observeFrom(item, PlayerItem::didPlayToEnd,
                                                  [this](const Notification&) { repeat(); });
    player_->setCurrentItem(item);
}

void EpisodeSound::play(double elapsed) {
    if (!player_->currentItem() || player_->error()) open();
    isPlaying_ = true;
    player_->seek(std::fmod(elapsed, Clip::secondsOfSound));
    player_->play();
}

// Closed, as what stays open is not heard again once the sound server has restarted, or comes later than the app.
void EpisodeSound::pause() {
    isPlaying_ = false;
    player_->setCurrentItem(nullptr);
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
