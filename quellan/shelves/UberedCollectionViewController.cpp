/*
 * Shows an artwork as a large header in front of the list, and keeps insets, navigation bar and
 * status bar in step with it. The header view and its scroll coordinator are created and removed
 * together, so either one being null means that there is no header. Changes of the header's height
 * mark the insets as invalid, and the next layout pass reserves the space and positions the header
 * again. The bar is attached while the page is in front without an overlay, and has to be reset
 * when that ends, because other pages of the stack share it.
 */
#include "quellan/shelves/UberedCollectionViewController.h"

#include <algorithm>

#include "platform/controllers/NavigationController.h"
#include "platform/layers/Animation.h"
#include "platform/lists/RefreshControl.h"
#include "quellan/shelves/UberScrollCoordinator.h"
#include "quellan/views/ChangeAlongside.h"

namespace quellan {

namespace {

bool isSame(const Ref<Artwork>& one, const Ref<Artwork>& other) {
    // Compares keys, so a new object for the same artwork doesn't restart the header. Two nulls
    // are the same, and null differs from any artwork.
    return one && other ? one->key() == other->key() : one == other;
}

}  // namespace

UberedCollectionViewController::UberedCollectionViewController(Ref<ui::CollectionViewLayout> layout,
                                                               Ref<BasePresenter> presenter,
                                                               Ref<ArtworkLoader> artworkLoader)
    : StoreCollectionViewController(std::move(layout), std::move(presenter), std::move(artworkLoader)) {}

UberedCollectionViewController::~UberedCollectionViewController() {
    if (lateScroll_) lateScroll_->cancel();
}

void UberedCollectionViewController::viewDidLoad() {
    StoreCollectionViewController::viewDidLoad();
    view().setBackgroundColor(ui::Color::white());
    collectionView().setBackgroundColor(ui::Color::white());
    if (!uber_) return;
    makeHeader();
    showUber();
}

// Header image.

void UberedCollectionViewController::setUber(Ref<Artwork> artwork) {
    // The new artwork is stored in any case. If the list isn't loaded yet, viewDidLoad() shows it
    // later.
    if (isSame(std::exchange(uber_, artwork), artwork) || !collectionViewIfLoaded()) return;
    if (!uber_) return removeHeader();
    if (!uberHeaderView_) makeHeader();
    showUber();
}

double UberedCollectionViewController::currentUberHeight() const {
    return uberHeaderView_ ? uberHeaderView_->intrinsicContentSize().height : 0;
}

void UberedCollectionViewController::showUber() {
    uberHeaderView_->setImage(nullptr);
    uberHeaderView_->setImageColor(uber_->backgroundColor);
    // Forgets the width requested for the previous artwork, which could otherwise make fetchUber()
    // skip this one.
    fetchedWidth_.reset();
    fetchUber();
}

// Loads the image, unless one that is wide enough for the page was already requested.
void UberedCollectionViewController::fetchUber() {
    double width = view().bounds().width;
    if (fetchedWidth_ && width <= *fetchedWidth_) return;
    auto image = UberHeaderView::artworkConfig(*uber_, width);
    // If a page 390 wide requests an image 400 wide, no other is loaded until the page is wider
    // than 400. Taking at least the page's width matters when the image is narrower: otherwise,
    // each layout pass would request it again.
    fetchedWidth_ = std::max(width, image.size.width);
    artworkLoader()->fetchArtwork(image, ResourceLoadReason::display, uberHeaderView_);
}

void UberedCollectionViewController::makeHeader() {
    // The page owns the header and the coordinator, whose callbacks would keep the page alive if
    // they held it strongly.
    Weak<UberedCollectionViewController> self(this);
    uberHeaderView_ = make<UberHeaderView>();
    uberHeaderView_->setTitleLayoutMargins(pageMarginInsets());
    uberHeaderView_->setNavigationItem(navigationItem());
    // Set after margins and title, so that the initial values don't trigger it.
    uberHeaderView_->setSizeChangeObserver([self] {
        if (auto page = self.lock()) page->invalidateContentInsets();
    });
    uberScrollCoordinator_ = make<UberScrollCoordinator>(uberHeaderView_, collectionView());
    uberScrollCoordinator_->setStatusBarOpacityHandler([self](double backgroundOpacity, double velocity) {
        if (auto page = self.lock()) page->followStatusBar(backgroundOpacity, velocity);
    });

    // The header displays the title now, and therefore also the title's accessory view.
    uberHeaderView_->setTitleAccessoryView(navigationItem().largeTitleAccessoryView());
    // A view can have one parent at a time, so the bar has to give up the accessory.
    navigationItem().setLargeTitleAccessoryView(nullptr);
    updateNavigationBarForLargeTitleChange();
    view().insertSubviewAbove(uberHeaderView_, collectionView());
    // Does nothing yet if the page isn't in front; viewWillAppear() attaches the bar then.
    attachNavigationBar();
    invalidateContentInsets();
}

void UberedCollectionViewController::removeHeader() {
    // Otherwise, an image that arrives late would still go to the removed header.
    artworkLoader()->forgetFetch(uberHeaderView_);
    // Must come before the coordinator is dropped, as it holds the reference to the bar it
    // changed.
    uberScrollCoordinator_->resetNavigationBar();
    uberScrollCoordinator_ = nullptr;
    // Cleared before the next call, so that displayAccessoryView() returns the accessory to the
    // navigation item and not to the old header.
    auto header = std::exchange(uberHeaderView_, nullptr);
    displayAccessoryView(header->titleAccessoryView());
    updateNavigationBarForLargeTitleChange();
    header->removeFromSuperview();
    if (auto control = collectionView().refreshControl()) {
        control->setColor(ui::Color::gray());
        // Reverses showRefreshControl(), which had moved the control out of the list.
        collectionView().insertSubview(control, 0);
    }
    // Reset here because adjustContentInsets() does nothing without a coordinator.
    collectionView().setContentInset({});
    collectionView().setScrollIndicatorInsets({});
    invalidateContentInsets();
}

void UberedCollectionViewController::displayAccessoryView(Ref<ui::View> accessory) {
    if (!uberHeaderView_) return StoreCollectionViewController::displayAccessoryView(std::move(accessory));
    uberHeaderView_->setTitleAccessoryView(std::move(accessory));
    // Setting an accessory doesn't notify the size observer, although it can change the title's
    // height.
    invalidateContentInsets();
}

// Insets.

void UberedCollectionViewController::invalidateContentInsets() {
    // Several changes before the next layout pass lead to a single adjustment.
    areContentInsetsInvalid_ = true;
    if (isViewLoaded()) view().setNeedsLayout();
}

void UberedCollectionViewController::viewSafeAreaInsetsDidChange() {
    StoreCollectionViewController::viewSafeAreaInsetsDidChange();
    invalidateContentInsets();
}

void UberedCollectionViewController::viewDidLayoutSubviews() {
    StoreCollectionViewController::viewDidLayoutSubviews();
    if (uberHeaderView_) {
        fetchUber();
        // Width and margins are updated before the flag is read below, so their effect on the
        // height is included in this same pass.
        if (uberScrollCoordinator_->updateHeaderWidth()) areContentInsetsInvalid_ = true;
        uberHeaderView_->setTitleLayoutMargins(pageMarginInsets());
        showRefreshControl();
    }
    // The flag is cleared before the adjustment, so an invalidation that occurs during it is kept
    // for the next pass.
    if (std::exchange(areContentInsetsInvalid_, false)) adjustContentInsets();
}

// Moves the refresh control from the list to the page, since the header would cover it.
void UberedCollectionViewController::showRefreshControl() {
    auto control = collectionView().refreshControl();
    // Once the control is in the page's view, later layout passes leave it there.
    if (!control || control->superview() == &view()) return;
    control->setColor(ui::Color::white());
    view().insertSubviewAbove(control, *uberHeaderView_);
}

void UberedCollectionViewController::adjustContentInsets() {
    if (!uberScrollCoordinator_) return;
    ui::EdgeInsets inset = uberScrollCoordinator_->suggestedContentInset();
    // Set before didScroll(), which calculates the header's offset from this inset.
    collectionView().setContentInset(inset);
    collectionView().setScrollIndicatorInsets(inset);
    uberScrollCoordinator_->didScroll();  // the new insets may not have scrolled the list
}

void UberedCollectionViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    StoreCollectionViewController::viewWillTransition(size, coordinator);
    if (!uberScrollCoordinator_) return;
    invalidateContentInsets();  // the title may need another height at the new width
    // Holds the coordinator itself, so the animation can finish even if the header is removed
    // meanwhile.
    coordinator.animateAlongside([header = uberScrollCoordinator_] {
        header->updateHeaderWidth();
        header->didScroll();
    });
}

