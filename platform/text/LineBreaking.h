#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "platform/text/AttributedString.h"
#include "platform/text/ShapedText.h"

namespace ui {

// A text, plain or attributed, with the look of those letters that have none of their own.
struct StyledText {
    std::string_view text;
    Font font;
    LineBreak lineBreak = LineBreak::wordWrap;
    const AttributedString* attributed = nullptr;

    StyledText(std::string_view text, const Font& font, LineBreak lineBreak = LineBreak::wordWrap)
        : text(text), font(font), lineBreak(lineBreak) {}
    StyledText(const AttributedString& text, const Font& font) : text(text.text()), font(font), attributed(&text) {}
};

// How much room there is, and how the last allowed line ends when there is more text.
struct LineLimits {
    double width = unlimited;  // 0 and below: as if unwrapped
    int maximumLines = 0;      // 0: any number
    LineBreak lastLine = LineBreak::wordWrap;

    bool isUnwrapped() const { return !(width > 0 && width < 1e8); }
};

// A text divided into lines: all that measuring needs, and what a layout is set from.
struct BrokenText {
    struct Paragraph {
        std::shared_ptr<const ShapedText> shaped;
        std::uint32_t start = 0;     // byte of the text
        std::uint32_t firstRun = 0;  // of an attributed text: that of the shaped text's style 0
        ParagraphStyle style;
        double pointSize = 0;  // of a line without letters
    };
    struct Line {
        std::uint32_t paragraph = 0;
        std::uint32_t first = 0, end = 0;  // letters, without the spaces at the line's end
        std::uint32_t next = 0;            // with them
        std::int64_t width = 0;            // of the letters, in the shaped text's units
        std::int64_t room = std::numeric_limits<std::int64_t>::max();
        double indent = 0;
        double top = 0, height = 0, baseline = 0;
        std::shared_ptr<const ShapedText> mark;  // behind the letters: an ellipsis, or the hyphen of a broken word
        std::uint32_t markStyle = 0;
        bool isHyphenated = false;
        bool isClipped = false;
    };

    std::vector<Paragraph> paragraphs;
    std::vector<Line> lines;
    Size size;
    double width = 0;  // that lines are aligned in
    bool isTruncated = false;
};

BrokenText breakLines(const StyledText& text, const LineLimits& limits);

}  // namespace ui
