#include "platform/controllers/PresentationRun.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/input/TouchDelivery.h"
#include "platform/layers/Animation.h"
#include "platform/views/Window.h"

namespace ui {

// What animators see of a page that comes or goes. They may keep it longer than that.
class PresentationRun::Transition : public TransitionContext {
public:
    explicit Transition(PresentationRun& run)
        : run_(run),
          container_(run.container_),
          page_(run.page_),
          presenter_(run.presenter_),
          pageView_(run.controller_->presentedView()),
          comes_(run.stage_ == Stage::arriving) {
        if (run.movesPresenter_) presenterView_ = presenter_.lock()->view();
    }

    View& containerView() const override { return *container_; }
    ViewController* fromViewController() const override { return (comes_ ? presenter_ : page_).lock().get(); }
    ViewController* toViewController() const override { return (comes_ ? page_ : presenter_).lock().get(); }
    View* fromView() const override { return (comes_ ? presenterView_ : pageView_).lock().get(); }
    View* toView() const override { return (comes_ ? pageView_ : presenterView_).lock().get(); }

    Rect finalFrame(const ViewController& controller) const override {
        Ref<PresentationRun> run = run_.lock();
        bool isPage = run && &controller == run->page();
        return isPage ? run->controller_->frameOfPresentedViewInContainerView() : container_->bounds();
    }

