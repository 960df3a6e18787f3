/*
 * Lays out a quote with a large opening mark beside it, a closing mark inside its text, and an
 * optional credit and image below. The setters store content and request a layout.
 * layoutSubviews() works from top to bottom, since the credit is placed from the quote's frame and
 * the image from the frame of the lowest label with text. quotation() and columnWidth() are static
 * so that a height can be computed without a view, with the same text and width as on screen.
 */
#include "quellan/lockups/QuoteView.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Screen.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/AttributedText.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr ui::Color quoteMarkColor{0.78, 0.78, 0.8};
constexpr double leftQuotePointSize = 45, rightQuotePointSize = 23;
constexpr double leftQuoteSpacing = 10;  // between the opening mark and the text
constexpr double rightQuoteInset = 3;    // between the text and the closing mark
constexpr double rightQuoteBaselineOffset = -5;

// Shared by makeMark() and columnWidth(), so that the measured width fits the label of the opening
// mark.
ui::Font markFont(double pointSize) { return ui::Font::system(pointSize, ui::FontWeight::bold); }

Ref<ui::Label> makeMark(std::string_view text, double pointSize) {
    auto mark = make<ui::Label>();
    mark->setFont(markFont(pointSize));
    mark->setTextColor(quoteMarkColor);
    mark->setText(localizedString(text));
    // Comes after font and text, which determine the size. closingMark() and layoutSubviews() read
    // it from the bounds.
    mark->sizeToFit();
    return mark;
}

// An image, so that the text can contain it as an attachment. Drawn again when the screen's scale has changed.
Ref<ui::Image> closingMark() {
    static Ref<ui::Image> image;
    double scale = ui::Screen::main().scale();
    // Size and color of the mark are constants, so only another scale calls for a new image.
    if (image && image->scale() == scale) return image;
    auto mark = makeMark("RIGHT_QUOTE", rightQuotePointSize);
    ui::Size size = mark->bounds().size();
    // The image is wider than the mark, which is drawn shifted to the right: a mark of width 10
    // gives an image of width 13 with 3 empty points on its left.
    image = ui::render({size.width + rightQuoteInset, size.height}, scale, [&](ui::Canvas& canvas) {
        canvas.transform(ui::Transform::translation(rightQuoteInset, 0));
        mark->draw(canvas);
    });
    return image;
}

}  // namespace

// The word joiner keeps the mark on the line of the last word.
ui::AttributedString QuoteView::quotation(const std::string& text) {
    ui::AttributedString quote(
        text, {.font = FontUseCase::quote.font(ui::systemTextTraits()), .paragraph = wordWrappingParagraphStyle});
    quote.append(ui::AttributedString("\u2060"));
    Ref<ui::Image> mark = closingMark();
    // As part of the text, the mark is included when the text is measured and can cause a line
    // break.
    quote.append(
        ui::AttributedString::withAttachment({.image = mark, .bounds = {{0, rightQuoteBaselineOffset}, mark->size()}}));
    return quote;
}

// The width beside the opening mark. The left margin is subtracted twice, which leaves space for leftQuoteSpacing.
double QuoteView::columnWidth(double width, const ui::EdgeInsets& margins) {
    double mark = ui::lineSize(localizedString("LEFT_QUOTE"), markFont(leftQuotePointSize)).width;
    // A width of 375 with margins of 20 and a mark of 25 gives 375 - 40 - 20 - 25 = 290. The text
    // then runs from 20 + 25 + 10 = 55 to 345, within the right margin. This needs a left margin
    // of at least leftQuoteSpacing.
    return std::max(width - 2 * margins.left - margins.right - mark, 0.0);
}

QuoteView::QuoteView()
    : leftQuote_(makeMark("LEFT_QUOTE", leftQuotePointSize)),
      quoteLabel_(make<DynamicTypeLabel>(FontUseCase::quote, 0, ui::LineBreak::wordWrap)),
      artworkView_(make<ArtworkView>()) {
    quoteLabel_->setTextAlignment(ui::TextAlignment::left);  // the opening mark is on the left in all languages
    artworkView_->setBorderWidth(0.5);
    artworkView_->setBorderColor(ArtworkView::iconBorderColor);
    // Stays hidden until setArtworkAspectRatio() gets a ratio.
    artworkView_->setHidden(true);
    addSubviews({leftQuote_, quoteLabel_, artworkView_});
}

