#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "platform/base/Observable.h"
#include "platform/base/Url.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class Player;
class PlayerItem;
class PlayerLayer;
class UrlAsset;
}  // namespace ui

namespace quellan {

class VideoPlayerView;

enum class VideoPlaybackState {
    unknown,  // without loaded assets
    preloading,
    readyToPlay,
    playbackLikelyToKeepUpButNotPlaying,
    paused,
    playing,
    loading,  // waiting for data
    ended
};
constexpr auto lastVideoPlaybackState = VideoPlaybackState::ended;

const char* name(VideoPlaybackState state);

class VideoPlayerViewDelegate {
public:
    virtual ~VideoPlayerViewDelegate() = default;

    virtual void videoDidChangeState(VideoPlaybackState, VideoPlayerView&) {}
    virtual void playbackWillEnd(double /*secondsLeft*/) {}
    virtual void videoDidPlayToEnd(VideoPlayerView&) {}  // also called if the video loops
    virtual void videoDidPlay(double /*time*/, VideoPlayerView&) {}
    virtual void videoDidStartPreloading(VideoPlayerView&) {}
    virtual void videoDidFinishPreloading(VideoPlayerView&) {}
    virtual void videoDidStall(double /*time*/, VideoPlayerView&) {}
};

// The conditions for starting a video, so that it starts with a visible frame and does not stall at once.
struct PlaybackChecks {
    bool layerIsReadyForDisplay = false;
    bool assetKeysLoaded = false;
    bool playbackLikelyToKeepUp = false;
    bool itemIsReadyToPlay = false;

    bool allHold() const { return *this == PlaybackChecks{true, true, true, true}; }
    bool operator==(const PlaybackChecks&) const = default;
};

struct VideoAssetManagerFailureReason {
    struct FailedKey {
        std::string keyName;
        bool operator==(const FailedKey&) const = default;
    };
    struct AssetNotPlayable {
        bool operator==(const AssetNotPlayable&) const = default;
    };
    struct FailedToLoadUrl {
        bool operator==(const FailedToLoadUrl&) const = default;
    };

    std::variant<FailedKey, AssetNotPlayable, FailedToLoadUrl> value;

    std::string description() const;
    bool operator==(const VideoAssetManagerFailureReason&) const = default;
};

// Plays the video at a URL. Loads when the URL is set, starts after play() once stalls are unlikely, and retries
// automatically after the first two failures. The owner controls sound and content mode.
class VideoPlayerView : public ui::View {
public:
    VideoPlayerView();
    ~VideoPlayerView() override;

    void setDelegate(Weak<VideoPlayerViewDelegate> delegate) { delegate_ = std::move(delegate); }

    const std::optional<ui::Url>& videoUrl() const { return videoUrl_; }
    void setVideoUrl(std::optional<ui::Url> url);  // loads the video and waits for play(), even for the same URL
    bool shouldLoopPlayback() const { return shouldLoopPlayback_; }
    void setShouldLoopPlayback(bool loops) { shouldLoopPlayback_ = loops; }

    VideoPlaybackState state() const { return state_; }
    bool isPlaying() const;
    bool shouldBePlaying() const { return shouldBePlaying_; }  // also true while the video is loading
    const std::optional<VideoAssetManagerFailureReason>& failureReason() const { return failureReason_; }
    ui::Player& player() const { return *player_; }
    ui::PlayerLayer& playerLayer() const;

    void play();
    void pause();
    void startPreloading();
    void releaseAssets();  // play() will load the video again and continue at the same position
    void reset();          // play() will load the video again and start at the beginning

private:
    void keysDidLoad();
    void setPlayerItem(Ref<ui::PlayerItem> item);
    void observeItem();
    void observeTime(double duration);

    void rateDidChange(double rate);
    void statusDidChange();
    void likelyToKeepUpDidChange(bool isLikely);
    void bufferDidRunEmpty();
    void videoDidPlayToEnd();
    void videoPlaybackDidStall();
    void playbackErrorOccurred();
    void recordFailure(VideoAssetManagerFailureReason reason);

    void check(bool PlaybackChecks::*condition, bool holds);
    void evaluatePlaybackChecks();
    void setState(VideoPlaybackState state);

    Weak<VideoPlayerViewDelegate> delegate_;
    std::optional<ui::Url> videoUrl_;
    VideoPlaybackState state_ = VideoPlaybackState::unknown;
    PlaybackChecks playbackChecks_;
    bool shouldBePlaying_ = false;
    bool shouldLoopPlayback_ = false;
    std::optional<double> lastPlaybackTime_;  // the time at which the next item continues
    std::optional<VideoAssetManagerFailureReason> failureReason_;
    int failureCount_ = 0;  // since the last reset

    Ref<ui::Player> player_;
    Ref<ui::UrlAsset> loadingAsset_;  // until playerItem_ is created; releasing it cancels the load
    Ref<ui::PlayerItem> playerItem_;  // assigned to the player by play(), or at once to continue at lastPlaybackTime_
    std::vector<ui::Subscription> playerObservations_, itemObservations_;
    ui::Subscription playbackTime_, playbackEnding_;
};

}  // namespace quellan
