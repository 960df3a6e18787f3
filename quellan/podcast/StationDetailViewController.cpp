/*
 * Drives a station's page from its presenter: the list, the title and the right bar button all
 * follow what the presenter answers. The constructor makes this object the presenter's view, and
 * viewDidLoad starts the presenter once the page is ready to show content. Loading, reloading and
 * section changes then arrive through the overridden view methods. Edit mode is passed on to the
 * presenter and suspends pull-to-refresh until it ends.
 */
#include "quellan/podcast/StationDetailViewController.h"

#include "kit/base/LocalizedString.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/podcast/EmptyListMessage.h"
#include "quellan/shelves/PresenterUpdates.h"
#include "quellan/views/PullToRefresh.h"

namespace quellan {

// The bases copy `presenter` before presenter_ takes it by move, because bases are initialized
// before members whatever the order written here.
StationDetailViewController::StationDetailViewController(Ref<StationDetailPresenter> presenter,
                                                         Ref<ArtworkLoader> artworkLoader)
    : LibraryItemPage(make<ui::FlowLayout>(), presenter, artworkLoader),
      ShelfListDelegate(make<ShelfDataSource>(presenter), artworkLoader, *this),
      presenter_(std::move(presenter)),
      settingsButton_(make<ui::BarButtonItem>(localizedString("STATION_SETTINGS"),
                                              [this](ui::BarButtonItem&) {
                                                  // Asked at the time of the tap, so the button
                                                  // performs the current action; a null action makes
                                                  // the tap do nothing.
                                                  if (auto action = presenter_->settingsAction())
                                                      perform(action, nullptr);
                                              })),
      noEpisodes_(make<EmptyListMessage>("NO_EPISODES")) {
    presenter_->setView(this);
}

void StationDetailViewController::viewDidLoad() {
    LibraryItemPage::viewDidLoad();
    ui::CollectionView& list = collectionView();
    list.setAlwaysBounceVertical(true);
    list.setBackgroundColor(ui::Color::white());
    ShelfDataSource::registerCells({ShelfContentType::episodeWithArtwork, ShelfContentType::action}, &list);
    setTitle(presenter_->pageTitle());
    updateBarButtonItem();
    offerRefresh();
    // Comes last, so that content brought by the presenter finds the cell types registered and the
    // bar button and refresh control in place.
    presenter_->viewDidLoad();
}

void StationDetailViewController::viewDidLayoutSubviews() {
    LibraryItemPage::viewDidLayoutSubviews();
    noEpisodes_->layOutOver(collectionView());
}

void StationDetailViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    LibraryItemPage::traitCollectionDidChange(previous);
    reloadData();
}

// The right side holds either the settings button or the edit button. Both answers of the
// presenter can change, so this runs again on each reload and each change of edit mode.
void StationDetailViewController::updateBarButtonItem() {
    settingsButton_->setEnabled(bool(presenter_->settingsAction()));
    setRightItems(*this, {presenter_->showsSettingsButton() ? settingsButton_ : editButtonItem()});
}

// Editing. Until it ends, the presenter postpones reloads.

void StationDetailViewController::setEditing(bool isEditing, bool isAnimated) {
    LibraryItemPage::setEditing(isEditing, isAnimated);
    presenter_->setEditing(isEditing, isAnimated);
    updateBarButtonItem();
    didSetEditing(collectionView());
    setDoneItemHidden(*this, isEditing);
    // A pull would ask for a reload in the middle of editing, so the control goes away and is
    // added anew afterwards.
    isEditing ? collectionView().setRefreshControl(nullptr) : offerRefresh();
}

void StationDetailViewController::offerRefresh() {
    addPullToRefresh(collectionView(), this, [this] { presenter_->reload(true); });
}

// Content. Existing content stays visible during a reload.

void StationDetailViewController::showLoading() {
    // With three sections and no overlay the list simply stays. With no sections, or an overlay in
    // front of them, the loading display of the base class appears.
    bool isContentSeen = presenter_->sectionCount() > 0 && !overlayView();
    if (!isContentSeen) LibraryItemPage::showLoading();
}

void StationDetailViewController::hideLoading() {
    setOverlayView(nullptr);
    // Needed even if showLoading() left the list visible, since a pull starts its own spinner. The
    // list may not be loaded yet.
    endRefreshing(collectionViewIfLoaded());
}

void StationDetailViewController::reloadData() {
    using enum StationDetailPresenter::SectionKind;
    setTitle(presenter_->pageTitle());
    updateBarButtonItem();
    if (auto* list = collectionViewIfLoaded()) list->reloadData();
    // Rows of other sections do not count: a loaded station with 0 next and 0 saved episodes shows
    // the message even if it still offers actions. Before there is content the message stays
    // hidden, so it does not appear during the first load.
    int rows = presenter_->numberOfRows(int(episodes)) + presenter_->numberOfRows(int(savedEpisodes));
    noEpisodes_->setHidden(!presenter_->hasContent() || rows > 0);
}

void StationDetailViewController::insertSections(const IndexSet& sections, bool isAnimated) {
    // The lambda borrows `sections`, so it has to run before this method returns.
    performListChange(isAnimated, [&] { collectionView().insertSections(sections); });
}

void StationDetailViewController::deleteSections(const IndexSet& sections, bool isAnimated) {
    performListChange(isAnimated, [&] { collectionView().deleteSections(sections); });
}

}  // namespace quellan
