/*
 * A lockup that also refers to its app; being a Lockup, it is accepted by shelf types for plain
 * lockups too.
 */
#pragma once

#include "kit/models/Lockup.h"

namespace velmora {

enum class InAppPurchaseTheme { standard, light, shaded, spotlight };

// An in-app purchase.
struct InAppPurchaseLockup : Lockup, ManagedArtworkModelProtocol {
    InAppPurchaseTheme theme = InAppPurchaseTheme::standard;
    Ref<Lockup> parent;  // the app
    Ref<Action> parentAction;
    std::optional<std::string> descriptionText;
};

}  // namespace velmora
