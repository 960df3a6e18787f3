/*
 * Builds whole pages from the catalogue's products: podcast and app pages, related podcasts,
 * purchases, charts and search results. The builders collect items as pointers into the catalogue,
 * and lockups() turns them into shelves through Storefront::fill(). Outside the charts, shelves
 * are put together in display order without a look at their content, and removeEmpty() then drops
 * those that have nothing to show. Podcasts start out sorted by listeners and later sorts are
 * stable, so ties among them keep that order. A product address of the wrong kind gives null
 * rather than an empty page.
 */
#include <algorithm>

#include "host/services/Storefront.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/actions/HttpTemplateAction.h"
#include "kit/models/Artwork.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/ProductMedia.h"
#include "kit/models/ProductPage.h"
#include "kit/models/Ratings.h"
#include "kit/models/Review.h"
#include "kit/models/Screenshots.h"
#include "kit/models/Shelf.h"
#include "kit/models/TopChartsPage.h"
#include "platform/base/Text.h"

// Pages that are generated from the products.

namespace host {

using namespace velmora;
using enum ShelfContentType;

namespace {

// Wraps a single model in a shelf of its own, for content that is not a list, such as a summary or
// the row of stars.
Ref<Shelf> shelfOf(ShelfContentType type, std::optional<std::string> title, Ref<ModelProtocol> item) {
    auto shelf = make<Shelf>(type);
    shelf->title = std::move(title);
    shelf->items = {std::move(item)};
    return shelf;
}

// A row with stars. A tap on them sends their number.
Ref<TapToRate> rateOf(const Product& product) {
    auto rate = make<HttpTemplateAction>();
    rate->request = {.method = "POST", .url = Catalogue::url("rate/" + product.name)};
    rate->parameters = {{.name = "stars", .place = HttpTemplateParameter::Place::jsonBody, .isRequired = true}};
    auto tapToRate = make<TapToRate>();
    tapToRate->title = "Tap to Rate:";
    tapToRate->rateAction = rate;
    return tapToRate;
}

// Shared by podcast and app pages, so that both show the summary collapsed at first.
Ref<Paragraph> summaryOf(const Product& product) {
    auto summary = make<Paragraph>();
    summary->text = {product.summary};
    summary->isCollapsed = true;
    return summary;
}

// The divisors are floating-point numbers on purpose: 241 / 255 in whole numbers would be 0, while
// 241 / 255.0 is about 0.945.
constexpr ui::Color groundBelowApps{241 / 255.0, 241 / 255.0, 248 / 255.0};

Ref<Badge> badgeOf(const AppBadge& written, const App& app) {
    auto badge = make<Badge>();
    badge->kind = written.kind;
    badge->caption = ui::fill(written.caption, ui::numberText(app.ratingCount()));
    badge->compactCaption = written.compactCaption;
    // The one written value goes into both fields, so the badge's kind need not be checked here.
    badge->contentRating = badge->chartPosition = written.value;
    badge->rating = app.averageRating();
    badge->ratingFormatted = ui::fixedText(app.averageRating(), 1);
    return badge;
}

Ref<Action> supportFor(const Product& product) {
    auto support = make<ExternalUrlAction>();
    support->title = "Get Support";
    support->url = *ui::Url::parse("https://support.example/" + product.name);
    return support;
}

// The podcasts with the most listeners come first. only: null for all categories.
std::vector<const Podcast*> podcastsByListeners(const std::vector<Category>& categories, const Category* only) {
    std::vector<const Podcast*> podcasts;
    for (const Category& category : categories) {
        // Categories are compared by address, so a category passed as only must be an element of
        // this same list, not a copy.
        if (only && only != &category) continue;
        for (const Podcast& podcast : category.podcasts) podcasts.push_back(&podcast);
    }
    // Podcasts with equally many listeners stay in the order of the catalogue.
    std::ranges::stable_sort(podcasts, std::greater(), &Podcast::listeners);
    return podcasts;
}

// Kind decides which fill() is called and therefore which addresses are accepted. Things that
// fill() refuses are left out, so the shelf can be shorter than the list, or empty.
template <class Kind = Lockup>
Ref<Shelf> lockups(const Storefront& store, ShelfContentType type, std::optional<std::string> title,
                   const auto& things) {
    auto shelf = make<Shelf>(type);
    shelf->title = std::move(title);
    for (const auto* thing : things) {
        auto lockup = make<Kind>();
        if (store.fill(*lockup, thing->address())) shelf->items.push_back(lockup);
    }
    return shelf;
}

// The pointers lead to the elements of the given vector, so it has to outlive them and must not
// grow meanwhile.
template <class Thing>
std::vector<const Thing*> pointers(const std::vector<Thing>& things) {
    std::vector<const Thing*> pointers;
    for (const Thing& thing : things) pointers.push_back(&thing);
    return pointers;
}

// Numbers the items from 1 by writing into the lockups themselves. Each segment therefore needs
// lockups of its own; if two shared them, the later one would overwrite the ordinals of the
// earlier.
TopChartsPage::Segment segment(std::string title, const Ref<Shelf>& shelf) {
    int ordinal = 0;
    for (const auto& item : shelf->items) ui::as<Lockup>(item)->ordinal = std::to_string(++ordinal);
    auto page = make<Page>();
    page->shelves = {shelf};
    return {title, "Top " + title, page};
}

void append(std::vector<Ref<Shelf>>& shelves, const std::vector<Ref<Shelf>>& more) {
    shelves.insert(shelves.end(), more.begin(), more.end());
}

// A shelf without items stays if it has a url, since its items can still come from there. Null
// entries are removed as well.
void removeEmpty(std::vector<Ref<Shelf>>& shelves) {
    std::erase_if(shelves, [](const Ref<Shelf>& shelf) { return !shelf || (shelf->items.empty() && !shelf->url); });
}

}  // namespace

// Returns four shelves for any product. The one from firstReviews() is empty if there are no
// reviews, so callers have to run removeEmpty() afterwards.
std::vector<Ref<Shelf>> Storefront::opinionsOf(const Product& product) const {
    auto ratings = make<Ratings>();
    ratings->average = float(product.averageRating());
    ratings->ratingCounts = product.ratings;
    ratings->totalCount = product.ratingCount();
    auto summary = shelfOf(ShelfContentType::ratings, "Ratings & Reviews", ratings);
    // Without reviews the page behind this link would have no shelves, so the link is left out.
    if (!product.reviews.empty()) {
        summary->seeAllAction = actionTo("reviews/" + product.name);
        summary->seeAllAction->title = "See All";
    }
    auto actions = make<ReviewActions>();
    actions->writeReviewAction = actionTo("write-review/" + product.name);
    actions->writeReviewAction->title = "Write a Review";
    actions->supportAction = supportFor(product);
    return {summary, shelfOf(ShelfContentType::tapToRate, {}, rateOf(product)), firstReviews(product),
            shelfOf(ShelfContentType::reviewActions, {}, actions)};
}

Ref<PodcastProductPage> Storefront::podcastPage(const std::string& address) const {
    auto page = podcastHeader(address);
    if (!page) return nullptr;
    // podcastHeader() has already found the podcast under this address, so neither this lookup nor
    // relatedPage() below gives null.
    const Podcast& podcast = *catalogue_->find<Podcast>(address);
    page->shelves = {
        shelfOf(paragraph, {}, summaryOf(podcast)),
        lockups<EpisodeLockup>(*this, episode, "Episodes", pointers(podcast.episodes)),
    };
    append(page->shelves, ownShelves(podcast));
    append(page->shelves, opinionsOf(podcast));
    append(page->shelves, relatedPage(address)->shelves);
    removeEmpty(page->shelves);
    return page;
}

// Searches the store for the app's maker. Spaces become "+", since URLs contain no spaces.
Ref<Action> Storefront::actionToMaker(const App& app) const {
    std::string address = "found/" + app.maker;
    std::ranges::replace(address, ' ', '+');
    auto action = actionTo(address);
    action->title = app.maker;
    return action;
}

Ref<ProductPage> Storefront::appPage(const std::string& address) const {
    const App* app = catalogue_->find<App>(address);
    if (!app) return nullptr;
    auto page = make<ProductPage>();
    page->url = Catalogue::url(address);
    page->lockup = make<Lockup>();
    fill(*page->lockup, address);
    for (const AppBadge& badge : app->badges) page->badges.push_back(badgeOf(badge, *app));
    for (const App::Screens& screens : app->screens) {
        auto media = make<ProductMedia>();
        media->platform = screens.platform;
        if (screens.video) media->items.push_back({.video = video(screens.video->text)});
        for (const PictureName& picture : screens.pictures)
            media->items.push_back({.screenshot = artwork(picture.text)});
        page->media.push_back(media);
    }
    if (app->header) {
        page->uberArtwork = artwork(app->header->text);
        // Continues the header image's own background color behind the top of the page, so the
        // artwork must be set first.
        page->topBackgroundColor = page->uberArtwork->backgroundColor;
    }
    page->bottomBackgroundColor = groundBelowApps;
    page->developerAction = actionToMaker(*app);
    if (app->canBeShared) page->moreAction = sharing(app->title, app->address());

    auto description = make<ProductDescription>();
    description->paragraph = summaryOf(*app);
    description->developerAction = page->developerAction;
    auto purchases =
        lockups<InAppPurchaseLockup>(*this, inAppPurchaseTiledLockup, "In-App Purchases", pointers(app->purchases));
    purchases->isHorizontal = true;
    // A single purchase with the spotlight theme is enough to put the whole shelf in the
    // spotlight.
    purchases->presentationHints = {
        .isInSpotlight = std::ranges::count(app->purchases, InAppPurchaseTheme::spotlight, &Purchase::theme) > 0};
    // A tap on a purchase would open this page again.
    for (const auto& purchase : purchases->items) ui::as<Lockup>(purchase)->clickAction = nullptr;
    // The shelf of purchases may still be empty here, for an app that sells nothing. removeEmpty()
    // at the end drops it.
    page->shelves = {shelfOf(productDescription, {}, description), purchases};
    if (app->releaseNotes) {
        auto news = make<TitledParagraph>();
        news->text = {*app->releaseNotes};
        news->isCollapsed = true;
        if (app->version) news->primarySubtitle = "Version " + *app->version;
        news->secondarySubtitle = dayText(app->daysSinceUpdate);
        page->shelves.push_back(shelfOf(titledParagraph, "What’s New", news));
    }
    append(page->shelves, opinionsOf(*app));
    append(page->shelves, ownShelves(*app));
    removeEmpty(page->shelves);
    return page;
}

Ref<Page> Storefront::relatedPage(const std::string& address) const {
    const Podcast* podcast = catalogue_->find<Podcast>(address);
    if (!podcast) return nullptr;
    std::vector<const Podcast*> ofMaker, alike;
    for (const Podcast* other : podcastsByListeners(catalogue_->categories(), nullptr)) {
        if (other == podcast) continue;
        if (other->maker == podcast->maker) ofMaker.push_back(other);
        // Not an alternative to the line before: a podcast of the same maker in the same category
        // appears on both shelves.
        if (other->category == podcast->category) alike.push_back(other);
    }
    auto page = make<Page>();
    page->shelves = {lockups(*this, largeLockup, "More by " + podcast->maker, ofMaker),
                     lockups(*this, largeLockup, "Listeners Also Subscribed To", alike)};
    for (const auto& shelf : page->shelves) shelf->isHorizontal = true;
    removeEmpty(page->shelves);
    return page;
}

// The catalogue's page groups purchases by date. Purchases that are missing there are the latest.
Ref<Page> Storefront::purchasesPage(std::vector<TolmId> apps) const {
    // The new variable hides the method of the same name, so the call needs this.
    auto page = this->page("page/purchases");
    if (!page) return nullptr;
    for (const auto& shelf : page->shelves) {
        // The condition also uses up apps: std::erase takes the found id out of the list and
        // returns how many it removed. An item stays only if its id was still there, so a second
        // lockup for the same app goes. With the apps 1, 2 and 3 and a page that shows 2 and 4,
        // item 2 stays, 4 goes, and 1 and 3 are left for the new shelf.
        std::erase_if(shelf->items, [&](const Ref<ModelProtocol>& item) {
            auto lockup = ui::as<Lockup>(item);
            return !lockup || std::erase(apps, lockup->tolmId) == 0;
        });
    }
    std::vector<const App*> others;
    // The outer loop runs over the ids, so the new shelf keeps the caller's order. An id that
    // belongs to no app is skipped.
    for (const TolmId& id : apps)
        for (const App& app : catalogue_->apps())
            if (TolmId(app.number) == id) others.push_back(&app);
    page->shelves.insert(page->shelves.begin(), lockups(*this, smallLockup, "Recently", others));
    removeEmpty(page->shelves);
    return page;
}

Ref<InAppPurchaseInstallPage> Storefront::installPage(const std::string& address) const {
    auto page = make<InAppPurchaseInstallPage>();
    page->lockup = make<InAppPurchaseLockup>();
    // This overload also fills the purchase's parent, the app, which the page then shows beside
    // it.
    if (!fill(*page->lockup, address)) return nullptr;
    page->parentLockup = page->lockup->parent;
    page->bannerMessage = "Bought inside the app.";
    return page;
}

Ref<TopChartsPage> Storefront::charts(const std::string& address) const {
    const Category* category = catalogue_->find<Category>(address);
    // An address that names no category is accepted only if it is "charts", which stands for all
    // categories.
    if (!category && address != "charts") return nullptr;
    auto charts = make<TopChartsPage>();
    charts->url = Catalogue::url(address);
    charts->categories = {{.title = "All Categories", .url = Catalogue::url("charts")}};
    charts->selectedCategory = 0;
    for (const Category& each : catalogue_->categories()) {
        // The size before the push is the index that the category is about to get. "All
        // Categories" has index 0, so the catalogue's first category gets 1.
        if (&each == category) charts->selectedCategory = int(charts->categories.size());
        charts->categories.push_back({each.title, artwork("categories/" + each.name), Catalogue::url(each.address())});
    }

    auto podcasts = podcastsByListeners(catalogue_->categories(), category);
    std::vector<const Episode*> episodes;
    // Each podcast takes part with its first episode only, so one podcast cannot fill the chart.
    for (const Podcast* podcast : podcasts)
        if (!podcast->episodes.empty()) episodes.push_back(&podcast->episodes.front());
    // Listeners count for less the older the episode is. With 9000 listeners, an episode from
    // yesterday scores 9000 / 3 = 3000 and one from a week ago 9000 / 9 = 1000. The 2 keeps the
    // divisor above zero for an episode from today.
    auto interest = [](const Episode* episode) { return episode->podcast->listeners / (2 + episode->daysAgo); };
    std::ranges::stable_sort(episodes, std::greater(), interest);

    // These lockups are made before the lists are sorted again below, so the later sorts do not
    // change the first two segments.
    charts->segments = {segment("Podcasts", lockups(*this, smallLockup, {}, podcasts)),
                        segment("Episodes", lockups<EpisodeLockup>(*this, episodeWithArtwork, {}, episodes))};
    // Such a category ends with two segments. Otherwise there are four, the last being "Short" for
    // a category and "Apps" for the whole store.
    if (category && !category->hasAllCharts) return charts;
    std::ranges::stable_sort(podcasts, std::greater(), &Podcast::averageRating);
    charts->segments.push_back(segment("Loved", lockups(*this, smallLockup, {}, podcasts)));
    if (category) {
        std::ranges::stable_sort(episodes, std::less(), &Episode::minutes);
        charts->segments.push_back(segment("Short", lockups<EpisodeLockup>(*this, episodeWithArtwork, {}, episodes)));
    } else {
        auto apps = pointers(catalogue_->apps());
        std::ranges::stable_sort(apps, std::greater(), &App::ratingCount);
        charts->segments.push_back(segment("Apps", lockups(*this, smallLockup, {}, apps)));
    }
    return charts;
}

Ref<Page> Storefront::searchPage(const std::string& term) const {
    auto matches = [wanted = ui::evenlySpaced(term)](const std::string& text) {
        return bool(ui::firstMatch(wanted, text));
    };
    std::vector<const Podcast*> podcasts;
    std::vector<const Episode*> episodes;
    for (const Podcast* podcast : podcastsByListeners(catalogue_->categories(), nullptr)) {
        if (matches(podcast->title) || matches(podcast->maker) || matches(podcast->category->title)) {
            podcasts.push_back(podcast);
        }
        // Episodes are checked even if their podcast does not match, and they follow the order of
        // the podcasts.
        for (const Episode& episode : podcast->episodes)
            if (matches(episode.title)) episodes.push_back(&episode);
    }
    auto page = make<Page>();
    page->shelves = {lockups(*this, smallLockup, "Podcasts", podcasts),
                     lockups<EpisodeLockup>(*this, episodeWithArtwork, "Episodes", episodes)};
    removeEmpty(page->shelves);
    return page;
}

std::vector<std::string> Storefront::searchHints(const std::string& term) const {
    constexpr size_t most = 10;
    std::vector<std::string> hints;
    auto consider = [&, wanted = ui::evenlySpaced(term)](const std::string& text) {
        if (hints.size() == most || !ui::firstMatch(wanted, text)) return;
        // Several podcasts can have the same maker, so a text that is already a hint is not added
        // again.
        if (std::ranges::find(hints, text) == hints.end()) hints.push_back(text);
    };
    // The order of these loops decides which hints survive the limit of 10: titles before makers,
    // makers before categories, and popular podcasts first.
    auto podcasts = podcastsByListeners(catalogue_->categories(), nullptr);
    for (const Podcast* podcast : podcasts) consider(podcast->title);
    for (const Podcast* podcast : podcasts) consider(podcast->maker);
    for (const Category& category : catalogue_->categories()) consider(category.title);
    return hints;
}

}  // namespace host
