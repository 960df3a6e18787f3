#include "platform/services/Purchases.h"

#include "platform/base/MainQueue.h"
#include "platform/services/InstallDaemon.h"

namespace ui {

std::optional<VLDPurchase> VLDPurchase::create() {
    return InstallDaemon::shared().isEntitled() ? std::optional(VLDPurchase()) : std::nullopt;
}

void VLDPurchaseRequest::start(std::function<void(bool, Ref<Error>)> completion) const {
    MainQueue::after(InstallDaemon::shared().responseTime_,
                     [purchases = purchases, completion = std::move(completion)] {
                         auto& daemon = InstallDaemon::shared();
                         Ref<Error> error = daemon.reasonToRefuse(InstallDaemon::Request::purchase);
                         if (!error) {
                             for (const auto& purchase : purchases) daemon.fetch(purchase.itemID, purchase.bundleID);
                         }
                         completion(!error, error);
                     });
}

void VLDSystemAppRequest::start(std::function<void(Ref<Error>)> completion) const {
    MainQueue::after(InstallDaemon::shared().responseTime_, [request = *this, completion = std::move(completion)] {
        auto& daemon = InstallDaemon::shared();
        Ref<Error> error = daemon.reasonToRefuse(InstallDaemon::Request::systemApp);
        if (!error) daemon.fetch(request.storeItemID, request.bundleID);
        completion(error);
    });
}

}  // namespace ui
