/*
 * Derives a text key and a loader request from an artwork's fields.
 */
#include "kit/models/Artwork.h"

#include "platform/base/Text.h"

namespace velmora {

std::string Artwork::key() const {
    std::string key = urlTemplate + ' ' + ui::shortestText(width) + 'x' + ui::shortestText(height);
    // Added only if set, so a missing style differs from the one numbered 0.
    if (style) key += " style " + std::to_string(int(*style));
    if (crop) key += " crop " + std::to_string(int(*crop));
    return key;
}

ArtworkLoaderConfig Artwork::config(ui::Size size, ui::ContentMode mode) const {
    // Uses the caller's mode, even if `crop` is set.
    return {.urlTemplate = urlTemplate, .size = size, .crop = mode, .imageProvider = imageProvider};
}

}  // namespace velmora
