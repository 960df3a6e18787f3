#include "kit/providers/StoreDataProviderProtocol.h"

#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/base/NetworkObserver.h"
#include "kit/metrics/MetricsRecorder.h"
#include "kit/providers/Unsupported.h"

namespace velmora {

using Store = StoreDataProviderProtocol;

Promise<Ref<Action>> Store::resolve(ui::Url url, bool isIncomingUrl) { return unsupported(); }
Promise<Ref<Page>> Store::page(ui::Url url) { return unsupported(); }
Promise<Ref<Page>> Store::relatedPage(TolmId podcast) { return unsupported(); }
Promise<Ref<Page>> Store::listenNowPage() { return unsupported(); }
Promise<Ref<Shelf>> Store::shelf(ui::Url url) { return unsupported(); }
Promise<Ref<PodcastProductPage>> Store::podcast(ui::Url url) { return unsupported(); }
Promise<Ref<ProductPage>> Store::product(ui::Url url) { return unsupported(); }
Promise<Ref<InAppPurchaseInstallPage>> Store::inAppPurchase(ui::Url url) { return unsupported(); }
Promise<Ref<TopChartsPage>> Store::topCharts(std::optional<ui::Url> category) { return unsupported(); }
Promise<TrendingSearches> Store::trendingSearches() { return unsupported(); }
Promise<std::vector<std::string>> Store::searchHints(std::string term) { return unsupported(); }
Promise<SearchAnswer> Store::search(SearchQuery query) { return unsupported(); }
Promise<Ref<Page>> Store::searchPodcasts(std::string term) { return unsupported(); }
Promise<Ref<Updates>> Store::updates() { return unsupported(); }
Promise<Ref<Page>> Store::purchases() { return unsupported(); }
Promise<Ref<Account>> Store::account() { return unsupported(); }
Promise<Ref<Account>> Store::signIn(std::string name, std::string password) { return unsupported(); }
Promise<Done> Store::signOut() { return unsupported(); }
Promise<std::map<TolmId, Ref<Artwork>>> Store::icons(std::vector<TolmId> ids) { return unsupported(); }
Promise<Ref<ui::Image>> Store::image(ArtworkLoaderConfig config) { return unsupported(); }
Promise<std::string> Store::send(HttpRequest request) { return unsupported(); }

std::optional<StoreBag> Store::bag() { return {}; }
bool Store::isStoreReachable() { return make<NetworkObserver>()->isReachable(); }
Ref<MetricsRecorder> Store::metricsRecorder() { return nullptr; }

}  // namespace velmora
