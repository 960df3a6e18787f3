/*
 * Defines the parts of ManualStore that stay out of its header: the request for resolving a URL,
 * and the wrapper around a store and its recorder.
 */
#include "tests/support/ManualStore.h"

#include "kit/providers/StoreDataProviderWrapper.h"

namespace velmora {

Promise<Ref<Action>> ManualStore::resolve(ui::Url url, bool isIncomingUrl) {
    return ask<Ref<Action>>((isIncomingUrl ? "resolve incoming " : "resolve ") + url.text());
}

Ref<StoreDataProviderProtocol> makeCurrent(const Ref<ManualStore>& store) {
    return make<StoreDataProviderWrapper>(
        StoreDataProviderFactory{{.metricsRecorder = store->recorder, .store = store}, make<NetworkObserver>()});
}

}  // namespace velmora
