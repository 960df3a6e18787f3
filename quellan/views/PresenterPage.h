#pragma once

#include <utility>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/presenters/BasePresenter.h"
#include "kit/presenters/PresenterView.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/views/ErrorShieldView.h"
#include "quellan/views/LoadingShieldView.h"

namespace quellan {

// Base of pages with a presenter. Covers the page with a shield while it is loading or if it failed.
//
// Subclasses store the presenter again, with its concrete type, and override what they display differently.
template <class Controller>
class PresenterPage : public MeasuredPage<Controller>, public virtual ActionPresenterView {
public:
    // The view that covers the whole page, or null.
    const Ref<ui::View>& overlayView() const { return overlayView_; }
    virtual void setOverlayView(Ref<ui::View> view) {
        if (overlayView_) overlayView_->removeFromSuperview();
        if (artworkLoader_ && ui::as<ErrorShieldView>(overlayView_)) artworkLoader_->retryFailedViews();
        overlayView_ = std::move(view);
        if (this->isViewLoaded()) placeOverlayView();
    }

    void showLoading() override { setOverlayView(make<LoadingShieldView>()); }
    void hideLoading() override {
        if (ui::as<LoadingShieldView>(overlayView_)) setOverlayView(nullptr);
    }
    void showUpdateError(const Ref<ui::Error>& error) override { showError(error, presenter_); }
    void perform(Ref<Action> action, Sender sender) override {
        quellan::perform(*this, std::move(action), std::move(sender));
    }

    void viewDidLoad() override {
        MeasuredPage<Controller>::viewDidLoad();
        placeOverlayView();
    }
    void viewWillAppear(bool animated) override {
        MeasuredPage<Controller>::viewWillAppear(animated);
        if (artworkLoader_) artworkLoader_->setOccluded(false);
    }
    void viewDidDisappear(bool animated) override {
        MeasuredPage<Controller>::viewDidDisappear(animated);
        if (artworkLoader_) artworkLoader_->setOccluded(true);
    }
    void viewDidLayoutSubviews() override {
        MeasuredPage<Controller>::viewDidLayoutSubviews();
        if (overlayView_) overlayView_->setFrame(this->view().bounds());
    }

protected:
    // presenter: null for pages that show no errors. artworkLoader: null for pages without images.
    template <class... Arguments>
    PresenterPage(Ref<BasePresenter> presenter, Ref<ArtworkLoader> artworkLoader, Arguments&&... arguments)
        : MeasuredPage<Controller>(std::forward<Arguments>(arguments)...),
          presenter_(std::move(presenter)),
          artworkLoader_(std::move(artworkLoader)) {}

    // Covers the page with an error and a button to retry.
    void showError(const Ref<ui::Error>& error, const Weak<BasePresenter>& presenter) {
        setOverlayView(ErrorShieldView::make(error, [presenter] {
            if (auto asked = presenter.lock()) asked->reload(true);
        }));
    }

    const Ref<ArtworkLoader>& artworkLoader() const { return artworkLoader_; }

private:
    void placeOverlayView() {
        if (!overlayView_) return;
        overlayView_->setFrame(this->view().bounds());
        this->view().addSubview(overlayView_);
    }

    const Ref<BasePresenter> presenter_;
    const Ref<ArtworkLoader> artworkLoader_;  // used by this page only, since it is paused while the page is off screen
    Ref<ui::View> overlayView_;
};

}  // namespace quellan
