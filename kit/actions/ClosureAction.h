#pragma once

#include <functional>

#include "kit/actions/Action.h"

namespace velmora {

struct ClosureAction : Action {
    std::function<void(Sender)> closure;
};

}  // namespace velmora
