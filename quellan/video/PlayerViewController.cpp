/*
 * Extends the platform's player page with playback on appearing, a pause on disappearing, and
 * dismissal at the end of the video. The end arrives as a notification, observed from
 * viewDidLoad() on through a stored subscription.
 */
#include "quellan/video/PlayerViewController.h"

#include "platform/base/NotificationCenter.h"

namespace quellan {

PlayerViewController::PlayerViewController(Ref<ui::Player> player) : autoplay_(true) { setPlayer(std::move(player)); }

PlayerViewController::PlayerViewController(const ui::Url& url) : PlayerViewController(make<ui::Player>(url)) {}

void PlayerViewController::viewDidLoad() {
    ui::PlayerViewController::viewDidLoad();
    itemsEnd_ = ui::NotificationCenter::main().observe(
        ui::PlayerItem::didPlayToEnd, [self = Weak<PlayerViewController>(this)](const ui::Notification& notification) {
            auto page = self.lock();
            auto player = page ? page->player() : nullptr;
            // The observation covers the items of other players, too. Comparing the sender with
            // the current item keeps their end from closing this page.
            if (player && notification.sender == player->currentItem()) page->playerItemDidPlayToEnd();
        });
}

void PlayerViewController::viewDidAppear(bool animated) {
    ui::PlayerViewController::viewDidAppear(animated);
    if (autoplay_ && player()) player()->play();
}

void PlayerViewController::viewWillDisappear(bool animated) {
    ui::PlayerViewController::viewWillDisappear(animated);
    if (player()) player()->pause();
}

void PlayerViewController::playerItemDidPlayToEnd() {
    if (shouldDismissWhenPlaysToEnd_) dismissAnimated(true);
}

ui::ViewController* PlayerViewController::presentingViewController() const {
    // The parent stands in for the presenter, so an embedded page appears to have been presented.
    return alwaysShowDoneButton_ ? parent() : ui::PlayerViewController::presentingViewController();
}

}  // namespace quellan
