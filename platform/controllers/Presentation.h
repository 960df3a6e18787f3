#pragma once

#include <functional>

#include "platform/controllers/TransitionCoordinator.h"
#include "platform/views/View.h"

namespace ui {

class PageCard;
class PresentationController;
class ViewController;

// In a compact window, sheets and popovers become fullScreen, so their pages need a button that closes them.
enum class ModalPresentationStyle {
    fullScreen,  // removes the presenter's view, unlike all other styles
    pageSheet,
    formSheet,
    popover,
    overFullScreen,
    overCurrentContext,
    custom
};

// Passed to animators: the pages of a presentation or dismissal, their views and final frames.
class TransitionContext : public Object {
public:
    virtual View& containerView() const = 0;
    virtual ViewController* fromViewController() const = 0;
    virtual ViewController* toViewController() const = 0;
    virtual View* fromView() const = 0;  // null if the view stays in place
    virtual View* toView() const = 0;    // null if the view stays in place
    virtual Rect finalFrame(const ViewController& controller) const = 0;
    virtual void completeTransition(bool finished) = 0;  // must be called; false reverts; no-op the second time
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

// Provides the presentation controller and animations for the style `custom`. Return null for the built-in ones.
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

// Determines the frame and surroundings of a presented page. Subclasses can add views to containerView().
class PresentationController : public Object {
public:
    PresentationController(ViewController& presented, Weak<ViewController> presenting);

    Ref<ViewController> presentedViewController() const { return presented_.lock(); }
    Ref<ViewController> presentingViewController() const { return presenting_.lock(); }
    View* containerView() const { return containerView_.lock().get(); }  // covers the window; null unless presented
    TraitCollection traitCollection() const;                             // the traits of the window
    bool containerIgnoresDirectTouches() const { return containerIgnoresDirectTouches_; }
    void setContainerIgnoresDirectTouches(bool ignores) { containerIgnoresDirectTouches_ = ignores; }

    virtual ModalPresentationStyle presentationStyle() const;
    virtual ModalPresentationStyle adaptivePresentationStyle() const;  // the style in a compact window
    virtual bool isFullScreen() const;  // whether the page determines status bar and orientation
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
    ModalPresentationStyle currentStyle() const;  // the style for the window's current width

    // True applies the state in which the built-in animation starts when presenting and ends when dismissing: by
    // default, the page is below the window. False applies the normal state.
    virtual void setAway(bool aside);

private:
    friend class PresentationRun;

    Weak<ViewController> presented_, presenting_;
    Weak<View> containerView_;
    bool containerIgnoresDirectTouches_ = false;
};

// Shows the page on a card, above a view that dims the window and takes all touches outside the card.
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
    void setAway(bool aside) override;
    virtual void didTapOutside() {}

private:
    Ref<PageCard> card_;
    Ref<View> shade_;
};

}  // namespace ui
