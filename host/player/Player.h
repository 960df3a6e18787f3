#pragma once

#include "host/player/EpisodeSound.h"
#include "host/services/SampleLibrary.h"
#include "platform/base/Observable.h"

namespace host {

// Plays episodes, one after the other. Each lasts as long as it says, by the clock, whatever is heard of it.
class Player : public ui::Object {
public:
    explicit Player(ui::Ref<SampleLibrary> library);

    const ui::Ref<SampleLibrary>& library() const { return library_; }
    const Episode* episode() const { return episode_; }  // none before the first and after the last one
    const std::optional<std::string>& station() const { return station_; }  // the uuid of the one that was begun last
    bool isPlaying() const { return startTime_.has_value(); }
    bool hasJustBegun() const;  // so lately that a second click still belongs to the one that began it
    double elapsed() const;

    // The first one from where the user left it, the others as long as the station has them.
    void play(std::vector<const Episode*> episodes, std::optional<std::string> station = {});
    void resume();
    void pause();
    void skip(double seconds);  // a negative number goes back
    void finish();              // as at the episode's end
    void stop();

    [[nodiscard]] ui::Subscription observe(std::function<void()> handler) { return observers_.add(std::move(handler)); }

private:
    void load(const Episode* episode);
    void leaveOutWhatIsGone();
    void startNext();
    void moveTo(double position);
    void goOn();
    void tell();

    const ui::Ref<SampleLibrary> library_;
    const ui::Ref<EpisodeSound> sound_;
    const Episode* episode_ = nullptr;
    std::vector<const Episode*> next_;
    std::optional<std::string> station_;
    double position_ = 0;              // in the episode, when the clock started or the user paused
    std::optional<double> startTime_;  // none while it is paused
    double beginning_ = 0;             // when it last began to play, wherever the user has skipped to since
    ui::Ref<ui::Task> nextSecond_;
    ui::HandlerList<> observers_;
};

}  // namespace host
