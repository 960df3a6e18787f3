#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "platform/text/AttributedString.h"
#include "platform/text/ShapedText.h"

namespace ui {

// A plain or attributed text. `font` is for letters that have no font attribute, `lineBreak` for plain texts.
struct StyledText {
    std::string_view text;
    Font font;
    LineBreak lineBreak = LineBreak::wordWrap;
    const AttributedString* attributed = nullptr;

    StyledText(std::string_view text, const Font& font, LineBreak lineBreak = LineBreak::wordWrap)
        : text(text), font(font), lineBreak(lineBreak) {}
    StyledText(const AttributedString& text, const Font& font) : text(text.text()), font(font), attributed(&text) {}
};

// The space available to a text.
struct LineLimits {
    double width = unlimited;                  // 0 or less: unlimited
    int maximumLines = 0;                      // 0: no limit
    LineBreak lastLine = LineBreak::wordWrap;  // how the last allowed line ends if the text is longer

    bool isUnwrapped() const { return !(width > 0 && width < 1e8); }
};

// A text divided into lines, with its size. TextLayout positions the glyphs from this.
struct BrokenText {
    struct Paragraph {
        std::shared_ptr<const ShapedText> shaped;
        std::uint32_t start = 0;     // index of the paragraph's first byte in the whole text
        std::uint32_t firstRun = 0;  // index of the attributed text's run that contains `start`
        ParagraphStyle style;
        double pointSize = 0;  // the font size for lines without letters
    };
    struct Line {
        std::uint32_t paragraph = 0;                                   // index in `paragraphs`
        std::uint32_t first = 0, end = 0;                              // indices of letters, without trailing spaces
        std::uint32_t next = 0;                                        // the first letter after the trailing spaces
        std::int64_t width = 0;                                        // from `first` to `end`, in ShapedText::unit
        std::int64_t room = std::numeric_limits<std::int64_t>::max();  // the available width, in the same unit
        double indent = 0;
        double top = 0, height = 0, baseline = 0;
        std::shared_ptr<const ShapedText> mark;  // an ellipsis or a hyphen after the last letter, or null
        std::uint32_t markStyle = 0;             // the mark has the attributes of run firstRun + markStyle
        bool isHyphenated = false;
        bool isClipped = false;
    };

    std::vector<Paragraph> paragraphs;
    std::vector<Line> lines;
    Size size;
    double width = 0;  // the width within which the lines are aligned
    bool isTruncated = false;
};

BrokenText breakLines(const StyledText& text, const LineLimits& limits);

}  // namespace ui
