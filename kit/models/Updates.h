#pragma once

#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Lockup;

// Apps with a newer version, and those that were brought up to date not long ago.
struct Updates : ModelProtocol {
    std::vector<Ref<Lockup>> available, recent;
};

}  // namespace velmora
