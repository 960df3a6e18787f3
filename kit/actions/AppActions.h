#pragma once

#include "kit/actions/Action.h"
#include "kit/models/AppPlatform.h"
#include "kit/models/TolmId.h"

namespace velmora {

// Chooses by the state of an app.
struct AppStateAction : Action {
    TolmId tolmId;
    Ref<Action> defaultAction;
    Ref<Action> buyAction, openAction;  // without one the default serves
};

struct PurchaseConfiguration {
    std::optional<std::string> buyParameters;
    std::string vendorName, itemName;
    std::optional<std::string> bundleId;
    std::vector<AppPlatform> platforms;
};

// Buys, updates, downloads, cancels or opens an app, by its state.
struct OfferAction : Action {
    TolmId tolmId;
    PurchaseConfiguration purchaseConfiguration;
};

struct InAppPurchaseAction : Action {
    TolmId appTolmId;
    std::string appBundleId, productIdentifier;
    Ref<Action> installRequiredAction;  // while the app is not installed
};

struct UpdateAllAction : Action {};

struct AdTransparencyAction : Action {};  // tells why an advertisement is shown

}  // namespace velmora
