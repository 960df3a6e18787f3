/*
 * Connects a search presenter with the collection view that shows its results. The constructor
 * installs the delegate and data source and then registers the page as the presenter's view;
 * viewDidLoad() prepares the list before it tells the presenter. From then on the presenter drives
 * the page through the show and hide methods, which switch between the list, the activity
 * indicator, the message for no results and the error overlay. Size changes reach the delegate and
 * the choice of layout separately.
 */
#include "quellan/search/SearchResultsViewController.h"

#include "kit/base/VLKLog.h"
#include "platform/controllers/TransitionCoordinator.h"
#include "platform/controls/ActivityIndicator.h"
#include "quellan/search/NoSearchResultsView.h"
#include "quellan/search/SearchResultsCollectionViewDataSource.h"
#include "quellan/search/SearchResultsCollectionViewDelegate.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// The parameter presenter is empty once presenter_ is initialized, so later initializers read the
// member. The artwork loader is copied for the base class and appearance_, and moved only into the
// delegate, its last user.
SearchResultsViewController::SearchResultsViewController(Ref<SearchResultsPresenter> presenter,
                                                         Ref<StoreDataProviderProtocol> store,
                                                         Ref<ArtworkLoader> artworkLoader)
    : StoreCollectionViewController(searchResultsTableFlowLayout(), presenter, artworkLoader),
      presenter_(std::move(presenter)),
      videoPlaybackCoordinator_(make<VideoPlaybackCoordinator>(this)),
      appearance_(presenter_, artworkLoader, videoPlaybackCoordinator_),
      searchResultsCollectionViewDelegate_(make<SearchResultsCollectionViewDelegate>(
          presenter_, std::move(store), std::move(artworkLoader), videoPlaybackCoordinator_)),
      tableFlowLayout_(searchResultsTableFlowLayout()),
      gridFlowLayout_(searchResultsGridFlowLayout()),
      activityIndicator_(make<ui::ActivityIndicator>()) {
    videoPlaybackCoordinator_->setAutoPlayEnabled(false);  // the presenter enables it with the first results
    setCollectionViewDelegate(searchResultsCollectionViewDelegate_);
    setCollectionViewDataSource(make<SearchResultsCollectionViewDataSource>(presenter_));
    // Comes last, so the list has its delegate and data source before the presenter has a view to
    // call.
    presenter_->setView(this);
}

SearchResultsViewController::~SearchResultsViewController() = default;

// Appearance and layout.

void SearchResultsViewController::viewDidLoad() {
    auto page = snapshotPageTraitEnvironment();
    // The delegate gets the page's traits before the base class and updateLayout() run, so it has
    // them when the list first asks for sizes.
    searchResultsCollectionViewDelegate_->update(page, nullptr);
    StoreCollectionViewController::viewDidLoad();
    ui::CollectionView& list = collectionView();
    SearchResultsCollectionViewDataSource::registerCells(list);
    updateLayout(*page);
    list.setPrefetchDataSource(this);
    list.setKeyboardDismissMode(ui::KeyboardDismissMode::interactive);
    list.setBackgroundColor(ui::Color::white());
    // Lets even a list shorter than the page be dragged, which the interactive keyboard dismissal
    // needs.
    list.setAlwaysBounceVertical(true);
    list.setShowsVerticalIndicator(false);
    list.setContentInset({0, 0, Dimension::bodySpace32.value(traitCollection()), 0});
    view().setBackgroundColor(ui::Color::white());
    view().addSubview(activityIndicator_);
    // Comes last because the presenter may call back at once, and showLoading() uses both the list
    // and the activity indicator.
    presenter_->viewDidLoad();
}

void SearchResultsViewController::viewWillAppear(bool animated) {
    StoreCollectionViewController::viewWillAppear(animated);
    // traitCollectionDidChange() updates only the delegate, so a size class that changed without a
    // transition gets its layout here.
    updateLayout(*snapshotPageTraitEnvironment());
}

void SearchResultsViewController::viewDidAppear(bool animated) {
    StoreCollectionViewController::viewDidAppear(animated);
    appearance_.begin();
}

void SearchResultsViewController::viewDidDisappear(bool animated) {
    StoreCollectionViewController::viewDidDisappear(animated);
    appearance_.end();
}

