#pragma once

#include <optional>
#include <string>
#include <variant>

namespace velmora {

// Determines which episodes of the library a list contains.
struct EpisodeListType {
    struct PodcastUnplayed {
        std::string podcastUuid;
    };
    struct PodcastEpisodes {
        std::string podcastUuid;
    };
    struct PodcastSaved {
        std::string podcastUuid;
    };
    struct StationShow {
        std::string stationUuid, showUuid;
        std::optional<std::string> title;
    };
    enum class Library { allEpisodes, unplayed, downloaded, saved, inProgress, recentlyPlayed };  // from all podcasts

    std::variant<PodcastUnplayed, PodcastEpisodes, PodcastSaved, StationShow, Library> value;
};

}  // namespace velmora
