#pragma once

#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// The host names its store before it reads the first page.
void useHostStore(Ref<StoreDataProviderProtocol> store);
Ref<StoreDataProviderProtocol> hostStore();  // without one, a store that supports nothing

// For those who are given no store: the one the pages use, and before there is one, the host's.
Ref<StoreDataProviderProtocol> currentStore();

}  // namespace velmora
