/*
 * Reacts to taps in the tab bar. shouldSelect() runs before the switch and remembers the page
 * being left; didSelect() runs after it, may scroll that page to its top, records the new tab and
 * sends a click event. TabBarFlowController uses the two free functions as well, so tabs changed
 * by an action are recorded too, but without a click event.
 */
#include "quellan/shell/TabChangeDelegate.h"

#include "kit/metrics/MetricsEventDispatcher.h"
#include "kit/metrics/PendingPageRender.h"
#include "platform/base/Date.h"
#include "quellan/flow/DebugSettings.h"
#include "quellan/flow/PopToRootProviding.h"

namespace quellan {

TabChangeDelegate::TabChangeDelegate(Ref<StoreDataProviderProtocol> storeDataProvider)
    : storeDataProvider_(std::move(storeDataProvider)) {}

bool TabChangeDelegate::shouldSelect(ui::TabBarController& tabs, ui::ViewController& page) {
    previouslySelectedViewController_ = tabs.selectedViewController();
    if (tabs.selectedViewController() == &page) popToRoot(page, true);
    return true;
}

void TabChangeDelegate::didSelect(ui::TabBarController& tabs, ui::ViewController&) {
    // Set before the early return below, so a tap counts as an interaction even if the tab is
    // unknown.
    PageRenderMetricsEvent::lastInteractionTime = ui::Date::now().secondsSince1970;
    if (DebugSettings().demoScrollTabsToTop()) scrollPreviousTabToTop();
    auto tab = selectedTab(tabs);
    if (!tab) return;
    recordSelectedTab(*tab);
    auto event = ClickMetricsEvent::tab(pageContext(*tab), tabs.selectedIndex());
    MetricsEventDispatcher(storeDataProvider_).dispatch(event, MetricsBase());
}

void TabChangeDelegate::scrollPreviousTabToTop() const {
    auto previous = previouslySelectedViewController_.lock();
    if (ui::ScrollView* content = previous ? previous->contentScrollView() : nullptr) {
        // Content starts below the inset: with a top inset of 64 the topmost offset is -64, not 0.
        content->setContentOffset({0, -content->effectiveContentInset().top});
    }
}

std::optional<NavigationTab> selectedTab(const ui::TabBarController& tabs) {
    const auto& items = tabs.tabBar().items();
    if (items.empty()) return {};
    int index = tabs.selectedIndex();
    // The cast turns a negative index into a huge one, so a single comparison covers both ends. An
    // index without an item is itself looked up as a tag.
    return navigationTab(size_t(index) < items.size() ? items[index]->tag() : index);
}

void recordSelectedTab(NavigationTab tab) {
    MetricsActivity(pageContext(tab)).becomeCurrent();
    DebugSettings().setMostRecentTabIdentifier(StoreTab::identifier(tab));
}

}  // namespace quellan
