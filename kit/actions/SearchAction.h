#pragma once

#include "kit/actions/Action.h"

namespace velmora {

struct SearchAction : Action {
    std::string term;  // as the user typed it: whoever builds a request encodes it
};

}  // namespace velmora
