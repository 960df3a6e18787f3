/*
 * Runs the move of a view to a full-screen page and back, acting as delegate, animator and
 * interaction controller in one object. Being asked for these roles records the page and the
 * direction; startInteractiveTransition() then picks the subclass step that fits. A drag sets
 * isInteractive_, dismisses the page and steers that dismissal until the release decides between
 * finishing and cancelling. The presentation controller reports the end to settle(), which applies
 * the final layout and clears the state for the next transition.
 */
#include "quellan/video/FullScreenTransitionManager.h"

#include <algorithm>
#include <cmath>

#include "platform/layers/Animation.h"

namespace quellan {

// The distance grows with the square of the speed and is capped at 50 along the faster axis. A
// velocity of (30, 40) gives 40 * 50 / 500 = 4, so an offset of (3, 4) in 0.016 seconds; (300,
// 400) reaches the cap with (37.5, 50) in 0.2 seconds.
Fling::Fling(ui::Point velocity) {
    constexpr double fastSpeed = 500, farthest = 50, longestDuration = 0.2;
    double across = std::abs(velocity.x), down = std::abs(velocity.y), faster = std::max(across, down);
    // Without movement, the divisions below would be by zero; the duration stays 0.
    if (faster == 0) return;
    double distance = std::min(faster * std::hypot(across, down) / fastSpeed, farthest);
    offset = {velocity.x / faster * distance, velocity.y / faster * distance};
    duration = distance / farthest * longestDuration;
}

// Applies the final layout after each presentation and dismissal, also those without an animation.
class FullScreenTransitionManager::Presentation : public ui::PresentationController {
public:
    Presentation(FullScreenTransitionManager& manager, ui::ViewController& presented, ui::ViewController& presenting)
        : PresentationController(presented, presenting), manager_(manager) {}

