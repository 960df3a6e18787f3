/*
 * Shows a clock in a window of its own and renews its text with a timer that sets itself again on
 * every run. A page decides the look: follow() reads its preferences and animates the label, while
 * the window itself stays in place.
 */
#include "platform/controllers/StatusBar.h"

#include <cmath>

#include "platform/base/MainQueue.h"
#include "platform/base/Text.h"
#include "platform/controllers/ViewController.h"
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
    // Waits for the rest of the current minute: at 125 seconds, 60 - 5 = 55. The weak capture
    // keeps the pending task from holding the window.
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
    // Hiding changes either alpha or transform. Showing resets both, so it works even if the page
    // that shows the clock prefers the other animation.
    animate(duration, [&] {
        clock_->setAlpha(isHidden && !slides ? 0 : 1);
        clock_->setTransform(isHidden && slides ? Transform::translation(0, -height) : Transform());
    });
}

}  // namespace ui
