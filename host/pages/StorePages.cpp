/*
 * Turns a store address into a page. makeStorePage() chooses a builder by the part up to the first
 * slash, and the builder joins a presenter, which gets the store's data provider, with a view
 * controller that gets its own artwork loader. A null result means that the address has no page
 * here.
 */
#include "host/pages/StorePages.h"

#include <algorithm>

#include "host/pages/TodayPage.h"
#include "host/services/Storefront.h"
#include "quellan/product/ProductViewController.h"
#include "quellan/search/SearchResultsViewController.h"
#include "quellan/shell/FlowServices.h"

namespace host {

using namespace velmora;

static Ref<ui::ViewController> todayPage(const std::string& address, const quellan::FlowServices& services) {
    auto presenter = make<TodayPagePresenter>(services.storeDataProvider, nullptr, Catalogue::url(address));
    return make<TodayPage>(presenter, make<ArtworkLoader>(services.artworkLoader));
}

static Ref<ui::ViewController> appPage(const std::string& address, const quellan::FlowServices& services) {
    auto lockup = make<Lockup>();
    // Filled before the presenter receives it; if that fails, there is no page.
    if (!Storefront(Catalogue::shared()).fill(*lockup, address)) return nullptr;
    auto presenter = make<ProductPresenter>(services.storeDataProvider, Catalogue::url(address), lockup);
    return make<quellan::ProductViewController>(presenter, services.appStateController,
                                                make<ArtworkLoader>(services.artworkLoader));
}

static Ref<ui::ViewController> foundPage(std::string term, const quellan::FlowServices& services) {
    // Search terms arrive with plus signs for spaces: "true+crime" is searched and titled as "true
    // crime".
    std::ranges::replace(term, '+', ' ');
    auto presenter = make<SearchResultsPresenter>(services.storeDataProvider, term);
    auto page = make<quellan::SearchResultsViewController>(presenter, services.storeDataProvider,
                                                           make<ArtworkLoader>(services.artworkLoader));
    page->setTitle(term);
    return page;
}

Ref<ui::ViewController> makeStorePage(const std::string& address, const quellan::FlowServices& services) {
    // For "app/notes" the slash is at 3, so `name` is 4 and `kind` is "app/". Without a slash,
    // npos + 1 wraps to 0, `kind` is empty and the result is null.
    size_t name = address.find('/') + 1;
    std::string_view kind = std::string_view(address).substr(0, name);
    if (kind == "today/") return todayPage(address, services);
    if (kind == "app/") return appPage(address, services);
    if (kind == "found/") return foundPage(address.substr(name), services);
    return nullptr;
}

}  // namespace host
