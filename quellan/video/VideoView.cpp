/*
 * Shows a video under a still image and controls, and lets the same view move to full screen and
 * back. Playback state comes up from the player through videoDidChangeState(), which informs the
 * delegate and fades the controls; button taps go down through play() and pause(), which inform
 * the delegate before they command the player. A new video or a reset that arrives while the view
 * is away from its page waits until didMoveToSuperview() finds it home again. For that,
 * setFullScreen(false) has to come before the move back into the container.
 */
#include "quellan/video/VideoView.h"

#include "platform/base/MainQueue.h"
#include "platform/layers/Animation.h"
#include "platform/media/PlayerLayer.h"
#include "quellan/theme/Theme.h"
#include "quellan/video/VideoControlButton.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr double controlInset = 10;

}  // namespace

VideoView::VideoView(const VideoConfiguration& configuration)
    : configuration_(configuration),
      videoPlayerView_(make<VideoPlayerView>()),
      previewFrameArtworkContainer_(make<ui::View>()),
      previewFrameArtwork_(make<ui::ImageView>()),
      playButton_(make<VideoControlButton>(VideoControlButtonType::largePlay)),
      audioToggleButton_(make<VideoControlButton>(VideoControlButtonType::audioOn, VideoControlButtonType::audioOff)),
      pauseButton_(make<VideoControlButton>(VideoControlButtonType::smallPause)),
      fullScreenGestureRecognizer_(make<ui::TapGestureRecognizer>()) {
    View::setClipsToBounds(false);
    fullScreenGestureRecognizer_->addTarget(this, [this](ui::GestureRecognizer&) { goFullScreen(); });
    fullScreenGestureRecognizer_->setDelegate(this);
    addGestureRecognizer(fullScreenGestureRecognizer_);

    videoPlayerView_->setDelegate(this);
    addSubview(videoPlayerView_);
    previewFrameArtworkContainer_->setClipsToBounds(true);
    previewFrameArtworkContainer_->setUserInteractionEnabled(false);
    previewFrameArtworkContainer_->addSubview(previewFrameArtwork_);
    addSubview(previewFrameArtworkContainer_);

    playButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) { togglePlayPause(); });
    addSubview(playButton_);
    audioToggleButton_->setSelectionHandler(
        [this](bool isSelected) { videoPlayerView_->player().setMuted(!isSelected); });
    mute();
    addSubview(audioToggleButton_);
    pauseButton_->setSelectionHandler([this](bool) { pause(); });
    addSubview(pauseButton_);
    applyConfiguration();
}

void VideoView::setConfiguration(const VideoConfiguration& configuration) {
    configuration_ = configuration;
    applyConfiguration();
    setNeedsLayout();
}

// Visibility has two independent parts: the configuration sets hidden here, playback sets alpha in
// showControls(), and a control appears only if both allow it. This also runs when full screen
// begins or ends, so the radius and border width are set back to 0 where they do not apply.
void VideoView::applyConfiguration() {
    playButton_->setHidden(!configuration_.showPlayPauseControl);
    pauseButton_->setHidden(!configuration_.showPlayPauseControl || configuration_.allowsAutoPlay);
    audioToggleButton_->setHidden(!configuration_.showAudioControl);
    fullScreenGestureRecognizer_->setEnabled(configuration_.canPlayFullScreen);
    View::setBackgroundColor(isFullScreen_ ? ui::Color::black() : Theme::artworkPlaceholderColor);
    bool isRound = configuration_.roundedCorners && !isFullScreen_;
    setCorner(isRound ? configuration_.corner.radius : 0, configuration_.corner.style);
    if (isRound) setBorderColor(ArtworkView::iconBorderColor);
    setBorderWidth(isRound ? ArtworkView::iconBorderWidth : 0);
    showControls();
    videoPlayerView_->setShouldLoopPlayback(configuration_.looping);
    releaseAssetsIfPaused();
}

void VideoView::set(std::optional<ui::Url> url, std::optional<std::string> playbackId) {
    Shown video{std::move(url), playbackId.value_or(defaultPlaybackId)};
    // Evaluated before the task is cleared, since isResetPending() reads resetTask_. A cell
    // recycled and refilled with the same URL and id keeps its player untouched instead of loading
    // again.
    bool goesOn = isResetPending() && video == Shown{videoPlayerView_->videoUrl(), playbackId_};
    if (resetTask_) std::exchange(resetTask_, nullptr)->cancel();
    nextVideo_.reset();
    if (goesOn) return;
    // The video in full screen goes on, so the new one is only stored. A later call replaces an
    // earlier one.
    if (isAwayFromPage_) {
        nextVideo_ = std::move(video);
    } else {
        show(std::move(video));
    }
}

