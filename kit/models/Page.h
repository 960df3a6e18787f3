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

struct PageContent {  // what copies of a page share
    std::optional<std::string> title;
    std::optional<ui::Url> url;
    std::vector<Ref<Shelf>> shelves;
    std::optional<ui::Url> nextPageUrl;
    Ref<Artwork> uberArtwork;  // the large header
    PagePresentationOptions presentationOptions = PagePresentationOptions::none;
    bool canRefresh = false;
};

// A page of the store: shelves below each other.
struct Page : ui::Object, PageContent {};

struct ReviewsPage : Page {
    Ref<Review> selectedReview;
};

struct ArticlePage : Page {
    // The page with another card. Without a card it keeps its own; none without either.
    static Ref<ArticlePage> copy(const Ref<ArticlePage>& page, const Ref<TodayCard>& card);

    Ref<TodayCard> card;
};

}  // namespace velmora
