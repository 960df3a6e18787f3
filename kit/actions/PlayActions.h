#pragma once

#include "kit/actions/Action.h"

namespace velmora {

struct EpisodeOffer;
struct PodcastOffer;

struct PlayAction : Action {
    Ref<EpisodeOffer> episodeOffer;
};

struct LibraryPlayAction : Action {
    std::string episodeUuid;
};

struct PlayStationAction : Action {
    std::string stationUuid;
    std::optional<std::string> episodeUuid;  // the episode to start with
};

struct PresentNowPlayingAction : Action {};

// Open an item's menu. StationShowContextAction works only as EpisodeLockup::contextAction, after a long press.

struct EpisodeContextAction : Action {
    Ref<EpisodeOffer> episodeOffer;
};

struct PodcastContextAction : Action {
    Ref<PodcastOffer> podcastOffer;
};

struct StationShowContextAction : Action {
    std::string stationUuid, stationShowUuid;
};

}  // namespace velmora
