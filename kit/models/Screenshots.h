/*
 * A list item with several images; artworkOf() returns null for it, since it is not an
 * ArtworkModelProtocol.
 */
#pragma once

#include <optional>
#include <vector>

#include "kit/models/AppPlatform.h"
#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Screenshots : ModelProtocol, ManagedArtworkModelProtocol {
    std::vector<Ref<Artwork>> artwork;
    std::optional<AppPlatform> platform;
    bool showsPageControl = false;
};

}  // namespace velmora
