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
    std::optional<std::string> episodeUuid;  // where to begin
};

struct PresentNowPlayingAction : Action {};

// These offer what else can be done with an item.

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
