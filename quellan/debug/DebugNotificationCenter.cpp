/*
 * Shows posted messages as cards in a window of its own at status bar level. The first post that
 * the settings allow creates the card stack and then the window around it; later posts reuse both.
 * The stack reports its first and last card back to the center, which shows and hides the window
 * accordingly.
 */
#include "quellan/debug/DebugNotificationCenter.h"

#include "platform/views/Window.h"
#include "quellan/flow/DebugSettings.h"

namespace quellan {

namespace {

// A window that only receives touches on the cards, so that all others reach the app's window.
class StatusBarOverlayWindow : public ui::Window {
public:
    explicit StatusBarOverlayWindow(ui::View& interactionView)
        : Window(ui::WindowLevel::statusBar), interactionView_(interactionView) {}

    bool canBecomeKey() const override { return false; }
    bool pointInside(ui::Point point) override {
        // Without the view no point is inside, and touches go to the windows below.
        auto view = interactionView_.lock();
        return view && view->pointInside(ui::convertPoint(point, this, view.get()));
    }

private:
    const Weak<ui::View> interactionView_;
};

// At half strength, the white background of the card shines through the tint.
ui::Color tint(DebugNotificationCenter::Style style) {
    constexpr double strength = 0.5;
    switch (style) {
        case DebugNotificationCenter::Style::informative:
            return {0, 122 / 255.0, 1, strength};
        case DebugNotificationCenter::Style::warning:
            return {1, 149 / 255.0, 0, strength};
        case DebugNotificationCenter::Style::error:
            return {1, 59 / 255.0, 48 / 255.0, strength};
    }
    return {};
}

}  // namespace

DebugNotificationCenter& DebugNotificationCenter::shared() {
    // The Ref is created on first use and never destroyed, so the center stays usable while other
    // static objects are destroyed at exit.
    static const auto& center = *new auto(make<DebugNotificationCenter>());
    return *center;
}

void DebugNotificationCenter::post(std::string text, Style style, double popAfter, std::function<void()> action) {
    // Read anew for each message. Switching the setting off stops new cards but leaves those on
    // screen.
    if (!DebugSettings().debugNotificationsEnabled()) return;
    prepareWindowIfNeeded();
    viewController_->pushCard(std::move(text), tint(style), popAfter, std::move(action));
}

void DebugNotificationCenter::popAllCards() {
    // Null until a message has been shown; then there is nothing to pop.
    if (viewController_) viewController_->popAllCards();
}

void DebugNotificationCenter::prepareWindowIfNeeded() {
    if (window_) return;
    // The stack must exist first, because the window's constructor takes its interaction view.
    viewController_ = make<CardStackViewController>(this);
    window_ = make<StatusBarOverlayWindow>(viewController_->interactionView());
    window_->setRootViewController(viewController_);
}

// The window gets the app's safe area, so that the cards start below the status bar.
void DebugNotificationCenter::willShowFirstCard(CardStackViewController&) {
    // Set before the window is shown, so that its first visible layout already has the insets.
    // Without a key window, the former insets stay.
    if (auto app = ui::Window::key()) window_->setSafeAreaInsets(app->safeAreaInsets());
    window_->setHidden(false);
}

void DebugNotificationCenter::didRemoveLastCard(CardStackViewController&) { window_->setHidden(true); }

}  // namespace quellan
