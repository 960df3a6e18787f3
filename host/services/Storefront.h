#pragma once

#include "host/services/Catalogue.h"
#include "kit/models/ArtworkStyle.h"
#include "kit/models/SearchResult.h"
#include "kit/models/TolmId.h"
#include "kit/providers/SearchResponse.h"
#include "platform/graphics/Image.h"

namespace velmora {
struct Action;
struct AppTrailersLockup;
struct Artwork;
struct EpisodeLockup;
struct InAppPurchaseInstallPage;
struct Lockup;
struct Page;
struct PodcastProductPage;
struct ProductPage;
struct ReviewsPage;
struct Shelf;
struct TopChartsPage;
struct Video;
}  // namespace velmora

namespace host {

// Creates the store's models and pages from the catalogue, new ones at each call. Functions return null for addresses
// of other kinds.
class Storefront {
public:
    enum class Pictures { inStore, withImages };  // withImages: artwork has an imageProvider, and needs no loading

    explicit Storefront(ui::Ref<const Catalogue> catalogue, Pictures pictures = Pictures::inStore)
        : catalogue_(std::move(catalogue)), pictures_(pictures) {}

    ui::Ref<velmora::Artwork> artwork(const std::string& picture,
                                      std::optional<velmora::ArtworkStyle> style = {}) const;
    ui::Ref<ui::Image> picture(const std::string& urlTemplate) const;                 // of an Artwork; thread-safe
    ui::Ref<ui::Image> picture(const std::string& urlTemplate, ui::Size size) const;  // cropped to this aspect ratio
    ui::Ref<velmora::Artwork> icon(const velmora::TolmId& id) const;                  // of a podcast or an app
    ui::Ref<velmora::Video> video(const std::string& still) const;
    ui::Ref<velmora::Action> actionTo(const std::string& address) const;

    // Fill a lockup with the item at the address. Return false if this type of lockup cannot show the item.
    bool fill(velmora::Lockup& lockup, const std::string& address) const;
    bool fill(velmora::AppTrailersLockup& lockup, const std::string& address) const;
    bool fill(velmora::EpisodeLockup& lockup, const std::string& address) const;
    bool fill(velmora::InAppPurchaseLockup& lockup, const std::string& address) const;

    std::vector<ui::Ref<velmora::Artwork>> framedPictures(const std::string& address) const;  // of a page
    ui::Ref<velmora::Page> page(const std::string& address) const;  // also for articles, today pages and reviews
    ui::Ref<velmora::Shelf> shelf(const std::string& address) const;
    ui::Ref<velmora::PodcastProductPage> podcastPage(const std::string& address) const;
    ui::Ref<velmora::ProductPage> appPage(const std::string& address) const;
    ui::Ref<velmora::InAppPurchaseInstallPage> installPage(const std::string& address) const;
    ui::Ref<velmora::TopChartsPage> charts(const std::string& address) const;
    ui::Ref<velmora::Page> relatedPage(const std::string& address) const;
    ui::Ref<velmora::Page> purchasesPage(std::vector<velmora::TolmId> apps) const;  // lists the newest purchases first

    ui::Ref<velmora::Page> searchPage(const std::string& term) const;
    std::vector<std::string> searchHints(const std::string& term) const;
    velmora::TrendingSearches trendingSearches() const;
    static ui::Ref<velmora::Action> searchFor(const std::string& term);  // opens the search tab
    static ui::Ref<velmora::Action> sharing(const std::string& title, const std::string& address);
    velmora::SearchResponse search(const velmora::SearchQuery& query) const;

    struct Promotions {  // search results other than apps and purchases
        std::vector<velmora::SearchResult::Ad> advertisements;
        std::vector<ui::Ref<velmora::EditorialSearchResult>> editorials;
    };
    Promotions promotions() const;

private:
    void fill(velmora::Lockup& lockup, const Podcast& podcast) const;
    void fill(velmora::Lockup& lockup, const App& app) const;

    std::vector<ui::Ref<velmora::Shelf>> ownShelves(const Product& product) const;
    std::vector<ui::Ref<velmora::Shelf>> opinionsOf(const Product& product) const;
    ui::Ref<velmora::Action> actionToMaker(const App& app) const;
    ui::Ref<velmora::Page> reviewsPage(const std::string& address) const;
    ui::Ref<velmora::ReviewsPage> reviewsPage(const Product& product, size_t first = 0) const;
    ui::Ref<velmora::Shelf> firstReviews(const Product& product) const;
    ui::Ref<velmora::PodcastProductPage> podcastHeader(const std::string& address) const;  // the page without shelves

    ui::Ref<const Catalogue> catalogue_;
    Pictures pictures_;
};

}  // namespace host
