/*
 * Arranges a promoted in-app purchase as a centered column. There are two ways to its height:
 * preferredHeight() computes it from the model's strings without any view, while column() computes
 * frames from the labels' current texts. sizeThatFits() and layoutSubviews() both go through
 * column(), so they cannot disagree with each other. A change to spacing or order has to be made
 * in preferredHeight() as well as in column().
 */
#include "quellan/lockups/InAppPurchaseShowcaseLockupView.h"

#include "kit/models/AppShowcase.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double iconHeight = 88;
// Limits both the labels and the measured text, which must agree.
constexpr int textLines = 2;
constexpr Dimension titleBaselineSpace{32, FontUseCase::appShowcaseTitle};  // from the icon to the title's baseline
constexpr Dimension subtitleBaselineSpace{30, FontUseCase::showcaseDescription};  // from the title's baseline
constexpr Dimension itemSpace{18, FontUseCase::showcaseDescription};              // above and below the offer button

// The height down to the last baseline of a text. `space` is the distance above its first baseline.
double textHeight(const std::string& text, const Dimension& space, double width, const ui::TraitCollection& traits) {
    // The font follows the system's text traits; the traits passed in scale only the spacing.
    ui::Font font = FontUseCase::showcaseDescription.font(ui::systemTextTraits());
    // With 30 above the first baseline and a second baseline 20 lower, the result is 50; a single
    // line gives 30.
    return space.value(traits) + betweenBaselines(ui::textSize(text, font, width, textLines).height, font);
}

Ref<DynamicTypeLabel> makeLabel(const FontUseCase& useCase, int lines) {
    auto label = make<DynamicTypeLabel>(useCase, lines);
    label->setTextAlignment(ui::TextAlignment::center);
    return label;
}

}  // namespace

ui::Size InAppPurchaseShowcaseLockupView::preferredIconSize() {
    // The height is fixed, and the width follows from the shape of in-app purchase icons.
    return {iconWidth(ArtworkStyle::iap, iconHeight), iconHeight};
}

double InAppPurchaseShowcaseLockupView::preferredHeight(const InAppPurchaseShowcase& showcase, double width,
                                                        const ui::TraitCollection& traits) {
    // The parts that are always there: at base values 88 + 32 = 120 down to the title's baseline,
    // plus the button.
    double height = iconHeight + titleBaselineSpace.value(traits) + OfferButton::estimatedHeight();
    double space = itemSpace.value(traits);
    // A subtitle of one line adds 30 + 18 = 48 at base values, the 18 being the gap above the
    // button.
    if (showcase.subtitle) height += textHeight(*showcase.subtitle, subtitleBaselineSpace, width, traits) + space;
    if (showcase.descriptionText) {
        double descender = FontUseCase::showcaseDescription.font(ui::systemTextTraits()).descender();
        height += textHeight(*showcase.descriptionText, itemSpace, width, traits) + space + descender;
    }
    return height;
}

InAppPurchaseShowcaseLockupView::InAppPurchaseShowcaseLockupView()
    : iconView_(make<InAppPurchaseTiledView>()),
      titleLabel_(makeLabel(FontUseCase::appShowcaseTitle, 1)),
      subtitleLabel_(makeLabel(FontUseCase::showcaseDescription, textLines)),
      offerButton_(make<OfferButton>()),
      descriptionLabel_(makeLabel(FontUseCase::showcaseDescription, textLines)) {
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    descriptionLabel_->setTextColor(Theme::secondaryTextColor);
    addSubviews({iconView_, titleLabel_, subtitleLabel_, descriptionLabel_, offerButton_});
}

void InAppPurchaseShowcaseLockupView::apply(const InAppPurchaseShowcase& showcase) {
    const InAppPurchaseLockup& lockup = *showcase.lockup;
    titleLabel_->setText(lockup.title);
    // A missing subtitle or description clears the label's text, which column() checks to leave it
    // out. This matters when the view is reused.
    subtitleLabel_->setText(showcase.subtitle);
    offerButton_->apply(lockup.offerDisplayProperties, lockup.buttonAction);
    descriptionLabel_->setText(showcase.descriptionText);
    setNeedsLayout();
}

// Layout.

// Without a subtitle, the offer button follows the title.
InAppPurchaseShowcaseLockupView::Column InAppPurchaseShowcaseLockupView::column(const ui::Rect& content) const {
    // Only computes frames and moves no view, so it can serve measuring and layout alike.
    ui::TraitCollection traits = traitCollection();
    // Texts take the full content width, and the labels' alignment centers them.
    auto text = [&](DynamicTypeLabel& label, double top) {
        return ui::Rect(content.x, top, content.width, label.sizeThatFits(content.size()).height);
    };
    // Turns a baseline distance into a top edge. With the icon ending at 88 and a spacing of 32,
    // the baseline is at 120; if it lies 20 below the label's top, the label starts at 100.
    auto below = [&](double baseline, const Dimension& space, DynamicTypeLabel& label) {
        return text(label, baseline + space.value(traits) - label.firstBaselineFromTop());
    };
    // The reverse step: from a label's frame back to its last baseline, where the next distance
    // starts.
    auto lastBaseline = [](const ui::Rect& frame, DynamicTypeLabel& label) {
        return frame.maxY() - label.lastBaselineFromBottom();
    };

    Column column;
    ui::Size icon = preferredIconSize(), offer = offerButton_->intrinsicContentSize();
    column.icon = {{content.midX() - icon.width / 2, content.y}, icon};
    column.title = below(column.icon.maxY(), titleBaselineSpace, *titleLabel_);
    double top = column.title.maxY();
    if (subtitleLabel_->text()) {
        column.subtitle = below(lastBaseline(column.title, *titleLabel_), subtitleBaselineSpace, *subtitleLabel_);
        // With a subtitle, the gap to the button counts from the last baseline, not from the
        // label's bottom edge.
        top = lastBaseline(column.subtitle, *subtitleLabel_) + itemSpace.value(traits);
    }
    column.offer = {{content.midX() - offer.width / 2, top}, offer};
    if (descriptionLabel_->text())
        column.description = text(*descriptionLabel_, column.offer.maxY() + itemSpace.value(traits));
    return column;
}

ui::Size InAppPurchaseShowcaseLockupView::sizeThatFits(ui::Size available) {
    // The content starts at the origin, so the bottom edge of a frame is the height needed.
    Column column = this->column({{}, available});
    if (!descriptionLabel_->text()) return {available.width, column.offer.maxY()};
    // The height ends at the description's last baseline; the label's frame reaches a little below
    // it.
    return {available.width, column.description.maxY() - descriptionLabel_->lastBaselineFromBottom()};
}

void InAppPurchaseShowcaseLockupView::layoutSubviews() {
    View::layoutSubviews();
    Column column = this->column(marginRect(*this));
    iconView_->setFrame(column.icon);
    titleLabel_->setFrame(column.title);
    // An absent subtitle gets an empty frame, as does an absent description.
    subtitleLabel_->setFrame(column.subtitle);
    offerButton_->setFrame(column.offer);
    descriptionLabel_->setFrame(column.description);
}

}  // namespace quellan
