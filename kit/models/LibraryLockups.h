#pragma once

#include "kit/models/EpisodeLockup.h"

namespace velmora {

// What the user has in the library. It is known by its uuid there; the store may not know it.

struct LibraryShowLockup : Lockup {
    std::string podcastUuid;
    Ref<Action> providerAction;  // leads to more by the same provider
};

struct LibraryEpisodeLockup : EpisodeLockup {
    std::string episodeUuid;
    std::optional<double> duration;  // in seconds; rows do not show it, but may in their caption
};

}  // namespace velmora
