#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "platform/base/Url.h"

namespace velmora {

// The texts and links that a share sheet passes on, in this order.
struct ShareSheetData {
    struct Link {
        ui::Url url;
        std::optional<ui::Url> shortUrl;
    };

    std::vector<std::variant<std::string, Link>> items;
};

}  // namespace velmora
