#include "quellan/shelves/ShelfContentType+ModelView.h"

#include "platform/base/Fatal.h"

namespace quellan {

std::string_view reuseIdentifier(ShelfContentType type) {
    if (type == ShelfContentType::todayCard) ui::fatal("Today card found in generic shelf");
    return name(type);
}

bool isHorizontalShelf(ShelfContentType type, bool isPreferred) {
    switch (type) {
        case ShelfContentType::inAppPurchaseLockup:
        case ShelfContentType::inAppPurchaseTiledLockup:
        case ShelfContentType::brick:
        case ShelfContentType::appTrailerLockup:
        case ShelfContentType::screenshotsLockup:
            return true;
        case ShelfContentType::episode:
        case ShelfContentType::episodeWithArtwork:
        case ShelfContentType::smallLockup:
        case ShelfContentType::mediumLockup:
        case ShelfContentType::largeLockup:
        case ShelfContentType::action:
        case ShelfContentType::editorialCard:
        case ShelfContentType::reviews:
        case ShelfContentType::framedVideo:
            return isPreferred;
        default:
            return false;
    }
}

bool supportsMultiColumn(ShelfContentType type) {
    switch (type) {
        case ShelfContentType::swipeableEpisodeWithArtwork:
        case ShelfContentType::swipeableEpisode:
        case ShelfContentType::smallLockup:
        case ShelfContentType::mediumLockup:
        case ShelfContentType::largeLockup:
        case ShelfContentType::inAppPurchaseLockup:
        case ShelfContentType::inAppPurchaseTiledLockup:
        case ShelfContentType::editableLockup:
        case ShelfContentType::action:
        case ShelfContentType::editableAction:
        case ShelfContentType::annotation:
        case ShelfContentType::editorialCard:
        case ShelfContentType::brick:
        case ShelfContentType::productCapability:
        case ShelfContentType::reviews:
        case ShelfContentType::editorsChoice:
        case ShelfContentType::todayCard:
        case ShelfContentType::appTrailerLockup:
        case ShelfContentType::productPageLink:
        case ShelfContentType::screenshotsLockup:
            return true;
        default:
            return false;
    }
}

int multiColumnCount(ShelfContentType type) {
    if (!supportsMultiColumn(type)) return 1;
    return isMultiColumnManagedByLayout(type) ? 3 : 2;
}

bool isMultiColumnManagedByLayout(ShelfContentType type) {
    return type == ShelfContentType::annotation || type == ShelfContentType::productPageLink;
}

std::optional<double> layoutManagedMultiColumnMargin(ShelfContentType type) {
    constexpr double margin = 17;
    return isMultiColumnManagedByLayout(type) ? std::optional(margin) : std::nullopt;
}

}  // namespace quellan
