/*
 * Checks which page decides on the colour and visibility of the clock in the status bar, and when
 * windows turn with the screen. The tests present or push a page with light content and read the
 * result from the clock label of a separate status bar window. Most checks come both right after a
 * change and after the queue has run, or compare the set value with the one on screen, because the
 * bar may animate.
 */
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/SplitViewController.h"
#include "platform/layers/Animation.h"
#include "platform/text/Label.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

namespace {

class DarkPage : public ViewController {
public:
    StatusBarStyle preferredStatusBarStyle() const override { return StatusBarStyle::lightContent; }
    bool prefersStatusBarHidden() const override { return isBarHidden; }
    InterfaceOrientations supportedInterfaceOrientations() const override { return orientations; }

    bool isBarHidden = false;
    InterfaceOrientations orientations = InterfaceOrientations::portrait;
};

}  // namespace

class StatusBarTest : public PageTest {
protected:
    StatusBarTest() {
        bar->setHidden(false);
        stack->push(page("root"), false);
        window->setRootViewController(stack);
        settle();
    }

    bool isLight() const { return clock().textColor() == Color::white(); }
    // Relies on the label being the first subview of the bar. The cast is unchecked, so a
    // different order of subviews would break each test that reads the clock.
    Label& clock() const { return static_cast<Label&>(*bar->subviews().front()); }

    const Ref<StatusBarWindow> bar = make<StatusBarWindow>();
    const Ref<NavigationController> stack = make<NavigationController>();
    const Ref<DarkPage> dark = make<DarkPage>();
};

TEST_F(StatusBarTest, TheFrontPageDeterminesTheStyle) {
    struct Case {
        ModalPresentationStyle style;
        bool decides;
    };
    Screen::main().setBounds({0, 0, 1024, 768});
    Device::current().setIdiom(InterfaceIdiom::tablet);
    EXPECT_EQ(bar->frame(), Rect(0, 0, 1024, 20));
    EXPECT_FALSE(isLight());
    for (const Case& each :
         {Case{ModalPresentationStyle::fullScreen, true}, Case{ModalPresentationStyle::overFullScreen, true},
          Case{ModalPresentationStyle::custom, true}, Case{ModalPresentationStyle::formSheet, false},
          Case{ModalPresentationStyle::overCurrentContext, false}}) {
        dark->setModalPresentationStyle(each.style);
        stack->present(dark, true);
        // The style must change as the presentation starts and stay the same when it has finished.
        // Dismissal is held to the same rule below.
        EXPECT_EQ(isLight(), each.decides);
        MainQueue::runFor(1);
        EXPECT_EQ(isLight(), each.decides);
        stack->dismiss(true);
        EXPECT_FALSE(isLight());
        // The same page is presented again with another style, so its dismissal has to finish
        // first.
        MainQueue::runFor(1);
    }
    stack->push(dark, true);
    EXPECT_TRUE(isLight());

    auto toast = make<Window>(WindowLevel::alert);
    toast->setRootViewController(page("toast"));
    toast->setHidden(false);
    settle();
    // A window in front of the main one does not take over: its page has the default style, yet
    // the clock stays light.
    EXPECT_TRUE(isLight());
    toast->setRootViewController({});
}

TEST_F(StatusBarTest, TheColumnBelowTheClockDeterminesTheStyle) {
    auto columns = make<SplitViewController>();
    // The stack was the root page of the window until now and becomes the second column, so a page
    // pushed to it decides as long as that column is visible.
    columns->setViewControllers({page("menu"), stack});
    window->setRootViewController(columns);
    Device::current().setIdiom(InterfaceIdiom::tablet);
    Screen::main().setBounds({0, 0, 1024, 768});
    settle();
    EXPECT_FALSE(isLight());
    stack->push(dark, true);
    EXPECT_TRUE(isLight());
    Screen::main().setBounds({0, 0, 500, 768});  // too narrow for two columns: only the menu is visible
    settle();
    EXPECT_FALSE(isLight());
}

TEST_F(StatusBarTest, TheTimeIsVisibleUnlessAPageHidesIt) {
    // Keeps a copy of the text, since the label changes while the queue runs for a minute.
    std::string time = *clock().text();
    MainQueue::runFor(60);
    EXPECT_NE(clock().text(), time);

    dark->isBarHidden = true;
    stack->push(dark, false);
    EXPECT_EQ(clock().alpha(), 0);
    // The clock fades although the push is not animated: its alpha is 0 at once, while the layer
    // still shows the 1 it starts from.
    EXPECT_EQ(std::get<double>(clock().layer().shown("opacity")), 1);
    MainQueue::runFor(1);
    dark->isBarHidden = false;
    withoutAnimation([&] { dark->updateStatusBarAppearance(); });
    // Without animation the shown opacity must jump back from 0 to 1 immediately.
    EXPECT_EQ(std::get<double>(clock().layer().shown("opacity")), 1);
}

// On a phone in landscape, pages that support only portrait keep their size.
TEST_F(StatusBarTest, WindowsRotateIfTheFrontPageSupportsIt) {
    Screen::main().setBounds({0, 0, 667, 375});
    // The page and the bar keep their portrait sizes, while the frame of the window still covers
    // the screen of 667 by 375.
    EXPECT_EQ(stack->view().bounds().size(), (Size{375, 667}));
    EXPECT_EQ(bar->bounds().size(), (Size{375, 20}));
    EXPECT_EQ(window->frame(), Screen::main().bounds());

    dark->orientations = InterfaceOrientations::all;
    stack->push(dark, false);
    // The page on top decides alone: the size turns to 667 by 375 with the push and back with the
    // pop, though the screen does not change in between.
    EXPECT_EQ(dark->view().bounds().size(), (Size{667, 375}));
    stack->pop(false);
    EXPECT_EQ(stack->view().bounds().size(), (Size{375, 667}));
    Screen::main().setBounds({0, 0, 375, 667});
    EXPECT_EQ(window->frame(), Screen::main().bounds());
}

}  // namespace ui
