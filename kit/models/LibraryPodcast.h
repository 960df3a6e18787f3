#pragma once

#include <vector>

#include "kit/models/LibraryLockups.h"

namespace velmora {

struct Episode : ModelProtocol {
    Ref<LibraryEpisodeLockup> lockup;
};

// A podcast of the library with its episodes.
struct LibraryPodcast : ModelProtocol {
    Ref<LibraryShowLockup> header;        // needed
    Ref<LibraryEpisodeLockup> quickPlay;  // the one to go on with
    std::vector<Ref<Episode>> episodes;
    std::vector<Ref<Action>> actions;
};

}  // namespace velmora
