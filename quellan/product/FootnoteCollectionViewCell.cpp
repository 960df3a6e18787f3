/*
 * Shows a footnote in a cell that spans the full width and applies the page margins itself. size()
 * measures the text without a cell, and apply() gives the same margins to the content view and the
 * divider. layoutSubviews() then places the text by its first baseline, so measuring and layout
 * share the constants below.
 */
#include "quellan/product/FootnoteCollectionViewCell.h"

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr FontUseCase textFontUseCase = FontUseCase::productTextSubheadline;
constexpr Dimension firstBaselineSpace{30, textFontUseCase};  // from the top
constexpr Dimension bottomSpace{20, textFontUseCase};         // from the last baseline

}  // namespace

// Initialized at compile time, so other static objects can refer to it regardless of
// initialization order.
constinit const ModelViewClass FootnoteCollectionViewCell::cellClass =
    modelViewClass<FootnoteCollectionViewCell>("FootnoteCollectionViewCell");

ui::Size FootnoteCollectionViewCell::size(const Footnote& footnote, ui::Size fitting, bool,
                                          const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    ui::EdgeInsets margins = page.pageMarginInsets();
    ui::Font font = textFontUseCase.font(ui::systemTextTraits());
    // The text wraps within the margins, although the cell itself is as wide as `fitting`.
    double text = ui::textSize(footnote.text, font, fitting.width - margins.left - margins.right).height;
    // Adds the distance from the first to the last baseline: with spaces of 30 and 20 and 40
    // between the baselines, the cell is 90 high.
    return {fitting.width, firstBaselineSpace.value(traits) + betweenBaselines(text, font) + bottomSpace.value(traits)};
}

// The 0 allows any number of lines.
FootnoteCollectionViewCell::FootnoteCollectionViewCell() : textLabel_(make<DynamicTypeLabel>(textFontUseCase, 0)) {
    textLabel_->setTextColor(Theme::secondaryTextColor);
    dividerView_->setStyle(DividerView::Style::dividerOnly);
    contentView().addSubviews({textLabel_, dividerView_});
}

void FootnoteCollectionViewCell::apply(Footnote& footnote, ModelViewLayoutAxis, bool, const Hints&,
                                       const PageTraitEnvironment& page) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    textLabel_->setText(footnote.text);
    dividerView_->setSeparatorInset(margins);
    contentView().setLayoutMargins({0, margins.left, 0, margins.right});
    setNeedsLayout();
}

void FootnoteCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    placeLabel(*textLabel_, {area.x, area.y + firstBaselineSpace.value(traitCollection())},
               {area.width, textLabel_->sizeThatFits(area.size()).height});
    ui::Rect all = contentView().bounds();
    // Uses the full bounds, since the divider already has the margins as its separator inset.
    dividerView_->setFrame({all.x, all.y, all.width, DividerView::height(dividerView_->style(), traitCollection())});
}

}  // namespace quellan
