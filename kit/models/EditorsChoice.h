#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct EditorsChoice : ModelProtocol {
    bool showsBadge = false;
    std::optional<std::string> title, text;
    bool isCollapsed = false;  // to a few lines, until a tap on "more"
};

}  // namespace velmora
