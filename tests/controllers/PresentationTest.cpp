/*
 * Checks how pages are presented over and dismissed from one another, by comparing the callbacks,
 * completions and geometry they produce with exact expectations. Recorded pages, a custom delegate
 * and completion handlers append to one shared record, so the order across them is tested too. A
 * test starts a change, reads the record with told(), which also empties it, then advances the
 * main queue and reads what came later. Built-in animations end by running the queue, while those
 * of the custom delegate stay open until the test completes their context. The second fixture
 * repeats the setup on a tablet-sized screen, where sheets and popovers leave the presenter
 * visible.
 */
#include "platform/controllers/NavigationController.h"
#include "platform/controls/Button.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

namespace {

// Time allowed for one animated transition. Tests that start several queued transitions multiply
// it, for example by 3 for two presentations and a dismissal.
constexpr double longEnough = 1;

class RecordedPresentation : public PresentationController {
public:
    // The record is kept by reference and must outlive this controller. The tests pass the
    // fixture's record, so these notes are interleaved with those of the pages.
    RecordedPresentation(ViewController& presented, ViewController& presenting, Record& record)
        : PresentationController(presented, presenting), record_(record) {}

    void presentationTransitionWillBegin() override {
        note("presentation begins");
        // The coordinator is fetched from the presenting page, so that page must already take part
        // in the transition when this hook runs. Without one, just the beginning is noted.
        // Otherwise the first closure runs after the animator has started, and the second reports
        // the outcome before presentationTransitionDidEnd.
        TransitionCoordinator* coordinator = presentingViewController()->transitionCoordinator();
        if (!coordinator) return;
        coordinator->animateAlongside([this] { note("alongside"); },
                                      [this](bool cancelled) { note(cancelled ? "cancelled" : "completed"); });
    }
    void presentationTransitionDidEnd(bool completed) override {
        note(completed ? "presentation ended" : "presentation taken back");
    }
    void dismissalTransitionWillBegin() override { note("dismissal begins"); }
    void dismissalTransitionDidEnd(bool completed) override {
        note(completed ? "dismissal ended" : "dismissal taken back");
    }

private:
    void note(const std::string& what) { record_.push_back(what); }

    Record& record_;
};

// Delegate, animator and, if isInteractive, interaction controller. Tests complete the transition by `context`.
class Stage : public Object,
              public virtual TransitioningDelegate,
              public virtual AnimatedTransitioning,
              public virtual InteractiveTransitioning {
public:
    explicit Stage(Record& record) : record_(record) {}

    Ref<PresentationController> presentationControllerFor(ViewController& presented, ViewController& presenting,
                                                          ViewController&) override {
        record_.push_back("asked for controller");
        // A new controller is made per request, but it writes to the same record as this delegate.
        return make<RecordedPresentation>(presented, presenting, record_);
    }
    Ref<AnimatedTransitioning> animationControllerForPresented(ViewController&, ViewController&,
                                                               ViewController& source) override {
        record_.push_back("asked for animator");
        // The parameter hides the member, hence this->. The source is kept because it can differ
        // from the page the context names as the origin: a child that calls present is the source,
        // while its parent is the origin.
        this->source = source;
        // The same object serves as delegate and animator, so a test can reach the running
        // transition through the one Stage it created.
        return this;
    }
    Ref<AnimatedTransitioning> animationControllerForDismissed(ViewController&) override {
        record_.push_back("asked for animator");
        return this;
    }
    // The empty reference makes presentations run through animateTransition even when
    // isInteractive is set. The flag therefore affects dismissals alone.
    Ref<InteractiveTransitioning> interactionControllerForPresentation(AnimatedTransitioning&) override { return {}; }
    Ref<InteractiveTransitioning> interactionControllerForDismissal(AnimatedTransitioning&) override {
        return isInteractive ? this : nullptr;
    }

    // The context is ignored, so tests may ask for the duration with a null pointer.
    double transitionDuration(TransitionContext*) override { return 0.5; }
    void animateTransition(Ref<TransitionContext> context) override { start("animate", context); }
    void startInteractiveTransition(Ref<TransitionContext> context) override { start("interact", context); }

    // Set by start() and replaced by the next transition. It is null until the first transition
    // starts, and it still refers to the last one after that has completed.
    Ref<TransitionContext> context;
    Ref<ViewController> source;
    bool isInteractive = false;

private:
    // Does the work of an animator at once, but leaves the transition open: nothing here calls
    // completeTransition. Keeping the context lets the test decide when it ends and whether it
    // succeeded.
    void start(const std::string& how, Ref<TransitionContext> context) {
        record_.push_back(how);
        this->context = context;
        // toView() may be null, in which case no view needs to be placed. A view that is given
        // gets its final frame before it joins the container, so there is no intermediate
        // position.
        if (View* view = context->toView()) {
            view->setFrame(context->finalFrame(*context->toViewController()));
            context->containerView().addSubview(view);
        }
    }

    Record& record_;
};

}  // namespace

