#pragma once

#include "kit/artwork/ImageViewProtocol.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/video/VideoConfiguration.h"
#include "quellan/video/VideoPlayerView.h"
#include "quellan/views/RoundedCornerView.h"
#include "quellan/views/TransitionViewContainer.h"

namespace ui {
class ImageView;
class Task;
}  // namespace ui

namespace quellan {

class VideoControlButton;
class VideoView;

// Implemented by VideoPlaybackCoordinator.
class VideoViewDelegate {
public:
    virtual ~VideoViewDelegate() = default;

    virtual void presentFullScreen(TransitionViewContainer<VideoView>& container) = 0;
    virtual void videoDidChangeState(VideoPlaybackState state, VideoView& video) = 0;
    virtual void playbackWillEnd(double secondsLeft, VideoView& video) = 0;
    virtual void videoDidPlayToEnd(bool isLooping, VideoView& video) = 0;
    virtual void userInitiatedPause(VideoView& video) = 0;
    virtual void userInitiatedPlay(VideoView& video) = 0;
    // Called after prepareForReuse(), unless a video is set in the same turn of the main queue.
    virtual void videoWasReset(VideoView& video) = 0;
};

// Implemented by the full-screen page.
class VideoViewFullScreenDelegate {
public:
    virtual ~VideoViewFullScreenDelegate() = default;

    virtual void videoDidPlayToEnd(bool isLooping, VideoView& video) = 0;
    virtual void videoDidPlay(double time, VideoView& video) = 0;
};

// A video on a page, with a preview image until it plays, and controls. Initially muted. A tap during playback requests
// full screen, if the configuration allows it: this view itself is then moved there and back.
class VideoView : public RoundedCornerView,
                  public virtual ImageViewProtocol,
                  public virtual VideoPlayerViewDelegate,
                  public virtual ui::GestureDelegate {
public:
    static constexpr const char* defaultPlaybackId = "VideoView.defaultPlaybackId";

    explicit VideoView(const VideoConfiguration& configuration);

    void setDelegate(Weak<VideoViewDelegate> delegate) { delegate_ = std::move(delegate); }
    void setFullScreenDelegate(Weak<VideoViewFullScreenDelegate> delegate) {
        fullScreenDelegate_ = std::move(delegate);
    }

    const VideoConfiguration& configuration() const { return configuration_; }
    void setConfiguration(const VideoConfiguration& configuration);  // can be changed at any time

    // Starts loading a video. Two views with the same playbackId count as the same video, unless it is nullopt.
    void set(std::optional<ui::Url> url, std::optional<std::string> playbackId);
    const std::string& playbackId() const { return playbackId_; }
    bool hasPlaybackId() const { return !playbackId_.empty() && playbackId_ != defaultPlaybackId; }

    // The preview image.
    ui::ImageView& previewFrameArtwork() const { return *previewFrameArtwork_; }
    Ref<ui::Image> image() const override;
    void setImage(Ref<ui::Image> image) override;
    void setImage(Ref<ui::Image> image, bool animated);
    void animateToImage(Ref<ui::Image> image) override;  // fades in unless there is an image already

    VideoPlayerView& videoPlayerView() const { return *videoPlayerView_; }
    bool isPlaying() const { return videoPlayerView_->isPlaying(); }
    void mute();  // the user can turn the sound on again

    // Call for the user's own commands: they notify the delegate. Other callers use videoPlayerView().
    void play();
    void pause();
    bool isPausedInFullScreen() const { return isPausedInFullScreen_; }  // until the next play() or another video

    // Releases the player's assets when the video is paused and covered by its preview image.
    void releaseAssetsOncePaused() { releasesAssetsOncePaused_ = true; }

    bool isFullScreen() const { return isFullScreen_; }
    void setFullScreen(bool isFullScreen);  // full screen has sound, but no controls, rounded corners or touches

    // reloadData() recycles and reuses cells in one turn of the main queue. So the video is reset after that turn, or
    // after full screen, unless set() is called before.
    void prepareForReuse();
    // Whether the view may be in full screen or about to be reset: its frame is then not that of a video on the page.
    bool shouldIgnoreFrame() const { return isAwayFromPage_ || isResetPending(); }

    void setCorner(double radius, CornerStyle style) override;
    void setRoundedCorners(ui::Corners corners) override;
    void layoutSubviews() override;
    void didMoveToSuperview() override;

    void videoDidChangeState(VideoPlaybackState state, VideoPlayerView& player) override;
    void playbackWillEnd(double secondsLeft) override;
    void videoDidPlayToEnd(VideoPlayerView& player) override;
    void videoDidPlay(double time, VideoPlayerView& player) override;
    bool shouldReceive(ui::GestureRecognizer& recognizer, ui::Touch& touch) override;

private:
    struct Shown {
        std::optional<ui::Url> url;
        std::string playbackId = defaultPlaybackId;

        bool operator==(const Shown&) const = default;
    };

    void show(Shown video);
    bool isResetPending() const { return resetTask_ != nullptr; }
    void resetVideo();

    void togglePlayPause();
    void goFullScreen();

    void applyConfiguration();
    void showControls();
    void releaseAssetsIfPaused();

    Weak<VideoViewDelegate> delegate_;
    Weak<VideoViewFullScreenDelegate> fullScreenDelegate_;
    VideoConfiguration configuration_;
    std::string playbackId_ = defaultPlaybackId;
    bool isPausedInFullScreen_ = false;
    bool isFullScreen_ = false;
    bool wasMutedPreFullScreen_ = true;
    bool isAwayFromPage_ = false;     // from setFullScreen(true) until the view is back in its container
    std::optional<Shown> nextVideo_;  // set while isAwayFromPage_, and shown afterwards
    Ref<ui::Task> resetTask_;         // resets the video after prepareForReuse()
    bool releasesAssetsOncePaused_ = false;

    Ref<VideoPlayerView> videoPlayerView_;
    Ref<ui::View> previewFrameArtworkContainer_;  // clips the preview image
    Ref<ui::ImageView> previewFrameArtwork_;
    Ref<VideoControlButton> playButton_, audioToggleButton_, pauseButton_;
    Ref<ui::TapGestureRecognizer> fullScreenGestureRecognizer_;
};

}  // namespace quellan
