/*
 * Moves the search page between trending searches, hints and results, with activeSearchSection_ as
 * its state. A term from perform() or a scroll test goes to the header's search field. activate()
 * turns a section into a page with pageFor() and hands its view to the container; when the
 * container has finished the change, didShow() drops the old page and records the new one. The
 * container exists only from viewDidLoad() on, so a term that comes earlier is kept, and trait
 * changes before that are ignored.
 */
#include "quellan/search/SearchViewController.h"

#include "kit/artwork/ArtworkLoader.h"
#include "kit/base/LocalizedString.h"
#include "kit/providers/SearchAdsDataProvider.h"
#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/base/Cases.h"
#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/controllers/NavigationController.h"
#include "platform/layers/Animation.h"
#include "platform/text/Keyboard.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/search/QuellanSearchResultsViewController.h"
#include "quellan/search/SearchHintsViewController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/views/PaletteBackgroundView.h"

namespace quellan {

// The hints page is built from the member storeDataProvider_, as the parameter store has been
// moved from by then.
SearchViewController::SearchViewController(Ref<StoreDataProviderProtocol> store,
                                           Ref<LibraryDataProviderProtocol> library,
                                           Ref<SearchAdsDataProviderProtocol> advertising,
                                           Ref<ArtworkLoader> artworkLoader)
    : storeDataProvider_(std::move(store)),
      libraryDataProvider_(std::move(library)),
      advertisingDataProvider_(std::move(advertising)),
      artworkLoader_(std::move(artworkLoader)),
      actionRunner_(make<SearchActionRunner>(this)),
      searchHintsViewController_(make<SearchHintsViewController>(storeDataProvider_)),
      statusBarBackgroundView_(PaletteBackgroundView::navigationBarStyled()) {
    ui::ViewController::setTitle(localizedString("TITLE_SEARCH"));
    // title() returns the text set just above, so the tab's item must be made after it.
    setTabBarItem(make<ui::TabBarItem>(title(), bundleImage("SearchTabIcon"), intValue(NavigationTab::search)));
    navigationItem().setTitleView(make<ui::View>());  // hides the title in the bar, since the header has one
    ui::ViewController::setAutomaticallyAdjustsScrollViewInsets(false);
}

SearchViewController::~SearchViewController() = default;

void SearchViewController::viewDidLoad() {
    MeasuredPage::viewDidLoad();
    view().setBackgroundColor(ui::Color::white());
    baseSearchContainer_ = make<BaseSearchContainer>(storeDataProvider_, snapshotPageTraitEnvironment());
    baseSearchContainer_->setSearchContainerDelegate(this);
    // The status bar's background is added last, so it lies above the container.
    view().addSubviews({baseSearchContainer_, statusBarBackgroundView_});

    // Asks for the present state first, since the notification below reports only later changes.
    limitToLibrary(!storeDataProvider_->isStoreReachable());
    storeReachability_ = ui::NotificationCenter::main().observe(
        StoreDataProviderWrapper::StoreReachabilityChangedNotification, [this](const ui::Notification& change) {
            // Tests whether the value is there, not whether it is true: false gets through and
            // limits the search, while a notification without the value is ignored.
            if (auto isReachable = change.value<bool>(StoreDataProviderWrapper::StoreReachabilityChangedIsReachableKey))
                limitToLibrary(!*isReachable);
        });
    // Takes the waiting term and leaves none behind. It comes after limitToLibrary(), so the
    // search starts with the right limit.
    if (auto term = std::exchange(termToSearchOnceLoaded_, {}))
        baseSearchContainer_->searchHeaderView().setSearchTerm(*term);
}

void SearchViewController::limitToLibrary(bool isLimited) {
    baseSearchContainer_->setLimitedToLibrarySearch(isLimited);
}

// Searching.

void SearchViewController::perform(const SearchAction& searchAction) {
    if (baseSearchContainer_) {
        baseSearchContainer_->searchHeaderView().setSearchTerm(searchAction.term);
    } else {
        // Only the latest term is kept: after "chess" and then "maps", the page opens with "maps".
        termToSearchOnceLoaded_ = searchAction.term;
    }
}

bool SearchViewController::reuse(const FlowDestination& destination) {
    auto* results = std::get_if<FlowDestination::SearchResults>(&destination.value);
    if (results) ui::printLine("*** Warning, " + (results->url ? results->url->text() : "nil") + " was not used");
    // get_if() gives null for other kinds of destination, so the pointer itself is the answer.
    return results;
}

// Finishes a running fade first, since its completion replaces activeSearchSectionViewController_.
void SearchViewController::activate(const SearchSection& section, bool animated) {
    // Sections compare by value, so a repeated search for the same term and source does nothing,
    // unless its page shows an error. Then a new page is built and the search runs again.
    if (section == activeSearchSection_ && !showsError()) return;
    baseSearchContainer_->finishContentChange();
    activeSearchSection_ = section;
    auto page = pageFor(section);
    // Hints share one page: going from "ch" to "che" is a new section, but pageFor() has already
    // passed on the term and the view can stay.
    if (page == activeSearchSectionViewController_) return;
    ui::animate(SearchHeaderView::animationDuration, [&] { statusBarBackgroundView_->setAlpha(page ? 0 : 1); });
    if (page) {
        addChild(page);
        page->collectionView().setClipsToBounds(false);
    }
    // The old page remains a child and activeSearchSectionViewController_ until the completion
    // runs. The completion holds the new page strongly but this controller weakly.
    baseSearchContainer_->setContent(page ? &page->view() : nullptr, animated,
                                     [self = Weak<SearchViewController>(this), page] {
                                         if (auto controller = self.lock()) controller->didShow(page);
                                     });
}

bool SearchViewController::showsError() const {
    auto results = ui::as<QuellanSearchResultsViewController>(activeSearchSectionViewController_);
    return results && ui::as<ErrorShieldView>(results->overlayView());
}

void SearchViewController::didShow(const Ref<ui::CollectionViewController>& page) {
    if (activeSearchSectionViewController_) activeSearchSectionViewController_->removeFromParent();
    activeSearchSectionViewController_ = page;
    // The hints are emptied only now that they are out of sight, so they don't vanish during the
    // fade.
    if (page != searchHintsViewController_) searchHintsViewController_->setTerm({});
}

Ref<ui::CollectionViewController> SearchViewController::pageFor(const SearchSection& section) {
    using Page = Ref<ui::CollectionViewController>;
    return std::visit(
        ui::Cases{
            [](const SearchSection::Trending&) -> Page { return nullptr; },
            [&](const SearchSection::Hints& hints) -> Page {
                searchHintsViewController_->setTerm(hints.term);
                return searchHintsViewController_;
            },
            [&](const SearchSection::Results& results) -> Page {
                // Each new results section gets a new presenter and page. The branches differ only
                // in the provider, which decides whether the store or the library is searched.
                auto presenter = results.source == SearchSource::store
                                     ? make<QuellanSearchResultsPresenter>(storeDataProvider_, results.term)
                                     : make<QuellanSearchResultsPresenter>(libraryDataProvider_, results.term);
                return make<QuellanSearchResultsViewController>(presenter, make<ArtworkLoader>(artworkLoader_));
            },
        },
        section.value);
}

// Scroll tests.

void SearchViewController::zptStartSearch(const std::optional<std::string>& term) {
    // The container is made in viewDidLoad(), so the view must be loaded before the header is
    // used.
    loadViewIfNeeded();
    term ? baseSearchContainer_->searchHeaderView().setSearchTerm(*term) : baseSearchContainer_->searchCancelled();
}

ui::ScrollView* SearchViewController::contentScrollView() {
    ui::ScrollView* list = activeCollectionViewForZPT();
    // Trending searches have no list of their own, so the container itself is the view that
    // scrolls.
    return list ? list : baseSearchContainer_.get();
}

ui::CollectionView* SearchViewController::activeCollectionViewForZPT() const {
    return activeSearchSectionViewController_ ? &activeSearchSectionViewController_->collectionView() : nullptr;
}

void SearchViewController::runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner> runner) {
    Ref<SearchViewController> self(this);  // the user may close the page meanwhile
    zptStartSearch(test.searchTerm);
    // Lets the search and its fade go on before the list is looked up, since didShow() records the
    // new page only when the change has finished.
    ui::MainQueue::runFor(timeToSettle);
    ui::CollectionView* list = activeCollectionViewForZPT();
    list ? startScrollTestFromTop(*list, test) : runner->failTest(test, collectionViewMissing);
}

