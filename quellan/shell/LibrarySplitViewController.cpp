/*
 * Keeps the menu and the chosen pages in the right columns while the window changes between one
 * column and two. collapse() merges the second column's pages into the first, and separate() moves
 * them back. When there is room but no page beside the menu, showDefaultDetails() fills the second
 * column and remembers its page in defaultDetails_. That reference later tells a page shown by
 * default from one that the user chose.
 */
#include "quellan/shell/LibrarySplitViewController.h"

#include "platform/base/MainQueue.h"
#include "platform/lists/CollectionView.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/podcast/LibraryViewController.h"
#include "quellan/shell/FlowNavigationController.h"

namespace quellan {

void LibrarySplitViewController::viewDidLoad() {
    FlowSplitViewController::viewDidLoad();
    setDelegate(this);
}

void LibrarySplitViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    FlowSplitViewController::traitCollectionDidChange(previous);
    // Runs on every trait change, so it must not replace pages that are already there. With only
    // the menu in the first column and nothing in the second, the default page is shown; with a
    // page above the menu, it is not.
    bool hasRoom = traitCollection().horizontalSizeClass == ui::SizeClass::regular;
    // The columns are separated once this tab is visible. Until then, the second one's pages are in the first.
    bool hasDetails = primaryNavigationController().viewControllers().size() > 1 ||
                      !secondaryNavigationController().viewControllers().empty();
    if (hasRoom && !hasDetails) showDefaultDetails();
}

void LibrarySplitViewController::showDefaultDetails() {
    if (isCollapsed() || !flowController()) return;
    flowController()->show({FlowDestination::Place::shows},
                           {FlowPresentationContext::showDetail, FlowAnimationBehavior::never});
    // Reads the column right after show(), so the page must already be in place when that returns.
    defaultDetails_ = secondaryNavigationController().topViewController();
    highlightMenuRow(FlowPage::shows);
}

void LibrarySplitViewController::highlightMenuRow(std::optional<FlowPage> detailPage) {
    for (const auto& page : primaryNavigationController().viewControllers())
        if (auto library = ui::as<LibraryViewController>(page)) library->didOpenDetailPage(detailPage);
}

// With one column, the chosen pages lie above the menu, so this returns to the menu. With two, the
// menu stays as it is and only the second column goes back to its first page.
void LibrarySplitViewController::popToRoot(bool animated) {
    (isCollapsed() ? primaryNavigationController() : secondaryNavigationController()).popToRoot(animated);
}

void LibrarySplitViewController::runPerformanceTest(const PerformanceTestCase& test,
                                                    Ref<PerformanceTestRunner> runner) {
    ui::MainQueue::after(timeToSettle, [self = Ref<LibrarySplitViewController>(this), test, runner] {
        // The page is looked up after the delay, not before it. If there is none, or if it is not
        // the menu, the cast gives null and the test fails instead of scrolling the wrong list.
        auto* page = self->primaryNavigationController().visibleViewController();
        auto* library = dynamic_cast<LibraryViewController*>(page);
        library ? startScrollTest(library->collectionView(), test) : runner->failTest(test, collectionViewMissing);
    });
}

void LibrarySplitViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    FlowSplitViewController::viewWillTransition(size, coordinator);
    // isCollapsed() is read when the closure runs, not when the transition is announced.
    coordinator.animateAlongside([self = Ref<LibrarySplitViewController>(this)] { self->notifyColumns(); });
}

void LibrarySplitViewController::notifyColumns() {
    for (auto* column : {&primaryNavigationController(), &secondaryNavigationController()}) {
        isCollapsed() ? column->didCollapse(*this) : column->didExpand(*this);
    }
}

// When the columns collapse, the pages of the second one move into the first, right above the menu. The default page
// is dropped instead, as it would cover the menu, unless the user has scrolled it or is editing it.

static bool isInUse(ui::ViewController& page) {
    auto* list = dynamic_cast<ui::CollectionView*>(page.contentScrollView());
    // A page whose scroll view is not a collection view counts as not in use.
    return list && (list->isEditing() || list->contentOffset().y > list->offsetRange().y);
}

// False once a page was pushed above the default one, as there are two then, or once another page
// took its place. If the default page is gone, the weak reference gives null, which matches no
// page.
bool LibrarySplitViewController::showsOnlyDefaultDetails() const {
    const auto& pages = secondaryNavigationController().viewControllers();
    return pages.size() == 1 && pages.front() == defaultDetails_.lock();
}

bool LibrarySplitViewController::collapse(ui::SplitViewController&, ui::ViewController& secondary,
                                          ui::ViewController& primary) {
    auto &menu = primaryNavigationController(), &details = secondaryNavigationController();
    if (&secondary != &details || &primary != &menu) return false;
    auto pages = menu.viewControllers(), chosen = details.viewControllers();
    // The first check ensures that there is exactly one page, so front() may be read in the
    // second.
    if (showsOnlyDefaultDetails() && !isInUse(*chosen.front())) {
        chosen.clear();
        highlightMenuRow({});
    }
    // Inserts at index 1, or at 0 if the first column is empty: [menu] and [a, b] become [menu, a,
    // b]. The second column is emptied before the first gets the pages, so that no page is in
    // both.
    pages.insert(pages.begin() + !pages.empty(), chosen.begin(), chosen.end());
    details.setViewControllers({});
    menu.setViewControllers(std::move(pages));
    return true;
}

Ref<ui::ViewController> LibrarySplitViewController::separate(ui::SplitViewController&, ui::ViewController& primary) {
    auto &menu = primaryNavigationController(), &details = secondaryNavigationController();
    if (&primary != &menu) return nullptr;
    // If the menu has no pages above it, the second column keeps the page that it got while another tab was selected.
    if (auto chosen = menu.popToRoot(false); !chosen.empty()) details.setViewControllers(std::move(chosen));
    // The default page comes back here if it was in use during the collapse, and its row is marked
    // again.
    if (showsOnlyDefaultDetails()) highlightMenuRow(FlowPage::shows);
    return details;
}

}  // namespace quellan
