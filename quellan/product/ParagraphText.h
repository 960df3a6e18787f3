#pragma once

#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// Functions for the cells with paragraphs. They adapt the fonts of styled texts to the text size of the page.

// maximumLines: 0 for all lines.
double paragraphHeight(const Paragraph::Text& text, double width, int maximumLines, const PageTraitEnvironment& page);

// Whether the text has more than `lines` lines. Measures only one line more, since a whole text can take seconds.
bool hasMoreLines(const Paragraph::Text& text, double width, int lines, const PageTraitEnvironment& page);

// The distance from the first baseline to the last. `useCase` is the font of plain texts; styled texts have their own.
double betweenBaselines(const Paragraph::Text& text, const FontUseCase& useCase, double width,
                        const PageTraitEnvironment& page);

void showParagraph(ExpandableTextView& view, const Paragraph::Text& text, bool isCollapsed,
                   std::optional<ui::TextAlignment> alignment, const PageTraitEnvironment& page);
void showParagraph(ui::Label& label, const Paragraph::Text& text, const PageTraitEnvironment& page);

}  // namespace quellan
