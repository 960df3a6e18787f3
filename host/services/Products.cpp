/*
 * Turns the entries of the catalogue's files into podcasts, apps, categories and clips, and
 * computes what is derived from them, such as ratings, addresses and video sizes. Each describe()
 * binds field names to members, with needs() for required fields and takes() for those that may be
 * absent. Nested items are read through the describe() or read() overload for their type. Pointers
 * back to the owner, such as Episode::podcast, are not set here, although name() and address()
 * rely on them.
 */
#include "host/services/Products.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "host/services/Catalogue.h"
#include "host/services/MadeUpReviews.h"
#include "kit/base/Localization.h"
#include "platform/base/Text.h"

namespace host {

static void read(const Entry& entry, velmora::InAppPurchaseTheme& theme) {
    using enum velmora::InAppPurchaseTheme;
    theme = readCase<spotlight>(
        entry, {{{standard, "standard"}, {light, "light"}, {shaded, "shaded"}, {spotlight, "spotlight"}}});
}

static void read(const Entry& entry, velmora::ArtworkStyle& style) {
    using enum velmora::ArtworkStyle;
    style = readCase<iap>(entry, {{{roundedRect, "roundedRect"}, {round, "round"}, {pill, "pill"}, {iap, "iap"}}});
}

static void read(const Entry& entry, velmora::BadgeKind& kind) {
    using enum velmora::BadgeKind;
    kind = readCase<other>(entry, {{{rating, "rating"},
                                    {contentRating, "contentRating"},
                                    {chartPosition, "chartPosition"},
                                    {editorsChoice, "editorsChoice"},
                                    {other, "other"}}});
}

// Checks the name while the catalogue is read, since Clip::size() later uses the picture without
// testing for null.
void read(const Entry& entry, PictureName& name) {
    name.text = entry.text();
    if (!entry.catalogue->picture(name.text)) entry.fail("is not the name of an image");
}

// Keeps the present time of day, as it goes back in steps of exactly 24 hours.
ui::Date dateBefore(int days) { return {ui::Date::now().secondsSince1970 - days * 86'400.0}; }

std::string dayText(int daysAgo) {
    if (daysAgo == 0) return "Today";
    ui::Date day = dateBefore(daysAgo);
    // A weekday's name is unambiguous only up to six days back; after seven the same name would
    // return. The text is empty if there is none for the date.
    return daysAgo < 7 ? ui::dateText(day, "EEEE") : velmora::Localization::playedDate(day).value_or("");
}

int Product::ratingCount() const { return std::accumulate(ratings.begin(), ratings.end(), 0); }

double Product::averageRating() const {
    double stars = 0;
    // The first count is for five stars, so {3, 1} gives 5 * 3 + 4 * 1 = 19 stars, and an average
    // of 19 / 4 = 4.75. Lists must stay within five counts, as 5 - i is unsigned and would wrap
    // around below zero.
    for (size_t i = 0; i < ratings.size(); ++i) stars += double(5 - i) * ratings[i];
    // Without ratings, the average is 0 rather than a division by zero.
    return ratingCount() ? stars / ratingCount() : 0;
}

std::string Episode::name() const { return podcast->name + "/" + std::to_string(number); }
std::string Purchase::address() const { return "purchase/" + app->name + "/" + name; }
std::string Purchase::picture() const { return "purchases/" + app->name + "-" + name; }

static void describe(Fields& fields, CustomerReview::Response& response) {
    fields.needs("daysAgo", response.daysAgo);
    fields.needs("text", response.text);
}

static void describe(Fields& fields, CustomerReview& review) {
    fields.needs("stars", review.stars);
    fields.takes("daysAgo", review.daysAgo);
    fields.needs("reviewer", review.reviewer);
    fields.takes("title", review.title);
    fields.takes("text", review.text);
    fields.takes("response", review.response);
}

static void describeProduct(Fields& fields, Product& product) {
    fields.needs("name", product.name);
    fields.needs("title", product.title);
    fields.needs("maker", product.maker);
    fields.needs("summary", product.summary);
    fields.needs("ratings", product.ratings);
    fields.takes("reviews", product.reviews);
    // Runs after the written reviews were read, so that generated ones follow them. Numbers start
    // at 0 for each product: a value of 3 appends the reviews 0, 1 and 2, which are the same for
    // every product.
    if (int further = 0; fields.takes("furtherReviews", further))
        for (int number = 0; number < further; ++number) product.reviews.push_back(madeUpReview(number));
    fields.takes("shelves", product.shelves);
}

static void describe(Fields& fields, Episode& episode) {
    fields.needs("title", episode.title);
    fields.takes("summary", episode.summary);
    fields.needs("daysAgo", episode.daysAgo);
    fields.needs("minutes", episode.minutes);
    fields.takes("isExplicit", episode.isExplicit);
}

void describe(Fields& fields, Podcast& podcast) {
    describeProduct(fields, podcast);
    fields.needs("listeners", podcast.listeners);
    fields.takes("isCoverMissing", podcast.isCoverMissing);
    fields.takes("header", podcast.header);
    fields.needs("episodes", podcast.episodes);
}

void describe(Fields& fields, Category& category) {
    fields.needs("title", category.title);
    fields.needs("podcasts", category.podcasts);
    fields.takes("hasAllCharts", category.hasAllCharts);
}

static void describe(Fields& fields, Purchase& purchase) {
    fields.needs("name", purchase.name);
    fields.needs("title", purchase.title);
    fields.needs("summary", purchase.summary);
    fields.needs("price", purchase.price);
    fields.takes("theme", purchase.theme);
}

static void describe(Fields& fields, AppBadge& badge) {
    fields.needs("kind", badge.kind);
    fields.needs("caption", badge.caption);
    fields.takes("compactCaption", badge.compactCaption);
    fields.takes("value", badge.value);
}

static void describe(Fields& fields, App::Screens& screens) {
    fields.needs("platform", screens.platform);
    fields.takes("video", screens.video);
    fields.needs("pictures", screens.pictures);
}

void describe(Fields& fields, App& app) {
    describeProduct(fields, app);
    fields.needs("number", app.number);
    fields.needs("tagline", app.tagline);
    fields.takes("price", app.price);
    fields.takes("iconStyle", app.iconStyle);
    fields.takes("screens", app.screens);
    fields.takes("header", app.header);
    fields.takes("trailer", app.trailer);
    fields.takes("version", app.version);
    fields.takes("daysSinceUpdate", app.daysSinceUpdate);
    fields.takes("releaseNotes", app.releaseNotes);
    fields.takes("purchases", app.purchases);
    fields.takes("badges", app.badges);
    fields.takes("canBeShared", app.canBeShared);
}

void describe(Fields& fields, Clip& clip) {
    fields.needs("still", clip.still);
    fields.needs("seconds", clip.seconds);
}

// Fits the picture into 1280 by 720 pixels in either orientation, without enlarging it. A picture
// of 1000 by 3000 is limited by its longer side: the scale is 1280 / 3000, which gives 426 by
// 1280.
ui::Size Clip::size(const Catalogue& catalogue) const {
    constexpr double longest = 1280, shortest = 720;
    ui::Size picture = catalogue.picture(still.text)->size;
    auto [less, more] = std::minmax(picture.width, picture.height);
    double scale = std::min({shortest / less, longest / more, 1.0});
    // Halving before rounding and doubling after it yields an even number: 426.67 becomes 213.33,
    // 213 and then 426.
    auto even = [&](double length) { return 2 * std::round(length * scale / 2); };  // required for videos
    return {even(picture.width), even(picture.height)};
}

}  // namespace host