// Appearance and layout.

// The first page of a tab needs no back button. In a presented stack, the bar contains the Done button.
bool SearchViewController::hidesNavigationBar() const {
    auto* stack = navigationController();
    // For example, a stack of just this page hides its bar, while one with another page below it
    // keeps the bar for the back button.
    bool isFirst = stack && !stack->viewControllers().empty() && stack->viewControllers().front() == this;
    return isFirst && !stack->presentingViewController();
}

void SearchViewController::viewWillAppear(bool animated) {
    MeasuredPage::viewWillAppear(animated);
    if (hidesNavigationBar()) {
        navigationController()->setNavigationBarHidden(true, animated);
    } else {
        navigationItem().setLargeTitleMode(ui::LargeTitleMode::never);
        baseSearchContainer_->searchHeaderView().setTitleTopMargin(0);
    }
}

void SearchViewController::viewDidAppear(bool animated) {
    MeasuredPage::viewDidAppear(animated);
    auto& center = ui::NotificationCenter::main();
    // Observed only from viewDidAppear() to viewDidDisappear(), so a keyboard on another page
    // doesn't move the hints.
    keyboardShown_ = center.observe(std::string(ui::Keyboard::willShow), [this](const ui::Notification& change) {
        if (auto frame = change.value<ui::Rect>("endFrame")) makeRoomForKeyboard(frame->height);
    });
    keyboardHidden_ = center.observe(std::string(ui::Keyboard::willHide),
                                     [this](const ui::Notification&) { makeRoomForKeyboard(0); });
}

