/*
 * Connects the presenter of the front page to a shelf view: title and refreshing come from the
 * presenter, cards from a data source built on it.
 */
#include "host/pages/TodayPage.h"

#include "quellan/today/TodayCardDataSource.h"
#include "quellan/views/PullToRefresh.h"

namespace host {

using namespace velmora;

TodayPage::TodayPage(const Ref<TodayPagePresenter>& presenter, Ref<ArtworkLoader> loader)
    : BaseShelfViewController(presenter, std::move(loader), make<quellan::TodayCardDataSource>(presenter)),
      presenter_(presenter) {}

void TodayPage::viewDidLoad() {
    BaseShelfViewController::viewDidLoad();
    // Pulling starts presenter_->refresh(); the indicator stays until hideRefreshingIndicator() is
    // called.
    if (presenter_->canRefresh()) quellan::addPullToRefresh(collectionView(), this, [this] { presenter_->refresh(); });
}

void TodayPage::configure(PagePresentationOptions) { setTitle(presenter_->pageTitle()); }

void TodayPage::prepareToDisplay(const ShelfContentTypeSet& types) {
    BaseShelfViewController::prepareToDisplay(types);
    // Registers the cards' cells in addition to those of the base class.
    quellan::TodayCardDataSource::registerCards(collectionView());
}

// Asks for the view only if loaded, so that ending a refresh never loads it.
void TodayPage::hideRefreshingIndicator() { quellan::endRefreshing(collectionViewIfLoaded()); }

}  // namespace host
