#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

// One presentation, from the call that asks for it to the end of the dismissal. The presenter keeps it. Calls that come
// while pages are on their way wait until those have come to rest.
class PresentationRun : public Object {
public:
    using Completion = std::function<void()>;

    PresentationRun(ViewController& source, Ref<ViewController> page, bool animated, Completion completion);
    ~PresentationRun() override;

    ViewController* page() const { return page_.get(); }
    PresentationController* controller() const { return controller_.get(); }  // none while it waits for its turn
    bool isLeaving() const { return stage_ == Stage::leaving; }
    bool hidesPresenter() const { return standIn_ != nullptr; }

    static void present(ViewController& source, Ref<ViewController> page, bool animated, Completion completion);
    void dismiss(bool animated, Completion completion);                  // with everything above it
    static Ref<PresentationRun> startedBy(const ViewController& page);   // or by a container around it
    static Ref<PresentationRun> containing(const ViewController& page);  // as the presented page or deep inside it

    static Ref<ViewController> uppermostFullScreenPage(ViewController& lowest);  // itself if there is none

    // The world around them changes.
    static void pageDidAppear(ViewController& page) { goOnLater(page); }
    static void endAllAbove(ViewController& page);  // at once: it leaves for good
    static void windowWillChange(const Window& window, Size size, const TraitCollection& traits,
                                 TransitionCoordinator& coordinator);
    static void windowDidChange(const Window& window);
    void preferredSizeDidChange();

private:
    class Container;
    class Transition;
    enum class Stage { waiting, arriving, shown, leaving, over };

    // Waiting.
    static ViewController& outermost(const ViewController& page);    // of the containers around it
    static ViewController& lowestBelow(const ViewController& page);  // of the pages that present each other
    static std::vector<Ref<PresentationRun>> allAbove(const ViewController& page);
    static bool isReady(const ViewController& presenter);
    static void goOnLater(ViewController& page);
    static void goOn(ViewController& page);
    bool isAtRest() const;  // with everything above it
    void stay();

    // Coming and going.
    void begin(ViewController& presenter);
    void makeControllers(ViewController& presenter);
    void leaveWithAllAbove(bool animated);
    void beginToLeave(bool animated);
    void move();
    void moveByItself();
    void endWhenForgotten(double startTime);
    void complete(bool finished);
    void endArrival(bool finished);
    void endDeparture(bool finished);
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
    void takePresenterAway();
    void bringPresenterBack();
    void dropStandIn();

    Stage stage_ = Stage::waiting;
    Weak<ViewController> source_, presenter_;
    Ref<ViewController> page_;
    bool animated_;
    Completion completion_;
    std::optional<bool> dismissal_;  // asked for too early: animated or not
    std::vector<Completion> dismissalCompletions_;

    Ref<PresentationController> controller_;
    Ref<View> container_;  // covers the window
    Ref<View> standIn_;    // keeps the place of the presenter's view while that is away
    TransitionCoordinator* windowChange_ = nullptr;

    // While the page comes or goes.
    Ref<AppearanceChange> change_;
    bool movesPresenter_ = false;
    bool presenterLeaves_ = false;  // as well, and is not to come back
    Ref<AnimatedTransitioning> animator_;
    Ref<InteractiveTransitioning> interaction_;
    Ref<TransitionContext> transition_;  // none without animation
    bool hasLeft_ = false;               // and waits for those above it
};

}  // namespace ui
