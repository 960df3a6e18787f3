#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct InAppPurchaseLockup;
struct Lockup;

// Offers an in-app purchase together with its app.
struct InAppPurchaseInstallPage : ModelProtocol {
    std::optional<std::string> bannerMessage;
    Ref<InAppPurchaseLockup> lockup;
    Ref<Lockup> parentLockup;
};

}  // namespace velmora
