#pragma once

#include "host/services/Entry.h"
#include "kit/models/AppPlatform.h"
#include "kit/models/ArtworkStyle.h"
#include "kit/models/Badge.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "platform/base/Date.h"
#include "platform/graphics/Geometry.h"

// What the catalogue holds, as it is written in its files.

namespace host {

inline void read(const Entry& entry, velmora::AppPlatform& platform) {
    using enum velmora::AppPlatform;
    platform = readCase<desktop>(
        entry,
        {{{phone, "phone"}, {pad, "pad"}, {messages, "messages"}, {watch, "watch"}, {tv, "tv"}, {desktop, "desktop"}}});
}

// A picture that the catalogue has: "scenes/harbour".
struct PictureName {
    std::string text;
};
void read(const Entry& entry, PictureName& name);

ui::Date dateBefore(int days);     // that many days ago
std::string dayText(int daysAgo);  // "Today", "Monday", "March 3", "Mar 3, 2025"

struct CustomerReview {
    struct Response {
        int daysAgo = 0;
        std::string text;
    };

    int stars = 0;
    std::string reviewer;
    std::optional<int> daysAgo;
    std::optional<std::string> title, text;
    std::optional<Response> response;  // of the maker
};

// What a podcast and an app have in common.
struct Product {
    std::string name;  // in addresses, and of its picture
    std::string title, maker, summary;
    std::vector<int> ratings;  // how many gave five stars, four, …
    std::vector<CustomerReview> reviews;
    std::optional<Entry> shelves;  // what its page shows besides

    int ratingCount() const;
    double averageRating() const;
};

struct Category;
struct Podcast;

struct Episode {
    std::string title;
    std::optional<std::string> summary;
    int daysAgo = 0, minutes = 0;
    bool isExplicit = false;

    const Podcast* podcast = nullptr;
    int number = 0;  // counted from the oldest: a new one changes no other

    std::string name() const;  // "owl-hours/6"
    std::string address() const { return "episode/" + name(); }
    double duration() const { return minutes * 60.0; }  // in seconds
};

struct Podcast : Product {
    int listeners = 0;  // decide its place in the charts
    bool isCoverMissing = false;
    std::optional<PictureName> header;  // its large picture
    std::vector<Episode> episodes;      // the newest first

    const Category* category = nullptr;

    std::string address() const { return "podcast/" + name; }
};

// Its podcasts have charts of their own.
struct Category {
    std::string name, title;
    std::vector<Podcast> podcasts;
    bool hasAllCharts = false;  // four instead of two

    std::string address() const { return "charts/" + name; }
};

// One of the things said of an app in a few signs. What its ratings say follows from them.
struct AppBadge {
    velmora::BadgeKind kind = velmora::BadgeKind::other;
    std::string caption;  // {} stands for the number of ratings
    std::optional<std::string> compactCaption, value;
};

struct App;

// Something that is bought inside an app.
struct Purchase {
    std::string name, title, summary, price;
    velmora::InAppPurchaseTheme theme = velmora::InAppPurchaseTheme::standard;

    const App* app = nullptr;

    std::string address() const;
    std::string picture() const;
};

struct App : Product {
    struct Screens {
        velmora::AppPlatform platform = velmora::AppPlatform::phone;
        std::optional<PictureName> video;  // the still
        std::vector<PictureName> pictures;
    };

    int number = 0;  // names it in the system's own services
    std::string tagline;
    std::optional<std::string> price;  // none: it costs nothing
    velmora::ArtworkStyle iconStyle = velmora::ArtworkStyle::roundedRect;
    std::vector<Screens> screens;
    std::optional<PictureName> header;   // its large picture
    std::optional<PictureName> trailer;  // the still
    std::optional<std::string> version, releaseNotes;
    int daysSinceUpdate = 0;
    std::vector<Purchase> purchases;
    std::vector<AppBadge> badges;
    bool canBeShared = false;

    std::string address() const { return "app/" + name; }
    std::string bundleId() const { return "example.quellan." + name; }
};

// A video over one of the pictures.
struct Clip {
    PictureName still;
    int seconds = 0;

    static constexpr int secondsOfSound = 20;  // of an episode, which repeats them

    ui::Size size(const Catalogue& catalogue) const;  // in pixels
};

void describe(Fields& fields, Category& category);
void describe(Fields& fields, Podcast& podcast);
void describe(Fields& fields, App& app);
void describe(Fields& fields, Clip& clip);

}  // namespace host
