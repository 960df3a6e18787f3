/*
 * Finds the page in front and adapts the windows to it. didChange() first turns the windows to
 * suit the orientations the page supports, then passes the page that decides the style to the
 * status bar. Both steps search for the page anew, so no result is kept between calls.
 */
#include "platform/controllers/FrontPage.h"

#include "platform/base/MainQueue.h"
#include "platform/controllers/PresentationRun.h"
#include "platform/controllers/StatusBar.h"
#include "platform/graphics/Screen.h"

namespace ui {

void FrontPage::didChange() {
    rotateWindows();
    showStatusBar();
}

Ref<ViewController> FrontPage::find() {
    Ref<ViewController> front;
    for (const auto& window : Window::all()) {
        if (window->level() != WindowLevel::normal || window->isHidden()) continue;
        // A later window in the list replaces the result of an earlier one.
        if (auto page = window->rootViewController()) front = PresentationRun::uppermostFullScreenPage(*page);
    }
    return front;
}

void FrontPage::showStatusBar() {
    Ref<ViewController> page = find();
    // Without a front page the status bar stays as it is.
    if (!page) return;
    while (ViewController* shown = page->childViewControllerForStatusBarStyle()) page = shown;
    for (const auto& window : Window::all()) {
        if (auto bar = as<StatusBarWindow>(window)) bar->follow(*page);
    }
}

// Rotates the windows by a quarter turn while the screen is in landscape and the front page supports only portrait.
void FrontPage::rotateWindows() {
    constexpr Transform quarterTurn{0, -1, 1, 0, 0, 0};
    Rect screen = Screen::main().bounds();
    Ref<ViewController> page = find();
    bool staysUpright = page && page->supportedInterfaceOrientations() == InterfaceOrientations::portrait;
    // On a screen of 800 by 400, a page that supports only portrait gives true. The status bar
    // then keeps the height of 400 and gets its thickness as width.
    bool isRotated = staysUpright && screen.width > screen.height;
    Transform rotation = isRotated ? quarterTurn : Transform();
    for (const auto& window : Window::all()) {
        Rect frame = screen;
        if (as<StatusBarWindow>(window)) {
            (isRotated ? frame.width : frame.height) = StatusBarWindow::height;
        } else if (window->transform() == rotation || window->autoresizing() != Autoresizing{true, true}) {
            // Leaves out windows that already have this rotation or don't resize with the screen
            // in both directions.
            continue;
        }
        if (window->isChanging()) {  // called during the window's own change of size: try again after it
            MainQueue::post(didChange);
            continue;
        }
        window->setTransform(rotation);
        window->setFrame(frame);
    }
}

}  // namespace ui
