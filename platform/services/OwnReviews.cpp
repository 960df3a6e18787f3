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

}  // namespace ui
