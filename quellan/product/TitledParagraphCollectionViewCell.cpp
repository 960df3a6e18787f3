/*
 * Measures and lays out a paragraph with two subtitles, in a compact arrangement or, on wide
 * tablets, in columns. size() computes the height from the model alone, before a cell is needed.
 * apply() then fills the views and keeps a snapshot of the page, and layoutSubviews() chooses the
 * arrangement. Measuring and layout use the same dimensions and line limits, so a change to one
 * has to be made in the other too.
 */
#include "quellan/product/TitledParagraphCollectionViewCell.h"

#include <algorithm>
#include <cmath>

#include "platform/text/ContentSizePreference.h"
#include "quellan/product/ParagraphText.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr FontUseCase font = FontUseCase::titledParagraph;
constexpr Dimension compactSubtitleBaseline{22, font};         // from the top
constexpr Dimension compactTextBaselineSpacing{30, font};      // from the subtitles' baseline to the text's first
constexpr Dimension regularTopSpace = Dimension::bodySpace16;  // above text and subtitles
constexpr Dimension regularFirstBaseline{11, font};            // from regularTopSpace to the first baseline
constexpr Dimension regularSubtitleBaselineSpacing{18, font};  // from one subtitle's baseline to the other's

// Used for measuring, for detecting truncated text and for the text view itself. If these
// differed, the text would not fit the height reserved for it.
int collapsedNumberOfLines(bool isRegular) { return isRegular ? 2 : 3; }

// On wide tablets, the text has four columns of the grid, including the gaps between them.
double textWidth(double width, const PageTraitEnvironment& page) {
    // Elsewhere the text takes the full width. On a wide tablet with a width of 1000 and gaps of
    // 20, a column has (1000 - 80) / 5 = 184, so the text gets 4 * 184 + 3 * 20 = 796.
    if (!isRegularPad(page.traitCollection())) return width;
    double columns = TitledParagraphCollectionViewCell::regularGridColumnCount - 1;
    return TitledParagraphCollectionViewCell::regularGridColumnWidth(width, page) * columns +
           page.pageGap() * (columns - 1);
}

Ref<DynamicTypeLabel> makeSubtitleLabel() {
    auto label = make<DynamicTypeLabel>(font);
    label->setTextColor(Theme::secondaryTextColor);
    return label;
}

}  // namespace

constinit const ModelViewClass TitledParagraphCollectionViewCell::cellClass =
    modelViewClass<TitledParagraphCollectionViewCell>("TitledParagraphCollectionViewCell");

std::optional<double> TitledParagraphCollectionViewCell::spaceBelow(std::optional<ShelfContentType>, bool,
                                                                    const PageTraitEnvironment& page,
                                                                    ModelViewLayoutAxis) {
    return Dimension::bodySpace32.value(page.traitCollection());
}

// Measuring. The height includes the subtitles' lines even if the subtitles are empty.

double TitledParagraphCollectionViewCell::regularGridColumnWidth(double width, const PageTraitEnvironment& page) {
    double gaps = (regularGridColumnCount - 1) * page.pageGap();
    return std::round((width - gaps) / regularGridColumnCount);
}

ui::Size TitledParagraphCollectionViewCell::size(const TitledParagraph& paragraph, ui::Size fitting, bool,
                                                 const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    bool isRegular = isRegularPad(traits);
    // An expanded paragraph is measured with 0 instead of a line limit.
    int maximumLines = paragraph.isCollapsed ? collapsedNumberOfLines(isRegular) : 0;
    double text = paragraphHeight(paragraph.text, textWidth(fitting.width, page), maximumLines, page);
    if (isRegular) {
        double subtitles = regularFirstBaseline.value(traits) + regularSubtitleBaselineSpacing.value(traits);
        // Text and subtitles stand side by side, so the higher of the two decides. With distances
        // of 11 and 18 the subtitles need 29, which counts only if the text is lower than that.
        return {fitting.width, std::max(subtitles, text) + regularTopSpace.value(traits)};
    }
    double firstBaseline = compactSubtitleBaseline.value(traits) + compactTextBaselineSpacing.value(traits);
    // The text's height starts at the top of its first line, not at the baseline, so the ascender
    // is taken off. With baselines at 22 and 22 + 30 = 52, an ascender of 15 and a text height of
    // 60, the cell is 52 - 15 + 60 = 97 high.
    return {fitting.width, firstBaseline - font.font(ui::systemTextTraits()).ascender() + text};
}

// The cell.

