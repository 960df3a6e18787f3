#pragma once

#include <functional>

#include "platform/controllers/TransitionCoordinator.h"
#include "platform/views/View.h"

namespace ui {

class BarButtonItem;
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

enum class PopoverArrow : unsigned { up = 1, down = 2, left = 4, right = 8, any = 15 };

constexpr PopoverArrow operator|(PopoverArrow a, PopoverArrow b) { return PopoverArrow(unsigned(a) | unsigned(b)); }
constexpr bool contains(PopoverArrow arrows, PopoverArrow arrow) { return unsigned(arrows) & unsigned(arrow); }

// A card that points at what it belongs to. Without an anchor it stands in the middle.
class PopoverPresentationController : public ShadedPresentationController {
public:
    explicit PopoverPresentationController(ViewController& presented);

    Ref<BarButtonItem> barButtonItem() const { return barButtonItem_; }
    void setBarButtonItem(Ref<BarButtonItem> item) { barButtonItem_ = std::move(item); }
    Ref<View> sourceView() const { return sourceView_.lock(); }
    void setSourceView(Weak<View> view) { sourceView_ = std::move(view); }
    Rect sourceRect() const { return sourceRect_; }  // in the source view; null is all of it
    void setSourceRect(const Rect& rect) { sourceRect_ = rect; }
    PopoverArrow permittedArrowDirections() const { return permittedArrowDirections_; }
    void setPermittedArrowDirections(PopoverArrow directions) { permittedArrowDirections_ = directions; }

    ModalPresentationStyle presentationStyle() const override { return ModalPresentationStyle::popover; }
    Rect frameOfPresentedViewInContainerView() const override;
    void containerViewWillLayoutSubviews() override;

protected:
    void standAside(bool aside) override;
    void tappedBeside() override;

private:
    struct Place {
        Rect frame;
        std::optional<PopoverArrow> arrow;
        Point tip;  // of the arrow, in the card
    };

    std::optional<Rect> anchor() const;  // in the container
    Place place() const;

    Ref<BarButtonItem> barButtonItem_;
    Weak<View> sourceView_;
    Rect sourceRect_ = Rect::null();
    PopoverArrow permittedArrowDirections_ = PopoverArrow::any;
};

}  // namespace ui
