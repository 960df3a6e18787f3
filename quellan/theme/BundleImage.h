#pragma once

#include <string_view>

#include "platform/graphics/Image.h"
#include "quellan/Kit.h"

namespace quellan {

Ref<ui::Image> bundleImage(std::string_view name);  // an image of the framework, fatal if it is missing

// Icons of the podcast and episode pages, which the host must provide.
enum class AssetIdentifier {
    moreButtonLarge,
    moreContainerLevel,
    episodePlayedIcon,
    quickPlayButtonIcon,
    quickPauseButtonIcon
};

Ref<ui::Image> imageFor(AssetIdentifier asset);

}  // namespace quellan
