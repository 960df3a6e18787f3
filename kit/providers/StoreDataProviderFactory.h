#pragma once

#include "kit/base/NetworkObserver.h"
#include "kit/base/StoreDataDiagnostics.h"
#include "kit/metrics/MetricsRecorder.h"
#include "kit/providers/CompoundPlatformCacheFilter.h"
#include "kit/providers/CurrentStore.h"
#include "kit/providers/StoreHeadersProvider.h"
#include "kit/state/AppStateController.h"

namespace velmora {

// What the app brings together for its store.
struct ClientConfiguration {
    Ref<MetricsRecorder> metricsRecorder;
    Ref<StoreDataDiagnostics> diagnostics;
    Ref<AppStateController> appStateController;
    Ref<NetworkObserver> networkObserver;
    Ref<CompoundPlatformCacheFilter> cacheFilter;
    Ref<StoreHeadersProvider> headersProvider;
    Ref<StoreDataProviderProtocol> store = emptyStore();
};

// What a StoreDataProviderWrapper is made from.
struct StoreDataProviderFactory {
    ClientConfiguration configuration;
    Ref<NetworkObserver> networkObserver;  // the one that tells the wrapper
};

}  // namespace velmora
