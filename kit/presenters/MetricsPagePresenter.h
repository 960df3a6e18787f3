#pragma once

#include <optional>

#include "kit/metrics/MetricsEvent.h"
#include "kit/metrics/PendingPageRender.h"
#include "kit/presenters/BasePresenter.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// A page whose appearances are counted.
class MetricsPagePresenter : public virtual BasePresenter {
public:
    virtual std::optional<MetricsPage> metricsPage() const = 0;
    virtual Ref<StoreDataProviderProtocol> storeDataProvider() const = 0;

    // Sends the page's event once for each appearance, and not before there is content: the page tells its appearance
    // again whenever a loading has ended.
    void sendEvents(MetricsEvent::PageLifecycleInvocationPoint point);

    Ref<PendingPageRender> pendingPageRender();  // the same at every call

private:
    Ref<PendingPageRender> pendingPageRender_;
    bool isAppearanceSent_ = false;
};

}  // namespace velmora
