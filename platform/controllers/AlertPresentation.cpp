/*
 * Computes where a dialog's card lies and how card and shade look while it is away. Alerts
 * remember the height of the keyboard from its notifications and ask for a new layout with each.
 * Action sheets choose by isAtBottom() between a place at the bottom edge and the behavior of a
 * popover.
 */
#include "platform/controllers/AlertPresentation.h"

#include "platform/base/NotificationCenter.h"
#include "platform/controllers/PageCard.h"
#include "platform/graphics/Pixels.h"
#include "platform/text/Keyboard.h"

namespace ui {

namespace {

constexpr double marginOfAlerts = 16;
constexpr double marginOfSheets = 8, widestSheet = 500;

}  // namespace

// Alerts.

AlertPresentationController::AlertPresentationController(AlertController& alert, ViewController& presenting)
    : ShadedPresentationController(alert, presenting) {
    auto follow = [this](const Notification& keyboard) {
        // A notification without an end frame counts as a height of 0.
        coveredByKeyboard_ = keyboard.value<Rect>("endFrame").value_or(Rect()).height;
        if (containerView()) containerView()->setNeedsLayout();
    };
    willShow_ = NotificationCenter::main().observe(std::string(Keyboard::willShow), follow);
    willHide_ = NotificationCenter::main().observe(std::string(Keyboard::willHide), follow);
}

Rect AlertPresentationController::frameOfPresentedViewInContainerView() const {
    if (!containerView()) return {};
    // In a safe area of 400 by 800 with 300 covered by the keyboard, 368 by 468 remain.
    Rect room = containerView()->safeAreaFrame().inset(
        {marginOfAlerts, marginOfAlerts, marginOfAlerts + coveredByKeyboard_, marginOfAlerts});
    double width = std::min(presentedViewController()->preferredContentSize().width, room.width);
    // AlertView asks for no more than the height given here and scrolls the rest.
    Size size = presentedViewController()->view().sizeThatFits({width, room.height});
    return centered({{}, size}, room, traitCollection().displayScale);
}

void AlertPresentationController::setAway(bool aside) {
    constexpr double smaller = 0.94;
    shade().setAlpha(aside ? 0 : 1);
    card().setAlpha(aside ? 0 : 1);
    card().layer().setTransform(aside ? Transform::scale(smaller, smaller) : Transform());
}

// Action sheets.

bool ActionSheetPresentationController::isAtBottom() const {
    // Asked anew at each call, so a window that changes its size class switches between both
    // forms.
    return traitCollection().horizontalSizeClass != SizeClass::regular;
}

Rect ActionSheetPresentationController::frameOfPresentedViewInContainerView() const {
    if (!containerView() || !isAtBottom()) {
        return PopoverPresentationController::frameOfPresentedViewInContainerView();
    }
    Rect room =
        containerView()->safeAreaFrame().inset({marginOfSheets, marginOfSheets, marginOfSheets, marginOfSheets});
    // A safe area 390 wide gives a sheet of 374; one of 700 gives 500, centered.
    double width = std::min(room.width, widestSheet);
    Size size = presentedViewController()->view().sizeThatFits({width, room.height});
    return centeredHorizontally({0, room.maxY() - size.height, width, size.height}, room,
                                traitCollection().displayScale);
}

void ActionSheetPresentationController::containerViewWillLayoutSubviews() {
    PopoverPresentationController::containerViewWillLayoutSubviews();
    // These lines come after the base class's call, so that its layout can't undo them.
    if (isAtBottom()) card().hideArrow();
    shade().setBackgroundColor(isAtBottom() ? darkShade : lightShade);
}

void ActionSheetPresentationController::setAway(bool aside) {
    if (isAtBottom()) {
        ShadedPresentationController::setAway(aside);
    } else {
        PopoverPresentationController::setAway(aside);
    }
}

void ActionSheetPresentationController::didTapOutside() {
    // If the sheet has neither a cancel action nor one without a handler, the tap does nothing.
    if (auto alert = as<AlertController>(presentedViewController())) alert->cancel();
}

}  // namespace ui
