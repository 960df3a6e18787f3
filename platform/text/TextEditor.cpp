#include "platform/text/TextEditor.h"

#include <algorithm>

#include "platform/base/Text.h"
#include "platform/text/TextMeasure.h"

namespace ui {

// Layout.

double TextEditor::heightOfText(double width) const {
    return std::max(textSize(shownText(), font(), width).height, font().lineHeight());
}

Rect TextEditor::textRect(const Rect& bounds) { return {bounds.x, bounds.y, bounds.width, heightOfText(bounds.width)}; }

Size TextEditor::sizeThatFits(Size available) { return {available.width, heightOfText(available.width)}; }

// Layouts have no line after a final line break, but the caret needs one. So this appends an invisible letter.
std::string TextEditor::shownText() const {
    constexpr const char* letterWithoutWidth = "\u200B";
    return text().ends_with('\n') ? text() + letterWithoutWidth : text();
}

TextLayoutOptions TextEditor::layoutOptions(double room) const {
    TextLayoutOptions options = TextField::layoutOptions(room);
    options.width = room;
    options.maximumLines = 0;
    return options;
}

// Typing.

void TextEditor::insertText(std::string_view text) {
    std::string typed;
    for (size_t at = 0; at < text.size(); ++at) {
        char letter = text[at];
        if (letter == '\r' && text.substr(at + 1).starts_with('\n')) continue;
        if (letter == '\r') letter = '\n';
        if (!isControlCharacter(letter) || letter == '\n') typed += letter;
    }
    if (!typed.empty()) replace({caret(), 0}, typed);
}

void TextEditor::moveCaret(CaretMove move) {
    if (text().empty() || move == CaretMove::left || move == CaretMove::right) return TextField::moveCaret(move);
    const TextLayout& layout = shownLayout();
    const auto& lines = layout.lines();
    size_t line = layout.caretLine(caret());
    auto caretInLine = [&](size_t index) {
        return layout.caretAt({layout.caretX(caret()), lines[index].top + lines[index].height / 2});
    };
    switch (move) {
        case CaretMove::up:
            return setCaret(line == 0 ? 0 : caretInLine(line - 1));
        case CaretMove::down:
            return setCaret(line + 1 == lines.size() ? text().size() : caretInLine(line + 1));
        case CaretMove::toStart:
            return setCaret(lines[line].start);
        case CaretMove::left:
        case CaretMove::right:  // both handled above
        case CaretMove::toEnd:
            break;
    }
    size_t end = lines[line].end;
    if (layout.caretLine(end) != line) {  // `end` is the start of the next line
        auto bounds = characterBounds(text());
        end = *std::prev(std::ranges::lower_bound(bounds, end));
    }
    setCaret(end);
}

}  // namespace ui