    void presentationTransitionWillBegin() override {
        presentedViewController()->view().addGestureRecognizer(manager_->panGestureRecognizer_);
    }
    void presentationTransitionDidEnd(bool completed) override {
        // A presentation that was not completed leaves the view inline, just as a cancelled
        // dismissal leaves it in full screen.
        manager_->settle(completed ? Direction::toFullScreen : Direction::toInline);
    }
    void dismissalTransitionDidEnd(bool completed) override {
        manager_->settle(completed ? Direction::toInline : Direction::toFullScreen);
    }

private:
    // Keeps the manager alive for as long as the presentation controller exists.
    const Ref<FullScreenTransitionManager> manager_;
};

FullScreenTransitionManager::FullScreenTransitionManager(ui::View& transitioningView)
    : transitioningView_(transitioningView), originalTransitioningSuperview_(transitioningView.superview()) {
    panGestureRecognizer_->addTarget(this, [this](ui::GestureRecognizer&) { handlePan(); });
}

Ref<ui::PresentationController> FullScreenTransitionManager::presentationControllerFor(ui::ViewController& presented,
                                                                                       ui::ViewController& presenting,
                                                                                       ui::ViewController&) {
    presentedViewController_ = presented;
    return make<Presentation>(*this, presented, presenting);
}

Ref<ui::AnimatedTransitioning> FullScreenTransitionManager::animationControllerForPresented(ui::ViewController&,
                                                                                            ui::ViewController&,
                                                                                            ui::ViewController&) {
    transitionDirection_ = Direction::toFullScreen;
    return this;
}

Ref<ui::AnimatedTransitioning> FullScreenTransitionManager::animationControllerForDismissed(ui::ViewController&) {
    transitionDirection_ = Direction::toInline;
    return this;
}

Ref<ui::InteractiveTransitioning> FullScreenTransitionManager::interactionControllerForPresentation(
    ui::AnimatedTransitioning&) {
    return this;
}

Ref<ui::InteractiveTransitioning> FullScreenTransitionManager::interactionControllerForDismissal(
    ui::AnimatedTransitioning&) {
    return this;
}

// Steps.

void FullScreenTransitionManager::startInteractiveTransition(Ref<ui::TransitionContext> context) {
    // Must be stored before perform(), which copies it into the context for the step.
    activeTransitionContext_ = std::move(context);
    if (isInteractive_) {
        perform(&FullScreenTransitionManager::beginInteractiveTransition);
    } else if (transitionDirection_ == Direction::toFullScreen) {
        perform(&FullScreenTransitionManager::animateTransitionToFullScreen);
    } else {
        perform(&FullScreenTransitionManager::animateTransitionToInline);
    }
}

std::optional<FullScreenTransitionContext> FullScreenTransitionManager::makeTransitionContext() const {
    Ref<ui::View> view = transitioningView_.lock();
    Ref<ui::ViewController> page = presentedViewController_.lock();
    // The view and the page are required. The original superview may be gone, and the subclass
    // then gets null for it.
    if (!view || !page) return {};
    return Context{view, originalTransitioningSuperview_.lock(), page, activeTransitionContext_};
}

// If the view was released, completes the transition at once, so that the user does not stay on an empty page.
void FullScreenTransitionManager::perform(Step step) {
    if (auto context = makeTransitionContext()) return (this->*step)(*context);
    // The local reference keeps the transition alive during the call, as settle() clears the
    // member.
    Ref<ui::TransitionContext> transition = activeTransitionContext_;
    // A dismissal is reported as completed and a presentation as not completed; either way the
    // page goes away.
    transition->completeTransition(transitionDirection_ == Direction::toInline);
}

void FullScreenTransitionManager::settle(Direction end) {
    if (auto context = makeTransitionContext()) {
        end == Direction::toFullScreen ? settleInFullScreen(*context) : settleInline(*context);
    }
    // Reset even if there was nothing to lay out, since beginDrag() refuses to start while a
    // transition is set.
    activeTransitionContext_ = nullptr;
    isInteractive_ = false;
}

// Drag.

void FullScreenTransitionManager::handlePan() {
    using State = ui::GestureRecognizer::State;
    State state = panGestureRecognizer_->state();
    if (state == State::began) return beginDrag();
    if (!isInteractive_) return;  // the page was already being dismissed
    if (!activeTransitionContext_) {
        // If the finger was lifted before the dismissal started, no further drag events would end
        // it. Clearing the flag makes startInteractiveTransition() run the plain animation
        // instead.
        isInteractive_ = panGestureRecognizer_->isActive();  // the dismissal has not started yet
    } else if (state == State::changed) {
        drag();
    } else if (state == State::ended) {
        endDrag();
    } else {
        perform(&FullScreenTransitionManager::cancelInteractiveTransition);
    }
}

void FullScreenTransitionManager::beginDrag() {
    Ref<ui::ViewController> page = presentedViewController_.lock();
    if (activeTransitionContext_ || !page) return;
    // Subtracted from later translations, so that the view does not jump by the distance moved
    // before the drag was recognized.
    gestureStartingPoint_ = panGestureRecognizer_->translation(panGestureRecognizer_->view());
    // Set before dismiss(), so that the transition it starts is run as a drag.
    isInteractive_ = true;
    page->dismiss(true);
}

void FullScreenTransitionManager::drag() {
    auto context = makeTransitionContext();
    if (!context) return;
    context->transitioningView->setCenter(draggedCenter());
    updateInteractiveTransition(fractionComplete(), *context);
}

// The view first continues in the direction of the drag, then returns to the page or to full screen.
void FullScreenTransitionManager::endDrag() {
    Fling release(panGestureRecognizer_->velocity(panGestureRecognizer_->view()));
    // Decided at the moment of release, without the fling: a drag of 149 is cancelled however fast
    // it ends, one of 150 finishes. Comparing with 1 is exact because fractionComplete() caps the
    // value at 1.0.
    Step next = fractionComplete() == 1 ? &FullScreenTransitionManager::finishInteractiveTransition
                                        : &FullScreenTransitionManager::cancelInteractiveTransition;
    ui::animate(
        release.duration, {.curve = ui::Curve::easeOut},
        [&] {
            if (auto view = transitioningView_.lock()) view->setCenter(draggedCenter() + release.offset);
        },
        [self = Weak<FullScreenTransitionManager>(this), transition = activeTransitionContext_, next](bool) {
            Ref<FullScreenTransitionManager> manager = self.lock();
            // The transition may have ended during the animation, or another may have begun; the
            // step must not run on either.
            if (manager && manager->activeTransitionContext_ == transition) manager->perform(next);
        });
}

ui::Point FullScreenTransitionManager::dragTranslation() const {
    return panGestureRecognizer_->translation(panGestureRecognizer_->view()) - gestureStartingPoint_;
}

double FullScreenTransitionManager::fractionComplete() const {
    // Counts the distance in any direction: a translation of (30, 40) has the length 50, a third
    // of the way.
    return std::min(length(dragTranslation()) / interactiveDismissDistance, 1.0);
}

ui::Point FullScreenTransitionManager::draggedCenter() const {
    // Needs a running transition, which handlePan() checks before it calls drag() or endDrag().
    // The view is assumed to start from the middle of the container.
    return activeTransitionContext_->containerView().bounds().center() + dragTranslation();
}

}  // namespace quellan
