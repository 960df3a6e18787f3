#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TolmId.h"

namespace velmora {

enum class OfferKind {
    none = 0,
    podcast,  // shown only on the podcast's own page
    episode,
    app
};

// The content of an offer button.
struct OfferDisplayProperties : ModelProtocol {
    OfferKind kind = OfferKind::none;
    LibraryItemId itemId;              // the item whose state the button shows; for an in-app purchase, its own id
    std::optional<std::string> title;  // a price or "Add"; required for podcasts and apps
    bool isFree = false;
    bool hasInAppPurchases = false;
};

}  // namespace velmora
