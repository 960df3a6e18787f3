#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TolmId.h"

namespace velmora {

enum class OfferKind {
    none = 0,
    podcast,  // on the podcast's own page only
    episode,
    app
};

// What an offer button shows.
struct OfferDisplayProperties : ModelProtocol {
    OfferKind kind = OfferKind::none;
    LibraryItemId itemId;              // whose state the button follows; an in-app purchase has its own
    std::optional<std::string> title;  // a price, or "add"; offers of podcasts and apps need one
    bool isFree = false;
    bool hasInAppPurchases = false;
};

}  // namespace velmora
