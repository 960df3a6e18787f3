/*
 * Tests the catalogue of the sample store in two ways. A visitor walks through the store as a user
 * could, starting from a few pages and following links, shelves and artwork, and records which
 * requests fail and which shelf types appear. A second check compares the raw JSON files with the
 * pages that they link to. The last test loads a small, deliberately faulty catalogue from a
 * temporary folder and expects exact log messages, with the valid remainder still usable.
 */
#include "host/services/Catalogue.h"

#include <filesystem>
#include <fstream>
#include <numeric>

#include "host/services/SampleStore.h"
#include "kit/actions/AppActions.h"
#include "kit/actions/FlowAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/models/Artwork.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/Page.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/ProductMedia.h"
#include "kit/models/ProductPage.h"
#include "kit/models/Ratings.h"
#include "kit/models/Screenshots.h"
#include "kit/models/Shelf.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardMedia.h"
#include "kit/models/TopChartsPage.h"
#include "kit/models/Video.h"
#include "kit/providers/CheckedPage.h"
#include "tests/support/ClockedTest.h"

namespace host {
namespace {

using namespace velmora;
using Notes = std::vector<std::string>;

// Opens all pages and images that can be reached in the store.
class Visitor {
public:
    // Holds the addresses of rejected requests. Together with the types below it is the result of
    // the walk, and both are complete only after visitAll() has returned.
    std::set<std::string> unanswered;
    ShelfContentTypeSet types;

    void visitAll() {
        for (const char* start : {"x-vl3-internal:/builtIn/catalog", "x-vl3-internal:/test"})
            open(FlowPage::page, *ui::Url::parse(start));
        open(FlowPage::today, *ui::Url::parse("x-vl3-internal:/today/test"));
        open(FlowPage::page, Catalogue::url("page/purchases"));
        open(FlowPage::topCharts, Catalogue::url("charts"));
        ask(store_->listenNowPage(), "listen now", [this](const Ref<Page>& page) { see(page); });
        ask(store_->trendingSearches(), "trending searches", [this](const TrendingSearches& trending) {
            for (const auto& term : trending.terms) search(term);
        });
        for (const auto& story : Storefront(Catalogue::shared()).promotions().editorials) {
            EXPECT_TRUE(story->clickAction) << *story->title;
            see(story);
        }
        // Answers can lead to further requests, so the main queue is run here before the caller
        // looks at the results. The callbacks refer to this visitor, which must therefore outlive
        // them.
        ui::MainQueue::runFor(0);
    }

private:
    template <class T>
    void ask(const Promise<T>& promise, const std::string& address,
             std::type_identity_t<std::function<void(const T&)>> see) {
        // The address is captured by value because the answer may arrive after the caller's string
        // is gone.
        promise.then(std::move(see), [this, address](const auto&) { unanswered.insert(address); });
    }

    void search(const std::string& term) {
        ask(store_->searchPodcasts(term), term, [this, term](const Ref<Page>& page) {
            EXPECT_FALSE(page->shelves.empty()) << "Nothing is found for " << term;
            see(page);
        });
    }

