/*
 * Relays a change of the store's country through the main notification center, from one post to
 * all registered handlers. The coordinator keeps no list of handlers itself, so callers must hold
 * on to the subscription they get for as long as they want to be notified.
 */
#include "kit/base/VLKStorefrontChangeCoordinator.h"

#include "platform/base/NotificationCenter.h"

namespace velmora {

static constexpr const char* changeNotification = "StorefrontDidChange";

VLKStorefrontChangeCoordinator& VLKStorefrontChangeCoordinator::shared() {
    static VLKStorefrontChangeCoordinator coordinator;
    return coordinator;
}

ui::Subscription VLKStorefrontChangeCoordinator::registerCleanupHandler(std::function<void()> handler) {
    return ui::NotificationCenter::main().observe(
        changeNotification, [handler = std::move(handler)](const ui::Notification&) { handler(); });
}

void VLKStorefrontChangeCoordinator::simulateStorefrontChange() {
    ui::NotificationCenter::main().post(changeNotification);
}

}  // namespace velmora
