#pragma once

#include <optional>

#include "platform/media/MediaCatalogue.h"
#include "platform/media/Playback.h"

namespace ui {

class PlayerItem;
class Task;

// Plays by the clock what the media catalogue lists, with a test picture and without sound.
class SimulatedPlayback : public Playback {
public:
    SimulatedPlayback(PlayerItem& item, MediaFacts facts, double start);
    ~SimulatedPlayback() override;

    void play() override;
    void pause() override;
    void seek(double time) override;
    double time() const override;
    double duration() const override;
    Ref<Image> picture() const override;
    void setMuted(bool isMuted) override {}  // it makes no sound

private:
    void goOn();
    void arrive();
    bool takeDue(std::vector<double>& times) const;
    double end() const;

    const Weak<PlayerItem> item_;
    MediaFacts facts_;                 // with the stalls and errors that are still to come
    double position_;                  // when it last started, paused or arrived somewhere
    std::optional<double> startTime_;  // by the clock; none while it stands still
    double next_ = 0;                  // where something happens
    Ref<Task> arrival_;                // there
    bool isPlaying_ = false;
    bool isWaiting_ = false;  // for data
};

}  // namespace ui
