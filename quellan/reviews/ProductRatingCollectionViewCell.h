#pragma once

#include <array>

#include "kit/models/Ratings.h"
#include "platform/controls/ProgressBar.h"
#include "platform/lists/CollectionViewCell.h"
#include "platform/text/Label.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ReviewRatingView.h"

namespace quellan {

// Shows a number of stars, and a bar for the proportion of ratings with this number.
class RatingRowView : public ui::View {
public:
    explicit RatingRowView(int stars);

    float ratingProportion() const { return barView_->progress(); }
    void setRatingProportion(float proportion) { barView_->setProgress(proportion); }

    void layoutSubviews() override;

private:
    const Ref<ReviewRatingView> ratingView_ = make<ReviewRatingView>();
    const Ref<ui::ProgressBar> barView_ = make<ui::ProgressBar>();
};

// The average rating of a product and the distribution of all ratings. On wide tablets, all texts are in one line.
class ProductRatingCollectionViewCell : public ui::CollectionViewCell,
                                        public ModelView<ProductRatingCollectionViewCell, Ratings> {
public:
    static const ModelViewClass cellClass;

    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment& page,
                                            ModelViewLayoutAxis);
    static ui::Size size(const Ratings&, ui::Size fitting, bool, const PageTraitEnvironment& page);

    ProductRatingCollectionViewCell();

    void apply(Ratings& ratings, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment& page);

    ui::Label& currentRatingLabel() const { return *currentRatingLabel_; }
    ui::Label& outOfRatingLabel() const { return *outOfRatingLabel_; }
    ui::Label& ratingCountLabel() const { return *ratingCountLabel_; }
    const std::array<Ref<RatingRowView>, 5>& ratingRows() const { return ratingRows_; }  // five stars first

    void layoutSubviews() override;

private:
    void layOutOnOneLine(const ui::Rect& area, double top, double baseline);
    void layOutCompact(const ui::Rect& area, double top, double baseline);
    void layOutRows(const ui::Rect& area);

    const Ref<ui::Label> currentRatingLabel_ = make<ui::Label>();
    const Ref<ui::Label> outOfRatingLabel_ = make<ui::Label>();
    const Ref<ui::Label> ratingCountLabel_ = make<ui::Label>();
    const std::array<Ref<RatingRowView>, 5> ratingRows_;
    Ref<const SnapshotPageTraitEnvironment> page_;  // null until apply()
};

}  // namespace quellan
