#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/graphics/Canvas.h"
#include "platform/text/AttributedString.h"

namespace ui {

struct BrokenText;
struct StyledText;

// How a text is to be set.
struct TextLayoutOptions {
    double width = unlimited;                                  // 0 and below: as if unwrapped
    int maximumLines = 0;                                      // 0: any number
    LineBreak lastLine = LineBreak::truncateTail;              // how the last allowed line ends when there is more
    TextAlignment alignment = TextAlignment::natural;          // of paragraphs that have none of their own
    LayoutDirection direction = LayoutDirection::unspecified;  // where natural lines begin; unspecified: as they read
    double height = unlimited;                                 // too low for all lines: those whose letters stand in it
    bool keepsLetters = false;                                 // for the questions about letters

    bool operator==(const TextLayoutOptions&) const = default;
};

// A text set in lines: its glyphs and their positions. What is measured is what is drawn. Make and draw it on the main
// thread: on a worker both stop the program.
class TextLayout {
public:
    struct Line {
        std::uint32_t start, end;  // bytes of the text
        float left, width;
        float top, height, baseline;  // from the layout's top
    };

    static std::unique_ptr<const TextLayout> make(std::string_view text, const Font& font,
                                                  const TextLayoutOptions& options);
    static std::unique_ptr<const TextLayout> make(const AttributedString& text, const TextLayoutOptions& options,
                                                  const Font& base);
    ~TextLayout();

    Size size() const { return size_; }
    const std::vector<Line>& lines() const { return lines_; }
    bool isTruncated() const { return isTruncated_; }

    void draw(Canvas& canvas, Point origin, Color color) const;  // for letters without a colour of their own

    // Of a layout that keeps its letters. Offsets count the text's bytes.
    std::optional<size_t> letterAt(Point point) const;  // none beside the text
    size_t caretAt(Point point) const;                  // the nearest place for a caret
    size_t caretLine(size_t offset) const;              // the index of the line it stands in there
    double caretX(size_t offset) const;

private:
    friend class Typesetter;
    struct Run;
    struct Extras;  // what plain texts have none of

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
