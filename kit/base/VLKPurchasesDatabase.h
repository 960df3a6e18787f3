#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "platform/services/SoftwareLibrary.h"

namespace velmora {

// The apps that the accounts of this device have ever bought.
class VLKPurchasesDatabase {
public:
    using Purchases = std::vector<ui::PurchasableItem>;  // the newest first

    static constexpr const char* purchasesChangedNotificationName = "VLKPurchasesDatabase.purchasesChanged";

    static VLKPurchasesDatabase& shared();

    // Completes once, in a later turn of the main queue. None: the history cannot be read.
    void purchases(std::function<void(std::optional<Purchases> purchases)> completion) const;

    // For the host, which keeps the history, and sets it anew when somebody else signs in. Each change is announced.
    const std::optional<Purchases>& all() const { return purchases_; }
    void setPurchases(std::optional<Purchases> purchases);
    void add(ui::PurchasableItem purchase);  // unless its account has the app already

private:
    std::optional<Purchases> purchases_ = Purchases();
};

}  // namespace velmora
