#pragma once

#include "kit/actions/ActionRunner.h"
#include "kit/models/Ratings.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/reviews/StarRatingControl.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// Lets the user rate a product with stars. If the store does not accept a rating, the previous one is shown again.
class ProductTapToRateCollectionViewCell : public ui::CollectionViewCell,
                                           public ModelView<ProductTapToRateCollectionViewCell, TapToRate> {
public:
    static const ModelViewClass cellClass;

    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const TapToRate&, ui::Size fitting, bool, const PageTraitEnvironment&);

    ProductTapToRateCollectionViewCell();

    void apply(TapToRate& tapToRate, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    StarRatingControl& ratingControl() const { return *ratingControl_; }

    void layoutSubviews() override;
    void didMoveToWindow() override;

private:
    struct Rating {
        int number = 0;  // increases with each rating
        unsigned stars = 0;
    };

    void ratingChanged();
    Ref<Action> makeAction(Rating rating, const Weak<ActionRunner>& runner);
    Ref<Action> makeReport(Rating rating, bool isAccepted, const Weak<ActionRunner>& runner, const Ref<Action>& next);
    void ratingEnded(Rating rating, bool isAccepted);

    const Ref<ui::View> separatorView_ = make<ui::View>();
    const Ref<DynamicTypeLabel> titleLabel_;
    const Ref<StarRatingControl> ratingControl_ = make<StarRatingControl>();
    Ref<HttpTemplateAction> rateAction_;
    Rating accepted_;   // the latest rating that the store has accepted
    std::string user_;  // the user of the latest rating; empty if nobody was signed in
    int lastNumber_ = 0;
    bool isSending_ = false;  // whether the latest rating is being sent
};

}  // namespace quellan
