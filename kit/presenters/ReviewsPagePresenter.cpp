/*
 * Finds the row of the review that the page was opened for by walking through the sections that
 * BasePagePresenter provides.
 */
#include "kit/presenters/ReviewsPagePresenter.h"

namespace velmora {

ReviewsPagePresenter::ReviewsPagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<ReviewsPage>& page)
    : BasePagePresenter(std::move(store), page, {}), selectedReview_(page->selectedReview) {}

std::optional<ui::IndexPath> ReviewsPagePresenter::selectedReviewIndexPath() const {
    // The condition includes selectedReview_, so nothing is searched or matched if the page has no
    // selected review.
    for (int section = 0; selectedReview_ && section < sectionCount(); ++section) {
        for (int item = 0; item < numberOfRows(section); ++item)
            if (model({section, item}) == selectedReview_) return ui::IndexPath{section, item};
    }
    return {};
}

}  // namespace velmora
