/*
 * Turns entries of the catalogue's files into the app's models. Reading starts at a page, a shelf
 * or another top-level entry and descends through the overloads of read(), which the type of the
 * target picks; a describe() for a model is reached through the generic read() for models. Broken
 * entries call fail() with a reason, and readIfValid() at the top turns that into an empty result,
 * so the public methods answer with null or an empty value. Shelf items are the special case:
 * their type is known only once the content type has been read.
 */
#include <algorithm>

#include "host/services/Connection.h"
#include "host/services/Storefront.h"
#include "kit/actions/AppActions.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/actions/FlowAction.h"
#include "kit/models/Annotation.h"
#include "kit/models/AppShowcase.h"
#include "kit/models/Artwork.h"
#include "kit/models/Banner.h"
#include "kit/models/Brick.h"
#include "kit/models/EditorialCard.h"
#include "kit/models/EditorsChoice.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/models/FramedMedia.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/Link.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/models/ProductCapability.h"
#include "kit/models/Quote.h"
#include "kit/models/RoundedButton.h"
#include "kit/models/Screenshots.h"
#include "kit/models/SearchResult.h"
#include "kit/models/Shelf.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardMedia.h"
#include "kit/models/TodayCardOverlay.h"
#include "kit/models/Video.h"
#include "platform/base/EnumTable.h"

// Reads pages and shelves from the catalogue's files. The functions describe() list the fields of most models, the
// functions read() those of shelves and actions.

