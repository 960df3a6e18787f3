#pragma once

#include <optional>

#include "kit/metrics/MetricsEvent.h"
#include "kit/metrics/PendingPageRender.h"
#include "kit/presenters/BasePresenter.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// The base of presenters that report each appearance of their page as a metrics event.
class MetricsPagePresenter : public virtual BasePresenter {
public:
    virtual std::optional<MetricsPage> metricsPage() const = 0;
    virtual Ref<StoreDataProviderProtocol> storeDataProvider() const = 0;

    // Sends the page's event once for each appearance, as soon as there is content. Call with `appear` when the page
    // appears and after each load, and with `disappear` when the page disappears.
    void sendEvents(MetricsEvent::PageLifecycleInvocationPoint point);

    Ref<PendingPageRender> pendingPageRender();  // returns the same object at every call

private:
    Ref<PendingPageRender> pendingPageRender_;
    bool isAppearanceSent_ = false;
};

}  // namespace velmora
