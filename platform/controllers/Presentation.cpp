/*
 * Decides how a presented page appears: its style for the current window width, its frame, and the
 * state from which it is animated in. Most decisions go through currentStyle(), which combines the
 * window's traits with the overridable style methods, so they can change when the window is
 * resized. The shaded variant wraps the page in a card above a dimming view and updates both
 * before each layout of the container.
 */
#include "platform/controllers/Presentation.h"

#include "platform/controllers/PageCard.h"
#include "platform/controllers/ViewController.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/views/Device.h"

namespace ui {

PresentationController::PresentationController(ViewController& presented, Weak<ViewController> presenting)
    : presented_(presented), presenting_(std::move(presenting)) {}

TraitCollection PresentationController::traitCollection() const {
    // The container covers the window, so its width counts as soon as it exists. Before that, the
    // presenter's traits stand in.
    if (View* container = containerView()) return Device::current().traitsOfWindow(container->bounds().width);
    Ref<ViewController> presenting = presentingViewController();
    return presenting ? presenting->traitCollection() : TraitCollection();
}

ModalPresentationStyle PresentationController::presentationStyle() const {
    Ref<ViewController> presented = presentedViewController();
    return presented ? presented->modalPresentationStyle() : ModalPresentationStyle::fullScreen;
}

ModalPresentationStyle PresentationController::adaptivePresentationStyle() const {
    switch (presentationStyle()) {
        case ModalPresentationStyle::pageSheet:
        case ModalPresentationStyle::formSheet:
        case ModalPresentationStyle::popover:
            return ModalPresentationStyle::fullScreen;
        case ModalPresentationStyle::fullScreen:
        case ModalPresentationStyle::overFullScreen:
        case ModalPresentationStyle::overCurrentContext:
        case ModalPresentationStyle::custom:
            break;
    }
    return presentationStyle();
}

ModalPresentationStyle PresentationController::currentStyle() const {
    // Every size class other than regular counts as compact.
    bool isCompact = traitCollection().horizontalSizeClass != SizeClass::regular;
    return isCompact ? adaptivePresentationStyle() : presentationStyle();
}

bool PresentationController::isFullScreen() const {
    ModalPresentationStyle style = currentStyle();
    // A popover or sheet also counts here once a compact window has turned it into fullScreen. In
    // a regular window it doesn't.
    return style == ModalPresentationStyle::fullScreen || style == ModalPresentationStyle::overFullScreen ||
           style == ModalPresentationStyle::custom;
}

bool PresentationController::removesPresentersView() const {
    return currentStyle() == ModalPresentationStyle::fullScreen;
}

View* PresentationController::presentedView() const {
    Ref<ViewController> presented = presentedViewController();
    return presented ? &presented->view() : nullptr;
}

Rect PresentationController::frameOfPresentedViewInContainerView() const {
    View* container = containerView();
    return container ? container->bounds() : Rect();
}

// Moves only the layer, so that safe area and layout of the page don't change.
void PresentationController::setAway(bool aside) {
    // The distance from the frame's top to the container's bottom: with a height of 800 and a
    // frame at y = 200, the page moves down by 600 and is just out of sight. Requires a container
    // and a presented view.
    double way = containerView()->bounds().maxY() - frameOfPresentedViewInContainerView().y;
    presentedView()->layer().setTransform(aside ? Transform::translation(0, way) : Transform());
}

// ShadedPresentationController.

ShadedPresentationController::ShadedPresentationController(ViewController& presented, Weak<ViewController> presenting)
    : PresentationController(presented, std::move(presenting)), card_(make<PageCard>()), shade_(make<View>()) {
    shade_->setBackgroundColor(darkShade);
    auto tap = make<TapGestureRecognizer>();
    tap->addTarget(this, [this](GestureRecognizer&) { didTapOutside(); });
    shade_->addGestureRecognizer(tap);
}

View* ShadedPresentationController::presentedView() const {
    Ref<ViewController> presented = presentedViewController();
    // A getter with a side effect: it puts the page into the card. Repeated calls are harmless
    // because hold() ignores a filled card.
    if (presented && containerView()) card_->hold(presented->view());  // else another page may contain the view
    return card_.get();
}

void ShadedPresentationController::containerViewWillLayoutSubviews() {
    shade_->setFrame(containerView()->bounds());
    // Evaluated at each layout, so the card gains or loses corners and shadow when the window's
    // width changes its style.
    card_->setRaised(currentStyle() != ModalPresentationStyle::fullScreen);
}

void ShadedPresentationController::presentationTransitionWillBegin() {
    // Index 0 keeps the shade below the card, whichever is inserted first.
    containerView()->insertSubview(shade_, 0);
    // Called directly so that the shade has its frame and the card its look before the container's
    // first layout. The call is virtual, so a popover also places its arrow here.
    containerViewWillLayoutSubviews();
}

void ShadedPresentationController::setAway(bool aside) {
    // Moves the card, since presentedView() returns it here. The shade stays in place and only
    // fades.
    PresentationController::setAway(aside);
    shade_->setAlpha(aside ? 0 : 1);
}

}  // namespace ui
