#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TolmId.h"
#include "platform/base/Url.h"

namespace velmora {

// A podcast in the store, with the data that the library needs to add it.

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
