/*
 * Shows the episodes of a presenter in a table, along with action rows and section titles. The
 * presenter owns the data, the selection and the editing mode; the page asks it for each row and
 * forwards taps and swipes to it. In return, the presenter calls the page to reload, insert or
 * delete rows. Cells are created empty, measured through their class, and filled by rowDisplay_
 * just before they appear. After changes to the list, updateMessage decides whether the message
 * for an empty list is visible.
 */
#include "quellan/podcast/EpisodesTableViewController.h"

#include "platform/layers/Animation.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/podcast/EmptyListMessage.h"
#include "quellan/podcast/EpisodeModelView.h"
#include "quellan/shelves/ActionTableViewCell.h"
#include "quellan/shelves/PresenterUpdates.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/PullToRefresh.h"
#include "quellan/views/TitleHeaderTableView.h"

namespace quellan {

namespace {

// Maps a section's content type to its cell class, for creating and measuring rows alike. A new
// type needs a case here and a registration in viewDidLoad. Any other type ends the program.
const ModelViewClass& rowsFor(ShelfContentType type) {
    switch (type) {
        case ShelfContentType::swipeableEpisodeWithArtwork:
            return EpisodeWithArtworkTableViewCell::cellClass;
        case ShelfContentType::swipeableEpisode:
            return EpisodeTableViewCell::cellClass;
        case ShelfContentType::action:
            return ActionTableViewCell::cellClass;
        default:
            ui::fatal("EpisodesTableViewController: serious error");
    }
}

}  // namespace

// The base class is initialized first and gets copies of both references; only afterwards are they
// moved into the members.
EpisodesTableViewController::EpisodesTableViewController(Ref<EpisodesPresenter> presenter,
                                                         Ref<ArtworkLoader> artworkLoader)
    : LibraryItemPage(presenter, artworkLoader, ui::TableStyle::plain),
      presenter_(std::move(presenter)),
      rowDisplay_(*this, std::move(artworkLoader)),
      noEpisodes_(make<EmptyListMessage>("NO_EPISODES")) {
    navigationItem().setLargeTitleMode(ui::LargeTitleMode::never);
    // Comes last, so that the members exist if the presenter calls its view. The table may not be
    // loaded at that point.
    presenter_->setView(this);
}

void EpisodesTableViewController::viewDidLoad() {
    LibraryItemPage::viewDidLoad();
    setTitle(presenter_->pageTitle());
    if (presenter_->supportsEditing()) setRightItems(*this, {editButtonItem()});
    ui::TableView& table = tableView();
    table.registerCell(EpisodeTableViewCell::cellClass);
    table.registerCell(EpisodeWithArtworkTableViewCell::cellClass);
    table.registerCell(ActionTableViewCell::cellClass);
    table.registerSupplementary(ui::sectionHeader, TitleHeaderTableView::cellClass);
    // Both settings are needed to choose several episodes by tapping while editing. didSelectItem
    // keeps those rows selected.
    table.setAllowsSelectionWhileEditing(true);
    table.setAllowsMultipleSelectionWhileEditing(true);
    table.setSeparatorStyle(ui::SeparatorStyle::none);  // the rows draw their own
    estimateHeights();
    // The cells are registered and the heights estimated before this call, so the table is ready
    // if the presenter updates it right away.
    presenter_->viewDidLoad();
    if (presenter_->supportsRefresh()) addPullToRefresh(table, this, [this] { presenter_->refresh(); });
}

void EpisodesTableViewController::viewDidLayoutSubviews() {
    LibraryItemPage::viewDidLayoutSubviews();
    noEpisodes_->layOutOver(tableView());
}

// Row heights depend on text size and page margins, so both the estimates and the measured heights
// have to be computed again.
void EpisodesTableViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    LibraryItemPage::traitCollectionDidChange(previous);
    estimateHeights();
    reloadData();
}

void EpisodesTableViewController::estimateHeights() {
    // One estimate serves the whole table, based on the presenter's type for episodes. Action rows
    // don't get their own.
    bool hasArtwork = presenter_->episodeContentType() == ShelfContentType::swipeableEpisodeWithArtwork;
    tableView().setEstimatedRowHeight(hasArtwork ? EpisodeWithArtworkTableViewCell::estimatedHeight(*this)
                                                 : EpisodeTableViewCell::estimatedHeight(*this));
    tableView().setEstimatedHeaderHeight(TableTitleStyle::large.height(traitCollection()));
}

