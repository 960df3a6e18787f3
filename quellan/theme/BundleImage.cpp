/*
 * Looks up required images by name, in the framework's bundle for bundleImage() and in the main
 * bundle for the icons of AssetIdentifier.
 */
#include "quellan/theme/BundleImage.h"

#include "platform/base/Bundle.h"

namespace quellan {

namespace {

std::string_view imageName(AssetIdentifier asset) {
    switch (asset) {
        case AssetIdentifier::moreButtonLarge:
            return "MoreButton-Large";
        case AssetIdentifier::moreContainerLevel:
            return "MoreContainerLevel";
        case AssetIdentifier::episodePlayedIcon:
            return "ActionItem-Played";
        case AssetIdentifier::quickPlayButtonIcon:
            return "ActionItem-QuickPlay";
        case AssetIdentifier::quickPauseButtonIcon:
            return "ActionItem-QuickPause";
    }
    // Reached only by a value outside the enum; without a default case, compilers can warn about
    // an enumerator that has no name.
    return {};
}

}  // namespace

Ref<ui::Image> bundleImage(std::string_view name) { return ui::Image::required(name, ui::Bundle::framework()); }

Ref<ui::Image> imageFor(AssetIdentifier asset) { return ui::Image::required(imageName(asset), ui::Bundle::main()); }

}  // namespace quellan
