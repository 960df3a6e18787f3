/*
 * Adds a line with stars and a rating count to a small lockup, if it has both. apply() decides
 * this and stores the choice as the visibility of the views, which layoutSubviews() reads back.
 * The base class lays out the texts first, and the rating is then placed relative to them.
 */
#include "quellan/search/SmallSearchLockupView.h"

#include <algorithm>

#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/ReviewRatingView.h"

namespace quellan {

namespace {

constexpr double userRatingRightMargin = 5;
constexpr ui::Color ratingCountColor{0.811614f, 0.811446f, 0.832067f};

}  // namespace

SmallSearchLockupView::SmallSearchLockupView()
    : userRatingView_(make<ReviewRatingView>()),
      ratingCountLabel_(make<DynamicTypeLabel>(FontUseCase::lockupSubtitle)) {
    userRatingView_->setStarSize(StarSize::xxSmall);
    userRatingView_->setTintColor(ui::Color::gray());
    ratingCountLabel_->setTextColor(ratingCountColor);
    addSubviews({userRatingView_, ratingCountLabel_});
    setIncludeRatings(false);
}

void SmallSearchLockupView::apply(const Lockup& lockup) {
    SmallLockupView::apply(lockup);
    userRatingView_->setRating(lockup.rating.value_or(0));
    ratingCountLabel_->setText(lockup.ratingCountText);
    // Tests that both are present, so a rating of 0 with a count is still shown.
    setIncludeRatings(lockup.rating && lockup.ratingCountText);
}

bool SmallSearchLockupView::includeRatings() const { return !userRatingView_->isHidden(); }

void SmallSearchLockupView::setIncludeRatings(bool include) {
    userRatingView_->setHidden(!include);
    ratingCountLabel_->setHidden(!include);
    // The rating takes the room of the second line of text.
    setLabelLineCount(include ? 1 : 2);
}

// The texts move up to make room for the rating.
void SmallSearchLockupView::layoutSubviews() {
    SmallLockupView::layoutSubviews();
    if (!includeRatings()) return;
    // Negative when the title lies below the top margin: with a margin at 8 and a title at 20, the
    // texts move by -12.
    double shift = marginRect(*this).y - titleLabel().frame().y;
    for (ui::View* view : std::initializer_list<ui::View*>{&titleLabel(), &subtitleLabel(), &subtitleButton()})
        view->setFrame(view->frame().offset(0, shift));

    double x = titleLabel().frame().x,
           baseline = subtitleLabel().lastBaselineMaxY() + subtitleLineSpace.value(traitCollection());
    ui::Size stars = userRatingView_->sizeThatFits(bounds().size());
    userRatingView_->setFrame({{x, baseline - stars.height}, stars});
    double start = x + stars.width + userRatingRightMargin, end = offerButton().frame().x - labelButtonMargin;
    ui::Size count = ratingCountLabel_->sizeThatFits(bounds().size());
    // The count gets at most the space left before the button: from 90 to 200, a text 130 wide
    // gets 110. If the button leaves no space, the width is 0, not negative.
    placeLabel(*ratingCountLabel_, {start, baseline}, {std::clamp(end - start, 0.0, count.width), count.height});
}

}  // namespace quellan
