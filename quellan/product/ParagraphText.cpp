/*
 * Measures and shows paragraphs whose text is either plain or styled. Each function first passes
 * the text through adjusted(), so that measured and shown fonts agree, and falls back to the given
 * text if there is nothing to adjust.
 */
#include "quellan/product/ParagraphText.h"

#include "platform/text/ContentSizePreference.h"
#include "quellan/theme/AttributedText.h"

namespace quellan {

// Returns nullopt for a plain text, which contains no fonts to adjust.
static std::optional<Paragraph::Text> adjusted(const Paragraph::Text& text, const PageTraitEnvironment& page) {
    auto* styled = std::get_if<ui::AttributedString>(&text.value);
    if (!styled) return {};
    return Paragraph::Text{adjustingFontsForContentSizeCategory(*styled, page.traitCollection())};
}

double paragraphHeight(const Paragraph::Text& text, double width, int maximumLines, const PageTraitEnvironment& page) {
    auto own = adjusted(text, page);
    return ExpandableTextView::textHeight(own ? *own : text, width, maximumLines);
}

bool hasMoreLines(const Paragraph::Text& text, double width, int lines, const PageTraitEnvironment& page) {
    // Compares two limited heights: with a limit of 3, a text of five lines is higher at 4 lines,
    // while one of three lines is equally high at both. The limit must be above 0, because 0 would
    // measure the whole text.
    return paragraphHeight(text, width, lines, page) < paragraphHeight(text, width, lines + 1, page);
}

double betweenBaselines(const Paragraph::Text& text, const FontUseCase& useCase, double width,
                        const PageTraitEnvironment& page) {
    auto own = adjusted(text, page);
    ui::Font font = useCase.font(ui::systemTextTraits()), first = font, last = font;
    // An empty text has no runs, so front() and back() would be invalid.
    if (own && !own->isEmpty()) {
        const auto& runs = std::get<ui::AttributedString>(own->value).runs();
        // A run without a font of its own counts as set in the font of the use case.
        first = runs.front().attributes.font.value_or(font);
        last = runs.back().attributes.font.value_or(font);
    }
    double height = ExpandableTextView::textHeight(own ? *own : text, width, 0, useCase);
    // Cuts off what lies above the first baseline and below the last: a height of 60 with an
    // ascender of 15 and a descender of -5 gives 40.
    return height - first.ascender() + last.descender();
}

// If `alignment` is nullopt, resets the alignment that a reused view has kept from its previous text.
void showParagraph(ExpandableTextView& view, const Paragraph::Text& text, bool isCollapsed,
                   std::optional<ui::TextAlignment> alignment, const PageTraitEnvironment& page) {
    auto own = adjusted(text, page);
    view.apply(own ? *own : text, isCollapsed, alignment.value_or(ui::TextAlignment::natural));
}

void showParagraph(ui::Label& label, const Paragraph::Text& text, const PageTraitEnvironment& page) {
    auto own = adjusted(text, page);
    showText(label, own ? *own : text);
}

}  // namespace quellan
