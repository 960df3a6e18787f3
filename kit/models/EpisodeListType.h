#pragma once

#include <optional>
#include <string>
#include <variant>

namespace velmora {

// Which episodes of the library a list shows.
struct EpisodeListType {
    struct PodcastUnplayed {
        std::string podcastUuid;
        bool operator==(const PodcastUnplayed&) const = default;
    };
    struct PodcastEpisodes {
        std::string podcastUuid;
        bool operator==(const PodcastEpisodes&) const = default;
    };
    struct PodcastSaved {
        std::string podcastUuid;
        bool operator==(const PodcastSaved&) const = default;
    };
    struct StationShow {
        std::string stationUuid, showUuid;
        std::optional<std::string> title;
        bool operator==(const StationShow&) const = default;
    };
    enum class Library { allEpisodes, unplayed, downloaded, saved, inProgress, recentlyPlayed };  // of all podcasts

    std::variant<PodcastUnplayed, PodcastEpisodes, PodcastSaved, StationShow, Library> value;

    bool operator==(const EpisodeListType&) const = default;
};

}  // namespace velmora
