#pragma once

#include <optional>

#include "platform/controllers/ViewController.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/Kit.h"

namespace quellan {

enum class FullScreenTransitionDirection { toInline, toFullScreen };

// What the steps of a transition work with.
struct FullScreenTransitionContext {
    Ref<ui::View> transitioningView;
    Ref<ui::View> originalTransitioningSuperview;  // none when its page has let go of it
    Ref<ui::ViewController> presentedViewController;
    Ref<ui::TransitionContext> transitionContext;  // none when nothing moves
};

// How far a view flies on when a finger lets go of it, and for how long.
struct Throw {
    explicit Throw(ui::Point velocity);

    ui::Point offset;
    double duration = 0;
};

// Takes a view out of its place on a page into a page of its own, and back. A drag on that page throws the view back.
// Subclasses say how things move and where they end; the end is reached whichever way the page comes and goes. A
// manager serves one presentation, and lives as long as that does.
class FullScreenTransitionManager : public ui::Object,
                                    public virtual ui::TransitioningDelegate,
                                    public virtual ui::AnimatedTransitioning,
                                    public virtual ui::InteractiveTransitioning {
public:
    using Context = FullScreenTransitionContext;
    using Direction = FullScreenTransitionDirection;

    static constexpr double animationDuration = 0.5;
    static constexpr double interactiveDismissDistance = 150;  // dragged so far, the view goes back

    explicit FullScreenTransitionManager(ui::View& transitioningView);  // in its place on the page

    Ref<ui::PresentationController> presentationControllerFor(ui::ViewController& presented,
                                                              ui::ViewController& presenting,
                                                              ui::ViewController& source) override;
    Ref<ui::AnimatedTransitioning> animationControllerForPresented(ui::ViewController& presented,
                                                                   ui::ViewController& presenting,
                                                                   ui::ViewController& source) override;
    Ref<ui::AnimatedTransitioning> animationControllerForDismissed(ui::ViewController& page) override;
    Ref<ui::InteractiveTransitioning> interactionControllerForPresentation(ui::AnimatedTransitioning&) override;
    Ref<ui::InteractiveTransitioning> interactionControllerForDismissal(ui::AnimatedTransitioning&) override;
    double transitionDuration(ui::TransitionContext*) override { return animationDuration; }
    void animateTransition(Ref<ui::TransitionContext>) override {}  // every transition starts with the next one
    void startInteractiveTransition(Ref<ui::TransitionContext> context) override;

protected:
    Direction transitionDirection() const { return transitionDirection_; }

    // By itself. These end by completing the transition.
    virtual void animateTransitionToFullScreen(const Context& context) = 0;
    virtual void animateTransitionToInline(const Context& context) = 0;

    // Back under a finger, which has already moved the view's centre. The last two complete the transition.
    virtual void beginInteractiveTransition(const Context& context) = 0;
    virtual void updateInteractiveTransition(double fractionComplete, const Context& context) = 0;
    virtual void finishInteractiveTransition(const Context& context) = 0;
    virtual void cancelInteractiveTransition(const Context& context) = 0;

    // Where everything is at rest.
    virtual void settleInFullScreen(const Context& context) = 0;
    virtual void settleInline(const Context& context) = 0;

private:
    class Presentation;
    using Step = void (FullScreenTransitionManager::*)(const Context&);

    std::optional<Context> makeTransitionContext() const;  // none when the view has gone
    void take(Step step);
    void rest(Direction end);

    void handlePan();
    void beginDrag();
    void drag();
    void endDrag();
    ui::Point way() const;  // of the finger since the drag began
    double fractionComplete() const;
    ui::Point draggedCenter() const;

    const Weak<ui::View> transitioningView_, originalTransitioningSuperview_;
    Weak<ui::ViewController> presentedViewController_;
    const Ref<ui::PanGestureRecognizer> panGestureRecognizer_ = make<ui::PanGestureRecognizer>();
    Direction transitionDirection_ = Direction::toFullScreen;
    Ref<ui::TransitionContext> activeTransitionContext_;  // none at rest
    ui::Point gestureStartingPoint_;
    bool isInteractive_ = false;  // a finger moves the view, or has just let go of it
};

}  // namespace quellan
