/*
 * Sizes, fills and lays out a list cell with one button and, if the model asks for it, a divider
 * above. The list gets the height from size() before a cell is laid out, and layoutSubviews()
 * later places the views with the same dimensions. A change to a distance therefore has to be made
 * in both height() and layoutSubviews(). apply() sets the content again for each model, as cells
 * are reused.
 */
#include "quellan/shelves/RoundedButtonCollectionViewCell.h"

#include "kit/actions/Action.h"
#include "platform/text/Label.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

namespace {

constexpr ui::Color standardBackgroundColor{0.0055442294, 0.47517395, 0.9991296};
constexpr double buttonCornerRadius = 8;
constexpr ui::EdgeInsets buttonInsets{0, 32, 0, 32};

constexpr Dimension buttonHeight{50, ui::TextStyle::body};
constexpr Dimension buttonSpace{50, ui::TextStyle::body};         // above and below the button
constexpr Dimension dividerTopSpace{40, ui::TextStyle::body};     // above the divider
constexpr Dimension dividedButtonSpace{30, ui::TextStyle::body};  // with a divider, in place of buttonSpace

}  // namespace

constinit const ModelViewClass RoundedButtonCollectionViewCell::cellClass =
    modelViewClass<RoundedButtonCollectionViewCell>("RoundedButtonCollectionViewCell");

double RoundedButtonCollectionViewCell::height(bool hasDivider, const ui::TraitCollection& traits) {
    // With the base values this is 50 + 50 + 50 = 150. With a divider it is 40 + 30 + 30 + 50 =
    // 150 plus the divider's own height.
    if (!hasDivider) return 2 * buttonSpace.value(traits) + buttonHeight.value(traits);
    return dividerTopSpace.value(traits) + DividerView::height(DividerView::Style::dividerOnly, traits) +
           2 * dividedButtonSpace.value(traits) + buttonHeight.value(traits);
}

ui::Size RoundedButtonCollectionViewCell::size(const RoundedButton& model, ui::Size fitting, bool,
                                               const PageTraitEnvironment& page) {
    return {fitting.width, height(model.hasDivider, page.traitCollection())};
}

RoundedButtonCollectionViewCell::RoundedButtonCollectionViewCell()
    : button_(make<DynamicTypeButton>(FontUseCase::roundedButton)) {
    button_->setCornerRadius(buttonCornerRadius);
    button_->setContentInsets(buttonInsets);
    button_->titleLabel().setShrinksToFit(true);
    // Registered once for the cell's lifetime. It reads action_ at the time of the tap, so a
    // reused cell performs its current model's action, and a null action does nothing.
    button_->addTarget(*this, ui::ControlEvent::touchUpInside, [this](ui::Control& button) {
        if (action_) perform(*this, action_, button);
    });
    contentView().addSubview(button_);
}

void RoundedButtonCollectionViewCell::setHasDivider(bool hasDivider) {
    divider_.setStyle(hasDivider ? std::optional(DividerView::Style::dividerOnly) : std::nullopt);
}

void RoundedButtonCollectionViewCell::apply(RoundedButton& model, ModelViewLayoutAxis, bool, const Hints&,
                                            const PageTraitEnvironment& page) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    // The cell spans the list's full width, so the page margins are applied to its content here.
    // layoutSubviews() centers the button between them.
    contentView().setLayoutMargins({0, margins.left, 0, margins.right});
    setAction(model.clickAction);
    setHasDivider(model.hasDivider);
    // As a template, the image takes the button's tint color. Passing null matters as well: it
    // removes the icon that a previous model may have left.
    button_->setImage(model.showsShareIcon ? bundleImage("ShareArrow")->asTemplate()->mirroredForRightToLeft()
                                           : nullptr);
    button_->setTitle(model.title);
    button_->setTintColor(model.tintColor.value_or(ui::Color::white()));
    button_->setBackgroundColor(model.backgroundColor.value_or(standardBackgroundColor));
    // A new title or icon changes the button's width, and a divider moves the button down.
    setNeedsLayout();
}

void RoundedButtonCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    ui::Rect area = marginRect(contentView());
    double top = buttonSpace.value(traits);
    if (const auto& divider = divider_.view()) {
        ui::Size size = divider->sizeThatFits(contentView().bounds().size());
        // Starts at the cell's edge and not at the page margin, unlike the button.
        divider->setFrame({0, dividerTopSpace.value(traits), size.width, size.height});
        top = divider->frame().maxY() + dividedButtonSpace.value(traits);
    }
    // A title too wide for the area shrinks, since the button is capped at the area's width. In an
    // area from 16 to 304, a button that needs 200 starts at 160 - 100 = 60.
    double width = std::min(button_->sizeThatFits(area.size()).width, area.width);
    button_->setFrame({area.midX() - width / 2, top, width, buttonHeight.value(traits)});
}

}  // namespace quellan
