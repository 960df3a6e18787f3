/*
 * Connects a presenter to the list of shelves and passes view events on to the helpers that react
 * to them. The presenter calls back to show content, errors and the loading state of the next
 * page. After a reload, the page waits for the content to be laid out, prefetches the visible
 * shelves and checks whether more content is needed. Scroll events feed both pagination and video
 * playback.
 */
#include "quellan/shelves/BaseShelfViewController.h"

#include "kit/base/VLKLog.h"

namespace quellan {

// The base class receives copies because both arguments are still needed. Once presenter_ has
// taken over the presenter, the later members use presenter_ and not the emptied parameter.
BaseShelfViewController::BaseShelfViewController(Ref<BaseShelfPresenter> presenter, Ref<ArtworkLoader> artworkLoader,
                                                 Ref<ShelfDataSource> dataSource)
    : ShelfPageViewController(make<CollectionViewTableFlowLayout>(), presenter, artworkLoader, std::move(dataSource)),
      presenter_(std::move(presenter)),
      videoPlaybackCoordinator_(make<VideoPlaybackCoordinator>(this)),
      appearance_(presenter_, artworkLoader, videoPlaybackCoordinator_),
      scrollViewDelegateCoordinator_(make<ScrollViewDelegateCoordinator>()),
      infiniteScrollCoordinator_(make<InfiniteScrollCoordinator>(presenter_)) {
    scrollViewDelegateCoordinator_->addScrollCoordinator(infiniteScrollCoordinator_);
    // Comes last, when all coordinators exist, since the presenter can reach the page from here
    // on.
    presenter_->setView(this);
}

// View lifecycle.

void BaseShelfViewController::viewDidLoad() {
    ShelfPageViewController::viewDidLoad();
    // Pagination is off while the presenter starts, so that scroll events during its viewDidLoad()
    // do not request another page.
    infiniteScrollCoordinator_->setEnabled(false);
    presenter_->viewDidLoad();
    infiniteScrollCoordinator_->setEnabled(true);
}

void BaseShelfViewController::viewDidAppear(bool animated) {
    ShelfPageViewController::viewDidAppear(animated);
    appearance_.begin();
}

void BaseShelfViewController::viewWillDisappear(bool animated) {
    ShelfPageViewController::viewWillDisappear(animated);
    appearance_.end();
}

// Loading.

void BaseShelfViewController::hideLoading() {
    ShelfPageViewController::hideLoading();
    appearance_.loadingDidEnd();
}

void BaseShelfViewController::showUpdateError(const Ref<ui::Error>& error) {
    setOverlayView(makeErrorShieldView(error, *presenter_));
}

// Content.

void BaseShelfViewController::reloadData() {
    ShelfPageViewController::reloadData();
    auto* list = collectionViewIfLoaded();
    auto layout = list ? ui::as<CollectionViewTableFlowLayout>(list->collectionViewLayout()) : nullptr;
    // Nothing to follow up before the list is loaded or if it uses another kind of layout.
    if (!layout) return;
    // The callback may run after the page is gone, so it holds the page weakly and touches the
    // layout only if the page still exists.
    appearance_.contentDidChange(*layout, [self = Weak<BaseShelfViewController>(this), layout = layout.get()] {
        if (auto page = self.lock()) page->didLayOutContent(*layout);
    });
}

void BaseShelfViewController::didLayOutContent(CollectionViewTableFlowLayout& layout) {
    prefetchHorizontalShelves(collectionView(), layout.visibleSections());

    // Loads the next page if the content ends on the screen or shortly below. Composite pages do so for embedded pages.
    ui::MainQueue::post([self = Weak<BaseShelfViewController>(this)] {
        auto page = self.lock();
        if (page && page->collectionView().isScrollEnabled())
            page->infiniteScrollCoordinator_->didScroll(page->collectionView());
    });
}

// Pagination. The last section has a footer while the next page is loading.

void BaseShelfViewController::showNextPageLoading() { showFooter(true); }

void BaseShelfViewController::hideNextPageLoading() { showFooter(false); }

void BaseShelfViewController::showFooter(bool isPreparingNextPage) {
    // Repeated calls with the same state do not invalidate the layout again.
    if (shelfDataSource().isPreparingNextPage() == isPreparingNextPage) return;
    // The data source must know the new state before the layout is invalidated, because the next
    // layout pass decides about the footer from it.
    shelfDataSource().setPreparingNextPage(isPreparingNextPage);
    if (auto* list = collectionViewIfLoaded()) list->collectionViewLayout()->invalidateLayout();
}

// Unlike showUpdateError(), this leaves the shelves on screen without an overlay, as the pages
// loaded so far are still usable.
void BaseShelfViewController::showNextPageError(const Ref<ui::Error>& error) {
    VLKLog("Could not load next page of shelves, reason: " + error->description(), LogType::error);
}

// Scrolling.

void BaseShelfViewController::didScroll(ui::ScrollView& list) {
    ShelfPageViewController::didScroll(list);
    scrollViewDelegateCoordinator_->didScroll(list);
    videoPlaybackCoordinator_->didScroll(list);
}

void BaseShelfViewController::willBeginDecelerating(ui::ScrollView& list) {
    scrollViewDelegateCoordinator_->willBeginDecelerating(list);
}

void BaseShelfViewController::didEndDecelerating(ui::ScrollView& list) {
    scrollViewDelegateCoordinator_->didEndDecelerating(list);
}

}  // namespace quellan
