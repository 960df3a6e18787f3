#include "kit/actions/FlowPage.h"

#include <iterator>

namespace velmora {

std::string_view name(FlowPage page) {
    static constexpr std::string_view names[] = {
        "listenNow",
        "library",
        "libraryTab",
        "shows",
        "downloadedShows",
        "recentlyUpdated",
        "allEpisodes",
        "unplayedEpisodes",
        "podcastEpisodes",
        "downloadedEpisodes",
        "downloadingEpisodes",
        "savedEpisodes",
        "inProgressEpisodes",
        "recentlyPlayedEpisodes",
        "podcastUnplayedEpisodes",
        "podcastSavedEpisodes",
        "episodeDetails",
        "stationEpisodeDetails",
        "podcast",
        "station",
        "createStation",
        "stationSettings",
        "stationShowEpisodes",
        "page",
        "search",
        "product",
        "website",
        "unknown",
        "viewController",
        "gallery",
        "video",
        "",  // no page has this number
        "topCharts",
        "updates",
        "today",
        "article",
        "purchases",
        "inAppPurchaseInstall",
        "writeReview",
        "reviews",
        "account",
        "finance",
    };
    static_assert(std::size(names) == size_t(lastFlowPage) + 1);
    return names[int(page)];
}

std::optional<EpisodeListType> episodeListType(FlowPage page) {
    using Library = EpisodeListType::Library;
    switch (page) {
        case FlowPage::allEpisodes:
            return EpisodeListType{Library::allEpisodes};
        case FlowPage::unplayedEpisodes:
            return EpisodeListType{Library::unplayed};
        case FlowPage::downloadedEpisodes:
            return EpisodeListType{Library::downloaded};
        case FlowPage::savedEpisodes:
            return EpisodeListType{Library::saved};
        case FlowPage::inProgressEpisodes:
            return EpisodeListType{Library::inProgress};
        case FlowPage::recentlyPlayedEpisodes:
            return EpisodeListType{Library::recentlyPlayed};
        default:
            return {};
    }
}

}  // namespace velmora
