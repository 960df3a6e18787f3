#pragma once

#include <set>
#include <string_view>

#include "kit/models/ModelProtocol.h"

namespace velmora {

// Determines the class of a shelf's items and the cells that show them.
enum class ShelfContentType {
    episode,
    episodeWithArtwork,
    swipeableEpisodeWithArtwork,
    swipeableEpisode,
    smallLockup,
    mediumLockup,
    largeLockup,
    inAppPurchaseLockup,
    inAppPurchaseTiledLockup,
    editableLockup,
    action,
    editableAction,
    artwork,
    paragraph,
    annotation,
    footnote,
    titledParagraph,
    editorialCard,
    brick,
    productCapability,
    ratings,
    tapToRate,
    reviews,
    reviewActions,
    editorsChoice,
    todayCard,
    link,
    quote,
    framedArtwork,
    screenshots,
    appShowcase,
    inAppPurchaseShowcase,
    appTrailerLockup,
    productPageLink,
    framedVideo,
    productDescription,
    banner,
    screenshotsLockup,
    roundedButton
};

constexpr ShelfContentType lastShelfContentType = ShelfContentType::roundedButton;

using ShelfContentTypeSet = std::set<ShelfContentType>;

std::string_view name(ShelfContentType type);  // also the reuse identifier of the type's cells
bool isEpisodeType(ShelfContentType type);
bool accepts(ShelfContentType type, const Ref<ModelProtocol>& model);  // whether the type's cells can show the model

}  // namespace velmora
