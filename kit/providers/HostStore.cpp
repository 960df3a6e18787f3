/*
 * Keeps the host's store in one static reference, which useHostStore replaces and currentStore
 * falls back to when there is no wrapper.
 */
#include "kit/providers/HostStore.h"

#include "kit/providers/StoreDataProviderWrapper.h"

namespace velmora {

namespace {

class NoStore : public ui::Object, public virtual StoreDataProviderProtocol {};

Ref<StoreDataProviderProtocol>& storeOfHost() {
    // Created at the first call, so there is a store to read even before useHostStore.
    static Ref<StoreDataProviderProtocol> store = make<NoStore>();
    return store;
}

}  // namespace

void useHostStore(Ref<StoreDataProviderProtocol> store) {
    // Null restores a NoStore, so callers of hostStore() need no null check.
    storeOfHost() = store ? std::move(store) : Ref<StoreDataProviderProtocol>(make<NoStore>());
}

Ref<StoreDataProviderProtocol> hostStore() { return storeOfHost(); }

Ref<StoreDataProviderProtocol> currentStore() {
    if (auto wrapper = StoreDataProviderWrapper::current()) return wrapper;
    return hostStore();
}

}  // namespace velmora
