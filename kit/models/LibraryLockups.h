#pragma once

#include "kit/models/EpisodeLockup.h"

namespace velmora {

// Items of the user's library. They are identified by their uuid, since the store may not contain them.

struct LibraryShowLockup : Lockup {
    std::string podcastUuid;
    Ref<Action> providerAction;  // opens a page with other podcasts by the same provider
};

struct LibraryEpisodeLockup : EpisodeLockup {
    std::string episodeUuid;
    std::optional<double> duration;  // in seconds; not displayed, but the caption can contain it
};

}  // namespace velmora
