#include "kit/providers/StoreDataProviderProtocol.h"

#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/base/NetworkObserver.h"
#include "kit/base/VLKLog.h"
#include "kit/metrics/MetricsRecorder.h"
#include "kit/providers/Unsupported.h"

namespace velmora {

using Store = StoreDataProviderProtocol;

static Unsupported missing(const char* request = __builtin_FUNCTION()) {
    VLKLogOnce(std::string("The store does not support ") + request);
    return {request, true};
}

Promise<Ref<Action>> Store::resolve(ui::Url url, bool isIncomingUrl) { return missing(); }
Promise<Ref<Page>> Store::page(ui::Url url) { return missing(); }
Promise<Ref<Page>> Store::relatedPage(TolmId podcast) { return missing(); }
Promise<Ref<Page>> Store::listenNowPage() { return missing(); }
Promise<Ref<Shelf>> Store::shelf(ui::Url url) { return missing(); }
Promise<Ref<PodcastProductPage>> Store::podcast(ui::Url url) { return missing(); }
Promise<Ref<ProductPage>> Store::product(ui::Url url) { return missing(); }
Promise<Ref<InAppPurchaseInstallPage>> Store::inAppPurchase(ui::Url url) { return missing(); }
Promise<Ref<TopChartsPage>> Store::topCharts(std::optional<ui::Url> category) { return missing(); }
Promise<TrendingSearches> Store::trendingSearches() { return missing(); }
Promise<std::vector<std::string>> Store::searchHints(std::string term) { return missing(); }
Promise<SearchAnswer> Store::search(SearchQuery query) { return missing(); }
Promise<Ref<Page>> Store::searchPodcasts(std::string term) { return missing(); }
Promise<Ref<Updates>> Store::updates() { return missing(); }
Promise<Ref<Page>> Store::purchases() { return missing(); }
Promise<Ref<Account>> Store::account() { return missing(); }
Promise<Ref<Account>> Store::signIn(std::string name, std::string password) { return missing(); }
Promise<Done> Store::signOut() { return missing(); }
Promise<std::map<TolmId, Ref<Artwork>>> Store::icons(std::vector<TolmId> ids) { return missing(); }
Promise<Ref<ui::Image>> Store::image(ArtworkLoaderConfig config) { return missing(); }
Promise<std::string> Store::send(HttpRequest request) { return missing(); }

std::optional<StoreBag> Store::bag() { return {}; }
bool Store::isStoreReachable() { return make<NetworkObserver>()->isReachable(); }
Ref<MetricsRecorder> Store::metricsRecorder() { return nullptr; }

}  // namespace velmora
