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
    podcast,          // of the library, with a PodcastDetail as page data
    station,          // at its address, with a StationDetail as page data
    createStation,    // with its title as page data
    stationSettings,  // with a StationDetail as page data
    stationShowEpisodes,
    page,
    search,
    product,         // a podcast in the store
    website,         // blank: take an ExternalUrlAction
    unknown,         // what the store resolves the address to, such as the page of an app
    viewController,  // the host's own, as page data, best with the context push. Contexts that present it, such as
                     // automatic, cover the app in its own modalPresentationStyle and add no Done button: pass a
                     // NavigationController, and call addDoneItem() for its first page
    gallery,
    video,
    topCharts = 32,
    updates,
    today,  // blank: the host has a page of its own
    article,
    purchases,
    inAppPurchaseInstall,
    writeReview,  // a form, best with the context presentModal; the host keeps ui::OwnReviews
    reviews,      // with a ReviewsPage as page data, whose url is enough
    account,      // without a context: its Done button closes what is presented
    finance
};

constexpr FlowPage lastFlowPage = FlowPage::finance;

std::string_view name(FlowPage page);                           // for logs
std::optional<EpisodeListType> episodeListType(FlowPage page);  // of a list over all podcasts

}  // namespace velmora
