#pragma once

#include "platform/base/Url.h"
#include "platform/controllers/InputPage.h"
#include "platform/services/OwnReviews.h"
#include "platform/services/StorePage.h"

namespace ui {

class ReviewForm;
class ComposeReviewPage;

class ComposeReviewPageDelegate {
public:
    virtual ~ComposeReviewPageDelegate() = default;

    virtual void didFinish(ComposeReviewPage& page) = 0;  // the user sent the review or cancelled: close the page
};

// A form for the user's own review of a product, filled in with an earlier review.
class ComposeReviewPage : public StorePage, public InputPage {
public:
    explicit ComposeReviewPage(Url url);

    const Weak<ComposeReviewPageDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<ComposeReviewPageDelegate> delegate) { delegate_ = std::move(delegate); }

    bool hasUnsentInput() const override;  // whether the form differs from the earlier review

protected:
    Ref<View> makeContent() override;

private:
    Review formerReview() const;
    void allowSending();  // enables the Send button if stars were chosen
    void send();
    void finish();

    Url url_;
    Weak<ComposeReviewPageDelegate> delegate_;
    Ref<ReviewForm> form_;
};

}  // namespace ui
