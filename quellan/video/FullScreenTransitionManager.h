#pragma once

#include <optional>

#include "platform/controllers/ViewController.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/Kit.h"

namespace quellan {

enum class FullScreenTransitionDirection { toInline, toFullScreen };

// The objects that take part in a presentation or dismissal.
struct FullScreenTransitionContext {
    Ref<ui::View> transitioningView;
    Ref<ui::View> originalTransitioningSuperview;  // null if it was released
    Ref<ui::ViewController> presentedViewController;
    Ref<ui::TransitionContext> transitionContext;  // null if no transition is running
};

// The movement of a view after the user has released it during a drag.
struct Fling {
    explicit Fling(ui::Point velocity);

    ui::Point offset;
    double duration = 0;
};

// Moves a view from its container to a full-screen page, and back when that page is dismissed, also by a drag.
// Subclasses implement the animations, and the final layout, which is also applied without an animation. Use a new
// manager for each presentation, and retain it until the dismissal.
class FullScreenTransitionManager : public ui::Object,
                                    public virtual ui::TransitioningDelegate,
                                    public virtual ui::AnimatedTransitioning,
                                    public virtual ui::InteractiveTransitioning {
public:
    using Context = FullScreenTransitionContext;
    using Direction = FullScreenTransitionDirection;

    static constexpr double animationDuration = 0.5;
    static constexpr double interactiveDismissDistance = 150;  // dragging the view this far dismisses the page

    explicit FullScreenTransitionManager(ui::View& transitioningView);  // call while the view is in its container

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
    // Never called, since startInteractiveTransition() runs every transition.
    void animateTransition(Ref<ui::TransitionContext>) override {}
    void startInteractiveTransition(Ref<ui::TransitionContext> context) override;

protected:
    Direction transitionDirection() const { return transitionDirection_; }

    // Transitions without a drag. Both functions must complete the transition.
    virtual void animateTransitionToFullScreen(const Context& context) = 0;
    virtual void animateTransitionToInline(const Context& context) = 0;

    // Dismissal by a drag. The base class moves the view's center. The last two functions must complete the transition.
    virtual void beginInteractiveTransition(const Context& context) = 0;
    virtual void updateInteractiveTransition(double fractionComplete, const Context& context) = 0;
    virtual void finishInteractiveTransition(const Context& context) = 0;
    virtual void cancelInteractiveTransition(const Context& context) = 0;

    // Apply the final layout.
    virtual void settleInFullScreen(const Context& context) = 0;
    virtual void settleInline(const Context& context) = 0;

private:
    class Presentation;
    using Step = void (FullScreenTransitionManager::*)(const Context&);

    std::optional<Context> makeTransitionContext() const;  // nullopt if the view was released
    void perform(Step step);
    void settle(Direction end);

    void handlePan();
    void beginDrag();
    void drag();
    void endDrag();
    ui::Point dragTranslation() const;  // distance since the start of the drag
    double fractionComplete() const;
    ui::Point draggedCenter() const;

    const Weak<ui::View> transitioningView_, originalTransitioningSuperview_;
    Weak<ui::ViewController> presentedViewController_;
    const Ref<ui::PanGestureRecognizer> panGestureRecognizer_ = make<ui::PanGestureRecognizer>();
    Direction transitionDirection_ = Direction::toFullScreen;
    Ref<ui::TransitionContext> activeTransitionContext_;  // null if no transition is running
    ui::Point gestureStartingPoint_;
    bool isInteractive_ = false;  // during a drag, and until its last animation has ended
};

}  // namespace quellan
