#pragma once

#include "kit/models/Review.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ReviewRatingView.h"

namespace quellan {

class FadeInDynamicTypeButton;

// A gray card with a customer's review and the developer's response. Long texts are truncated, with "more" at their
// end; the owner handles taps on it.
class ProductReviewCollectionViewCell : public ui::CollectionViewCell,
                                        public ModelView<ProductReviewCollectionViewCell, Review> {
public:
    // Which of the texts are shown in full.
    struct Expansion {
        bool review = false, response = false;

        bool operator==(const Expansion&) const = default;
    };

    static const ModelViewClass cellClass;

    static std::optional<double> spaceBelow(std::optional<ShelfContentType> next, bool nextHasTitle,
                                            const PageTraitEnvironment& page, ModelViewLayoutAxis);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size fitting);

    // Cells that are not expanded all have the same height, whatever their texts.
    static ui::Size size(const Review& review, ui::Size fitting, bool, const PageTraitEnvironment& page);
    static ui::Size size(const Review& review, Expansion expansion, double width, const PageTraitEnvironment& page);

    ProductReviewCollectionViewCell();

    void apply(Review& review, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&) {
        apply(review, Expansion());
    }
    void apply(const Review& review, Expansion expansion);

    // Called after a tap on "more" or on the truncated text. apply() replaces the handlers if the review has an action.
    void setMoreReviewTapHandler(std::function<void()> handler) { review_.moreTapHandler = std::move(handler); }
    void setMoreResponseTapHandler(std::function<void()> handler) { response_.moreTapHandler = std::move(handler); }

    DynamicTypeLabel& titleLabel() const { return *review_.titleLabel; }
    ReviewRatingView& ratingView() const { return *ratingView_; }
    DynamicTypeLabel& dateLabel() const { return *review_.dateLabel; }
    DynamicTypeLabel& usernameLabel() const { return *usernameLabel_; }
    DynamicTypeLabel& textLabel() const { return *review_.textLabel; }
    FadeInDynamicTypeButton& reviewMoreButton() const { return *review_.moreButton; }
    DynamicTypeLabel& responseTitleLabel() const { return *response_.titleLabel; }
    DynamicTypeLabel& responseDateLabel() const { return *response_.dateLabel; }
    DynamicTypeLabel& responseTextLabel() const { return *response_.textLabel; }
    FadeInDynamicTypeButton& responseMoreButton() const { return *response_.moreButton; }

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    // The views that both a review and a response have.
    struct Statement {
        Statement();

        void setHidden(bool hidden);
        void layOutHeading(const ui::Rect& area, double titleBaseline, double dateBaseline);
        void layOutText(const ui::Rect& area, double baseline);

        const Ref<DynamicTypeLabel> titleLabel, dateLabel, textLabel;
        const Ref<FadeInDynamicTypeButton> moreButton;
        std::function<void()> moreTapHandler;
    };

    void add(Statement& statement);

    Statement review_, response_;
    const Ref<ReviewRatingView> ratingView_ = make<ReviewRatingView>();
    const Ref<DynamicTypeLabel> usernameLabel_;
};

}  // namespace quellan
