/*
 * Shows an install page in which a purchase is presented together with the app it needs. The
 * presenter drives it: processPage() adds the views that have content, and the methods for the
 * offer switch the same button and texts between the states before, during and after installation.
 * finish() then hands over to a delegate or closes the page. Layout stacks banner, purchase and
 * separator from the top and centers the offer below, inside a scroll view for small screens.
 */
#include "quellan/product/InAppPurchaseInstallPageViewController.h"

#include <algorithm>

#include "kit/models/InAppPurchaseInstallPage.h"
#include "platform/layers/Animation.h"
#include "quellan/flow/ClosePresented.h"

namespace quellan {

namespace {

// A filled button for installing the app: more conspicuous than the standard theme.
constexpr TextConfigurationTheme preInstallTheme{Theme::offerButtonTintColor, Theme::offerButtonTintColor,
                                                 ui::Color::white(), ui::Color::white(), Theme::offerButtonTintColor};

}  // namespace

InAppPurchaseInstallPageViewController::InAppPurchaseInstallPageViewController(
    Ref<InAppPurchaseInstallPagePresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : PresenterPage(presenter, std::move(artworkLoader)), presenter_(std::move(presenter)) {
    // The controller owns the presenter, so the reference back is weak; two strong ones would keep
    // both alive forever.
    presenter_->setView(Weak<InAppPurchaseInstallPagePresenterView>(this));
}

void InAppPurchaseInstallPageViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    setExtendsUnderBars(false);
    view().setBackgroundColor(ui::Color::white());
    view().insertSubview(scrollView_, 0);
    // Comes last, so that the scroll view is in place when the presenter starts to deliver
    // content.
    presenter_->viewDidLoad();
}

// Content. Views without content are not added.

void InAppPurchaseInstallPageViewController::processPage(const InAppPurchaseInstallPage& page) {
    if (page.bannerMessage) {
        // Being in the view hierarchy is also what tells the layout to reserve height for the
        // banner.
        scrollView_->addSubview(bannerView_);
        bannerView_->apply(page.bannerMessage);
    }
    if (page.lockup) {
        scrollView_->addSubviews({headerView_, separatorView_});
        headerView_->apply(*page.lockup, *artworkLoader());
    }
    if (page.parentLockup) {
        scrollView_->addSubview(offerView_);
        showApp(*page.parentLockup);
    }
    view().setNeedsLayout();
}

void InAppPurchaseInstallPageViewController::showApp(const Lockup& app) {
    showArtwork(*offerView_->iconView(), app.artwork, offerView_->iconSize(), *artworkLoader());
    offerView_->appTitleLabel()->setText(app.title);
    offerView_->appDescriptionLabel()->setText(app.subtitle);
    offerView_->setNeedsLayout();
}

// The offer.

void InAppPurchaseInstallPageViewController::show(const InstallPageOfferConfiguration& configuration,
                                                  const TextConfigurationTheme& theme) {
    offerView_->titleLabel()->setText(configuration.headerText);
    offerView_->subtitleLabel()->setText(configuration.subheaderText);
    // Progress updates pass through here repeatedly, and the button should not animate its
    // unchanged text each time.
    ui::withoutAnimation(
        [&] { offerView_->offerButton()->setConfiguration(make<TextConfiguration>(configuration.buttonText, theme)); });
    offerView_->setNeedsLayout();
    // New texts can change the height of the offer, so its position and the scrollable height must
    // be calculated again, not just its inside.
    view().setNeedsLayout();
}

void InAppPurchaseInstallPageViewController::showPreInstall(const InstallPageOfferConfiguration& configuration) {
    offerView_->setProgressView(nullptr);  // removes the progress of a failed or canceled installation
    show(configuration, preInstallTheme);
}

void InAppPurchaseInstallPageViewController::showInstallProgress(double progress,
                                                                 const InstallPageOfferConfiguration& configuration) {
    offerView_->setProgress(progress);
    show(configuration, TextConfigurationTheme::standard);
}

void InAppPurchaseInstallPageViewController::showOffer(const InstallPageOfferConfiguration& configuration) {
    // Completes a progress that is already visible. If there is none, the offer appears without
    // one.
    if (offerView_->progressView()) offerView_->setProgress(1);
    show(configuration, TextConfigurationTheme::standard);
}

void InAppPurchaseInstallPageViewController::finish() {
    if (offerView_->progressView()) offerView_->setProgress(1);
    // A delegate takes over completely: the page then does not close itself.
    if (auto delegate = delegate_.lock()) return delegate->inAppPurchaseInstallPageDidFinish();
    // Whatever is presented on top has to go first; the page follows in the callback. It is held
    // weakly, since it may be gone by then.
    quellan::dismissPresented(*this, [page = Weak<ui::ViewController>(this)] {
        if (auto open = page.lock()) open->dismissAnimated(true);
    });
}

void InAppPurchaseInstallPageViewController::addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) {
    // The owner identifies the handler, so removeTapHandlers() can find it again without comparing
    // functions.
    offerView_->addOfferTarget(std::move(owner), [handler = std::move(handler)](ui::Control&) { handler(); });
}

void InAppPurchaseInstallPageViewController::removeTapHandlers(const Weak<ui::Object>& owner) {
    // Removal goes by the object's address, so nothing happens for an owner that no longer exists.
    if (auto target = owner.lock()) offerView_->removeOfferTarget(target.get());
}

// Layout.

void InAppPurchaseInstallPageViewController::viewWillLayoutSubviews() {
    PresenterPage::viewWillLayoutSubviews();
    constexpr double compactMargin = 20, regularMargin = 30, offerPadding = 20;
    ui::TraitCollection traits = traitCollection();
    ui::Rect all{{}, view().safeAreaFrame().size()};
    double margin = (isRegularPad(traits) ? regularMargin : compactMargin) + spaceBesideContent(all.width);
    ui::Rect area = all.inset({0, margin, 0, margin});
    bannerView_->setLayoutMargins({0, margin, 0, margin});
    double bannerHeight = InstallPageBannerView::titleHeight.value(traits) + InstallPageBannerView::verticalPadding;
    // Without a banner the height is 0, and the header moves up to the top edge.
    bannerView_->setFrame({0, 0, all.width, bannerView_->superview() ? bannerHeight : 0});
    // The frames build on each other from top to bottom, so this order matters. The header is 65 +
    // 2 * 18 = 101 high.
    headerView_->setFrame(
        {area.x, bannerView_->frame().maxY(), area.width, InAppPurchaseInstallPageHeaderView::preferredHeight});
    separatorView_->setFrame({0, headerView_->frame().maxY(), all.width, hairline(traits)});

    // Center the offer in the remaining space. If it does not fit, the page scrolls.
    double top = separatorView_->frame().maxY(), room = std::max(all.height - top, 0.0);
    // Measured without a height limit, because the page can scroll.
    double height = offerView_->sizeThatFits({area.width, ui::unlimited}).height;
    // With a height of 667, a top of 102 and an offer of 300, the room is 565 and the offer starts
    // at 102 + 132.5 = 234.5. An offer taller than the room starts right at the top, not above it.
    offerView_->setFrame({area.x, top + std::max((room - height) / 2, 0.0), area.width, height});
    scrollView_->setFrame(view().bounds());
    // At least as high as the visible area. An offer of 600 in the example gives 102 + 600 + 20 =
    // 722, so the page scrolls by the excess and keeps some space at the end.
    scrollView_->setContentSize({all.width, std::max(all.height, top + height + offerPadding)});
}

}  // namespace quellan
