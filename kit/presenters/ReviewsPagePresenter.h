#pragma once

#include "kit/models/Page.h"
#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

// Presents all reviews of a product.
class ReviewsPagePresenter : public BasePagePresenter {
public:
    ReviewsPagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<ReviewsPage>& page);

    std::optional<ui::IndexPath> selectedReviewIndexPath() const;  // the review that the page was opened for

private:
    const Ref<Review> selectedReview_;
};

}  // namespace velmora
