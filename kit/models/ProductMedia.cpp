/*
 * Picks the image that represents a media item and looks for portrait ones among phone media.
 */
#include "kit/models/ProductMedia.h"

#include <algorithm>

#include "kit/models/Artwork.h"
#include "kit/models/Video.h"

namespace velmora {

// A screenshot takes precedence over a video; with neither, this returns the null screenshot.
Ref<Artwork> ProductMediaItem::artwork() const { return screenshot || !video ? screenshot : video->preview; }

bool ProductMedia::hasPortraitPhoneArtwork() const {
    return runsOnPhones(platform) && std::ranges::any_of(items, [](const ProductMediaItem& item) {
               auto artwork = item.artwork();
               return !artwork || artwork->isPortrait();
           });
}

}  // namespace velmora