// Base fixture with a root page in the window and two spare pages. The pages are members with
// initializers, so they exist before the constructor body installs the root.
class PresentationTest : public PageTest {
protected:
    PresentationTest() {
        window->setRootViewController(root);
        // Discards the callbacks caused by installing the root page, so that the tests see just
        // their own.
        told();
    }

    // Makes a completion handler that adds a line to the record, which shows when the handler ran
    // relative to page callbacks. The text is copied, but the fixture is captured by pointer, so
    // the handler must not run after the test.
    std::function<void()> noting(std::string what) {
        return [this, what] { record.push_back(what); };
    }

    const Ref<RecordedPage> root = page("root");
    const Ref<RecordedPage> first = page("first");
    const Ref<RecordedPage> second = page("second");
};

TEST_F(PresentationTest, AFullScreenPageReplacesItsPresenter) {
    root->present(first, true, noting("done"));
    // These callbacks arrive before present() returns. The matching "did" callbacks and the
    // completion wait for the end of the animation.
    EXPECT_EQ(told(),
              (Record{"root will-disappear", "first load", "first first traits", "first will-appear animated"}));
    EXPECT_EQ(root->presentedViewController(), first.get());
    EXPECT_EQ(first->presentingViewController(), root.get());
    EXPECT_TRUE(first->transitionCoordinator());
    EXPECT_TRUE(root->transitionCoordinator());
    // The presenter's view has to stay in the window while the animation runs. It is removed only
    // at the end, as checked below.
    EXPECT_TRUE(root->view().window());

    MainQueue::runFor(longEnough);
    EXPECT_EQ(told(), (Record{"root did-disappear", "first did-appear", "done"}));
    EXPECT_FALSE(root->view().window());
    EXPECT_FALSE(first->transitionCoordinator());
    EXPECT_EQ(first->view().frame(), window->bounds());

    first->dismiss(true, noting("gone"));
    EXPECT_EQ(told(), (Record{"first will-disappear", "root will-appear animated"}));
    // The two pages remain linked during the dismissal and are separated when it ends, so a page
    // that is on its way out still counts as presented.
    EXPECT_EQ(root->presentedViewController(), first.get());
    MainQueue::runFor(longEnough);
    EXPECT_EQ(told(), (Record{"first did-disappear", "root did-appear", "gone"}));
    EXPECT_EQ(root->presentedViewController(), nullptr);
    EXPECT_EQ(first->presentingViewController(), nullptr);
    // A single subview is left, so the transition leaves no container behind in the window.
    EXPECT_EQ(window->subviews().size(), 1);
}