namespace host {

using namespace velmora;

// Like the other enum readers below, this one pairs each case with the word that files use for it.
// The case in angle brackets is the last one listed, as lastShelfContentType is for the table of
// shelf readers. A new case needs its word here, and a new last case also changes the brackets.
static void read(const Entry& entry, AppShowcaseType& type) {
    using enum AppShowcaseType;
    type =
        readCase<compactLeading>(entry, {{{large, "large"}, {compact, "compact"}, {compactLeading, "compactLeading"}}});
}
static void read(const Entry& entry, EditorialKind& kind) {
    using enum EditorialKind;
    kind = readCase<category>(
        entry, {{{story, "story"}, {collection, "collection"}, {interview, "interview"}, {category, "category"}}});
}
static void read(const Entry& entry, GridType& type) {
    using enum GridType;
    type = readCase<mixed>(entry, {{{small, "small"}, {large, "large"}, {mixed, "mixed"}}});
}
// Used by refuse(), which lets a page or shelf name the error that it should fail with.
static void read(const Entry& entry, LoadError::Kind& kind) {
    using enum LoadError::Kind;
    kind = readCase<failed>(entry, {{{offline, "offline"},
                                     {notFound, "notFound"},
                                     {unreadable, "unreadable"},
                                     {empty, "empty"},
                                     {signInRequired, "signInRequired"},
                                     {unsupported, "unsupported"},
                                     {failed, "failed"}}});
}
static void read(const Entry& entry, Paragraph::Style& style) {
    using enum Paragraph::Style;
    style = readCase<alternate>(entry, {{{standard, "standard"}, {alternate, "alternate"}}});
}
static void read(const Entry& entry, ui::TextAlignment& alignment) {
    using enum ui::TextAlignment;
    alignment = readCase<justified>(
        entry,
        {{{natural, "natural"}, {left, "left"}, {center, "center"}, {right, "right"}, {justified, "justified"}}});
}
static void read(const Entry& entry, ProductPageLink::Kind& kind) {
    using enum ProductPageLink::Kind;
    kind = readCase<licenseAgreement>(entry, {{{developerWebsite, "developerWebsite"},
                                               {privacyPolicy, "privacyPolicy"},
                                               {licenseAgreement, "licenseAgreement"}}});
}
static void read(const Entry& entry, TodayCard::Style& style) {
    using enum TodayCard::Style;
    style = readCase<light>(entry, {{{white, "white"}, {dark, "dark"}, {light, "light"}}});
}

// Values of fields.

// Reads a part of a styled text: "plain text" or {"bold": "text"}.
static ui::AttributedString styledPiece(const Entry& entry) {
    std::string text;
    ui::FontTraits style;
    if (entry.value.text()) {
        text = entry.text();
    } else {
        Fields fields(entry);
        // Both fields write to the same text, and whether a field was present becomes the font
        // trait. {"bold": "Hi"} gives "Hi" with bold on and italic off.
        style = {.bold = fields.takes("bold", text), .italic = fields.takes("italic", text)};
        fields.end();
    }
    if (text.empty()) entry.fail("has no text");
    return {text, {.font = ui::Font::preferred(ui::TextStyle::body, {}, style)}};
}

static void read(const Entry& entry, Paragraph::Text& text) {
    // Anything but a list is read as one plain text. Only a list becomes a styled text, joined
    // from its pieces in order.
    if (entry.value.kind() != ui::Value::Kind::list) {
        text.value = entry.text();
        return;
    }
    ui::AttributedString styled;
    // The pieces get the place of the whole list, so a failure in one of them is reported there.
    for (const ui::Value& piece : entry.value.list()) styled.append(styledPiece({entry.catalogue, entry.place, piece}));
    text.value = styled;
}

static void read(const Entry& entry, ui::Url& url) {
    // Only addresses that the catalogue knows are accepted, so a mistyped link shows up when the
    // file is read and not when the user follows it.
    if (!entry.catalogue->has(entry.text())) entry.fail("is an unknown address");
    url = Catalogue::url(entry.text());
}

static void read(const Entry& entry, ui::Color& color) {
    // Defined before the check but called after it, so stoi sees only hexadecimal digits.
    // "#0088ff" gives 0 for "00", 136 / 255 or about 0.53 for "88", and 1 for "ff".
    auto level = [digits = entry.text()](size_t start) {
        return std::stoi(digits.substr(start, 2), nullptr, 16) / 255.0;
    };
    // Digits must be lowercase: "#0088FF" is refused.
    if (entry.text().size() != 7 || entry.text().find_first_not_of("0123456789abcdef", 1) != std::string::npos) {
        entry.fail("is not a color, such as #0088ff");
    }
    color = {level(1), level(3), level(5)};
}

static void read(const Entry& entry, Ref<Artwork>& artwork) {
    // Checked here because a wrong name should fail with the place of the entry, before artwork()
    // is asked for it.
    if (!entry.catalogue->picture(entry.text())) entry.fail("is not the name of an image");
    artwork = Storefront(*entry.catalogue).artwork(entry.text());
}

static void read(const Entry& entry, Ref<Video>& video) {
    if (!entry.catalogue->picture(entry.text())) entry.fail("is not the name of a preview image");
    video = Storefront(*entry.catalogue).video(entry.text());
    video->playbackId = entry.place;  // unique even if a page shows the video twice
}

// Reads an action: an address to open, or an object that can also have a title.
static void read(const Entry& entry, Ref<Action>& action) {
    if (auto address = entry.value.text()) {
        action = Storefront(*entry.catalogue).actionTo(*address);
        if (!action) entry.fail("is an unknown address");
        return;
    }
    Fields fields(entry);
    // An object should name one target. If it names several, the later of "searches", "website"
    // and "opens" replaces the earlier.
    if (std::string term; fields.takes("searches", term)) action = Storefront::searchFor(term);
    if (std::string website; fields.takes("website", website)) {
        auto open = make<ExternalUrlAction>();
        // A website that cannot be parsed gives an action with an empty address instead of a
        // failure.
        open->url = ui::Url::parse(website).value_or(ui::Url());
        action = open;
    }
    // The value of "opens" is an action itself, so it is read by this same function. An absent
    // field leaves the action from above in place.
    fields.takes("opens", action);
    // Must come before the fields below, which write into the action. They also replace a title
    // that a nested action has brought along.
    if (!action) entry.fail("has no action");
    fields.takes("title", action->title);
    fields.takes("accessoryText", action->accessoryText);
    fields.takes("artwork", action->artwork);
    fields.end();
}

// Reads a model. Besides the fields of its describe(), it may have "opens" with an action, and "artwork".
template <class Model>
requires requires(Fields& fields, Model& model) { describe(fields, model); }
static void read(const Entry& entry, Ref<Model>& model) {
    Fields fields(entry);
    model = make<Model>();
    // Both shared fields are read before describe(), and some models rely on that: showcases take
    // over their lockup's action only if none was written, and a framed video replaces the artwork
    // with its preview. The checks at compile time leave the fields out for models that lack them.
    if constexpr (std::derived_from<Model, ModelProtocol>) fields.takes("opens", model->clickAction);
    if constexpr (std::derived_from<Model, ArtworkModelProtocol>) fields.takes("artwork", model->artwork);
    describe(fields, *model);
    fields.end();
}

// Reads a lockup, which is written as the address of a podcast, an episode, an app or a purchase.
template <std::derived_from<Lockup> Kind>
static void read(const Entry& entry, Ref<Kind>& lockup) {
    lockup = make<Kind>();
    // Kind selects the overload of fill() and with it the addresses that are allowed. A plain
    // Lockup takes podcasts and apps, an EpisodeLockup only episodes, and an AppTrailersLockup
    // only apps with a trailer.
    if (!Storefront(*entry.catalogue).fill(*lockup, entry.text())) entry.fail("is not the address of such an item");
    // Replaces the id for the same reason as for a plain video: two lockups of one app on a page
    // must not share it.
    if (lockup->video) lockup->video->playbackId = entry.place;
}

// Readers for values of different types. Such a value is written as an object whose only key is the type's name.
template <class Base>
using Kinds = std::map<std::string_view, Ref<Base> (*)(const Entry&)>;

// Gives readers of different models one signature, so that a table of Kinds can hold them as plain
// function pointers. The finished model is returned as its base type.
template <class Base, class Kind>
static Ref<Base> readAs(const Entry& entry) {
    Ref<Kind> model;
    read(entry, model);
    return model;
}

template <class Base>
static Ref<Base> readKind(const Entry& entry, const Kinds<Base>& kinds) {
    const auto& fields = entry.value.map();
    // An object with no field or with several counts as unknown. {"video": {...}} finds the reader
    // for "video", which then gets the inner object and not the wrapper.
    auto kind = fields.size() == 1 ? kinds.find(fields.begin()->first) : kinds.end();
    if (kind == kinds.end()) entry.fail("must have one field, named after a known type");
    return kind->second(entry.field(kind->first));
}

// Texts.

static void describe(Fields& fields, Paragraph& paragraph) {
    // In the describe() functions, needs() marks fields that the model cannot do without. A field
    // read with takes() may be absent and then keeps the model's default.
    fields.needs("text", paragraph.text);
    fields.takes("alignment", paragraph.alignment);
    fields.takes("style", paragraph.style);
    fields.takes("isCollapsed", paragraph.isCollapsed);
}

static void describe(Fields& fields, TitledParagraph& paragraph) {
    fields.needs("text", paragraph.text);
    fields.takes("primarySubtitle", paragraph.primarySubtitle);
    fields.takes("secondarySubtitle", paragraph.secondarySubtitle);
    fields.takes("isCollapsed", paragraph.isCollapsed);
}

// The paragraph is a model of its own, so its value is an object with the fields of Paragraph and
// not a bare text.
static void describe(Fields& fields, ProductDescription& description) {
    fields.needs("paragraph", description.paragraph);
    fields.takes("developer", description.developerAction);
}

static void describe(Fields& fields, Footnote& footnote) { fields.needs("text", footnote.text); }
static void describe(Fields& fields, Banner& banner) { fields.needs("message", banner.message); }

static void describe(Fields& fields, Quote& quote) {
    fields.needs("text", quote.text);
    fields.takes("credit", quote.credit);
    fields.takes("isFullWidthArtwork", quote.isFullWidthArtwork);
}

static void describe(Fields& fields, AnnotationItem& item) {
    fields.needs("text", item.text);
    fields.takes("subText", item.subText);
}

// Only the title is required. The items are a list of objects, each read through the describe()
// for AnnotationItem above.
static void describe(Fields& fields, Annotation& annotation) {
    fields.needs("title", annotation.title);
    fields.takes("summary", annotation.summary);
    fields.takes("items", annotation.items);
}

static void describe(Fields& fields, EditorsChoice& choice) {
    fields.takes("showsBadge", choice.showsBadge);
    fields.takes("title", choice.title);
    fields.takes("text", choice.text);
    fields.takes("isCollapsed", choice.isCollapsed);
}

// Links to other pages.

static void describe(Fields& fields, Brick& brick) { fields.needs("accessibilityLabel", brick.accessibilityLabel); }

static void describe(Fields& fields, EditorialCard& card) {
    fields.takes("displayCaption", card.displayCaption);
    fields.needs("title", card.title);
    fields.takes("subtitle", card.subtitle);
}

static void describe(Fields& fields, Link& link) {
    fields.needs("descriptionText", link.descriptionText);
    fields.takes("summary", link.summary);
}

static void describe(Fields& fields, ProductPageLink& link) {
    fields.needs("text", link.text);
    fields.needs("kind", link.kind);
}

static void describe(Fields& fields, RoundedButton& button) {
    fields.needs("title", button.title);
    fields.takes("hasDivider", button.hasDivider);
    fields.takes("showsShareIcon", button.showsShareIcon);
    fields.takes("backgroundColor", button.backgroundColor);
    fields.takes("tintColor", button.tintColor);
}

static void describe(Fields& fields, ProductCapability& capability) {
    fields.needs("title", capability.title);
    fields.needs("subtitle", capability.subtitle);
    fields.needs("imageName", capability.imageName);
}

// Images and videos.

static void describeFrame(Fields& fields, FramedMedia& media) {
    fields.takes("caption", media.caption);
    fields.takes("ordinal", media.ordinal);
    fields.takes("isFullWidth", media.isFullWidth);
}

static void describe(Fields& fields, FramedArtwork& artwork) { describeFrame(fields, artwork); }

static void describe(Fields& fields, FramedVideo& video) {
    describeFrame(fields, video);
    fields.needs("video", video.video);
    // The preview takes the place of any artwork written for the frame. The video has to be read
    // first, which the required field above ensures.
    video.artwork = video.video->preview;
    fields.takes("hasRoundedCorners", video.hasRoundedCorners);
    fields.takes("canPlayFullScreen", video.canPlayFullScreen);
    fields.takes("allowsAutoPlay", video.allowsAutoPlay);
    fields.takes("looping", video.looping);
    fields.takes("showAudioControl", video.showAudioControl);
}

static void describe(Fields& fields, Screenshots& screenshots) {
    fields.needs("artwork", screenshots.artwork);
    fields.takes("platform", screenshots.platform);
    fields.takes("showsPageControl", screenshots.showsPageControl);
}

static void describe(Fields& fields, AppShowcase& showcase) {
    fields.needs("lockup", showcase.lockup);
    fields.takes("video", showcase.video);
    fields.takes("type", showcase.type);
    fields.takes("descriptionText", showcase.descriptionText);
    fields.takes("allowsAutoPlay", showcase.allowsAutoPlay);
    // A tap opens the app itself unless the file names another action. The generic reader has
    // handled "opens" by now, so an empty clickAction means that none was written.
    if (!showcase.clickAction) showcase.clickAction = showcase.lockup->clickAction;
}

static void describe(Fields& fields, InAppPurchaseShowcase& showcase) {
    fields.needs("lockup", showcase.lockup);
    fields.takes("subtitle", showcase.subtitle);
    fields.takes("descriptionText", showcase.descriptionText);
    // Same rule as for an app showcase. The lockup's action leads to the app that the purchase
    // belongs to.
    if (!showcase.clickAction) showcase.clickAction = showcase.lockup->clickAction;
}

// Today cards.

static void describe(Fields& fields, TodayCardMediaArtwork& media) { fields.needs("artwork", media.artwork); }
static void describe(Fields& fields, TodayCardMediaList& media) { fields.needs("lockups", media.lockups); }
static void describe(Fields& fields, TodayCardInAppPurchase& media) { fields.needs("lockup", media.lockup); }
static void describe(Fields& fields, TodayCardMediaRiver& media) { fields.needs("lockups", media.lockups); }
static void describe(Fields& fields, TodayCardMediaAppIcon& media) { fields.needs("artwork", media.artwork); }

static void describe(Fields& fields, TodayCardMediaBrandedSingleApp& media) {
    fields.takes("artwork", media.artwork);
    fields.needs("icon", media.icon);
    // Overrides whatever style the artwork was created with, since an app's icon needs rounded
    // corners here too.
    media.icon->style = ArtworkStyle::roundedRect;
}

static void describe(Fields& fields, TodayCardMediaGrid& media) {
    fields.needs("items", media.items);
    fields.takes("gridType", media.gridType);
}

static void describe(Fields& fields, TodayCardMediaVideo& media) {
    fields.needs("video", media.video);
    fields.takes("autoplays", media.autoplays);
    fields.takes("loops", media.loops);
    fields.takes("descriptionText", media.descriptionText);
}

static void read(const Entry& entry, Ref<TodayCardMedia>& media) {
    using Media = TodayCardMedia;
    // The names are the only keys that files may use for a card's media. A new kind needs a
    // describe() above and a line here.
    media = readKind<Media>(entry, {{"artwork", readAs<Media, TodayCardMediaArtwork>},
                                    {"brandedSingleApp", readAs<Media, TodayCardMediaBrandedSingleApp>},
                                    {"list", readAs<Media, TodayCardMediaList>},
                                    {"inAppPurchase", readAs<Media, TodayCardInAppPurchase>},
                                    {"river", readAs<Media, TodayCardMediaRiver>},
                                    {"appIcon", readAs<Media, TodayCardMediaAppIcon>},
                                    {"grid", readAs<Media, TodayCardMediaGrid>},
                                    {"video", readAs<Media, TodayCardMediaVideo>}});
}

static void describe(Fields& fields, TodayCardLockupOverlay& overlay) {
    fields.needs("lockup", overlay.lockup);
    fields.takes("displaysArtwork", overlay.displaysArtwork);
}

static void describe(Fields& fields, TodayCardLockupListOverlay& overlay) {
    fields.needs("lockups", overlay.lockups);
    fields.takes("displaysTitles", overlay.displaysTitles);
}

static void describe(Fields& fields, TodayCardParagraphOverlay& overlay) {
    fields.needs("paragraph", overlay.paragraph);
}

// Works like the reader for media: the single key picks the type of the overlay.
static void read(const Entry& entry, Ref<TodayCardOverlay>& overlay) {
    using Overlay = TodayCardOverlay;
    overlay = readKind<Overlay>(entry, {{"lockup", readAs<Overlay, TodayCardLockupOverlay>},
                                        {"lockupList", readAs<Overlay, TodayCardLockupListOverlay>},
                                        {"paragraph", readAs<Overlay, TodayCardParagraphOverlay>}});
}

static void describe(Fields& fields, TodayCard& card) {
    fields.needs("media", card.media);
    fields.takes("style", card.style);
    fields.takes("overlay", card.overlay);
    fields.takes("heading", card.heading);
    fields.takes("title", card.title);
    fields.takes("backgroundColor", card.backgroundColor);
}

// Reads a card, written with its fields or as the address of the article that contains the card.
static void read(const Entry& entry, Ref<TodayCard>& card) {
    auto address = entry.value.text();
    // The explicit template argument selects the generic reader for models. A plain call would
    // choose this function again and never end.
    if (!address) return read<TodayCard>(entry, card);
    // The code below uses the article without another check, so fail() must not return here.
    const Entry* article = entry.catalogue->written(*address);
    if (!article) entry.fail("is not the address of an article");
    read<TodayCard>(article->field("card"), card);
    auto open = ui::as<FlowAction>(Storefront(*entry.catalogue).actionTo(*address));
    auto page = make<ArticlePage>();  // shows the tapped card until the article is loaded
    page->card = make<TodayCard>();
    // The card's content is copied before clickAction is set. If the page held the card itself,
    // card, action and page would refer to each other in a circle.
    static_cast<TodayCardContent&>(*page->card) = *card;
    open->setPageData(page);
    // Replaces an action that the card's own fields may have named, so this card opens its article
    // in any case.
    card->clickAction = open;
}

// Shelves and pages.

template <class Model>
static void readItems(const Entry& entry, std::vector<Ref<ModelProtocol>>& items) {
    // A list of one model type cannot be passed as a list of the base type. The items are
    // therefore read with their real type, which picks the right reader, and then converted one by
    // one.
    std::vector<Ref<Model>> models;
    read(entry, models);
    items.assign(models.begin(), models.end());
}

static void readShelfItems(const Entry& entry, Shelf& shelf) {
    using enum ShelfContentType;
    using Reader = void (*)(const Entry&, std::vector<Ref<ModelProtocol>>&);
    // Holds one entry for each content type. A null entry means that files may not use the type.
    // Ratings, stars, reviews and review actions, for example, come from Storefront::opinionsOf(),
    // which computes them from the product. A new content type needs a line here, even if only
    // with null.
    static constexpr ui::EnumTable<Reader, lastShelfContentType> readers({
        {episode, readItems<EpisodeLockup>},
        {episodeWithArtwork, readItems<EpisodeLockup>},
        {swipeableEpisodeWithArtwork, nullptr},
        {swipeableEpisode, nullptr},
        {smallLockup, readItems<Lockup>},
        {mediumLockup, readItems<Lockup>},
        {largeLockup, readItems<Lockup>},
        {inAppPurchaseLockup, readItems<InAppPurchaseLockup>},
        {inAppPurchaseTiledLockup, readItems<InAppPurchaseLockup>},
        {editableLockup, nullptr},
        {action, readItems<Action>},
        {editableAction, nullptr},
        {artwork, readItems<Artwork>},
        {paragraph, readItems<Paragraph>},
        {annotation, readItems<Annotation>},
        {footnote, readItems<Footnote>},
        {titledParagraph, readItems<TitledParagraph>},
        {editorialCard, readItems<EditorialCard>},
        {brick, readItems<Brick>},
        {productCapability, readItems<ProductCapability>},
        {ratings, nullptr},
        {tapToRate, nullptr},
        {reviews, nullptr},
        {reviewActions, nullptr},
        {editorsChoice, readItems<EditorsChoice>},
        {todayCard, readItems<TodayCard>},
        {link, readItems<Link>},
        {quote, readItems<Quote>},
        {framedArtwork, readItems<FramedArtwork>},
        {screenshots, readItems<Screenshots>},
        {appShowcase, readItems<AppShowcase>},
        {inAppPurchaseShowcase, readItems<InAppPurchaseShowcase>},
        {appTrailerLockup, readItems<AppTrailersLockup>},
        {productPageLink, readItems<ProductPageLink>},
        {framedVideo, readItems<FramedVideo>},
        {productDescription, readItems<ProductDescription>},
        {banner, readItems<Banner>},
        {screenshotsLockup, readItems<ScreenshotsLockup>},
        {roundedButton, readItems<RoundedButton>},
    });
    Reader reader = readers[shelf.contentType];
    if (!reader) entry.fail("cannot be read from files: the app creates them");
    reader(entry, shelf.items);
}

static void read(const Entry& entry, ShelfContentType& type) {
    // Tries the values one after another from 0 up to the last, so the enum must have no gaps and
    // lastShelfContentType must be kept up to date. On success type already holds the right value
    // when the function returns.
    for (type = {}; type <= lastShelfContentType; type = ShelfContentType(int(type) + 1))
        if (name(type) == entry.text()) return;
    entry.fail("is not a content type");
}

// Fails the request for a page or shelf with the field "failsAs", to show how the app handles errors.
static void refuse(Fields& fields) {
    // Shelves call this before they read their other fields, so one that is meant to fail needs no
    // further content.
    if (LoadError::Kind reason; fields.takes("failsAs", reason)) throw Refusal{reason};
}

static void read(const Entry& entry, Ref<Shelf>& shelf) {
    Fields fields(entry);
    refuse(fields);
    ShelfContentType type;
    // Has to be known before the items are read, since it decides what they are.
    fields.needs("contentType", type);
    shelf = make<Shelf>(type);
    fields.takes("title", shelf->title);
    fields.takes("detail", shelf->detail);
    // The title is set only if the field was present, since there is no action to write to
    // otherwise. It replaces a title from the file.
    if (fields.takes("seeAll", shelf->seeAllAction)) shelf->seeAllAction->title = "See All";
    fields.takes("isHorizontal", shelf->isHorizontal);
    fields.takes("rowsPerColumn", shelf->rowsPerColumn);
    fields.takes("backgroundColor", shelf->backgroundColor);
    // emplace() creates the hints in any case, so a shelf from a file has them even without this
    // field.
    fields.takes("isInSpotlight", shelf->presentationHints.emplace().isInSpotlight);
    // The items are first taken as a raw entry, because no single type fits them. readShelfItems()
    // then picks the reader by content type.
    std::optional<Entry> items;
    if (fields.takes("items", items)) readShelfItems(*items, *shelf);
    fields.takes("itemsFrom", shelf->url);
    // Items may be written here, come from another address, or both. The test matches
    // removeEmpty(), which drops generated shelves that have neither.
    if (shelf->items.empty() && !shelf->url) entry.fail("is empty");
    fields.end();
}

static void describe(Fields& fields, Page& page) {
    refuse(fields);
    fields.takes("title", page.title);
    fields.takes("header", page.uberArtwork);
    // The flag must be present and true; with false the page keeps its usual presentation.
    if (bool isLarge = false; fields.takes("hasLargeTitle", isLarge) && isLarge) {
        page.presentationOptions = PagePresentationOptions::largeTitle;
    }
    fields.takes("canRefresh", page.canRefresh);
    fields.needs("shelves", page.shelves);
    fields.takes("nextPage", page.nextPageUrl);
}

static void describe(Fields& fields, ArticlePage& article) {
    fields.takes("card", article.card);
    // The cast selects the function for plain pages, which adds their fields to the card. Without
    // it this function would call itself.
    describe(fields, static_cast<Page&>(article));
}

// Framed images open a gallery that begins with them, followed by the other images of their page.
static void openImagesInGallery(const std::vector<Ref<Shelf>>& shelves, std::vector<Ref<Artwork>> pictures) {
    for (const auto& shelf : shelves) {
        if (shelf->contentType != ShelfContentType::framedArtwork) continue;
        for (const auto& item : shelf->items) {
            auto artwork = artworkOf(item);
            if (!artwork) continue;
            // Images are compared by their URL templates, since the gallery's list holds other
            // objects for the same pictures.
            auto own = std::ranges::find(pictures, artwork->urlTemplate, &Artwork::urlTemplate);
            // Moves the item's own picture to the front and keeps the cyclic order. From a, b, c
            // the image b gives b, c, a, and then c gives c, a, b. If the picture is not in the
            // list, own is its end and nothing moves.
            std::ranges::rotate(pictures, own);
            auto open = make<FlowAction>(FlowPage::gallery);
            open->setPageData(pictures);
            item->clickAction = open;
        }
    }
}

// Buttons with the share icon share their page.
static void makeButtonsShare(const Page& page, const std::string& address) {
    // Runs after the page has been read, because the link needs the page's title and address,
    // which a button does not know. An action written for such a button is replaced; other items
    // are left alone.
    for (const auto& shelf : page.shelves) {
        for (const auto& item : shelf->items) {
            auto button = ui::as<RoundedButton>(item);
            if (button && button->showsShareIcon)
                button->clickAction = Storefront::sharing(page.title.value_or(""), address);
        }
    }
}

Ref<Page> Storefront::page(const std::string& address) const {
    // Pages of reviews are generated from the products, so no file is looked up for them.
    if (address.starts_with("reviews/")) return reviewsPage(address);
    const Entry* file = catalogue_->written(address);
    if (!file) return nullptr;
    Ref<Page> page;
    // Articles have a card besides their shelves and need their own type, so the start of the
    // address decides how the entry is read.
    if (address.starts_with("article/")) {
        page = readIfValid<Ref<ArticlePage>>(*file).value_or(nullptr);
    } else {
        page = readIfValid<Ref<Page>>(*file).value_or(nullptr);
    }
    if (!page) return nullptr;
    page->url = Catalogue::url(address);
    // Both steps change items that are already in the shelves, so they come last, once the page is
    // known to be valid.
    openImagesInGallery(page->shelves, framedPictures(address));
    makeButtonsShare(*page, address);
    return page;
}

// Reads a shelf that has an address of its own. It does not get the gallery and sharing actions
// that page() adds to its shelves.
Ref<Shelf> Storefront::shelf(const std::string& address) const {
    const Entry* file = catalogue_->written(address);
    return file ? readIfValid<Ref<Shelf>>(*file).value_or(nullptr) : nullptr;
}

static void describe(Fields& fields, TrendingSearches& searches) {
    fields.takes("title", searches.title);
    fields.needs("terms", searches.terms);
}

// Without a valid entry the result is an empty set of terms, so callers need no check for null.
TrendingSearches Storefront::trendingSearches() const {
    const Entry* file = catalogue_->file("search");
    return file ? readIfValid<TrendingSearches>(*file).value_or(TrendingSearches()) : TrendingSearches();
}

// Search results other than apps and purchases.

static void read(const Entry& entry, TolmId& id) {
    // Files name the item by its address. Reading a whole lockup for the id reuses the check of
    // that address, and the rest of the lockup is dropped. Only podcasts and apps are accepted
    // this way.
    Ref<Lockup> lockup;
    read(entry, lockup);
    id = lockup->tolmId;
}

static void describe(Fields& fields, EditorialSearchResult::Grid& grid) {
    fields.needs("icons", grid.ids);
    fields.takes("type", grid.type);
}

static void describe(Fields& fields, EditorialSearchResult& result) {
    fields.needs("kind", result.kind);
    fields.needs("typeText", result.typeText);
    fields.takes("title", result.title);
    fields.takes("subtitle", result.subtitle);
    fields.takes("grid", result.grid);
}

static void describe(Fields& fields, SearchResult::Ad& ad) {
    fields.needs("item", ad.lockup);
    fields.takes("description", ad.descriptionText);
    // Created here and not read, so every ad has this action, whatever the file says.
    ad.action = make<AdTransparencyAction>();
    ad.action->title = "Ad";
}

static void describe(Fields& fields, Storefront::Promotions& promotions) {
    fields.needs("advertisements", promotions.advertisements);
    fields.needs("editorials", promotions.editorials);
}

// If the entry is missing or invalid there are no promotions, and search() goes on with the
// products of the catalogue alone.
Storefront::Promotions Storefront::promotions() const {
    const Entry* file = catalogue_->file("promotions");
    return file ? readIfValid<Promotions>(*file).value_or(Promotions()) : Promotions();
}

std::vector<Ref<Shelf>> Storefront::ownShelves(const Product& product) const {
    // A product need not have shelves of its own. If it has invalid ones, the result is empty too,
    // and the rest of its page is still shown.
    if (!product.shelves) return {};
    return readIfValid<std::vector<Ref<Shelf>>>(*product.shelves).value_or(std::vector<Ref<Shelf>>());
}

}  // namespace host