std::optional<std::string> QuoteView::text() const { return quoteLabel_->text(); }

void QuoteView::setText(const std::optional<std::string>& text) {
    quoteLabel_->setAttributedText(text ? std::optional(quotation(*text)) : std::nullopt);
    setNeedsLayout();
}

std::optional<std::string> QuoteView::credit() const { return creditLabel_ ? creditLabel_->text() : std::nullopt; }

void QuoteView::setCredit(const std::optional<std::string>& credit) {
    // credit() is nullopt before the label exists, so a view that never gets a credit never
    // creates the label.
    if (credit == this->credit()) return;
    if (!creditLabel_) {
        creditLabel_ = make<DynamicTypeLabel>(FontUseCase::quoteCredit, 0, ui::LineBreak::wordWrap);
        creditLabel_->setTextAlignment(ui::TextAlignment::left);
        creditLabel_->setTextColor(Theme::secondaryTextColor);
        addSubview(creditLabel_);
    }
    // A removed credit leaves the label in place without text. Code that depends on a visible
    // credit must therefore test credit(), not creditLabel_.
    creditLabel_->setText(credit);
    setNeedsLayout();
}

void QuoteView::setFullWidthArtwork(bool isFullWidth) {
    isFullWidthArtwork_ = isFullWidth;
    artworkView_->setCorner(isFullWidth ? 0 : cornerRadius, CornerStyle::continuous);
    setNeedsLayout();
}

void QuoteView::setArtworkAspectRatio(std::optional<AspectRatio> ratio) {
    artworkAspectRatio_ = ratio;
    artworkView_->setHidden(!ratio);
    setNeedsLayout();
}

ui::Size QuoteView::artworkSize(double width) const {
    // Must follow the same margin rule as the measuring code of the cell, or the reserved height
    // would not fit the image.
    return artworkAspectRatio_.value_or(AspectRatio())
        .sizeAcross(width, isFullWidthArtwork_ ? ui::EdgeInsets() : layoutMargins());
}

// Layout.

void QuoteView::layoutSubviews() {
    View::layoutSubviews();
    ui::Rect content = marginRect(*this);
    // The opening mark keeps its point size while the quote's font varies, so its offset is
    // scaled. A quote font of 18 gives 18 / 45 = 0.4; with first baselines at 42 and 17 the offset
    // is 25, and the mark moves up by 10.
    double scale = quoteLabel_->font().pointSize / leftQuotePointSize;
    double markOffset = leftQuote_->firstBaselineFromTop() - quoteLabel_->firstBaselineFromTop();
    leftQuote_->setFrame({{content.x, content.y - scale * markOffset}, leftQuote_->bounds().size()});

    double start = leftQuote_->frame().maxX();
    // Passes the full width, not that of content, because columnWidth() subtracts the margins
    // itself.
    ui::Size size = quoteLabel_->sizeThatFits({columnWidth(bounds().width, layoutMargins()), ui::unlimited});
    placeLabel(*quoteLabel_,
               {start + leftQuoteSpacing, content.y + quoteTopSpace.value(quoteLabel_->traitCollection())}, size);
    if (creditLabel_) layOutCredit();
    if (artworkAspectRatio_) layOutArtwork();
}

void QuoteView::layOutCredit() {
    ui::Rect quote = quoteLabel_->frame();
    // Measured between baselines, each part with the traits of its own label. If the quote ends at
    // 100 with its last baseline 6 above that, a space of 30 puts the credit's first baseline at
    // 100 - 6 + 30 = 124.
    double space =
        quoteBottomSpace.value(quoteLabel_->traitCollection()) + creditTopSpace.value(creditLabel_->traitCollection());
    placeLabel(*creditLabel_, {quote.x, quote.maxY() - quoteLabel_->lastBaselineFromBottom() + space},
               creditLabel_->sizeThatFits({columnWidth(bounds().width, layoutMargins()), ui::unlimited}));
}

void QuoteView::layOutArtwork() {
    // A credit label without text is passed over, so the image moves up to the quote. Both labels
    // must have their frames by now.
    const Ref<DynamicTypeLabel>& above = credit() ? creditLabel_ : quoteLabel_;
    artworkView_->setFrame({{isFullWidthArtwork_ ? 0 : layoutMargins().left,
                             above->frame().maxY() + Dimension::bodySpace20.value(traitCollection())},
                            artworkSize(bounds().width)});
}

}  // namespace quellan
