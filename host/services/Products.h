#pragma once

#include "host/services/Entry.h"
#include "kit/models/AppPlatform.h"
#include "kit/models/ArtworkStyle.h"
#include "kit/models/Badge.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "platform/base/Date.h"
#include "platform/graphics/Geometry.h"

// The items of the catalogue. Their members are named like the fields in its files.

namespace host {

inline void read(const Entry& entry, velmora::AppPlatform& platform) {
    using enum velmora::AppPlatform;
    platform = readCase<other>(entry, {{{phone, "phone"},
                                        {pad, "pad"},
                                        {messages, "messages"},
                                        {watch, "watch"},
                                        {tv, "tv"},
                                        {desktop, "desktop"},
                                        {other, "other"}}});
}

// The name of an image in the catalogue, such as "scenes/harbour".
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
    std::optional<Response> response;  // written by the product's maker
};

// The common members of podcasts and apps.
struct Product {
    std::string name;  // in its address and in the name of its image
    std::string title, maker, summary;
    std::vector<int> ratings;  // number of ratings with five stars, four stars, …
    std::vector<CustomerReview> reviews;
    std::optional<Entry> shelves;  // additional shelves on its page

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
    int number = 0;  // the oldest is 1, so that new episodes don't change the others

    std::string name() const;  // "owl-hours/6"
    std::string address() const { return "episode/" + name(); }
    double duration() const { return minutes * 60.0; }  // in seconds
};

struct Podcast : Product {
    int listeners = 0;  // determines its position in the charts
    bool isCoverMissing = false;
    std::optional<PictureName> header;  // large image at the top of its page
    std::vector<Episode> episodes;      // newest first

    const Category* category = nullptr;

    std::string address() const { return "podcast/" + name; }
};

// A category of podcasts, with its own charts.
struct Category {
    std::string name, title;
    std::vector<Podcast> podcasts;
    bool hasAllCharts = false;  // four charts instead of two

    std::string address() const { return "charts/" + name; }
};

// A short fact on an app's page. Badges of the kind `rating` show the app's average rating, and need no value.
struct AppBadge {
    velmora::BadgeKind kind = velmora::BadgeKind::other;
    std::string caption;  // "{}" is replaced by the number of ratings
    std::optional<std::string> compactCaption, value;
};

struct App;

// An in-app purchase.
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
        std::optional<PictureName> video;  // its preview image
        std::vector<PictureName> pictures;
    };

    int number = 0;  // identifies the app in the system's services
    std::string tagline;
    std::optional<std::string> price;  // nullopt: free
    velmora::ArtworkStyle iconStyle = velmora::ArtworkStyle::roundedRect;
    std::vector<Screens> screens;
    std::optional<PictureName> header;   // large image at the top of its page
    std::optional<PictureName> trailer;  // its preview image
    std::optional<std::string> version, releaseNotes;
    int daysSinceUpdate = 0;
    std::vector<Purchase> purchases;
    std::vector<AppBadge> badges;
    bool canBeShared = false;

    std::string address() const { return "app/" + name; }
    std::string bundleId() const { return "example.quellan." + name; }
};

// A video, identified by its preview image.
struct Clip {
    PictureName still;
    int seconds = 0;

    static constexpr int secondsOfSound = 20;  // duration of Catalogue::sound(), which episodes repeat

    ui::Size size(const Catalogue& catalogue) const;  // in pixels
};

void describe(Fields& fields, Category& category);
void describe(Fields& fields, Podcast& podcast);
void describe(Fields& fields, App& app);
void describe(Fields& fields, Clip& clip);

}  // namespace host
