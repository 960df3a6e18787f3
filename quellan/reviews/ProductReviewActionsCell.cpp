/*
 * Lays out two buttons at opposite ends of a row and drops their icons when the row is too narrow.
 * apply() stores the actions, which a tap reads anew, and hides a button without an action. Each
 * layout pass first decides about the icons and only then measures the buttons, because the icons
 * change their sizes.
 */
#include "quellan/reviews/ProductReviewActionsCell.h"

#include "kit/actions/Action.h"
#include "platform/text/Label.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

namespace {

constexpr double imagePadding = 9;  // between a button's icon and its title
constexpr double leastSpace = 8;    // between the buttons
constexpr Dimension rowHeight{32, FontUseCase::reviewActionButton};

// A hidden button keeps its former title, but widthWithIcon() counts it as 0.
void show(DynamicTypeButton& button, const Ref<Action>& action) {
    button.setHidden(!action);
    if (action) button.setTitle(action->title);
}

void setIcon(DynamicTypeButton& button, const Ref<ui::Image>& icon) {
    double inset = icon ? imagePadding / 2 : 0;  // the same on both sides, since the button may be mirrored
    button.setImage(icon);
    button.setContentInsets({0, inset, 0, inset});
    // Moves the icon 4.5 to the left and the title 4.5 to the right, which gives the gap of 9. The
    // content insets widen the button by 4.5 on each side to make room for this.
    button.setImageInsets({0, -inset, 0, inset});
    button.setTitleInsets({0, inset, 0, -inset});
}

// Measures the title's label instead of the button, so the result doesn't depend on whether the
// icon is shown at the moment. Otherwise the layout could switch back and forth. An icon 20 wide
// and a title of 100 give 129.
double widthWithIcon(const DynamicTypeButton& button, const ui::Image& icon) {
    if (button.isHidden()) return 0;
    return icon.size().width + imagePadding + button.titleLabel().sizeThatFits({ui::unlimited, ui::unlimited}).width;
}

}  // namespace

constinit const ModelViewClass ProductReviewActionsCell::cellClass =
    modelViewClass<ProductReviewActionsCell>("ProductReviewActionsCell");

std::optional<double> ProductReviewActionsCell::spaceBelow(std::optional<ShelfContentType>, bool nextHasTitle,
                                                           const PageTraitEnvironment& page, ModelViewLayoutAxis) {
    const Dimension& space = nextHasTitle ? Dimension::bodySpace32 : Dimension::bodySpace16;
    return space.value(page.traitCollection());
}

ui::Size ProductReviewActionsCell::size(const ReviewActions&, ui::Size fitting, bool,
                                        const PageTraitEnvironment& page) {
    return {fitting.width, rowHeight.value(page.traitCollection())};
}

ProductReviewActionsCell::ProductReviewActionsCell()
    : writeReviewIcon_(bundleImage("WriteReview")->asTemplate()),
      supportIcon_(bundleImage("Support")->asTemplate()),
      writeReviewButton_(makeButton(&ProductReviewActionsCell::writeReviewAction_)),
      supportButton_(makeButton(&ProductReviewActionsCell::supportAction_)) {
    showIcons(true);
    contentView().addSubviews({writeReviewButton_, supportButton_});
}

Ref<DynamicTypeButton> ProductReviewActionsCell::makeButton(Ref<Action> ProductReviewActionsCell::*action) {
    auto button = make<DynamicTypeButton>(FontUseCase::reviewActionButton);
    // The member pointer is followed at the tap, so apply() can change the actions without new
    // targets. The cell owns the button, so capturing a Ref to the cell would form a cycle.
    button->addTarget(this, ui::ControlEvent::touchUpInside, [this, action](ui::Control&) {
        if (this->*action) perform(*this, this->*action, this);
    });
    return button;
}

void ProductReviewActionsCell::apply(ReviewActions& actions, ModelViewLayoutAxis, bool, const Hints&,
                                     const PageTraitEnvironment&) {
    writeReviewAction_ = actions.writeReviewAction;
    supportAction_ = actions.supportAction;
    show(*writeReviewButton_, writeReviewAction_);
    show(*supportButton_, supportAction_);
    setNeedsLayout();
}

// Icons. Hidden if the titles need their space.

bool ProductReviewActionsCell::hasRoomForIcons(double width) const {
    // Two buttons of 129 need 266. The space between them is counted even if one is hidden.
    return widthWithIcon(*writeReviewButton_, *writeReviewIcon_) + leastSpace +
               widthWithIcon(*supportButton_, *supportIcon_) <=
           width;
}

void ProductReviewActionsCell::showIcons(bool shown) {
    // Called in each layout pass, so it leaves the buttons alone if nothing changes.
    if (std::exchange(showsIcons_, shown) == shown) return;
    setIcon(*writeReviewButton_, shown ? writeReviewIcon_ : nullptr);
    setIcon(*supportButton_, shown ? supportIcon_ : nullptr);
}

void ProductReviewActionsCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    showIcons(hasRoomForIcons(area.width));
    // Both buttons stand on this line, so the higher one extends further upwards.
    double bottom = area.y + rowHeight.value(writeReviewButton_->traitCollection());
    ui::Size writeReview = writeReviewButton_->sizeThatFits(area.size());
    ui::Size support = supportButton_->sizeThatFits(area.size());
    writeReviewButton_->setFrame({{area.x, bottom - writeReview.height}, writeReview});
    supportButton_->setFrame({{area.maxX() - support.width, bottom - support.height}, support});
}

}  // namespace quellan
