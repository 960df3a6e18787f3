#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

// One presentation, from the call of present() to the end of the dismissal. Retained by the presenter; while queued, by
// lowestBelow(). Calls during a running transition are queued until its end.
class PresentationRun : public Object {
public:
    using Completion = std::function<void()>;

    PresentationRun(ViewController& source, Ref<ViewController> page, bool animated, Completion completion);
    ~PresentationRun() override;

    ViewController* page() const { return page_.get(); }
    PresentationController* controller() const { return controller_.get(); }  // null while queued
    bool isBeingDismissed() const { return stage_ == Stage::dismissing; }
    bool hidesPresenter() const { return placeholder_ != nullptr; }

    static void present(ViewController& source, Ref<ViewController> page, bool animated, Completion completion);
    void dismiss(bool animated, Completion completion);                  // also dismisses all pages presented above
    static Ref<PresentationRun> startedBy(const ViewController& page);   // by the page or its outermost container
    static Ref<PresentationRun> containing(const ViewController& page);  // presents the page or its outermost container

    static Ref<ViewController> uppermostFullScreenPage(ViewController& lowest);  // `lowest` if there is none

    // Notifications from pages and windows.
    static void pageDidAppear(ViewController& page) { performQueuedLater(page); }
    static void dismissAllAbove(ViewController& page);  // without animation, since `page` is removed for good
    static void windowWillChange(const Window& window, Size size, const TraitCollection& traits,
                                 TransitionCoordinator& coordinator);
    static void windowDidChange(const Window& window);
    void preferredSizeDidChange();

private:
    class Container;
    class Transition;
    enum class Stage { waiting, presenting, presented, dismissing, over };

    // The chain of presented pages, and queued calls.
    static ViewController& outermost(const ViewController& page);    // the topmost parent, or the page itself
    static ViewController& lowestBelow(const ViewController& page);  // the first page in the chain of presenters
    static std::vector<Ref<PresentationRun>> allAbove(const ViewController& page);
    static bool isReady(const ViewController& presenter);
    static void performQueuedLater(ViewController& page);
    static void performQueued(ViewController& page);
    bool isAtRest() const;  // whether neither this page nor one above it is in a transition
    void completeAsPresented();

    // Transitions.
    void begin(ViewController& presenter);
    void makeControllers(ViewController& presenter);
    void dismissWithAllAbove(bool animated);
    void beginDismissal(bool animated);
    void animateTransition();
    void animateByDefault();
    void endWhenAbandoned(double startTime);
    void complete(bool finished);
    void endPresentation(bool finished);
    void endDismissal(bool finished);
    void didEnd(std::vector<Completion> completions);
    void remove();

    // Places and sizes.
    static std::vector<Ref<PresentationRun>> allIn(const Window& window);
    Ref<View> makeContainer(const Window& window);
    bool isCustom() const { return page_->modalPresentationStyle() == ModalPresentationStyle::custom; }
    void placePage();
    void layOutContainer();
    void adaptPage();
    TraitCollection traitsOfPage() const;
    bool isOnScreen() const;
    void adaptPresenter();
    void removePresenter();
    void restorePresenter();
    void removePlaceholder();

    Stage stage_ = Stage::waiting;
    Weak<ViewController> source_, presenter_;
    Ref<ViewController> page_;
    bool animated_;
    Completion completion_;
    std::optional<bool> dismissal_;  // a queued dismissal: whether it is animated
    std::vector<Completion> dismissalCompletions_;

    Ref<PresentationController> controller_;
    Ref<View> container_;    // covers the window
    Ref<View> placeholder_;  // replaces the presenter's view below a full-screen page, else null
    TransitionCoordinator* windowChange_ = nullptr;

    // During a transition.
    Ref<AppearanceChange> change_;
    bool movesPresenter_ = false;
    bool isPresenterDismissed_ = false;  // the presenter is dismissed, too: its view must not be restored
    Ref<AnimatedTransitioning> animator_;
    Ref<InteractiveTransitioning> interaction_;
    Ref<TransitionContext> transition_;  // null without animation
    bool awaitsPagesAbove_ = false;      // the page is dismissed, but not yet all pages above
};

}  // namespace ui
