#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/base/Promise.h"
#include "kit/models/TolmId.h"
#include "kit/providers/SearchAnswer.h"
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

// The store, as the host brings it. Whatever it does not offer fails as unsupported. It is called on the main thread,
// and may answer on any, late, with nothing or with an error. A block of a WorkerQueue that waits for the network says
// so by a WorkerQueue::Waiting, or it holds up the other pages.
class StoreDataProviderProtocol {
public:
    virtual ~StoreDataProviderProtocol() = default;

    virtual Promise<Ref<Action>> resolve(ui::Url url, bool isIncomingUrl);  // what a bare address leads to
    // browsePageUrl first, next pages, reviews, articles, today. Asked again when the user pulls the page down.
    virtual Promise<Ref<Page>> page(ui::Url url);
    virtual Promise<Ref<Page>> relatedPage(TolmId podcast);  // shown under a podcast of the library
    virtual Promise<Ref<Page>> listenNowPage();
    virtual Promise<Ref<Shelf>> shelf(ui::Url url);  // one that comes later than its page
    virtual Promise<Ref<PodcastProductPage>> podcast(ui::Url url);
    virtual Promise<Ref<ProductPage>> product(ui::Url url);  // of an app: the host opens these pages
    virtual Promise<Ref<InAppPurchaseInstallPage>> inAppPurchase(ui::Url url);
    virtual Promise<Ref<TopChartsPage>> topCharts(std::optional<ui::Url> category);

    virtual Promise<TrendingSearches> trendingSearches();
    virtual Promise<std::vector<std::string>> searchHints(std::string term);
    virtual Promise<SearchAnswer> search(SearchQuery query);      // apps, ads and stories: a page that the host opens
    virtual Promise<Ref<Page>> searchPodcasts(std::string term);  // what the search tab shows

    virtual Promise<Ref<Updates>> updates();
    virtual Promise<Ref<Page>> purchases();   // lockups only
    virtual Promise<Ref<Account>> account();  // none: nobody is signed in. ui::AccountStore hears it from the host, too
    virtual Promise<Ref<Account>> signIn(std::string name, std::string password);
    virtual Promise<Done> signOut();

    virtual Promise<std::map<TolmId, Ref<Artwork>>> icons(std::vector<TolmId> ids);
    virtual Promise<Ref<ui::Image>> image(ArtworkLoaderConfig config);  // of every artwork: whole, and in any size
    virtual Promise<std::string> send(HttpRequest request);             // alone called on a worker

    virtual std::optional<StoreBag> bag();
    virtual bool isStoreReachable();  // unless it knows better, when the network is
    virtual Ref<MetricsRecorder> metricsRecorder();

protected:
    // What the default implementations above return. Each new request also has to be forwarded by
    // StoreDataProviderWrapper, which stops the program here if it is not.
    virtual Unsupported rejectUnsupported(const char* request = __builtin_FUNCTION()) const;
};

}  // namespace velmora
