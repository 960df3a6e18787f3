/*
 * Turns an action into the page it leads to and answers how that page is to be opened. from()
 * switches on the action's page and fills one alternative of the variant from the action's URL,
 * its page data or the sidepack, with helpers for the longer cases. If required data is absent,
 * the reason is logged and the result is empty. The other functions read only the finished
 * variant, so a destination built elsewhere behaves in the same way as one made here.
 */
#include "quellan/flow/FlowDestination.h"

#include "kit/base/VLKClient.h"
#include "kit/base/VLKLog.h"
#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/Page.h"
#include "kit/models/PodcastDetail.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/StationDetail.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TopChartsPage.h"
#include "kit/models/Video.h"
#include "platform/base/Cases.h"
#include "platform/base/EnumTable.h"
#include "platform/base/TypeName.h"
#include "platform/controllers/ViewController.h"

namespace quellan {

namespace {

using Destination = FlowDestination;
using Result = std::optional<FlowDestination>;

Result none(std::string_view reason) {
    VLKLog(reason, LogType::debug);
    return {};
}

Result missing(std::string_view what, FlowPage page) {
    return none("Missing " + std::string(what) + " for " + std::string(name(page)));
}

// Creates a destination in the library. For such pages, the action's `pageUrl` contains a uuid.
template <class Make>
Result fromUuid(const FlowAction& action, std::string_view owner, Make make) {
    // The whole text of the URL becomes the uuid, so only an absent URL is refused.
    if (!action.pageUrl) return none("Missing " + std::string(owner) + " uuid");
    return Destination{make(action.pageUrl->text())};
}

// Creates a destination that can't do without a URL. The type that `make` returns selects the
// alternative of the variant. `make` runs before this function returns, so the callers' lambdas
// may capture the action and the sidepack by reference.
template <class Make>
Result fromUrl(const FlowAction& action, Make make) {
    if (!action.pageUrl) return missing("URL", action.page);
    return Destination{make(*action.pageUrl)};
}

template <class List>
Result podcastEpisodes(const FlowAction& action) {
    return fromUuid(action, "podcast",
                    [](const std::string& uuid) { return Destination::Episodes{EpisodeListType{List{uuid}}}; });
}

// The station's uuid is read from the subclass, and the page value alone doesn't prove the
// action's class, hence the cast. The episode's uuid comes from `pageUrl` as usual.
Result stationEpisodeDetails(const FlowAction& action) {
    auto* episode = dynamic_cast<const StationEpisodeDetailsFlowAction*>(&action);
    if (!episode) return none("Station Show episode details requires StationEpisodeDetailsFlowAction");
    return fromUuid(action, "episode", [&](const std::string& uuid) {
        return Destination::EpisodeDetails{uuid, episode->stationUuid};
    });
}

// Takes everything from the subclass and doesn't look at `pageUrl`, so an action without a URL is
// accepted.
Result stationShowEpisodes(const FlowAction& action) {
    auto* show = dynamic_cast<const StationShowEpisodesFlowAction*>(&action);
    if (!show) return none("Station Show episodes requires StationShowEpisodesFlowAction");
    return Destination{Destination::StationShowEpisodes{show->stationUuid, show->stationShowUuid, show->title}};
}

// Needs the URL as well as the detail. The URL is checked first, so if both are absent, the log
// names only the URL.
Result station(const FlowAction& action, const Sender& sidepack) {
    if (!action.pageUrl) return missing("URL", action.page);
    auto detail = action.pageData<StationDetail>(sidepack);
    if (!detail) return missing("Sidepacked data", action.page);
    return Destination{Destination::Station{*action.pageUrl, detail}};
}

Result stationSettings(const FlowAction& action, const Sender& sidepack) {
    auto detail = action.pageData<StationDetail>(sidepack);
    if (!detail) return missing("Sidepacked data", action.page);
    return Destination{Destination::StationSettings{detail->uuid}};
}

// The sidepack isn't offered to pageData() here, since it is read as the card instead. The URL is
// optional: an article gets a destination without one.
Result article(const FlowAction& action, const Sender& sidepack) {
    auto page = ArticlePage::copy(action.pageData<ArticlePage>(), ui::as<TodayCard>(sidepack));
    return Destination{Destination::Article{page, action.pageUrl}};
}

}  // namespace

std::optional<FlowDestination> FlowDestination::from(const FlowAction& action, const Sender& sidepack) {
    // Stays optional for the pages that can be opened without a URL, such as search or finance.
    // Pages that need one go through fromUrl() or station().
    const std::optional<ui::Url>& url = action.pageUrl;
    switch (action.page) {  // without a default, so that the compiler reports a missing page
        // The library.
        case FlowPage::listenNow:
            return FlowDestination{Place::listen};
        case FlowPage::library:
            return FlowDestination{Place::library};
        case FlowPage::libraryTab:
            return FlowDestination{Place::libraryTab};
        case FlowPage::shows:
            return FlowDestination{Place::shows};
        case FlowPage::downloadedShows:
            return FlowDestination{Place::downloadedShows};
        case FlowPage::recentlyUpdated:
            return FlowDestination{Place::recentlyUpdated};
        case FlowPage::downloadingEpisodes:
            return FlowDestination{Place::downloadingEpisodes};
        case FlowPage::allEpisodes:
        case FlowPage::unplayedEpisodes:
        case FlowPage::downloadedEpisodes:
        case FlowPage::savedEpisodes:
        case FlowPage::inProgressEpisodes:
        case FlowPage::recentlyPlayedEpisodes:
            return FlowDestination{Episodes{*episodeListType(action.page)}};
        case FlowPage::podcastEpisodes:
            return podcastEpisodes<EpisodeListType::PodcastEpisodes>(action);
        case FlowPage::podcastUnplayedEpisodes:
            return podcastEpisodes<EpisodeListType::PodcastUnplayed>(action);
        case FlowPage::podcastSavedEpisodes:
            return podcastEpisodes<EpisodeListType::PodcastSaved>(action);
        case FlowPage::episodeDetails:
            // The empty second field means that no station is known for the episode; the next case
            // fills it.
            return fromUuid(action, "episode", [](const std::string& uuid) { return EpisodeDetails{uuid, {}}; });
        case FlowPage::stationEpisodeDetails:
            return stationEpisodeDetails(action);
        case FlowPage::podcast:
            if (auto detail = action.pageData<PodcastDetail>(sidepack)) return FlowDestination{Podcast{detail}};
            return none("Missing sidepacked data");
        case FlowPage::station:
            return station(action, sidepack);
        case FlowPage::createStation:
            if (auto title = action.pageText()) return FlowDestination{CreateStation{*title}};
            return missing("title", action.page);
        case FlowPage::stationSettings:
            return stationSettings(action, sidepack);
        case FlowPage::stationShowEpisodes:
            return stationShowEpisodes(action);

        // The store and the app.
        case FlowPage::page:
            // Both parts may be absent here: the destination is created in any event and passes on
            // whatever is known.
            return FlowDestination{Page{action.pageData<velmora::Page>(sidepack), url}};
        case FlowPage::search:
            return FlowDestination{SearchResults{url}};
        case FlowPage::product:
            return fromUrl(action, [&](const ui::Url& url) {
                // The sidepack may be null: unlike for a station, the URL is enough for a
                // product's destination.
                return Product{url, action.pageData<PodcastProductPage>(sidepack)};
            });
        case FlowPage::website:
            return fromUrl(action, [](const ui::Url& url) { return Website{url}; });
        case FlowPage::unknown:
            return fromUrl(action, [&](const ui::Url& url) { return Unknown{url, action.origin}; });
        case FlowPage::viewController:
            if (auto controller = action.pageData<ui::ViewController>(sidepack))
                return FlowDestination{ViewController{controller}};
            return missing("view controller to present", action.page);
        case FlowPage::gallery:
            if (auto artwork = action.pageArtwork()) return FlowDestination{Gallery{*artwork}};
            return missing("artwork", action.page);
        case FlowPage::video:
            return fromUrl(action, [&](const ui::Url& url) {
                auto video = action.pageData<velmora::Video>(sidepack);
                return Video{url, video ? video->preview : nullptr};
            });
        case FlowPage::topCharts:
            return FlowDestination{TopCharts{action.pageData<TopChartsPage>(sidepack), url}};
        case FlowPage::updates:
            return FlowDestination{Place::updates};
        case FlowPage::today:
            return fromUrl(action, [](const ui::Url& url) { return Today{url}; });
        case FlowPage::article:
            return article(action, sidepack);
        case FlowPage::purchases:
            return FlowDestination{Place::purchases};
        case FlowPage::inAppPurchaseInstall:
            return fromUrl(action, [&](const ui::Url& url) {
                // Uses just the action's own data, so a sidepack passed to from() has no effect
                // for this page.
                return InAppPurchaseInstall{url, action.pageData<InAppPurchaseInstallPage>()};
            });
        case FlowPage::writeReview:
            return fromUrl(action, [](const ui::Url& url) { return WriteReview{url}; });
        case FlowPage::reviews:
            if (auto page = action.pageData<ReviewsPage>(sidepack)) return FlowDestination{Reviews{page}};
            return missing("reviews page data", action.page);
        case FlowPage::account:
            return FlowDestination{Place::account};
        case FlowPage::finance:
            return FlowDestination{Finance{url}};
    }
    // Each case above returns, so this is reached only if `page` holds a number that matches none
    // of the enumerators listed.
    return none("Unknown page");
}

FlowPresentationContext FlowDestination::preferredPresentationContext() const {
    using Context = FlowPresentationContext;
    auto* place = std::get_if<Place>(&value);
    auto isPlace = [&](Place other) { return place && *place == other; };

    if (std::holds_alternative<SearchResults>(value)) return Context::reuseTab;
    // These are sheets on every device, a form sheet on a pad and a page sheet elsewhere. The
    // final choice below would push them.
    if (std::holds_alternative<Finance>(value) || isPlace(Place::account)) {
        bool isPad = VLKClient::current().deviceType() == VLKDeviceTypePad;
        return isPad ? Context::presentFormSheet : Context::presentPageSheet;
    }
    // Whatever isn't listed here is pushed, so a new alternative or place is pushed too unless it
    // is added. Place::downloadingEpisodes, for example, is modal, while Place::shows is pushed.
    bool isModal = ui::holdsAny<Gallery, Video, ViewController, Article, InAppPurchaseInstall>(value) ||
                   isPlace(Place::debug) || isPlace(Place::downloadingEpisodes);
    return isModal ? Context::presentModal : Context::push;
}

// This isn't the same list as the modal pages: Gallery and InAppPurchaseInstall are modal yet
// wrapped, whereas Finance is a sheet and unwrapped.
bool FlowDestination::isPresentedUnwrapped() const {
    return ui::holdsAny<Video, ViewController, Article, WriteReview, Finance>(value);
}

std::string name(const FlowDestination& destination) {
    using enum FlowDestination::Place;
    // Indexed by the enumerator, with the last one, account, as the table's second argument. A new
    // place needs an entry here to have a name in the logs.
    static constexpr ui::EnumTable<std::string_view, account> names({
        {updates, "updates"},
        {purchases, "purchases"},
        {debug, "debug"},
        {comingSoon, "comingSoon"},
        {listen, "listen"},
        {library, "library"},
        {libraryTab, "libraryTab"},
        {downloadingEpisodes, "downloadingEpisodes"},
        {recentlyUpdated, "recentlyUpdated"},
        {shows, "shows"},
        {downloadedShows, "downloadedShows"},
        {account, "account"},
    });
    // A Place matches both handlers, but the non-template one wins, so Place::shows gives "shows".
    // Other alternatives give the name of their type, which keeps their URLs and uuids out of the
    // text.
    return std::visit(ui::Cases{[](FlowDestination::Place place) { return std::string(names[place]); },
                                []<class Payload>(const Payload&) { return ui::typeName(typeid(Payload)); }},
                      destination.value);
}

}  // namespace quellan
