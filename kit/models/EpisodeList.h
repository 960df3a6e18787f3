#pragma once

#include <vector>

#include "kit/models/LibraryLockups.h"

namespace velmora {

// A list of episodes in the library, such as the saved ones.
struct EpisodeList : ModelProtocol {
    struct Section {
        std::optional<std::string> title;
        std::vector<Ref<LibraryEpisodeLockup>> episodes;
    };

    std::vector<Section> sections;
    std::vector<Ref<Action>> actions;
};

}  // namespace velmora
