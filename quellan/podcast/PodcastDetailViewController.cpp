/*
 * Shows a podcast as a table whose sections come from presenter_, where the kind of section
 * decides the class, height and content of its cells. cellForItem() only picks the class; the
 * content follows in willDisplayCell(), so the two must agree on the kinds. Taps and swipes go to
 * the presenter, which answers with reloads or deletions, and the deletions pass through
 * rowEditing_. The store's page, if there is one, sits in footer_ and is told when the table
 * scrolls.
 */
#include "quellan/podcast/PodcastDetailViewController.h"

#include "platform/base/Cases.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/podcast/EpisodeModelView.h"
#include "quellan/podcast/PodcastLockupModelView.h"
#include "quellan/podcast/QuickPlayModelView.h"
#include "quellan/shelves/ActionTableViewCell.h"
#include "quellan/shelves/InfiniteScrollFooterView.h"
#include "quellan/shelves/PresenterUpdates.h"
#include "quellan/views/PullToRefresh.h"
#include "quellan/views/TitleHeaderTableViewCell.h"

namespace quellan {

using HeaderCell = PodcastLockupTableViewCell;
using QuickPlayCell = QuickPlayTableViewCell;
using TitleCell = TitleHeaderTableViewCell;

// Additional space above and below the quick-play tile.
static double quickPlaySpace(const PageTraitEnvironment& page) { return episodeRowMargins(page).top; }

// The base class is built from the parameter before the member takes it over by move. rowEditing_
// therefore uses the member presenter_, as the parameter has been moved from by then.
PodcastDetailViewController::PodcastDetailViewController(Ref<PodcastDetailPresenter> presenter,
                                                         const Ref<BasePagePresenter>& footerPresenter,
                                                         const Ref<ArtworkLoader>& loader)
    : LibraryItemPage(presenter, loader),
      presenter_(std::move(presenter)),
      rows_(*this, loader),
      rowEditing_(presenter_) {
    presenter_->setView(this);
    navigationItem().setLargeTitleMode(ui::LargeTitleMode::never);
    // Without a store page footer_ stays empty, so viewDidLoad() and didScroll() check it first.
    if (!footerPresenter) return;
    footer_.emplace(make<PageViewController>(footerPresenter, loader), footerPresenter);
    // Set before viewDidLoad() loads the page, so that its first report of a height is not missed.
    footer_->page()->setDelegate(this);
}

void PodcastDetailViewController::viewDidLoad() {
    LibraryItemPage::viewDidLoad();
    tableView().setBackgroundColor(ui::Color::white());
    tableView().setSeparatorStyle(ui::SeparatorStyle::none);
    tableView().setEstimatedRowHeight(EpisodeTableViewCell::estimatedHeight(*this));
    // The loop needs a list of elements of one type, hence the casts. A class that cellForItem()
    // can pick has to be registered here, because the table creates cells by these names.
    for (const ui::CellClass* cellClass : {&HeaderCell::cellClass, &QuickPlayCell::cellClass, &TitleCell::cellClass,
                                           static_cast<const ui::CellClass*>(&EpisodeTableViewCell::cellClass),
                                           static_cast<const ui::CellClass*>(&ActionTableViewCell::cellClass)})
        tableView().registerCell(*cellClass);
    tableView().registerSupplementary(ui::sectionFooter, InfiniteScrollFooterView::cellClass);
    // The indicator stays until the presenter calls hideRefreshingIndicator().
    addPullToRefresh(tableView(), this, [this] { presenter_->refresh(); });
    // Comes after the registrations, because the presenter may fill the table at once and the
    // table then needs its cell classes.
    presenter_->viewDidLoad();
    if (footer_) footer_->page()->loadViewIfNeeded();
}

void PodcastDetailViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    LibraryItemPage::traitCollectionDidChange(previous);
    // Row heights and margins depend on the traits, so all rows are measured and filled again.
    reloadData();
}

void PodcastDetailViewController::reloadData() {
    // The presenter knows this page from the constructor on and may call before the view exists.
    // Asking only for a loaded table avoids creating it early; a table that loads later reads the
    // current data anyway.
    if (auto* table = tableViewIfLoaded()) table->reloadData();
}

void PodcastDetailViewController::hideRefreshingIndicator() { endRefreshing(tableViewIfLoaded()); }

// Called when the last episode was deleted.
void PodcastDetailViewController::reloadSections(const IndexSet& sections) {
    // Goes through rowEditing_ like deleteItem(), because the deleted row may still be swiped
    // open.
    rowEditing_.deleteRows(tableView(), [&] { tableView().reloadSections(sections); });
}