// Mutes the view, since the user may have turned the sound on for the previous video.
void VideoView::show(Shown video) {
    mute();
    releasesAssetsOncePaused_ = false;
    isPausedInFullScreen_ = false;
    playbackId_ = std::move(video.playbackId);
    videoPlayerView_->setVideoUrl(std::move(video.url));
}

void VideoView::prepareForReuse() {
    setImage(nullptr);
    if (isResetPending()) return;
    resetTask_ = ui::MainQueue::after(0, [view = Weak<VideoView>(this)] {
        // If the view is away, the task ends without a reset and resetTask_ stays set. A task that
        // is set but has already run tells didMoveToSuperview() that the reset is still owed.
        auto self = view.lock();
        if (self && !self->isAwayFromPage_) self->resetVideo();
    });
}

void VideoView::resetVideo() {
    resetTask_ = nullptr;
    show({});
    if (auto delegate = delegate_.lock()) delegate->videoWasReset(*this);
}

// Having no superview counts as home too, so a view dropped after full screen still gets its
// waiting video or reset. If the task has not run yet, it is left alone: it will find
// isAwayFromPage_ false and reset the video itself.
void VideoView::didMoveToSuperview() {
    bool isHome = !superview() || dynamic_cast<TransitionViewContainer<VideoView>*>(superview());
    if (!isAwayFromPage_ || isFullScreen_ || !isHome) return;
    isAwayFromPage_ = false;
    if (nextVideo_) {
        show(*std::exchange(nextVideo_, std::nullopt));
    } else if (resetTask_ && !resetTask_->isPending()) {
        resetVideo();
    }
}

Ref<ui::Image> VideoView::image() const { return previewFrameArtwork_->image(); }

void VideoView::setImage(Ref<ui::Image> image) { previewFrameArtwork_->setImage(std::move(image)); }

void VideoView::setImage(Ref<ui::Image> image, bool animated) {
    showImage(*previewFrameArtwork_, std::move(image), animated, previewFrameArtwork_->alpha());
}

void VideoView::animateToImage(Ref<ui::Image> image) { setImage(std::move(image), !this->image()); }

void VideoView::mute() { audioToggleButton_->setSelected(false); }

void VideoView::togglePlayPause() {
    if (videoPlayerView_->state() == VideoPlaybackState::playing) {
        pause();
    } else {
        play();
    }
}

void VideoView::play() {
    isPausedInFullScreen_ = false;
    if (auto delegate = delegate_.lock()) delegate->userInitiatedPlay(*this);
    videoPlayerView_->play();
}

void VideoView::pause() {
    isPausedInFullScreen_ = isFullScreen_;  // a pause on the page ends autoplay there instead
    if (auto delegate = delegate_.lock()) delegate->userInitiatedPause(*this);
    videoPlayerView_->pause();
}

void VideoView::goFullScreen() {
    auto container = dynamic_cast<TransitionViewContainer<VideoView>*>(superview());
    if (!container || videoPlayerView_->state() != VideoPlaybackState::playing) return;
    wasMutedPreFullScreen_ = videoPlayerView_->player().isMuted();
    if (auto delegate = delegate_.lock()) delegate->presentFullScreen(*container);
}

void VideoView::setFullScreen(bool isFullScreen) {
    isFullScreen_ = isFullScreen;
    // Only switched on here: after setFullScreen(false) the view still counts as away until
    // didMoveToSuperview() finds it home.
    isAwayFromPage_ |= isFullScreen;
    setUserInteractionEnabled(!isFullScreen);
    // Full screen gives false, so there is sound; the way back gives the value recorded by
    // goFullScreen(). A video muted on the page thus goes from true to false and back to true.
    videoPlayerView_->player().setMuted(!isFullScreen && wasMutedPreFullScreen_);
    applyConfiguration();
    setNeedsLayout();
}

// Disables touches on transparent controls.
void VideoView::showControls() {
    // In full screen both are false, which hides the still and the controls whether the video
    // plays or not.
    bool showsStill = !isFullScreen_ && !isPlaying();
    bool showsPlaying = !isFullScreen_ && isPlaying();
    previewFrameArtwork_->setAlpha(showsStill ? 1 : 0);
    playButton_->setAlpha(showsStill ? 1 : 0);
    playButton_->setUserInteractionEnabled(showsStill);
    for (VideoControlButton* button : {audioToggleButton_.get(), pauseButton_.get()}) {
        button->setAlpha(showsPlaying ? 1 : 0);
        button->setUserInteractionEnabled(showsPlaying);
    }
}

