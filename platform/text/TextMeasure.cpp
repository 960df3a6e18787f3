/*
 * Measures texts by breaking them into lines, without keeping a layout to draw. Plain texts go
 * through a cache that the calls share, attributed texts are broken anew on each call, and
 * lineSize() reaches the cache through textSize().
 */
#include "platform/text/TextMeasure.h"

#include "platform/graphics/Screen.h"
#include "platform/text/LineBreaking.h"
#include "platform/text/RecentCache.h"

namespace ui {

Size textSize(std::string_view text, const Font& font, double width, int maximumLines, LineBreak lineBreak) {
    refuseTextOnWorkers();
    static RecentCache<Size> sizes(1'000'000);
    static std::string key;
    if (maximumLines == 1) text = text.substr(0, 20'000);  // already wider than any screen
    key = text;
    // Whatever changes the size has to be in the key. The screen's scale is part of it, so sizes
    // from a former scale are not found.
    addToKey(key, font.pointSize, font.weight, font.italic, width, maximumLines, lineBreak, Screen::main().scale());
    if (auto* found = sizes.find(key)) return *found;
    return sizes.insert(key, breakLines({text, font, lineBreak}, {width, maximumLines}).size, sizeof(Size));
}

Size textSize(const AttributedString& text, double width, int maximumLines, const Font& base) {
    return breakLines({text, base}, {width, maximumLines}).size;
}

Size lineSize(std::string_view text, const Font& font) {
    // An empty text still takes up the height of a line, with no width.
    if (text.empty()) return {0, font.lineHeight()};
    if (text.find_first_of("\n\r") == std::string_view::npos) return textSize(text, font, unlimited, 1);
    return textSize(onOneLine(text), font, unlimited, 1);
}

std::string onOneLine(std::string_view text) {
    std::string line(text);
    for (char& letter : line) {
        if (letter == '\n' || letter == '\r') letter = ' ';
    }
    return line;
}

}  // namespace ui