TEST_F(PresentationTest, UnanimatedChangesAreCompleteOnReturn) {
    // With this style the root stays visible below and gets no disappearance callbacks. The second
    // page uses the default style and does make the first one disappear.
    first->setModalPresentationStyle(ModalPresentationStyle::overFullScreen);
    root->present(first, false, noting("done"));
    first->present(second, false);
    EXPECT_EQ(told(), (Record{"first load", "first first traits", "first will-appear", "first did-appear",
                              "first will-disappear", "second load", "second first traits", "second will-appear",
                              "first did-disappear", "second did-appear"}));
    // Even without animation the completion handler does not run inside present(). It is delivered
    // by the main queue, after the appearance callbacks.
    settle();
    EXPECT_EQ(told(), Record{"done"});

    root->dismiss(false, noting("gone"));
    // Both pages go, but only the second was visible. The first had already disappeared under it,
    // and the root never did, so neither is notified.
    EXPECT_EQ(told(), (Record{"second will-disappear", "second did-disappear"}));
    EXPECT_EQ(root->presentedViewController(), nullptr);
    EXPECT_EQ(second->presentingViewController(), nullptr);
    settle();
    EXPECT_EQ(told(), Record{"gone"});
}

TEST_F(PresentationTest, TheDelegatePresentsACustomPage) {
    auto stage = make<Stage>(record);
    auto child = page("child");
    root->addChild(child);
    first->setModalPresentationStyle(ModalPresentationStyle::custom);
    first->setTransitioningDelegate(stage);
    // The child asks for the presentation, but its parent, the root, is the page the transition
    // starts from. The source given to the delegate is still the child.
    child->present(first, true, noting("done"));
    EXPECT_EQ(told(), (Record{"asked for controller", "asked for animator", "first load", "first first traits",
                              "first will-appear animated", "presentation begins", "animate", "alongside"}));
    EXPECT_EQ(stage->source, child.get());
    EXPECT_EQ(stage->context->fromViewController(), root.get());
    // A custom presentation keeps the presenter's view where it is, so the animator gets no view
    // to move away.
    EXPECT_EQ(stage->context->fromView(), nullptr);
    EXPECT_EQ(stage->context->toView(), &first->view());

    stage->context->completeTransition(true);
    // Only the first completion counts. The second call, with the opposite result, must add
    // nothing to the record.
    stage->context->completeTransition(false);
    EXPECT_EQ(told(), (Record{"completed", "presentation ended", "first did-appear"}));
    settle();
    EXPECT_EQ(told(), Record{"done"});
    EXPECT_EQ(child->presentedViewController(), first.get());

    // A dismissal that is cancelled, then one that is completed.
    stage->isInteractive = true;
    first->dismiss(true, noting("tried"));
    EXPECT_EQ(told(), (Record{"asked for animator", "first will-disappear", "dismissal begins", "interact"}));
    // The cancelled dismissal has to put this view back, which is why it is expected in the window
    // again below.
    first->view().removeFromSuperview();  // animators may remove the view
    stage->context->completeTransition(false);
    settle();
    EXPECT_EQ(told(), (Record{"first will-appear animated", "dismissal taken back", "first did-appear", "tried"}));
    EXPECT_TRUE(first->view().window());

    // Dismissing through the root works although the child made the presentation. The flag is
    // still set, so this dismissal is interactive as well and waits for completeTransition.
    root->dismiss(true, noting("gone"));
    told();
    stage->context->completeTransition(true);
    settle();
    EXPECT_EQ(told(), (Record{"dismissal ended", "first did-disappear", "gone"}));
    EXPECT_FALSE(first->view().window());
    EXPECT_EQ(root->presentedViewController(), nullptr);
}

