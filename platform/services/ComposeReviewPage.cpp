#include "platform/services/ComposeReviewPage.h"

#include "platform/base/Bundle.h"
#include "platform/services/ReviewForm.h"

namespace ui {

ComposeReviewPage::ComposeReviewPage(Url url) : url_(std::move(url)) {
    setTitle(Bundle::main().text("REVIEW"));
    navigationItem().setLeftItem(
        make<BarButtonItem>(BarButtonItem::Kind::cancel, [this](BarButtonItem&) { finish(); }));
    auto send = make<BarButtonItem>(BarButtonItem::Kind::done, [this](BarButtonItem&) { this->send(); });
    send->setTitle(Bundle::main().text("REVIEW_SEND"));
    navigationItem().setRightItem(send);
}

Ref<View> ComposeReviewPage::makeContent() {
    form_ = make<ReviewForm>();
    form_->setReview(formerReview());
    form_->setOnChange([this] {
        allowSending();
        view().setNeedsLayout();
    });
    allowSending();
    return form_;
}

Review ComposeReviewPage::formerReview() const { return OwnReviews::shared().review(url_).value_or(Review()); }

bool ComposeReviewPage::hasUnsentInput() const { return form_ && form_->review() != formerReview(); }

void ComposeReviewPage::allowSending() { navigationItem().rightItem()->setEnabled(form_->review().stars > 0); }

void ComposeReviewPage::send() {
    OwnReviews::shared().setReview(url_, form_->review());
    finish();
}

void ComposeReviewPage::finish() {
    if (auto delegate = delegate_.lock()) delegate->didFinish(*this);
}

}  // namespace ui
