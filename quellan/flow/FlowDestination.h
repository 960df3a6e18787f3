#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "kit/actions/FlowAction.h"
#include "quellan/Kit.h"

namespace ui {
class ViewController;
}

namespace velmora {
struct ArticlePage;
struct InAppPurchaseInstallPage;
struct Page;
struct PodcastDetail;
struct PodcastProductPage;
struct ReviewsPage;
struct StationDetail;
struct TopChartsPage;
}  // namespace velmora

namespace quellan {

// A place the app can show, with what its page needs. A sidepack is content that is known before the page loads.
struct FlowDestination {
    struct Product {
        ui::Url url;
        Ref<PodcastProductPage> sidepack;
    };
    struct Unknown {  // what is there is learnt when it loads
        ui::Url url;
        FlowOrigin origin = FlowOrigin::inApp;
    };
    struct Website {
        ui::Url url;
    };
    struct SearchResults {
        std::optional<ui::Url> url;
    };
    struct Gallery {
        std::vector<Ref<Artwork>> artwork;
    };
    struct Video {
        ui::Url url;
        Ref<Artwork> preview;
    };
    struct Page {
        Ref<velmora::Page> page;
        std::optional<ui::Url> url;
    };
    struct TopCharts {
        Ref<TopChartsPage> page;
        std::optional<ui::Url> url;
    };
    struct ViewController {  // the caller's own, shown as it is
        Ref<ui::ViewController> controller;
    };
    struct Today {
        ui::Url url;
    };
    struct Article {
        Ref<ArticlePage> page;
        std::optional<ui::Url> url;
    };
    struct Episodes {
        EpisodeListType type;
    };
    struct EpisodeDetails {
        std::string uuid;
        std::optional<std::string> stationUuid;  // the station it is seen in
    };
    struct CreateStation {
        std::string title;
    };
    struct Station {
        ui::Url url;
        Ref<StationDetail> sidepack;
    };
    struct StationSettings {
        std::string uuid;
    };
    struct StationShowEpisodes {
        std::string stationUuid, stationShowUuid;
        std::optional<std::string> title;
    };
    struct Podcast {
        Ref<PodcastDetail> sidepack;
    };
    struct InAppPurchaseInstall {
        ui::Url pageUrl;
        Ref<InAppPurchaseInstallPage> sidepack;
    };
    struct WriteReview {
        ui::Url url;
    };
    struct Reviews {
        Ref<ReviewsPage> page;
    };
    struct Finance {
        std::optional<ui::Url> url;
    };
    enum class Place {
        updates,
        purchases,
        debug,
        comingSoon,
        listen,
        library,
        libraryTab,
        downloadingEpisodes,
        recentlyUpdated,
        shows,
        downloadedShows,
        account
    };

    // Where an action leads. None, with a line in the log, if it lacks what its kind of page needs. The sidepack came
    // with the action.
    static std::optional<FlowDestination> from(const FlowAction& action, const Sender& sidepack = nullptr);

    FlowPresentationContext preferredPresentationContext() const;  // never automatic
    bool isPresentedUnwrapped() const;                             // it brings its own way to close it

    std::variant<Product, Unknown, Website, SearchResults, Gallery, Video, Page, TopCharts, ViewController, Today,
                 Article, Episodes, EpisodeDetails, CreateStation, Station, StationSettings, StationShowEpisodes,
                 Podcast, InAppPurchaseInstall, WriteReview, Reviews, Finance, Place>
        value;
};

std::string name(const FlowDestination& destination);  // for logs

// How a destination is shown.
struct FlowPresentationHints {
    static const FlowPresentationHints standard;  // as the destination prefers

    FlowPresentationContext context = FlowPresentationContext::automatic;
    FlowAnimationBehavior animate = FlowAnimationBehavior::automatic;

    FlowPresentationContext contextFor(const FlowDestination& destination) const {
        bool isOpen = context == FlowPresentationContext::automatic;
        return isOpen ? destination.preferredPresentationContext() : context;
    }
    bool operator==(const FlowPresentationHints&) const = default;
};

inline constexpr FlowPresentationHints FlowPresentationHints::standard;

}  // namespace quellan
