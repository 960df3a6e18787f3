#include "quellan/shelves/PageViewController.h"

#include "quellan/flow/FlowDestination.h"
#include "quellan/views/PullToRefresh.h"

namespace quellan {

PageViewController::PageViewController(Ref<BasePagePresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : EmbeddablePage(presenter, std::move(artworkLoader), make<ShelfDataSource>(presenter)),
      presenter_(std::move(presenter)) {}

// Pages without an address may hold anything: two of them are never the same.
bool PageViewController::reuse(const FlowDestination& destination) {
    auto* page = std::get_if<FlowDestination::Page>(&destination.value);
    return page && page->url && page->url == presenter_->pageUrl();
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

// Whatever may have changed its height is told to the page around it.

void PageViewController::reloadData() {
    EmbeddablePage::reloadData();
    reportHeight();
}

void PageViewController::reloadItem(ui::IndexPath path) {
    EmbeddablePage::reloadItem(path);
    reportHeight();
}

void PageViewController::reloadShelves(const IndexSet& sections) {
    EmbeddablePage::reloadShelves(sections);
    reportHeight();
}

void PageViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    EmbeddablePage::traitCollectionDidChange(previous);
    reportHeight();
}

void PageViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    EmbeddablePage::viewWillTransition(size, coordinator);
    coordinator.animateAlongside({}, [self = Weak<PageViewController>(this)](bool) {
        if (auto page = self.lock()) page->reportHeight();
    });
}

}  // namespace quellan
