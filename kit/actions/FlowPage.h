#pragma once

#include <optional>
#include <string_view>

#include "kit/models/EpisodeListType.h"

namespace velmora {

// The kinds of page that a flow action leads to.
enum class FlowPage {
    listenNow,
    library,
    libraryTab,
    shows,
    downloadedShows,
    recentlyUpdated,
    allEpisodes,
    unplayedEpisodes,
    podcastEpisodes,
    downloadedEpisodes,
    downloadingEpisodes,
    savedEpisodes,
    inProgressEpisodes,
    recentlyPlayedEpisodes,
    podcastUnplayedEpisodes,
    podcastSavedEpisodes,
    episodeDetails,
    stationEpisodeDetails,
    podcast,
    station,
    createStation,
    stationSettings,
    stationShowEpisodes,
    page,
    search,
    product,
    website,
    unknown,
    viewController,
    gallery,
    video,
    topCharts = 32,
    updates,
    today,
    article,
    purchases,
    inAppPurchaseInstall,
    writeReview,
    reviews,
    account,
    finance
};

constexpr FlowPage lastFlowPage = FlowPage::finance;

std::string_view name(FlowPage page);                           // for logs
std::optional<EpisodeListType> episodeListType(FlowPage page);  // of a list over all podcasts

}  // namespace velmora
