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

// A page that the app can open, with the data that it needs. A sidepack is content that is known before the page loads.
struct FlowDestination {
    struct Product {
        ui::Url url;
        Ref<PodcastProductPage> sidepack;
    };
    struct Unknown {  // the store finds out which page the URL leads to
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
    struct ViewController {  // an existing page of the caller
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
        std::optional<std::string> stationUuid;  // the station whose list contains the episode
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

    // Returns the destination of an action. If data that the page needs is missing, logs this and returns nullopt.
    // Most pages use `sidepack` if the action itself has no page data; articles take their card from it.
    static std::optional<FlowDestination> from(const FlowAction& action, const Sender& sidepack = nullptr);

    FlowPresentationContext preferredPresentationContext() const;  // never automatic
    bool isPresentedUnwrapped() const;                             // whether the page gets no stack with a Done button

    std::variant<Product, Unknown, Website, SearchResults, Gallery, Video, Page, TopCharts, ViewController, Today,
                 Article, Episodes, EpisodeDetails, CreateStation, Station, StationSettings, StationShowEpisodes,
                 Podcast, InAppPurchaseInstall, WriteReview, Reviews, Finance, Place>
        value;
};

std::string name(const FlowDestination& destination);  // for logs

// How a destination is opened.
struct FlowPresentationHints {
    static const FlowPresentationHints standard;  // uses preferredPresentationContext()

    FlowPresentationContext context = FlowPresentationContext::automatic;
    FlowAnimationBehavior animate = FlowAnimationBehavior::automatic;

    FlowPresentationContext contextFor(const FlowDestination& destination) const {
        bool isAutomatic = context == FlowPresentationContext::automatic;
        return isAutomatic ? destination.preferredPresentationContext() : context;
    }
    bool operator==(const FlowPresentationHints&) const = default;
};

inline constexpr FlowPresentationHints FlowPresentationHints::standard;

}  // namespace quellan
