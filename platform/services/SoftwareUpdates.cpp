#include "platform/services/SoftwareUpdates.h"

#include "platform/base/MainQueue.h"
#include "platform/services/InstallDaemon.h"

namespace ui {

bool VLDSoftwareUpdatesStore::hasEntitlement() const { return InstallDaemon::shared().isEntitled(); }

void VLDSoftwareUpdatesStore::updates(std::function<void(std::optional<VLDSoftwareUpdates>)> completion) const {
    MainQueue::post([completion = std::move(completion)] {
        const auto& daemon = InstallDaemon::shared();
        completion(daemon.isEntitled() ? std::optional(daemon.updates_) : std::nullopt);
    });
}

void VLDSoftwareUpdatesStore::updateAll(std::function<void(bool, Ref<Error>)> completion) const {
    MainQueue::post([completion = std::move(completion)] {
        auto& daemon = InstallDaemon::shared();
        Ref<Error> error = daemon.reasonToRefuse(InstallDaemon::Request::updateAll);
        if (!error) {
            for (const auto& update : VLDSoftwareUpdates(daemon.updates_)) {
                if (update.canBeInstalled()) daemon.fetch(update.storeItemIdentifier, {});
            }
        }
        completion(!error, error);
    });
}

void VLDSoftwareUpdatesStore::reloadFromServer(
    std::function<void(std::optional<VLDSoftwareUpdates>, Ref<Error>)> completion) const {
    MainQueue::post([completion = std::move(completion)] {
        auto& daemon = InstallDaemon::shared();
        if (Ref<Error> error = daemon.reasonToRefuse(InstallDaemon::Request::reload)) {
            completion({}, error);
            return;
        }
        if (auto latest = std::exchange(daemon.updatesOnServer_, {})) daemon.setUpdates(*latest);
        completion(daemon.updates_, {});
    });
}

}  // namespace ui
