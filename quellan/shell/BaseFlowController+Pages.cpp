/*
 * Turns a destination into a new page, with the presenter and the services that it needs. One
 * overload visits the kind of destination and takes its data from there; the other handles the
 * places, which carry no data. They call each other: a place inside a destination goes to the
 * second, and the downloaded shows go back to the first as an episode list. Pages that belong to
 * the host come from its providers and may be null, in which case the first overload puts a
 * "Coming Soon" page in their stead.
 */
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/PodcastDetail.h"
#include "kit/presenters/LoadingPagePresenter.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/presenters/PodcastDetailFooterPresenter.h"
#include "kit/presenters/StationActionsPresenter.h"
#include "platform/base/Cases.h"
#include "platform/services/AccountPage.h"
#include "platform/services/ComposeReviewPage.h"
#include "quellan/debug/DebugSettingsViewController.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/podcast/EpisodesTableViewController.h"
#include "quellan/podcast/LibraryViewController.h"
#include "quellan/podcast/ListenNowViewController.h"
#include "quellan/podcast/PodcastDetailViewController.h"
#include "quellan/podcast/PodcastProductViewController.h"
#include "quellan/podcast/RecentlyUpdatedViewController.h"
#include "quellan/podcast/ShowsViewController.h"
#include "quellan/podcast/StationDetailViewController.h"
#include "quellan/product/GalleryViewController.h"
#include "quellan/product/InAppPurchaseInstallPageViewController.h"
#include "quellan/reviews/ReviewsViewController.h"
#include "quellan/search/SearchViewController.h"
#include "quellan/shell/AppBootstrap.h"
#include "quellan/shell/BaseFlowController.h"
#include "quellan/shell/FlowSplitViewController.h"
#include "quellan/shelves/LoadingPageViewController.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/store/AccountViewController.h"
#include "quellan/store/PurchasesViewController.h"
#include "quellan/store/TopChartsPageViewController.h"
#include "quellan/store/UpdatesViewController.h"
#include "quellan/today/ArticlePageViewController.h"
#include "quellan/video/PlayerViewController.h"
#include "quellan/video/VideoContent.h"
#include "quellan/views/ComingSoonViewController.h"

