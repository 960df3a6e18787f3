#pragma once

#include <functional>

#include "platform/controllers/TransitionCoordinator.h"
#include "platform/views/View.h"

namespace ui {

class PageCard;
class PresentationController;
class ViewController;

// In a compact window sheets and popovers cover all of it: their pages need a button that closes them.
enum class ModalPresentationStyle {
    fullScreen,  // the one style that takes the presenter's view away
    pageSheet,
    formSheet,
    popover,
    overFullScreen,
    overCurrentContext,
    custom
};

// What an animator is given: the pages, their views and where they end.
class TransitionContext : public Object {
public:
    virtual View& containerView() const = 0;
    virtual ViewController* fromViewController() const = 0;
    virtual ViewController* toViewController() const = 0;
    virtual View* fromView() const = 0;  // none when it stays where it is
    virtual View* toView() const = 0;
    virtual Rect finalFrame(const ViewController& controller) const = 0;
    virtual void completeTransition(bool finished) = 0;  // false takes the change back; a second call is ignored
};

class AnimatedTransitioning {
public:
    virtual ~AnimatedTransitioning() = default;

    virtual double transitionDuration(TransitionContext* context) = 0;
    virtual void animateTransition(Ref<TransitionContext> context) = 0;
};

class InteractiveTransitioning {
public:
    virtual ~InteractiveTransitioning() = default;

    virtual void startInteractiveTransition(Ref<TransitionContext> context) = 0;
};

// Asked for pages of style `custom`.
class TransitioningDelegate {
public:
    virtual ~TransitioningDelegate() = default;

    virtual Ref<PresentationController> presentationControllerFor(ViewController& /*presented*/,
                                                                  ViewController& /*presenting*/,
                                                                  ViewController& /*source*/) {
        return {};
    }
    virtual Ref<AnimatedTransitioning> animationControllerForPresented(ViewController& /*presented*/,
                                                                       ViewController& /*presenting*/,
                                                                       ViewController& /*source*/) {
        return {};
    }
    virtual Ref<AnimatedTransitioning> animationControllerForDismissed(ViewController&) { return {}; }
    virtual Ref<InteractiveTransitioning> interactionControllerForPresentation(AnimatedTransitioning&) { return {}; }
    virtual Ref<InteractiveTransitioning> interactionControllerForDismissal(AnimatedTransitioning&) { return {}; }
};

// Decides how a presented page stands over the one that presents it.
class PresentationController : public Object {
public:
    PresentationController(ViewController& presented, Weak<ViewController> presenting);

    Ref<ViewController> presentedViewController() const { return presented_.lock(); }
    Ref<ViewController> presentingViewController() const { return presenting_.lock(); }
    View* containerView() const { return containerView_.lock().get(); }  // covers the window; none before and after
    TraitCollection traitCollection() const;                             // the window's
    bool containerIgnoresDirectTouches() const { return containerIgnoresDirectTouches_; }
    void setContainerIgnoresDirectTouches(bool ignores) { containerIgnoresDirectTouches_ = ignores; }

    virtual ModalPresentationStyle presentationStyle() const;
    virtual ModalPresentationStyle adaptivePresentationStyle() const;  // in a compact window
    virtual bool isFullScreen() const;  // the page then decides about status bar and orientation
    virtual bool removesPresentersView() const;
    virtual View* presentedView() const;
    virtual Rect frameOfPresentedViewInContainerView() const;

    virtual void containerViewWillLayoutSubviews() {}
    virtual void presentationTransitionWillBegin() {}
    virtual void presentationTransitionDidEnd(bool /*completed*/) {}
    virtual void dismissalTransitionWillBegin() {}
    virtual void dismissalTransitionDidEnd(bool /*completed*/) {}
    virtual void willTransition(const TraitCollection&, TransitionCoordinator&) {}

protected:
    ModalPresentationStyle presentStyle() const;  // of the two, the one for the window as it is

    // Without an animator the page moves between its place and this one aside. The base puts it below the window.
    virtual void standAside(bool aside);

private:
    friend class PresentationRun;

    Weak<ViewController> presented_, presenting_;
    Weak<View> containerView_;
    bool containerIgnoresDirectTouches_ = false;
};

// Raises the page on a card, over a shade that keeps the touches beside it.
class ShadedPresentationController : public PresentationController {
public:
    ShadedPresentationController(ViewController& presented, Weak<ViewController> presenting);

    View* presentedView() const override;
    void containerViewWillLayoutSubviews() override;
    void presentationTransitionWillBegin() override;

protected:
    static constexpr Color darkShade = Color::white(0, 0.3), lightShade = Color::white(0, 0.1);

    PageCard& card() const { return *card_; }
    View& shade() const { return *shade_; }
    void standAside(bool aside) override;
    virtual void tappedBeside() {}

private:
    Ref<PageCard> card_;
    Ref<View> shade_;
};

}  // namespace ui
