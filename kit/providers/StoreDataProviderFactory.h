#pragma once

#include "kit/base/NetworkObserver.h"
#include "kit/base/StoreDataDiagnostics.h"
#include "kit/metrics/MetricsRecorder.h"
#include "kit/providers/CompoundPlatformCacheFilter.h"
#include "kit/providers/CurrentStore.h"
#include "kit/providers/StoreHeadersProvider.h"
#include "kit/state/AppStateController.h"

namespace velmora {

// The host's store and the services that the app uses with it.
struct ClientConfiguration {
    Ref<MetricsRecorder> metricsRecorder;
    Ref<StoreDataDiagnostics> diagnostics;
    Ref<AppStateController> appStateController;
    Ref<NetworkObserver> networkObserver;
    Ref<CompoundPlatformCacheFilter> cacheFilter;
    Ref<StoreHeadersProvider> headersProvider;
    Ref<StoreDataProviderProtocol> store = currentStore();
};

// The argument of StoreDataProviderWrapper's constructor.
struct StoreDataProviderFactory {
    ClientConfiguration configuration;
    Ref<NetworkObserver> networkObserver;  // gets the wrapper as its delegate
};

}  // namespace velmora
