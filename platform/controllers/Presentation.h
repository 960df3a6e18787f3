#pragma once

#include <functional>

#include "platform/controllers/TransitionCoordinator.h"
#include "platform/views/View.h"

namespace ui {

class BarButtonItem;
class PresentationController;
class ViewController;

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
    PresentationController(ViewController& presented, ViewController& presenting);

    Ref<ViewController> presentedViewController() const { return presented_.lock(); }
    Ref<ViewController> presentingViewController() const { return presenting_.lock(); }
    View* containerView() const { return containerView_; }
    TraitCollection traitCollection() const;  // the window's
    bool containerIgnoresDirectTouches() const { return containerIgnoresDirectTouches_; }
    void setContainerIgnoresDirectTouches(bool ignores) { containerIgnoresDirectTouches_ = ignores; }

    virtual ModalPresentationStyle presentationStyle() const;
    virtual ModalPresentationStyle adaptivePresentationStyle() const;  // in a compact window
    virtual bool isFullScreen() const;
    virtual bool removesPresentersView() const;
    virtual View* presentedView() const;
    virtual Rect frameOfPresentedViewInContainerView() const;

    virtual void containerViewWillLayoutSubviews() {}
    virtual void presentationTransitionWillBegin() {}
    virtual void presentationTransitionDidEnd(bool /*completed*/) {}
    virtual void dismissalTransitionWillBegin() {}
    virtual void dismissalTransitionDidEnd(bool /*completed*/) {}
    virtual void willTransition(const TraitCollection&, TransitionCoordinator&) {}

private:
    friend class PresentationRun;

    Weak<ViewController> presented_, presenting_;
    View* containerView_ = nullptr;
    bool containerIgnoresDirectTouches_ = false;
};

enum class PopoverArrow : unsigned { up = 1, down = 2, left = 4, right = 8, any = 15 };

// A bubble that points at what it belongs to. Without an anchor it stands in the middle.
class PopoverPresentationController : public PresentationController {
public:
    using PresentationController::PresentationController;

    Ref<BarButtonItem> barButtonItem() const { return barButtonItem_; }
    void setBarButtonItem(Ref<BarButtonItem> item) { barButtonItem_ = std::move(item); }
    Ref<View> sourceView() const { return sourceView_.lock(); }
    void setSourceView(Weak<View> view) { sourceView_ = std::move(view); }
    Rect sourceRect() const { return sourceRect_; }  // in the source view
    void setSourceRect(const Rect& rect) { sourceRect_ = rect; }
    PopoverArrow permittedArrowDirections() const { return permittedArrowDirections_; }
    void setPermittedArrowDirections(PopoverArrow directions) { permittedArrowDirections_ = directions; }

    ModalPresentationStyle presentationStyle() const override { return ModalPresentationStyle::popover; }
    View* presentedView() const override;
    Rect frameOfPresentedViewInContainerView() const override;

private:
    Ref<BarButtonItem> barButtonItem_;
    Weak<View> sourceView_;
    Rect sourceRect_;
    PopoverArrow permittedArrowDirections_ = PopoverArrow::any;
    Ref<View> bubble_;
};

}  // namespace ui
