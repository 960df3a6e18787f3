/*
 * Reduces the wrapper's reachability notification to the one direction that waiting pages need.
 */
#include "kit/providers/StoreReachability.h"

#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/base/NotificationCenter.h"

namespace velmora {

ui::Subscription whenStoreReturns(std::function<void()> handler) {
    using Store = StoreDataProviderWrapper;
    return ui::NotificationCenter::main().observe(
        Store::StoreReachabilityChangedNotification, [handler = std::move(handler)](const ui::Notification& change) {
            // The notification is also posted when the store becomes unreachable. A missing value
            // counts as unreachable.
            if (change.value<bool>(Store::StoreReachabilityChangedIsReachableKey).value_or(false)) handler();
        });
}

}  // namespace velmora
