#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "platform/graphics/GlyphRun.h"
#include "platform/text/Font.h"

namespace ui {

// What decides the shapes and widths of a stretch of letters, up to this byte of its paragraph.
struct LetterStyle {
    std::uint32_t end = 0;
    Font font;
    double kerning = 0;
    double attachmentWidth = -1;  // 0 and above: a picture of that width stands in the letter's place
};

// The letters of one paragraph in their fonts, in the order of the text, before it is broken into lines. Lengths are
// whole units, so that sums are exact.
struct ShapedText {
    struct Letter {
        std::uint32_t start;  // byte of the paragraph
        std::uint32_t firstGlyph;
        std::int32_t width;
        std::uint16_t glyphCount;
        bool isSpace : 1;
        bool canBreakBefore : 1;
        bool needsHyphen : 1;      // when the line breaks before it
        bool canCutBefore : 1;     // where a word is cut that is wider than a line
        bool startsCharacter : 1;  // a caret can stand before it
    };
    struct Glyph {
        std::uint32_t index;
        std::int32_t x, y;  // from its letter's left edge, and down from the baseline
    };
    // Letters of one font file, style and direction.
    struct Piece {
        std::uint32_t firstLetter;
        std::uint32_t style;
        std::uint8_t level;  // odd: from right to left
        bool isAttachment;
        double pointSize;
        std::shared_ptr<const FontFace> face;
    };

    double unit = 0;           // in points
    double faceScale = 1;      // pixels per point
    std::uint32_t length = 0;  // in bytes
    bool isRightToLeft = false;
    std::vector<Letter> letters;
    std::vector<Glyph> glyphs;
    std::vector<Piece> pieces;

    size_t pieceAt(size_t letter) const;

    // Shapes the paragraph, or returns the cached result, on the main thread only. The styles cover the paragraph, or
    // reach beyond it. The first tab leads to tabStop.
    static std::shared_ptr<const ShapedText> of(std::string_view paragraph, std::span<const LetterStyle> styles,
                                                bool isRightToLeft, double tabStop);
};

// Stops the program on a worker: fonts and the caches of texts are not locked.
void refuseTextOnWorkers();

// The direction of the first letter that has one.
LayoutDirection writingDirection(std::string_view text);

}  // namespace ui
