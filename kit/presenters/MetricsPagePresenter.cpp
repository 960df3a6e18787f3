/*
 * Sends a page's metrics event at most once between two disappearances, and creates the
 * PendingPageRender on first request.
 */
#include "kit/presenters/MetricsPagePresenter.h"

#include "kit/metrics/MetricsEventDispatcher.h"

namespace velmora {

void MetricsPagePresenter::sendEvents(MetricsEvent::PageLifecycleInvocationPoint point) {
    if (point == MetricsEvent::PageLifecycleInvocationPoint::disappear) {
        isAppearanceSent_ = false;
        return;
    }
    if (isAppearanceSent_ || !hasContent()) return;
    // Set before the page is examined, so an appearance without a page event also counts as sent
    // and is not tried again.
    isAppearanceSent_ = true;
    auto page = metricsPage();
    if (page && page->pageEvent) MetricsEventDispatcher(storeDataProvider()).dispatch(*page->pageEvent, {});
}

Ref<PendingPageRender> MetricsPagePresenter::pendingPageRender() {
    if (!pendingPageRender_) pendingPageRender_ = make<PendingPageRender>(storeDataProvider());
    return pendingPageRender_;
}

}  // namespace velmora
