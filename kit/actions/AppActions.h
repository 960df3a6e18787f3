#pragma once

#include "kit/actions/Action.h"
#include "kit/models/AppPlatform.h"
#include "kit/models/TolmId.h"

namespace velmora {

// Performs one of its actions, depending on the state of the app with this tolmId.
struct AppStateAction : Action {
    TolmId tolmId;
    Ref<Action> defaultAction;
    Ref<Action> buyAction, openAction;  // null: defaultAction is performed
};

struct PurchaseConfiguration {
    std::optional<std::string> buyParameters;
    std::string vendorName, itemName;
    std::optional<std::string> bundleId;
    std::vector<AppPlatform> platforms;
};

// Buys, updates, downloads, cancels or opens an app, depending on its state. Failed purchases show no message.
struct OfferAction : Action {
    TolmId tolmId;
    PurchaseConfiguration purchaseConfiguration;
};

struct InAppPurchaseAction : Action {
    TolmId appTolmId;
    std::string appBundleId, productIdentifier;
    Ref<Action> installRequiredAction;  // performed instead while the app is not installed
};

struct UpdateAllAction : Action {};

struct AdTransparencyAction : Action {};  // explains why an advertisement is shown

}  // namespace velmora
