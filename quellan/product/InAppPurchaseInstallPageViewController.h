/*
 * Declares the page that leads from an app to its in-app purchase, and the delegate that hears
 * when the page is done. The page is driven through the overridden view functions: processPage()
 * takes its data, three show functions present the stages of the offer, and finish() ends it. The
 * controller holds its presenter strongly and its delegate weakly. The subviews are created
 * together with the controller and stay the same objects until its end.
 */
#pragma once

#include "kit/presenters/InAppPurchaseInstallPagePresenter.h"
#include "platform/controllers/ViewController.h"
#include "platform/lists/ScrollView.h"
#include "quellan/offers/InstallPageBannerView.h"
#include "quellan/offers/InstallPageOfferView.h"
#include "quellan/offers/TextConfiguration.h"
#include "quellan/product/InAppPurchaseInstallPageHeaderView.h"
#include "quellan/views/PresenterPage.h"
#include "quellan/views/SeparatorView.h"

namespace quellan {

// The controller keeps only a weak reference, so whoever implements this has to be kept alive
// elsewhere until the page finishes.
class InAppPurchaseInstallPageDelegate {
public:
    virtual ~InAppPurchaseInstallPageDelegate() = default;

    virtual void inAppPurchaseInstallPageDidFinish() = 0;
};

// Offers an in-app purchase together with its app, which the user must install first.
class InAppPurchaseInstallPageViewController : public PresenterPage<ui::ViewController>,
                                               public virtual InAppPurchaseInstallPagePresenterView {
public:
    InAppPurchaseInstallPageViewController(Ref<InAppPurchaseInstallPagePresenter> presenter,
                                           Ref<ArtworkLoader> artworkLoader);

    void setDelegate(Weak<InAppPurchaseInstallPageDelegate> delegate) { delegate_ = std::move(delegate); }

    const Ref<InAppPurchaseInstallPageHeaderView>& headerView() const { return headerView_; }
    const Ref<InstallPageOfferView>& offerView() const { return offerView_; }

    // The scroll view belongs to the controller, so the pointer must not be used after the
    // controller is gone.
    ui::ScrollView* contentScrollView() override { return scrollView_.get(); }
    void viewDidLoad() override;
    void viewWillLayoutSubviews() override;

    // Does nothing, since the content arrives through processPage() and the show functions.
    void reloadData() override {}
    void processPage(const InAppPurchaseInstallPage& page) override;
    void showPreInstall(const InstallPageOfferConfiguration& configuration) override;
    void showInstallProgress(double progress, const InstallPageOfferConfiguration& configuration) override;
    void showOffer(const InstallPageOfferConfiguration& configuration) override;
    void finish() override;  // notifies the delegate, or closes the page if there is none
    // The owner identifies the handlers: removeTapHandlers() takes the same object to drop them
    // again.
    void addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) override;
    void removeTapHandlers(const Weak<ui::Object>& owner) override;

private:
    void show(const InstallPageOfferConfiguration& configuration, const TextConfigurationTheme& theme);
    void showApp(const Lockup& app);

    const Ref<InAppPurchaseInstallPagePresenter> presenter_;
    const Ref<ui::ScrollView> scrollView_ = make<ui::ScrollView>();  // contains the views below
    const Ref<InstallPageBannerView> bannerView_ = make<InstallPageBannerView>();
    const Ref<InAppPurchaseInstallPageHeaderView> headerView_ = make<InAppPurchaseInstallPageHeaderView>();
    const Ref<SeparatorView> separatorView_ = make<SeparatorView>();
    const Ref<InstallPageOfferView> offerView_ = make<InstallPageOfferView>();
    Weak<InAppPurchaseInstallPageDelegate> delegate_;
};

}  // namespace quellan
