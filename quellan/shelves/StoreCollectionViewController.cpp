#include "quellan/shelves/StoreCollectionViewController.h"

#include "platform/base/MainQueue.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

namespace {

// Another one may be in sight in the new room, or none. The list itself is laid out after its page.
void lookForVideosOnceLaidOut(StoreCollectionViewController& laidOut) {
    ui::MainQueue::post([weak = Weak<StoreCollectionViewController>(laidOut)] {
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
    if (collectionViewDelegate_) collectionView().setDelegate(collectionViewDelegate_);
    if (collectionViewDataSource_) collectionView().setDataSource(collectionViewDataSource_);
    if (statusBarBackgroundView_) view().addSubview(statusBarBackgroundView_);
    PresenterPage::viewDidLoad();  // the overlay goes in front
}

void StoreCollectionViewController::viewDidLayoutSubviews() {
    PresenterPage::viewDidLayoutSubviews();
    lookForVideosOnceLaidOut(*this);
    if (!statusBarBackgroundView_) return;
    double height = view().safeAreaInsets().top - roomForLargeTitle();
    statusBarBackgroundView_->setFrame({0, 0, view().bounds().width, height});
}

// The title moves away with the list. What stays in its place would hide the list.
double StoreCollectionViewController::roomForLargeTitle() const {
    auto* stack = navigationController();
    if (!stack || stack->isNavigationBarHidden()) return 0;
    return stack->navigationBar().sizeThatFits(stack->view().bounds().size()).height - ui::NavigationBar::rowHeight;
}

void StoreCollectionViewController::setStatusBarBackgroundView(Ref<ui::View> background) {
    if (statusBarBackgroundView_) statusBarBackgroundView_->removeFromSuperview();
    statusBarBackgroundView_ = std::move(background);
    if (!statusBarBackgroundView_ || !isViewLoaded()) return;
    view().addSubview(statusBarBackgroundView_);
    if (overlayView()) view().bringToFront(*overlayView());
}

// The title.

void StoreCollectionViewController::setPrefersLargeTitle(bool prefers) {
    prefersLargeTitle_ = prefers;
    updateNavigationBarForLargeTitleChange();
}

void StoreCollectionViewController::updateNavigationBarForLargeTitleChange() {
    navigationItem().setLargeTitleMode(prefersLargeTitleInNavigationBar() ? ui::LargeTitleMode::always
                                                                          : ui::LargeTitleMode::never);
}

void StoreCollectionViewController::displayAccessoryView(Ref<ui::View> accessory) {
    navigationItem().setLargeTitleAccessoryView(std::move(accessory));
}

bool StoreCollectionViewController::isTopLevelViewController() const {
    auto* stack = navigationController();
    return stack && !stack->viewControllers().empty() && stack->viewControllers().front() == this;
}

// The list.

void StoreCollectionViewController::setCollectionViewDelegate(Ref<ui::CollectionViewDelegate> delegate) {
    collectionViewDelegate_ = std::move(delegate);
    if (auto* list = collectionViewIfLoaded()) list->setDelegate(collectionViewDelegate_);
}

void StoreCollectionViewController::setCollectionViewDataSource(Ref<ui::CollectionViewDataSource> dataSource) {
    collectionViewDataSource_ = std::move(dataSource);
    if (auto* list = collectionViewIfLoaded()) list->setDataSource(collectionViewDataSource_);
}

}  // namespace quellan