TitledParagraphCollectionViewCell::TitledParagraphCollectionViewCell()
    : primarySubtitleLabel_(makeSubtitleLabel()), secondarySubtitleLabel_(makeSubtitleLabel()) {
    contentView().addSubviews({primarySubtitleLabel_, secondarySubtitleLabel_, expandableTextView_});
}

void TitledParagraphCollectionViewCell::apply(TitledParagraph& paragraph, ModelViewLayoutAxis, bool, const Hints&,
                                              const PageTraitEnvironment& page) {
    // Layout passes come after this call and have no page passed to them, so they work with this
    // snapshot.
    pageTraits_ = page.snapshotPageTraitEnvironment();
    int lines = collapsedNumberOfLines(isRegularPad(page.traitCollection()));
    // Text that fits within the collapsed lines does not count as truncated, even if the model
    // says it is collapsed. The check uses the current bounds, so the cell needs its final width
    // before apply().
    bool isTextTruncated =
        paragraph.isCollapsed && hasMoreLines(paragraph.text, textWidth(bounds().width, page), lines, page);
    showParagraph(*expandableTextView_, paragraph.text, isTextTruncated, {}, page);
    primarySubtitleLabel_->setText(paragraph.primarySubtitle);
    secondarySubtitleLabel_->setText(paragraph.secondarySubtitle);
    setNeedsLayout();
}

void TitledParagraphCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    // Before the first apply() there is nothing to place, and layOutRegular() would dereference a
    // null page.
    if (!pageTraits_) return;
    bool isRegular = isRegularPad(traitCollection());
    // Set in every pass rather than once, since the traits can change while the cell is in use.
    expandableTextView_->setCollapsedNumberOfLines(collapsedNumberOfLines(isRegular));
    secondarySubtitleLabel_->setTextAlignment(ui::TextAlignment::right);
    primarySubtitleLabel_->setTextAlignment(isRegular ? ui::TextAlignment::right : ui::TextAlignment::left);
    primarySubtitleLabel_->setShrinksToFit(isRegular);  // the column has a fixed width
    secondarySubtitleLabel_->setShrinksToFit(isRegular);
    ui::Rect area = marginRect(contentView());
    isRegular ? layOutRegular(area) : layOutCompact(area);
}

// Puts both subtitles on one baseline, the primary one at the left and the secondary one at the
// right. The primary one takes its width first: if it needs 200 of 300, a secondary one that wants
// 150 is cut to 100, so they never overlap.
void TitledParagraphCollectionViewCell::layOutCompact(const ui::Rect& area) {
    ui::TraitCollection traits = traitCollection();
    double baseline = area.y + compactSubtitleBaseline.value(traits);
    ui::Size primary = primarySubtitleLabel_->sizeThatFits(area.size());
    primary.width = std::min(primary.width, area.width);
    placeLabel(*primarySubtitleLabel_, {area.x, baseline}, primary);

    ui::Size secondary = secondarySubtitleLabel_->sizeThatFits(area.size());
    secondary.width = std::min(secondary.width, area.width - primary.width);
    placeLabel(*secondarySubtitleLabel_, {area.maxX() - secondary.width, baseline}, secondary);

    placeLabel(*expandableTextView_, {area.x, baseline + compactTextBaselineSpacing.value(traits)},
               expandableTextView_->sizeThatFits(area.size()));
}

// Aligns the first line of the text with the secondary subtitle, which stands above the primary
// one here.
void TitledParagraphCollectionViewCell::layOutRegular(const ui::Rect& area) {
    ui::TraitCollection traits = traitCollection();
    double baseline = area.y + regularTopSpace.value(traits) + regularFirstBaseline.value(traits);
    double text = textWidth(area.width, *pageTraits_);
    placeLabel(*expandableTextView_, {area.x, baseline}, expandableTextView_->sizeThatFits({text, area.height}));

    // Takes what the text leaves over instead of a computed column width, so that rounding
    // differences end up here. With a width of 1003 and gaps of 20, columns round to 185, the text
    // gets 800 and the subtitles 183. A very narrow area gives 0, not a negative width.
    double width = std::max(area.width - text - pageTraits_->pageGap(), 0.0);
    auto place = [&](ui::View& label, double y) {
        placeLabel(label, {area.maxX() - width, y}, {width, label.sizeThatFits({width, area.height}).height});
    };
    place(*secondarySubtitleLabel_, baseline);
    place(*primarySubtitleLabel_, baseline + regularSubtitleBaselineSpacing.value(traits));
}

}  // namespace quellan
