#pragma once

#include "kit/actions/Action.h"
#include "kit/models/TolmId.h"

namespace velmora {

struct EpisodeOffer;
struct Podcast;
struct StoreEpisode;

// Performed by offer buttons of podcasts and episodes. The item's state determines the effect, such as a download.

struct PodcastOfferAction : Action {
    Ref<Podcast> podcast;
    std::optional<TolmId> tolmId;
};

struct EpisodeOfferAction : Action {
    TolmId contentId;
    Ref<StoreEpisode> episode;
    Ref<EpisodeOffer> episodeOffer;
};

struct LibraryPodcastOfferAction : Action {
    std::string podcastUuid;
};

struct LibraryEpisodeOfferAction : Action {
    std::string episodeUuid;
};

struct LibraryStationEpisodeOfferAction : LibraryEpisodeOfferAction {
    std::string stationUuid;
};

}  // namespace velmora