void PodcastDetailViewController::deleteItem(ui::IndexPath path, bool isAnimated) {
    performListChange(isAnimated,
                      [&] { rowEditing_.deleteRows(tableView(), [&] { tableView().deleteItems({path}); }); });
}

void PodcastDetailViewController::didScroll(ui::ScrollView& table) {
    if (footer_) footer_->tableDidScroll(table);
}

// Rows. Their cells depend on the kind of section.

Ref<ui::CollectionViewCell> PodcastDetailViewController::cellForItem(ui::CollectionView& table, ui::IndexPath path) {
    // The last case takes titles and any kind not named before it. A new kind of section would
    // compile and appear as a title, so add it here, in heightForRow() and in willDisplayCell()
    // together.
    std::string_view cellClass =
        std::visit(ui::Cases{[](const Section::Header&) { return HeaderCell::cellClass.name; },
                             [](const Section::QuickPlay&) { return QuickPlayCell::cellClass.name; },
                             [](const Section::Episodes&) { return EpisodeTableViewCell::cellClass.name; },
                             [](const Section::Actions&) { return ActionTableViewCell::cellClass.name; },
                             [](const auto&) { return TitleCell::cellClass.name; }},
                   presenter_->section(path.section).value);
    return table.dequeueCell(cellClass, path);
}

// Must match what willDisplayCell() puts into the cell. For quick play, a tile of 100 points with
// a space of 12 gives 124, since showQuickPlay() adds the space to both the top and the bottom
// margin.
double PodcastDetailViewController::heightForRow(ui::CollectionView& table, ui::IndexPath path) {
    ui::Size size = table.bounds().size();
    return std::visit(
        ui::Cases{
            [&](const Section::Header& header) { return HeaderCell::heightFor(*header.lockup, size.width, *this); },
            [&](const Section::QuickPlay&) { return QuickPlayCell::height(*this) + 2 * quickPlaySpace(*this); },
            [&](const Section::Episodes& list) {
                const auto& lockup = list.episodes.at(path.item)->lockup;
                return EpisodeTableViewCell::size(*lockup, size, false, *this).height;
            },
            [](const Section::Actions&) { return ActionTableViewCell::preferredHeight; },
            [&](const auto&) { return TableTitleStyle::large.height(traitCollection()); }},
        presenter_->section(path.section).value);
}

void PodcastDetailViewController::willDisplayCell(ui::CollectionView& table, ui::CollectionViewCell& cell,
                                                  ui::IndexPath path) {
    std::visit(ui::Cases{[&](const Section::Header& header) { showHeader(cell, header.lockup); },
                         [&](const Section::QuickPlay& quickPlay) { showQuickPlay(cell, quickPlay.lockup); },
                         [&](const Section::Episodes& list) {
                             // The index comes from the table and the list from the presenter;
                             // at() throws if the two are out of step, instead of reading past the
                             // end.
                             rows_.willDisplay(table, cell, path, list.episodes.at(path.item)->lockup);
                         },
                         [&](const Section::Actions& list) {
                             rows_.willDisplay(table, cell, path, list.actions.at(path.item));
                         },
                         [&](const auto&) { showTitle(cell, path.section); }},
               presenter_->section(path.section).value);
}

void PodcastDetailViewController::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                       ui::IndexPath) {
    // Receives cells of every kind, although willDisplayCell() hands only episodes and actions to
    // rows_, so rows_ has to accept cells that it did not fill.
    rows_.didEndDisplaying(cell);
}

void PodcastDetailViewController::showHeader(ui::CollectionViewCell& cell, const Ref<LibraryShowLockup>& podcast) {
    auto& header = static_cast<HeaderCell&>(cell);
    header.apply(*podcast, *this);
    // The same function and width as in heightForRow(), so the header is compared with the height
    // that its row was given.
    reloadWhenHeightChanges(header, HeaderCell::heightFor(*podcast, tableView().bounds().width, *this));
    ArtworkView& cover = *header.embeddedView().artworkView();
    if (podcast->artwork && podcast->artwork->imageProvider) {
        // An artwork with an image provider is not fetched by the loader. A fetch begun for an
        // earlier use of this cell is dropped, lest its image arrive late and replace the cover.
        artworkLoader()->forgetFetch(cover);
    } else {
        showArtwork(cover, podcast->artwork, PodcastLockupView::artworkSize(traitCollection()), *artworkLoader());
    }
    // Cells are reused, so the handlers of a former podcast are removed before the early return
    // below.
    header.setContextActionTapHandler(nullptr);
    header.setProviderTapHandler(nullptr);
    if (!podcast->providerAction) return;
    // The page owns the table and thereby this cell and its handler; a strong reference to the
    // page would keep them all alive.
    header.setProviderTapHandler([self = Weak<PodcastDetailViewController>(this), podcast](ui::Button&) {
        if (auto page = self.lock()) page->perform(podcast->providerAction, podcast);
    });
}

