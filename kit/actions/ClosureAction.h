#pragma once

#include <functional>

#include "kit/actions/Action.h"

namespace velmora {

struct ClosureAction : Action {
    std::function<void(Sender)> closure;  // a row of a list, as in the library's menu, sends its model, not a view
};

}  // namespace velmora
