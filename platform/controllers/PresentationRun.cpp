/*
 * Carries out the transitions of one presentation. begin() and beginDismissal() prepare
 * controllers and views and start an AppearanceChange; animateTransition() then uses the
 * delegate's animator, an interaction or the default animation, or none. All these ways end in
 * complete(), which finishes the presentation or the dismissal depending on `stage_`. While a
 * transition runs, `change_` is set, and `transition_` as well if it is animated. Callbacks can
 * end a transition at almost any point, so these members are checked again after calls to pages,
 * controllers and animators.
 */
#include "platform/controllers/PresentationRun.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/input/TouchDelivery.h"
#include "platform/layers/Animation.h"
#include "platform/views/Window.h"

namespace ui {

// The context for animators, which may retain it after the transition.
class PresentationRun::Transition : public TransitionContext {
public:
    // Only the container is retained, so containerView() stays valid after the transition, while
    // pages and views may become null. The direction is copied because the stage of the run moves
    // on.
    explicit Transition(PresentationRun& run)
        : run_(run),
          container_(run.container_),
          page_(run.page_),
          presenter_(run.presenter_),
          pageView_(run.controller_->presentedView()),
          isPresenting_(run.stage_ == Stage::presenting) {
        // Set only if the presenter's view is removed or restored. Below a sheet it stays in
        // place, and fromView() or toView() returns null for it.
        if (run.movesPresenter_) presenterView_ = presenter_.lock()->view();
    }

    View& containerView() const override { return *container_; }
    ViewController* fromViewController() const override { return (isPresenting_ ? presenter_ : page_).lock().get(); }
    ViewController* toViewController() const override { return (isPresenting_ ? page_ : presenter_).lock().get(); }
    View* fromView() const override { return (isPresenting_ ? presenterView_ : pageView_).lock().get(); }
    View* toView() const override { return (isPresenting_ ? pageView_ : presenterView_).lock().get(); }

    Rect finalFrame(const ViewController& controller) const override {
        Ref<PresentationRun> run = run_.lock();
        // Any other controller, or any controller after the run is gone, gets the whole container.
        bool isPage = run && &controller == run->page();
        return isPage ? run->controller_->frameOfPresentedViewInContainerView() : container_->bounds();
    }

