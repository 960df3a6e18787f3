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
    piece_->load([] {});  // also loads the media framework, which would delay the first play()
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

// Closes the media: if the sound server is restarted, or started after the app, open media would remain silent.
void EpisodeSound::pause() {
    isPlaying_ = false;
    player_->setCurrentItem(nullptr);
}

void EpisodeSound::repeat() {
    if (isPlaying_) play(0);
}

// Reports other media that has stopped the piece, in the next turn: by then repeat() has restarted a piece that ended.
// Errors are not reported, so that an episode continues silently if the piece's file is missing.
void EpisodeSound::checkForOtherSound() {
    MainQueue::post([self = Weak<EpisodeSound>(this)] {
        auto sound = self.lock();
        if (!sound || !sound->isPlaying_ || sound->player_->rate().get() > 0 || sound->player_->error()) return;
        sound->isPlaying_ = false;
        sound->onOtherSound_();
    });
}

}  // namespace host
