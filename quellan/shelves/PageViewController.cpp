#include "quellan/shelves/PageViewController.h"

#include "platform/base/MainQueue.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/views/PullToRefresh.h"

namespace quellan {

PageViewController::PageViewController(Ref<BasePagePresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : EmbeddablePage(presenter, std::move(artworkLoader), make<ShelfDataSource>(presenter)),
      presenter_(std::move(presenter)) {}

// Pages without a URL are never reused, since their content is unknown.
bool PageViewController::reuse(const FlowDestination& destination) {
    auto* page = std::get_if<FlowDestination::Page>(&destination.value);
    return page && page->url && page->url == presenter_->pageUrl();
}

void PageViewController::runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner>) {
    Ref<PageViewController> self(this);  // the user may close the page during runFor()
    ui::MainQueue::runFor(timeToSettle);
    startScrollTestFromTop(collectionView(), test);
}

void PageViewController::viewDidLoad() {
    EmbeddablePage::viewDidLoad();
    if (presenter_->canRefresh()) addPullToRefresh(collectionView(), this, [this] { presenter_->refresh(); });
}

void PageViewController::hideRefreshingIndicator() { endRefreshing(collectionViewIfLoaded()); }

void PageViewController::configure(PagePresentationOptions options) {
    bool isLarge = contains(options, PagePresentationOptions::largeTitle);
    bool isLargeAsRoot = contains(options, PagePresentationOptions::largeTitleAsRoot);
    setPrefersLargeTitle(isLarge || (isLargeAsRoot && isTopLevelViewController()));
    setTitle(presenter_->pageTitle());
}

void PageViewController::prepareToDisplay(const ShelfContentTypeSet& types) {
    setUber(presenter_->uberArtwork());
    EmbeddablePage::prepareToDisplay(types);
}

// Reports the height at once: a composite page cannot lay out this page before it knows the height.
void PageViewController::reloadData() {
    EmbeddablePage::reloadData();
    reportHeight();
}

}  // namespace quellan
