#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/base/Error.h"

namespace ui {

// A request to an installed app to sell one of its products.
class PurchaseIntent {
public:
    using Receiver = std::function<void(const PurchaseIntent&)>;

    // Returns nullopt if an ID is empty.
    static std::optional<PurchaseIntent> create(std::string bundleId, std::string productId);
    static void setReceiver(Receiver receiver);  // called by the host, to handle all requests

    const std::string& bundleId() const { return bundleId_; }
    const std::string& productId() const { return productId_; }
    void send(std::function<void(Ref<Error> error)> completion) const;

private:
    PurchaseIntent(std::string bundleId, std::string productId);

    std::string bundleId_, productId_;
};

}  // namespace ui
