#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

// A picture that leads somewhere, without texts of its own.
struct Brick : ArtworkModelProtocol {
    std::optional<std::string> accessibilityLabel;
};

}  // namespace velmora
