/*
 * Defines when two configurations mean the same image, by which loads and requests are found, and
 * computes fitted sizes.
 */
#include "kit/artwork/ArtworkLoaderConfig.h"

#include <tuple>

namespace velmora {

bool ArtworkLoaderConfig::operator==(const ArtworkLoaderConfig& other) const {
    return std::tie(urlTemplate, size, scale, format, crop) ==
           std::tie(other.urlTemplate, other.size, other.scale, other.format, other.crop);
}

ui::Size fittedSize(ui::Size image, ui::Size available, ui::ContentMode mode) {
    // The negated form also catches NaN, which fails each comparison.
    if (!(image.width > 0 && image.height > 0 && available.width > 0 && available.height > 0)) return {};
    return ui::placement(mode, image, {{}, available}).size();
}

}  // namespace velmora