// The app ignores new touches until the interaction ends.
TEST_F(PresentationTest, AnAbandonedInteractionEndsAutomatically) {
    auto stage = make<Stage>(record);
    stage->isInteractive = true;
    first->setModalPresentationStyle(ModalPresentationStyle::custom);
    first->setTransitioningDelegate(stage);
    root->present(first, true);
    stage->context->completeTransition(true);
    settle();

    // The finger goes down before the dismissal starts and stands for the one steering it. While
    // it is held, the transition may stay open, here for 5 seconds without effect.
    Touch& steering = Window::touchDown({100, 100});
    first->dismiss(true);
    MainQueue::runFor(5);
    EXPECT_EQ(root->presentedViewController(), first.get());
    Window::touchUp(steering, {100, 100});
    // Lifting the finger does not end the transition at once: after the animator's 0.5 seconds it
    // is still open. It must end within the following 5 seconds, without any call to
    // completeTransition.
    MainQueue::runFor(stage->transitionDuration(nullptr));
    EXPECT_EQ(root->presentedViewController(), first.get());
    MainQueue::runFor(5);
    EXPECT_EQ(root->presentedViewController(), nullptr);
    // A new touch reaches the root's view, which shows that input is no longer blocked after the
    // automatic end.
    EXPECT_EQ(Window::touchDown({100, 100}).view(), &root->view());
}

TEST_F(PresentationTest, APresentationCanBeCancelled) {
    auto stage = make<Stage>(record);
    first->setModalPresentationStyle(ModalPresentationStyle::custom);
    first->setTransitioningDelegate(stage);
    root->present(first, true, noting("done"));
    told();
    stage->context->completeTransition(false);
    settle();
    // The page had been told it will appear, so a cancelled presentation tells it that it
    // disappears instead. The completion handler runs in this case too.
    EXPECT_EQ(told(),
              (Record{"cancelled", "first will-disappear", "presentation taken back", "first did-disappear", "done"}));
    EXPECT_EQ(root->presentedViewController(), nullptr);
    EXPECT_EQ(window->subviews().size(), 1);
}

TEST_F(PresentationTest, CallsDuringTransitionsAreQueued) {
    // `second` is presented while `first` is appearing, and dismissed before it appears.
    root->present(first, true);
    first->present(second, true, noting("second there"));
    second->dismissAnimated(true);
    // Allows for three transitions in a row: the first page appears, the second appears, the
    // second disappears. The record shows that each one ends before the next begins.
    MainQueue::runFor(3 * longEnough);
    EXPECT_EQ(first->presentedViewController(), nullptr);
    EXPECT_EQ(told(), (Record{"root will-disappear", "first load", "first first traits", "first will-appear animated",
                              "root did-disappear", "first did-appear", "first will-disappear", "second load",
                              "second first traits", "second will-appear animated", "first did-disappear",
                              "second did-appear", "second there", "second will-disappear",
                              "first will-appear animated", "second did-disappear", "first did-appear"}));

    // A page that is being dismissed presents `second`: `root`, which is then on top, becomes the presenter.
    first->dismiss(true);
    first->present(second, true);
    root->present(first, true);
    // Again three transitions: the dismissal, then two presentations. The last one was requested
    // on the root, but by then the root presents the second page, so the second page becomes the
    // presenter.
    MainQueue::runFor(3 * longEnough);
    EXPECT_EQ(root->presentedViewController(), second.get());
    EXPECT_EQ(second->presentedViewController(), first.get());
}

// All pages above are dismissed at the same time. Covered pages get no callbacks.
TEST_F(PresentationTest, ADismissalIncludesAllPagesAbove) {
    auto third = page("third");
    second->setModalPresentationStyle(ModalPresentationStyle::overFullScreen);
    root->present(first, false);
    first->present(second, false);
    second->present(third, false);
    // dismiss() on a page that presents another removes what is above it and leaves the page
    // itself. dismissAnimated() below removes the page it is called on, together with those above.
    second->dismiss(false);
    EXPECT_EQ(first->presentedViewController(), second.get()) << "only the page above is dismissed";
    second->present(third, false);
    told();
    first->dismissAnimated(true);
    // Neither the repeated call nor the one on the root starts another transition. The handler of
    // the latter runs when the transition already in progress ends.
    first->dismissAnimated(true);
    root->dismiss(true, noting("gone"));
    // The second page is covered by the third and hears nothing. The first page stayed visible
    // under the second, whose style does not hide it, so it is notified.
    EXPECT_EQ(told(), (Record{"third will-disappear", "first will-disappear", "root will-appear animated"}));
    MainQueue::runFor(longEnough);
    EXPECT_EQ(told(), (Record{"third did-disappear", "first did-disappear", "root did-appear", "gone"}));
    EXPECT_EQ(window->subviews().size(), 1);
    EXPECT_EQ(root->view().frame(), window->bounds());
}

