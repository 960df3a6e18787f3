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

// Plays the videos of a page by themselves, one at a time, as they come into sight. It knows those that are displayed.
// The user's choice takes precedence: after a pause on the page nothing autoplays until the user plays a video.
class VideoPlaybackCoordinator : public ui::Object,
                                 public virtual ScrollCoordinatorProtocol,
                                 public virtual VideoViewDelegate,
                                 public virtual FullScreenVideoViewControllerDelegate {
public:
    explicit VideoPlaybackCoordinator(Weak<ui::ViewController> page);
    ~VideoPlaybackCoordinator() override;

    virtual void registerVideo(const Ref<VideoViewProviding>& provider);
    virtual void unregisterVideo(const Ref<VideoViewProviding>& provider);

    // With the page, as it comes and goes.
    void resumeAutoPlayVideo();
    void pauseAutoPlayVideo();

    bool isAutoPlayEnabled() const { return isAutoPlayEnabled_; }
    void setAutoPlayEnabled(bool enabled) { isAutoPlayEnabled_ = enabled; }
    void setShouldLoopAutoPlayback(bool loops) { shouldLoopAutoPlayback_ = loops; }   // the first follows the last
    void setPlaybackFrame(std::optional<ui::Rect> frame) { playbackFrame_ = frame; }  // none: what no bar covers

    void updatePlayback();  // is the active video still in sight? If not, which is next?

    void didScroll(ui::ScrollView& list) override;

    void videoDidChangeState(VideoPlaybackState state, VideoView& video) override;
    void playbackWillEnd(double secondsLeft, VideoView& video) override;
    void videoDidPlayToEnd(bool isLooping, VideoView& video) override;
    void userInitiatedPause(VideoView& video) override;
    void userInitiatedPlay(VideoView& video) override;
    void videoWasPutAway(VideoView& video) override;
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
    std::vector<Ref<VideoView>> playbackQueue_;  // all registered, in the order they are read
    Ref<VideoView> activeVideo_;
    Index currentPlaybackIndex_;
    std::optional<ui::Rect> playbackFrame_;
    bool isAutoPlayEnabled_ = true;
    bool isAutoPlayActive_ = true;  // the page is on the screen
    bool shouldLoopAutoPlayback_ = true;
    Ref<ui::Task> playbackStart_;
    Ref<FullScreenVideoTransitionManager> fullScreenTransitionManager_;  // of the last page that was presented
    const ui::Subscription background_, foreground_, cover_;
};

class VideoPlaybackCoordinatorProvider {
public:
    virtual ~VideoPlaybackCoordinatorProvider() = default;

    virtual Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const = 0;  // none: that of a page further out
};

Ref<VideoPlaybackCoordinator> nearestVideoPlaybackCoordinator(ui::Responder& responder);

// Holds videos that belong together. The host may have such places.
class VideoPlaybackGroupProvider {
public:
    virtual ~VideoPlaybackGroupProvider() = default;

    virtual Ref<ui::View> videoPlaybackGroup() const = 0;
};

Ref<ui::View> nearestVideoPlaybackGroup(ui::Responder& responder);

// For every cell or view that comes onto a page and leaves it: the page's coordinator hears of its video, if it has
// one.
void registerVideo(const Ref<ui::View>& displayed);
void unregisterVideo(const Ref<ui::View>& displayed);

}  // namespace quellan
