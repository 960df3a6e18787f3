/*
 * Checks which window is key, in which order windows are drawn, and what happens to a root page
 * that changes windows. The tests make further windows beside the fixture's own and show, hide or
 * destroy them in a certain order, since that order and the window level decide the results.
 * Changes of pages are followed by settle() before the outcome is read.
 */
#include "platform/controllers/ViewController.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/views/Display.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

class WindowsTest : public WindowTest {};

// Most host apps don't call makeKey(), and may show other windows before and above the app's window.
TEST_F(WindowsTest, TheAppsWindowIsKeyUnlessAnotherOneWasMadeKey) {
    // Takes the fixture's window out of the choice for the rest of the test.
    window->setHidden(true);
    EXPECT_FALSE(Window::key()) << "the key window is hidden";

    auto toast = make<Window>(WindowLevel::alert), splash = make<Window>(), app = make<Window>();
    toast->setHidden(false);
    // A window at the alert level does not become key just by being shown.
    EXPECT_FALSE(Window::key());
    for (const auto& shown : {splash, app}) shown->setHidden(false);
    // Of the two, the splash window was shown first; hiding it passes the role on to the next
    // visible one.
    EXPECT_EQ(Window::key(), splash);
    splash->setHidden(true);
    EXPECT_EQ(Window::key(), app);

    auto panel = make<Window>();
    panel->setHidden(false);
    // Showing a later window takes nothing from the current key window; makeKey() does.
    EXPECT_EQ(Window::key(), app);
    panel->makeKey();
    EXPECT_EQ(Window::key(), panel);
    // Destroys the key window, and the role returns to the app's window.
    panel = nullptr;
    EXPECT_EQ(Window::key(), app);
}

TEST_F(WindowsTest, AToastIsDrawnAboveTheApp) {
    auto toast = make<Window>(WindowLevel::alert), app = make<Window>();
    toast->setBackgroundColor(Color::white());
    app->setBackgroundColor(Color::black());
    // The toast is shown first, so its level and not the order must put it on top.
    for (const auto& shown : {toast, app}) shown->setHidden(false);
    ScreenPicture picture;
    drawWindows(picture);
    EXPECT_EQ(picture.bitmap()->color(0, 0), Color::white());
}

TEST_F(WindowsTest, AWindowWithAPageIsWhiteUnlessItHasAColor) {
    auto colored = make<Window>(), toast = make<Window>(WindowLevel::alert);
    colored->setBackgroundColor(Color::black());
    EXPECT_FALSE(window->backgroundColor()) << "transparent without a page";
    for (const auto& each : {window, colored, toast}) each->setRootViewController(make<ViewController>());
    EXPECT_EQ(window->backgroundColor(), Color::white());
    EXPECT_EQ(colored->backgroundColor(), Color::black());
    // A window at the alert level stays transparent even with a page, so the app remains visible
    // around it.
    EXPECT_FALSE(toast->backgroundColor());
}

TEST_F(WindowsTest, ARootPageThatHasMovedToAnotherWindowStaysThere) {
    // Three ways for the former window to let go of its page: another page, no page, and its own
    // end.
    const std::function<void(Ref<Window>&)> changes[] = {
        [](Ref<Window>& former) { former->setRootViewController(make<ViewController>()); },
        [](Ref<Window>& former) { former->setRootViewController({}); },
        [](Ref<Window>& former) { former = nullptr; },
    };
    for (const auto& change : changes) {
        auto page = make<ViewController>(), dialog = make<ViewController>();
        bool isClosed = false;
        page->whenClosed([&] { isClosed = true; });
        auto former = make<Window>();
        former->setHidden(false);
        former->setRootViewController(page);
        settle();
        // Moves the page while the former window has not been told to give it up.
        window->setRootViewController(page);
        dialog->setModalPresentationStyle(ModalPresentationStyle::overFullScreen);
        page->present(dialog, false);
        settle();
        // The page now belongs to the other window, so this must neither close it nor dismiss its
        // dialog.
        change(former);
        settle();
        EXPECT_EQ(page->presentedViewController(), dialog);
        page->dismiss(false);
        window->setHidden(true);
        settle();
        // Neither the former window's change nor hiding the current window counts as closing;
        // taking the page out of its current window does.
        EXPECT_FALSE(isClosed);
        window->setHidden(false);
        window->setRootViewController({});
        settle();
        EXPECT_TRUE(isClosed);
    }
}

TEST_F(WindowsTest, ARootPageCanReturnToItsFirstWindow) {
    auto page = make<ViewController>();
    auto other = make<Window>();
    other->setHidden(false);
    // The last step sets a page that this window has had before, which must not be mistaken for
    // setting the same page again without effect.
    for (const auto& each : {window, other, window}) {
        each->setRootViewController(page);
        settle();
        EXPECT_EQ(page->view().superview(), each);
    }
}

}  // namespace
}  // namespace ui
