/*
 * Holds the data for showcases of apps and in-app purchases, which refer to their lockups and
 * videos instead of containing them.
 */
#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

// Declared only, which is enough for the Ref members. Code that reads a lockup's or video's fields
// must include its definition.
struct InAppPurchaseLockup;
struct Lockup;
struct Video;

enum class AppShowcaseType { large, compact, compactLeading };

// Presents an app with a video.
struct AppShowcase : ModelProtocol, ManagedArtworkModelProtocol {
    Ref<Lockup> lockup;
    Ref<Video> video;
    AppShowcaseType type = AppShowcaseType::large;
    std::optional<std::string> descriptionText;
    bool allowsAutoPlay = false;
};

struct InAppPurchaseShowcase : ModelProtocol, ManagedArtworkModelProtocol {
    Ref<InAppPurchaseLockup> lockup;
    std::optional<std::string> subtitle, descriptionText;
};

}  // namespace velmora
