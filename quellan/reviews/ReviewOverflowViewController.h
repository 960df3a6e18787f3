/*
 * Holds one review, a scroll view and a single cell for a page that shows the review in full; the
 * page is its own scroll view delegate, which is how it learns of the pull.
 */
#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/lists/ScrollView.h"
#include "quellan/reviews/ProductReviewCollectionViewCell.h"

namespace quellan {

// Shows a whole review. Pulling it down closes the page.
class ReviewOverflowViewController : public MeasuredPage<ui::ViewController>, public virtual ui::ScrollViewDelegate {
public:
    explicit ReviewOverflowViewController(Ref<Review> review) : review_(std::move(review)) {}

    ui::ScrollView& scrollView() const { return *scrollView_; }

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    void viewWillDisappear(bool animated) override;
    void willEndDragging(ui::ScrollView& scrollView, ui::Point velocity, ui::Point& target) override;

private:
    const Ref<Review> review_;
    const Ref<ui::ScrollView> scrollView_ = make<ui::ScrollView>();
    // Made directly and kept as long as the page, not dequeued from a list.
    const Ref<ProductReviewCollectionViewCell> reviewCell_ = make<ProductReviewCollectionViewCell>();
};

}  // namespace quellan
