/*
 * Checks the life cycle of single pages and of parents with children: when views load, in which
 * order pages appear, disappear, change size and get new traits. Windows drive it by being shown,
 * resized or given another root page, and the pages write their calls to the shared record. Some
 * pages replace the root page from within their own callbacks, so the window has to cope with
 * nested calls. The checks right after a step tell what happens at once, those after settle() what
 * waits for a layout.
 */
#include "platform/base/Application.h"
#include "platform/controllers/NavigationController.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

class ViewControllerTest : public PageTest {};

TEST_F(ViewControllerTest, AWindowShowsItsPage) {
    auto first = page("first"), second = page("second");
    first->notesLayout = true;
    auto hidden = make<Window>();
    hidden->setRootViewController(first);
    // A page in a hidden window is not even loaded, though it is already part of the responder
    // chain.
    EXPECT_EQ(told(), Record{});
    EXPECT_EQ(first->nextResponder(), hidden.get());

    hidden->setHidden(false);
    EXPECT_EQ(told(), (Record{"first load", "first first traits", "first will-appear"}));
    settle();
    // In a window that has just been shown, the page has fully appeared only after its first
    // layout.
    EXPECT_EQ(told(), (Record{"first layout", "first did-appear"}));
    EXPECT_TRUE(first->isAppeared());

    hidden->setRootViewController(second);
    // In a visible window the exchange is complete without a settle(), and the new page loads only
    // after the former one was told to leave.
    EXPECT_EQ(told(), (Record{"first will-disappear", "second load", "second first traits", "second will-appear",
                              "first did-disappear", "second did-appear"}));
    EXPECT_EQ(first->view().window(), nullptr);

    hidden->setHidden(true);
    EXPECT_EQ(told(), (Record{"second will-disappear", "second did-disappear"}));
    hidden->setHidden(false);
    settle();
    // Showing the window again repeats neither the load nor the first traits.
    EXPECT_EQ(told(), (Record{"second will-appear", "second did-appear"}));
    hidden->setRootViewController({});
}

TEST_F(ViewControllerTest, ARootPageMaySetAnotherOneInViewDidLoad) {
    auto first = page("first"), second = page("second"), third = page("third");
    second->onLoad = [&] { window->setRootViewController(third); };
    window->setRootViewController(first);
    told();
    window->setRootViewController(second);
    // The nested call wins. The second page gets nothing after its load, while the first one still
    // finishes its disappearance, so its calls stay paired.
    EXPECT_EQ(told(), (Record{"first will-disappear", "second load", "first did-disappear", "third load",
                              "third first traits", "third will-appear", "third did-appear"}));
    EXPECT_EQ(window->rootViewController(), third);
    EXPECT_EQ(window->subviews().size(), 1u);

    // The same again for a window that loads its root page because it is being shown.
    auto hidden = make<Window>();
    auto fourth = page("fourth");
    fourth->onLoad = [&] { hidden->setRootViewController(first); };
    hidden->setRootViewController(fourth);
    hidden->setHidden(false);
    settle();
    EXPECT_TRUE(first->isAppeared());
    EXPECT_FALSE(fourth->isAppeared());
    hidden->setRootViewController({});
}

TEST_F(ViewControllerTest, ARootPageMaySetAnotherOneAsItDisappears) {
    class Leaving : public RecordedPage {
    public:
        using RecordedPage::RecordedPage;

        // The view is still in its window at this point, so the page can reach the window. The
        // call arrives while the window is already changing its root page.
        void viewWillDisappear(bool) override { view().window()->setRootViewController(next); }

        Ref<ViewController> next;
    };
    auto first = make<Leaving>("first", record);
    auto second = page("second"), third = page("third");
    first->next = third;
    window->setRootViewController(first);
    window->setRootViewController(second);
    settle();
    // The page set last, by the nested call, stays; the second one, whose call was interrupted,
    // must not appear afterwards.
    EXPECT_TRUE(third->isAppeared());
    EXPECT_FALSE(first->isAppeared() || second->isAppeared());
    EXPECT_EQ(window->subviews().size(), 1u);
}

TEST_F(ViewControllerTest, ANewRootPageMayContainTheFormerOne) {
    auto former = page("former");
    auto stack = make<NavigationController>();
    window->setRootViewController(former);
    // The page joins the stack while it is still the root page of the window. Removing it as the
    // former root must not pull its view out of the stack again.
    stack->setViewControllers({former});
    window->setRootViewController(stack);
    settle();
    EXPECT_EQ(former->view().superview(), &stack->view());
    EXPECT_TRUE(former->isAppeared());
}

TEST_F(ViewControllerTest, TheViewIsLoadedAtTheSizeOfItsWindow) {
    class LoadsTooEarly : public ViewController {
    public:
        // Loading a view from the constructor is a fatal error, since the page has no window to
        // take a size from yet.
        LoadsTooEarly() { loadViewIfNeeded(); }
    };
    {
        FatalGuard guard;
        EXPECT_THROW(make<LoadsTooEarly>(), FatalError);
    }

    auto lonely = page("lonely"), child = page("child"), parent = page("parent");
    // Without a window the size of the screen is used. The child below gets 200 by 300 through its
    // parent, although its view has not been added to any superview.
    EXPECT_EQ(lonely->view().bounds().size(), Screen::main().bounds().size());
    window->setFrame({0, 0, 200, 300});
    window->setRootViewController(parent);
    parent->addChild(child);
    EXPECT_EQ(child->view().bounds().size(), (Size{200, 300}));
    EXPECT_EQ(child->nextResponder(), parent.get());
}