TEST_F(PresentationTest, ImpossiblePresentationsChangeNothing) {
    OutputCapture output;
    root->present(first, true);
    root->present(second, true, noting("never"));
    MainQueue::runFor(longEnough);
    root->present(second, true, noting("never"));
    root->present(first, true, noting("never"));
    // One message for each refused call: a second page while the first is appearing, a second page
    // once it is shown, and the page that is already presented.
    EXPECT_EQ(output.logged().size(), 3);
    EXPECT_EQ(root->presentedViewController(), first.get());

    auto lonely = page("lonely");
    told();
    // With nothing to dismiss, the handler still runs, though later from the main queue, so
    // callers can rely on it.
    lonely->dismiss(true, noting("nothing to do"));
    EXPECT_EQ(told(), Record{});
    settle();
    EXPECT_EQ(told(), Record{"nothing to do"});
}

TEST_F(PresentationTest, NewTouchesAreIgnoredDuringATransition) {
    auto button = make<Button>(Rect(0, 0, 100, 100));
    button->addTarget(root, ControlEvent::touchUpInside, [this](Control&) { record.push_back("tapped"); });
    first->view().addSubview(button);
    root->present(first, true);
    told();
    // The button covers this point and is already in the window, so only the running transition
    // keeps the tap from reaching it. The same tap works afterwards.
    tap({50, 50});
    EXPECT_EQ(told(), Record{});
    MainQueue::runFor(longEnough);
    told();
    tap({50, 50});
    EXPECT_EQ(told(), Record{"tapped"});
}

TEST_F(PresentationTest, PagesAreFreed) {
    Weak<ViewController> presented, above;
    {
        // The strong references end with this block. From then on the pages live only as long as
        // the presentations hold them, which the weak references observe.
        auto sheet = make<ViewController>(), popover = make<ViewController>();
        presented = sheet;
        above = popover;
        sheet->setModalPresentationStyle(ModalPresentationStyle::formSheet);
        popover->setModalPresentationStyle(ModalPresentationStyle::popover);
        root->present(sheet, true);
        sheet->present(popover, true);
    }
    MainQueue::runFor(2 * longEnough);
    EXPECT_TRUE(above.lock());
    above.lock()->dismiss(true);
    MainQueue::runFor(longEnough);
    EXPECT_FALSE(above.lock());
    // Replacing the root page must release the sheet it was presenting, although nobody dismissed
    // it.
    window->setRootViewController(second);
    settle();
    EXPECT_FALSE(presented.lock());
    EXPECT_EQ(window->subviews().size(), 1);
}

