#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "platform/base/Url.h"

namespace velmora {

// What a share sheet hands over: texts and links, in their order.
struct ShareSheetData {
    struct Link {
        ui::Url url;
        std::optional<ui::Url> shortUrl;
    };

    std::vector<std::variant<std::string, Link>> items;
};

}  // namespace velmora
