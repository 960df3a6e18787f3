/*
 * Runs the full-screen page: it places the video and the controls, passes the playback time to the
 * progress bar, and decides when the controls appear and disappear. The exit button and the end of
 * the video lead to exitFullScreen(), which leaves the closing to the delegate. Playing, touching
 * a visible control, changing the volume, or tapping to show the controls restarts a single timer
 * that hides them. During a transition, the controls and the video may sit in another view than
 * this page's.
 */
#include "quellan/video/FullScreenVideoViewController.h"

#include <algorithm>

#include "platform/layers/Animation.h"
#include "platform/media/Player.h"

namespace quellan {

namespace {

constexpr double fadeDuration = 0.2;
constexpr ui::AnimationOptions fadeIn{.allowsTouches = true};

}  // namespace

FullScreenVideoViewController::FullScreenVideoViewController()
    : exitFullScreenButton_(make<VideoControlButton>(VideoControlButtonType::exitFullScreen, std::nullopt,
                                                     VideoControlButtonStyle::fullScreen)) {
    volumeControl_->setDelegate(this);
    fullScreenVideoControls_->setDelegate(this);
    // The page owns the button and the button owns this handler, so a strong reference to the page
    // would be a cycle.
    exitFullScreenButton_->setSelectionHandler([self = Weak<FullScreenVideoViewController>(this)](bool) {
        if (auto page = self.lock()) page->exitFullScreen();
    });
}

void FullScreenVideoViewController::viewDidLoad() {
    ViewController::viewDidLoad();
    view().setBackgroundColor(ui::Color::black());
    view().addSubview(controlContainerView_);
    controlContainerView_->addSubviews({exitFullScreenButton_, fullScreenVideoControls_, volumeControl_});

    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(this, [this](ui::GestureRecognizer&) { didTap(); });
    // For shouldReceive(), since a tap on a control never reaches `tap`.
    auto touchObserver = make<ui::GestureRecognizer>();
    for (const auto& recognizer : {Ref<ui::GestureRecognizer>(tap), touchObserver}) {
        recognizer->setDelegate(this);
        view().addGestureRecognizer(recognizer);
    }
}

// Video.

void FullScreenVideoViewController::setVideoView(Ref<VideoView> video) {
    // Null only drops the reference; the view stays in its current parent. The transition manager
    // relies on this when it has already lifted the video.
    videoView_ = std::move(video);
    if (!videoView_) return;
    ui::Rect frame = ui::convertRect(videoView_->bounds(), videoView_.get(), &view());
    // Index 0 keeps the video behind the controls.
    view().insertSubview(videoView_, 0);
    videoView_->setFrame(frame);
    // The position on the screen is kept only until this layout, which moves the video to
    // frameOf().
    view().setNeedsLayout();
}

// Centers the largest area of the video's aspect ratio, or fills the page if there is no ratio.
// For example, a fitted size of 400 by 225 on a page of 400 by 800 gets the origin (0, 287.5).
ui::Rect FullScreenVideoViewController::frameOf(const VideoView& video) const {
    ui::Rect room = view().bounds();
    const auto& ratio = video.configuration().aspectRatio;
    ui::Size size = ratio ? ratio->sizeFitting(room.size()) : room.size();
    return {{(room.width - size.width) / 2, (room.height - size.height) / 2}, size};
}

void FullScreenVideoViewController::videoDidPlay(double time, VideoView& video) {
    auto item = video.videoPlayerView().player().currentItem();
    // Without a current item there is no duration, so the last progress stays.
    if (item) fullScreenVideoControls_->setPlaybackProgress({time, item->duration()});
}

// The looping flag is ignored: a looping video closes the page, too.
void FullScreenVideoViewController::videoDidPlayToEnd(bool, VideoView&) { exitFullScreen(); }

void FullScreenVideoViewController::exitFullScreen() {
    if (auto delegate = delegate_.lock()) delegate->exitFullScreen(*this);
}

void FullScreenVideoViewController::play() {
    if (videoView_) videoView_->play();
    startControlsTimer();
}

void FullScreenVideoViewController::pause() {
    if (videoView_) videoView_->pause();
    // Touching the pause button restarts the timer in shouldReceive(). Stopping it here keeps the
    // controls visible during the pause, until something starts it again.
    controlsTimer_.stop();
}

// Controls.

void FullScreenVideoViewController::viewDidLayoutSubviews() {
    ViewController::viewDidLayoutSubviews();
    constexpr ui::EdgeInsets controlInsets{10, 15, 15, 15};
    ui::Rect page = view().bounds(), area = page.inset(controlInsets);
    controlContainerView_->setFrame(page);

    // The top buttons keep their distance from the safe area, while the other insets count from
    // the edges of the page.
    double top = view().safeAreaFrame().minY() + controlInsets.top;
    exitFullScreenButton_->setFrame({{area.minX(), top}, exitFullScreenButton_->sizeThatFits(area.size())});
    ui::Size volume = volumeControl_->sizeThatFits(area.size());
    volumeControl_->setFrame({{area.maxX() - volume.width, top}, volume});

    bool isWide = traitCollection().horizontalSizeClass == ui::SizeClass::regular;
    // A wide page limits the bar to the readable width and centers it: 600 on a page of 1000
    // starts at (1000 - 600) / 2 = 200.
    double width = isWide ? view().readableFrame().width : area.width;
    ui::Size controls = fullScreenVideoControls_->sizeThatFits({width, area.height});
    fullScreenVideoControls_->setFrame({{(page.width - width) / 2, area.maxY() - controls.height}, controls});

    if (videoView_) videoView_->setFrame(frameOf(*videoView_));
}

void FullScreenVideoViewController::setAlphaOfControls(double alpha) {
    // Sets each control rather than the container, so that the volume can be visible alone.
    for (const auto& control : controlContainerView_->subviews()) control->setAlpha(alpha);
}

void FullScreenVideoViewController::setAlpha(double alpha) {
    view().setAlpha(alpha);
    // Hidden controls must stay hidden while the page fades, or a drag would bring them back.
    if (isShowingVideoControls_) setAlphaOfControls(alpha);
}

void FullScreenVideoViewController::showVideoControls() {
    // Changes before the fade ends, so a tap in the middle of it already reverses the direction.
    isShowingVideoControls_ = true;
    ui::animate(fadeDuration, fadeIn, [this] { setAlphaOfControls(1); });
}

void FullScreenVideoViewController::hideVideoControls() {
    isShowingVideoControls_ = false;
    ui::animate(fadeDuration, [this] { setAlphaOfControls(0); });
}

// The controls stay visible while the user drags the volume.
void FullScreenVideoViewController::startControlsTimer() {
    constexpr double timeToHide = 3;
    controlsTimer_.start(timeToHide, [self = Weak<FullScreenVideoViewController>(this)] {
        Ref<FullScreenVideoViewController> page = self.lock();
        // Dragging is checked only when the timer fires, and then gives the controls another three
        // seconds.
        if (page) page->volumeControl_->isDragging() ? page->startControlsTimer() : page->hideVideoControls();
    });
}

void FullScreenVideoViewController::didTap() {
    // After hiding, the timer stays stopped. After showing, it starts over with its full time.
    controlsTimer_.stop();
    if (isShowingVideoControls_) return hideVideoControls();
    showVideoControls();
    startControlsTimer();
}

// Ignores touches on visible controls, except that they restart the timer for hiding the controls.
bool FullScreenVideoViewController::shouldReceive(ui::GestureRecognizer&, ui::Touch& touch) {
    ui::Point point = touch.location(controlContainerView_.get());
    bool isOnControl = std::ranges::any_of(controlContainerView_->subviews(), [&](const auto& control) {
        // The area of a hidden control counts as background, so a tap there shows the controls.
        return control->alpha() > 0 && control->frame().contains(point);
    });
    if (isOnControl) startControlsTimer();
    return !isOnControl;
}

// The volume appears even if the other controls are hidden.
void FullScreenVideoViewController::didDidChangeVolume() {
    // Leaves isShowingVideoControls_ as it is: if the other controls are hidden, the next tap
    // still shows them. The timer starts only after the fade, and then hides the volume as well.
    ui::animate(
        fadeDuration, fadeIn, [this] { volumeControl_->setAlpha(1); },
        [self = Weak<FullScreenVideoViewController>(this)](bool) {
            if (auto page = self.lock()) page->startControlsTimer();
        });
}

}  // namespace quellan
