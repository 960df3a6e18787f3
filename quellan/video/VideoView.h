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

// What the page's coordinator hears of its videos.
class VideoViewDelegate {
public:
    virtual ~VideoViewDelegate() = default;

    virtual void presentFullScreen(TransitionViewContainer<VideoView>& container) = 0;
    virtual void videoDidChangeState(VideoPlaybackState state, VideoView& video) = 0;
    virtual void playbackWillEnd(double secondsLeft, VideoView& video) = 0;
    virtual void videoDidPlayToEnd(bool isLooping, VideoView& video) = 0;
    virtual void userInitiatedPause(VideoView& video) = 0;
    virtual void userInitiatedPlay(VideoView& video) = 0;
    virtual void videoWasPutAway(VideoView& video) = 0;  // after prepareForReuse, unless it was set again
};

// What the full-screen page hears of the video it shows.
class VideoViewFullScreenDelegate {
public:
    virtual ~VideoViewFullScreenDelegate() = default;

    virtual void videoDidPlayToEnd(bool isLooping, VideoView& video) = 0;
    virtual void videoDidPlay(double time, VideoView& video) = 0;
};

// A video in a page: its still until it plays, and a few controls over it. It begins without sound. A tap on it while
// it plays asks for the full screen, if it may, and the view itself travels there and back.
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
    void setConfiguration(const VideoConfiguration& configuration);  // takes effect at once

    // Starts loading a video. The playbackId identifies it among the page's videos; without one the view does.
    void set(std::optional<ui::Url> url, std::optional<std::string> playbackId);
    const std::string& playbackId() const { return playbackId_; }
    bool hasPlaybackId() const { return !playbackId_.empty() && playbackId_ != defaultPlaybackId; }

    // The still.
    ui::ImageView& previewFrameArtwork() const { return *previewFrameArtwork_; }
    Ref<ui::Image> image() const override;
    void setImage(Ref<ui::Image> image) override;
    void setImage(Ref<ui::Image> image, bool animated);
    void animateToImage(Ref<ui::Image> image) override;  // fades in where there was none

    VideoPlayerView& videoPlayerView() const { return *videoPlayerView_; }
    bool isPlaying() const { return videoPlayerView_->isPlaying(); }
    void mute();  // the person can turn the sound on again

    // Call for the user's own commands: they notify the delegate. Other callers use videoPlayerView().
    void play();
    void pause();
    bool isPausedByUser() const { return isPausedByUser_; }  // until the next play() or another video

    // Its player can let go of what it has loaded at once; this waits until nobody sees it.
    void releaseAssetsOncePaused() { releasesAssetsOncePaused_ = true; }

    bool isFullScreen() const { return isFullScreen_; }
    void setFullScreen(bool isFullScreen);  // with sound, and without controls, corners and touches of its own

    // A list that loads anew hands its cells back and takes them out again. So the video is only put away at the end of
    // the turn, or once it is back from the full screen, and not at all if it was set again by then.
    void prepareForReuse();
    bool mayBeElsewhere() const { return isTravelling_ || isPuttingAway(); }  // so its place says nothing just now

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
    bool isPuttingAway() const { return puttingAway_ != nullptr; }
    void putAway();

    void togglePlayPause();
    void goFullScreen();

    void applyConfiguration();
    void showControls();
    void releaseAssetsIfPaused();

    Weak<VideoViewDelegate> delegate_;
    Weak<VideoViewFullScreenDelegate> fullScreenDelegate_;
    VideoConfiguration configuration_;
    std::string playbackId_ = defaultPlaybackId;
    bool isPausedByUser_ = false;
    bool isFullScreen_ = false;
    bool wasMutedPreFullScreen_ = true;
    bool isTravelling_ = false;  // to the full screen or back, or there
    std::optional<Shown> next_;  // set meanwhile
    Ref<ui::Task> puttingAway_;  // from prepareForReuse on
    bool releasesAssetsOncePaused_ = false;

    Ref<VideoPlayerView> videoPlayerView_;
    Ref<ui::View> previewFrameArtworkContainer_;  // cuts the still to the view
    Ref<ui::ImageView> previewFrameArtwork_;
    Ref<VideoControlButton> playButton_, audioToggleButton_, pauseButton_;
    Ref<ui::TapGestureRecognizer> fullScreenGestureRecognizer_;
};

}  // namespace quellan
