/*
 * Measures and shows a paragraph that may be collapsed to a few lines. Both size() and apply()
 * take their margins from layoutMargins(), so the text is measured at the width at which it is
 * drawn. The collapsed state lives in the paragraph, not in the cell, so a reused cell takes it
 * from the model with each apply().
 */
#include "quellan/product/ParagraphCollectionViewCell.h"

#include "quellan/product/ParagraphText.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

namespace {

constexpr int collapsedNumberOfLines = ExpandableTextView::defaultCollapsedNumberOfLines;
constexpr ui::Color alternateTextColor{131 / 255.0, 131 / 255.0, 135 / 255.0};

constexpr Dimension alternateFirstBaselineSpace{20, FontUseCase::paragraphAlternate};  // from the top of the cell
constexpr Dimension alternateLastBaselineSpace{6, FontUseCase::paragraphAlternate};    // to the bottom of the cell

}  // namespace

constinit const ModelViewClass ParagraphCollectionViewCell::cellClass =
    modelViewClass<ParagraphCollectionViewCell>("ParagraphCollectionViewCell");

ui::EdgeInsets ParagraphCollectionViewCell::layoutMargins(Paragraph::Style style, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    ui::EdgeInsets margins = page.pageMarginInsets();
    if (style == Paragraph::Style::standard) {
        // Only the left and right insets of the page are kept; top and bottom are replaced in both
        // styles.
        margins.top = margins.bottom = Dimension::bodySpace16.value(traits);
    } else {
        ui::Font font = FontUseCase::paragraphAlternate.font(traits);
        // The spaces refer to baselines, the margins to the edges of the text. With an unscaled
        // space of 20 and an ascender of 12, the top margin is 8; with 6 and a descender of -3,
        // the bottom margin is 3.
        margins.top = alternateFirstBaselineSpace.value(traits) - font.ascender();
        margins.bottom = alternateLastBaselineSpace.value(traits) + font.descender();
    }
    return margins;
}

ui::Size ParagraphCollectionViewCell::size(const Paragraph& paragraph, ui::Size fitting, bool,
                                           const PageTraitEnvironment& page) {
    ui::EdgeInsets margins = layoutMargins(paragraph.style, page);
    double textWidth = fitting.width - margins.left - margins.right;
    // 0 stands for no limit, so an expanded paragraph is measured in full.
    int maximumLines = paragraph.isCollapsed ? collapsedNumberOfLines : 0;
    double text = paragraphHeight(paragraph.text, textWidth, maximumLines, page);
    return {fitting.width, margins.top + text + margins.bottom};
}

ParagraphCollectionViewCell::ParagraphCollectionViewCell() {
    setBackgroundColor(ui::Color::white());
    contentView().addSubview(expandableTextView_);
}

void ParagraphCollectionViewCell::apply(Paragraph& paragraph, ModelViewLayoutAxis, bool, const Hints&,
                                        const PageTraitEnvironment& page) {
    // Must come before the width is read below, because marginRect() depends on these margins.
    contentView().setLayoutMargins(layoutMargins(paragraph.style, page));
    double textWidth = marginRect(contentView()).width;
    // A collapsed paragraph that fits into the limit anyway counts as not truncated, so it is
    // shown like an expanded one.
    bool isTextTruncated =
        paragraph.isCollapsed && hasMoreLines(paragraph.text, textWidth, collapsedNumberOfLines, page);
    showParagraph(*expandableTextView_, paragraph.text, isTextTruncated, paragraph.alignment, page);
    bool isAlternate = paragraph.style == Paragraph::Style::alternate;
    // Set for both styles, since a reused cell may still have the color of the other one.
    expandableTextView_->textLabel().setTextColor(isAlternate ? alternateTextColor : ui::Color::black());
    setNeedsLayout();
}

void ParagraphCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    // The text view gets the height it asks for at this width, and is not stretched to the height
    // of the cell.
    area.height = expandableTextView_->sizeThatFits(area.size()).height;
    expandableTextView_->setFrame(area);
}

}  // namespace quellan
