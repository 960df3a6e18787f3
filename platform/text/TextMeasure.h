#pragma once

#include <string_view>

#include "platform/text/AttributedString.h"
#include "platform/text/Font.h"

namespace ui {

// How much room a text takes, to the last bit what a label of it takes. Results are kept: asking again costs nothing.

Size textSize(std::string_view text, const Font& font, double width, int maximumLines = 0,
              LineBreak lineBreak = LineBreak::wordWrap);
Size textSize(const AttributedString& text, double width, int maximumLines = 0, const Font& base = Font::system(16));
Size lineSize(std::string_view text, const Font& font);  // as one line, whatever its length

}  // namespace ui