// Updates of the presenter.

void EpisodesTableViewController::showUpdateError(const Ref<ui::Error>& error) {
    // Where a missing item doesn't mean a deleted one, the qualified call bypasses the handling in
    // LibraryItemPage.
    presenter_->notFoundMeansDeleted() ? LibraryItemPage::showUpdateError(error)
                                       : PresenterPage::showUpdateError(error);
}

// May be called before the view has loaded. There is no table to reload then, but the message is
// still brought up to date.
void EpisodesTableViewController::reloadData() {
    if (auto* table = tableViewIfLoaded()) table->reloadData();
    updateMessage();
}

// The message stays hidden until the episodes have loaded.
void EpisodesTableViewController::updateMessage() {
    int episodes = 0;
    // Action rows don't count as episodes. A page with one action row and no episodes still shows
    // the message once its content has loaded.
    for (int section = 0; section < presenter_->sectionCount(); ++section) {
        if (presenter_->contentType(section) != ShelfContentType::action) episodes += presenter_->numberOfRows(section);
    }
    noEpisodes_->setHidden(!presenter_->hasContent() || episodes > 0);
}

void EpisodesTableViewController::reloadItem(ui::IndexPath path) {
    if (auto* table = tableViewIfLoaded()) table->reloadItems({path});
}

void EpisodesTableViewController::hideRefreshingIndicator() { endRefreshing(tableViewIfLoaded()); }

void EpisodesTableViewController::performUpdates(const CollectionPresenterViewUpdates& updates,
                                                 std::function<void()> applyData, std::function<void()> completion) {
    // The qualified name selects the free function. Without it, the call would find this method
    // instead.
    quellan::performUpdates(tableView(), updates, applyData, completion);
    updateMessage();
}

// The presenter must have changed its data already, because updateMessage counts the presenter's
// rows, not the table's. The same holds for the two methods below.
void EpisodesTableViewController::insertSections(const IndexSet& sections, bool isAnimated) {
    performListChange(isAnimated, [&] { tableView().insertSections(sections); });
    updateMessage();
}

void EpisodesTableViewController::deleteSections(const IndexSet& sections, bool isAnimated) {
    performListChange(isAnimated, [&] { tableView().deleteSections(sections); });
    updateMessage();
}

void EpisodesTableViewController::deleteItem(ui::IndexPath path, bool isAnimated) {
    performListChange(isAnimated, [&] { tableView().deleteItems({path}); });
    updateMessage();
}

void EpisodesTableViewController::deselectItems(const std::vector<ui::IndexPath>& paths, bool isAnimated) {
    for (ui::IndexPath path : paths) tableView().deselectItem(path, isAnimated);
}

Sender EpisodesTableViewController::senderAt(ui::IndexPath path) { return tableView().cellForItem(path); }

// Rows.

int EpisodesTableViewController::numberOfItems(ui::CollectionView&, int section) {
    // A hidden shelf keeps its section but has no rows, so section numbers in the table and the
    // presenter stay the same.
    return presenter_->isShelfHidden(section) ? 0 : presenter_->numberOfRows(section);
}

// Returns a cell without content. willDisplayCell fills it.
Ref<ui::CollectionViewCell> EpisodesTableViewController::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    return list.dequeueCell(rowsFor(presenter_->contentType(path.section)).name, path);
}

// Measures by the model, since the cell may not exist yet. A row without a model gets no height.
double EpisodesTableViewController::heightForRow(ui::CollectionView& list, ui::IndexPath path) {
    auto model = presenter_->model(path);
    const ModelViewClass& rows = rowsFor(presenter_->contentType(path.section));
    return model ? rows.size(*model, list.bounds().size(), false, *this).height : 0;
}

void EpisodesTableViewController::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                                  ui::IndexPath path) {
    rowDisplay_.willDisplay(list, cell, path, presenter_->model(path));
    auto* action = dynamic_cast<ActionTableViewCell*>(&cell);
    // Action rows that can't be tapped now are shown in gray. This follows willDisplay, which
    // fills the cell.
    if (action && !presenter_->shouldHighlightItem(path))
        action->row().textLabel().setTextColor(Theme::secondaryTextColor);
    if (presenter_->isSelected(path)) list.selectItem(path, false);  // restores the selection after a reload
}

void EpisodesTableViewController::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                       ui::IndexPath) {
    rowDisplay_.didEndDisplaying(cell);
}

