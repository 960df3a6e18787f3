#pragma once

#include "platform/controllers/Presentation.h"
#include "platform/views/VisualEffectView.h"
#include "quellan/Kit.h"

namespace quellan {

class ShadowView;

// Raises a page on a card over the blurred one below. A tap beside the card closes it. In a compact window the page
// covers everything.
class CardPresentationController : public ui::PresentationController {
public:
    static constexpr ui::EdgeInsets presentationInsets{44, 0, 0, 0};  // of the card in the window
    static constexpr const char* didChangeCover = "CardPresentationController.didChangeCover";

    CardPresentationController(ui::ViewController& presented, Weak<ui::ViewController> presenting);

    bool coversEverything() const { return isThere_ && !isCard(); }

    ui::ModalPresentationStyle presentationStyle() const override { return ui::ModalPresentationStyle::overFullScreen; }
    ui::ModalPresentationStyle adaptivePresentationStyle() const override {
        return ui::ModalPresentationStyle::fullScreen;
    }
    bool isFullScreen() const override { return true; }
    bool removesPresentersView() const override { return false; }
    ui::View* presentedView() const override { return presentedContainerView_.get(); }
    ui::Rect frameOfPresentedViewInContainerView() const override;

    void containerViewWillLayoutSubviews() override;
    void presentationTransitionWillBegin() override;
    void presentationTransitionDidEnd(bool completed) override;
    void dismissalTransitionWillBegin() override;
    void dismissalTransitionDidEnd(bool completed) override;
    void willTransition(const ui::TraitCollection& traits, ui::TransitionCoordinator& coordinator) override;

private:
    bool isCard() const;
    void changeAlongside(std::function<void()> change);
    void setThere(bool isThere);

    const Ref<ui::VisualEffectView> overlayView_;
    const Ref<ui::View> presentedContainerView_;
    const Ref<ShadowView> shadowView_;  // behind the page, in the container
    bool isThere_ = false;              // from the end of its way here to the end of its way back
};

}  // namespace quellan