void SearchResultsViewController::viewWillLayoutSubviews() {
    StoreCollectionViewController::viewWillLayoutSubviews();
    ui::Rect free = view().safeAreaFrame();
    for (const Ref<ui::View>& centeredView : std::initializer_list<Ref<ui::View>>{noResultsView_, activityIndicator_}) {
        // The view for no results is null unless a search found nothing.
        if (!centeredView) continue;
        centeredView->setFrame(centered(centeredView->sizeThatFits(free.size()), free));
    }
}

void SearchResultsViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    StoreCollectionViewController::traitCollectionDidChange(previous);
    searchResultsCollectionViewDelegate_->update(snapshotPageTraitEnvironment(), collectionViewIfLoaded());
}

void SearchResultsViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    StoreCollectionViewController::viewWillTransition(size, coordinator);
    coordinator.animateAlongside([self = Weak<SearchResultsViewController>(this), size] {
        // The snapshot is made for the coming size, because the view's bounds still have the old
        // one when the transition begins. The page is held weakly, as it may be gone before the
        // animation runs.
        if (auto page = self.lock()) page->updateLayout(*page->snapshotPageTraitEnvironment(size));
    });
    searchResultsCollectionViewDelegate_->update(snapshotPageTraitEnvironment(size), coordinator,
                                                 collectionViewIfLoaded());
}

// Uses one column in compact widths, else two.
void SearchResultsViewController::updateLayout(const PageTraitEnvironment& page) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    gridFlowLayout_->setMinimumInteritemSpacing(page.pageGap());
    bool isCompact = page.traitCollection().horizontalSizeClass == ui::SizeClass::compact;
    const auto& layout = isCompact ? tableFlowLayout_ : gridFlowLayout_;
    // Sets the layout only if it differs, since this runs at every appearance and not just when
    // the size class changes.
    if (list->collectionViewLayout() != layout.get()) list->setCollectionViewLayout(layout);
}

// Loading.

void SearchResultsViewController::showLoading() {
    // Clears what an earlier search may have left, an error or the message for no results, before
    // the indicator starts.
    setOverlayView(nullptr);
    setNoResultsView(nullptr);
    activityIndicator_->start();
    collectionView().setHidden(true);
}

void SearchResultsViewController::hideLoading() {
    activityIndicator_->stop();
    // Shows the list again even if it is empty, so showNoResults() has to come after this call to
    // keep the list hidden.
    collectionView().setHidden(false);
    appearance_.loadingDidEnd();
}

void SearchResultsViewController::showUpdateError(const Ref<ui::Error>& error) {
    setOverlayView(makeErrorShieldView(error, *presenter_));
}

// Results.

void SearchResultsViewController::reloadData() { collectionView().reloadData(); }

void SearchResultsViewController::showNoResults(const std::string& term) {
    collectionView().setHidden(true);
    setNoResultsView(make<NoSearchResultsView>(term));
}

void SearchResultsViewController::setNoResultsView(Ref<NoSearchResultsView> noResults) {
    // The old view leaves the page before its reference is replaced, so two messages can't pile
    // up. Null just removes it.
    if (noResultsView_) noResultsView_->removeFromSuperview();
    noResultsView_ = std::move(noResults);
    if (noResultsView_) view().addSubview(noResultsView_);
}

void SearchResultsViewController::showResults(const std::vector<ui::IndexPath>& paths) {
    // The data source reads from the presenter, which must therefore already hold the new results
    // at these paths.
    collectionView().insertItems(paths);
}

void SearchResultsViewController::showNextPageError(const Ref<ui::Error>& error) {
    // A failed page is only logged: the results already shown stay, without an overlay.
    VLKLog("Could not load next page of search results, reason: " + error->description(), LogType::error);
}

void SearchResultsViewController::searchCompleted() {
    if (auto delegate = searchResultsDelegate_.lock()) delegate->enableFacets();
    // The layout is dereferenced below, so the list must have a SearchCollectionViewLayout by now.
    // Both layouts that updateLayout() chooses from are of this type.
    auto layout = ui::as<SearchCollectionViewLayout>(collectionView().collectionViewLayout());
    appearance_.contentDidChange(*layout, [self = Weak<SearchResultsViewController>(this), layout = layout.get()] {
        // Locking the page comes first: it owns both layouts and so keeps the raw layout pointer
        // alive.
        if (auto page = self.lock()) page->prefetchItems(page->collectionView(), layout->visibleIndexPaths());
    });
}

void SearchResultsViewController::prefetchItems(ui::CollectionView& list, const std::vector<ui::IndexPath>& paths) {
    searchResultsCollectionViewDelegate_->prefetchArtwork(paths, list);
}

}  // namespace quellan
