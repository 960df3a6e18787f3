#pragma once

#include <optional>
#include <string>

#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/models/ArtworkStyle.h"
#include "kit/models/ModelProtocol.h"
#include "platform/graphics/Color.h"

namespace velmora {

// A picture that the artwork loader can bring in any size.
struct Artwork : ModelProtocol {
    ui::Size size() const { return {width, height}; }
    bool hasSize() const { return width > 0 && height > 0; }
    bool isPortrait() const { return width < height; }
    ui::ContentMode contentMode() const { return crop.value_or(ui::ContentMode::aspectFit); }
    std::string key() const;  // the same for equal artwork, which may well be two objects
    ArtworkLoaderConfig config(ui::Size size, ui::ContentMode mode) const;

    // Needed also where a provider draws it: it names what is kept, and a new picture needs a new name.
    std::string urlTemplate;
    double width = 0, height = 0;  // without, screenshots, stills and pictures among texts are not shown
    std::optional<ArtworkStyle> style;
    std::optional<ui::ContentMode> crop;  // none: each cell has its own
    std::optional<ui::Color> backgroundColor;
    ImageProvider imageProvider;
};

}  // namespace velmora
