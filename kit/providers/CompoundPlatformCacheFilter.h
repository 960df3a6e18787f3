#pragma once

#include "kit/base/Object.h"

namespace velmora {

// Stands for the platforms whose responses a store may cache. Has no settings.
class CompoundPlatformCacheFilter : public ui::Object {};

}  // namespace velmora
