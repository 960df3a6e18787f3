/*
 * Gives each store request a default that fails, so that a host overrides only what it supports. A
 * default calls rejectUnsupported(), and the Unsupported that it returns converts to an already
 * rejected promise of the type that the request declares. The functions at the end return plain
 * values instead of promises, so they answer directly and log nothing.
 */
#include "kit/providers/StoreDataProviderProtocol.h"

#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/base/NetworkObserver.h"
#include "kit/metrics/MetricsRecorder.h"
#include "kit/providers/Unsupported.h"

namespace velmora {

using Store = StoreDataProviderProtocol;

// The default argument __builtin_FUNCTION() is evaluated at the call, so `request` is the name of
// the calling function: topCharts() passes "topCharts". This is why the defaults below pass
// nothing. A helper between them and this function would put its own name into the log and the
// error.
Unsupported Store::rejectUnsupported(const char* request) const { return unsupportedBy("store", request); }

Promise<Ref<Action>> Store::resolve(ui::Url url, bool isIncomingUrl) { return rejectUnsupported(); }
Promise<Ref<Page>> Store::page(ui::Url url) { return rejectUnsupported(); }
Promise<Ref<Page>> Store::relatedPage(TolmId podcast) { return rejectUnsupported(); }
Promise<Ref<Page>> Store::listenNowPage() { return rejectUnsupported(); }
Promise<Ref<Shelf>> Store::shelf(ui::Url url) { return rejectUnsupported(); }
Promise<Ref<PodcastProductPage>> Store::podcast(ui::Url url) { return rejectUnsupported(); }
Promise<Ref<ProductPage>> Store::product(ui::Url url) { return rejectUnsupported(); }
Promise<Ref<InAppPurchaseInstallPage>> Store::inAppPurchase(ui::Url url) { return rejectUnsupported(); }
Promise<Ref<TopChartsPage>> Store::topCharts(std::optional<ui::Url> category) { return rejectUnsupported(); }
Promise<TrendingSearches> Store::trendingSearches() { return rejectUnsupported(); }
Promise<std::vector<std::string>> Store::searchHints(std::string term) { return rejectUnsupported(); }
Promise<SearchResponse> Store::search(SearchQuery query) { return rejectUnsupported(); }
Promise<Ref<Page>> Store::searchPodcasts(std::string term) { return rejectUnsupported(); }
Promise<Ref<Updates>> Store::updates() { return rejectUnsupported(); }
Promise<Ref<Page>> Store::purchases() { return rejectUnsupported(); }
Promise<Ref<Account>> Store::account() { return rejectUnsupported(); }
Promise<Ref<Account>> Store::signIn(std::string name, std::string password) { return rejectUnsupported(); }
Promise<Done> Store::signOut() { return rejectUnsupported(); }
Promise<std::map<TolmId, Ref<Artwork>>> Store::icons(std::vector<TolmId> ids) { return rejectUnsupported(); }
Promise<Ref<ui::Image>> Store::image(ArtworkLoaderConfig config) { return rejectUnsupported(); }
Promise<std::string> Store::send(HttpRequest request) { return rejectUnsupported(); }

// An empty result is an ordinary answer here: callers must expect a store without a bag.
std::optional<StoreBag> Store::bag() { return {}; }
bool Store::isStoreReachable() { return NetworkObserver::isReachable(); }
Ref<MetricsRecorder> Store::metricsRecorder() { return nullptr; }

}  // namespace velmora
