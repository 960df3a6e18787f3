/*
 * Turns each asynchronous call of the store interface into a line of text, such as "searchHints
 * news", and passes it to ask() of ManualRequests along with the type of the expected result. The
 * promise from ask() goes straight back to the caller, so changing a text here changes what tests
 * have to match. The bag and the metrics recorder need no request: they come at once from public
 * fields.
 */
#pragma once

#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/metrics/MetricsRecorder.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/base/Text.h"
#include "tests/support/ManualRequests.h"

namespace velmora {

// A store whose requests the test answers. resolve() is in the .cpp file, so that virtual functions compile only there.
class ManualStore : public ui::Object, public virtual StoreDataProviderProtocol, public ManualRequests {
public:
    const Ref<InMemoryMetricsRecorder> recorder = make<InMemoryMetricsRecorder>();
    StoreBag contentOfBag;

    // The text starts with "resolve incoming " or "resolve ", so a test sees the flag as well as
    // the URL.
    Promise<Ref<Action>> resolve(ui::Url url, bool isIncomingUrl) override;
    Promise<Ref<Page>> page(ui::Url url) override { return ask<Ref<Page>>("page " + url.text()); }
    Promise<Ref<Page>> relatedPage(TolmId podcast) override { return ask<Ref<Page>>("relatedPage " + podcast.text()); }
    Promise<Ref<Page>> listenNowPage() override { return ask<Ref<Page>>("listenNowPage"); }
    Promise<Ref<Shelf>> shelf(ui::Url url) override { return ask<Ref<Shelf>>("shelf " + url.text()); }
    Promise<Ref<PodcastProductPage>> podcast(ui::Url url) override {
        return ask<Ref<PodcastProductPage>>("podcast " + url.text());
    }
    Promise<Ref<ProductPage>> product(ui::Url url) override { return ask<Ref<ProductPage>>("product " + url.text()); }
    Promise<Ref<InAppPurchaseInstallPage>> inAppPurchase(ui::Url url) override {
        return ask<Ref<InAppPurchaseInstallPage>>("inAppPurchase " + url.text());
    }
    Promise<Ref<TopChartsPage>> topCharts(std::optional<ui::Url> category) override {
        // Without a category the text is just "topCharts", with no space at the end.
        return ask<Ref<TopChartsPage>>(category ? "topCharts " + category->text() : "topCharts");
    }

    Promise<TrendingSearches> trendingSearches() override { return ask<TrendingSearches>("trendingSearches"); }
    Promise<std::vector<std::string>> searchHints(std::string term) override {
        return ask<std::vector<std::string>>("searchHints " + term);
    }
    Promise<SearchResponse> search(SearchQuery query) override {
        // A query for "news" with the facet value kind=audio and the next page "p2" becomes
        // "search news kind=audio from p2".
        std::string request = "search " + query.term;
        for (const auto& [type, value] : query.facetValues) request += " " + type + "=" + value;
        return ask<SearchResponse>(query.nextPage ? request + " from " + *query.nextPage : request);
    }
    Promise<Ref<Page>> searchPodcasts(std::string term) override { return ask<Ref<Page>>("searchPodcasts " + term); }

    Promise<Ref<Updates>> updates() override { return ask<Ref<Updates>>("updates"); }
    Promise<Ref<Page>> purchases() override { return ask<Ref<Page>>("purchases"); }
    Promise<Ref<Account>> account() override { return ask<Ref<Account>>("account"); }
    Promise<Ref<Account>> signIn(std::string name, std::string password) override {
        return ask<Ref<Account>>("signIn " + name + " " + password);
    }
    Promise<Done> signOut() override { return ask<Done>("signOut"); }

    Promise<std::map<TolmId, Ref<Artwork>>> icons(std::vector<TolmId> ids) override {
        std::string request = "icons";
        // The ids keep the order and the duplicates of the vector, so the same ids in another
        // order make a different text. An empty vector gives "icons".
        for (const TolmId& id : ids) request += " " + id.text();
        return ask<std::map<TolmId, Ref<Artwork>>>(request);
    }
    Promise<Ref<ui::Image>> image(ArtworkLoaderConfig config) override {
        auto [width, height] = config.size;
        // The size is written without decimals, as in "image logo 62x62".
        return ask<Ref<ui::Image>>("image " + config.urlTemplate + " " + ui::fixedText(width, 0) + "x" +
                                   ui::fixedText(height, 0));
    }
    Promise<std::string> send(HttpRequest request) override {
        // The closure uses `request` by reference, so it has to finish before send() returns.
        return ui::MainQueue::call([&] {
            // Headers are appended to the method: GET with a header A of value 1 gives "send GET
            // A=1 " and then the URL.
            for (const auto& [name, value] : request.headers) request.method += " " + name + "=" + value;
            return ask<std::string>("send " + request.method + " " + request.url.text());
        });
    }

    // The result is never an empty optional: until a test fills the field, it holds a default
    // StoreBag.
    std::optional<StoreBag> bag() override { return contentOfBag; }
    Ref<MetricsRecorder> metricsRecorder() override { return recorder; }
};

// Makes the store the currentStore(), as AppBootstrap does, until the returned wrapper is released.
Ref<StoreDataProviderProtocol> makeCurrent(const Ref<ManualStore>& store);

}  // namespace velmora
