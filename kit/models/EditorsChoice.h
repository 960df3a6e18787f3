#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct EditorsChoice : ModelProtocol {
    bool showsBadge = false;
    std::optional<std::string> title, text;
    bool isCollapsed = true;  // changes with a tap on "more"
};

}  // namespace velmora
