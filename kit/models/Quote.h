/*
 * A quotation as a list item, with an optional credit and the inherited artwork.
 */
#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Quote : ArtworkModelProtocol {
    std::string text;
    std::optional<std::string> credit;
    bool isFullWidthArtwork = false;
};

}  // namespace velmora
