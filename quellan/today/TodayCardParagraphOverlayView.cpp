/*
 * Shows a plain or attributed paragraph in a label and spaces it by its baselines instead of its
 * frame. apply() sets text, colors and margins for the card's style and page, and sizeThatFits()
 * subtracts those margins from the width, so a height measured before apply() may not match the
 * content.
 */
#include "quellan/today/TodayCardParagraphOverlayView.h"

#include <limits>

#include "kit/models/Paragraph.h"
#include "platform/base/Cases.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/today/CardParts.h"

namespace quellan {

static constexpr Dimension firstBaselineSpace{36, FontUseCase::todayCardParagraph};  // from the top
static constexpr Dimension lastBaselineSpace{24, FontUseCase::todayCardParagraph};   // to the bottom

TodayCardParagraphOverlayView::TodayCardParagraphOverlayView()
    : label_(make<DynamicTypeLabel>(FontUseCase::todayCardParagraph, 2, ui::LineBreak::wordWrap)) {
    addSubview(label_);
}

void TodayCardParagraphOverlayView::apply(const TodayCardParagraphOverlay& overlay, TodayCard::Style style,
                                          const PageTraitEnvironment& page, ArtworkLoader&) {
    bool isOnWhite = style == TodayCard::Style::white;
    setBackgroundColor(isOnWhite ? std::optional(ui::Color::white()) : std::nullopt);
    setLayoutMargins(cardMargins(isExpanded_, page));
    std::visit(ui::Cases{[&](const std::string& text) { label_->setText(text); },
                         [&](const ui::AttributedString& text) { label_->setAttributedText(text); }},
               overlay.paragraph->text.value);
    label_->setTextAlignment(overlay.paragraph->alignment.value_or(ui::TextAlignment::natural));
    label_->setTextColor(secondaryTextColor(style));
    setNeedsLayout();
}

ui::Size TodayCardParagraphOverlayView::sizeThatFits(ui::Size available) {
    ui::TraitCollection traits = traitCollection();
    ui::EdgeInsets margins = layoutMargins();
    double width = available.width - margins.left - margins.right;
    // The unlimited height lets the label report what its text needs at this width, whatever
    // height is on offer.
    double text = label_->sizeThatFits({width, std::numeric_limits<double>::max()}).height;
    // Replaces the label's own space above the first and below the last baseline with the fixed
    // distances. With unscaled distances, a label 44 high whose baselines are 16 from the top and
    // 5 from the bottom gives 36 - 16 + 44 - 5 + 24 = 83.
    return {available.width, firstBaselineSpace.value(traits) - label_->firstBaselineFromTop() + text -
                                 label_->lastBaselineFromBottom() + lastBaselineSpace.value(traits)};
}

void TodayCardParagraphOverlayView::layoutSubviews() {
    View::layoutSubviews();
    ui::Rect area = marginRect(*this);
    placeLabel(*label_, {area.x, area.y + firstBaselineSpace.value(traitCollection())},
               {area.width, label_->sizeThatFits(area.size()).height});
}

}  // namespace quellan
