#pragma once

#include <vector>

#include "kit/models/LibraryLockups.h"

namespace velmora {

struct Episode : ModelProtocol {
    Ref<LibraryEpisodeLockup> lockup;
};

// A podcast in the library, with its episodes.
struct LibraryPodcast : ModelProtocol {
    Ref<LibraryShowLockup> header;        // required
    Ref<LibraryEpisodeLockup> quickPlay;  // the episode to continue with
    std::vector<Ref<Episode>> episodes;
    std::vector<Ref<Action>> actions;
};

}  // namespace velmora
