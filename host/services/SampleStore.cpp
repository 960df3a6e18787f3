/*
 * Answers requests for pages, searches, pictures and ratings from the catalogue. Most methods turn
 * a URL into a catalogue address and let ask() call a function of Storefront through the
 * connection. The callbacks capture copies of the members instead of the store, so a pending
 * request does not need the store to stay alive. resolve() also consults the host's pages and the
 * library, image() moves on to a worker queue, and send() changes the user's reviews.
 */
#include "host/services/SampleStore.h"

#include "kit/actions/FlowAction.h"
#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/models/Artwork.h"
#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/Page.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/ProductPage.h"
#include "kit/models/Shelf.h"
#include "kit/models/TopChartsPage.h"
#include "platform/services/OwnReviews.h"

namespace host {

using namespace velmora;

// Returns an action that contains the page, since the framework cannot create the host's own pages.
static Ref<Action> actionWithPage(const Ref<ui::ViewController>& page) {
    // Passes null on, so that resolve() can tell that the host has no such page and go on to the
    // library.
    if (!page) return nullptr;
    auto action = make<FlowAction>(FlowPage::viewController);
    action->presentationContext = FlowPresentationContext::push;
    action->setPageData(page);
    return action;
}

// storefront_ is not listed because the header initialises it from catalogue_, which therefore has
// to remain declared before it.
SampleStore::SampleStore(Ref<const Connection> connection, Ref<const Catalogue> catalogue,
                         Ref<const SampleLibrary> library, PageMaker makePage)
    : connection_(std::move(connection)),
      catalogue_(std::move(catalogue)),
      library_(std::move(library)),
      makePage_(std::move(makePage)) {}

Promise<Ref<Action>> SampleStore::resolve(ui::Url url, bool isIncomingUrl) {
    return connection_->ask([storefront = storefront_, library = library_, makePage = makePage_,
                             address = Catalogue::address(url), isIncomingUrl] {
        auto action = storefront.actionTo(address);
        // An unknown flow page is replaced even if makePage() returns null. The action is then
        // null as well, which gives the library its turn below.
        if (auto flow = ui::as<FlowAction>(action); flow && flow->page == FlowPage::unknown)
            action = actionWithPage(makePage(address));
        if (!action && library) action = library->actionTo(address);
        // Casts again, because the action may have been replaced since the first cast.
        if (auto flow = ui::as<FlowAction>(action); flow && isIncomingUrl) flow->origin = FlowOrigin::incomingUrl;
        return action;
    });
}

Promise<Ref<Page>> SampleStore::page(ui::Url url) { return ask(&Storefront::page, Catalogue::address(url)); }
// An ID with the text 42 becomes the address "podcast/42".
Promise<Ref<Page>> SampleStore::relatedPage(TolmId podcast) {
    return ask(&Storefront::relatedPage, "podcast/" + podcast.text());
}
Promise<Ref<Page>> SampleStore::listenNowPage() { return ask(&Storefront::page, "page/listen-now"); }
Promise<Ref<Shelf>> SampleStore::shelf(ui::Url url) { return ask(&Storefront::shelf, Catalogue::address(url)); }
Promise<Ref<PodcastProductPage>> SampleStore::podcast(ui::Url url) {
    return ask(&Storefront::podcastPage, Catalogue::address(url));
}
Promise<Ref<ProductPage>> SampleStore::product(ui::Url url) {
    return ask(&Storefront::appPage, Catalogue::address(url));
}
Promise<Ref<InAppPurchaseInstallPage>> SampleStore::inAppPurchase(ui::Url url) {
    return ask(&Storefront::installPage, Catalogue::address(url));
}
Promise<Ref<TopChartsPage>> SampleStore::topCharts(std::optional<ui::Url> category) {
    return ask(&Storefront::charts, category ? Catalogue::address(*category) : "charts");
}

Promise<TrendingSearches> SampleStore::trendingSearches() { return ask(&Storefront::trendingSearches); }
Promise<std::vector<std::string>> SampleStore::searchHints(std::string term) {
    return ask(&Storefront::searchHints, std::move(term));
}
Promise<SearchResponse> SampleStore::search(SearchQuery query) { return ask(&Storefront::search, std::move(query)); }
Promise<Ref<Page>> SampleStore::searchPodcasts(std::string term) {
    return ask(&Storefront::searchPage, std::move(term));
}

Promise<std::map<TolmId, Ref<Artwork>>> SampleStore::icons(std::vector<TolmId> ids) {
    return connection_->ask([storefront = storefront_, ids = std::move(ids)] {
        std::map<TolmId, Ref<Artwork>> icons;
        // IDs without an icon are left out, so the map can be smaller than the list. Duplicate IDs
        // share one entry.
        for (const TolmId& id : ids)
            if (auto icon = storefront.icon(id)) icons.emplace(id, icon);
        return icons;
    });
}

Promise<Ref<ui::Image>> SampleStore::image(ArtworkLoaderConfig config) {
    Promise<Ref<ui::Image>> promise;
    connection_->pass(promise, [promise, storefront = storefront_, name = config.urlTemplate] {
        // The connection's callback returns as soon as the work is queued. A missing picture is
        // therefore reported with reject(), not by throwing a Refusal as in send().
        ui::WorkerQueue::global()->async([=] {
            auto image = storefront.picture(name);
            image ? promise.resolve(image) : promise.reject(make<LoadError>(LoadError::Kind::notFound, name));
        });
    });
    return promise;
}

// Copies the stars that the user gave on a product's page to the user's review.
static void rate(const std::string& product, const HttpRequest& request) {
    // A body that cannot be parsed, or that has no text for the stars, ends up as "" and is turned
    // away by the length check.
    auto given = ui::Value::parse(request.body).value_or(ui::Value())["stars"].text().value_or("");
    // The length has to be checked too, since strings are compared alphabetically: "10" lies
    // between "1" and "5". What passes is one digit, so '4' - '0' gives 4 stars below.
    if (given.size() != 1 || given < "1" || given > "5") return;
    ui::Url url = Catalogue::url("write-review/" + product);
    // Starts from the existing review, so that its title and text survive when only the stars
    // change.
    auto review = ui::OwnReviews::shared().review(url).value_or(ui::Review());
    review.stars = given[0] - '0';
    ui::OwnReviews::shared().setReview(url, review);
}

// Accepts all requests about products of the catalogue. Saves stars before the response, since the user may send a
// review with other stars in the meantime. Does not save them if the request is going to fail.
Promise<std::string> SampleStore::send(HttpRequest request) {
    Promise<std::string> promise;
    ui::MainQueue::post([=, connection = connection_, catalogue = catalogue_] {
        std::string address = Catalogue::address(request.url);
        const Product* product = catalogue->product(address);
        // Other requests about a known product are accepted as well, but change no review. Saving
        // comes before pass(), within the same step of the main queue.
        if (product && !connection->failure && address.starts_with("rate/")) rate(product->name, request);
        // The callback gets only the result of the lookup, so it does not depend on the product
        // pointer, which belongs to the catalogue.
        connection->pass(promise, [promise, isKnown = product != nullptr] {
            if (!isKnown) throw Refusal{LoadError::Kind::notFound};
            promise.resolve("{}");
        });
    });
    return promise;
}

}  // namespace host
