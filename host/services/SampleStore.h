#pragma once

#include "host/services/SampleLibrary.h"
#include "host/services/Storefront.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/controllers/ViewController.h"

namespace host {

// The store of the sample app. Provides the content of the catalogue.
class SampleStore : public ui::Object, public virtual velmora::StoreDataProviderProtocol {
public:
    template <class T>
    using Promise = velmora::Promise<T>;

    // Creates the page for an address that has no FlowPage. Returns null for unknown addresses.
    using PageMaker = std::function<ui::Ref<ui::ViewController>(const std::string& address)>;

    // library: also resolves the addresses of the library's pages. May be null.
    explicit SampleStore(
        ui::Ref<const Connection> connection, ui::Ref<const Catalogue> catalogue = Catalogue::shared(),
        ui::Ref<const SampleLibrary> library = nullptr,
        PageMaker makePage = [](const std::string&) { return nullptr; });

    Promise<ui::Ref<velmora::Action>> resolve(ui::Url url, bool isIncomingUrl) override;
    Promise<ui::Ref<velmora::Page>> page(ui::Url url) override;
    Promise<ui::Ref<velmora::Page>> relatedPage(velmora::TolmId podcast) override;
    Promise<ui::Ref<velmora::Page>> listenNowPage() override;
    Promise<ui::Ref<velmora::Shelf>> shelf(ui::Url url) override;
    Promise<ui::Ref<velmora::PodcastProductPage>> podcast(ui::Url url) override;
    Promise<ui::Ref<velmora::ProductPage>> product(ui::Url url) override;
    Promise<ui::Ref<velmora::InAppPurchaseInstallPage>> inAppPurchase(ui::Url url) override;
    Promise<ui::Ref<velmora::TopChartsPage>> topCharts(std::optional<ui::Url> category) override;

    Promise<velmora::TrendingSearches> trendingSearches() override;
    Promise<std::vector<std::string>> searchHints(std::string term) override;
    Promise<velmora::SearchResponse> search(velmora::SearchQuery query) override;
    Promise<ui::Ref<velmora::Page>> searchPodcasts(std::string term) override;
    Promise<ui::Ref<velmora::Page>> purchases() override;
    Promise<ui::Ref<velmora::Updates>> updates() override;  // for the installed apps

    Promise<ui::Ref<velmora::Account>> account() override;
    // Accepts any name, and any password except "wrong".
    Promise<ui::Ref<velmora::Account>> signIn(std::string name, std::string password) override;
    Promise<velmora::Done> signOut() override;

    Promise<std::map<velmora::TolmId, ui::Ref<velmora::Artwork>>> icons(std::vector<velmora::TolmId> ids) override;
    Promise<ui::Ref<ui::Image>> image(velmora::ArtworkLoaderConfig config) override;
    Promise<std::string> send(velmora::HttpRequest request) override;
    std::optional<velmora::StoreBag> bag() override;

private:
    // Calls a function of Storefront through the connection.
    template <class Function, class... Arguments>
    auto ask(Function function, Arguments... arguments) const {
        return connection_->ask(std::bind_front(function, storefront_, std::move(arguments)...));
    }

    const ui::Ref<const Connection> connection_;
    const ui::Ref<const Catalogue> catalogue_;
    const ui::Ref<const SampleLibrary> library_;
    const PageMaker makePage_;
    const Storefront storefront_{catalogue_};
};

}  // namespace host
