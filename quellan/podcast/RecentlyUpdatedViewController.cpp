/*
 * Connects the list of recently updated shows to its presenter and adapts it to its place: a page
 * of its own scrolls, bounces and has a message for an empty list, while an embedded one leaves
 * scrolling to the page around it.
 */
#include "quellan/podcast/RecentlyUpdatedViewController.h"

#include "quellan/views/PullToRefresh.h"

namespace quellan {

// The base and the data source get copies of the presenter; the parameter is moved only into the
// member, which is initialized after the base.
RecentlyUpdatedViewController::RecentlyUpdatedViewController(Ref<RecentlyUpdatedPresenter> presenter,
                                                             Ref<ArtworkLoader> artworkLoader, bool isEmbedded)
    : ShelfListViewController(make<CollectionViewTableFlowLayout>(), presenter, std::move(artworkLoader),
                              make<ShelfDataSource>(presenter)),
      presenter_(std::move(presenter)),
      isEmbedded_(isEmbedded) {
    if (!isEmbedded_) setEmptyListMessage("NO_NEW_EPISODES");
    presenter_->setView(this);
}

void RecentlyUpdatedViewController::viewDidLoad() {
    ShelfListViewController::viewDidLoad();
    collectionView().setScrollEnabled(!isEmbedded_);
    collectionView().setAlwaysBounceVertical(!isEmbedded_);
    addPullToRefresh(collectionView(), this, [this] { presenter_->refresh(); });
}

void RecentlyUpdatedViewController::hideRefreshingIndicator() { endRefreshing(collectionViewIfLoaded()); }

}  // namespace quellan
