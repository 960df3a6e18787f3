/*
 * Builds an artwork model from a size and a name, which serves as its URL template.
 */
#pragma once

#include "kit/models/Artwork.h"
#include "platform/graphics/Geometry.h"

namespace velmora {

inline ui::Ref<Artwork> picture(ui::Size size, std::string name = "picture") {
    auto artwork = ui::make<Artwork>();
    artwork->urlTemplate = std::move(name);
    artwork->width = size.width;
    artwork->height = size.height;
    return artwork;
}

}  // namespace velmora
