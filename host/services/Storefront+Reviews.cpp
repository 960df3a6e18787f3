/*
 * Builds the pages of customer reviews and the short row of reviews on a product's page. An
 * address gives the product and the index of the first review, and each page links to the next one
 * while reviews remain. The row is built from the first of these pages, so a tap can hand over
 * that page with the review already selected.
 */
#include <algorithm>
#include <charconv>

#include "host/services/Storefront.h"
#include "kit/actions/FlowAction.h"
#include "kit/models/Page.h"
#include "kit/models/Review.h"
#include "kit/models/Shelf.h"

namespace host {

using namespace velmora;

static Ref<Review> reviewBy(const CustomerReview& customer) {
    auto review = make<Review>();
    review->title = customer.title;
    if (customer.daysAgo) review->dateText = dayText(*customer.daysAgo);
    review->rating = unsigned(customer.stars);
    review->reviewerName = customer.reviewer;
    review->text = customer.text;
    if (auto& response = customer.response) review->response = {dayText(response->daysAgo), response->text};
    return review;
}

// Addresses of further pages end with the index of their first review: "reviews/owl-hours/25".
Ref<Page> Storefront::reviewsPage(const std::string& address) const {
    const Product* product = catalogue_->product(address);
    size_t first = 0, number = address.rfind('/') + 1;
    // In "reviews/owl-hours" the last part is not a number, so from_chars leaves first at 0.
    std::from_chars(address.data() + number, address.data() + address.size(), first);
    return product ? reviewsPage(*product, first) : nullptr;
}

Ref<ReviewsPage> Storefront::reviewsPage(const Product& product, size_t first) const {
    constexpr size_t reviewsOnAPage = 25;
    // With 60 reviews the pages hold the indexes 0 to 24, 25 to 49 and 50 to 59. On the last one
    // end equals count, so it gets no next page.
    size_t count = product.reviews.size(), end = std::min(first + reviewsOnAPage, count);
    std::string address = "reviews/" + product.name;
    auto page = make<ReviewsPage>();
    page->title = "Reviews";
    page->url = Catalogue::url(address);
    auto reviews = make<Shelf>(ShelfContentType::reviews);
    for (size_t i = first; i < end; ++i) reviews->items.push_back(reviewBy(product.reviews[i]));
    if (!reviews->items.empty()) page->shelves = {reviews};
    if (end < count) page->nextPageUrl = Catalogue::url(address + "/" + std::to_string(end));
    return page;
}

// Reviews for the product's page. Each opens the page of all reviews at its position.
Ref<Shelf> Storefront::firstReviews(const Product& product) const {
    // Must not exceed reviewsOnAPage, since the loop uses its index on the first page's items.
    constexpr size_t most = 8;
    auto all = reviewsPage(product);
    auto shelf = make<Shelf>(ShelfContentType::reviews);
    shelf->isHorizontal = true;
    for (size_t i = 0; i < std::min(most, product.reviews.size()); ++i) {
        // Each action gets its own copy, since selectedReview differs from one to the next.
        auto page = ui::as<ReviewsPage>(all->copy());
        page->selectedReview = ui::as<Review>(all->shelves.front()->items[i]);
        auto action = make<FlowAction>(FlowPage::reviews, *all->url);
        action->setPageData(page);
        auto review = reviewBy(product.reviews[i]);
        review->clickAction = action;
        shelf->items.push_back(review);
    }
    return shelf;
}

}  // namespace host