    void completeTransition(bool finished) override {
        Ref<PresentationRun> run = run_.lock();
        // complete() clears `transition_`, so a second or late call from an animator does nothing.
        if (run && run->transition_ == this) run->complete(finished);
    }

private:
    Weak<PresentationRun> run_;
    Ref<View> container_;
    Weak<ViewController> page_, presenter_;
    Weak<View> pageView_, presenterView_;
    bool isPresenting_;
};

PresentationRun::PresentationRun(ViewController& source, Ref<ViewController> page, bool animated, Completion completion)
    : source_(source), page_(std::move(page)), animated_(animated), completion_(std::move(completion)) {}

PresentationRun::~PresentationRun() {
    // A set `transition_` stands for one beginIgnoringTouches() that has not been ended yet.
    if (transition_) Window::endIgnoringTouches();
    if (container_) container_->removeFromSuperview();
}

// Presenting.

void PresentationRun::begin(ViewController& presenter) {
    // Keeps the run alive when a callback ends the presentation and the presenter releases it.
    Ref<PresentationRun> self = this;
    stage_ = Stage::presenting;
    presenter_ = presenter;
    animated_ = animated_ && animationsEnabled();
    makeControllers(presenter);
    // The links are set before any callback, so that a callback which presents from the same page
    // finds this presentation.
    presenter.presentation_ = this;
    page_->presenter_ = presenter;

    movesPresenter_ = controller_->removesPresentersView();
    change_ = make<AppearanceChange>(movesPresenter_ ? &presenter : nullptr, page_, animated_);
    // A presenter that stays visible neither appears nor disappears, but still takes part in the
    // change.
    if (!movesPresenter_) change_->addParticipant(presenter);
    Window& window = *presenter.view().window();
    change_->begin([&] {
        window.addSubview(container_);
        // The traits are set before the view is loaded, so that the page can already use them
        // while loading.
        page_->overrideTraits(traitsOfPage());
        page_->loadViewIfNeeded();
        controller_->presentedView()->setAutoresizing({});  // adaptPage() sets the size after notifying the page
        if (!isCustom()) placePage();
        page_->overrideTraits_ = traitsOfPage();  // the page may have changed its preferred size while it was loaded
        page_->takeTraits(*page_->overrideTraits_);
    });
    if (stage_ != Stage::presenting) return;  // a callback has ended the presentation
    controller_->presentationTransitionWillBegin();
    // A custom page is placed only after its controller was told of the beginning, and not at all
    // if there is an animator, which then has to add the view itself.
    if (isCustom() && !animator_) placePage();
    animateTransition();
}

void PresentationRun::makeControllers(ViewController& presenter) {
    Ref<ViewController> source = source_.lock();
    // The source may be gone or may have moved to another parent while the presentation was
    // queued. The presenter then stands in for it.
    if (!source || &outermost(*source) != &presenter) source = presenter;
    Ref<TransitioningDelegate> delegate = isCustom() ? page_->transitioningDelegate().lock() : nullptr;
    if (delegate) controller_ = delegate->presentationControllerFor(*page_, presenter, *source);
    // Also reached with a delegate, if that returns no controller.
    if (!controller_) controller_ = page_->makePresentationController(presenter);
    controller_->presenting_ = presenter;
    controller_->containerView_ = container_ = makeContainer(*presenter.view().window());
    if (!delegate || !animated_) return;
    animator_ = delegate->animationControllerForPresented(*page_, presenter, *source);
    if (animator_) interaction_ = delegate->interactionControllerForPresentation(*animator_);
}

// Dismissal. All pages above are dismissed at the same time, each with its own animation.

void PresentationRun::dismissWithAllAbove(bool animated) {
    auto runs = allAbove(*presenter_.lock());
    // All stages change before the first callback, so each run can tell in beginDismissal() that
    // its presenter is being dismissed, too. The vector retains the runs until the last loop is
    // done.
    for (const auto& run : runs) run->stage_ = Stage::dismissing;
    for (const auto& run : runs) run->beginDismissal(animated);
    for (const auto& run : runs) run->animateTransition();
}

void PresentationRun::beginDismissal(bool animated) {
    Ref<ViewController> presenter = presenter_.lock();
    Ref<TransitioningDelegate> delegate = isCustom() ? page_->transitioningDelegate().lock() : nullptr;
    animated_ = animated && animationsEnabled();
    if (delegate && animated_) animator_ = delegate->animationControllerForDismissed(*page_);
    if (animator_) interaction_ = delegate->interactionControllerForDismissal(*animator_);

    Ref<PresentationRun> below = presenter->ownPresentation_.lock();
    // With B on A and C on B, dismissing both marks the run of C, so the view of B is not brought
    // back. Only the run of B may restore A.
    isPresenterDismissed_ = isPresenterDismissed_ || (below && below->isBeingDismissed());
    movesPresenter_ = hidesPresenter() && !isPresenterDismissed_;
    change_ = make<AppearanceChange>(page_, movesPresenter_ && isOnScreen() ? presenter : nullptr, animated_);
    change_->addParticipant(presenter);
    change_->begin([this] {
        if (movesPresenter_) restorePresenter();
    });
    // A callback in begin() can already have completed the dismissal, which clears `change_`.
    if (change_) controller_->dismissalTransitionWillBegin();
}

// Animation.

void PresentationRun::animateTransition() {
    if (!change_) return;  // a callback has ended the transition
    // Without animation touches are never ignored and no transition context is made.
    if (!animated_) return complete(true);
    Window::beginIgnoringTouches();
    // The local reference allows the comparisons below after the animator has completed this
    // transition, which clears the member.
    Ref<TransitionContext> transition = transition_ = make<Transition>(*this);
    if (!animator_) return animateByDefault();

    Ref<AnimatedTransitioning> animator = animator_;
    if (Ref<InteractiveTransitioning> interaction = interaction_) {
        interaction->startInteractiveTransition(transition);
        if (transition_ == transition) endWhenAbandoned(MainQueue::clock()->time());
    } else {
        animator->animateTransition(transition);
    }
    if (transition_ != transition) return;  // the animator has already completed it
    Ref<TransitionCoordinator> coordinator = change_->coordinator();
    // Changes of other participants run for as long as the animator says its own animation takes.
    animate(animator->transitionDuration(transition.get()), [&] { coordinator->runAlongside(); });
}

// Completes an interactive transition if its animator does not, some time after the last touch. Otherwise new touches
// would be ignored forever.
void PresentationRun::endWhenAbandoned(double startTime) {
    constexpr double grace = 0.5, soon = 0.001;
    // Starting at 10.0 with a duration of 0.4, the first check comes at 10.9. If the last touch
    // was at 10.7, the end moves to 11.6 and another wait of 0.7 follows.
    double restingSince = std::max(startTime, TouchDelivery::shared().lastTouchTime());
    double end = restingSince + animator_->transitionDuration(transition_.get()) + grace;
    double wait = end - MainQueue::clock()->time();
    // A remainder below a millisecond counts as elapsed, which avoids another tiny wait.
    if (wait < soon) return complete(true);
    MainQueue::after(wait, [run = Weak<PresentationRun>(this), transition = transition_, startTime] {
        Ref<PresentationRun> self = run.lock();
        if (self && self->transition_ == transition) self->endWhenAbandoned(startTime);
    });
}

void PresentationRun::animateByDefault() {
    constexpr double duration = 0.3;
    bool isPresenting = stage_ == Stage::presenting;
    Ref<TransitionCoordinator> coordinator = change_->coordinator();
    change_->setFinishesEarly([this] { complete(true); });
    // Puts the page at its starting point without animation, so that the animation below can bring
    // it in. A dismissal starts from where the page is.
    if (isPresenting) withoutAnimation([this] { controller_->setAway(true); });
    animate(
        duration, {.curve = isPresenting ? Curve::easeOut : Curve::easeInOut},
        [&] {
            controller_->setAway(!isPresenting);
            coordinator->runAlongside();
        },
        [transition = transition_](bool) { transition->completeTransition(true); });
}

void PresentationRun::complete(bool finished) {
    // Makes repeated calls harmless: whoever comes first ends the transition. `transition_` is
    // cleared at once, so touches are released exactly once.
    if (!change_) return;
    Ref<PresentationRun> self = this;
    if (std::exchange(transition_, nullptr)) Window::endIgnoringTouches();
    stage_ == Stage::presenting ? endPresentation(finished) : endDismissal(finished);
}

// End of a transition.

void PresentationRun::endPresentation(bool finished) {
    // Taken out before the callbacks, so that a nested complete() returns immediately.
    Ref<AppearanceChange> change = std::exchange(change_, nullptr);
    if (finished) {
        change->end([this] {
            controller_->presentationTransitionDidEnd(true);
            if (movesPresenter_) removePresenter();
        });
        // Set after the callbacks, so a dismissal they request is queued, as the run is not yet at
        // rest. didEnd() then has it performed.
        stage_ = Stage::presented;
        didEnd({std::exchange(completion_, nullptr)});
    } else {
        change->cancel([this] {
            controller_->presentationTransitionDidEnd(false);
            remove();
        });
        // The page is gone, so callers waiting for its dismissal are answered as well, after the
        // one who presented it.
        dismissalCompletions_.insert(dismissalCompletions_.begin(), std::exchange(completion_, nullptr));
        didEnd(std::exchange(dismissalCompletions_, {}));
    }
}

void PresentationRun::endDismissal(bool finished) {
    // With a page still above, the run keeps its change and waits. The run above calls this again
    // with true when it ends, whatever `finished` was here. If B ends before C above it, B is
    // removed right after C.
    awaitsPagesAbove_ = page_->presentation_ != nullptr;
    if (awaitsPagesAbove_) return;
    Ref<ViewController> presenter = presenter_.lock();
    Ref<PresentationRun> below = presenter->ownPresentation_.lock();
    Ref<AppearanceChange> change = std::exchange(change_, nullptr);
    // A page whose presenter is dismissed cannot stay, so even a cancelled dismissal is ended as a
    // finished one.
    if (finished || isPresenterDismissed_) {
        change->end([this] {
            controller_->dismissalTransitionDidEnd(true);
            if (movesPresenter_) restorePresenter();  // an animator may have moved it
            remove();
        });
        page_->endDisplayIfLeft();  // not called by `change` if the page was covered
    } else {
        change->cancel([this] {
            controller_->dismissalTransitionDidEnd(false);
            controller_->setAway(false);  // an animator may have moved the page
            // Brings the page back to its frame and into the container, in case the animator took
            // it out.
            placePage();
            if (movesPresenter_) removePresenter();
        });
        stage_ = Stage::presented;
    }
    didEnd(std::exchange(dismissalCompletions_, {}));
    if (below && below->awaitsPagesAbove_) below->endDismissal(true);
}

void PresentationRun::didEnd(std::vector<Completion> completions) {
    animator_ = nullptr;
    interaction_ = nullptr;
    for (auto& completion : completions) {
        // Posted rather than called, so completions never run in the middle of the transition's
        // own cleanup.
        if (completion) MainQueue::post(std::move(completion));
    }
    if (Ref<ViewController> presenter = presenter_.lock()) performQueuedLater(*presenter);
}

// Removes the container with all views that animators have left in it.
void PresentationRun::remove() {
    stage_ = Stage::over;
    controller_->setAway(false);
    View& view = page_->view();
    // An animator or the page's owner may have put the view elsewhere, and it is left there.
    if (view.isDescendantOf(*container_)) view.removeFromSuperview();
    // Undoes the fixed size from begin(), so that the page can be used elsewhere.
    view.setAutoresizing({true, true});
    container_->removeFromSuperview();
    removePlaceholder();
    page_->overrideTraits({});
    // If the page is to be presented again, this already refers to the queued run and must be
    // kept.
    if (page_->ownPresentation_.lock() == this) page_->ownPresentation_ = nullptr;
    page_->presenter_ = nullptr;
    controller_->containerView_ = nullptr;
    // Comes last because it may release the run. The callers hold their own reference.
    if (Ref<ViewController> presenter = presenter_.lock()) presenter->presentation_ = nullptr;
}

}  // namespace ui
