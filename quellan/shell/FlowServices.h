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

// What pages are built from. All flow controllers of the app share them.
struct FlowServices {
    Ref<StoreDataProviderProtocol> storeDataProvider;
    Ref<LibraryDataProviderProtocol> libraryDataProvider;
    Ref<ArtworkLoader> artworkLoader;
    Ref<AppStateController> appStateController;
    Ref<EpisodeControllerProtocol> episodeController;
    Ref<LibraryViewControllerProviderProtocol> libraryViewControllerProvider;
};

// Containers with their flow controllers.
Ref<FlowNavigationController> makeNavigationContainer(const FlowServices& services);  // without a page
Ref<FlowSplitViewController> makeLibrarySplit(const FlowServices& services);          // the library tab, at its menu

}  // namespace quellan
