#include "kit/models/ProductMedia.h"

#include <algorithm>

#include "kit/models/Artwork.h"

namespace velmora {

bool ProductMedia::hasPortraitPhoneArtwork() const {
    bool isForPhones = platform == AppPlatform::phone || platform == AppPlatform::messages;
    return isForPhones && std::ranges::any_of(items, [](const ProductMediaItem& item) {
               return !item.screenshot || item.screenshot->isPortrait();
           });
}

}  // namespace velmora
