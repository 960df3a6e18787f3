/*
 * Gives a list page a large title, a background behind the status bar, and optionally a separate
 * delegate and data source. The setters for the background, delegate and data source can be called
 * before or after the view is loaded: they store the object, and either apply it at once or leave
 * that to viewDidLoad(). Layout passes resize the background and schedule an update of the videos.
 */
#include "quellan/shelves/StoreCollectionViewController.h"

#include "platform/base/MainQueue.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

namespace {

// After a layout pass, other videos may be visible. Deferred, since the list is laid out after its page.
void updateVideosAfterLayout(StoreCollectionViewController& controller) {
    // The page may be gone by the time the task runs, so it is held weakly and looked up again.
    ui::MainQueue::post([weak = Weak<StoreCollectionViewController>(controller)] {
        auto page = weak.lock();
        auto coordinator = page ? nearestVideoPlaybackCoordinator(*page) : nullptr;
        if (coordinator) coordinator->didScroll(page->collectionView());
    });
}

}  // namespace

StoreCollectionViewController::StoreCollectionViewController(Ref<ui::CollectionViewLayout> layout,
                                                             Ref<BasePresenter> presenter,
                                                             Ref<ArtworkLoader> artworkLoader)
    : PresenterPage(std::move(presenter), std::move(artworkLoader), std::move(layout)) {}

void StoreCollectionViewController::viewDidLoad() {
    navigationItem().setLargeTitleMayWrap(true);
    updateNavigationBarForLargeTitleChange();
    // Objects that were set before loading reach the list here. Without them, the list keeps the
    // delegate and data source it has.
    if (collectionViewDelegate_) collectionView().setDelegate(collectionViewDelegate_);
    if (collectionViewDataSource_) collectionView().setDataSource(collectionViewDataSource_);
    if (statusBarBackgroundView_) view().addSubview(statusBarBackgroundView_);
    PresenterPage::viewDidLoad();  // adds the overlay in front
}

void StoreCollectionViewController::viewDidLayoutSubviews() {
    PresenterPage::viewDidLayoutSubviews();
    updateVideosAfterLayout(*this);
    if (!statusBarBackgroundView_) return;
    // With a top safe area of 148, of which a large title takes 52, the background is 96 high.
    double height = view().safeAreaInsets().top - largeTitleHeight();
    statusBarBackgroundView_->setFrame({0, 0, view().bounds().width, height});
}

// Excluded from the status bar background, which would otherwise cover the list when the large title is scrolled away.
double StoreCollectionViewController::largeTitleHeight() const {
    auto* stack = navigationController();
    if (!stack || stack->isNavigationBarHidden()) return 0;
    // What the bar needs beyond its ordinary row is the large title: if the row is 44 high and the
    // bar needs 96, the result is 52.
    return stack->navigationBar().sizeThatFits(stack->view().bounds().size()).height - ui::NavigationBar::rowHeight;
}

void StoreCollectionViewController::setStatusBarBackgroundView(Ref<ui::View> background) {
    if (statusBarBackgroundView_) statusBarBackgroundView_->removeFromSuperview();
    statusBarBackgroundView_ = std::move(background);
    // Before the view is loaded, storing the background is enough, as viewDidLoad() adds it.
    if (!statusBarBackgroundView_ || !isViewLoaded()) return;
    view().addSubview(statusBarBackgroundView_);
    // The background was just added in front of everything, including an overlay, which has to
    // cover it.
    if (overlayView()) view().bringToFront(*overlayView());
}

// Title.

void StoreCollectionViewController::setPrefersLargeTitle(bool prefers) {
    prefersLargeTitle_ = prefers;
    updateNavigationBarForLargeTitleChange();
}

void StoreCollectionViewController::updateNavigationBarForLargeTitleChange() {
    // Asks the virtual function instead of reading the field, so that a subclass can keep the
    // large title out of the bar without losing the stored preference.
    navigationItem().setLargeTitleMode(prefersLargeTitleInNavigationBar() ? ui::LargeTitleMode::always
                                                                          : ui::LargeTitleMode::never);
}

void StoreCollectionViewController::displayAccessoryView(Ref<ui::View> accessory) {
    navigationItem().setLargeTitleAccessoryView(std::move(accessory));
}

bool StoreCollectionViewController::isTopLevelViewController() const {
    auto* stack = navigationController();
    // False without a stack, and also for a page inside a container, since the stack then holds
    // the container and not this page.
    return stack && !stack->viewControllers().empty() && stack->viewControllers().front() == this;
}

// List.

void StoreCollectionViewController::setCollectionViewDelegate(Ref<ui::CollectionViewDelegate> delegate) {
    collectionViewDelegate_ = std::move(delegate);
    if (auto* list = collectionViewIfLoaded()) list->setDelegate(collectionViewDelegate_);
}

void StoreCollectionViewController::setCollectionViewDataSource(Ref<ui::CollectionViewDataSource> dataSource) {
    collectionViewDataSource_ = std::move(dataSource);
    if (auto* list = collectionViewIfLoaded()) list->setDataSource(collectionViewDataSource_);
}

}  // namespace quellan
