/*
 * Draws a text on a capsule whose size comes from the measured text. Applying sets the text, the
 * shape and the normal colors. Layout centers both parts and chooses between normal and pressed
 * colors, so a change of the highlight shows after the next layout.
 */
#include "quellan/offers/TextConfiguration.h"

#include <algorithm>
#include <cmath>

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"

namespace quellan {

// Uses the device's text size instead of the button's, since rows are measured without creating their buttons.
ui::Size TextConfiguration::intrinsicContentSize() const {
    constexpr double marginX = 12, marginY = 5, minimumWidth = 74;
    ui::Size size = ui::lineSize(text, FontUseCase::offerButton.font(ui::systemTextTraits()));
    // A text of 40.3 by 15.2 gives 41 + 24 = 65, raised to the minimum of 74, by 16 + 10 = 26. One
    // 60.3 wide gives 61 + 24 = 85.
    return {std::max(std::ceil(size.width) + 2 * marginX, minimumWidth), std::ceil(size.height) + 2 * marginY};
}

void TextConfiguration::apply(OfferButtonConfigurable& button) {
    constexpr double lineWidth = 2;
    // A stroke lies half on each side of its path, so the path is inset by 1. A size of 74 by 26
    // gives a path of 72 by 24 with radius 12, and the stroke ends exactly at the outer size.
    ui::Rect capsule = ui::Rect({}, intrinsicContentSize()).inset(lineWidth / 2, lineWidth / 2);
    ui::ShapeLayer& outline = button.outlineShape();
    morphPath(outline, ui::Path::rounded(capsule, capsule.height / 2));
    outline.setLineWidth(lineWidth);
    outline.setStrokeColor(theme.strokeColor);
    outline.setFillColor(theme.fillColor);

    DynamicTypeLabel& label = button.label();
    label.setText(text);
    label.setHidden(false);
    label.setTextColor(theme.textColor);
    // Resizes the label around its center.
    label.setFrame(centered(label.sizeThatFits(intrinsicContentSize()), label.frame()));
    button.effectShape().setHidden(true);
    button.imageView().setHidden(true);
}

void TextConfiguration::layout(const ui::Rect& rect, OfferButtonConfigurable& button) {
    button.outlineShape().setFrame(centered(intrinsicContentSize(), rect));
    // Rounded to whole coordinates after centering, which can yield fractions.
    button.label().setFrame(centered(button.label().sizeThatFits(rect.size()), rect).integral());

    bool isHighlighted = button.isHighlighted();
    button.label().setTextColor(isHighlighted ? theme.textHighlightColor : theme.textColor);
    button.outlineShape().setFillColor(isHighlighted ? theme.highlightColor : theme.fillColor);
}

}  // namespace quellan
