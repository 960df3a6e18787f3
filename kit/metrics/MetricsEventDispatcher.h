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

// The user's activity: the selected tab. The fields of the current activity are added to all events.
class MetricsActivity {
public:
    explicit MetricsActivity(std::string_view pageContext);

    void becomeCurrent() const;

private:
    MetricsFields fields_;
};

// Passes events to the recorder of a store.
class MetricsEventDispatcher {
public:
    explicit MetricsEventDispatcher(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

    // Records the event, with missing fields added from `base` and the current activity. False without a recorder.
    Promise<bool> dispatch(const MetricsEvent& event, const MetricsBase& base) const;

private:
    Ref<StoreDataProviderProtocol> store_;
};

class PendingAppLaunch {
public:
    static void didFinishLaunch(const MetricsEventDispatcher& dispatcher);  // sends the launch event once
};

}  // namespace velmora
