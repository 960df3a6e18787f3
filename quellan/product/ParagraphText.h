#pragma once

#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// What the cells of paragraphs share: texts are shown in the text size of their page, cut where the model says so.

// All lines where the maximum is 0.
double paragraphHeight(const Paragraph::Text& text, double width, int maximumLines, const PageTraitEnvironment& page);

// Whether the text has more lines than these. It is measured by one line more, since all can take seconds.
bool hasMoreLines(const Paragraph::Text& text, double width, int lines, const PageTraitEnvironment& page);

// From the first baseline to the last. Styled texts bring their own fonts.
double betweenBaselines(const Paragraph::Text& text, const FontUseCase& useCase, double width,
                        const PageTraitEnvironment& page);

void showParagraph(ExpandableTextView& view, const Paragraph::Text& text, bool isCollapsed,
                   std::optional<ui::TextAlignment> alignment, const PageTraitEnvironment& page);
void showParagraph(ui::Label& label, const Paragraph::Text& text, const PageTraitEnvironment& page);

}  // namespace quellan
