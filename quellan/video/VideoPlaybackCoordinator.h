#pragma once

#include <vector>

#include "platform/controllers/ViewController.h"
#include "quellan/video/FullScreenVideoViewController.h"
#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace ui {
class Task;
}

namespace quellan {

class FullScreenVideoTransitionManager;

// A cell or view with a video in it.
class VideoViewProviding {
public:
    virtual ~VideoViewProviding() = default;

    virtual Ref<VideoView> videoView() const = 0;
};

// Autoplays the registered videos of a page, one at a time, when they become visible. The user's choice takes
// precedence: after a pause on the page nothing autoplays until the user plays a video.
class VideoPlaybackCoordinator : public ui::Object,
                                 public virtual ScrollCoordinatorProtocol,
                                 public virtual VideoViewDelegate,
                                 public virtual FullScreenVideoViewControllerDelegate {
public:
    explicit VideoPlaybackCoordinator(Weak<ui::ViewController> page);
    ~VideoPlaybackCoordinator() override;

    virtual void registerVideo(const Ref<VideoViewProviding>& provider);
    virtual void unregisterVideo(const Ref<VideoViewProviding>& provider);

    // Call when the page appears and disappears.
    void resumeAutoPlayVideo();
    void pauseAutoPlayVideo();

    bool isAutoPlayEnabled() const { return isAutoPlayEnabled_; }
    void setAutoPlayEnabled(bool enabled) { isAutoPlayEnabled_ = enabled; }
    // Whether the first video follows the last one.
    void setShouldLoopAutoPlayback(bool loops) { shouldLoopAutoPlayback_ = loops; }
    void setPlaybackFrame(std::optional<ui::Rect> frame) { playbackFrame_ = frame; }  // nullopt: the page's safe area

    void updatePlayback();  // plays the active video, or the next if the active video has ended or is half off screen

    void didScroll(ui::ScrollView& list) override;

    void videoDidChangeState(VideoPlaybackState state, VideoView& video) override;
    void playbackWillEnd(double secondsLeft, VideoView& video) override;
    void videoDidPlayToEnd(bool isLooping, VideoView& video) override;
    void userInitiatedPause(VideoView& video) override;
    void userInitiatedPlay(VideoView& video) override;
    void videoWasReset(VideoView& video) override;
    void presentFullScreen(TransitionViewContainer<VideoView>& container) override;
    void exitFullScreen(FullScreenVideoViewController& fullScreenViewController) override;

private:
    using Index = std::optional<size_t>;

    bool mayPlay() const { return isAutoPlayEnabled_ && isAutoPlayActive_ && !isCovered(); }
    bool isCovered() const;
    void coverDidChange();
    void didEnterBackground();
    void willEnterForeground();

    ui::Rect frameOnPage(const VideoView& video) const;
    bool isEligibleForPlayback(const Ref<VideoView>& video) const;
    Index indexOf(const VideoView* video) const;
    Index nextPlaybackIndex(Index after) const;
    void updatePlaybackQueue();

    bool keepsActiveVideo();
    void playNextVideo(bool force);
    void setActiveVideo(Ref<VideoView> video);
    void schedulePlayback();
    void startPlayback();

    const Weak<ui::ViewController> page_;
    std::vector<Ref<VideoView>> playbackQueue_;  // all registered videos, from top to bottom and left to right
    Ref<VideoView> activeVideo_;
    Index currentPlaybackIndex_;
    std::optional<ui::Rect> playbackFrame_;
    bool isAutoPlayEnabled_ = true;
    bool isAutoPlayActive_ = true;  // from resumeAutoPlayVideo() until pauseAutoPlayVideo()
    bool shouldLoopAutoPlayback_ = true;
    Ref<ui::Task> playbackStart_;
    Ref<FullScreenVideoTransitionManager> fullScreenTransitionManager_;  // of the last full-screen presentation
    const ui::Subscription background_, foreground_, cover_;
};

class VideoPlaybackCoordinatorProvider {
public:
    virtual ~VideoPlaybackCoordinatorProvider() = default;

    virtual Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const = 0;  // null: use that of the enclosing page
};

Ref<VideoPlaybackCoordinator> nearestVideoPlaybackCoordinator(ui::Responder& responder);

// A container with several videos, for nearestVideoPlaybackGroup(). Implemented by hosts, not by the framework.
class VideoPlaybackGroupProvider {
public:
    virtual ~VideoPlaybackGroupProvider() = default;

    virtual Ref<ui::View> videoPlaybackGroup() const = 0;
};

Ref<ui::View> nearestVideoPlaybackGroup(ui::Responder& responder);

// Call when a cell or view appears or disappears, to register its video, if any, with the page's coordinator.
void registerVideo(const Ref<ui::View>& displayed);
void unregisterVideo(const Ref<ui::View>& displayed);

}  // namespace quellan
