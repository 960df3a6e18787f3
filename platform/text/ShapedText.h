#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "platform/graphics/GlyphRun.h"
#include "platform/text/Font.h"

namespace ui {

// The style of a paragraph's letters from the end of the previous LetterStyle up to `end`.
struct LetterStyle {
    std::uint32_t end = 0;  // in bytes of the paragraph
    Font font;
    double kerning = 0;
    double attachmentWidth = -1;  // 0 or more: an image of this width replaces the character U+FFFC
};

// The letters and glyphs of a paragraph with their widths, before it is divided into lines. Widths and positions are
// integers, in multiples of `unit`, so that their sums are exact.
struct ShapedText {
    struct Letter {
        std::uint32_t start;  // first byte in the paragraph
        std::uint32_t firstGlyph;
        std::int32_t width;
        std::uint16_t glyphCount;
        bool isSpace : 1;
        bool canBreakBefore : 1;
        bool needsHyphen : 1;      // a line break before this letter needs a hyphen
        bool canCutBefore : 1;     // a word that is wider than a line can be broken before this letter
        bool startsCharacter : 1;  // the caret can be placed before this letter
    };
    struct Glyph {
        std::uint32_t index;
        std::int32_t x, y;  // from the letter's left edge, and from the baseline downwards
    };
    // Consecutive letters with the same font file, style and direction.
    struct Piece {
        std::uint32_t firstLetter;
        std::uint32_t style;  // index in the styles that were passed to of()
        std::uint8_t level;   // nesting level of the text directions; odd: right to left
        bool isAttachment;
        double pointSize;
        std::shared_ptr<const FontFace> face;
    };

    double unit = 0;           // in points
    double faceScale = 1;      // the resolution of the faces, in pixels per point
    std::uint32_t length = 0;  // in bytes
    bool isRightToLeft = false;
    std::vector<Letter> letters;
    std::vector<Glyph> glyphs;
    std::vector<Piece> pieces;

    size_t pieceAt(size_t letter) const;

    // Shapes the paragraph, or returns the cached result. Fatal on workers. The last style must not end before the
    // paragraph does. A tab extends to tabStop, in points; beyond that position, a tab is as wide as the font size.
    static std::shared_ptr<const ShapedText> of(std::string_view paragraph, std::span<const LetterStyle> styles,
                                                bool isRightToLeft, double tabStop);
};

// Fatal on workers, since the fonts and the caches of texts are not thread-safe.
void refuseTextOnWorkers();

// The direction of the first letter that has one, else unspecified.
LayoutDirection writingDirection(std::string_view text);

}  // namespace ui
