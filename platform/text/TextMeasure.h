#pragma once

#include <string_view>

#include "platform/text/AttributedString.h"
#include "platform/text/Font.h"

namespace ui {

// The size of a text, exactly as a label draws it. Sizes of plain texts are cached. Fatal on workers.

Size textSize(std::string_view text, const Font& font, double width, int maximumLines = 0,
              LineBreak lineBreak = LineBreak::wordWrap);
Size textSize(const AttributedString& text, double width, int maximumLines = 0, const Font& base = Font::system(16));
Size lineSize(std::string_view text, const Font& font);  // on one line, of any length

std::string onOneLine(std::string_view text);  // replaces each line break by a space

}  // namespace ui
