#pragma once

#include <string>

#include "kit/base/Promise.h"
#include "kit/metrics/MetricsEvent.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// Fields that several events share.
struct MetricsBase {
    MetricsFields fields;
};

// What the user is busy with: the tab that is open.
class MetricsActivity {
public:
    explicit MetricsActivity(std::string_view pageContext);

    void becomeCurrent() const;

private:
    MetricsFields fields_;
};

// Hands events to the recorder of a store.
class MetricsEventDispatcher {
public:
    explicit MetricsEventDispatcher(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

    // Adds the fields of the base and of the current activity; the event's own come first. Whether it was recorded.
    Promise<bool> dispatch(const MetricsEvent& event, const MetricsBase& base) const;

private:
    Ref<StoreDataProviderProtocol> store_;
};

class PendingAppLaunch {
public:
    static void didFinishLaunch(const MetricsEventDispatcher& dispatcher);  // posts the launch, once
};

}  // namespace velmora
