#include "quellan/shell/LibrarySplitViewController.h"

#include "platform/base/MainQueue.h"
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
    bool hasRoom = traitCollection().horizontalSizeClass == ui::SizeClass::regular;
    // Behind another tab the columns are not separated yet.
    bool hasDetails = primaryNavigationController().viewControllers().size() > 1 ||
                      !secondaryNavigationController().viewControllers().empty();
    if (hasRoom && !hasDetails) showDefaultDetails();
}

void LibrarySplitViewController::showDefaultDetails() {
    if (isCollapsed() || !flowController()) return;
    flowController()->show({FlowDestination::Place::shows},
                           {FlowPresentationContext::showDetail, FlowAnimationBehavior::never});
    defaultDetails_ = secondaryNavigationController().topViewController();
    tellMenu(FlowPage::shows);
}

void LibrarySplitViewController::tellMenu(std::optional<FlowPage> shownBeside) {
    for (const auto& page : primaryNavigationController().viewControllers())
        if (auto library = ui::as<LibraryViewController>(page)) library->didShowBeside(shownBeside);
}

void LibrarySplitViewController::popToRoot(bool animated) {
    (isCollapsed() ? primaryNavigationController() : secondaryNavigationController()).popToRoot(animated);
}

void LibrarySplitViewController::runPerformanceTest(const PerformanceTestCase& test,
                                                    Ref<PerformanceTestRunner> runner) {
    ui::MainQueue::after(timeToSettle, [self = Ref<LibrarySplitViewController>(this), test, runner] {
        auto* page = self->primaryNavigationController().visibleViewController();
        auto* library = dynamic_cast<LibraryViewController*>(page);
        library ? startScrollTest(library->collectionView(), test) : runner->failTest(test, collectionViewMissing);
    });
}

void LibrarySplitViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    FlowSplitViewController::viewWillTransition(size, coordinator);
    coordinator.animateAlongside([self = Ref<LibrarySplitViewController>(this)] { self->tellColumns(); });
}

void LibrarySplitViewController::tellColumns() {
    for (auto* column : {&primaryNavigationController(), &secondaryNavigationController()}) {
        isCollapsed() ? column->didCollapse(*this) : column->didExpand(*this);
    }
}

// Folding and unfolding: what was chosen lies right above the menu, below what the menu's column showed. A page that
// nobody has chosen does not hide the menu.

bool LibrarySplitViewController::collapse(ui::SplitViewController&, ui::ViewController& secondary,
                                          ui::ViewController& primary) {
    auto &menu = primaryNavigationController(), &details = secondaryNavigationController();
    if (&secondary != &details || &primary != &menu) return false;
    auto pages = menu.viewControllers(), chosen = details.viewControllers();
    if (chosen.size() == 1 && chosen.front() == defaultDetails_.lock()) {
        chosen.clear();
        tellMenu({});
    }
    pages.insert(pages.begin() + !pages.empty(), chosen.begin(), chosen.end());
    details.setViewControllers({});
    menu.setViewControllers(std::move(pages));
    return true;
}

Ref<ui::ViewController> LibrarySplitViewController::separate(ui::SplitViewController&, ui::ViewController& primary) {
    auto &menu = primaryNavigationController(), &details = secondaryNavigationController();
    if (&primary != &menu) return nullptr;
    // None: what was put there behind another tab stays.
    if (auto chosen = menu.popToRoot(false); !chosen.empty()) details.setViewControllers(std::move(chosen));
    return details;
}

}  // namespace quellan