TEST_F(PresentationTest, PresentationsFollowTheirWindow) {
    // A presentation before the window's page has appeared.
    auto other = make<Window>(WindowLevel::alert);
    auto host = page("host");
    other->setRootViewController(host);
    other->setHidden(false);
    // The host has not appeared yet, so even an unanimated presentation is postponed until the
    // queue has run.
    host->present(first, false, noting("done"));
    EXPECT_EQ(host->presentedViewController(), nullptr);
    settle();
    EXPECT_EQ(host->presentedViewController(), first.get());
    told();

    // Hiding and showing the window does not make the covered page appear.
    other->setHidden(true);
    EXPECT_EQ(told(), (Record{"first will-disappear", "first did-disappear"}));
    other->setHidden(false);
    settle();
    EXPECT_EQ(told(), (Record{"first will-appear", "first did-appear"}));

    // A new root page during a transition.
    first->present(second, true);
    told();
    // Replacing the root ends the running transition on the spot: the second page first finishes
    // appearing, then disappears, and only then is the new page loaded. No queue time passes
    // before the check.
    other->setRootViewController(page("next"));
    EXPECT_EQ(told(),
              (Record{"first did-disappear", "second did-appear", "second will-disappear", "second did-disappear",
                      "next load", "next first traits", "next will-appear", "next did-appear"}));
    EXPECT_EQ(other->subviews().size(), 1);

    other->rootViewController()->present(first, true);
    // Drops the window in the middle of an animated presentation. The rest of the test shows that
    // the other window still presents pages and receives touches.
    other = nullptr;
    MainQueue::runFor(longEnough);
    told();
    tap({100, 100});
    root->present(second, false);
    EXPECT_EQ(root->presentedViewController(), second.get());
    EXPECT_EQ(Window::touchDown({100, 100}).view(), &second->view());
}

// On a tablet, where sheets and popovers don't fill the window.
class SheetTest : public PresentationTest {
protected:
    // The base constructor has already installed the root, so changing the screen and the device
    // affects a live page. Its reactions are settled and discarded here.
    SheetTest() {
        Screen::main().setBounds({0, 0, 1024, 768});
        Device::current().setIdiom(InterfaceIdiom::tablet);
        settle();
        told();
    }

    // Converts from the page's own coordinates, so the result does not depend on which container
    // holds the view.
    Rect frameOnScreen(ViewController& page) { return convertRect(page.view().bounds(), &page.view(), nullptr); }
};

TEST_F(SheetTest, ASheetFillsACompactWindow) {
    struct Case {
        ModalPresentationStyle style;
        Rect frame;
    };
    // Sheets are centred in the 1024 by 768 window. The form sheet, 560 by 640, starts at (1024 -
    // 560) / 2 = 232 and (768 - 640) / 2 = 64.
    for (const Case& each : {Case{ModalPresentationStyle::formSheet, {232, 64, 560, 640}},
                             Case{ModalPresentationStyle::pageSheet, {152, 20, 720, 728}},
                             Case{ModalPresentationStyle::popover, {352, 184, 320, 400}}}) {
        first->setModalPresentationStyle(each.style);
        root->present(first, true);
        MainQueue::runFor(longEnough);
        EXPECT_EQ(frameOnScreen(*first), each.frame);
        // The size class follows the sheet's width rather than the window's: 560 and 320 are
        // compact, 720 is regular, all in the same window.
        EXPECT_EQ(first->traitCollection().horizontalSizeClass,
                  each.frame.width < 600 ? SizeClass::compact : SizeClass::regular);
        EXPECT_TRUE(root->isAppeared());
        told();

        // At a width of 500 each style fills the window. The presenter is then hidden like under a
        // full-screen page, and it must return when the window grows again.
        window->setFrame({0, 0, 500, 768});
        EXPECT_EQ(frameOnScreen(*first), window->bounds());
        EXPECT_EQ(first->traitCollection().horizontalSizeClass, SizeClass::compact);
        EXPECT_FALSE(root->isAppeared());
        EXPECT_FALSE(root->view().window());

        window->setFrame({0, 0, 1024, 768});
        EXPECT_EQ(frameOnScreen(*first), each.frame);
        EXPECT_TRUE(root->isAppeared());
        EXPECT_EQ(root->view().frame(), window->bounds());
        root->dismiss(false);
    }
}

