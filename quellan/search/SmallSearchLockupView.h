#pragma once

#include "quellan/lockups/SmallLockupView.h"

namespace quellan {

class ReviewRatingView;

// A small lockup with its item's rating, if there is one, below the subtitle.
class SmallSearchLockupView : public SmallLockupView {
public:
    SmallSearchLockupView();

    void apply(const Lockup& lockup) override;

    bool includeRatings() const;

    void layoutSubviews() override;

private:
    void setIncludeRatings(bool include);

    const Ref<ReviewRatingView> userRatingView_;
    const Ref<DynamicTypeLabel> ratingCountLabel_;
};

}  // namespace quellan
