/*
 * Shows a table of episodes together with the store's page, which is embedded as footer_, and
 * switches between two arrangements by size class. In compact width the table's rows are used and
 * can be refreshed by a pull; in regular width the store's page stands in front. Two loading
 * states are kept, one for each part, and loadingInFront chooses the one that the shield shows.
 * That choice depends on the width, the number of episodes and the store page's content, so
 * updateShield has to run after a change to any of these.
 */
#include "quellan/podcast/ListenNowViewController.h"

#include "kit/models/LibraryLockups.h"
#include "quellan/podcast/EmptyListMessage.h"
#include "quellan/podcast/EpisodeModelView.h"
#include "quellan/shelves/PresenterUpdates.h"
#include "quellan/views/PullToRefresh.h"

namespace quellan {

using EpisodeCell = EpisodeWithArtworkTableViewCell;

// The parameters are moved into members, so later initialisers use pagePresenter_ and
// tablePresenter_ instead. Members are initialised in the order of their declaration, so these two
// must be declared before footer_ and rowEditing_.
ListenNowViewController::ListenNowViewController(Ref<ListenNowEpisodesPagePresenter> pagePresenter,
                                                 Ref<ListenNowEpisodesTablePresenter> tablePresenter,
                                                 const Ref<ArtworkLoader>& loader)
    : PresenterPage(tablePresenter, loader),
      pagePresenter_(std::move(pagePresenter)),
      tablePresenter_(std::move(tablePresenter)),
      footer_(make<ListenNowFooterPageViewController>(pagePresenter_, loader), pagePresenter_),
      rows_(*this, loader),
      rowEditing_(tablePresenter_),
      noEpisodes_(make<EmptyListMessage>("NO_EPISODES")) {
    footer_.page()->setDelegate(this);
    tablePresenter_->setView(this);
    setTitle(tablePresenter_->pageTitle());
}

void ListenNowViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    tableView().setBackgroundColor(ui::Color::white());
    tableView().setSeparatorStyle(ui::SeparatorStyle::none);
    tableView().setEstimatedRowHeight(EpisodeCell::estimatedHeight(*this));
    tableView().registerCell(EpisodeCell::cellClass);
    configureForWidth();
    footer_.page()->loadViewIfNeeded();
}

void ListenNowViewController::viewDidLayoutSubviews() {
    PresenterPage::viewDidLayoutSubviews();
    noEpisodes_->layOutOver(tableView());
}

// Width.

bool ListenNowViewController::isCompact() const {
    return traitCollection().horizontalSizeClass == ui::SizeClass::compact;
}

void ListenNowViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    PresenterPage::traitCollectionDidChange(previous);
    tableView().reloadData();
    configureForWidth();
    updateShield();
}

// Runs when the view loads and after each change of traits, so both branches must undo what the
// other one set up: regular width takes away the refresh control that compact width adds.
void ListenNowViewController::configureForWidth() {
    pagePresenter_->setIsCompact(isCompact());
    if (isCompact()) {
        addPullToRefresh(tableView(), this, [this] { refresh(); });
        tablePresenter_->configureForCompactWidth();
    } else {
        tableView().setRefreshControl(nullptr);
        tablePresenter_->configureForRegularWidth();
    }
}

// Loading. The shield follows the part that fills the screen. In wide windows, that is always the store's page.

const ContentLoading& ListenNowViewController::loadingInFront() const {
    // True only once the store's page has finished without an error and is still empty. While it
    // loads, its emptiness says nothing yet.
    bool hasStoreNothing = !loadingOfStorePage_.isUnderWay && !loadingOfStorePage_.error && pagePresenter_->isEmpty();
    // Example in compact width with 0 episodes: while the store's page loads, its state is shown;
    // if it ends up empty, the table's state takes over. An error of the episodes or a single
    // episode brings the table to the front at once.
    bool isTableInFront =
        isCompact() && (loadingOfEpisodes_.error || tablePresenter_->numberOfEpisodes() > 0 || hasStoreNothing);
    return isTableInFront ? loadingOfEpisodes_ : loadingOfStorePage_;
}

