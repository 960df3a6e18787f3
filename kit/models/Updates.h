#pragma once

#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Lockup;

// Apps with an available update, and apps that were updated recently.
struct Updates : ModelProtocol {
    std::vector<Ref<Lockup>> available, recent;
};

}  // namespace velmora
