#pragma once

#include <string_view>

#include "platform/graphics/Image.h"
#include "quellan/Kit.h"

namespace quellan {

Ref<ui::Image> bundleImage(std::string_view name);  // one of the framework's own

// Glyphs of the listening pages that the host brings.
enum class AssetIdentifier {
    moreButtonLarge,
    moreContainerLevel,
    episodePlayedIcon,
    quickPlayButtonIcon,
    quickPauseButtonIcon
};

Ref<ui::Image> imageFor(AssetIdentifier asset);

}  // namespace quellan
