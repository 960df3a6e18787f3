/*
 * Loads a video, plays it once its conditions hold, and reports its state to a delegate. play()
 * and pause() record the wish in shouldBePlaying_; a play() that comes too early is repeated by
 * evaluatePlaybackChecks() when a condition changes. Loading goes from startPreloading() through
 * keysDidLoad() to a player item, whose observers update the checks and the state. releaseAssets()
 * leads back to the unknown state, the only one from which loading starts. Failures release the
 * assets and load again, up to a limit.
 */
#include "quellan/video/VideoPlayerView.h"

#include "kit/base/VLKLog.h"
#include "platform/base/Cases.h"
#include "platform/base/EnumTable.h"
#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/media/PlayerLayer.h"

namespace quellan {

using ui::PlayerItem;

namespace {

// Not counting the first attempt, so a URL is loaded three times in a row at most.
constexpr int retries = 2;  // for temporary network errors

std::string text(const std::optional<ui::Url>& url) { return url ? url->text() : "nil"; }

}  // namespace

const char* name(VideoPlaybackState state) {
    using State = VideoPlaybackState;
    static constexpr ui::EnumTable<const char*, lastVideoPlaybackState> names({
        {State::unknown, "unknown"},
        {State::preloading, "preloading"},
        {State::readyToPlay, "readyToPlay"},
        {State::playbackLikelyToKeepUpButNotPlaying, "playbackLikelyToKeepUpButNotPlaying"},
        {State::paused, "paused"},
        {State::playing, "playing"},
        {State::loading, "loading"},
        {State::ended, "ended"},
    });
    return names[state];
}

std::string VideoAssetManagerFailureReason::description() const {
    return std::visit(ui::Cases{[](const FailedKey& key) { return "failedKey(" + key.keyName + ")"; },
                                [](const AssetNotPlayable&) { return std::string("assetNotPlayable"); },
                                [](const FailedToLoadUrl&) { return std::string("failedToLoadUrl"); }},
                      value);
}

VideoPlayerView::VideoPlayerView() : View({}, make<ui::PlayerLayer>()), player_(make<ui::Player>()) {
    playerLayer().setPlayer(player_);
    playerLayer().setMasksToBounds(true);
    View::setUserInteractionEnabled(false);

    playerObservations_.push_back(playerLayer().readyForDisplay().observe(
        [this](bool isReady) { check(&PlaybackChecks::layerIsReadyForDisplay, isReady); }));
    playerObservations_.push_back(player_->rate().observe([this](double rate) { rateDidChange(rate); }));
}

VideoPlayerView::~VideoPlayerView() = default;

ui::PlayerLayer& VideoPlayerView::playerLayer() const { return static_cast<ui::PlayerLayer&>(layer()); }

void VideoPlayerView::setVideoUrl(std::optional<ui::Url> url) {
    // Before the new URL is set: the wish to play, position and failure count belong to the old
    // video, and startPreloading() needs the unknown state. The new video waits for play().
    reset();
    videoUrl_ = std::move(url);
    startPreloading();
}

bool VideoPlayerView::isPlaying() const {
    // When a video ends, the state changes before the player is paused, so the rate alone could
    // still be positive.
    return state_ != VideoPlaybackState::ended && player_->rate().get() > 0 && !player_->error();
}

void VideoPlayerView::play() {
    shouldBePlaying_ = true;
    if (state_ == VideoPlaybackState::unknown) return startPreloading();
    // A loaded item is attached here, unless keysDidLoad() did so to restore a position.
    if (!player_->currentItem()) player_->setCurrentItem(playerItem_);
    if (playbackChecks_.allHold()) player_->play();
}

void VideoPlayerView::pause() {
    // Cleared first, so that a play() already posted by evaluatePlaybackChecks() is dropped.
    shouldBePlaying_ = false;
    player_->pause();
}

void VideoPlayerView::startPreloading() {
    if (!videoUrl_ || state_ != VideoPlaybackState::unknown) return;
    // Set before the delegate is told, so that a play() from there doesn't start a second load.
    setState(VideoPlaybackState::preloading);
    if (auto delegate = delegate_.lock()) delegate->videoDidStartPreloading(*this);
    loadingAsset_ = make<ui::UrlAsset>(*videoUrl_);
    loadingAsset_->load([view = Weak<VideoPlayerView>(this)] {
        if (auto self = view.lock()) self->keysDidLoad();
    });
}

void VideoPlayerView::releaseAssets() {
    // Read while the item still exists. Without an item the position saved earlier stays, so
    // releasing twice doesn't lose it.
    if (playerItem_) lastPlaybackTime_ = playerItem_->currentTime();
    player_->pause();
    loadingAsset_ = nullptr;
    setPlayerItem(nullptr);
    playbackChecks_ = {};
    evaluatePlaybackChecks();
    // Comes last, because pausing the player may report paused through rateDidChange(). If the
    // video should be playing, the play() posted by the checks finds the unknown state and loads
    // again.
    setState(VideoPlaybackState::unknown);
}

void VideoPlayerView::reset() {
    shouldBePlaying_ = false;
    releaseAssets();
    lastPlaybackTime_.reset();
    failureReason_.reset();
    failureCount_ = 0;
}

void VideoPlayerView::keysDidLoad() {
    Ref<ui::UrlAsset> asset = std::exchange(loadingAsset_, nullptr);
    std::optional<VideoAssetManagerFailureReason> failure;
    // A failed key is logged but isn't fatal by itself: if the duration fails and the asset is
    // playable, loading goes on. Otherwise the first failed key becomes the reason.
    for (std::string_view key : {ui::UrlAsset::durationKey, ui::UrlAsset::playableKey}) {
        if (asset->status(key) != ui::UrlAsset::KeyStatus::failed) continue;
        Ref<ui::Error> error = asset->error(key);
        VLKLog("Error loading key [" + std::string(key) + "], " + (error ? error->description() : "nil"),
               LogType::debug);
        if (!failure) failure = {VideoAssetManagerFailureReason::FailedKey{std::string(key)}};
    }
    if (!asset->isPlayable()) {
        VLKLog("Asset is not playable url: " + asset->url().text(), LogType::debug);
        return recordFailure(
            failure.value_or(VideoAssetManagerFailureReason{VideoAssetManagerFailureReason::AssetNotPlayable{}}));
    }

    setPlayerItem(make<PlayerItem>(asset));
    if (lastPlaybackTime_) {
        playerItem_->seek(*lastPlaybackTime_);
        player_->setCurrentItem(playerItem_);  // displays the last image of a paused video again, even before play()
    }
    lastPlaybackTime_.reset();
    observeTime(asset->duration());
    check(&PlaybackChecks::assetKeysLoaded, true);
    if (auto delegate = delegate_.lock()) delegate->videoDidFinishPreloading(*this);
}

void VideoPlayerView::setPlayerItem(Ref<PlayerItem> item) {
    // The old item's observers go first, so that detaching it doesn't change the state. The new
    // item isn't attached to the player here.
    itemObservations_.clear();
    player_->setCurrentItem(nullptr);
    playerItem_ = std::move(item);
    if (playerItem_) observeItem();
}

void VideoPlayerView::observeItem() {
    auto& center = ui::NotificationCenter::main();
    itemObservations_.push_back(playerItem_->status().observeNow([this](PlayerItem::Status) { statusDidChange(); }));
    itemObservations_.push_back(
        playerItem_->likelyToKeepUp().observe([this](bool isLikely) { likelyToKeepUpDidChange(isLikely); }));
    itemObservations_.push_back(playerItem_->bufferEmpty().observe([this](bool isEmpty) {
        if (isEmpty) bufferDidRunEmpty();
    }));

    using Handler = void (VideoPlayerView::*)();
    // Observed for this item alone, so the notifications of other players don't arrive here.
    const std::pair<const char*, Handler> notifications[] = {
        {PlayerItem::didPlayToEnd, &VideoPlayerView::videoDidPlayToEnd},
        {PlayerItem::didStall, &VideoPlayerView::videoPlaybackDidStall},
        {PlayerItem::newErrorLogEntry, &VideoPlayerView::playbackErrorOccurred}};
    for (auto [name, handler] : notifications) {
        itemObservations_.push_back(
            center.observeFrom(playerItem_, name, [this, handler](const auto&) { (this->*handler)(); }));
    }
}

void VideoPlayerView::observeTime(double duration) {
    playbackTime_ = player_->observeTime([this](double time) {
        if (auto delegate = delegate_.lock()) delegate->videoDidPlay(time, *this);
    });
    constexpr double notice = 5;
    // A video of 30 seconds is announced at 25 with 5 seconds left; one of 3 seconds is announced
    // at its end with 0 left.
    double announced = duration < notice ? duration : duration - notice;
    playbackEnding_ = player_->observeReaching(announced, [this, secondsLeft = duration - announced] {
        if (auto delegate = delegate_.lock()) delegate->playbackWillEnd(secondsLeft);
    });
}

void VideoPlayerView::rateDidChange(double rate) {
    if (rate > 0) {
        setState(VideoPlaybackState::playing);
    } else if (state_ == VideoPlaybackState::playing) {
        setState(VideoPlaybackState::paused);
    }
}

void VideoPlayerView::statusDidChange() {
    if (playerItem_->status().get() != PlayerItem::Status::ready || state_ == VideoPlaybackState::playing) return;
    check(&PlaybackChecks::itemIsReadyToPlay, true);
}

void VideoPlayerView::likelyToKeepUpDidChange(bool isLikely) {
    // During playback bufferDidRunEmpty() reports the problem instead. It changes the state to
    // loading, after which changes are handled here again and can resume the video.
    if (state_ == VideoPlaybackState::playing) return;
    if (state_ != VideoPlaybackState::ended) {
        setState(isLikely ? VideoPlaybackState::playbackLikelyToKeepUpButNotPlaying : VideoPlaybackState::loading);
    }
    // Recorded for an ended video too, so that it can be played again.
    check(&PlaybackChecks::playbackLikelyToKeepUp, isLikely);
}

void VideoPlayerView::bufferDidRunEmpty() {
    if (shouldBePlaying_ && state_ != VideoPlaybackState::ended) setState(VideoPlaybackState::loading);
}

void VideoPlayerView::videoDidPlayToEnd() {
    if (shouldLoopPlayback_) {
        player_->seek(0);
        play();
    } else {
        // Before pause(), or the rate of 0 would turn playing into paused. The delegate thus hears
        // of the end while the item is still at its last image.
        setState(VideoPlaybackState::ended);
        pause();
        player_->seek(0);
    }
    if (auto delegate = delegate_.lock()) delegate->videoDidPlayToEnd(*this);
}

void VideoPlayerView::videoPlaybackDidStall() {
    if (auto delegate = delegate_.lock()) delegate->videoDidStall(playerItem_->currentTime(), *this);
}

void VideoPlayerView::playbackErrorOccurred() {
    const auto& log = playerItem_->errorLog();
    if (log.empty()) return;
    const PlayerItem::ErrorLogEntry& entry = log.back();
    VLKLog("Playback error occurred for url: " + text(videoUrl_) + ", code: " + std::to_string(entry.code) +
               ", domain: " + entry.domain + ", comment: " + entry.comment.value_or("nil"),
           LogType::error);
    recordFailure({VideoAssetManagerFailureReason::FailedToLoadUrl{}});
}

// The first two failures load again at once and the third gives up. Success doesn't lower the
// count; reset() does, with the next URL.
void VideoPlayerView::recordFailure(VideoAssetManagerFailureReason reason) {
    ui::printLine("VideoPlayerView failure: " + reason.description());
    failureReason_ = std::move(reason);
    failureCount_++;
    // Besides freeing the item, this restores the unknown state, without which startPreloading()
    // would return at once.
    releaseAssets();
    if (failureCount_ <= retries) {
        startPreloading();
    } else {
        pause();  // the next play() retries
    }
}

void VideoPlayerView::check(bool PlaybackChecks::*condition, bool holds) {
    playbackChecks_.*condition = holds;
    evaluatePlaybackChecks();
}

void VideoPlayerView::evaluatePlaybackChecks() {
    // An ended video keeps its state until the rate rises again, even if the checks still hold.
    if (playbackChecks_.allHold() && state_ != VideoPlaybackState::ended) {
        setState(player_->rate().get() > 0 ? VideoPlaybackState::playing : VideoPlaybackState::readyToPlay);
    }
    if (!shouldBePlaying_) return;
    // Posted, so that the player isn't started from within one of its own observers. The wish is
    // tested again when the block runs, since pause() may come in between, and play() tests the
    // checks itself.
    ui::MainQueue::post([view = Weak<VideoPlayerView>(this)] {
        if (auto self = view.lock(); self && self->shouldBePlaying_) self->play();
    });
}

void VideoPlayerView::setState(VideoPlaybackState state) {
    if (state == state_) return;
    // Stored before the call, so that a delegate that asks for the state gets the new one.
    // Repeated states are not reported.
    state_ = state;
    if (auto delegate = delegate_.lock()) delegate->videoDidChangeState(state, *this);
}

}  // namespace quellan
