#pragma once

#include <vector>

#include "kit/models/LibraryLockups.h"
#include "kit/models/StationDetail.h"

namespace velmora {

// A list of episodes that the library compiles according to the user's settings.
struct Station : ModelProtocol {
    Ref<StationDetail> detail;
    std::vector<Ref<LibraryEpisodeLockup>> episodes, savedEpisodes;
    std::vector<Ref<Action>> actions;
    Ref<Action> settingsAction;  // null if the station has no settings
};

}  // namespace velmora
