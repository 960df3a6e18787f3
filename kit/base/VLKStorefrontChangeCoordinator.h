#pragma once

#include <functional>

#include "platform/base/Observable.h"

namespace velmora {

// Notifies when the user switches to the store of another country, so that pages of the previous store can be removed.
class VLKStorefrontChangeCoordinator {
public:
    static VLKStorefrontChangeCoordinator& shared();

    // Calls the handler on the main thread after each change, until the subscription ends.
    [[nodiscard]] ui::Subscription registerCleanupHandler(std::function<void()> handler);

    void simulateStorefrontChange();  // callable from any thread
};

}  // namespace velmora
