/*
 * Switches tabs for destinations and for follow-up actions. show() takes only destinations whose
 * context is reuseTab and leaves the others to the base class; change() selects a tab and then
 * performs the actions on the page it shows. Both dismiss what is presented over the tabs first
 * and continue in the completion, where the weakly held tab bar controller is locked again because
 * it may have gone in the meantime.
 */
#include "quellan/shell/TabBarFlowController.h"

#include <algorithm>

#include "kit/actions/Action.h"
#include "quellan/flow/ClosePresented.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/flow/ResetsSelectedTab.h"
#include "quellan/shell/FlowActionRunner.h"
#include "quellan/shell/FlowNavigationController.h"
#include "quellan/shell/TabChangeDelegate.h"

namespace quellan {

namespace {

// Resolves `current` to the selected tab, and `browseFromSearch` to `browse` or NavigationTab::current.
NavigationTab requestedTab(NavigationTab request, NavigationTab current) {
    if (request == NavigationTab::current) return current;
    if (request != NavigationTab::browseFromSearch) return request;
    // For example, browseFromSearch gives browse if the search tab or the transient page is
    // selected, but NavigationTab::current if the user is anywhere else.
    bool isInSearch = current == NavigationTab::search || current == NavigationTab::transient;
    // NavigationTab::current changes neither the selected tab nor the tab that is stored in DebugSettings.
    return isInSearch ? NavigationTab::browse : NavigationTab::current;
}

// The index of `tab` in the tab bar. If it is missing: transientIndex for NavigationTab::transient, else -1.
int indexOf(NavigationTab tab, const ui::TabBarController& tabs) {
    const auto& items = tabs.tabBar().items();
    // Items are matched by their tag, which holds the integer value of the tab, so their order in
    // the bar does not matter. If two items share a tag, the first one wins.
    auto item = std::ranges::find(items, intValue(tab), &ui::TabBarItem::tag);
    if (item != items.end()) return int(item - items.begin());
    return tab == NavigationTab::transient ? ui::TabBarController::transientIndex : -1;
}

bool selectTabThatReuses(ui::TabBarController& tabs, const FlowDestination& destination) {
    // Loops over a copy, because reuse() may run code that changes the tabs. The first page that
    // accepts ends the search, as it already shows the destination by then.
    for (const auto& page : std::vector(tabs.viewControllers())) {
        auto* reusable = dynamic_cast<ReusableFlowViewController*>(page.get());
        if (!reusable || !reusable->reuse(destination)) continue;
        tabs.setSelectedViewController(page.get());
        return true;
    }
    return false;
}

}  // namespace

TabBarFlowController::TabBarFlowController(ui::TabBarController& tabBarController,
                                           Ref<FlowNavigationController> loadingNavigationController,
                                           FlowServices services)
    : BaseFlowController(tabBarController, std::move(services)),
      tabBarController_(tabBarController),
      loadingNavigationController_(std::move(loadingNavigationController)),
      tabChangeDelegate_(make<TabChangeDelegate>(storeDataProvider())) {
    tabBarController.setDelegate(tabChangeDelegate_);
}

void TabBarFlowController::show(const FlowDestination& destination, const FlowPresentationHints& hints) {
    auto tabs = tabBarController_.lock();
    if (!tabs || hints.contextFor(destination) != FlowPresentationContext::reuseTab) {
        return BaseFlowController::show(destination, hints);
    }
    dismissPresented(*tabs, [self = Ref<TabBarFlowController>(this), destination, hints] {
        // Animates only for `always`, whereas RootFlowController::show() animates for everything
        // except `never`.
        self->showInTab(destination, hints.animate == FlowAnimationBehavior::always);
    });
}

void TabBarFlowController::showInTab(const FlowDestination& destination, bool animated) {
    auto tabs = tabBarController_.lock();
    if (!tabs || selectTabThatReuses(*tabs, destination)) return;

    auto page = viewController(destination);
    if (auto* overTabs = dynamic_cast<ResetsSelectedTab*>(page.get())) {
        // The index is read before the transient page is set, so that it still names the tab the
        // user comes from.
        overTabs->setPreviouslySelectedTab(tabs->selectedIndex());
    }
    tabs->setTransientViewController(std::move(page), animated);
}

void TabBarFlowController::change(NavigationTab request, const std::vector<Ref<Action>>& actions) {
    auto tabs = tabBarController_.lock();
    if (!tabs) return;
    dismissPresented(*tabs,
                     [self = Ref<TabBarFlowController>(this), request, actions] { self->changeTab(request, actions); });
}

void TabBarFlowController::changeTab(NavigationTab request, const std::vector<Ref<Action>>& actions) {
    auto tabs = tabBarController_.lock();
    auto current = tabs ? selectedTab(*tabs) : std::nullopt;
    // Without a known selected tab nothing happens at all: no tab is recorded and the actions are
    // not performed.
    if (!current) return;
    NavigationTab tab = requestedTab(request, *current);
    recordSelectedTab(tab);
    // A request for the current tab keeps the selected index as it is and needs no lookup by tag.
    int index = request == NavigationTab::current ? tabs->selectedIndex() : indexOf(tab, *tabs);
    if (index == ui::TabBarController::transientIndex) {
        tabs->setTransientViewController(loadingNavigationController_, false);
        // The loading controller is shared by all such changes, so pages of an earlier one are
        // removed before the actions add new ones.
        loadingNavigationController_->setViewControllers({});
    } else {
        tabs->setTransientViewController(nullptr, false);
        tabs->setSelectedIndex(index);
    }

    // Read after the switch, so that the actions start from the newly selected page and not from
    // the one the user left.
    Ref<ui::ViewController> page = tabs->selectedViewController();
    if (!page) return;
    auto runner = make<FlowActionRunner>(*page);
    for (const auto& action : actions) runner->perform(action, nullptr, ActionRunner::Origin::followUp);
}

}  // namespace quellan