// The view itself does not clip its children, so the player and the still's container need the
// same corners of their own.
void VideoView::setCorner(double radius, CornerStyle style) {
    RoundedCornerView::setCorner(radius, style);
    roundCorners(*videoPlayerView_, radius, style);
    roundCorners(*previewFrameArtworkContainer_, radius, style);
}

void VideoView::setRoundedCorners(ui::Corners corners) {
    RoundedCornerView::setRoundedCorners(corners);
    videoPlayerView_->layer().setMaskedCorners(corners);
    previewFrameArtworkContainer_->layer().setMaskedCorners(corners);
}

void VideoView::layoutSubviews() {
    RoundedCornerView::layoutSubviews();
    bool fills = configuration_.fillMode == VideoFillMode::scaleAspectFill;
    videoPlayerView_->playerLayer().setVideoGravity(fills ? ui::VideoGravity::fill : ui::VideoGravity::fit);

    ui::Rect area = bounds();
    ui::Size still = area.size();
    if (const auto& ratio = configuration_.aspectRatio) {
        // A filling still can be larger than the area; the container clips what sticks out.
        still = fills ? ratio->sizeFilling(still) : ratio->sizeFitting(still);
    }
    videoPlayerView_->setFrame(area);
    previewFrameArtworkContainer_->setFrame(area);
    previewFrameArtwork_->setFrame(centered(still, previewFrameArtworkContainer_->bounds()));

    ui::Size play = playButton_->sizeThatFits(area.size());
    constexpr double mostOfHeight = 2.0 / 3;  // the play button's maximum share of a small video
    // Only shrinks the button, since the scale is capped at 1. With an area 60 high and a button
    // 80 high, 2/3 * 60 / 80 gives 0.5, so the button becomes 40 high.
    double scale = std::min(mostOfHeight * area.height / play.height, 1.0);
    playButton_->setFrame(centered({play.width * scale, play.height * scale}, area));
    ui::Size audio = audioToggleButton_->sizeThatFits(area.size());
    audioToggleButton_->setFrame({area.maxX() - audio.width - controlInset, area.maxY() - audio.height - controlInset,
                                  audio.width, audio.height});
    ui::Size pause = pauseButton_->sizeThatFits(area.size());
    pauseButton_->setFrame({controlInset, area.maxY() - pause.height - controlInset, pause.width, pause.height});
}

void VideoView::videoDidChangeState(VideoPlaybackState state, VideoPlayerView&) {
    if (auto delegate = delegate_.lock()) delegate->videoDidChangeState(state, *this);
    // Waits for the fade, because the still covers the video only at its end. By then playback may
    // have resumed or the view may be gone, so the state is checked again and the view is held
    // weakly.
    auto release = [view = Weak<VideoView>(this)](bool) {
        if (auto self = view.lock()) self->releaseAssetsIfPaused();
    };
    ui::animate(
        0.2, [this] { showControls(); }, release);
}

// Call when the preview image covers the video, which disappears with its assets.
void VideoView::releaseAssetsIfPaused() {
    // releaseAssetsOncePaused() only sets the flag; the release follows at the end of a later fade
    // or in applyConfiguration().
    if (!releasesAssetsOncePaused_ || videoPlayerView_->state() != VideoPlaybackState::paused) return;
    releasesAssetsOncePaused_ = false;
    videoPlayerView_->releaseAssets();
}

void VideoView::playbackWillEnd(double secondsLeft) {
    if (auto delegate = delegate_.lock()) delegate->playbackWillEnd(secondsLeft, *this);
}

void VideoView::videoDidPlayToEnd(VideoPlayerView&) {
    if (auto delegate = delegate_.lock()) delegate->videoDidPlayToEnd(configuration_.looping, *this);
    if (auto delegate = fullScreenDelegate_.lock()) delegate->videoDidPlayToEnd(configuration_.looping, *this);
}

void VideoView::videoDidPlay(double time, VideoPlayerView&) {
    if (auto delegate = fullScreenDelegate_.lock()) delegate->videoDidPlay(time, *this);
}

// Keeps taps on the buttons from requesting full screen, since those touches belong to the
// buttons' own views.
bool VideoView::shouldReceive(ui::GestureRecognizer&, ui::Touch& touch) { return touch.view() == this; }

}  // namespace quellan
