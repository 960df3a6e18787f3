#pragma once

#include <optional>

#include "platform/media/MediaCatalogue.h"
#include "platform/media/Playback.h"

namespace ui {

class PlayerItem;
class Task;

// Simulates the media of MediaCatalogue by MainQueue's clock, with a test image and without sound.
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
    void setMuted(bool isMuted) override {}  // no-op: there is no sound

private:
    void scheduleNextEvent();
    void reachEvent();
    bool removeDue(std::vector<double>& times) const;
    double end() const;

    const Weak<PlayerItem> item_;
    MediaFacts facts_;                 // without stalls and errors that were already reached
    double position_;                  // in the media, at startTime_
    std::optional<double> startTime_;  // when position_ was valid; nullopt while paused or stalled
    double nextEvent_ = 0;             // position of the next event: stall, error, video frame or end
    Ref<Task> eventTimer_;             // calls reachEvent() at nextEvent_
    bool isPlaying_ = false;
    bool isStalled_ = false;
};

}  // namespace ui
