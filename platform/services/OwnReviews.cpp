#include "platform/services/OwnReviews.h"

#include "platform/services/StoreAccount.h"

namespace ui {

OwnReviews& OwnReviews::shared() {
    static OwnReviews reviews;
    return reviews;
}

std::string OwnReviews::currentUser() {
    const auto& account = AccountStore::shared().activeAccount();
    return account ? account->name : "";
}

std::optional<Review> OwnReviews::review(const Url& url) const {
    auto own = reviews_.find(currentUser());
    if (own == reviews_.end()) return {};
    auto found = own->second.find(url);
    return found == own->second.end() ? std::nullopt : std::optional(found->second);
}

void OwnReviews::setReview(const Url& url, Review review, const std::string& user) {
    reviews_[user][url] = std::move(review);
    for (const auto& handler : observers_.current()) handler();
}

Subscription OwnReviews::observeChanges(std::function<void()> handler) { return observers_.add(std::move(handler)); }

}  // namespace ui
