/*
 * Turns the catalogue's podcasts, apps, episodes and purchases into lockups, the models that lists
 * and page headers show. The fill() overloads that take an address look the item up, return false
 * if it is of another kind, and otherwise set texts, artwork and actions on the caller's lockup.
 * Those that take a podcast or an app do the shared work and leave the tap action to the address
 * overloads. The type of the lockup picks the overload, so an address can be accepted for one type
 * and refused for another.
 */
#include "host/services/Storefront.h"
#include "kit/actions/AppActions.h"
#include "kit/actions/LibraryOfferActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/models/Artwork.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/Paragraph.h"
#include "kit/models/Podcast.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/Screenshots.h"
#include "platform/base/Text.h"

namespace host {

using namespace velmora;

namespace {

// Assumes a free item. Callers that sell something set isFree again afterwards, as the overloads
// for apps and purchases do.
Ref<OfferDisplayProperties> offer(OfferKind kind, TolmId id, std::string title) {
    auto offer = make<OfferDisplayProperties>();
    offer->kind = kind;
    offer->itemId = std::move(id);
    offer->title = std::move(title);
    offer->isFree = true;
    return offer;
}

Ref<EpisodeOffer> offer(const Episode& episode) {
    auto offer = make<EpisodeOffer>();
    offer->tolmId = TolmId(episode.name());
    offer->duration = episode.duration();
    return offer;
}

// Plain Podcast means the catalogue's type here, so the kit's type of the same name needs its
// namespace.
Ref<velmora::Podcast> feed(const Podcast& podcast) {
    auto feed = make<velmora::Podcast>();
    feed->feedUrl = Catalogue::url("feed/" + podcast.name);
    feed->title = podcast.title;
    return feed;
}

// An item without ratings gets no rating at all instead of an average of nothing. The search
// filter for stars counts a missing rating as 0, so such an item does not pass it.
void fillRating(Lockup& lockup, const Product& product) {
    if (product.ratingCount() == 0) return;
    lockup.rating = product.averageRating();
    lockup.ratingCountText = ui::numberText(product.ratingCount());
}

}  // namespace

// Adds no offer, since users subscribe to podcasts on their pages.
void Storefront::fill(Lockup& lockup, const Podcast& podcast) const {
    lockup.tolmId = TolmId(podcast.name);
    lockup.title = podcast.title;
    lockup.subtitles = {{podcast.maker}};
    lockup.artwork = artwork("covers/" + podcast.name, ArtworkStyle::roundedRect);
    fillRating(lockup, podcast);
}

// Fills in what follows from the app alone. The tap action is left to the overload that takes an
// address.
void Storefront::fill(Lockup& lockup, const App& app) const {
    TolmId id(app.number);
    lockup.tolmId = id;
    lockup.title = app.title;
    lockup.subtitles = {{app.maker}};
    lockup.tagline = app.tagline;
    lockup.subtitle = app.tagline;
    lockup.artwork = artwork("apps/" + app.name, app.iconStyle);
    // Without a trailer no video is set, which makes the overload for AppTrailersLockup refuse the
    // app.
    if (app.trailer) lockup.video = video(app.trailer->text);
    for (const App::Screens& screens : app.screens) {
        auto screenshots = make<Screenshots>();
        screenshots->platform = screens.platform;
        for (const PictureName& picture : screens.pictures) screenshots->artwork.push_back(artwork(picture.text));
        lockup.screenshots.push_back(screenshots);
    }
    if (app.releaseNotes) {
        lockup.releaseNotes = make<Paragraph>();
        lockup.releaseNotes->text = {*app.releaseNotes};
        lockup.releaseNotes->isCollapsed = true;
    }
    fillRating(lockup, app);

    auto install = make<OfferAction>();
    install->tolmId = id;
    install->purchaseConfiguration = {.buyParameters = "item=" + id.text(),
                                      .vendorName = app.maker,
                                      .itemName = app.title,
                                      .bundleId = app.bundleId()};
    lockup.buttonAction = install;
    // An app without a price gets the title "Get" and counts as free. With the price "$2.99" the
    // title is "$2.99", and the next line turns off the isFree that offer() has set.
    lockup.offerDisplayProperties = offer(OfferKind::app, id, app.price.value_or("Get"));
    lockup.offerDisplayProperties->isFree = !app.price;
    lockup.offerDisplayProperties->hasInAppPurchases = !app.purchases.empty();
}

// Looks for a podcast first, then for an app. If the address is neither, the lockup stays
// untouched and the result is false.
bool Storefront::fill(Lockup& lockup, const std::string& address) const {
    if (auto podcast = catalogue_->find<Podcast>(address)) {
        fill(lockup, *podcast);
    } else if (auto app = catalogue_->find<App>(address)) {
        fill(lockup, *app);
    } else {
        return false;
    }
    lockup.clickAction = actionTo(address);
    return true;
}

bool Storefront::fill(AppTrailersLockup& lockup, const std::string& address) const {
    lockup.allowsAutoPlay = lockup.looping = true;
    // The cast selects the overload for plain lockups; without it this method would call itself
    // forever. A podcast, or an app without a trailer, gives false although the lockup is partly
    // filled by then, so callers must drop it.
    return fill(static_cast<Lockup&>(lockup), address) && lockup.video;
}

bool Storefront::fill(EpisodeLockup& lockup, const std::string& address) const {
    const Episode* episode = catalogue_->find<Episode>(address);
    if (!episode) return false;
    const Podcast& podcast = *episode->podcast;
    TolmId id(episode->name());
    lockup.tolmId = id;
    lockup.title = episode->title;
    lockup.subtitles = {{podcast.title, podcast.maker}};
    lockup.summary = episode->summary;
    lockup.caption = dayText(episode->daysAgo);
    lockup.isExplicit = episode->isExplicit;
    lockup.artwork = artwork("covers/" + podcast.name, ArtworkStyle::roundedRect);

    // One offer object is shared by the play action, the context action and the add button, so all
    // three refer to the same episode.
    auto episodeOffer = offer(*episode);
    auto play = make<PlayAction>();
    play->episodeOffer = episodeOffer;
    lockup.clickAction = play;
    auto showMore = make<EpisodeContextAction>();
    showMore->episodeOffer = episodeOffer;
    lockup.contextAction = showMore;

    auto add = make<EpisodeOfferAction>();
    add->contentId = id;
    add->episodeOffer = episodeOffer;
    add->episode = make<StoreEpisode>();
    add->episode->tolmId = id;
    add->episode->title = episode->title;
    add->episode->mediaUrl = Catalogue::url("audio/" + episode->name());
    add->episode->podcast = feed(podcast);
    lockup.buttonAction = add;
    lockup.offerDisplayProperties = offer(OfferKind::episode, id, "Add");
    return true;
}

bool Storefront::fill(InAppPurchaseLockup& lockup, const std::string& address) const {
    const Purchase* purchase = catalogue_->find<Purchase>(address);
    if (!purchase) return false;
    const App& app = *purchase->app;
    TolmId id(app.name + "/" + purchase->name);
    lockup.tolmId = id;
    lockup.title = purchase->title;
    lockup.subtitles = {{purchase->summary}};
    lockup.descriptionText = purchase->summary;
    lockup.theme = purchase->theme;
    lockup.artwork = artwork(purchase->picture(), ArtworkStyle::iap);
    lockup.parent = make<Lockup>();
    // Filling the parent through its address also sets its clickAction, which the next line reuses
    // for the purchase. The two lines must stay in this order.
    fill(*lockup.parent, app.address());
    lockup.clickAction = lockup.parentAction = lockup.parent->clickAction;

    auto buy = make<InAppPurchaseAction>();
    buy->appTolmId = TolmId(app.number);
    buy->appBundleId = app.bundleId();
    // The bundle identifier keeps equal purchase names of different apps apart: "example.owl" and
    // "coins" give "example.owl.coins".
    buy->productIdentifier = app.bundleId() + "." + purchase->name;
    buy->installRequiredAction = actionTo(address);
    lockup.buttonAction = buy;
    lockup.offerDisplayProperties = offer(OfferKind::app, id, purchase->price);
    lockup.offerDisplayProperties->isFree = false;
    return true;
}

Ref<PodcastProductPage> Storefront::podcastHeader(const std::string& address) const {
    const Podcast* podcast = catalogue_->find<Podcast>(address);
    if (!podcast) return nullptr;
    auto page = make<PodcastProductPage>();
    // Has to come first: the offers, the share sheet and the search for the maker read the id, the
    // title and the subtitles back from the page.
    fill(*page, *podcast);
    auto subscribe = make<PodcastOfferAction>();
    subscribe->podcast = feed(*podcast);
    subscribe->tolmId = page->tolmId;
    page->buttonAction = subscribe;
    page->offerDisplayProperties = offer(OfferKind::podcast, page->tolmId, "Subscribe");
    if (podcast->header) page->uberArtwork = artwork(podcast->header->text);
    auto showMore = make<PodcastContextAction>();
    showMore->podcastOffer = make<PodcastOffer>();
    showMore->podcastOffer->tolmId = page->tolmId;
    showMore->podcastOffer->podcast = feed(*podcast);
    page->contextAction = showMore;
    if (!podcast->episodes.empty())
        page->episodes = {offer(podcast->episodes.front())};  // only one, since tiles without titles all look the same
    page->url = Catalogue::url(address);
    page->shareInfo = {{*page->title, ShareSheetData::Link{*page->url}}};
    // For a podcast, fill() writes the maker as the only subtitle, so the last subtitle is the
    // maker's name.
    page->providerAction = searchFor(page->subtitles->back());
    page->providerAction->title = page->subtitles->back();
    return page;
}

}  // namespace host
