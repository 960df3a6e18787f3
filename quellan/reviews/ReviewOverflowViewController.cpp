/*
 * Fills a scroll view with one review cell whose texts are both expanded, and closes the page when
 * it is pulled down far enough. The cell is filled once, on loading, and measured again in each
 * layout pass for the current width.
 */
#include "quellan/reviews/ReviewOverflowViewController.h"

#include <algorithm>

#include "quellan/views/RoundedCornerView.h"

namespace quellan {

static constexpr double pullToDismiss = 50;
static constexpr ProductReviewCollectionViewCell::Expansion whole{true, true};

void ReviewOverflowViewController::viewDidLoad() {
    MeasuredPage::viewDidLoad();
    view().setBackgroundColor(reviewCell_->contentView().backgroundColor());
    scrollView_->setInsetAdjustment(ui::InsetAdjustment::never);
    scrollView_->setAlwaysBounceVertical(true);
    scrollView_->setDelegate(this);
    view().addSubview(scrollView_);
    fillSuperview(*scrollView_);
    reviewCell_->apply(*review_, whole);
    scrollView_->addSubview(reviewCell_);
}

void ReviewOverflowViewController::viewDidLayoutSubviews() {
    MeasuredPage::viewDidLayoutSubviews();
    ui::Size size = ProductReviewCollectionViewCell::size(*review_, whole, view().bounds().width, *this);
    // A short review is stretched to the height of the scroll view, so that the card covers the
    // page.
    size.height = std::max(size.height, scrollView_->frame().height);
    reviewCell_->setFrame({{}, size});
    scrollView_->setContentSize(size);
}

void ReviewOverflowViewController::viewWillDisappear(bool animated) {
    MeasuredPage::viewWillDisappear(animated);
    scrollView_->setContentOffset({});
}

void ReviewOverflowViewController::willEndDragging(ui::ScrollView& scrollView, ui::Point, ui::Point& target) {
    // The sum is 0 at the top and negative while the content is pulled down: -60 closes the page,
    // -30 does not.
    if (scrollView.contentOffset().y + scrollView.contentInset().top > -pullToDismiss) return;
    // Keeps the content where it was released instead of letting it spring back while the page
    // closes.
    target = scrollView.contentOffset();
    dismissAnimated(true);
}

}  // namespace quellan