    void completeTransition(bool finished) override {
        Ref<PresentationRun> run = run_.lock();
        if (run && run->transition_ == this) run->complete(finished);
    }

private:
    Weak<PresentationRun> run_;
    Ref<View> container_;
    Weak<ViewController> page_, presenter_;
    Weak<View> pageView_, presenterView_;
    bool comes_;
};

PresentationRun::PresentationRun(ViewController& source, Ref<ViewController> page, bool animated, Completion completion)
    : source_(source), page_(std::move(page)), animated_(animated), completion_(std::move(completion)) {}

PresentationRun::~PresentationRun() {
    if (transition_) Window::endIgnoringTouches();
    if (container_) container_->removeFromSuperview();
}

// Coming.

void PresentationRun::begin(ViewController& presenter) {
    Ref<PresentationRun> self = this;
    stage_ = Stage::arriving;
    presenter_ = presenter;
    animated_ = animated_ && animationsEnabled();
    makeControllers(presenter);
    presenter.presentation_ = this;
    page_->presenter_ = presenter;

    movesPresenter_ = controller_->removesPresentersView();
    change_ = make<AppearanceChange>(movesPresenter_ ? &presenter : nullptr, page_, animated_);
    if (!movesPresenter_) change_->addParticipant(presenter);
    Window& window = *presenter.view().window();
    change_->begin([&] {
        window.addSubview(container_);
        page_->overrideTraits(traitsOfPage());
        page_->loadViewIfNeeded();
        controller_->presentedView()->setAutoresizing({});  // the page hears of a new size before it gets it
        if (!isCustom()) placePage();
        page_->takeTraits(traitsOfPage());
    });
    if (stage_ != Stage::arriving) return;  // one of the pages has ended it
    controller_->presentationTransitionWillBegin();
    if (isCustom() && !animator_) placePage();
    move();
}

void PresentationRun::makeControllers(ViewController& presenter) {
    Ref<ViewController> source = source_.lock();
    if (!source || &outermost(*source) != &presenter) source = presenter;
    Ref<TransitioningDelegate> delegate = isCustom() ? page_->transitioningDelegate().lock() : nullptr;
    if (delegate) controller_ = delegate->presentationControllerFor(*page_, presenter, *source);
    if (!controller_) controller_ = page_->makePresentationController(presenter);
    controller_->presenting_ = presenter;
    controller_->containerView_ = container_ = makeContainer(*presenter.view().window());
    if (!delegate || !animated_) return;
    animator_ = delegate->animationControllerForPresented(*page_, presenter, *source);
    if (animator_) interaction_ = delegate->interactionControllerForPresentation(*animator_);
}

// Going. Whatever stands above goes as well, each in its own way and all at once.

void PresentationRun::leaveWithAllAbove(bool animated) {
    auto runs = allAbove(*presenter_.lock());
    for (const auto& run : runs) run->stage_ = Stage::leaving;
    for (const auto& run : runs) run->beginToLeave(animated);
    for (const auto& run : runs) run->move();
}

void PresentationRun::beginToLeave(bool animated) {
    Ref<ViewController> presenter = presenter_.lock();
    Ref<TransitioningDelegate> delegate = isCustom() ? page_->transitioningDelegate().lock() : nullptr;
    animated_ = animated && animationsEnabled();
    if (delegate && animated_) animator_ = delegate->animationControllerForDismissed(*page_);
    if (animator_) interaction_ = delegate->interactionControllerForDismissal(*animator_);

    Ref<PresentationRun> below = presenter->ownPresentation_.lock();
    presenterLeaves_ = presenterLeaves_ || (below && below->isLeaving());
    movesPresenter_ = hidesPresenter() && !presenterLeaves_;
    change_ = make<AppearanceChange>(page_, movesPresenter_ && isOnScreen() ? presenter : nullptr, animated_);
    change_->addParticipant(presenter);
    change_->begin([this] {
        if (movesPresenter_) bringPresenterBack();
    });
    if (change_) controller_->dismissalTransitionWillBegin();
}

// On the way.

void PresentationRun::move() {
    if (!change_) return;  // one of the pages has ended it
    if (!animated_) return complete(true);
    Window::beginIgnoringTouches();
    Ref<TransitionContext> transition = transition_ = make<Transition>(*this);
    if (!animator_) return moveByItself();

    Ref<AnimatedTransitioning> animator = animator_;
    if (Ref<InteractiveTransitioning> interaction = interaction_) {
        interaction->startInteractiveTransition(transition);
        if (transition_ == transition) endWhenForgotten(MainQueue::clock()->time());
    } else {
        animator->animateTransition(transition);
    }
    if (transition_ != transition) return;  // it was over at once
    Ref<TransitionCoordinator> coordinator = change_->coordinator();
    animate(animator->transitionDuration(transition.get()), [&] { coordinator->runAlongside(); });
}

// New touches are kept out meanwhile. So a transition that no finger steers any more ends by itself, once it has had
// the time for the whole way.
void PresentationRun::endWhenForgotten(double startTime) {
    constexpr double grace = 0.5, soon = 0.001;
    double restingSince = std::max(startTime, TouchDelivery::shared().lastTouchTime());
    double end = restingSince + animator_->transitionDuration(transition_.get()) + grace;
    double wait = end - MainQueue::clock()->time();
    if (wait < soon) return complete(true);
    MainQueue::after(wait, [run = Weak<PresentationRun>(this), transition = transition_, startTime] {
        Ref<PresentationRun> self = run.lock();
        if (self && self->transition_ == transition) self->endWhenForgotten(startTime);
    });
}

void PresentationRun::moveByItself() {
    constexpr double duration = 0.3;
    bool comes = stage_ == Stage::arriving;
    Ref<TransitionCoordinator> coordinator = change_->coordinator();
    change_->setFinishesEarly([this] { complete(true); });
    if (comes) withoutAnimation([this] { controller_->standAside(true); });
    animate(
        duration, {.curve = comes ? Curve::easeOut : Curve::easeInOut},
        [&] {
            controller_->standAside(!comes);
            coordinator->runAlongside();
        },
        [transition = transition_](bool) { transition->completeTransition(true); });
}

void PresentationRun::complete(bool finished) {
    if (!change_) return;
    Ref<PresentationRun> self = this;
    if (std::exchange(transition_, nullptr)) Window::endIgnoringTouches();
    if (TransitionCoordinator* coordinator = change_->coordinator()) coordinator->runAlongside();
    stage_ == Stage::arriving ? endArrival(finished) : endDeparture(finished);
}

// The end.

void PresentationRun::endArrival(bool finished) {
    Ref<AppearanceChange> change = std::exchange(change_, nullptr);
    if (finished) {
        change->end([this] {
            controller_->presentationTransitionDidEnd(true);
            if (movesPresenter_) takePresenterAway();
        });
        stage_ = Stage::shown;
        didEnd({std::exchange(completion_, nullptr)});
    } else {
        change->cancel([this] {
            controller_->presentationTransitionDidEnd(false);
            remove();
        });
        dismissalCompletions_.insert(dismissalCompletions_.begin(), std::exchange(completion_, nullptr));
        didEnd(std::exchange(dismissalCompletions_, {}));
    }
}

void PresentationRun::endDeparture(bool finished) {
    hasLeft_ = page_->presentation_ != nullptr;
    if (hasLeft_) return;
    Ref<ViewController> presenter = presenter_.lock();
    Ref<PresentationRun> below = presenter->ownPresentation_.lock();
    Ref<AppearanceChange> change = std::exchange(change_, nullptr);
    if (finished || presenterLeaves_) {
        change->end([this] {
            controller_->dismissalTransitionDidEnd(true);
            if (movesPresenter_) bringPresenterBack();  // from wherever an animator has put it
            remove();
        });
        page_->endDisplayIfLeft();  // below another one it had disappeared long before
    } else {
        change->cancel([this] {
            controller_->dismissalTransitionDidEnd(false);
            controller_->standAside(false);  // back from wherever an animator has put it
            placePage();
            if (movesPresenter_) takePresenterAway();
        });
        stage_ = Stage::shown;
    }
    didEnd(std::exchange(dismissalCompletions_, {}));
    if (below && below->hasLeft_) below->endDeparture(true);
}

void PresentationRun::didEnd(std::vector<Completion> completions) {
    animator_ = nullptr;
    interaction_ = nullptr;
    for (auto& completion : completions) {
        if (completion) MainQueue::post(std::move(completion));
    }
    if (Ref<ViewController> presenter = presenter_.lock()) goOnLater(*presenter);
}

// Whatever animators have left in the container goes with it.
void PresentationRun::remove() {
    stage_ = Stage::over;
    controller_->standAside(false);
    View& view = page_->view();
    if (view.isDescendantOf(*container_)) view.removeFromSuperview();
    view.setAutoresizing({true, true});
    container_->removeFromSuperview();
    dropStandIn();
    page_->overrideTraits({});
    if (page_->ownPresentation_.lock() == this) page_->ownPresentation_ = nullptr;
    page_->presenter_ = nullptr;
    controller_->containerView_ = nullptr;
    if (Ref<ViewController> presenter = presenter_.lock()) presenter->presentation_ = nullptr;
}

}  // namespace ui
