#pragma once

#include <functional>

#include "platform/base/Observable.h"

namespace velmora {

// Tells when the user has moved to the store of another country, so that pages of the former one can go.
class VLKStorefrontChangeCoordinator {
public:
    static VLKStorefrontChangeCoordinator& shared();

    // Runs on the main thread at every change, as long as the subscription lives.
    [[nodiscard]] ui::Subscription registerCleanupHandler(std::function<void()> handler);

    void simulateStorefrontChange();  // from any thread
};

}  // namespace velmora
