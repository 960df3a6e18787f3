/*
 * Stacks three child pages in one list, one section per child, and merges their loading states
 * into a single shield. A child reports its content height and its loading through the delegate
 * calls; these are stored in its Part, from which row heights, the shield and retries are worked
 * out. The state of the split view and of editing decides whether the recent shows have a row.
 * Code that changes a height, a loading state or hidesRecents_ must lead to updateShield, since
 * the shield is not derived again by itself.
 */
#include "quellan/podcast/LibraryViewController.h"

#include <algorithm>

#include "kit/base/LoadError.h"
#include "kit/base/LocalizedString.h"
#include "platform/base/MainQueue.h"
#include "platform/controllers/SplitViewController.h"
#include "quellan/podcast/LibraryMenuViewController.h"
#include "quellan/podcast/RecentlyUpdatedViewController.h"
#include "quellan/podcast/StationActionsViewController.h"
#include "quellan/views/HeaderButton.h"
#include "quellan/views/PullToRefresh.h"

namespace quellan {

LibraryViewController::LibraryViewController(Ref<LibraryMenuPresenter> menu, Ref<StationActionsPresenter> stations,
                                             Ref<RecentlyUpdatedPresenter> recents,
                                             const Ref<ArtworkLoader>& artworkLoader)
    : StoreCollectionViewController(make<ui::TableLayout>(), nullptr, artworkLoader),
      menuPresenter_(std::move(menu)),
      stationsPresenter_(std::move(stations)) {
    // Links the two presenters directly, so changes of the menu's actions reach the stations
    // without passing through this page.
    menuPresenter_->setActionsChangedDelegate(stationsPresenter_);
    // Stores the page at the index of its Section. The same number is the section in the list, so
    // the enum, parts_ and the list must keep one order.
    auto add = [&](Section section, const auto& page, const Ref<BasePresenter>& presenter) {
        page->setDelegate(this);
        parts_[section] = {page, presenter};
    };
    auto childLoader = [&] { return make<ArtworkLoader>(artworkLoader); };
    add(actionsMenu, make<LibraryMenuViewController>(menuPresenter_, childLoader()), menuPresenter_);
    add(Section::stations, make<StationActionsViewController>(stationsPresenter_, childLoader()), stationsPresenter_);
    add(Section::recents, make<RecentlyUpdatedViewController>(recents, childLoader(), true), recents);
    setPrefersLargeTitle(true);
    setTitle(localizedString("TITLE_LIBRARY"));
}

void LibraryViewController::viewDidLoad() {
    StoreCollectionViewController::viewDidLoad();
    collectionView().registerCell(ui::CollectionViewCell::cellClass);
    collectionView().setBackgroundColor(ui::Color::white());
    collectionView().setAlwaysBounceVertical(true);
    for (Part& part : parts_) {
        // The frame is set before the height is read, so that the child's list already has this
        // page's width. Asking for the child's view also loads it, and the height read here serves
        // until the child reports another through setChildHeight.
        part.page->view().setFrame(view().bounds());
        part.height = part.page->collectionView().contentSize().height;
    }
    addPullToRefresh(collectionView(), this, [this] { refresh(); });
    showEditButton();
}

// Parts and their rows.

LibraryViewController::Part* LibraryViewController::part(const ui::ViewController& child) {
    // Compares addresses. A page that is not one of the parts gives null, and the delegate calls
    // then change no part.
    auto part = std::ranges::find(parts_, &child, [](const Part& part) { return part.page.get(); });
    return part == parts_.end() ? nullptr : &*part;
}

int LibraryViewController::numberOfItems(ui::CollectionView&, int section) {
    // A hidden part keeps its section and merely loses its row. Sections therefore still match the
    // indexes of parts_.
    return section == recents && hidesRecents_ ? 0 : 1;
}

Ref<ui::CollectionViewCell> LibraryViewController::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    return list.dequeueCell(ui::CollectionViewCell::cellClass.name, path);
}

void LibraryViewController::willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath path) {
    const auto& page = parts_.at(path.section).page;
    Ref<ui::View> row = cell.contentView();
    // Cells are reused, so this one may still hold another part's view. The loop runs over a copy
    // because removeFromSuperview changes the list of subviews.
    for (const auto& former : std::vector(row->subviews())) {
        if (former != &page->view()) former->removeFromSuperview();
    }
    // The child joins this controller before its view enters the cell, and didMoveToParent closes
    // the sequence once the view is in place.
    addChild(page);
    page->view().setFrame(row->bounds());
    row->addSubview(page->view());
    page->didMoveToParent(this);
}

void LibraryViewController::setChildHeight(double height, ui::ViewController& child) {
    Part* part = this->part(child);
    // std::exchange stores the new height and returns the old one, so a repeated height ends here.
    // A change from 0 to 120 goes on, while a second report of 120 does not start another layout.
    if (!part || std::exchange(part->height, height) == height) return;
    // The layout is replaced in a later turn of the main queue, not inside the child's call. The
    // weak reference lets the page go away before then.
    ui::MainQueue::post([self = Weak<LibraryViewController>(this)] {
        if (auto page = self.lock()) page->adoptHeights();
    });
}

void LibraryViewController::adoptHeights() {
    // A fresh layout makes the list ask heightForRow again, which now returns the stored heights.
    // The shield follows because a part counts as content once its height is above 0.
    if (auto* list = collectionViewIfLoaded()) list->setCollectionViewLayout(make<ui::TableLayout>(), true);
    updateShield();
}

