#include "platform/media/Player.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "platform/base/DisplayLink.h"
#include "platform/media/Playback.h"

namespace ui {

Player::Player() = default;

Player::Player(const Url& url) { setCurrentItem(make<PlayerItem>(make<UrlAsset>(url))); }

Player::~Player() {
    if (item_) item_->unload();
}

Ref<Error> Player::error() const { return item_ ? item_->error_ : Ref<Error>(); }

void Player::setMuted(bool isMuted) {
    isMuted_ = isMuted;
    if (item_) item_->playback_->setMuted(isMuted);
    if (!isMuted && rate_.get() > 0) pauseAudiblePlayer();
}

void Player::setCurrentItem(Ref<PlayerItem> item) {
    if (item == item_) return;
    // Removes the item from its other player first, since that notifies observers, which may use this player.
    if (auto other = item ? item->player_.lock() : nullptr) other->setCurrentItem(nullptr);
    if (item_) item_->unload();
    item_ = std::move(item);
    if (item_) {
        item_->load(*this);
        didSeek(item_->currentTime());
    }
    follow();
    if (picture_.get()) picture_.set(nullptr);
    if (!item_) setRate(0);
}

void Player::play() {
    if (!item_ || item_->error_ || rate_.get() > 0) return;
    if (!isMuted_) pauseAudiblePlayer();
    setRate(1);
}

void Player::pause() { setRate(0); }

void Player::seek(double time) {
    if (item_) item_->seek(time);
}

Subscription Player::holdPlayback() {
    ++holds_;
    follow();
    return Subscription([self = Weak<Player>(this)] {
        auto player = self.lock();
        if (!player) return;
        --player->holds_;
        player->follow();
    });
}

void Player::setRate(double rate) {
    if (rate == rate_.get()) return;
    Ref<Player> self = this;
    rate_.set(rate);
    follow();
}

// Plays or pauses the item and the display link, according to the rate and holdPlayback().
void Player::follow() {
    bool hasStarted = item_ && item_->hasStarted_, isPlaying = hasStarted && rate_.get() > 0 && holds_ == 0;
    if (hasStarted) isPlaying ? item_->playback_->play() : item_->playback_->pause();
    if (frames_) frames_->setPaused(!isPlaying);
}

// Pauses the player that was audible until now.
void Player::pauseAudiblePlayer() {
    static auto& heard = *new Weak<Player>;
    auto other = std::exchange(heard, this).lock();
    if (other && other != this && !other->isMuted()) other->pause();
}

Subscription Player::observeTime(std::function<void(double)> handler) {
    watchFrames();
    return timeHandlers_.add([handler = std::move(handler)](double from, double to) { handler(to); });
}

Subscription Player::observeReaching(double time, std::function<void()> handler) {
    if (!std::isfinite(time)) return {};
    watchFrames();
    return timeHandlers_.add([time, handler = std::move(handler)](double from, double to) {
        if (from < time && time <= to) handler();
    });
}

void Player::watchFrames() {
    if (frames_) return;
    frames_ = make<DisplayLink>([this](DisplayLink&) { reportTime(item_->currentTime()); });
    follow();
}

void Player::reportTime(double time) {
    double from = reportedTime_;
    reportedTime_ = std::max(reportedTime_, time);  // the time may go back by the length of a video frame
    for (const auto& handler : timeHandlers_.current()) handler(from, time);
}

// Sets reportedTime_ to just before `time`, so that observeReaching() handlers for exactly `time` are called.
void Player::didSeek(double time) { reportedTime_ = std::nextafter(time, -std::numeric_limits<double>::infinity()); }

}  // namespace ui
