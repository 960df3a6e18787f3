#pragma once

#include "kit/providers/StoreDataProviderFactory.h"

namespace velmora {

// Forwards the requests of pages to the host's store, reports errors to the diagnostics, and posts when the store
// becomes reachable or unreachable.
class StoreDataProviderWrapper : public ui::Object,
                                 public virtual StoreDataProviderProtocol,
                                 public virtual NetworkObserverDelegate {
public:
    // Posted on the main thread when isStoreReachable() has changed. The key holds the new value, a bool.
    static constexpr const char* StoreReachabilityChangedNotification = "StoreReachabilityChanged";
    static constexpr const char* StoreReachabilityChangedIsReachableKey = "isReachable";

    explicit StoreDataProviderWrapper(const StoreDataProviderFactory& factory);

    static Ref<StoreDataProviderWrapper> current();  // the newest instance; null if it was released

    Ref<StoreDataDiagnostics> diagnostics() const { return diagnostics_; }

    Promise<Ref<Action>> resolve(ui::Url url, bool isIncomingUrl) override;
    Promise<Ref<Page>> page(ui::Url url) override;
    Promise<Ref<Page>> relatedPage(TolmId podcast) override;
    Promise<Ref<Page>> listenNowPage() override;
    Promise<Ref<Shelf>> shelf(ui::Url url) override;
    Promise<Ref<PodcastProductPage>> podcast(ui::Url url) override;
    Promise<Ref<ProductPage>> product(ui::Url url) override;
    Promise<Ref<InAppPurchaseInstallPage>> inAppPurchase(ui::Url url) override;
    Promise<Ref<TopChartsPage>> topCharts(std::optional<ui::Url> category) override;
    Promise<TrendingSearches> trendingSearches() override;
    Promise<std::vector<std::string>> searchHints(std::string term) override;
    Promise<SearchResponse> search(SearchQuery query) override;
    Promise<Ref<Page>> searchPodcasts(std::string term) override;
    Promise<Ref<Updates>> updates() override;
    Promise<Ref<Page>> purchases() override;
    Promise<Ref<Account>> account() override;
    Promise<Ref<Account>> signIn(std::string name, std::string password) override;
    Promise<Done> signOut() override;
    Promise<std::map<TolmId, Ref<Artwork>>> icons(std::vector<TolmId> ids) override;
    Promise<Ref<ui::Image>> image(ArtworkLoaderConfig config) override;
    Promise<std::string> send(HttpRequest request) override;  // adds the headers of the configuration

    std::optional<StoreBag> bag() override;
    bool isStoreReachable() override;
    Ref<MetricsRecorder> metricsRecorder() override { return metricsRecorder_; }

    void networkDidChange(NetworkObserver& observer) override;

private:
    Unsupported rejectUnsupported(const char* request) const override;
    template <class T>
    Promise<T> reported(Promise<T> promise) const;

    const Ref<StoreDataProviderProtocol> store_;
    const Ref<MetricsRecorder> metricsRecorder_;
    const Ref<StoreDataDiagnostics> diagnostics_;
    const Ref<StoreHeadersProvider> headersProvider_;
    const Ref<NetworkObserver> networkObserver_;
    bool wasReachable_;
};

}  // namespace velmora
