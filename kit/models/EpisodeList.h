#pragma once

#include <vector>

#include "kit/models/LibraryLockups.h"

namespace velmora {

// Episodes of the library, such as all that are saved.
struct EpisodeList : ModelProtocol {
    struct Section {
        std::optional<std::string> title;
        std::vector<Ref<LibraryEpisodeLockup>> episodes;
    };

    std::vector<Section> sections;
    std::vector<Ref<Action>> actions;
};

}  // namespace velmora
