#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "platform/graphics/Color.h"

namespace velmora {

struct RoundedButton : ModelProtocol {
    std::string title;
    bool hasDivider = false;
    bool showsShareIcon = false;
    std::optional<ui::Color> backgroundColor, tintColor;  // nullopt: white on blue, not the app's tint color
};

}  // namespace velmora
