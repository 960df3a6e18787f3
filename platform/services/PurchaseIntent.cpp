#include "platform/services/PurchaseIntent.h"

#include "platform/base/MainQueue.h"

namespace ui {

namespace {

PurchaseIntent::Receiver& hostsReceiver() {
    static PurchaseIntent::Receiver receiver;
    return receiver;
}

}  // namespace

PurchaseIntent::PurchaseIntent(std::string bundleId, std::string productId)
    : bundleId_(std::move(bundleId)), productId_(std::move(productId)) {}

std::optional<PurchaseIntent> PurchaseIntent::create(std::string bundleId, std::string productId) {
    if (bundleId.empty() || productId.empty()) return {};
    return PurchaseIntent(std::move(bundleId), std::move(productId));
}

void PurchaseIntent::setReceiver(Receiver receiver) { hostsReceiver() = std::move(receiver); }

void PurchaseIntent::send(std::function<void(Ref<Error>)> completion) const {
    MainQueue::post([intent = *this, completion = std::move(completion)] {
        Receiver receiver = hostsReceiver();
        if (receiver) receiver(intent);
        completion(receiver ? nullptr
                            : make<Error>("The app has no receiver for purchases from " + intent.bundleId() +
                                          ": call PurchaseIntent::setReceiver"));
    });
}

}  // namespace ui
