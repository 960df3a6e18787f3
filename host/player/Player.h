#pragma once

#include "host/player/EpisodeSound.h"
#include "host/services/SampleLibrary.h"
#include "platform/base/Observable.h"

namespace host {

// Plays a queue of episodes. An episode ends by the clock, after its duration in the catalogue, not with its sound.
class Player : public ui::Object {
public:
    explicit Player(ui::Ref<SampleLibrary> library);

    const ui::Ref<SampleLibrary>& library() const { return library_; }
    const Episode* episode() const { return episode_; }  // null before the first and after the last episode
    const std::optional<std::string>& station() const { return station_; }  // uuid passed to play()
    bool isPlaying() const { return startTime_.has_value(); }
    bool hasJustBegun() const;  // within the time of a double click
    double elapsed() const;

    // Plays the first episode from its saved position, then the others that the library and the station still contain.
    void play(std::vector<const Episode*> episodes, std::optional<std::string> station = {});
    void resume();
    void pause();
    void skip(double seconds);  // a negative number goes back
    void finish();              // marks the episode as played and starts the next one
    void stop();

    [[nodiscard]] ui::Subscription observe(std::function<void()> handler) { return observers_.add(std::move(handler)); }

private:
    void load(const Episode* episode);
    void removeUnavailableEpisodes();
    void startNext();
    void moveTo(double position);
    void notifyEverySecond();
    void notifyObservers();

    const ui::Ref<SampleLibrary> library_;
    const ui::Ref<EpisodeSound> sound_;
    const Episode* episode_ = nullptr;
    std::vector<const Episode*> next_;
    std::optional<std::string> station_;
    double position_ = 0;              // playback position at startTime_, or while paused
    std::optional<double> startTime_;  // nullopt while paused
    double beginning_ = 0;             // time of the last start; not changed by skip()
    ui::Ref<ui::Task> nextSecond_;
    ui::HandlerList<> observers_;
};

}  // namespace host
