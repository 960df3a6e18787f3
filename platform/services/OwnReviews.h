#pragma once

#include <map>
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

// What users have written about products, each under the address for writing it. A host may show it with the others'.
class OwnReviews {
public:
    using Reviews = std::unordered_map<Url, Review>;

    static OwnReviews& shared();
    static std::string currentUser();  // the name of who is signed in to the store; empty: nobody

    std::optional<Review> review(const Url& url) const;  // the current user's
    void setReview(const Url& url, Review review, const std::string& user = currentUser());
    const std::map<std::string, Reviews>& all() const { return reviews_; }  // by user
    [[nodiscard]] Subscription observeChanges(std::function<void()> handler);

private:
    std::map<std::string, Reviews> reviews_;
    HandlerList<> observers_;
};

}  // namespace ui
