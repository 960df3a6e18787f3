#pragma once

#include <string_view>

#include "platform/text/AttributedString.h"
#include "platform/text/Font.h"

namespace ui {

// The size of a text, exactly as a label shows it. Plain texts are cached. Call these functions on the main thread: on
// a worker they stop the program.

Size textSize(std::string_view text, const Font& font, double width, int maximumLines = 0,
              LineBreak lineBreak = LineBreak::wordWrap);
Size textSize(const AttributedString& text, double width, int maximumLines = 0, const Font& base = Font::system(16));
Size lineSize(std::string_view text, const Font& font);  // as one line, however long

std::string onOneLine(std::string_view text);  // replaces each line break by a space

}  // namespace ui
