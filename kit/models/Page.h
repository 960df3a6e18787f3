#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/base/Object.h"
#include "kit/base/Options.h"
#include "platform/base/Url.h"

namespace velmora {

struct Artwork;
struct Review;
struct Shelf;
struct TodayCard;

enum class PagePresentationOptions : unsigned { none = 0, largeTitle = 1, largeTitleAsRoot = 2 };

template <>
inline constexpr bool isOptions<PagePresentationOptions> = true;

struct PageContent {  // the fields of Page, for copy()
    std::optional<std::string> title;
    std::optional<ui::Url> url;
    std::vector<Ref<Shelf>> shelves;
    std::optional<ui::Url> nextPageUrl;
    Ref<Artwork> uberArtwork;  // shown in a large header
    PagePresentationOptions presentationOptions = PagePresentationOptions::none;
    bool canRefresh = false;
};

// A page of the store: a list of shelves.
struct Page : ui::Object, PageContent {
    virtual Ref<Page> copy() const;  // override in subclasses that add fields
};

struct ReviewsPage : Page {  // `title` is not displayed
    Ref<Page> copy() const override;

    Ref<Review> selectedReview;
};

struct ArticlePage : Page {
    Ref<Page> copy() const override;

    // Copies the page, or creates one if it is null, and sets its card unless `card` is null. Null if both are null.
    static Ref<ArticlePage> copy(const Ref<ArticlePage>& page, const Ref<TodayCard>& card);

    Ref<TodayCard> card;
};

}  // namespace velmora
