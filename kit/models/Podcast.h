#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TolmId.h"
#include "platform/base/Url.h"

namespace velmora {

// Podcasts and episodes of the store. The library adds them from Podcast and StoreEpisode; the player gets the offers.

struct Podcast : ModelProtocol {
    ui::Url feedUrl;
    std::optional<std::string> title;
};

struct StoreEpisode : ModelProtocol {
    TolmId tolmId;
    std::optional<std::string> title;
    std::optional<ui::Url> mediaUrl;
    Ref<Podcast> podcast;
};

struct PodcastOffer : ModelProtocol {
    TolmId tolmId;
    Ref<Podcast> podcast;
};

struct EpisodeOffer : ModelProtocol {
    TolmId tolmId;
    std::optional<double> duration;  // in seconds
};

}  // namespace velmora
