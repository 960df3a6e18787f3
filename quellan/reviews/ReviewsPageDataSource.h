#pragma once

#include <map>

#include "quellan/reviews/ProductReviewCollectionViewCell.h"
#include "quellan/shelves/ShelfDataSource.h"

namespace quellan {

// Shows the reviews of a product. A tap on "more" expands the text in the list or, on wide tablets, calls the handler
// that presents the whole review.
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
    std::function<void()> expandHandler(bool Expansion::*part, ui::CollectionViewCell& cell);
    std::function<void()> presentHandler(ui::CollectionViewCell& cell);

    std::map<ui::IndexPath, Expansion> expandedIndexes_;
    std::function<void(const Ref<Review>&, ui::IndexPath)> presentModalReviewHandler_;
};

}  // namespace quellan