// Section titles.

double EpisodesTableViewController::heightForHeader(ui::CollectionView&, int section) {
    // Without a title, or in a hidden shelf, the header takes no space.
    bool hasTitle = !presenter_->isShelfHidden(section) && presenter_->title(section);
    return hasTitle ? TableTitleStyle::large.height(traitCollection()) : 0;
}

// The header is filled in willDisplaySupplementary, as rows are in willDisplayCell.
Ref<ui::ReusableView> EpisodesTableViewController::viewForHeader(ui::TableView& table, int section) {
    return table.dequeueSupplementary(ui::sectionHeader, TitleHeaderTableView::cellClass.name, {section, 0});
}

void EpisodesTableViewController::willDisplaySupplementary(ui::CollectionView&, ui::ReusableView& view, ui::ElementKind,
                                                           ui::IndexPath path) {
    auto* header = dynamic_cast<TitleHeaderTableView*>(&view);
    if (!header) return;
    header->setLayoutMargins(pageMarginInsets());
    header->setHasSeparator(false);  // the row above has one
    header->titleTextLabel().setText(presenter_->title(path.section));
    // The default color is set explicitly because headers are reused and would otherwise keep the
    // color of another shelf.
    header->setBackgroundColor(presenter_->shelfBackgroundColor(path.section).value_or(ui::Color::white()));
}

// Taps. While the list is being edited, they select episodes.

bool EpisodesTableViewController::shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) {
    return presenter_->shouldHighlightItem(path);
}

void EpisodesTableViewController::didSelectItem(ui::CollectionView& list, ui::IndexPath path) {
    // Asks the presenter, not the page, whether it is editing, since the two differ while a row is
    // swiped open. An episode tapped in editing mode stays selected; an action row, or any row
    // outside editing, loses its highlight.
    bool isChosen = presenter_->isEditing() && presenter_->contentType(path.section) != ShelfContentType::action;
    // Done before the presenter handles the tap, which may change the list and make the path point
    // to another row.
    if (!isChosen) list.deselectItem(path, true);
    presenter_->didSelectItem(path);
}

// Editing. While a row is swiped open, the page is editing, but not the presenter, which would add its deletion row.

void EpisodesTableViewController::setEditing(bool isEditing, bool isAnimated) {
    LibraryItemPage::setEditing(isEditing, isAnimated);
    // swipedRow_ is set only while a row is open. Otherwise the presenter may add or remove rows
    // as the mode changes, and the visible rows should keep their place.
    if (!swipedRow_) tableView().changeKeepingPosition([&] { presenter_->setEditing(isEditing, isAnimated); });
    setDoneItemHidden(*this, isEditing);
    // The context menus are off while editing and return for the visible rows when it ends.
    rowDisplay_.didSetEditing(tableView(), [this](ui::IndexPath path) { return presenter_->model(path); });
}

// Action rows can be neither chosen for editing nor swiped.
bool EpisodesTableViewController::canEditRow(ui::TableView&, ui::IndexPath path) {
    return presenter_->contentType(path.section) != ShelfContentType::action;
}

std::optional<std::vector<ui::SwipeAction>> EpisodesTableViewController::trailingSwipeActions(ui::TableView&,
                                                                                              ui::IndexPath path) {
    // No value, rather than an empty list, tells the table that the page offers no actions of its
    // own for this row.
    if (!presenter_->canDeleteItem(path)) return {};
    // The action may outlive the page, so it holds the page weakly and does nothing once the page
    // is gone.
    return {{swipeToDelete([self = Weak<EpisodesTableViewController>(this), path] {
        if (auto page = self.lock()) page->presenter_->deleteItem(path);
    })}};
}

void EpisodesTableViewController::willBeginEditingRow(ui::TableView&, ui::IndexPath) {
    // Must be set before setEditing, which tests it to leave the presenter out. The value also
    // holds back the presenter's reloads, which would disturb the open row.
    swipedRow_ = presenter_->holdReloads();
    setEditing(true, true);
}

void EpisodesTableViewController::didEndEditingRow(ui::TableView&, std::optional<ui::IndexPath>) {
    // The reverse order of willBeginEditingRow. If swipedRow_ were reset first, setEditing would
    // tell the presenter to end an editing mode it never entered.
    setEditing(false, true);
    // Releases the hold on reloads.
    swipedRow_.reset();
}

}  // namespace quellan
