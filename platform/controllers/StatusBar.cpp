#include "platform/controllers/StatusBar.h"

#include <cmath>

#include "platform/base/MainQueue.h"
#include "platform/base/Text.h"
#include "platform/controllers/PresentationRun.h"
#include "platform/graphics/Screen.h"
#include "platform/layers/Animation.h"
#include "platform/layers/Transaction.h"
#include "platform/text/Label.h"

namespace ui {

StatusBarWindow::StatusBarWindow() : Window(WindowLevel::statusBar), clock_(make<Label>()) {
    setUserInteractionEnabled(false);
    setAutoresizing({});
    clock_->setFont(Font::system(12, FontWeight::semibold));
    clock_->setTextAlignment(TextAlignment::center);
    addSubview(clock_);
    showTime();
    FrontPage::didChange();
}

void StatusBarWindow::layoutSubviews() { clock_->setFrame({{}, bounds().size()}); }

void StatusBarWindow::showTime() {
    constexpr double minute = 60;
    Date now = Date::now();
    clock_->setText(dateText(now, "H:mm"));
    nextMinute_ =
        MainQueue::after(minute - std::fmod(now.secondsSince1970, minute), [bar = Weak<StatusBarWindow>(this)] {
            if (auto shown = bar.lock()) shown->showTime();
        });
}

void StatusBarWindow::follow(const ViewController& page) {
    bool isLight = page.preferredStatusBarStyle() == StatusBarStyle::lightContent;
    Color color = isLight ? Color::white() : Color::black();
    double duration = Transaction::duration();
    if (color != clock_->textColor()) {
        crossDissolve(clock_->layer(), duration, [&] { clock_->setTextColor(color); });
    }
    bool isHidden = page.prefersStatusBarHidden();
    if (isHidden == std::exchange(isClockHidden_, isHidden)) return;
    bool slides = page.preferredStatusBarUpdateAnimation() == StatusBarAnimation::slide;
    animate(duration, [&] {
        clock_->setAlpha(isHidden && !slides ? 0 : 1);
        clock_->setTransform(isHidden && slides ? Transform::translation(0, -height) : Transform());
    });
}

// The front page.

void FrontPage::didChange() {
    turnWindows();
    showStatusBar();
}

Ref<ViewController> FrontPage::find() {
    Ref<ViewController> front;
    for (const auto& window : Window::all()) {
        if (window->level() != WindowLevel::normal || window->isHidden()) continue;
        if (auto page = window->rootViewController()) front = PresentationRun::uppermostFullScreenPage(*page);
    }
    return front;
}

void FrontPage::showStatusBar() {
    Ref<ViewController> page = find();
    if (!page) return;
    while (ViewController* shown = page->childViewControllerForStatusBarStyle()) page = shown;
    for (const auto& window : Window::all()) {
        if (auto bar = as<StatusBarWindow>(window)) bar->follow(*page);
    }
}

// By a quarter when the device is held sideways and the page stays upright.
void FrontPage::turnWindows() {
    constexpr Transform quarter{0, -1, 1, 0, 0, 0};
    Rect screen = Screen::main().bounds();
    Ref<ViewController> page = find();
    bool staysUpright = page && page->supportedInterfaceOrientations() == InterfaceOrientations::portrait;
    bool isTurned = staysUpright && screen.width > screen.height;
    Transform turn = isTurned ? quarter : Transform();
    for (const auto& window : Window::all()) {
        Rect frame = screen;
        if (as<StatusBarWindow>(window)) {
            (isTurned ? frame.width : frame.height) = StatusBarWindow::height;
        } else if (window->transform() == turn || window->autoresizing() != Autoresizing{true, true}) {
            continue;
        }
        if (window->isChanging()) {  // a page that was on its way has come to the front: once the window has its size
            MainQueue::post(didChange);
            continue;
        }
        window->setTransform(turn);
        window->setFrame(frame);
    }
}

void ViewController::updateStatusBarAppearance() { FrontPage::showStatusBar(); }

}  // namespace ui