// Navigation bar. Follows the header while this page is in front and has no overlay.

void UberedCollectionViewController::attachNavigationBar() {
    // A bar that is already attached is kept, which allows calls from several places without
    // repeated updates.
    if (!uberScrollCoordinator_ || !isInFront_ || overlayView() || uberScrollCoordinator_->navigationBar()) return;
    auto* stack = navigationController();
    // Without a stack there is no bar, but attach() still reports the opacity for the status bar.
    uberScrollCoordinator_->attach(stack ? &stack->navigationBar() : nullptr);
}

void UberedCollectionViewController::viewWillAppear(bool animated) {
    StoreCollectionViewController::viewWillAppear(animated);
    // Set first, since attachNavigationBar() refuses to work for a page that isn't in front.
    isInFront_ = true;
    changeAlongside(*this, [self = Weak<UberedCollectionViewController>(this)] {
        if (auto page = self.lock()) page->attachNavigationBar();
    });
}

void UberedCollectionViewController::viewDidAppear(bool animated) {
    constexpr double timeToSettle = 0.1;
    StoreCollectionViewController::viewDidAppear(animated);
    if (!uberScrollCoordinator_) return;
    // Positions the header once more after the delay, in case the list's offset or insets changed
    // without a scroll step.
    lateScroll_ = ui::MainQueue::after(timeToSettle, [self = Weak<UberedCollectionViewController>(this)] {
        if (auto page = self.lock()) page->didScroll(page->collectionView());
    });
}

