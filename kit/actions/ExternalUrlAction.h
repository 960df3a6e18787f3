#pragma once

#include "kit/actions/Action.h"
#include "platform/base/Url.h"

namespace velmora {

struct ExternalUrlAction : Action {
    ui::Url url;
    bool isSensitive = false;  // true for URLs such as pages of the system's settings
};

}  // namespace velmora
