#pragma once

#include <map>

#include "quellan/reviews/ProductReviewCollectionViewCell.h"
#include "quellan/shelves/ShelfDataSource.h"

namespace quellan {

// Shows the reviews of a product, each as far open as the user wants it. Where there is room beside them, a review that
// is cut is shown whole in a place of its own.
class ReviewsPageDataSource : public ShelfDataSource {
public:
    using Expansion = ProductReviewCollectionViewCell::Expansion;

    using ShelfDataSource::ShelfDataSource;

    void expand(ui::IndexPath path) { expandedIndexes_[path] = {true, true}; }
    void setPresentModalReviewHandler(std::function<void(const Ref<Review>&, ui::IndexPath)> handler) {
        presentModalReviewHandler_ = std::move(handler);
    }

    void willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                     const PageTraitEnvironment& page, ui::CollectionView& list) override;
    ui::Size sizeForItem(ui::IndexPath path, const PageTraitEnvironment& page, ui::CollectionView& list) override;
    double minimumLineSpacing(int section, const PageTraitEnvironment& page) override;

private:
    Expansion expansion(ui::IndexPath path, const PageTraitEnvironment& page) const;
    std::function<void()> opening(bool Expansion::*part, ui::CollectionViewCell& cell);
    std::function<void()> presenting(ui::CollectionViewCell& cell);

    std::map<ui::IndexPath, Expansion> expandedIndexes_;
    std::function<void(const Ref<Review>&, ui::IndexPath)> presentModalReviewHandler_;
};

}  // namespace quellan
