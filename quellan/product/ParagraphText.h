#pragma once

#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// What the cells of paragraphs share: texts are shown in the text size of their page, cut where the model says so.

double paragraphHeight(const Paragraph::Text& text, double width, int maximumLines,
                       const PageTraitEnvironment& page);  // 0: all lines

// From the first baseline to the last. Styled texts bring their own fonts.
double betweenBaselines(const Paragraph::Text& text, const FontUseCase& useCase, double width,
                        const PageTraitEnvironment& page);

void showParagraph(ExpandableTextView& view, const Paragraph::Text& text, bool isCollapsed,
                   std::optional<ui::TextAlignment> alignment, const PageTraitEnvironment& page);
void showParagraph(ui::Label& label, const Paragraph::Text& text, const PageTraitEnvironment& page);

}  // namespace quellan
