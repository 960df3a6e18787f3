/*
 * Chooses which registered video of a page plays and starts it after a short delay. Registration,
 * scrolling, card changes and playback events lead to updatePlayback() or playNextVideo(), which
 * search the queue for an eligible video and pass it to setActiveVideo(). That pauses the old
 * video and schedules startPlayback(), where the conditions are tested again. The queue is sorted
 * by position, so currentPlaybackIndex_ has to be recomputed whenever the queue changes.
 * Full-screen presentation is also started here.
 */
#include "quellan/video/VideoPlaybackCoordinator.h"

#include <algorithm>
#include <tuple>

#include "platform/base/Application.h"
#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/Text.h"
#include "quellan/video/FullScreenVideoTransitionManager.h"
#include "quellan/views/CardPresentationController.h"

namespace quellan {

// The handlers capture a plain this. The subscriptions are declared as the last members, so they
// are made after the state that the handlers use and destroyed before it.
VideoPlaybackCoordinator::VideoPlaybackCoordinator(Weak<ui::ViewController> page)
    : page_(std::move(page)),
      background_(ui::NotificationCenter::main().observe(ui::Application::didEnterBackground,
                                                         [this](const auto&) { didEnterBackground(); })),
      foreground_(ui::NotificationCenter::main().observe(ui::Application::willEnterForeground,
                                                         [this](const auto&) { willEnterForeground(); })),
      cover_(ui::NotificationCenter::main().observe(CardPresentationController::didChangeCover,
                                                    [this](const auto&) { coverDidChange(); })) {}

VideoPlaybackCoordinator::~VideoPlaybackCoordinator() = default;

// Page.

void VideoPlaybackCoordinator::resumeAutoPlayVideo() {
    // Set first, since updatePlayback() does nothing while mayPlay() is false.
    isAutoPlayActive_ = true;
    updatePlayback();
}

void VideoPlaybackCoordinator::pauseAutoPlayVideo() {
    // Also stops a start that is still pending: startPlayback() asks mayPlay() again.
    isAutoPlayActive_ = false;
    if (activeVideo_) activeVideo_->videoPlayerView().pause();
}

void VideoPlaybackCoordinator::didEnterBackground() {
    pauseAutoPlayVideo();
    // This puts the players back to the unknown state but keeps their playback positions, from
    // which a later preload continues.
    for (const auto& video : playbackQueue_) video->videoPlayerView().releaseAssets();
}

void VideoPlaybackCoordinator::willEnterForeground() {
    // Even if the page isn't visible, the active video loads again, so that its last image can be
    // restored. Playing needs an appeared page.
    if (activeVideo_) activeVideo_->videoPlayerView().startPreloading();
    auto page = page_.lock();
    if (page && page->isAppeared()) resumeAutoPlayVideo();
}

// Whether a card covers the whole page. The page does not disappear then, so pauseAutoPlayVideo() is not called.
bool VideoPlaybackCoordinator::isCovered() const {
    auto page = page_.lock();
    auto* over = page ? page->presentedViewController() : nullptr;
    auto* card = over ? dynamic_cast<CardPresentationController*>(over->presentationController()) : nullptr;
    return card && card->coversEverything();
}

void VideoPlaybackCoordinator::coverDidChange() {
    // While a card covers the page, mayPlay() is false, so a pause is enough and a pending start
    // has no effect.
    if (!isCovered()) return updatePlayback();
    if (activeVideo_) activeVideo_->videoPlayerView().pause();
}

// Registration.

void VideoPlaybackCoordinator::registerVideo(const Ref<VideoViewProviding>& provider) {
    Ref<VideoView> video = provider->videoView();
    if (!video) return;
    auto view = dynamic_cast<ui::View*>(provider.get());
    // A cell may have its frame before its subviews are laid out. The video's frame would still be
    // empty then, which gives it a wrong place in the queue and makes it ineligible.
    if (view && view->frame() != ui::Rect() && video->frame() == ui::Rect()) view->layoutIfNeeded();
    video->setDelegate(this);
    // A reused cell may register the same video again; a second entry would make it its own
    // successor.
    if (!indexOf(video.get())) playbackQueue_.push_back(video);
    updatePlaybackQueue();
    updatePlayback();
}

// Keeps the video registered, since a reload may reuse the cell at once. If not, videoWasReset() removes the video.
void VideoPlaybackCoordinator::unregisterVideo(const Ref<VideoViewProviding>& provider) {
    if (Ref<VideoView> video = provider->videoView()) video->prepareForReuse();
}

void VideoPlaybackCoordinator::videoWasReset(VideoView& video) {
    // The delegate goes first, so that the video reports nothing more to this page. If it was the
    // active video, updatePlaybackQueue() finds it missing and clears it, and updatePlayback()
    // then looks for a replacement.
    video.setDelegate(nullptr);
    std::erase(playbackQueue_, &video);
    updatePlaybackQueue();
    updatePlayback();
}

void VideoPlaybackCoordinator::updatePlaybackQueue() {
    // Sorts by the top edge, then by the left one: videos at (x 200, y 100), (0, 100) and (0, 40)
    // are ordered as (0, 40), (0, 100), (200, 100). Equal positions keep their order, as do all
    // videos if the page is gone, because their frames are then equally empty.
    std::ranges::stable_sort(playbackQueue_, {}, [this](const Ref<VideoView>& video) {
        ui::Rect frame = frameOnPage(*video);
        return std::tuple(frame.minY(), frame.minX());
    });
    // Sorting or removal may have moved the active video, so its old index is no longer valid.
    currentPlaybackIndex_ = indexOf(activeVideo_.get());
    if (!currentPlaybackIndex_) setActiveVideo(nullptr);
}

VideoPlaybackCoordinator::Index VideoPlaybackCoordinator::indexOf(const VideoView* video) const {
    auto found = std::ranges::find(playbackQueue_, video, &Ref<VideoView>::get);
    return found == playbackQueue_.end() ? Index() : Index(found - playbackQueue_.begin());
}

// Visibility.

ui::Rect VideoPlaybackCoordinator::frameOnPage(const VideoView& video) const {
    auto page = page_.lock();
    return page ? ui::convertRect(video.bounds(), &video, &page->view()) : ui::Rect();
}

// The page's safe area plus the area of the large title, which scrolls away with the list.
static ui::Rect visibleArea(ui::ViewController& page) {
    const ui::ScrollView* list = page.contentScrollView();
    // A negative inset moves the top edge up: a distance of 50 makes the area 50 points taller.
    return page.view().safeAreaFrame().inset({list ? -page.titleCollapseDistance(*list) : 0, 0, 0, 0});
}

// A video can start if more than three quarters of it are visible, and continue while half of it is. For videos larger
// than the page, the part that fits on the page counts as the whole video.
bool VideoPlaybackCoordinator::isEligibleForPlayback(const Ref<VideoView>& video) const {
    auto page = page_.lock();
    if (!page || !video || !video->videoPlayerView().videoUrl()) return false;
    bool isActive = video == activeVideo_;
    // The frame tells nothing about such a video. It may continue if it is active, but it can't be
    // chosen by a search.
    if (video->shouldIgnoreFrame()) return isActive;
    ui::Rect frame = frameOnPage(*video);
    ui::Rect area = playbackFrame_.value_or(visibleArea(*page)), visible = frame.intersection(area);
    if (visible.isNull()) return false;
    // On an area of 400 x 800, a video of 400 x 1000 counts as 400 x 800. If 400 x 500 of it are
    // visible, the share is 0.625: enough to continue, too little to start. The gap between the
    // two limits keeps a video near the edge from starting and stopping repeatedly.
    double all = std::min(frame.width, area.width) * std::min(frame.height, area.height);
    bool goesOn = isActive && video->videoPlayerView().state() == VideoPlaybackState::playing;
    return visible.width * visible.height / all > (goesOn ? 0.5 : 0.75);
}

// Searches strictly after the given index, or from the first video for nullopt. It doesn't wrap
// around; callers that want this search again with nullopt.
VideoPlaybackCoordinator::Index VideoPlaybackCoordinator::nextPlaybackIndex(Index after) const {
    for (size_t index = after ? *after + 1 : 0; index < playbackQueue_.size(); ++index) {
        const Ref<VideoView>& video = playbackQueue_[index];
        bool mayStart = video->configuration().allowsAutoPlay && !video->isPausedInFullScreen();
        if (mayStart && isEligibleForPlayback(video)) return index;
    }
    return {};
}

void VideoPlaybackCoordinator::didScroll(ui::ScrollView&) {
    // Nothing changes while the active video stays eligible. Without an active video, null is not
    // eligible, so each scroll event looks for one.
    if (!isEligibleForPlayback(activeVideo_)) updatePlayback();
}

// Playback.

void VideoPlaybackCoordinator::updatePlayback() {
    if (!mayPlay() || keepsActiveVideo()) return;
    // With the current index 2 of four videos, this tries 3 and then 0 to 3, so the current one
    // can be found again. An ended video found this way is not restarted, as setActiveVideo()
    // schedules nothing for the same video. If none is found, the active video is paused and
    // cleared.
    Index next = nextPlaybackIndex(currentPlaybackIndex_);
    if (!next) next = nextPlaybackIndex({});
    currentPlaybackIndex_ = next;
    setActiveVideo(next ? playbackQueue_[*next] : nullptr);
}

// Not a mere query: an active video that may go on but isn't playing is scheduled to start. An
// ended video is given up even if it is fully visible.
bool VideoPlaybackCoordinator::keepsActiveVideo() {
    if (!isEligibleForPlayback(activeVideo_)) return false;
    if (activeVideo_->videoPlayerView().state() == VideoPlaybackState::ended) return false;
    if (!activeVideo_->isPlaying()) schedulePlayback();
    return true;
}

void VideoPlaybackCoordinator::playNextVideo(bool force) {
    if (!mayPlay()) {
        if (activeVideo_) activeVideo_->videoPlayerView().pause();
        return;
    }
    // A looping video is still eligible and never ends, so without force it would be kept here.
    if (!force && keepsActiveVideo()) return;
    Index next = nextPlaybackIndex(currentPlaybackIndex_);
    if (!next && shouldLoopAutoPlayback_) next = nextPlaybackIndex({});
    // A search from the top may arrive at the current video. The index is then cleared but the
    // active video stays, unlike in updatePlayback(), which replaces it by null.
    if (next == currentPlaybackIndex_) next.reset();  // there is no other video
    currentPlaybackIndex_ = next;
    if (next) setActiveVideo(playbackQueue_[*next]);
}

// Whether both views show the same video, or both are null.
static bool showSameVideo(const Ref<VideoView>& one, const Ref<VideoView>& other) {
    return one == other || (one && other && one->hasPlaybackId() && one->playbackId() == other->playbackId());
}

void VideoPlaybackCoordinator::setActiveVideo(Ref<VideoView> video) {
    // Compared before activeVideo_ is overwritten. Two views with the same playback id count as
    // one video, so a change between them neither pauses nor schedules anything.
    bool isSame = showSameVideo(activeVideo_, video);
    if (!isSame && activeVideo_) activeVideo_->videoPlayerView().pause();
    activeVideo_ = std::move(video);
    if (!isSame) schedulePlayback();
}

// Starts the video with a delay, or scrolling would start every video that it passes.
void VideoPlaybackCoordinator::schedulePlayback() {
    constexpr double playbackCoalescingWaitTime = 0.1;
    // Each call starts the wait anew: changes at 0, 0.05 and 0.1 seconds lead to a single start at
    // 0.2. The weak reference lets the coordinator go away in the meantime.
    if (playbackStart_) playbackStart_->cancel();
    playbackStart_ = ui::MainQueue::after(playbackCoalescingWaitTime, [self = Weak<VideoPlaybackCoordinator>(this)] {
        if (auto coordinator = self.lock()) coordinator->startPlayback();
    });
}

// Autoplay is muted: its sound would interrupt other audio.
void VideoPlaybackCoordinator::startPlayback() {
    // Page, card and active video may have changed during the delay, so the current state decides,
    // not that at scheduling time.
    if (!mayPlay() || !activeVideo_ || activeVideo_->isPausedInFullScreen()) return;
    // A video that already plays or is in full screen keeps its sound, which the user may have
    // turned on.
    if (!activeVideo_->isPlaying() && !activeVideo_->isFullScreen()) activeVideo_->mute();
    activeVideo_->videoPlayerView().play();
}

// Events of the videos.

void VideoPlaybackCoordinator::videoDidChangeState(VideoPlaybackState state, VideoView& video) {
    if (state == VideoPlaybackState::unknown) return;
    Index index = indexOf(&video);
    ui::logLine("Video at index " + (index ? std::to_string(*index) : "--") + " is " + name(state));
    // The player stores its state before reporting it. If the active video ended,
    // keepsActiveVideo() therefore gives it up; if another one did, the active video goes on.
    if (state == VideoPlaybackState::ended) playNextVideo(false);
}

void VideoPlaybackCoordinator::playbackWillEnd(double secondsLeft, VideoView&) {
    ui::logLine("Playback ending in " + ui::shortestText(secondsLeft) + " seconds");
    Index next = nextPlaybackIndex(currentPlaybackIndex_);
    // The search doesn't wrap around, so the last video preloads no successor. Preloading has no
    // effect on a player that has already left the unknown state.
    if (!next || !activeVideo_ || showSameVideo(playbackQueue_[*next], activeVideo_)) return;
    playbackQueue_[*next]->videoPlayerView().startPreloading();
}

// A looping video is followed by the next one, unless there is no other.
void VideoPlaybackCoordinator::videoDidPlayToEnd(bool isLooping, VideoView& video) {
    if (!isLooping) return;  // videoDidChangeState() handles the end
    Index next = nextPlaybackIndex(currentPlaybackIndex_);
    if (!next) next = nextPlaybackIndex({});
    // This test wraps around in any case; whether the first video really follows the last is
    // decided in playNextVideo() by shouldLoopAutoPlayback_.
    if (next && playbackQueue_[*next] != &video) playNextVideo(true);
}

// A pause in full screen is only about that video: back on the page, the next ones autoplay.
void VideoPlaybackCoordinator::userInitiatedPause(VideoView& video) {
    ui::logLine("Pause was user initiated: true");
    if (!video.isFullScreen()) isAutoPlayEnabled_ = false;
}

void VideoPlaybackCoordinator::userInitiatedPlay(VideoView& video) {
    ui::logLine("Play was user initiated: true");
    if (video.isFullScreen()) return;  // its frame would change the order of the queue
    isAutoPlayEnabled_ = true;
    // Sorts before the index is taken, since sorting may move the video and also sets the index to
    // that of the previous active video.
    updatePlaybackQueue();
    currentPlaybackIndex_ = indexOf(&video);
    setActiveVideo(&video);
}

// Full screen.

void VideoPlaybackCoordinator::presentFullScreen(TransitionViewContainer<VideoView>& container) {
    auto page = page_.lock();
    if (!page) return;
    fullScreenTransitionManager_ = make<FullScreenVideoTransitionManager>(container);
    auto fullScreen = make<FullScreenVideoViewController>();
    // Style and delegates have to be set before present(), which uses them for the transition.
    fullScreen->setModalPresentationStyle(ui::ModalPresentationStyle::custom);
    fullScreen->setTransitioningDelegate(fullScreenTransitionManager_);
    fullScreen->setDelegate(this);
    container.view().setFullScreenDelegate(fullScreen);
    page->present(fullScreen, true);
}

void VideoPlaybackCoordinator::exitFullScreen(FullScreenVideoViewController& fullScreenViewController) {
    fullScreenViewController.dismiss(true);
}

// Lookup and registration by views.

Ref<VideoPlaybackCoordinator> nearestVideoPlaybackCoordinator(ui::Responder& responder) {
    return ui::firstInChain(responder, [](ui::Responder& each) {
        auto provider = ui::as<VideoPlaybackCoordinatorProvider>(each);
        // A provider may return null, and the search then goes on to the enclosing responders.
        return provider ? provider->videoPlaybackCoordinator() : nullptr;
    });
}

Ref<ui::View> nearestVideoPlaybackGroup(ui::Responder& responder) {
    return ui::firstInChain(responder, [](ui::Responder& each) {
        auto provider = ui::as<VideoPlaybackGroupProvider>(each);
        return provider ? provider->videoPlaybackGroup() : nullptr;
    });
}

void registerVideo(const Ref<ui::View>& displayed) {
    auto provider = ui::as<VideoViewProviding>(displayed);
    auto coordinator = provider ? nearestVideoPlaybackCoordinator(*displayed) : nullptr;
    if (coordinator) coordinator->registerVideo(provider);
}

// The coordinator is found through the responder chain, so call this while the view is still
// connected to its page; otherwise nothing is unregistered.
void unregisterVideo(const Ref<ui::View>& displayed) {
    auto provider = ui::as<VideoViewProviding>(displayed);
    auto coordinator = provider ? nearestVideoPlaybackCoordinator(*displayed) : nullptr;
    if (coordinator) coordinator->unregisterVideo(provider);
}

}  // namespace quellan