// `part` must be one of the two stored loading states, as updateShield reads those and not the
// argument.
void ListenNowViewController::set(ContentLoading& part, ContentLoading loading) {
    part = std::move(loading);
    updateShield();
}

void ListenNowViewController::updateShield() {
    quellan::updateShield(*this, loadingInFront(), [self = Weak<ListenNowViewController>(this)] {
        if (auto page = self.lock()) page->loadAgain();
    });
    bool hasRows = isCompact() && tablePresenter_->numberOfEpisodes() > 0;
    // Comes after the shield's update because it reads the overlay: the message must not appear
    // together with a shield. In regular width rows do not count, so it depends on the store's
    // page alone.
    noEpisodes_->setHidden(overlayView() || hasRows || !pagePresenter_->isEmpty());
}

void ListenNowViewController::loadAgain() {
    tablePresenter_->reload(true);
    pagePresenter_->reload(true);
}

void ListenNowViewController::refresh() {
    tablePresenter_->refresh();
    // The store's page takes part in a pull only while it is lacking; otherwise just the episodes
    // are refreshed.
    if (pagePresenter_->lacksStorePage()) pagePresenter_->refresh();
}

void ListenNowViewController::hideRefreshingIndicator() { endRefreshing(tableViewIfLoaded()); }

// Content.

void ListenNowViewController::reloadTable() {
    // In regular width the table is left alone, but the shield is still worked out again, since
    // the message for an empty list depends on it.
    if (isCompact()) tableView().reloadData();
    updateShield();
}

void ListenNowViewController::deleteTableItem(int row) {
    updateShield();
    // The row is removed through rowEditing_, as a path in section 0, the section that holds the
    // episodes.
    if (isCompact()) rowEditing_.deleteRows(tableView(), [&] { tableView().deleteItems({{0, row}}); });
}

void ListenNowViewController::performUpdates(const CollectionPresenterViewUpdates& updates,
                                             std::function<void()> applyData, std::function<void()> completion) {
    quellan::performUpdates(tableView(), updates, applyData, completion);
}

// Rows.

Ref<ui::CollectionViewCell> ListenNowViewController::cellForItem(ui::CollectionView& table, ui::IndexPath path) {
    return table.dequeueCell(EpisodeCell::cellClass.name, path);
}

double ListenNowViewController::heightForRow(ui::CollectionView& table, ui::IndexPath path) {
    auto episode = tablePresenter_->episode(path.item);
    // A row without an episode gets height 0 instead of being measured.
    return episode ? EpisodeCell::size(*episode, table.bounds().size(), false, *this).height : 0;
}

void ListenNowViewController::willDisplayCell(ui::CollectionView& table, ui::CollectionViewCell& cell,
                                              ui::IndexPath path) {
    rows_.willDisplay(table, cell, path, tablePresenter_->episode(path.item));
}

void ListenNowViewController::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath) {
    rows_.didEndDisplaying(cell);
}

void ListenNowViewController::didSelectItem(ui::CollectionView& table, ui::IndexPath path) {
    tablePresenter_->didSelectEpisode(path.item);
    // Selecting only opens the episode, so the highlight is taken back right away.
    table.deselectItem(path, true);
}

std::optional<std::vector<ui::SwipeAction>> ListenNowViewController::trailingSwipeActions(ui::TableView&,
                                                                                          ui::IndexPath path) {
    // The action holds the presenter weakly, so an open swipe does not keep it alive, and a tap
    // after its end does nothing.
    return {{swipeToDelete([presenter = Weak<ListenNowEpisodesTablePresenter>(tablePresenter_), row = path.item] {
        if (auto current = presenter.lock()) current->deleteEpisode(row);
    })}};
}

}  // namespace quellan
