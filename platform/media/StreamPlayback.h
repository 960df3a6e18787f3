#pragma once

#include <memory>
#include <optional>

#include "platform/base/Observable.h"
#include "platform/media/Playback.h"
#include "platform/media/PlayerItem.h"

namespace ui {

class Stream;

// Plays a file or an address for real. The stream does it on other threads and tells of it a little later; in between,
// the clock says how far it is.
class StreamPlayback : public Playback {
public:
    StreamPlayback(PlayerItem& item, double start);
    ~StreamPlayback() override;

    void play() override;
    void pause() override;
    void seek(double time) override;
    double time() const override;
    double duration() const override { return duration_; }  // a guess, for some formats
    Ref<Image> picture() const override { return picture_; }
    void setMuted(bool isMuted) override;

private:
    friend class Stream;

    // Told by the stream, with the number of the seek that it had done last.
    void didMeasure(double duration) { duration_ = duration; }
    void didSettle(int seek, double position);
    void didEnd(int seek);
    void didMove();
    void didWait(bool isWaiting);
    void didShow(Ref<Image> picture);
    void didFail(PlayerItem::ErrorLogEntry entry);

    void sendSeek();
    void standStill();
    void reportReady();
    void updateVolume();

    const Weak<PlayerItem> item_;
    const std::shared_ptr<Stream> stream_;
    Ref<Image> picture_;
    bool isMuted_ = false;
    Subscription volumeChange_;

    double duration_;
    double position_;                  // when it last started, paused or was told
    std::optional<double> startTime_;  // by the clock; none while it stands still
    int seeks_ = 0;                    // sent to the stream
    bool isSettling_ = true;           // it opens or seeks
    bool mustSeek_;                    // once it has settled
    bool isPlaying_ = false, isWaiting_ = false, isReady_ = false;
};

}  // namespace ui
