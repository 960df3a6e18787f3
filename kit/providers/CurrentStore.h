#pragma once

#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// Returns the newest StoreDataProviderWrapper, which AppBootstrap creates for the host's store, else emptyStore().
Ref<StoreDataProviderProtocol> currentStore();

Ref<StoreDataProviderProtocol> emptyStore();  // supports nothing: all requests fail

}  // namespace velmora
