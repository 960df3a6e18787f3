#pragma once

#include <map>
#include <optional>
#include <string>
#include <unordered_map>

#include "platform/base/Observable.h"
#include "platform/base/Url.h"

namespace ui {

struct Review {
    int stars = 0;  // 1…5, or 0 until the user has chosen
    std::string title, text;

    bool operator==(const Review&) const = default;
};

// Reviews written on this device, which a host can show among others. The key is the URL of the ComposeReviewPage.
class OwnReviews {
public:
    using Reviews = std::unordered_map<Url, Review>;

    static OwnReviews& shared();
    static std::string currentUser();  // name of the user signed in to the store; empty if nobody is

    std::optional<Review> review(const Url& url) const;  // written by the current user
    void setReview(const Url& url, Review review, const std::string& user = currentUser());
    const std::map<std::string, Reviews>& all() const { return reviews_; }  // the keys are the users' names
    [[nodiscard]] Subscription observeChanges(std::function<void()> handler);

private:
    std::map<std::string, Reviews> reviews_;
    HandlerList<> observers_;
};

}  // namespace ui
