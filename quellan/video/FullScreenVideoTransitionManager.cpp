/*
 * Moves one video view between its page and a full-screen page: the view is lifted into the
 * transition's container, animated there, and then given to its final parent. The animate methods
 * run a whole transition, while the interactive ones split a dismissal into a beginning, updates,
 * and a finish or cancellation. Apart from the updates, the movement comes from
 * springToFullScreen() and springBack(), whose completion reports the outcome to the transition
 * context. The settle methods then restore the parents, the full-screen mode and the transparency.
 */
#include "quellan/video/FullScreenVideoTransitionManager.h"

#include "platform/layers/Animation.h"
#include "quellan/video/FullScreenVideoViewController.h"

namespace quellan {

namespace {

using Context = FullScreenTransitionContext;

// The cast is unchecked, so the context must hold a VideoView. The constructor accepts only a
// container of one.
VideoView& videoIn(const Context& context) { return static_cast<VideoView&>(*context.transitioningView); }

// Throws std::bad_cast if another kind of page is presented.
FullScreenVideoViewController& pageIn(const Context& context) {
    return dynamic_cast<FullScreenVideoViewController&>(*context.presentedViewController);
}

// Full screen has sound. Back on the page, the video is muted if it was muted before.
void setFullScreen(VideoView& video, bool isFullScreen) {
    if (video.isFullScreen() != isFullScreen) video.setFullScreen(isFullScreen);
}

// The completion holds a reference to the transition, which therefore outlives the animation. It
// ignores the animation's own result, so an interrupted animation still completes the transition
// with `finishes`.
void spring(const std::function<void()>& changes, const Ref<ui::TransitionContext>& transition, bool finishes) {
    ui::animate(FullScreenTransitionManager::animationDuration, {.spring = ui::Spring{.damping = 0.6}}, changes,
                [transition, finishes](bool) { transition->completeTransition(finishes); });
}

// Moves a view to the front of the transition's container without changing its position on the screen.
void lift(ui::View& view, ui::View& container) {
    // The conversion must come before addSubview(), which changes the coordinates that the frame
    // refers to. For example, a video filling a container at (20, 300) gets the origin (20, 300)
    // here.
    ui::Rect frame = ui::convertRect(view.bounds(), &view, &container);
    container.addSubview(view);
    view.setFrame(frame);
}

// The current frame of the container that the video returns to; nullopt if the container is not in a window.
std::optional<ui::Rect> inlineFrame(const Context& context) {
    const Ref<ui::View>& home = context.originalTransitioningSuperview;
    if (!home || !home->window()) return {};
    return ui::convertRect(home->bounds(), home.get(), &context.transitionContext->containerView());
}

// Serves both the way in and a cancelled dismissal. For the latter, `finishes` is false, since the
// dismissal did not take place.
void springToFullScreen(const Context& context, bool finishes) {
    VideoView& video = videoIn(context);
    FullScreenVideoViewController& page = pageIn(context);
    setFullScreen(video, true);
    auto fill = [&] {
        page.setAlpha(1);
        video.setFrame(page.frameOf(video));
        // Laying out inside the animated block makes the video's content move along with its
        // frame.
        video.layoutIfNeeded();
    };
    spring(fill, context.transitionContext, finishes);
}

void springBack(const Context& context) {
    VideoView& video = videoIn(context);
    setFullScreen(video, false);
    video.layoutIfNeeded();  // restores the border, so that it is animated, too
    auto leave = [&] {
        pageIn(context).setAlpha(0);
        if (auto frame = inlineFrame(context)) {
            video.setFrame(*frame);
            video.layoutIfNeeded();
        } else {
            // There is no place to fly to, so the video fades out where it is. settleInline()
            // makes it opaque again.
            video.setAlpha(0);
        }
    };
    spring(leave, context.transitionContext, true);
}

}  // namespace

FullScreenVideoTransitionManager::FullScreenVideoTransitionManager(const TransitionViewContainer<VideoView>& container)
    : FullScreenTransitionManager(container.view()) {}

void FullScreenVideoTransitionManager::animateTransitionToFullScreen(const Context& context) {
    ui::View& container = context.transitionContext->containerView();
    FullScreenVideoViewController& page = pageIn(context);
    // The order of adding sets the stacking: the page at the back, then the video, then the
    // controls. The controls leave the page's view for this and return in settleInFullScreen().
    container.addSubview(page.view());
    lift(videoIn(context), container);
    container.addSubview(page.controlContainerView());
    page.setAlpha(0);
    // frameOf() reads the page's bounds, so the page needs its final size before
    // springToFullScreen().
    page.view().setFrame(container.bounds());
    page.view().layoutIfNeeded();
    springToFullScreen(context, true);
}

void FullScreenVideoTransitionManager::animateTransitionToInline(const Context& context) {
    lift(videoIn(context), context.transitionContext->containerView());
    // Once the page has let go of the video, a layout of the page no longer resets the video's
    // frame during the animation.
    pageIn(context).setVideoView(nullptr);
    springBack(context);
}

// Keeps the controls in front of the video, where they fade out.
void FullScreenVideoTransitionManager::beginInteractiveTransition(const Context& context) {
    ui::View& container = context.transitionContext->containerView();
    lift(videoIn(context), container);
    container.addSubview(pageIn(context).controlContainerView());
    pageIn(context).setVideoView(nullptr);
}

void FullScreenVideoTransitionManager::updateInteractiveTransition(double fractionComplete, const Context& context) {
    VideoView& video = videoIn(context);
    // Only at a fraction of 1 does the video leave full-screen mode. Dragging back below 1
    // restores it.
    setFullScreen(video, fractionComplete < 1);
    pageIn(context).setAlpha(1 - fractionComplete);
    ui::Rect fullFrame = pageIn(context).frameOf(video);
    // Without an inline frame, both sizes are equal and the video keeps its full size during the
    // drag.
    ui::Size full = fullFrame.size(), small = inlineFrame(context).value_or(fullFrame).size();
    // For example, from 400 to 200 at a fraction of 0.25 gives 400 - 200 * 0.25 = 350. Only the
    // size is computed; the origin stays as it is.
    auto between = [=](double from, double to) { return from - (from - to) * fractionComplete; };
    video.setFrame({video.frame().origin(), {between(full.width, small.width), between(full.height, small.height)}});
}

void FullScreenVideoTransitionManager::finishInteractiveTransition(const Context& context) { springBack(context); }

// If the video has ended during the drag, finishes the dismissal instead.
void FullScreenVideoTransitionManager::cancelInteractiveTransition(const Context& context) {
    bool hasEnded = videoIn(context).videoPlayerView().state() == VideoPlaybackState::ended;
    // springBack() reports a completed transition, although the drag itself was cancelled.
    hasEnded ? springBack(context) : springToFullScreen(context, false);
}

void FullScreenVideoTransitionManager::settleInFullScreen(const Context& context) {
    FullScreenVideoViewController& page = pageIn(context);
    setFullScreen(videoIn(context), true);
    page.setVideoView(videoIn(context));
    // Added after the video, which the page inserts at the back, so the controls are in front
    // again.
    page.view().addSubview(page.controlContainerView());
    // A dismissal that was cancelled also settles here, but does not start the timer.
    if (transitionDirection() == Direction::toFullScreen) page.startControlsTimer();
}

void FullScreenVideoTransitionManager::settleInline(const Context& context) {
    VideoView& video = videoIn(context);
    pageIn(context).setVideoView(nullptr);
    setFullScreen(video, false);
    video.setAlpha(1);
    // Unlike inlineFrame(), this accepts a home view that is not in a window. Without any home
    // view, the video ends up with no parent.
    if (Ref<ui::View> home = context.originalTransitioningSuperview) {
        home->addSubview(video);
        video.setFrame(home->bounds());
    } else {
        video.removeFromSuperview();
    }
}

}  // namespace quellan
