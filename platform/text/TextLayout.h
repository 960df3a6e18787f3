#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/graphics/Canvas.h"
#include "platform/text/AttributedString.h"

namespace ui {

struct BrokenText;
struct StyledText;

struct TextLayoutOptions {
    double width = unlimited;                                  // 0 or less: unlimited
    int maximumLines = 0;                                      // 0: no limit
    LineBreak lastLine = LineBreak::truncateTail;              // how the last line ends if the text is longer
    TextAlignment alignment = TextAlignment::natural;          // used if a paragraph's own alignment is natural
    LayoutDirection direction = LayoutDirection::unspecified;  // for natural alignment; unspecified: the text decides
    double height = unlimited;                                 // omits lines whose baseline is further down
    bool storesLetters = false;                                // needed by letterAt(), caretAt() and caretX()

    bool operator==(const TextLayoutOptions&) const = default;
};

// A text with the positions of its lines and glyphs, ready to be drawn. Creating and drawing it is fatal on workers.
class TextLayout {
public:
    struct Line {
        std::uint32_t start, end;     // in bytes of the text, including trailing spaces
        float left, width;            // without trailing spaces
        float top, height, baseline;  // `top` and `baseline` are distances from the layout's top
    };

    static std::unique_ptr<const TextLayout> make(std::string_view text, const Font& font,
                                                  const TextLayoutOptions& options);
    static std::unique_ptr<const TextLayout> make(const AttributedString& text, const TextLayoutOptions& options,
                                                  const Font& base);
    ~TextLayout();

    Size size() const { return size_; }
    const std::vector<Line>& lines() const { return lines_; }
    bool isTruncated() const { return isTruncated_; }

    void draw(Canvas& canvas, Point origin, Color color) const;  // color: for text without a color attribute

    // Positions of letters and carets. Requires TextLayoutOptions::storesLetters. Offsets are in bytes of the text.
    std::optional<size_t> letterAt(Point point) const;  // nullopt if there is no letter at this point
    size_t caretAt(Point point) const;                  // the nearest offset at which a caret can be placed
    size_t caretLine(size_t offset) const;              // the index of the line that contains a caret at this offset
    double caretX(size_t offset) const;

private:
    friend class Typesetter;
    struct Run;
    struct Extras;  // data that most layouts don't have

    TextLayout(const StyledText& text, const TextLayoutOptions& options);

    Size size_;
    std::vector<Line> lines_;
    std::vector<Run> runs_;
    std::vector<GlyphRun::Glyph> glyphs_;
    std::unique_ptr<Extras> extras_;
    bool isTruncated_ = false;
    float faceScale_ = 1;
};

}  // namespace ui