void UberedCollectionViewController::viewWillDisappear(bool animated) {
    StoreCollectionViewController::viewWillDisappear(animated);
    if (presentedViewController()) return;  // the presented page covers the bar, too
    // Prevents a later change, such as the removal of an overlay, from attaching the bar to a page
    // that has left.
    isInFront_ = false;
    if (lateScroll_) lateScroll_->cancel();
    // The closure keeps the coordinator alive, so the shared bar is reset even if the page is
    // destroyed first.
    if (uberScrollCoordinator_)
        changeAlongside(*this, [header = uberScrollCoordinator_] { header->resetNavigationBar(); });
}

// For a page that is removed from its stack while it presents another page: viewWillDisappear() has not reset the bar.
void UberedCollectionViewController::didMoveToParent(ui::ViewController* parent) {
    StoreCollectionViewController::didMoveToParent(parent);
    // Has no effect if the bar was already reset.
    if (!parent && uberScrollCoordinator_) uberScrollCoordinator_->resetNavigationBar();
}

void UberedCollectionViewController::setOverlayView(Ref<ui::View> overlay) {
    StoreCollectionViewController::setOverlayView(std::move(overlay));
    // The base class has stored the new overlay by now. With an overlay, the bar becomes opaque
    // and attachNavigationBar() returns early; once it is removed, the bar is attached again.
    if (overlayView() && uberScrollCoordinator_) uberScrollCoordinator_->resetNavigationBar();
    attachNavigationBar();
}

// Over the image, the status bar has light text.
void UberedCollectionViewController::followStatusBar(double backgroundOpacity, double velocity) {
    // At an opacity of 0.4 the text is light, and from 0.5 on it is standard. An overlay hides the
    // image, so the text is standard at any opacity.
    bool isOverImage = backgroundOpacity < 0.5 && !overlayView();
    auto style = isOverImage ? ui::StatusBarStyle::lightContent : ui::StatusBarStyle::standard;
    // Scroll steps that don't cross the threshold end here, without an animation.
    if (style == statusBarStyle_) return;
    ui::animate(appearanceChangeDuration(velocity), [&] {
        statusBarStyle_ = style;
        updateStatusBarAppearance();
    });
}

// Scrolling.

void UberedCollectionViewController::didScroll(ui::ScrollView&) {
    if (uberScrollCoordinator_) uberScrollCoordinator_->didScroll();
}

void UberedCollectionViewController::willEndDragging(ui::ScrollView&, ui::Point velocity, ui::Point& target) {
    // The coordinator may change the target in place, which decides where the list comes to rest.
    if (uberScrollCoordinator_) uberScrollCoordinator_->willEndDragging(velocity.y, target);
}

}  // namespace quellan
