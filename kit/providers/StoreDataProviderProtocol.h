#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/base/Promise.h"
#include "kit/models/TolmId.h"
#include "kit/providers/SearchResponse.h"
#include "platform/base/Url.h"

namespace ui {
class Image;
}

namespace velmora {

class MetricsRecorder;
struct Account;
struct Action;
struct Artwork;
struct ArtworkLoaderConfig;
struct HttpRequest;
struct InAppPurchaseInstallPage;
struct Page;
struct PodcastProductPage;
struct ProductPage;
struct Shelf;
struct TopChartsPage;
struct Unsupported;
struct Updates;

struct StoreBag {
    std::optional<std::string> accountRecoveryUrl;
};

// The store, implemented by the host. Functions that the host does not override fail as unsupported. The app calls all
// functions except send() on the main thread; promises may be settled on any thread. A null result counts as an error
// unless noted otherwise. Without a connection, reject promises with LoadError::Kind::offline: the page then says
// “You’re Offline”. A WorkerQueue closure that waits for the network must create a WorkerQueue::Waiting, or other pages
// wait for its thread.
class StoreDataProviderProtocol {
public:
    virtual ~StoreDataProviderProtocol() = default;

    virtual Promise<Ref<Action>> resolve(ui::Url url, bool isIncomingUrl);  // the action that opens the URL
    // For all pages without a function below, such as quellan::browsePageUrl and next pages. Called again to refresh.
    virtual Promise<Ref<Page>> page(ui::Url url);
    virtual Promise<Ref<Page>> relatedPage(TolmId podcast);  // shown below the episodes of a podcast in the library
    virtual Promise<Ref<Page>> listenNowPage();
    virtual Promise<Ref<Shelf>> shelf(ui::Url url);  // loads a shelf that has a url but no items
    virtual Promise<Ref<PodcastProductPage>> podcast(ui::Url url);
    virtual Promise<Ref<ProductPage>> product(ui::Url url);  // an app; only the host opens such pages
    virtual Promise<Ref<InAppPurchaseInstallPage>> inAppPurchase(ui::Url url);
    virtual Promise<Ref<TopChartsPage>> topCharts(std::optional<ui::Url> category);

    virtual Promise<TrendingSearches> trendingSearches();
    virtual Promise<std::vector<std::string>> searchHints(std::string term);
    virtual Promise<SearchResponse> search(SearchQuery query);  // apps, ads and stories; only the host opens this page
    virtual Promise<Ref<Page>> searchPodcasts(std::string term);  // for the search tab

    virtual Promise<Ref<Updates>> updates();
    virtual Promise<Ref<Page>> purchases();   // other items than lockups are not shown
    virtual Promise<Ref<Account>> account();  // null: signed out. The host must also update ui::AccountStore
    virtual Promise<Ref<Account>> signIn(std::string name, std::string password);
    virtual Promise<Done> signOut();

    virtual Promise<std::map<TolmId, Ref<Artwork>>> icons(std::vector<TolmId> ids);
    // Returns the complete image, in any size: the artwork loader scales and crops it.
    virtual Promise<Ref<ui::Image>> image(ArtworkLoaderConfig config);
    virtual Promise<std::string> send(HttpRequest request);  // called on a worker thread

    virtual std::optional<StoreBag> bag();
    // By default, whether the network is reachable. Call NetworkObserver::report() when the result changes: otherwise,
    // Search stays limited to the library after the store has become reachable again.
    virtual bool isStoreReachable();
    virtual Ref<MetricsRecorder> metricsRecorder();

protected:
    // Called by the default implementations above. StoreDataProviderWrapper must override all requests to forward them:
    // its own rejectUnsupported() ends the program.
    virtual Unsupported rejectUnsupported(const char* request = __builtin_FUNCTION()) const;
};

}  // namespace velmora
