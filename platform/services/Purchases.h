#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Error.h"

namespace ui {

// An app to buy, to update or to download again.
struct VLDPurchase {
    static std::optional<VLDPurchase> create();  // nullopt if this app may not install others

    int64_t itemID = 0;
    std::string buyParameters, vendorName, itemName;
    std::optional<std::string> bundleID, bagKey;
    bool isRedownload = false;
    bool extensionsToEnable = false;
};

// Asks the install daemon to download apps. Completes when the downloads have started.
struct VLDPurchaseRequest {
    std::vector<VLDPurchase> purchases;

    void start(std::function<void(bool success, Ref<Error> error)> completion) const;
};

// Reinstalls a preinstalled app that the user has removed.
struct VLDSystemAppRequest {
    std::string bundleID;
    int64_t storeItemID = 0;
    bool userInitiated = false;

    void start(std::function<void(Ref<Error> error)> completion) const;
};

}  // namespace ui