namespace quellan {

using Destination = FlowDestination;
using Place = FlowDestination::Place;
using Controller = Ref<ui::ViewController>;

// The result is not shown here; the caller pushes or presents it. Only an Article, Page or similar
// destination that carries a URL may still have to load its content, which is left to the
// presenter.
Controller BaseFlowController::viewController(const Destination& destination) {
    // The names are bound by position, so they must follow the order of the fields in
    // FlowServices. Swapping two fields there without changing this line would give the names to
    // the wrong services.
    const auto& [store, library, loader, appStates, episodes, libraryPages] = services_;
    auto childLoader = [&] { return make<ArtworkLoader>(loader); };  // each page gets a new loader
    // Shared by the two destinations that show a list of episodes, which differ only in the type
    // they pass.
    auto episodeList = [&](const EpisodeListType& type) -> Controller {
        return make<EpisodesTableViewController>(make<EpisodesPresenter>(library, type), childLoader());
    };
    // std::visit needs the same return type from each lambda. Those that make a page of a concrete
    // class therefore state Controller as their return type; the others return one already.
    Controller page = std::visit(
        ui::Cases{
            [&](const Destination::Unknown& unknown) -> Controller {
                // Tells the presenter whether the URL came from outside the app or from a link
                // within it.
                bool isIncomingUrl = unknown.origin == FlowOrigin::incomingUrl;
                return make<LoadingPageViewController>(make<LoadingPagePresenter>(store, unknown.url, isIncomingUrl));
            },
            [&](const Destination::Page& page) -> Controller {
                // Passes on both the page and its URL, as either may be what the destination
                // knows. The browse tab, for example, has a null page and browsePageUrl, so the
                // presenter has only the URL to start from.
                return make<PageViewController>(make<PagePresenter>(store, page.page, page.url), childLoader());
            },
            [&](const Destination::Article& article) -> Controller {
                auto presenter = make<ArticlePagePresenter>(store, article.page, article.url);
                return make<ArticlePageViewController>(presenter, childLoader());
            },
            [&](const Destination::TopCharts& charts) -> Controller {
                auto presenter = make<TopChartsPagePresenter>(store, charts.page, charts.url);
                return make<TopChartsPageViewController>(presenter, childLoader());
            },
            [&](const Destination::Product& product) -> Controller {
                auto presenter = make<PodcastProductPresenter>(store, library, product.url, product.sidepack);
                return make<PodcastProductViewController>(presenter, childLoader());
            },
            [&](const Destination::Podcast& podcast) -> Controller {
                const auto& detail = podcast.sidepack;
                // Stays null for a podcast without a tolmId, so the detail page is then made
                // without a presenter for the store's part and shows what the library presenter
                // offers. The sidepack itself must be set, since it is read at once.
                Ref<BasePagePresenter> pageOfStore;
                if (detail->tolmId) pageOfStore = make<PodcastDetailFooterPresenter>(*detail->tolmId, store);
                return make<PodcastDetailViewController>(make<PodcastDetailPresenter>(library, detail), pageOfStore,
                                                         childLoader());
            },
            [&](const Destination::SearchResults&) -> Controller {
                // The ads provider is looked up through the flow controllers above this one, with
                // a default at the end of the chain, so the page gets one in either case.
                return make<SearchViewController>(store, library, advertisingDataProvider(), childLoader());
            },
            [&](const Destination::InAppPurchaseInstall& purchase) -> Controller {
                // The one page here that is given the app states, as its presenter takes the
                // controller directly.
                auto presenter =
                    make<InAppPurchaseInstallPagePresenter>(store, purchase.sidepack, purchase.pageUrl, appStates);
                return make<InAppPurchaseInstallPageViewController>(presenter, childLoader());
            },
            [&](const Destination::Gallery& gallery) -> Controller {
                // Takes the artwork from the destination, so no presenter is needed.
                return make<GalleryViewController>(gallery.artwork, childLoader());
            },
            [&](const Destination::ViewController& own) { return own.controller; },
            [&](const Destination::Episodes& episodes) { return episodeList(episodes.type); },
            [&](const Destination::StationShowEpisodes& show) {
                // Packs the station, the show and the title into the list type, so the presenter
                // can tell this list from the library's other ones.
                return episodeList({EpisodeListType::StationShow{show.stationUuid, show.stationShowUuid, show.title}});
            },
            [&](const Destination::EpisodeDetails& episode) {
                // Built by the host's episode controller, not here. Null leads to the "Coming
                // Soon" page below.
                return episodes->episodeDetailsViewController(episode.uuid, episode.stationUuid);
            },
            [&](const Destination::CreateStation& station) {
                // The host's function returns null unless overridden, and the page is then
                // replaced below.
                return libraryPages->createStationViewController(station.title);
            },
            [&](const Destination::Station& station) -> Controller {
                auto presenter = make<StationDetailPresenter>(library, station.url, station.sidepack);
                return make<StationDetailViewController>(presenter, childLoader());
            },
            [&](const Destination::StationSettings& station) {
                return libraryPages->stationSettingsViewController(station.uuid);
            },
            [&](const Destination::Reviews& reviews) -> Controller {
                return make<ReviewsViewController>(make<ReviewsPagePresenter>(store, reviews.page), childLoader());
            },
            [&](const Destination::WriteReview& review) -> Controller {
                auto form = make<ui::ComposeReviewPage>(review.url);
                // Set before prepare(), so the delegate is in place for anything that the form
                // reports from then on.
                form->setDelegate(composeReviewDelegate_);
                form->prepare();
                return form;
            },
            [&](const Destination::Finance& finance) -> Controller {
                auto account = make<ui::AccountPage>(finance.url);
                // Preparation starts before the page is returned, so the caller can show it
                // without a further step.
                account->prepare();
                return account;
            },
            [&](const Destination::Video& video) -> Controller {
                // The player gets the address that playableAddress() makes of the video's URL, not
                // the URL as it stands.
                return make<PlayerViewController>(playableAddress(video.url));
            },
            [&](const Destination::Website&) { return make<ui::ViewController>(); },
            [&](const Destination::Today&) { return make<ui::ViewController>(); },
            [&](Place place) { return viewController(place); },
        },
        destination.value);
    return page ? page : make<ComingSoonViewController>();  // `page` is null if the host does not provide it
}

// Unlike the overload above, this one can return null, namely for the downloading episodes if the
// host has no such page. Callers with a destination do not notice, since the other overload
// replaces it.
Controller BaseFlowController::viewController(Place place) {
    const auto& library = services_.libraryDataProvider;
    // One new loader for the page that is made here. The downloaded shows do not use it, since the
    // other overload makes a loader of its own.
    auto loader = make<ArtworkLoader>(services_.artworkLoader);
    switch (place) {
        case Place::listen: {
            // Two presenters feed this page: this one draws on the store and the library, the one
            // for the table on the library alone.
            auto pageOfStore = make<ListenNowEpisodesPagePresenter>(services_.storeDataProvider, library);
            return make<ListenNowViewController>(pageOfStore, make<ListenNowEpisodesTablePresenter>(library), loader);
        }
        case Place::library:
            return make<LibraryViewController>(make<LibraryMenuPresenter>(library),
                                               make<StationActionsPresenter>(library),
                                               make<RecentlyUpdatedPresenter>(library, false), loader);
        case Place::recentlyUpdated:
            return make<RecentlyUpdatedViewController>(make<RecentlyUpdatedPresenter>(library, true), loader, false);
        case Place::shows:
            return make<ShowsViewController>(make<ShowsPresenter>(library), loader);
        case Place::libraryTab:
            // If this page is a split view controller, the tab setup in AppBootstrap puts no
            // navigation container around it.
            return makeLibrarySplit(services_);
        case Place::downloadedShows:
            // Goes through the other overload to reuse its episode list. This cannot loop, because
            // the destination now holds Episodes and no longer a Place.
            return viewController(Destination{Destination::Episodes{{EpisodeListType::Library::downloaded}}});
        case Place::downloadingEpisodes:
            return services_.libraryViewControllerProvider->downloadingEpisodesViewController();
        case Place::updates:
            return make<UpdatesViewController>(loader);
        case Place::purchases:
            return make<PurchasesViewController>(loader);
        case Place::account:
            // The bag is read when the page is created, so a page that is open keeps the one it
            // was given.
            return make<AccountViewController>(services_.storeDataProvider->bag());
        case Place::debug: {
            auto page = make<DebugSettingsViewController>(DebugSettingsViewController::makeDefaultSettings());
            // The recorder must be set before the metrics section is appended, so that the section
            // can find it. It may be null if none was set.
            page->setDebugMetricsRecorder(debugMetricsRecorder_);
            page->appendMetricsSection();
            return page;
        }
        case Place::comingSoon:
            // Leaves the switch for the return below. There is no default case, so a compiler can
            // warn when a new place is not handled.
            break;
    }
    return make<ComingSoonViewController>();
}

}  // namespace quellan
