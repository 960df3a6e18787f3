/*
 * Gives each page a name and maps some pages to the library's episode lists. Both are plain
 * lookups by the page's value without any state. The names are in a constant table that covers the
 * whole range of FlowPage, while the episode lists come from a switch that covers only a few
 * pages.
 */
#include "kit/actions/FlowPage.h"

#include "platform/base/EnumTable.h"

namespace velmora {

namespace {

using enum FlowPage;
// The entries follow the numbers of FlowPage, from listenNow, which is 0, to finance, which is 41.
// As video is 30 and topCharts is 32, an empty name fills the gap at 31. A page added behind
// finance needs an entry here and a new lastFlowPage, which sets the size of the table.
constexpr ui::EnumTable<std::string_view, lastFlowPage> names({
    {listenNow, "listenNow"},
    {library, "library"},
    {libraryTab, "libraryTab"},
    {shows, "shows"},
    {downloadedShows, "downloadedShows"},
    {recentlyUpdated, "recentlyUpdated"},
    {allEpisodes, "allEpisodes"},
    {unplayedEpisodes, "unplayedEpisodes"},
    {podcastEpisodes, "podcastEpisodes"},
    {downloadedEpisodes, "downloadedEpisodes"},
    {downloadingEpisodes, "downloadingEpisodes"},
    {savedEpisodes, "savedEpisodes"},
    {inProgressEpisodes, "inProgressEpisodes"},
    {recentlyPlayedEpisodes, "recentlyPlayedEpisodes"},
    {podcastUnplayedEpisodes, "podcastUnplayedEpisodes"},
    {podcastSavedEpisodes, "podcastSavedEpisodes"},
    {episodeDetails, "episodeDetails"},
    {stationEpisodeDetails, "stationEpisodeDetails"},
    {podcast, "podcast"},
    {station, "station"},
    {createStation, "createStation"},
    {stationSettings, "stationSettings"},
    {stationShowEpisodes, "stationShowEpisodes"},
    {page, "page"},
    {search, "search"},
    {product, "product"},
    {website, "website"},
    {unknown, "unknown"},
    {viewController, "viewController"},
    {gallery, "gallery"},
    {video, "video"},
    {FlowPage(31), ""},  // no page has this number
    {topCharts, "topCharts"},
    {updates, "updates"},
    {today, "today"},
    {article, "article"},
    {purchases, "purchases"},
    {inAppPurchaseInstall, "inAppPurchaseInstall"},
    {writeReview, "writeReview"},
    {reviews, "reviews"},
    {account, "account"},
    {finance, "finance"},
});

}  // namespace

std::string_view name(FlowPage page) { return names[page]; }

// A new page gives nullopt until it gets a case here. Lists of a single podcast, such as
// podcastSavedEpisodes, take the default too, because the result has no place for a podcast.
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
