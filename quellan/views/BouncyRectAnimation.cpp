/*
 * Animates a page between its full frame and a small rectangle with a spring, while a snapshot of
 * the tab bar slides out or in. Both transitions follow the same path: run the start tasks, place
 * the views in the container, start the spring, then replace the tab bar by its snapshot. The real
 * bar is transparent meanwhile, and each transition has to make it visible again. The spring's
 * completion ends the transition and runs the finish tasks.
 */
#include "quellan/views/BouncyRectAnimation.h"

#include "platform/controllers/TabBarController.h"
#include "platform/controls/TabBar.h"
#include "platform/layers/Animation.h"

namespace quellan {

namespace {

constexpr double duration = 0.7;

void spring(const std::function<void()>& changes, ui::AnimationCompletion completion) {
    ui::Spring spring{.damping = 0.75, .velocity = 1 / duration};
    ui::animate(duration, {.spring = spring, .laysOutSubviews = true}, changes, std::move(completion));
}

// Insets both dimensions in proportion: 400 by 800 with a part of 0.2 is inset by 80 horizontally
// and 160 vertically.
ui::Rect shrunk(const ui::Rect& rect, double part) { return rect.inset(part * rect.width, part * rect.height); }

// The cast also yields null for a null page, so callers need not check for one.
ui::View* tabBar(ui::ViewController* page) {
    auto* tabs = dynamic_cast<ui::TabBarController*>(page);
    return tabs ? &tabs->tabBar() : nullptr;
}

// Hides the tab bar and adds a snapshot of it, which can be animated. Returns null if the tab bar has no size.
Ref<ui::View> replaceBySnapshot(ui::View& tabBar, ui::View& container) {
    Ref<ui::View> picture = tabBar.snapshot();
    if (!picture) return {};
    picture->setFrame(ui::convertRect(tabBar.bounds(), &tabBar, &container));
    container.addSubview(picture);
    // Hidden only after the snapshot is taken, since the snapshot has to show the visible bar. The
    // caller must set the alpha back to 1.
    tabBar.setAlpha(0);
    return picture;
}

void moveDown(ui::View& view, double heights) {
    view.setCenter({view.center().x, view.center().y + heights * view.bounds().height});
}

// Takes a third of the spring's time, about 0.23 s, so the bar is done before the page settles.
// The completion runs whether or not the animation finished.
void slide(const Ref<ui::View>& picture, double heights, ui::Curve curve, std::function<void()> completion) {
    ui::animate(
        duration / 3, {.curve = curve}, [&] { moveDown(*picture, heights); },
        [completion = std::move(completion)](bool) { completion(); });
}

}  // namespace

double BouncyRectAnimation::transitionDuration(ui::TransitionContext*) { return duration; }

void BouncyFromRectAnimation::animateTransition(Ref<ui::TransitionContext> context) {
    runTasks(AnimationTaskTransitionPhase::start);
    ui::View& container = context->containerView();
    ui::ViewController* page = context->toViewController();
    ui::Rect end = page ? context->finalFrame(*page) : container.bounds();
    Ref<ui::View> view = context->toView();
    if (view) {
        view->setFrame(rect_.value_or(shrunk(end, 0.2)));
        // With a rectangle, the page is opaque from the start; only the growing variant fades in.
        if (!rect_) view->setAlpha(0);
        // Lays out the subviews at the starting frame now, so that they animate from there
        // together with the page.
        view->layoutIfNeeded();
        container.addSubview(view);
    }
    // Captures locals by reference, so it must run before this method returns.
    auto arrive = [&] {
        runTasks(AnimationTaskTransitionPhase::during);
        if (!view) return;
        view->setFrame(end);
        view->setAlpha(1);
    };
    // The completion holds the animation object and the context, which keeps both alive until the
    // spring ends.
    spring(arrive, [self = Ref<BouncyFromRectAnimation>(this), context](bool) {
        self->runTasks(AnimationTaskTransitionPhase::finish);
        context->completeTransition(true);
    });

    Ref<ui::View> bar = tabBar(context->fromViewController());
    Ref<ui::View> picture = bar ? replaceBySnapshot(*bar, container) : nullptr;
    if (!picture) return;
    // The bar stays transparent after its snapshot is gone and reappears with the finish tasks.
    // The spring is already running here, but its completion runs those tasks only at the end.
    addTask([bar] { bar->setAlpha(1); }, AnimationTaskTransitionPhase::finish);
    slide(picture, 1, ui::Curve::easeIn, [picture] { picture->removeFromSuperview(); });
}

void BouncyToRectAnimation::animateTransition(Ref<ui::TransitionContext> context) {
    runTasks(AnimationTaskTransitionPhase::start);
    ui::View& container = context->containerView();
    Ref<ui::View> view = context->fromView(), uncovered = context->toView();
    ui::Rect end = rect_.value_or(shrunk(view ? view->frame() : container.bounds(), 0.3));
    if (uncovered) {
        uncovered->setFrame(container.bounds());
        // Index 0 puts the uncovered page below the one that is leaving.
        container.insertSubview(uncovered, 0);
    }
    auto leave = [&] {
        runTasks(AnimationTaskTransitionPhase::during);
        if (view) view->setFrame(end);
    };
    spring(leave, [self = Ref<BouncyToRectAnimation>(this), context](bool) {
        context->completeTransition(true);
        self->runTasks(AnimationTaskTransitionPhase::finish);
    });

    Ref<ui::View> bar = tabBar(context->toViewController());
    Ref<ui::View> picture = bar ? replaceBySnapshot(*bar, container) : nullptr;
    if (!picture) return;
    // Starts one bar height below the bar's place, so that sliding up by one height ends exactly
    // on it. Then the real bar is shown again.
    moveDown(*picture, 1);
    slide(picture, -1, ui::Curve::easeOut, [bar] { bar->setAlpha(1); });
}

}  // namespace quellan
