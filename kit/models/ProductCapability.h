#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct ProductCapability : ModelProtocol {
    std::optional<std::string> title, subtitle;
    std::optional<std::string> imageName;  // a file in ui::Bundle::main()
};

}  // namespace velmora
