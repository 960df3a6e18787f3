#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct EditorsChoice : ModelProtocol {
    bool showsBadge = false;
    std::optional<std::string> title, text;
    bool isCollapsed = false;  // shows only a few lines until the user taps "more"
};

}  // namespace velmora
