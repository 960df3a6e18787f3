/*
 * Describes a podcast's standing in the library as exactly one of four cases, and names the state
 * machine and controller types that share it.
 */
#pragma once

#include <string>
#include <variant>

#include "kit/state/StateController.h"

namespace velmora {

struct PodcastState {
    struct InLibrary {
        std::string podcastUuid;
        bool isSubscribed = false;
        bool operator==(const InLibrary&) const = default;
    };
    struct Unknown {
        bool operator==(const Unknown&) const = default;
    };
    struct Waiting {
        bool operator==(const Waiting&) const = default;
    };
    struct NotInLibrary {
        bool operator==(const NotInLibrary&) const = default;
    };

    // Unknown comes first because a default-constructed variant holds its first alternative, and
    // StateController::stateMachine() starts from such a default.
    std::variant<Unknown, InLibrary, Waiting, NotInLibrary> value;

    bool operator==(const PodcastState&) const = default;
};

using PodcastStateMachine = StateMachine<PodcastState>;
using PodcastStateController = StateController<PodcastState>;

}  // namespace velmora
