#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "platform/services/SoftwareLibrary.h"

namespace velmora {

// All apps that were bought with the accounts on this device.
class VLKPurchasesDatabase {
public:
    using Purchases = std::vector<ui::PurchasableItem>;  // the newest first

    static constexpr const char* purchasesChangedNotificationName = "VLKPurchasesDatabase.purchasesChanged";

    static VLKPurchasesDatabase& shared();

    // Calls the completion once, asynchronously. Nullopt: the history cannot be read.
    void purchases(std::function<void(std::optional<Purchases> purchases)> completion) const;

    // For the host, which stores the history and replaces it when another user signs in. Changes post a notification.
    const std::optional<Purchases>& all() const { return purchases_; }
    void setPurchases(std::optional<Purchases> purchases);
    void add(ui::PurchasableItem purchase);  // no-op if the account already has the app

private:
    std::optional<Purchases> purchases_ = Purchases();
};

}  // namespace velmora
