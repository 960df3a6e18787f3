#include "quellan/video/FullScreenTransitionManager.h"

#include <algorithm>
#include <cmath>

#include "platform/layers/Animation.h"

namespace quellan {

Throw::Throw(ui::Point velocity) {
    constexpr double fastSpeed = 500, farthest = 50, longestDuration = 0.2;
    double across = std::abs(velocity.x), down = std::abs(velocity.y), faster = std::max(across, down);
    if (faster == 0) return;
    double way = std::min(faster * std::hypot(across, down) / fastSpeed, farthest);
    offset = {velocity.x / faster * way, velocity.y / faster * way};
    duration = way / farthest * longestDuration;
}

// Whichever way the page comes and goes, also without animation, it tells where everything ends.
class FullScreenTransitionManager::Presentation : public ui::PresentationController {
public:
    Presentation(FullScreenTransitionManager& manager, ui::ViewController& presented, ui::ViewController& presenting)
        : PresentationController(presented, presenting), manager_(manager) {}

    void presentationTransitionWillBegin() override {
        presentedViewController()->view().addGestureRecognizer(manager_->panGestureRecognizer_);
    }
    void presentationTransitionDidEnd(bool completed) override {
        manager_->rest(completed ? Direction::toFullScreen : Direction::toInline);
    }
    void dismissalTransitionDidEnd(bool completed) override {
        manager_->rest(completed ? Direction::toInline : Direction::toFullScreen);
    }

private:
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
    activeTransitionContext_ = std::move(context);
    if (isInteractive_) {
        take(&FullScreenTransitionManager::beginInteractiveTransition);
    } else if (transitionDirection_ == Direction::toFullScreen) {
        take(&FullScreenTransitionManager::animateTransitionToFullScreen);
    } else {
        take(&FullScreenTransitionManager::animateTransitionToInline);
    }
}

std::optional<FullScreenTransitionContext> FullScreenTransitionManager::makeTransitionContext() const {
    Ref<ui::View> view = transitioningView_.lock();
    Ref<ui::ViewController> page = presentedViewController_.lock();
    if (!view || !page) return {};
    return Context{view, originalTransitioningSuperview_.lock(), page, activeTransitionContext_};
}

// With nothing left to move the transition is over at once: nobody stays on an empty page.
void FullScreenTransitionManager::take(Step step) {
    if (auto context = makeTransitionContext()) return (this->*step)(*context);
    Ref<ui::TransitionContext> transition = activeTransitionContext_;
    transition->completeTransition(transitionDirection_ == Direction::toInline);
}

void FullScreenTransitionManager::rest(Direction end) {
    if (auto context = makeTransitionContext()) {
        end == Direction::toFullScreen ? settleInFullScreen(*context) : settleInline(*context);
    }
    activeTransitionContext_ = nullptr;
    isInteractive_ = false;
}

// The finger.

void FullScreenTransitionManager::handlePan() {
    using State = ui::GestureRecognizer::State;
    State state = panGestureRecognizer_->state();
    if (state == State::began) return beginDrag();
    if (!isInteractive_) return;  // the page was leaving by itself when the drag began
    if (!activeTransitionContext_) {
        isInteractive_ = panGestureRecognizer_->isActive();  // the page has not begun to leave yet
    } else if (state == State::changed) {
        drag();
    } else if (state == State::ended) {
        endDrag();
    } else {
        take(&FullScreenTransitionManager::cancelInteractiveTransition);
    }
}

void FullScreenTransitionManager::beginDrag() {
    Ref<ui::ViewController> page = presentedViewController_.lock();
    if (activeTransitionContext_ || !page) return;
    gestureStartingPoint_ = panGestureRecognizer_->translation(panGestureRecognizer_->view());
    isInteractive_ = true;
    page->dismiss(true);
}

void FullScreenTransitionManager::drag() {
    auto context = makeTransitionContext();
    if (!context) return;
    context->transitioningView->setCenter(draggedCenter());
    updateInteractiveTransition(fractionComplete(), *context);
}

// The view flies on for a moment before it goes its way.
void FullScreenTransitionManager::endDrag() {
    Throw release(panGestureRecognizer_->velocity(panGestureRecognizer_->view()));
    Step next = fractionComplete() == 1 ? &FullScreenTransitionManager::finishInteractiveTransition
                                        : &FullScreenTransitionManager::cancelInteractiveTransition;
    ui::animate(
        release.duration, {.curve = ui::Curve::easeOut},
        [&] {
            if (auto view = transitioningView_.lock()) view->setCenter(draggedCenter() + release.offset);
        },
        [self = Weak<FullScreenTransitionManager>(this), transition = activeTransitionContext_, next](bool) {
            Ref<FullScreenTransitionManager> manager = self.lock();
            if (manager && manager->activeTransitionContext_ == transition) manager->take(next);
        });
}

ui::Point FullScreenTransitionManager::way() const {
    return panGestureRecognizer_->translation(panGestureRecognizer_->view()) - gestureStartingPoint_;
}

double FullScreenTransitionManager::fractionComplete() const {
    return std::min(length(way()) / interactiveDismissDistance, 1.0);
}

ui::Point FullScreenTransitionManager::draggedCenter() const {
    return activeTransitionContext_->containerView().bounds().center() + way();
}

}  // namespace quellan
