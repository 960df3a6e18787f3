#pragma once

#include "platform/base/Error.h"
#include "platform/base/Url.h"
#include "platform/controllers/InputPage.h"
#include "platform/services/OwnReviews.h"
#include "platform/services/StorePage.h"

namespace ui {

class ReviewForm;

// Asks an installed app to sell one of its products.
class PurchaseIntent {
public:
    using Receiver = std::function<void(const PurchaseIntent&)>;

    static std::optional<PurchaseIntent> create(std::string bundleId, std::string productId);  // none without either
    static void setReceiver(Receiver receiver);  // the host says what such an app does

    const std::string& bundleId() const { return bundleId_; }
    const std::string& productId() const { return productId_; }
    void send(std::function<void(Ref<Error> error)> completion) const;

private:
    PurchaseIntent(std::string bundleId, std::string productId);

    std::string bundleId_, productId_;
};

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

// Who is signed in to the store. Its Done button closes it.
class AccountPage : public StorePage {
public:
    explicit AccountPage(std::optional<Url> url = {});  // of the store's own page about the account

protected:
    Ref<View> makeContent() override;

private:
    std::optional<Url> url_;
};

}  // namespace ui
