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

    virtual void didFinish(ComposeReviewPage& page) = 0;  // sent or given up: the delegate closes it
};

// A form for the user's own review of a product. It begins with what was written before.
class ComposeReviewPage : public StorePage, public InputPage {
public:
    explicit ComposeReviewPage(Url url);

    const Weak<ComposeReviewPageDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<ComposeReviewPageDelegate> delegate) { delegate_ = std::move(delegate); }

    bool holdsUnsentInput() const override;  // other than what was written before

protected:
    Ref<View> makeContent() override;

private:
    Review formerReview() const;
    void allowSending();  // as soon as there are stars
    void send();
    void finish();

    Url url_;
    Weak<ComposeReviewPageDelegate> delegate_;
    Ref<ReviewForm> form_;
};

}  // namespace ui
