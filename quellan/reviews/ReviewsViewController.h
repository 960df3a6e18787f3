#pragma once

#include "kit/presenters/ReviewsPagePresenter.h"
#include "quellan/reviews/MoreOverflowTransitioning.h"
#include "quellan/reviews/ReviewOverflowViewController.h"
#include "quellan/reviews/ReviewsPageDataSource.h"
#include "quellan/shelves/BaseShelfViewController.h"

namespace quellan {

// All reviews of a product. If opened for one of them, scrolls to that review and, except on wide tablets, expands it.
class ReviewsViewController : public BaseShelfViewController {
public:
    ReviewsViewController(Ref<ReviewsPagePresenter> presenter, const Ref<ArtworkLoader>& artworkLoader);

    void viewWillAppear(bool animated) override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

private:
    ReviewsPageDataSource& shelfDataSource() const {
        return static_cast<ReviewsPageDataSource&>(BaseShelfViewController::shelfDataSource());
    }
    void presentOverflow(const Ref<Review>& review, ui::IndexPath path);
    void dismissOverflow();

    const Ref<ReviewsPagePresenter> presenter_;
    const Ref<MoreOverflowTransitioning> overflowTransitioningDelegate_;
    Weak<ReviewOverflowViewController> overflow_;
};

}  // namespace quellan
