/*
 * Turns resolving an address into a request whose text marks incoming addresses, and wraps a
 * store, its recorder and a new network observer in a data provider.
 */
#include "tests/support/HandSettledStore.h"

#include "kit/providers/StoreDataProviderWrapper.h"

namespace velmora {

Promise<Ref<Action>> HandSettledStore::resolve(ui::Url url, bool isIncomingUrl) {
    return ask<Ref<Action>>((isIncomingUrl ? "resolve incoming " : "resolve ") + url.text());
}

Ref<StoreDataProviderProtocol> makeCurrent(const Ref<HandSettledStore>& store) {
    return make<StoreDataProviderWrapper>(
        StoreDataProviderFactory{{.metricsRecorder = store->recorder, .store = store}, make<NetworkObserver>()});
}

}  // namespace velmora
