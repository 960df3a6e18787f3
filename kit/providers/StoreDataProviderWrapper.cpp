/*
 * Stands between the app and the host's store. A request goes to the same function of store_, and
 * reported() attaches an error handler to the promise on its way back, so the caller still gets
 * the result or the error itself. Separately, the wrapper is the delegate of the network observer
 * and turns network changes into a notification, for which it remembers the last reachability.
 */
#include "kit/providers/StoreDataProviderWrapper.h"

#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/providers/Unsupported.h"
#include "platform/base/NotificationCenter.h"

namespace velmora {

using Wrapper = StoreDataProviderWrapper;

// Weak, so that this variable does not keep a wrapper alive. Once the newest wrapper is released,
// current() returns null, even if an older one still exists.
static Weak<Wrapper> newestWrapper;

// The last initializer calls the store, which works because store_ is declared before
// wasReachable_ and so is initialized first. The store must not be null. The observer is the
// factory's own, not the one in its configuration.
Wrapper::StoreDataProviderWrapper(const StoreDataProviderFactory& factory)
    : store_(factory.configuration.store),
      metricsRecorder_(factory.configuration.metricsRecorder),
      diagnostics_(factory.configuration.diagnostics),
      headersProvider_(factory.configuration.headersProvider),
      networkObserver_(factory.networkObserver),
      wasReachable_(store_->isStoreReachable()) {
    newestWrapper = this;
    networkObserver_->setDelegate(this);
}

Ref<Wrapper> Wrapper::current() { return newestWrapper.lock(); }

// Without this override, the log would blame the host's store for a request that was never forwarded to it.
Unsupported Wrapper::rejectUnsupported(const char* request) const {
    ui::fatal(std::string("StoreDataProviderWrapper does not forward ") + request + ": override it there");
}

template <class T>
Promise<T> Wrapper::reported(Promise<T> promise) const {
    // Captures the diagnostics instead of `this`, so that an error that arrives after the wrapper
    // was released is still reported.
    promise.then(nullptr, [diagnostics = diagnostics_](const Ref<ui::Error>& error) {
        // The mark on the error prevents a second report. For example, unsupportedBy() has already
        // logged a request that the host does not override, and its error arrives here marked.
        // Without diagnostics, the error stays unmarked.
        if (!diagnostics || error->isLogged()) return;
        error->setLogged();
        diagnostics->reportError(error, LogType::error);
    });
    return promise;
}

Promise<Ref<Action>> Wrapper::resolve(ui::Url url, bool isIncomingUrl) {
    return reported(store_->resolve(std::move(url), isIncomingUrl));
}
Promise<Ref<Page>> Wrapper::page(ui::Url url) { return reported(store_->page(std::move(url))); }
Promise<Ref<Page>> Wrapper::relatedPage(TolmId podcast) { return reported(store_->relatedPage(std::move(podcast))); }
Promise<Ref<Page>> Wrapper::listenNowPage() { return reported(store_->listenNowPage()); }
Promise<Ref<Shelf>> Wrapper::shelf(ui::Url url) { return reported(store_->shelf(std::move(url))); }
Promise<Ref<PodcastProductPage>> Wrapper::podcast(ui::Url url) { return reported(store_->podcast(std::move(url))); }
Promise<Ref<ProductPage>> Wrapper::product(ui::Url url) { return reported(store_->product(std::move(url))); }
Promise<Ref<InAppPurchaseInstallPage>> Wrapper::inAppPurchase(ui::Url url) {
    return reported(store_->inAppPurchase(std::move(url)));
}
Promise<Ref<TopChartsPage>> Wrapper::topCharts(std::optional<ui::Url> category) {
    return reported(store_->topCharts(std::move(category)));
}
Promise<TrendingSearches> Wrapper::trendingSearches() { return reported(store_->trendingSearches()); }
Promise<std::vector<std::string>> Wrapper::searchHints(std::string term) {
    return reported(store_->searchHints(std::move(term)));
}
Promise<SearchResponse> Wrapper::search(SearchQuery query) { return reported(store_->search(std::move(query))); }
Promise<Ref<Page>> Wrapper::searchPodcasts(std::string term) {
    return reported(store_->searchPodcasts(std::move(term)));
}
Promise<Ref<Updates>> Wrapper::updates() { return reported(store_->updates()); }
Promise<Ref<Page>> Wrapper::purchases() { return reported(store_->purchases()); }
Promise<Ref<Account>> Wrapper::account() { return reported(store_->account()); }
Promise<Ref<Account>> Wrapper::signIn(std::string name, std::string password) {
    return reported(store_->signIn(std::move(name), std::move(password)));
}
Promise<Done> Wrapper::signOut() { return reported(store_->signOut()); }
Promise<std::map<TolmId, Ref<Artwork>>> Wrapper::icons(std::vector<TolmId> ids) {
    return reported(store_->icons(std::move(ids)));
}
Promise<Ref<ui::Image>> Wrapper::image(ArtworkLoaderConfig config) {
    return reported(store_->image(std::move(config)));
}

Promise<std::string> Wrapper::send(HttpRequest request) {
    if (headersProvider_) request.headers.merge(headersProvider_->headers());  // does not replace existing headers
    return reported(store_->send(std::move(request)));
}

std::optional<StoreBag> Wrapper::bag() { return store_->bag(); }
bool Wrapper::isStoreReachable() { return store_->isStoreReachable(); }

void Wrapper::networkDidChange(NetworkObserver& observer) {
    // Asks the store instead of the observer, because a host can override what counts as
    // reachable.
    bool isReachable = isStoreReachable();
    // exchange() stores the new value and returns the old one. If the value was true, the first
    // call that finds false posts, and the next call that still finds false returns here.
    if (isReachable == std::exchange(wasReachable_, isReachable)) return;
    ui::NotificationCenter::main().post(StoreReachabilityChangedNotification, this,
                                        {{StoreReachabilityChangedIsReachableKey, isReachable}});
}

}  // namespace velmora
