/*
 * Brings the page of a performance test on the screen by selecting its tab, optionally going back
 * to the tab's first page and opening a URL, and returns the page that is visible then.
 */
#include "quellan/debug/ZPTViewControllerProxy.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

Ref<ui::ViewController> ZPTViewControllerProxy::makeViewControllerVisible(const PerformanceTestCase& test) const {
    const auto& tabs = tabBarController->viewControllers();
    auto tab = std::ranges::find_if(
        tabs, [&](const auto& each) { return navigationTab(each->tabBarItem()->tag()) == test.tab; });
    if (tab == tabs.end()) return {};
    Ref<ui::ViewController> page = *tab;
    tabBarController->setSelectedViewController(page.get());
    auto stack = ui::as<ui::NavigationController>(page);
    // Without a navigation stack, popToRoot and pushToUrl are ignored.
    if (!stack) return page;

    // Comes before the URL is opened; otherwise it would remove the page just pushed.
    if (test.popToRoot) stack->popToRoot(false);
    if (auto flow = nearestFlowController(*stack); flow && test.pushToUrl) {
        constexpr double timeToOpen = 4;
        flow->show({FlowDestination::Unknown{*test.pushToUrl}}, FlowPresentationHints::standard);
        // Gives the new page time to appear, since the visible page is read right after this.
        ui::MainQueue::runFor(timeToOpen);
    }
    return stack->visibleViewController();
}

}  // namespace quellan
