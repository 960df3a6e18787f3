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
    static std::optional<VLDPurchase> create();  // none when this app may not install others

    int64_t itemID = 0;
    std::string buyParameters, vendorName, itemName;
    std::optional<std::string> bundleID, bagKey;
    bool isRedownload = false;
    bool extensionsToEnable = false;
};

// Has the install daemon fetch apps. It completes when their downloads have begun.
struct VLDPurchaseRequest {
    std::vector<VLDPurchase> purchases;

    void start(std::function<void(bool success, Ref<Error> error)> completion) const;
};

// Brings back an app that came with the system and was removed.
struct VLDSystemAppRequest {
    std::string bundleID;
    int64_t storeItemID = 0;
    bool userInitiated = false;

    void start(std::function<void(Ref<Error> error)> completion) const;
};

}  // namespace ui
