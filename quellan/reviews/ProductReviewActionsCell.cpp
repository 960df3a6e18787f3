#include "quellan/reviews/ProductReviewActionsCell.h"

#include "kit/actions/Action.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

namespace {

constexpr double imagePadding = 9;  // between a button's icon and its title
constexpr Dimension rowHeight{32, FontUseCase::reviewActionButton};

void show(DynamicTypeButton& button, const Ref<Action>& action) {
    button.setHidden(!action);
    if (action) button.setTitle(action->title);
}

}  // namespace

constinit const ModelViewClass ProductReviewActionsCell::cellClass =
    modelViewClass<ProductReviewActionsCell>("ProductReviewActionsCell");

std::optional<double> ProductReviewActionsCell::spaceBelow(std::optional<ShelfContentType>, bool nextHasTitle,
                                                           PageTraits page, ModelViewLayoutAxis) {
    const Dimension& space = nextHasTitle ? Dimension::bodySpace32 : Dimension::bodySpace16;
    return space.value(page.traitCollection());
}

ui::Size ProductReviewActionsCell::size(const ReviewActions&, ui::Size fitting, bool, PageTraits page) {
    return {fitting.width, rowHeight.value(page.traitCollection())};
}

ProductReviewActionsCell::ProductReviewActionsCell()
    : writeReviewButton_(makeButton("WriteReview", &ProductReviewActionsCell::writeReviewAction_)),
      supportButton_(makeButton("Support", &ProductReviewActionsCell::supportAction_)) {
    contentView().addSubview(writeReviewButton_);
    contentView().addSubview(supportButton_);
}

Ref<DynamicTypeButton> ProductReviewActionsCell::makeButton(std::string_view image,
                                                            Ref<Action> ProductReviewActionsCell::*action) {
    auto button = make<DynamicTypeButton>(FontUseCase::reviewActionButton);
    button->setImage(bundleImage(image)->asTemplate());
    button->setContentInsets({0, imagePadding / 2, 0, imagePadding / 2});  // alike on both sides, as it may be mirrored
    button->setImageInsets({0, -imagePadding / 2, 0, imagePadding / 2});
    button->setTitleInsets({0, imagePadding / 2, 0, -imagePadding / 2});
    button->addTarget(this, ui::ControlEvent::touchUpInside, [this, action](ui::Control&) {
        if (this->*action) perform(*this, this->*action, this);
    });
    return button;
}

void ProductReviewActionsCell::apply(ReviewActions& actions, ModelViewLayoutAxis, bool, Hints, PageTraits) {
    writeReviewAction_ = actions.writeReviewAction;
    supportAction_ = actions.supportAction;
    show(*writeReviewButton_, writeReviewAction_);
    show(*supportButton_, supportAction_);
    setNeedsLayout();
}

void ProductReviewActionsCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    double bottom = area.y + rowHeight.value(writeReviewButton_->traitCollection());
    ui::Size writeReview = writeReviewButton_->sizeThatFits(area.size());
    ui::Size support = supportButton_->sizeThatFits(area.size());
    writeReviewButton_->setFrame({{area.x, bottom - writeReview.height}, writeReview});
    supportButton_->setFrame({{area.maxX() - support.width, bottom - support.height}, support});
}

}  // namespace quellan
