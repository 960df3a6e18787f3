#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct InAppPurchaseLockup;
struct Lockup;

// Offers a purchase together with the app that it belongs to.
struct InAppPurchaseInstallPage : ModelProtocol {
    std::optional<std::string> bannerMessage;
    Ref<InAppPurchaseLockup> lockup;
    Ref<Lockup> parentLockup;
};

}  // namespace velmora
