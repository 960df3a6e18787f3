/*
 * Places the player's bar between the pages and the tab bar and keeps it in step with the player.
 * A change in the player leads to showPlayer(), which updates the bar and, if the total height of
 * the bars differs afterwards, blocks stray taps and animates a new layout.
 * viewDidLayoutSubviews() then puts the bar into its shown or hidden place.
 */
#include "host/pages/Tabs.h"

#include "host/pages/PlayerBar.h"
#include "platform/layers/Animation.h"
#include "quellan/flow/ClosePresented.h"
#include "quellan/shell/FlowNavigationController.h"
#include "quellan/shell/FlowSplitViewController.h"

namespace host {

using namespace ui;

Tabs::Tabs(Ref<Player> player)
    : playerBar_(ui::make<PlayerBar>(player)), changes_(player->observe([this] { showPlayer(); })) {}

void Tabs::setOnPlayerTapped(std::function<void()> handler) {
    playerBar_->addTarget(this, ControlEvent::touchUpInside, [handler = std::move(handler)](Control&) { handler(); });
}

void Tabs::goTo(Ref<velmora::Action> page) {
    // Holds the tabs strongly, so they still exist when the presented pages have closed.
    quellan::dismissPresented(*this, [self = Ref<Tabs>(this), page = std::move(page)] {
        Ref<ViewController> tab = self->selectedViewController();
        auto columns = as<quellan::FlowSplitViewController>(tab);
        // With both columns visible, the page opens in the secondary one.
        if (columns && !columns->isCollapsed()) tab = columns->secondaryNavigationController();
        if (tab) quellan::perform(*tab, page, nullptr);
    });
}

void Tabs::loadView() {
    FlowTabBarController::loadView();
    // Being below the tab bar lets the player's bar slide out from behind it.
    view().insertSubviewBelow(playerBar_, tabBar());
    playerBar_->showPlayer();
}

void Tabs::showPlayer() {
    if (!isViewLoaded()) return;
    // Measured before the update, since the bar may start or stop being in use during it.
    double former = heightOfBars();
    playerBar_->showPlayer();
    if (heightOfBars() == former) return;
    ignoreLateTaps();
    animate(barAnimationDuration, {.allowsTouches = true, .laysOutSubviews = true},
            [this] { view().setNeedsLayout(); });
}

// Ignores taps for a moment after the bar has appeared or disappeared. Otherwise a late tap on the closing player would
// reach the page below, and the second tap of a double tap on a page would reach the new bar.
void Tabs::ignoreLateTaps() {
    constexpr double reactionTime = 0.5, time = barAnimationDuration + reactionTime;
    if (playerBar_->isInUse()) {
        playerBar_->setAbsorbsDoubleTaps(true);
        MainQueue::after(time, [bar = playerBar_] { bar->setAbsorbsDoubleTaps(false); });
        return;
    }
    // The bar's frame is still the visible one here, because the new layout comes after this call.
    // If a page is presented, its late taps could land anywhere, so the whole view is covered.
    auto shield = ui::make<View>(presentedViewController() ? view().bounds() : playerBar_->frame());
    view().addSubview(shield);
    MainQueue::after(time, [shield] { shield->removeFromSuperview(); });
}

double Tabs::heightOfBars() const {
    double height = FlowTabBarController::heightOfBars();
    return playerBar_->isInUse() ? height + playerBar_->sizeThatFits(view().bounds().size()).height : height;
}

void Tabs::viewDidLayoutSubviews() {
    FlowTabBarController::viewDidLayoutSubviews();
    Rect tabs = tabBar().frame();
    double height = playerBar_->sizeThatFits(tabs.size()).height;
    bool isInUse = playerBar_->isInUse();
    // With the tab bar at 760 and a height of 60, the bar sits at 700 when in use. Otherwise it
    // waits at 760, transparent, ready to slide up.
    playerBar_->setFrame({0, isInUse ? tabs.y - height : tabs.y, tabs.width, height});
    playerBar_->setAlpha(isInUse ? 1 : 0);
}

}  // namespace host
