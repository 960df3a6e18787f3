#pragma once

#include <memory>
#include <optional>

#include "platform/base/Observable.h"
#include "platform/media/Playback.h"
#include "platform/media/PlayerItem.h"

namespace ui {

class Stream;

// Plays a file or URL. The Stream works on other threads and reports with a delay, so the current time is calculated by
// the clock in between.
class StreamPlayback : public Playback {
public:
    StreamPlayback(PlayerItem& item, double start);
    ~StreamPlayback() override;

    void play() override;
    void pause() override;
    void seek(double time) override;
    double time() const override;
    double duration() const override { return duration_; }  // an estimate for some formats
    Ref<Image> picture() const override { return picture_; }
    void setMuted(bool isMuted) override;

private:
    friend class Stream;

    // Called by the stream. `seek` is the number of the last seek that it has executed.
    void didMeasure(double duration) { duration_ = duration; }
    void didSettle(int seek, double position);
    void didEnd(int seek);
    void didMove();
    void didWait(bool isWaiting);
    void didShow(Ref<Image> picture);
    void didFail(PlayerItem::ErrorLogEntry entry);

    void sendSeek();
    void holdPosition();
    void reportReady();
    void updateVolume();

    const Weak<PlayerItem> item_;
    const std::shared_ptr<Stream> stream_;
    Ref<Image> picture_;
    bool isMuted_ = false;
    Subscription volumeChange_;

    double duration_;
    double position_;                  // in the media, at startTime_
    std::optional<double> startTime_;  // when position_ was valid; nullopt while the time doesn't advance
    int seeks_ = 0;                    // number of seeks sent to the stream
    bool isSettling_ = true;           // the stream is opening or seeking
    bool mustSeek_;                    // seek again when the stream has settled
    bool isPlaying_ = false, isWaiting_ = false, isReady_ = false;
};

}  // namespace ui