    void open(FlowPage kind, const ui::Url& url) {
        // The address is noted before anything is requested, so pages that link to each other
        // don't keep the walk going forever.
        if (kind == FlowPage::video || !visited_.insert(url.text()).second) return;  // videos have no page in the store
        std::string address = Catalogue::address(url);
        if (address.starts_with("found/")) return;  // search results have no page, either
        if (kind == FlowPage::product) {
            ask(store_->podcast(url), address, [this](const auto& page) {
                see(page);
                // checked() returns the shelves that pass its checks, so an equal result means
                // that nothing had to be left out.
                EXPECT_EQ(checked(page->shelves), page->shelves) << *page->title;
                see(page->shelves);
            });
        } else if (kind == FlowPage::unknown && address.starts_with("app/")) {
            // Links to apps carry no page kind of their own here and are recognized by their
            // address.
            ask(store_->product(url), address, [this](const auto& page) {
                see(page->lockup);
                if (page->uberArtwork) see(*page->uberArtwork);
                for (const auto& media : page->media)
                    for (const auto& item : media->items) see(*item.artwork());
                EXPECT_EQ(checked(page->shelves), page->shelves) << *page->lockup->title;
                see(page->shelves);
            });
        } else if (kind == FlowPage::topCharts) {
            ask(store_->topCharts(url), address, [this](const auto& charts) {
                for (const auto& category : charts->categories) {
                    see(category.artwork);
                    // The charts of a category can list the same categories again. The test at the
                    // top of open() ends that circle.
                    open(FlowPage::topCharts, category.url);
                }
                for (const auto& segment : charts->segments) see(segment.page);
            });
        } else if (kind == FlowPage::inAppPurchaseInstall) {
            ask(store_->inAppPurchase(url), address, [this](const auto& page) { see(page->lockup); });
        } else if (kind == FlowPage::writeReview) {
            // There is nothing to look through on this page. The request just has to succeed, so
            // no function is passed for the answer.
            ask(store_->resolve(url, false), address, nullptr);
        } else {
            ask(store_->page(url), address, [this](const auto& page) { see(page); });
        }
    }

    void see(const Ref<Page>& page) {
        // As with the shelves, the page must come out of the check unchanged.
        EXPECT_EQ(checkedTodayPage(page), page);
        if (auto article = ui::as<ArticlePage>(page)) see(article->card);
        if (page->nextPageUrl) open(FlowPage::page, *page->nextPageUrl);
        see(page->uberArtwork);
        see(page->shelves);
    }

    void see(const std::vector<Ref<Shelf>>& shelves) {
        for (const auto& shelf : shelves) {
            // The type is noted even if the shelf is empty or still has to be loaded from its URL.
            types.insert(shelf->contentType);
            see(shelf->seeAllAction);
            for (const auto& item : shelf->items) see(item);
            // A shelf without a URL is complete. Otherwise its content is requested and passed
            // through this same method as a list of one.
            if (!shelf->url) continue;
            ask(store_->shelf(*shelf->url), Catalogue::address(*shelf->url),
                [this](const auto& shelf) { see(std::vector{shelf}); });
        }
    }

    void see(const Ref<ModelProtocol>& model) {
        // The checks in this method are independent and not alternatives, because one model can
        // have an action, artwork and a video at once. Each part found is handed to the fitting
        // overload of see().
        auto action = ui::as<FlowAction>(actionOf(model));
        if (action && action->pageUrl) open(action->page, *action->pageUrl);
        if (auto purchase = ui::as<InAppPurchaseAction>(actionOf(model))) see(purchase->installRequiredAction);
        if (auto artwork = artworkOf(model)) see(*artwork);
        if (auto screenshots = ui::as<Screenshots>(model))
            for (const auto& artwork : screenshots->artwork) see(*artwork);
        if (auto ratings = ui::as<Ratings>(model)) {
            const std::vector<int>& counts = ratings->ratingCounts.value();
            // The total is stored apart from the counts, so the two could drift apart: counts of
            // 1, 0, 0, 0, 0 require a total of 1.
            EXPECT_EQ(ratings->totalCount, std::accumulate(counts.begin(), counts.end(), 0));
        }
        if (auto lockup = ui::as<Lockup>(model)) {
            if (lockup->video) see(*lockup->video->preview);
            for (const auto& screenshots : lockup->screenshots) see(screenshots);
        }
        if (auto card = ui::as<TodayCard>(model)) {
            auto media = ui::as<TodayCardMediaWithArtwork>(card->media);
            if (media && media->artwork) see(*media->artwork);
        }
    }

    void see(const Artwork& artwork) {
        // Artwork shares the set with the pages, so an image used in many places is loaded once.
        if (!visited_.insert(artwork.urlTemplate).second) return;
        // The requested height keeps the proportions: artwork of 400 × 300 is asked for at 20 ×
        // 15. The image that arrives must nevertheless have the declared size of 400 × 300. That
        // size is captured by value, as the artwork may be gone by then.
        auto config = artwork.config({20, 20 * artwork.height / artwork.width}, artwork.contentMode());
        ask(store_->image(config), Catalogue::address(*ui::Url::parse(artwork.urlTemplate)),
            [size = ui::Size(artwork.width, artwork.height)](const auto& image) { EXPECT_EQ(image->size(), size); });
    }

