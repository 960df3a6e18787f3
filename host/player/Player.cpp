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
    // Rounded to milliseconds: a timer may fire slightly early, and would get the previous second.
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
    episode ? resume() : notifyObservers();
}

void Player::load(const Episode* episode) {
    pause();  // saves the position in the library
    library_->setPlayback({});
    episode_ = episode;
    position_ = episode ? library_->held(*episode).elapsed : 0;
}

void Player::resume() {
    if (!episode_ || isPlaying()) return;
    if (position_ >= episode_->duration()) position_ = 0;  // start again
    startTime_ = beginning_ = MainQueue::clock()->time();
    // The user may have muted the app with the volume slider of a video, which is no longer visible.
    constexpr double leastHeard = 1 / 16.0;  // below this, the slider's icon shows no sound
    if (AudioOutput::volume() < leastHeard) AudioOutput::setVolume(1);
    sound_->play(position_);
    notifyEverySecond();
}

void Player::pause() {
    if (!isPlaying()) return;
    sound_->pause();
    position_ = elapsed();
    startTime_.reset();
    if (nextSecond_) nextSecond_->cancel();
    notifyObservers();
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
    isPlaying() ? notifyEverySecond() : notifyObservers();
}

void Player::stop() {
    next_.clear();
    load(nullptr);
    notifyObservers();
}

void Player::finish() {
    const Episode& played = *episode_;
    removeUnavailableEpisodes();
    startNext();
    library_->markPlayed(played, true);
}

// Removes queued episodes that the library or the station no longer contains.
void Player::removeUnavailableEpisodes() {
    std::erase_if(next_, [this](const Episode* next) { return !library_->held(*next).isInLibrary; });
    if (!station_) return;
    auto station = library_->heldStation(*station_);
    auto episodes = station ? library_->episodesOf(*station) : std::vector<const Episode*>();
    std::erase_if(next_, [&](const Episode* next) { return std::ranges::count(episodes, next) == 0; });
}

// Notifies the observers now and each second until the episode ends.
void Player::notifyEverySecond() {
    double elapsed = this->elapsed();
    if (elapsed >= episode_->duration()) return finish();
    if (nextSecond_) nextSecond_->cancel();
    double untilNextSecond = std::floor(elapsed) + 1 - elapsed;
    nextSecond_ = MainQueue::after(untilNextSecond, [self = Weak<Player>(this)] {
        if (auto player = self.lock()) player->notifyEverySecond();
    });
    notifyObservers();
}

void Player::notifyObservers() {
    if (episode_) library_->setPlayback(SampleLibrary::Playback{episode_, elapsed(), !isPlaying()});
    for (const auto& handler : observers_.current()) handler();
}

}  // namespace host
