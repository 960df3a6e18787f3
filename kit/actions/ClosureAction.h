#pragma once

#include <functional>

#include "kit/actions/Action.h"

namespace velmora {

struct ClosureAction : Action {
    std::function<void(Sender)> closure;  // called with the sender, which may be a view or a model
};

}  // namespace velmora
