#pragma once

#include "platform/base/Observable.h"
#include "platform/controllers/AlertController.h"

namespace ui {

// Centers an alert in the part of the window above the keyboard.
class AlertPresentationController : public ShadedPresentationController {
public:
    AlertPresentationController(AlertController& alert, ViewController& presenting);

    ModalPresentationStyle presentationStyle() const override { return ModalPresentationStyle::overCurrentContext; }
    Rect frameOfPresentedViewInContainerView() const override;

protected:
    void setAway(bool aside) override;

private:
    double coveredByKeyboard_ = 0;
    Subscription willShow_, willHide_;
};

// Shows an action sheet at the bottom of a compact window, else in a popover.
class ActionSheetPresentationController : public PopoverPresentationController {
public:
    using PopoverPresentationController::PopoverPresentationController;

    ModalPresentationStyle adaptivePresentationStyle() const override { return presentationStyle(); }
    Rect frameOfPresentedViewInContainerView() const override;
    void containerViewWillLayoutSubviews() override;

protected:
    void setAway(bool aside) override;
    void didTapOutside() override;

private:
    bool isAtBottom() const;
};

}  // namespace ui