// Columns. If there are two, the recent shows are hidden, since the second column lists all shows by default.

void LibraryViewController::didMoveToParent(ui::ViewController* parent) {
    StoreCollectionViewController::didMoveToParent(parent);
    updateRecents();
}

void LibraryViewController::didExpand(ui::SplitViewController& split) {
    // The parts are told after this page has updated its own rows. Those that do not implement
    // CollapsingExpandingNotifiable are skipped.
    updateRecents();
    for (const Part& part : parts_) {
        if (auto list = ui::as<CollapsingExpandingNotifiable>(part.page)) list->didExpand(split);
    }
}

void LibraryViewController::didCollapse(ui::SplitViewController& split) {
    updateRecents();
    for (const Part& part : parts_) {
        if (auto list = ui::as<CollapsingExpandingNotifiable>(part.page)) list->didCollapse(split);
    }
}

// Removes the highlight when the user returns to the menu.
void LibraryViewController::viewWillAppear(bool animated) {
    StoreCollectionViewController::viewWillAppear(animated);
    auto* split = splitViewController();
    // Only in a collapsed split view does the menu's return mean that no detail page is open; side
    // by side, the highlight stays. The empty braces make a nullopt.
    if (split && split->isCollapsed()) didOpenDetailPage({});
}

void LibraryViewController::didOpenDetailPage(std::optional<FlowPage> page) { menuPresenter_->didOpenDetailPage(page); }

void LibraryViewController::updateRecents() {
    auto* split = splitViewController();
    // Must be set before the section is reloaded, since numberOfItems reads it. Without a split
    // view, only editing hides the recent shows.
    hidesRecents_ = isEditing() || (split && !split->isCollapsed());
    if (auto* list = collectionViewIfLoaded()) list->reloadSections({recents});
    updateShield();
}

// Editing.

void LibraryViewController::setEditing(bool isEditing, bool isAnimated) {
    // The base comes first, because showEditButton and updateRecents below read isEditing() and
    // need the new value.
    StoreCollectionViewController::setEditing(isEditing, isAnimated);
    menuPresenter_->setEditing(isEditing);
    stationsPresenter_->setEditing(isEditing);
    showEditButton();
    updateRecents();
}

void LibraryViewController::showEditButton() {
    auto button = make<HeaderButton>();
    button->setTitle(localizedString(isEditing() ? "ACTION_DONE" : "ACTION_EDIT"));
    button->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) { setEditing(!isEditing(), true); });
    displayAccessoryView(button);
    navigationItem().setAccessoryAlignsToBaseline(true);
}

// Loading. A shield covers the page until a part has loaded, and if a part that the host supports has failed to load.

void LibraryViewController::refresh() {
    menuPresenter_->reload(true);
    stationsPresenter_->reload(true);
}

void LibraryViewController::setLoading(const ui::ViewController& child, ContentLoading loading) {
    Part* part = this->part(child);
    if (!part) return;
    // Replaces the whole state, so a new load also drops the error of the previous one, and an
    // error ends the loading state.
    part->loading = std::move(loading);
    updateShield();
}

bool LibraryViewController::isLoading() const {
    return std::ranges::any_of(parts_, [](const Part& part) { return part.loading.isUnderWay; });
}

void LibraryViewController::showChildLoading(ui::ViewController& child) { setLoading(child, {.isUnderWay = true}); }

void LibraryViewController::hideChildLoading(ui::ViewController& child) {
    setLoading(child, {});
    // The indicator stays until the last part is done: if the menu finishes while the stations
    // still load, it keeps turning.
    if (!isLoading()) endRefreshing(collectionViewIfLoaded());
}

void LibraryViewController::showChildUpdateError(const Ref<ui::Error>& error, ui::ViewController& child) {
    // For parts other than the menu, an unsupported error is ignored and their stored state stays
    // as it was.
    bool isMissed = part(child) == &parts_[actionsMenu] || !isUnsupported(error);  // hosts may support the menu only
    if (isMissed) setLoading(child, {.error = error});
}

void LibraryViewController::updateShield() {
    // One visible part with some height is enough to keep the loading shield away: a menu 200 high
    // stays usable while the stations load. An error is passed on regardless of heights.
    bool isAnythingThere =
        std::ranges::any_of(parts_, [&](const Part& part) { return part.height > 0 && isInSight(part); });
    quellan::updateShield(*this, {isLoading() && !isAnythingThere, visibleError()},
                          [self = Weak<LibraryViewController>(this)] {
                              if (auto page = self.lock()) page->reloadFailedParts();
                          });
}

// Compares addresses, so `part` must be an element of parts_ itself; a copy of the recents part
// would count as visible.
bool LibraryViewController::isInSight(const Part& part) const { return !hidesRecents_ || &part != &parts_[recents]; }

Ref<ui::Error> LibraryViewController::visibleError() const {
    // Searches in the order of Section, so if both menu and stations failed, the menu's error is
    // shown.
    auto part = std::ranges::find_if(parts_, [&](const Part& part) { return part.loading.error && isInSight(part); });
    return part == parts_.end() ? nullptr : part->loading.error;
}

void LibraryViewController::reloadFailedParts() {
    for (const Part& part : parts_) {
        // Goes by the stored error alone, so a failed part that is hidden is loaded again too.
        if (part.loading.error) part.presenter->reload(true);
    }
}

}  // namespace quellan
