#pragma once

#include "platform/controllers/Presentation.h"
#include "platform/views/VisualEffectView.h"
#include "quellan/Kit.h"

namespace quellan {

class ShadowView;

// Presents a page as a card over the blurred page below. A tap outside of the card dismisses it. In compact windows,
// the page covers everything.
class CardPresentationController : public ui::PresentationController {
public:
    static constexpr ui::EdgeInsets presentationInsets{44, 0, 0, 0};  // the space above the card
    static constexpr const char* didChangeCover = "CardPresentationController.didChangeCover";

    CardPresentationController(ui::ViewController& presented, Weak<ui::ViewController> presenting);

    bool coversEverything() const { return isPresented_ && !isCard(); }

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
    void setPresented(bool isPresented);

    const Ref<ui::VisualEffectView> overlayView_;
    const Ref<ui::View> presentedContainerView_;
    const Ref<ShadowView> shadowView_;  // behind the page's view
    bool isPresented_ = false;          // from the end of the presentation to the end of the dismissal
};

}  // namespace quellan