TEST_F(SheetTest, CoveredPagesAreResizedWithoutCallbacks) {
    first->setModalPresentationStyle(ModalPresentationStyle::pageSheet);
    root->present(first, false);
    first->present(second, false);
    told();
    window->setFrame({0, 0, 740, 700});
    EXPECT_EQ(told(), Record{});
    EXPECT_FALSE(first->view().window());
    second->dismiss(false);
    // The covered sheet still gets its new frame: (740 - 720) / 2 = 10 from the side, and 700 - 2
    // * 20 = 660 high.
    EXPECT_EQ(frameOnScreen(*first), Rect(10, 20, 720, 660));
    EXPECT_TRUE(first->isAppeared());
}

TEST_F(SheetTest, APageIsNotifiedBeforeItsSizeChanges) {
    class Resized : public RecordedPage {
    public:
        using RecordedPage::RecordedPage;

        void willTransition(const TraitCollection&, TransitionCoordinator&) override {
            noteAtWidth("will change traits");
        }
        void viewWillTransition(Size size, TransitionCoordinator& coordinator) override {
            noteAtWidth("will get " + std::to_string(int(size.width)));
            coordinator.animateAlongside([this] { noteAtWidth("alongside"); });
        }
        void traitCollectionDidChange(const TraitCollection*) override { noteAtWidth("new traits"); }

    private:
        // Adds the current width to each note, which reveals whether a callback came before or
        // after the resize.
        void noteAtWidth(const std::string& what) { note(what + " at " + std::to_string(int(view().bounds().width))); }
    };
    auto stage = make<Stage>(record);
    for (auto style :
         {ModalPresentationStyle::fullScreen, ModalPresentationStyle::pageSheet, ModalPresentationStyle::custom}) {
        auto page = make<Resized>("page", record);
        page->setModalPresentationStyle(style);
        page->setTransitioningDelegate(stage);
        root->present(page, true);
        // A transition run by the delegate ends only through its context, so it is completed by
        // hand. Other animations finish while the queue runs.
        if (stage->context) stage->context->completeTransition(true);
        MainQueue::runFor(longEnough);
        std::string before = std::to_string(int(page->view().bounds().width));
        told();
        window->setFrame({0, 0, 500, 768});
        Record heard = told();
        // The delegate and the root write to the same record. Only the lines of the page under
        // test are compared.
        std::erase_if(heard, [](const std::string& line) { return !line.starts_with("page"); });
        // Both announcements see the old width, for example 720 for the page sheet. The new traits
        // and the alongside animation already see 500.
        EXPECT_EQ(heard, (Record{"page will change traits at " + before, "page will get 500 at " + before,
                                 "page new traits at 500", "page alongside at 500"}));
        window->setFrame({0, 0, 1024, 768});
        root->dismiss(false);
    }
}

TEST_F(SheetTest, APageMayLeaveItsSheetWhileTheWindowChanges) {
    class Sheet : public RecordedPage {
    public:
        using RecordedPage::RecordedPage;

        void viewWillTransition(Size, TransitionCoordinator&) override { callOnChange(); }
        void traitCollectionDidChange(const TraitCollection* previous) override {
            if (previous) callOnChange();
        }

        std::function<void()> onChange;  // called once, when the size or the traits change

    private:
        void callOnChange() {
            // The handler is taken out before it is called. It dismisses and pushes pages, which
            // can trigger this method again, and that nested call then finds nothing to run.
            if (auto handler = std::exchange(onChange, nullptr)) handler();
        }
    };
    auto stack = make<NavigationController>();
    window->setRootViewController(stack);
    for (bool resizes : {true, false}) {
        SCOPED_TRACE(resizes ? "the page's own size changes" : "the traits of the page below change");
        auto lower = make<Sheet>("lower", record), upper = make<Sheet>("upper", record);
        for (const auto& page : {lower, upper}) page->setModalPresentationStyle(ModalPresentationStyle::formSheet);
        stack->present(lower, false);
        lower->present(upper, false);
        settle();
        EXPECT_EQ(upper->traitCollection().horizontalSizeClass, SizeClass::compact);

        (resizes ? upper : lower)->onChange = [&] {
            lower->dismiss(false);
            stack->push(upper, false);
        };
        if (resizes) {
            // A form sheet is 640 high, so a window height of 600 forces it to shrink. The other
            // case leaves the window alone and changes only the traits.
            window->setFrame({0, 0, 1024, 600});
        } else {
            ContentSizePreference::shared().setCategory(ContentSizeCategory::small);
        }
        settle();
        EXPECT_EQ(stack->topViewController(), upper.get());
        // The page was compact in its 560 wide sheet. In the 1024 wide stack it has to be regular,
        // so the interrupted update must not leave the old traits behind.
        EXPECT_EQ(upper->traitCollection().horizontalSizeClass, SizeClass::regular);
        stack->dismiss(false);
    }
}

