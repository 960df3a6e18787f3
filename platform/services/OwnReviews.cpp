#include "platform/services/OwnReviews.h"

namespace ui {

OwnReviews& OwnReviews::shared() {
    static OwnReviews reviews;
    return reviews;
}

std::optional<Review> OwnReviews::review(const Url& url) const {
    auto found = reviews_.find(url);
    return found == reviews_.end() ? std::nullopt : std::optional(found->second);
}

void OwnReviews::setReview(const Url& url, Review review) {
    reviews_[url] = std::move(review);
    for (const auto& handler : observers_.current()) handler();
}

Subscription OwnReviews::observeChanges(std::function<void()> handler) { return observers_.add(std::move(handler)); }

}  // namespace ui
