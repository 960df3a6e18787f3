#pragma once

#include <optional>
#include <string_view>

#include "kit/models/EpisodeListType.h"

namespace velmora {

// The pages that a FlowAction can open.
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
    podcast,          // in the library; needs a PodcastDetail as page data
    station,          // needs a URL, and a StationDetail as page data
    createStation,    // needs the station's title as page data
    stationSettings,  // needs a StationDetail as page data
    stationShowEpisodes,
    page,
    search,
    product,  // a podcast in the store
    website,  // an empty page: use an ExternalUrlAction instead
    unknown,  // resolved by the store, such as the page of an app
    // Needs a view controller of the host as page data. Use the context `push`: others, such as `automatic`, may show
    // no Done button unless the data is a NavigationController and you call addDoneItem() for its first page.
    viewController,
    gallery,
    video,
    topCharts = 32,
    updates,
    today,  // an empty page: open the host's own page as a `viewController` instead
    article,
    purchases,
    inAppPurchaseInstall,
    writeReview,  // use the context presentModal; the host saves ui::OwnReviews
    reviews,      // needs a ReviewsPage as page data, at least with its url
    account,      // leave the context `automatic`: the page has a Done button that dismisses it
    finance
};

constexpr FlowPage lastFlowPage = FlowPage::finance;

std::string_view name(FlowPage page);                           // for logs
std::optional<EpisodeListType> episodeListType(FlowPage page);  // nullopt unless `page` lists episodes of all podcasts

}  // namespace velmora
