#include "host/player/Player.h"

#include <algorithm>
#include <cmath>

#include "platform/media/AudioOutput.h"

namespace host {

using namespace ui;

Player::Player(Ref<SampleLibrary> library)
    : library_(std::move(library)), sound_(make<EpisodeSound>(Catalogue::shared()->sound(), [this] { pause(); })) {}

bool Player::hasJustBegun() const {
    constexpr double longestDoubleClick = 0.5;
    return isPlaying() && MainQueue::clock()->time() - beginning_ < longestDoubleClick;
}

double Player::elapsed() const {
    if (!episode_) return 0;
    double sinceStart = startTime_ ? MainQueue::clock()->time() - *startTime_ : 0;
    // In whole milliseconds: the queue's steps are no fractions of a second, and may come just before one is over.
    constexpr double milliseconds = 1000;
    double elapsed = std::round((position_ + sinceStart) * milliseconds) / milliseconds;
    return std::min(elapsed, episode_->duration());
}

void Player::play(std::vector<const Episode*> episodes, std::optional<std::string> station) {
    next_ = std::move(episodes);
    station_ = std::move(station);
    if (next_.empty()) return;
    if (next_.front() != episode_) return startNext();
    next_.erase(next_.begin());
    resume();
}

void Player::startNext() {
    const Episode* episode = next_.empty() ? nullptr : next_.front();
    if (episode) next_.erase(next_.begin());
    load(episode);
    episode ? resume() : tell();
}

void Player::load(const Episode* episode) {
    pause();  // the library keeps the place
    library_->setPlayback({});
    episode_ = episode;
    position_ = episode ? library_->held(*episode).elapsed : 0;
}

void Player::resume() {
    if (!episode_ || isPlaying()) return;
    if (position_ >= episode_->duration()) position_ = 0;  // it was left at its end
    startTime_ = beginning_ = MainQueue::clock()->time();
    // A video's slider may have turned everything down to nothing, and is no longer in sight.
    constexpr double leastHeard = 1 / 16.0;  // from here on its sign shows sound
    if (AudioOutput::volume() < leastHeard) AudioOutput::setVolume(1);
    sound_->play(position_);
    goOn();
}

void Player::pause() {
    if (!isPlaying()) return;
    sound_->pause();
    position_ = elapsed();
    startTime_.reset();
    if (nextSecond_) nextSecond_->cancel();
    tell();
}

void Player::skip(double seconds) {
    if (episode_) moveTo(elapsed() + seconds);
}

void Player::moveTo(double position) {
    position_ = std::clamp(position, 0.0, episode_->duration());
    if (startTime_) {
        startTime_ = MainQueue::clock()->time();
        sound_->play(position_);
    }
    isPlaying() ? goOn() : tell();
}

void Player::stop() {
    next_.clear();
    load(nullptr);
    tell();
}

void Player::finish() {
    const Episode& played = *episode_;
    leaveOutWhatIsGone();
    startNext();
    library_->markPlayed(played, true);
}

// Since the station began, some may have been deleted, played elsewhere, or lost with their podcast.
void Player::leaveOutWhatIsGone() {
    std::erase_if(next_, [this](const Episode* next) { return !library_->held(*next).isInLibrary; });
    if (!station_) return;
    auto station = library_->heldStation(*station_);
    auto episodes = station ? library_->episodesOf(*station) : std::vector<const Episode*>();
    std::erase_if(next_, [&](const Episode* next) { return std::ranges::count(episodes, next) == 0; });
}

// Tells of every second, until the episode ends.
void Player::goOn() {
    double elapsed = this->elapsed();
    if (elapsed >= episode_->duration()) return finish();
    if (nextSecond_) nextSecond_->cancel();
    double untilNextSecond = std::floor(elapsed) + 1 - elapsed;
    nextSecond_ = MainQueue::after(untilNextSecond, [self = Weak<Player>(this)] {
        if (auto player = self.lock()) player->goOn();
    });
    tell();
}

void Player::tell() {
    if (episode_) library_->setPlayback(SampleLibrary::Playback{episode_, elapsed(), !isPlaying()});
    for (const auto& handler : observers_.current()) handler();
}

}  // namespace host
