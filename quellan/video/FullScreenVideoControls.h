/*
 * Declares the bar of controls for a full-screen video and the interface through which it can ask
 * for playback to start or stop. The owner pushes the time and duration in with
 * setPlaybackProgress(), and requests go out through the delegate. The bar has no field for a
 * player or a video, so it shows only the progress it was last given.
 */
#pragma once

#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/video/VideoControlBackdrop.h"
#include "quellan/video/VideoControlButton.h"
#include "quellan/video/VideoTrack.h"

namespace quellan {

class FullScreenVideoControlsDelegate {
public:
    virtual ~FullScreenVideoControlsDelegate() = default;

    virtual void play() = 0;
    virtual void pause() = 0;
};

// The bar below a full-screen video, with a play button and the progress.
class FullScreenVideoControls : public ui::View {
public:
    struct PlaybackProgress {
        double currentTime = 0, totalDuration = 0;  // seconds
    };

    FullScreenVideoControls();

    void setDelegate(Weak<FullScreenVideoControlsDelegate> delegate) { delegate_ = std::move(delegate); }
    const PlaybackProgress& playbackProgress() const { return playbackProgress_; }
    void setPlaybackProgress(const PlaybackProgress& progress);
    double percentComplete() const;  // 0…1, or more if the current time exceeds the duration

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    void showProgress();

    // Weak, since FullScreenVideoViewController owns this bar and is also its delegate. A strong
    // reference would keep both alive.
    Weak<FullScreenVideoControlsDelegate> delegate_;
    const Ref<VideoControlBackdrop> backdrop_ = make<VideoControlBackdrop>();
    const Ref<VideoTrack> progressBar_ = VideoTrack::makeForBackdrop();
    const Ref<VideoControlButton> playPauseButton_;
    const Ref<DynamicTypeLabel> currentTimeLabel_, totalDurationLabel_;
    PlaybackProgress playbackProgress_;
};

}  // namespace quellan
