#pragma once

#include "quellan/Kit.h"

namespace velmora {
class AppStateController;
class ArtworkLoader;
class LibraryDataProviderProtocol;
class StoreDataProviderProtocol;
}  // namespace velmora

namespace quellan {

class EpisodeControllerProtocol;
class FlowNavigationController;
class FlowSplitViewController;
class LibraryViewControllerProviderProtocol;

// The services for creating pages, shared by all flow controllers of the app.
struct FlowServices {
    Ref<StoreDataProviderProtocol> storeDataProvider;
    Ref<LibraryDataProviderProtocol> libraryDataProvider;
    Ref<ArtworkLoader> artworkLoader;
    Ref<AppStateController> appStateController;
    Ref<EpisodeControllerProtocol> episodeController;
    Ref<LibraryViewControllerProviderProtocol> libraryViewControllerProvider;
};

// Create containers with a flow controller.
Ref<FlowNavigationController> makeNavigationContainer(const FlowServices& services);  // empty
Ref<FlowSplitViewController> makeLibrarySplit(const FlowServices& services);          // the library tab, with its menu

}  // namespace quellan
