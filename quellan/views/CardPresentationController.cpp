/*
 * Presents a page in a container view of its own, above a blurred overlay and in front of a
 * shadow. The system calls the transition methods in order: the begin methods set up views and
 * animate alongside the transition, the end methods commit or undo. The size class decides between
 * card and full cover, and is asked anew for each frame and corner radius. The presented flag
 * changes only when a transition completes, and a notification tells others that the cover may
 * have changed.
 */
#include "quellan/views/CardPresentationController.h"

#include "platform/base/NotificationCenter.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/views/ChangeAlongside.h"
#include "quellan/views/ShadowView.h"

namespace quellan {

static constexpr double cornerRadius = 14;
static constexpr ui::Corners topCorners = ui::Corners::topLeft | ui::Corners::topRight;

// The shadow view goes into the container first, so the page's view, added when the presentation
// begins, lies in front of it.
CardPresentationController::CardPresentationController(ui::ViewController& presented,
                                                       Weak<ui::ViewController> presenting)
    : PresentationController(presented, std::move(presenting)),
      overlayView_(make<ui::VisualEffectView>(ui::VisualEffect::regular)),
      presentedContainerView_(make<ui::View>()),
      shadowView_(make<ShadowView>()) {
    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(*this, [this](ui::GestureRecognizer&) {
        if (auto page = presentedViewController()) page->dismissAnimated(true);
    });
    overlayView_->addGestureRecognizer(tap);
    shadowView_->setShadow(cardShadow);
    shadowView_->setCorner(cornerRadius, CornerStyle::continuous);
    presentedContainerView_->addSubview(shadowView_);
    fillSuperview(*shadowView_);
}

// Layout.

bool CardPresentationController::isCard() const {
    return traitCollection().horizontalSizeClass == ui::SizeClass::regular;
}

// In a window of 1000 by 800 with an article width of 600, the card starts at x = 500 - 300 = 200
// and y = 44 and is 600 by 756. Without a container or a presenting page the frame is empty.
ui::Rect CardPresentationController::frameOfPresentedViewInContainerView() const {
    auto presenting = presentingViewController();
    if (!containerView() || !presenting) return {};
    if (!isCard()) return presenting->view().bounds();
    ui::Rect window = containerView()->bounds();
    double width = presentedArticleWidth(*presenting);
    return ui::Rect(window.midX() - width / 2, window.y, width, window.height).inset(presentationInsets);
}

// Keeps overlay and card in step with the container, for example after a rotation. The page's view
// was given flexible width and height and follows its own superview.
void CardPresentationController::containerViewWillLayoutSubviews() {
    if (!containerView()) return;
    overlayView_->setFrame(containerView()->bounds());
    presentedContainerView_->setFrame(frameOfPresentedViewInContainerView());
}

// Presentation and dismissal.

void CardPresentationController::changeAlongside(std::function<void()> change) {
    // Without a presenting page there is no transition to join, and the change is dropped.
    if (auto presenting = presentingViewController()) quellan::changeAlongside(*presenting, std::move(change));
}

void CardPresentationController::presentationTransitionWillBegin() {
    auto page = presentedViewController();
    if (!containerView() || !page) return;
    overlayView_->setFrame(containerView()->bounds());
    overlayView_->setAlpha(0);
    containerView()->insertSubview(overlayView_, 0);

    ui::View& view = page->view();
    // The corner radius has no effect on the page's content unless the view clips.
    view.setClipsToBounds(true);
    view.setAutoresizing({true, true});
    view.setFrame(presentedContainerView_->bounds());
    view.layer().setMaskedCorners(topCorners);
    view.setContinuousCornerRadius(cornerRadius);
    presentedContainerView_->addSubview(view);
    // The page starts with rounded top corners in both layouts; in a compact window they flatten
    // while it moves in, since it will fill the screen.
    changeAlongside([this, page] {
        overlayView_->setAlpha(1);
        if (!isCard()) page->view().setContinuousCornerRadius(0);
    });
}

// A cancelled presentation takes back the overlay, clipping and corners, because the page's view
// outlives this controller's use of it. The presented flag was never set then.
void CardPresentationController::presentationTransitionDidEnd(bool completed) {
    if (completed) return setPresented(true);
    auto page = presentedViewController();
    if (!page) return;
    overlayView_->removeFromSuperview();
    page->view().setClipsToBounds(false);
    page->view().layer().setMaskedCorners(ui::Corners::all);
    page->view().setContinuousCornerRadius(0);
}

void CardPresentationController::dismissalTransitionWillBegin() {
    changeAlongside([this] {
        overlayView_->setAlpha(0);
        auto page = presentedViewController();
        if (!page) return;
        // Rounds the corners again on the way out, which a compact window had flattened.
        page->view().setContinuousCornerRadius(cornerRadius);
        page->view().layer().setMaskedCorners(ui::Corners::all);
        page->updateStatusBarAppearance();
    });
}

void CardPresentationController::dismissalTransitionDidEnd(bool completed) {
    // After a cancelled dismissal the page is still presented, so overlay and flag stay.
    if (!completed) return;
    overlayView_->removeFromSuperview();
    setPresented(false);
}

// The flag is set before the notification is posted, so observers that ask coversEverything() get
// the new answer.
void CardPresentationController::setPresented(bool isPresented) {
    isPresented_ = isPresented;
    ui::NotificationCenter::main().post(didChangeCover);
}

void CardPresentationController::willTransition(const ui::TraitCollection& traits,
                                                ui::TransitionCoordinator& coordinator) {
    PresentationController::willTransition(traits, coordinator);
    // The block holds the controller weakly, since the page may be gone by the time it runs. It
    // posts the notification although the flag is unchanged, because coversEverything() also
    // depends on the size class.
    coordinator.animateAlongside([self = Weak<CardPresentationController>(this)] {
        auto card = self.lock();
        auto page = card ? card->presentedViewController() : nullptr;
        if (!page || !card->containerView()) return;
        page->view().setContinuousCornerRadius(card->isCard() ? cornerRadius : 0);
        card->overlayView_->setFrame(card->containerView()->bounds());
        ui::NotificationCenter::main().post(didChangeCover);
    });
}

}  // namespace quellan
