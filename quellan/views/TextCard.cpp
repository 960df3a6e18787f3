/*
 * Measures and lays out the text of a card. textHeight() works from a string before a label
 * exists, while layOutText() places a real label and shows the button only if the text does not
 * fit.
 */
#include "quellan/views/TextCard.h"

#include <cmath>

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/FadeInDynamicTypeButton.h"

namespace quellan {

double TextCard::textHeight(const std::string& text, int maximumLines, double cardWidth,
                            const PageTraitEnvironment& page) {
    ui::Font font = FontUseCase::paragraph.font(ui::systemTextTraits());
    double height = ui::textSize(text, font, cardWidth - margins.left - margins.right, maximumLines).height;
    ui::EdgeInsets pageMargins = page.pageMarginInsets();
    double line = lineHeight.value(page.traitCollection());
    // A text 55 high with page margins of 10 and 10 needs 75. At a line of 20 that is 3.75 lines,
    // rounded to 4, so the result is 80.
    return std::round((height + pageMargins.top + pageMargins.bottom) / line) * line;
}

void TextCard::style(ui::View& card) {
    card.setBackgroundColor(color);
    card.setCornerRadius(cornerRadius);
    card.setLayoutMargins(margins);
}

bool TextCard::layOutText(DynamicTypeLabel& label, FadeInDynamicTypeButton& moreButton, const ui::Rect& area,
                          double baseline) {
    double height = label.sizeThatFits(area.size()).height;
    placeLabel(label, {area.x, baseline}, {area.width, height});

    bool hasMore = isTextTruncated(label);
    moreButton.setHidden(!hasMore);
    if (hasMore) moreButton.placeAtEndOf(label);
    return hasMore;
}

}  // namespace quellan
