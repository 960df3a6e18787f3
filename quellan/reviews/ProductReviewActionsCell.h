/*
 * Holds two actions and a button for each, with static functions for size and spacing that need no
 * cell. apply() sets the actions, taps perform them, and layoutSubviews() shows the icons only if
 * the visible buttons fit with them.
 */
#pragma once

#include "kit/models/Review.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeButton.h"

namespace quellan {

// Two buttons below the reviews of a product: for writing a review and for getting support.
class ProductReviewActionsCell : public ui::CollectionViewCell,
                                 public ModelView<ProductReviewActionsCell, ReviewActions> {
public:
    static const ModelViewClass cellClass;

    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool nextHasTitle,
                                            const PageTraitEnvironment& page, ModelViewLayoutAxis);
    static std::optional<double> spaceAbove(std::optional<ShelfContentType>, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const ReviewActions&, ui::Size fitting, bool, const PageTraitEnvironment& page);

    ProductReviewActionsCell();

    void apply(ReviewActions& actions, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&);

    DynamicTypeButton& writeReviewButton() const { return *writeReviewButton_; }
    DynamicTypeButton& supportButton() const { return *supportButton_; }

    void layoutSubviews() override;

private:
    // Takes a pointer to the member, not the action, as the buttons are made before apply() sets
    // any.
    Ref<DynamicTypeButton> makeButton(Ref<Action> ProductReviewActionsCell::*action);
    bool hasRoomForIcons(double width) const;
    void showIcons(bool shown);

    // Null if there is no such action; the button is then hidden.
    Ref<Action> writeReviewAction_, supportAction_;
    const Ref<ui::Image> writeReviewIcon_, supportIcon_;
    const Ref<DynamicTypeButton> writeReviewButton_, supportButton_;
    // Must start as false: the constructor calls showIcons(true), which would otherwise return
    // before setting the icons.
    bool showsIcons_ = false;
};

}  // namespace quellan
