#pragma once

#include <optional>
#include <string>

#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/models/ArtworkStyle.h"
#include "kit/models/ModelProtocol.h"
#include "platform/graphics/Color.h"

namespace velmora {

// An image that ArtworkLoader can load in any size.
struct Artwork : ModelProtocol {
    ui::Size size() const { return {width, height}; }
    bool hasSize() const { return width > 0 && height > 0; }
    bool isPortrait() const { return width < height; }
    ui::ContentMode contentMode() const { return crop.value_or(ui::ContentMode::aspectFit); }
    std::string key() const;  // identifies the content: equal for two objects with the same artwork
    ArtworkLoaderConfig config(ui::Size size, ui::ContentMode mode) const;

    // Required even with an imageProvider: images are cached under this name, so change it when the image changes.
    std::string urlTemplate;
    // Required for screenshots, preview images, quotes, FramedMedia, shelves of images, and large headers, which narrow
    // windows would otherwise crop.
    double width = 0, height = 0;
    std::optional<ArtworkStyle> style;
    std::optional<ui::ContentMode> crop;  // nullopt: the cell's default
    std::optional<ui::Color> backgroundColor;
    ImageProvider imageProvider;
};

}  // namespace velmora
