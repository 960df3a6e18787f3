#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

// An image without texts that performs its clickAction.
struct Brick : ArtworkModelProtocol {
    std::optional<std::string> accessibilityLabel;
};

}  // namespace velmora
