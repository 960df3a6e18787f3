/*
 * Resizes fonts run by run in a copy; runs without a font are left alone.
 */
#include "quellan/theme/AttributedText.h"

namespace quellan {

ui::AttributedString adjustingFontsForContentSizeCategory(const ui::AttributedString& text,
                                                          const ui::TraitCollection& traits) {
    ui::AttributedString adjusted = text;
    for (const auto& [range, attributes] : text.runs()) {
        if (!attributes.font) continue;
        ui::Font font = attributes.font->adjustedTo(traits);
        adjusted.set({.font = font}, range);
        if (!attributes.paragraph || !attributes.paragraph->isListItem) continue;
        // Repeats isListItem so that a second pass indents the run again; a 17-point font gives an
        // indent of 17.
        adjusted.set({.paragraph = ui::ParagraphStyle{.indent = font.pointSize, .isListItem = true}}, range);
    }
    return adjusted;
}

}  // namespace quellan