void PodcastDetailViewController::showQuickPlay(ui::CollectionViewCell& cell,
                                                const Ref<LibraryEpisodeLockup>& episode) {
    auto& tile = static_cast<QuickPlayCell&>(cell);
    Weak<PodcastDetailViewController> self(this);
    tile.apply(*episode, QuickPlayView::SubtitleStyle::eppisodeTitle, *this);
    // The space is added to the margins that the tile has after apply(), so apply() has to come
    // first.
    ui::EdgeInsets margins = tile.providedMargins();
    margins.top += quickPlaySpace(*this);
    margins.bottom += quickPlaySpace(*this);
    tile.setProvidedMargins(margins);
    tile.separatorView().setHidden(true);  // the title below has one
    tile.setContextActionTapHandler([self](ui::Button& button) {
        auto page = self.lock();
        // Asked for at the time of the tap, since another episode may be next by then. If the
        // page, the episode or the flow controller is missing, the tap does nothing.
        auto uuid = page ? page->presenter_->quickPlayEpisodeUuid() : std::nullopt;
        auto flow = uuid ? nearestFlowController(*page) : nullptr;
        if (flow) flow->episodeController()->presentContextActions(*page, button, *uuid);
    });
    // The tile is held weakly because it stores this handler itself.
    tile.setPlaybackActionHandler([self, shown = Weak<QuickPlayCell>(tile)] {
        auto page = self.lock();
        auto tile = shown.lock();
        // Looked up when tapped rather than captured, because rows may have moved since the tile
        // was filled. A tile that is no longer in the table has no path, and the tap is ignored.
        auto path = page && tile ? page->tableView().indexPath(*tile) : std::nullopt;
        if (path) page->presenter_->didSelectItem(*path);
    });
}

void PodcastDetailViewController::showTitle(ui::CollectionViewCell& cell, int section) {
    auto& title = static_cast<TitleCell&>(cell);
    title.setLayoutMargins(pageMarginInsets());
    title.setSeparatorInset(pageMarginInsets());
    title.titleTextLabel().setText(presenter_->title(section));
}

// Until the episodes have loaded, a footer below the header shows a spinner.

double PodcastDetailViewController::heightForFooter(ui::CollectionView&, int) {
    // This applies to every section alike, so a single spinner depends on the header being the
    // only section until the content is complete.
    return presenter_->isContentComplete() ? 0 : InfiniteScrollFooterView::preferredHeight(traitCollection());
}

Ref<ui::ReusableView> PodcastDetailViewController::viewForSupplementary(ui::CollectionView& table, ui::ElementKind kind,
                                                                        ui::IndexPath path) {
    return table.dequeueSupplementary(kind, InfiniteScrollFooterView::cellClass.name, path);
}

void PodcastDetailViewController::willDisplaySupplementary(ui::CollectionView&, ui::ReusableView& view, ui::ElementKind,
                                                           ui::IndexPath) {
    // Started at each display, as a reused footer may have stopped.
    if (auto* footer = dynamic_cast<InfiniteScrollFooterView*>(&view)) footer->setAnimating(true);
}

// Taps.

bool PodcastDetailViewController::shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) {
    const auto& section = presenter_->section(path.section).value;
    // Kinds are excluded rather than listed, so a new kind of section can be highlighted unless it
    // is added here.
    return !std::holds_alternative<Section::Header>(section) && !std::holds_alternative<Section::Title>(section);
}

void PodcastDetailViewController::didSelectItem(ui::CollectionView& table, ui::IndexPath path) {
    // A selection serves as a tap only, so the row must not stay selected.
    table.deselectItem(path, true);
    presenter_->didSelectItem(path);
}

std::optional<std::vector<ui::SwipeAction>> PodcastDetailViewController::trailingSwipeActions(ui::TableView&,
                                                                                              ui::IndexPath path) {
    // `{}` is nullopt here, not an empty list of actions.
    if (!presenter_->canDeleteItem(path)) return {};
    // The table keeps the action, so it holds the presenter weakly. The presenter's deletion
    // returns to this page as deleteItem(), or as reloadSections() for the last episode.
    return {{swipeToDelete([presenter = Weak<PodcastDetailPresenter>(presenter_), path] {
        if (auto current = presenter.lock()) current->deleteItem(path);
    })}};
}

}  // namespace quellan
