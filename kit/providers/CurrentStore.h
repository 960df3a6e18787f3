#pragma once

#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// The newest StoreDataProviderWrapper, which AppBootstrap makes for the host's store. Without one, the emptyStore().
Ref<StoreDataProviderProtocol> currentStore();

Ref<StoreDataProviderProtocol> emptyStore();  // supports nothing: all requests fail

}  // namespace velmora
