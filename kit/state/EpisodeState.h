#pragma once

#include <optional>
#include <string>
#include <variant>

#include "kit/state/StateController.h"
#include "platform/base/Date.h"

namespace velmora {

// How far the user has listened to an episode. Times are in seconds.
struct EpisodePlayState {
    struct InProgress {
        double elapsed = 0, duration = 0;
        bool operator==(const InProgress&) const = default;
    };
    struct Played {
        std::optional<ui::Date> date;
        bool operator==(const Played&) const = default;
    };
    struct Current {  // the episode is in the player; not for live streams: their progress bar would stay empty
        double elapsed = 0, duration = 0;
        bool isPaused = false;
        bool operator==(const Current&) const = default;
    };
    struct Unplayed {
        bool operator==(const Unplayed&) const = default;
    };
    struct Unknown {
        bool operator==(const Unknown&) const = default;
    };

    std::variant<Unplayed, InProgress, Played, Current, Unknown> value;

    bool operator==(const EpisodePlayState&) const = default;
};

// Whether an episode is in the library, and on the device.
struct EpisodeState {
    struct InLibrary {
        std::string episodeUuid;
        bool operator==(const InLibrary&) const = default;
    };
    struct Downloading {
        double progress = 0;  // from 0 to 1
        bool operator==(const Downloading&) const = default;
    };
    struct Downloaded {
        std::string episodeUuid;
        bool operator==(const Downloaded&) const = default;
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

    std::variant<Unknown, InLibrary, Downloading, Downloaded, Waiting, NotInLibrary> value;

    bool operator==(const EpisodeState&) const = default;
};

using EpisodePlayStateMachine = StateMachine<EpisodePlayState>;
using EpisodePlayStateController = StateController<EpisodePlayState>;
using EpisodeStateMachine = StateMachine<EpisodeState>;
using EpisodeStateController = StateController<EpisodeState>;
using EpisodeSavedStateController = StateController<bool>;  // whether the user has saved the episode

}  // namespace velmora
