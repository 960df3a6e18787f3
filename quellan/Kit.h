#pragma once

#include "kit/base/Object.h"

// The framework speaks of the kit's models, actions and presenters by their plain names.
namespace quellan {

using namespace velmora;

}  // namespace quellan
