#pragma once

#include "kit/base/Object.h"

// Makes the names of the kit available in the framework, without "velmora::".
namespace quellan {

using namespace velmora;

}  // namespace quellan
