/*
 * Finds a store for callers that have none; without a wrapper, each call creates a new empty
 * store.
 */
#include "kit/providers/CurrentStore.h"

#include "kit/providers/StoreDataProviderWrapper.h"

namespace velmora {

Ref<StoreDataProviderProtocol> currentStore() {
    if (auto wrapper = StoreDataProviderWrapper::current()) return wrapper;
    return emptyStore();
}

Ref<StoreDataProviderProtocol> emptyStore() {
    struct EmptyStore : ui::Object, virtual StoreDataProviderProtocol {};
    return make<EmptyStore>();
}

}  // namespace velmora
