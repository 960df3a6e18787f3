#pragma once

#include <optional>
#include <string>
#include <unordered_map>

#include "platform/base/Observable.h"
#include "platform/base/Url.h"

namespace ui {

struct Review {
    int stars = 0;  // 1…5; 0: none chosen yet
    std::string title, text;

    bool operator==(const Review&) const = default;
};

// What the user has written about products, each under the address for writing it. The host shows it with the others'.
class OwnReviews {
public:
    static OwnReviews& shared();

    std::optional<Review> review(const Url& url) const;
    void setReview(const Url& url, Review review);
    const std::unordered_map<Url, Review>& all() const { return reviews_; }
    [[nodiscard]] Subscription observeChanges(std::function<void()> handler);

private:
    std::unordered_map<Url, Review> reviews_;
    HandlerList<> observers_;
};

}  // namespace ui
