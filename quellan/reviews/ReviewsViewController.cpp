/*
 * Connects the list of reviews to its data source and to a page that shows one review in full. The
 * data source reports a tap through a handler, presentOverflow() shows the page with a custom
 * transition, and a change of traits closes it again. An earlier page is dismissed before a new
 * one is presented.
 */
#include "quellan/reviews/ReviewsViewController.h"

#include "kit/base/LocalizedString.h"

namespace quellan {

ReviewsViewController::ReviewsViewController(Ref<ReviewsPagePresenter> presenter,
                                             const Ref<ArtworkLoader>& artworkLoader)
    : BaseShelfViewController(presenter, artworkLoader, make<ReviewsPageDataSource>(presenter)),
      presenter_(std::move(presenter)),
      overflowTransitioningDelegate_(make<MoreOverflowTransitioning>(this)) {
    setTitle(localizedString("PRODUCT_SECTION_REVIEWS"));
    setPrefersLargeTitle(true);
    shelfDataSource().setPresentModalReviewHandler(
        [self = Weak<ReviewsViewController>(this)](const Ref<Review>& review, ui::IndexPath path) {
            if (auto page = self.lock()) page->presentOverflow(review, path);
        });
}

void ReviewsViewController::viewWillAppear(bool animated) {
    BaseShelfViewController::viewWillAppear(animated);
    auto selected = presenter_->selectedReviewIndexPath();
    if (!selected) return;
    // Expanding comes first, so that the reload measures the full texts, and scrolling comes last,
    // so that it works with the new height.
    shelfDataSource().expand(*selected);
    reloadItem(*selected);
    collectionView().scrollToItem(*selected, ui::ScrollPosition::top, false);
}

void ReviewsViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    BaseShelfViewController::traitCollectionDidChange(previous);
    dismissOverflow();
}

void ReviewsViewController::presentOverflow(const Ref<Review>& review, ui::IndexPath path) {
    dismissOverflow();
    auto page = make<ReviewOverflowViewController>(review);
    page->setModalPresentationStyle(ui::ModalPresentationStyle::custom);
    overflowTransitioningDelegate_->setSelectedIndexPath(path);
    page->setTransitioningDelegate(overflowTransitioningDelegate_);
    present(page, true);
    // Held weakly: once the user has closed the page and it is released, dismissOverflow() finds
    // nothing to do.
    overflow_ = page;
}

void ReviewsViewController::dismissOverflow() {
    auto page = overflow_.lock();
    if (!page) return;
    page->dismissAnimated(false);
    overflowTransitioningDelegate_->showSelectedCell();
}

}  // namespace quellan
