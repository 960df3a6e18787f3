#pragma once

#include "kit/base/Object.h"

namespace velmora {

// Names the platforms whose answers a store may keep.
class CompoundPlatformCacheFilter : public ui::Object {};

}  // namespace velmora