// The order of addChild() and addSubview() makes no difference.
TEST_F(ViewControllerTest, ChildrenAppearWithTheirView) {
    auto parent = page("parent"), child = page("child"), late = page("late");
    child->notesLayout = true;
    parent->addChild(child);
    parent->view().addSubview(child->view());
    told();
    window->setRootViewController(parent);
    // Each phase goes through the parent before the child, and the layout lies between the two
    // halves of appearing.
    EXPECT_EQ(told(), (Record{"parent first traits", "child first traits", "parent will-appear", "child will-appear",
                              "child layout", "parent did-appear", "child did-appear"}));

    parent->view().addSubview(late->view());
    parent->addChild(late);
    // The call of view() already loads the late page. It is told to appear once it is both a child
    // and in the window, and the rest waits for the next layout.
    EXPECT_EQ(told(), (Record{"late load", "late first traits", "late will-appear"}));
    settle();
    EXPECT_EQ(told(), Record{"late did-appear"});

    child->removeFromParent();
    child->view().removeFromSuperview();
    EXPECT_EQ(told(), (Record{"child will-disappear", "child did-disappear"}));
    window->setRootViewController({});
    EXPECT_EQ(told(),
              (Record{"parent will-disappear", "late will-disappear", "parent did-disappear", "late did-disappear"}));
}

TEST_F(ViewControllerTest, EveryPageGetsMemoryWarnings) {
    class Cache : public ViewController {
    public:
        void didReceiveMemoryWarning() override { isFull = false; }

        bool isFull = true;
    };
    auto parent = make<Cache>(), child = make<Cache>();
    // The view of the child is never added, so the warning has to travel along the parents and
    // children, not the views.
    parent->addChild(child);
    window->setRootViewController(parent);
    Application::reportLowMemory();
    EXPECT_FALSE(parent->isFull || child->isFull);
}

TEST_F(ViewControllerTest, AChangeOfSizeCallsPagesInOrder) {
    class Resized : public RecordedPage {
    public:
        using RecordedPage::RecordedPage;

        void willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator) override {
            // The base is called first, so its part of the transition is done before the note is
            // written.
            RecordedPage::willTransition(traits, coordinator);
            note("will change traits");
        }
        void viewWillTransition(Size size, TransitionCoordinator& coordinator) override {
            RecordedPage::viewWillTransition(size, coordinator);
            note("will get " + std::to_string(int(size.width)));
            coordinator.animateAlongside([this] { note("alongside at " + std::to_string(int(view().bounds().width))); },
                                         [this](bool) { note("completion"); });
        }
        void traitCollectionDidChange(const TraitCollection* previous) override {
            note("traits at " + std::to_string(int(view().bounds().width)));
        }
    };
    Screen::main().setBounds({0, 0, 1024, 768});
    Device::current().setIdiom(InterfaceIdiom::tablet);
    auto parent = make<Resized>("page", record);
    auto child = page("unloaded");
    window->setRootViewController(parent);
    parent->addChild(child);
    told();

    window->setFrame({0, 0, 400, 768});
    // Going from 1024 to 400 changes the size class, so both pages get new traits, even the child
    // whose view was never added. The alongside block already sees the new width, and everything
    // ends before setFrame() returns.
    EXPECT_EQ(told(), (Record{"page will change traits", "page will get 400", "page traits at 400", "unloaded traits",
                              "page alongside at 400", "page completion"}));
    window->setFrame({0, 0, 500, 768});
    // Both 400 and 500 are compact, so the traits stay the same and only the calls about the size
    // remain.
    EXPECT_EQ(told(), (Record{"page will get 500", "page alongside at 500", "page completion"}));
}

TEST_F(ViewControllerTest, AnOverrideHidesTheParentsTraits) {
    auto parent = page("parent"), child = page("child");
    window->setRootViewController(parent);
    parent->addChild(child);
    parent->view().addSubview(child->view());
    told();

    TraitCollection wide = parent->traitCollection();
    wide.horizontalSizeClass = SizeClass::regular;
    parent->setOverrideTraits(wide, *child);
    EXPECT_EQ(told(), Record{"child traits"});
    EXPECT_EQ(child->view().traitCollection(), wide);
    ContentSizePreference::shared().setCategory(ContentSizeCategory::small);
    // The override replaces the whole collection, not just the size class, so a new text size does
    // not reach the child.
    EXPECT_EQ(told(), Record{"parent traits"});
    parent->setOverrideTraits({}, *child);
    // Empty traits remove the override. The child is told because it now takes over the size class
    // and the text size of its parent together.
    EXPECT_EQ(told(), Record{"child traits"});
    EXPECT_EQ(child->traitCollection(), parent->traitCollection());
}

}  // namespace ui
