/*
 * A list item that consists of one message and the inherited tap action.
 */
#pragma once

#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Banner : ModelProtocol {
    std::string message;
};

}  // namespace velmora
