/*
 * Stacks a value, made of an optional text and an optional view, above a caption and sizes both
 * rows by the window's traits. The setters only change subviews and request a layout; fonts and
 * frames are settled when the badge is measured or laid out. Both of these go through valueSize(),
 * which must set the font before it measures. The tint color is shared by the text and the view
 * and is passed on whenever it changes.
 */
#include "quellan/views/BadgeView.h"

#include <algorithm>

#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

namespace {

constexpr double valueStackSpacing = 4;
constexpr Dimension compactValueHeight{30, FontUseCase::productBadgeValue};
constexpr Dimension regularValueHeight{55, FontUseCase::productRegularBadgeTitle};
constexpr Dimension captionBaselineHeight{20, FontUseCase::productBadgeCaption};
constexpr ui::Color badgeTintColor{0.5555554f, 0.5599012f, 0.577902f};

FontUseCase valueFont(const ui::TraitCollection& traits) {
    return isRegularPad(traits) ? FontUseCase::productRegularBadgeTitle : FontUseCase::productBadgeValue;
}

double valueHeight(const ui::TraitCollection& traits) {
    return (isRegularPad(traits) ? regularValueHeight : compactValueHeight).value(traits);
}

}  // namespace

// Depends on the traits alone, so a row can be sized before a badge exists. It adds the same two
// heights that layoutSubviews() uses for the value's frame and the caption's baseline.
double BadgeView::height(const ui::TraitCollection& traits) {
    return valueHeight(traits) + captionBaselineHeight.value(traits);
}

BadgeView::BadgeView()
    : valueStackView_(
          make<StackView>(StackView::Axis::horizontal, StackView::Alignment::lastBaseline, valueStackSpacing)),
      captionLabel_(make<DynamicTypeLabel>(FontUseCase::productBadgeCaption)) {
    setTintColor(badgeTintColor);
    captionLabel_->setTextColor(ui::Color::midGray());
    captionLabel_->setTextAlignment(ui::TextAlignment::center);
    addSubviews({captionLabel_, valueStackView_});
}

// The label exists only while there is a text. A null text removes it from the stack, so that it
// leaves no gap before the value view. The font is not set here but in valueSize().
void BadgeView::setValueText(std::optional<std::string> text) {
    if (!text) {
        if (valueLabel_) valueLabel_->removeFromSuperview();
        valueLabel_ = nullptr;
    } else if (!valueLabel_) {
        valueLabel_ = make<DynamicTypeLabel>();
        valueLabel_->setLineBreak(ui::LineBreak::clip);
        valueLabel_->setTextAlignment(ui::TextAlignment::center);
        valueLabel_->setTextColor(tintColor());
        // Index 0 keeps the text in front of a value view that was added earlier.
        valueStackView_->insertSubview(valueLabel_, 0);
    }
    if (valueLabel_) valueLabel_->setText(std::move(text));
    setNeedsLayout();
}

// The old view must leave the stack before the reference to it is replaced, or it would stay
// visible beside the new one. Null just removes it.
void BadgeView::setValueView(Ref<ui::View> view) {
    if (valueView_) valueView_->removeFromSuperview();
    valueView_ = std::move(view);
    if (valueView_) {
        valueView_->setTintColor(tintColor());
        valueStackView_->addSubview(valueView_);
    }
    setNeedsLayout();
}

void BadgeView::setCaption(std::optional<std::string> caption) {
    captionLabel_->setText(std::move(caption));
    setNeedsLayout();
}

void BadgeView::setWidestCaption(double width) {
    widestCaption_ = width;
    setNeedsLayout();
}

void BadgeView::setAlignment(ui::TextAlignment alignment) {
    alignment_ = alignment;
    if (valueLabel_) valueLabel_->setTextAlignment(alignment);
    // The value is on the left in right-to-left languages, too, so the caption must be as well.
    captionLabel_->setTextAlignment(alignment == ui::TextAlignment::natural ? ui::TextAlignment::left : alignment);
    setNeedsLayout();
}

void BadgeView::tintColorDidChange() {
    if (valueView_) valueView_->setTintColor(tintColor());
    if (valueLabel_) valueLabel_->setTextColor(tintColor());
}

// The font depends on the window's size class, so it is updated whenever the text is measured.
ui::Size BadgeView::valueSize(ui::Size available) {
    if (valueLabel_) valueLabel_->setFontUseCase(valueFont(traitCollection()));
    return valueStackView_->sizeThatFits(available);
}

// The caption widens the badge only up to the limit: with a value of 40, a caption of 90 and a
// limit of 70, the badge is 70 wide. By default there is no limit.
ui::Size BadgeView::sizeThatFits(ui::Size available) {
    double caption = std::min(captionLabel_->sizeThatFits(available).width, widestCaption_);
    return {std::max(valueSize(available).width, caption), height(traitCollection())};
}

void BadgeView::layoutSubviews() {
    ui::Rect content = marginRect(*this);
    double valueWidth = valueSize(content.size()).width;
    // Any alignment but natural centers the value: in a content area from 0 to 100, a value 40
    // wide starts at 50 - 20 = 30.
    double valueX = alignment_ == ui::TextAlignment::natural ? content.x : content.midX() - valueWidth / 2;
    valueStackView_->setFrame({valueX, content.y, valueWidth, valueHeight(traitCollection())});

    double captionBaseline = height(traitCollection());
    placeLabel(*captionLabel_, {content.x, captionBaseline},
               {content.width, captionLabel_->sizeThatFits(content.size()).height});
}

}  // namespace quellan