    const Ref<SampleStore> store_ = make<SampleStore>(make<Connection>());
    // Contains the texts of opened page URLs and the URL templates of loaded artwork.
    std::set<std::string> visited_;
};

using Names = std::set<std::string>;

// Adds the addresses of podcasts, apps and articles that a value of the catalogue refers to, also by their images.
void addProducts(const ui::Value& value, Names& names) {
    for (const ui::Value& element : value.list()) addProducts(element, names);
    for (const auto& [key, field] : value.map()) addProducts(field, names);
    std::string text = value.text().value_or("");
    // Image addresses are turned into those of their products, so "covers/pot" and "podcast/pot"
    // both add "podcast/pot". The slash belongs to the prefix, which keeps "app/" from matching
    // "apps/".
    for (auto [start, kind] : {std::pair{"podcast/", "podcast/"},
                               {"covers/", "podcast/"},
                               {"app/", "app/"},
                               {"apps/", "app/"},
                               {"article/", "article/"}})
        if (text.starts_with(start)) names.insert(kind + text.substr(text.find('/') + 1));
}

Names productsIn(const ui::Value& value) {
    Names names;
    addProducts(value, names);
    return names;
}

// Expects that each card and each "See All" opens a page with the products that it shows.
void checkLinks(const Catalogue& catalogue, const ui::Value& value) {
    // Nested values are checked on their own, so a link inside a shelf is compared with just the
    // products around it and not with those of the whole page.
    for (const ui::Value& element : value.list()) checkLinks(catalogue, element);
    for (const auto& [key, field] : value.map()) checkLinks(catalogue, field);
    for (const char* link : {"opens", "seeAll"}) {
        std::string address = value[link].text().value_or("charts");
        if (address == "charts") continue;  // no link, or the charts, which contain all podcasts
        const Entry* page = catalogue.written(address);
        // A page without a written entry has no content to search, so it counts as showing just
        // the product it is named after.
        Names found = page ? productsIn(page->value) : Names{address};
        // The podcasts of a category are not necessarily named in its page, so they are added from
        // the catalogue.
        if (auto category = catalogue.find<Category>(address))
            for (const Podcast& podcast : category->podcasts) found.insert(podcast.address());
        for (const std::string& product : productsIn(value))
            EXPECT_TRUE(found.contains(product) || product == address) << address << " lacks " << product;
    }
}

class CatalogueTest : public ui::ClockedTest {
protected:
    // Also runs for tests that wrote nothing, as remove_all() accepts a folder that doesn't exist.
    ~CatalogueTest() override { std::filesystem::remove_all(folder); }

    void write(const std::string& file, const std::string& text) const {
        std::filesystem::create_directories((folder / file).parent_path());
        std::ofstream(folder / file) << text;
    }

