#pragma once

#include "kit/state/EpisodeState.h"
#include "quellan/Kit.h"

namespace quellan {

// How far the user has listened to an episode, as displayed in rows and tiles.
struct PlayState {
    struct Unplayed {
        bool operator==(const Unplayed&) const = default;
    };
    struct Partial {
        double progress = 0;   // 0…1, or outside if the episode's duration is wrong
        double remaining = 0;  // in seconds
        bool operator==(const Partial&) const = default;
    };
    struct Played {
        std::optional<ui::Date> at;
        bool operator==(const Played&) const = default;
    };

    PlayState() = default;
    explicit PlayState(const EpisodePlayState& state);

    bool isUnplayed() const { return std::holds_alternative<Unplayed>(value); }

    bool operator==(const PlayState&) const = default;

    std::variant<Unplayed, Partial, Played> value;
};

}  // namespace quellan