TEST_F(SheetTest, APopoverIsBesideItsAnchor) {
    struct Case {
        Rect anchor;
        PopoverArrow arrows;
        Rect frame;
    };
    auto anchor = make<View>();
    root->view().addSubview(anchor);
    first->setModalPresentationStyle(ModalPresentationStyle::popover);
    first->setPreferredContentSize({300, 200});
    first->popoverPresentationController()->setSourceView(anchor);
    // The popover keeps 12 from its anchor and 10 from the window's edge. In the first case it is
    // centred at 510 - 150 = 360 and starts at 120 + 12 = 132. In the second there is no room
    // below, so it goes above, at 700 - 12 - 200 = 488, and x is limited to 10.
    for (const Case& each : {Case{{500, 100, 20, 20}, PopoverArrow::any, {360, 132, 300, 200}},
                             Case{{0, 700, 20, 20}, PopoverArrow::any, {10, 488, 300, 200}},
                             Case{{500, 100, 20, 20}, PopoverArrow::left, {532, 10, 300, 200}},
                             Case{{500, 100, 20, 20}, PopoverArrow::down, {360, 10, 300, 200}},
                             Case{{0, 0, 1024, 768}, PopoverArrow::any, {362, 284, 300, 200}}}) {
        anchor->setFrame(each.anchor);
        first->popoverPresentationController()->setPermittedArrowDirections(each.arrows);
        root->present(first, false);
        EXPECT_EQ(frameOnScreen(*first), each.frame);
        // A tap outside the popover dismisses it, which also prepares the root for the next case.
        tap({1000, 750});
        MainQueue::runFor(longEnough);
        EXPECT_FALSE(root->presentedViewController());
    }
}

TEST_F(SheetTest, APopoverControllerMovesOnlyPresentedPages) {
    first->setModalPresentationStyle(ModalPresentationStyle::popover);
    root->addChild(first);
    root->view().addSubview(first->view());
    // Asking for the presented view must not move it. Here the page is an ordinary child, and its
    // view has to stay in its parent.
    first->popoverPresentationController()->presentedView();
    EXPECT_EQ(first->view().superview(), &root->view());
}

TEST_F(SheetTest, APopoverFollowsTheSizeOfItsTopPage) {
    first->setPreferredContentSize({300, 200});
    second->setPreferredContentSize({300, 300});
    auto stack = make<NavigationController>();
    stack->push(first, false);
    stack->setModalPresentationStyle(ModalPresentationStyle::popover);
    root->present(stack, true);
    MainQueue::runFor(longEnough);
    EXPECT_EQ(stack->view().bounds().size(), (Size{300, 200}));
    stack->push(second, true);
    MainQueue::runFor(longEnough);
    EXPECT_EQ(stack->view().bounds().size(), (Size{300, 300}));
    // Changing the preferred size of the page on top resizes the open popover, without a push or a
    // new presentation.
    second->setPreferredContentSize({250, 100});
    MainQueue::runFor(longEnough);
    EXPECT_EQ(stack->view().bounds().size(), (Size{250, 100}));
}

}  // namespace ui