    // The process ID keeps test runs that happen at the same time out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("catalogue-" + std::to_string(getpid()));
};

TEST_F(CatalogueTest, AllFilesAreValidAndAllLinksWork) {
    // The capture has to begin before the catalogue is loaded, since problems are logged during
    // loading as well as during the visit.
    ui::OutputCapture output;
    auto catalogue = make<Catalogue>(ui::Bundle::sharedFolder() / "host/catalogue");
    EXPECT_GE(catalogue->categories().size(), 10u);
    Visitor visitor;
    visitor.visitAll();
    EXPECT_EQ(output.logged(), Notes());

    // These addresses fail on purpose.
    EXPECT_EQ(visitor.unanswered,
              (std::set<std::string>{"artwork/covers/the-quiet-carriage", "artwork/covers/very-full-account",
                                     "page/broken", "shelf/broken"}));

    // The remaining types are rows of the library.
    using enum ShelfContentType;
    ShelfContentTypeSet unseen;
    // Starts with the full range of the enumeration and removes what the visitor saw. This needs
    // values without gaps up to lastShelfContentType. As the remainder must match exactly, a new
    // type fails the test until the catalogue shows an example of it.
    for (int type = 0; type <= int(lastShelfContentType); ++type) unseen.insert(ShelfContentType(type));
    for (ShelfContentType type : visitor.types) unseen.erase(type);
    EXPECT_EQ(unseen,
              (ShelfContentTypeSet{swipeableEpisodeWithArtwork, swipeableEpisode, editableLockup, editableAction}));
}

TEST_F(CatalogueTest, PagesContainTheProductsThatTheirLinksShow) {
    // The files are read as plain values, so links are checked as written, while their targets are
    // looked up in the loaded catalogue.
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(ui::Bundle::sharedFolder() / "host/catalogue"))
        if (file.path().extension() == ".json") checkLinks(*Catalogue::shared(), *ui::Value::readFile(file.path()));
}

TEST_F(CatalogueTest, InvalidEntriesAreLoggedAndLeftOut) {
    // The faults sit at different depths: "ten" costs one episode, and the misspelled "titel"
    // costs the whole podcast "cup". The page below then refers to a podcast that has been left
    // out, which is a fault of its own.
    write("podcasts/tea.json", R"({"title": "Tea", "podcasts": [
        {"name": "pot", "title": "Pot", "maker": "Leaf", "summary": "Hot.", "ratings": [1, 0, 0, 0, 0], "listeners": 3,
         "episodes": [{"title": "Two", "summary": "…", "daysAgo": 1, "minutes": "ten"},
                      {"title": "One", "summary": "…", "daysAgo": 8, "minutes": 10}]},
        {"name": "cup", "titel": "Cup", "maker": "Leaf", "summary": "Empty.", "ratings": [], "listeners": 3,
         "episodes": []}]})");
    write("apps.json", "{ no JSON");
    // This drawing is present but lacks the size and color it must begin with. It is therefore
    // left out, and later reported as missing when the podcast needs its cover.
    write("images/covers/pot.svg", "<svg/>");
    write("pages/shop.json", R"({"shelves": [
        {"contentType": "smallLockup", "items": ["podcast/pot", "podcast/cup"]},
        {"contentType": "paragraph", "items": [{"text": "Tea.", "opens": "page/nowhere"}, {"text": "More tea."}]},
        {"contentType": "teapot", "items": []}]})");

    ui::OutputCapture output;
    auto catalogue = make<Catalogue>(folder);
    auto page = Storefront(catalogue).page("page/shop");
    // Both the wording and the order of the messages are compared. Positions in them count from 1,
    // so "podcasts 2" is the second entry, "cup".
    EXPECT_EQ(
        output.logged(),
        (Notes{"Error: Left out of the catalogue: apps.json is not valid JSON",
               "Error: Left out of the catalogue: images/covers/pot.svg does not begin with its size and color",
               "Error: Left out of the catalogue: podcasts/tea.json, podcasts 1, episodes 1, minutes: is not a number",
               "Error: Left out of the catalogue: podcasts/tea.json, podcasts 2: lacks title",
               "Error: Left out of the catalogue: images/covers/pot.svg is missing",
               "Error: Left out of the catalogue: pages/shop.json, shelves 1, items 2: is not the address of such "
               "an item",
               "Error: Left out of the catalogue: pages/shop.json, shelves 2, items 1, opens: is an unknown address",
               "Error: Left out of the catalogue: pages/shop.json, shelves 3, contentType: is not a content type"}));
    // Leaving out the episode "Two" doesn't affect its neighbour, which can be found under number
    // 1.
    ASSERT_TRUE(catalogue->find<Episode>("episode/pot/1"));
    EXPECT_EQ(catalogue->find<Episode>("episode/pot/1")->title, "One");
    // Of three shelves, the one with the unknown type is gone. The other two remain with one of
    // their two items each, so a faulty item doesn't take its shelf with it.
    ASSERT_EQ(page->shelves.size(), 2u);
    EXPECT_EQ(page->shelves[0]->items.size(), 1u);
    EXPECT_EQ(page->shelves[1]->items.size(), 1u);
}

}  // namespace
}  // namespace host