void SearchViewController::viewWillDisappear(bool animated) {
    MeasuredPage::viewWillDisappear(animated);
    // Brings the bar back for a page pushed on the stack. Under a presented page the stack stays
    // as it is, so the bar stays hidden.
    if (hidesNavigationBar() && !presentedViewController())
        navigationController()->setNavigationBarHidden(false, animated);
}

void SearchViewController::viewDidDisappear(bool animated) {
    MeasuredPage::viewDidDisappear(animated);
    keyboardShown_ = {};
    keyboardHidden_ = {};
}

void SearchViewController::makeRoomForKeyboard(double height) {
    ui::CollectionView& hints = searchHintsViewController_->collectionView();
    ui::EdgeInsets inset = hints.contentInset();
    // Replaces only the bottom inset, so calls don't add up and 0 undoes it. The other edges keep
    // their values.
    inset.bottom = height;
    hints.setContentInset(inset);
}

void SearchViewController::viewWillLayoutSubviews() {
    MeasuredPage::viewWillLayoutSubviews();
    ui::Size size = view().bounds().size();
    // measuredWidth_ starts at 0, so the first layout with a real width counts as a change.
    if (size.width != measuredWidth_) updatePageTraits(size);  // the page was resized while off screen
    ui::Rect free = view().safeAreaFrame();
    statusBarBackgroundView_->setFrame({0, 0, size.width, free.y});
    // The last value is a height, though maxY() is a position. With a safe area from 50 to 750,
    // the container is 750 high and ends at 800, 50 below the safe area, which the inset makes up
    // for.
    baseSearchContainer_->setFrame({0, free.y, size.width, free.maxY()});
    baseSearchContainer_->setContentInset({0, 0, free.y, 0});  // the container extends this far below the safe area
}

void SearchViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    MeasuredPage::traitCollectionDidChange(previous);
    if (baseSearchContainer_) updatePageTraits(view().bounds().size());
}

void SearchViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    MeasuredPage::viewWillTransition(size, coordinator);
    if (baseSearchContainer_) updatePageTraits(size);
}

void SearchViewController::updatePageTraits(ui::Size pageSize) {
    // Recorded first, so the layout that follows a transition finds the same width and doesn't
    // update the container twice.
    measuredWidth_ = pageSize.width;
    baseSearchContainer_->update(snapshotPageTraitEnvironment(pageSize));
}

}  // namespace quellan
