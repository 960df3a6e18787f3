/*
 * Holds the state of one item and passes reports from its playback on to observers, notifications
 * and the player. load() creates a simulated or a streaming playback, and unload() drops it but
 * keeps the position for the next load. After reportReady(), start() and show() follow in separate
 * turns of the main queue: the first lets playback begin, the second lets pictures through to the
 * player.
 */
#include "platform/media/PlayerItem.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/media/Player.h"
#include "platform/media/SimulatedPlayback.h"
#include "platform/media/StreamPlayback.h"

namespace ui {

PlayerItem::PlayerItem(Ref<UrlAsset> asset) : asset_(std::move(asset)) {}

PlayerItem::~PlayerItem() = default;

double PlayerItem::currentTime() const { return playback_ ? playback_->time() : position_; }

double PlayerItem::duration() const {
    bool isReady = playback_ && status_.get() == Status::ready;
    double reported = isReady ? playback_->duration() : asset_->duration();
    // The order of the arguments matters: std::max returns its first argument if that is NaN, so
    // an unknown duration stays unknown. A duration of 10 at a current time of 10.2 becomes 10.2.
    return std::max(std::isnan(reported) ? asset_->duration() : reported, currentTime());
}

void PlayerItem::seek(double time, std::function<void()> completion) {
    if (!std::isnan(time)) {
        position_ = std::max(time, 0.0);
        if (playback_) playback_->seek(position_);
        if (auto player = player_.lock()) player->didSeek(currentTime());
    }
    if (completion) MainQueue::post(std::move(completion));
}

// Loading.

void PlayerItem::load(Player& player) {
    player_ = player;
    error_ = nullptr;
    if (auto facts = MediaCatalogue::shared().facts(asset_->url())) {
        playback_ = make<SimulatedPlayback>(*this, std::move(*facts), position_);
    } else {
        playback_ = make<StreamPlayback>(*this, position_);
    }
    playback_->setMuted(player.isMuted());
}

void PlayerItem::unload() {
    // Must come before playback_ is cleared, since currentTime() would then return the old
    // position_.
    position_ = currentTime();
    player_ = nullptr;
    playback_ = nullptr;
    hasStarted_ = isShown_ = false;
}

// Reports of the playback.

void PlayerItem::reportReady() {
    // Queued before the status changes, because an observer may unload the item. The step then
    // belongs to the old playback and is dropped.
    runNextTurn(&PlayerItem::start);
    status_.set(Status::ready);
}

void PlayerItem::start() {
    runNextTurn(&PlayerItem::show);
    hasStarted_ = true;
    if (auto player = player_.lock()) player->follow();
    likelyToKeepUp_.set(true);
}

void PlayerItem::show() {
    isShown_ = true;
    reportPicture();
}

// Calls `step` in the next turn, unless the item was unloaded by then.
void PlayerItem::runNextTurn(void (PlayerItem::*step)()) {
    MainQueue::post([self = Weak<PlayerItem>(this), playback = Weak<Playback>(playback_), step] {
        auto item = self.lock();
        auto present = playback.lock();
        // Comparing the playback, not just the item, also drops steps from before an item was
        // unloaded and loaded again.
        if (item && present && item->playback_ == present) (item.get()->*step)();
    });
}

void PlayerItem::reportPicture() {
    auto player = player_.lock();
    // Earlier pictures are held back, and show() fetches the current one. isShown_ also implies
    // that playback_ is not null, as unload() resets both.
    if (player && isShown_) player->picture_.set(playback_->picture());
}

void PlayerItem::reportStall() {
    bufferEmpty_.set(true);
    likelyToKeepUp_.set(false);
    NotificationCenter::main().post(didStall, this);
}

void PlayerItem::reportData() {
    bufferEmpty_.set(false);
    likelyToKeepUp_.set(true);
}

void PlayerItem::reportEnd() {
    if (auto player = player_.lock()) {
        // Reported before the pause, which stops the display link: handlers waiting for exactly
        // the end would otherwise miss it.
        player->reportTime(currentTime());
        player->pause();
    }
    NotificationCenter::main().post(didPlayToEnd, this);
}

void PlayerItem::reportFault(ErrorLogEntry entry) {
    errorLog_.push_back(std::move(entry));
    NotificationCenter::main().post(newErrorLogEntry, this);
}

void PlayerItem::reportFailure(ErrorLogEntry entry) {
    // Set before the status, so that status observers can already read the reason from
    // Player::error().
    error_ = make<Error>("Cannot play " + asset_->url().text() + ": " + entry.comment.value_or(entry.domain));
    logLine(error_->description());
    status_.set(Status::failed);
    if (auto player = player_.lock()) player->pause();
    NotificationCenter::main().post(failedToPlayToEnd, this);
    reportFault(std::move(entry));
}

}  // namespace ui
