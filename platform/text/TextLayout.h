#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/graphics/Canvas.h"
#include "platform/text/AttributedString.h"

namespace ui {

// How a text is to be broken into lines.
struct TextLayoutOptions {
    double width = unlimited;                      // 0 and below: as if unwrapped
    int maximumLines = 0;                          // 0: any number
    LineBreak lastLine = LineBreak::truncateTail;  // how the last allowed line ends when there is more
    TextAlignment alignment = TextAlignment::natural;
    LayoutDirection direction = LayoutDirection::leftToRight;

    bool operator==(const TextLayoutOptions&) const = default;
};

// A text shaped once and broken into lines: what is measured is what is drawn. Holds glyphs and where they stand.
class TextLayout {
public:
    struct Line {
        TextRange range;      // of the text's bytes
        Rect frame;           // from the layout's top left
        double baseline = 0;  // from the layout's top
    };

    static std::shared_ptr<const TextLayout> make(std::string_view text, const Font& font, Color color,
                                                  const TextLayoutOptions& options);
    static std::shared_ptr<const TextLayout> make(const AttributedString& text, const Font& baseFont, Color baseColor,
                                                  const TextLayoutOptions& options);
    virtual ~TextLayout() = default;

    Size size() const { return size_; }
    const std::vector<Line>& lines() const { return lines_; }
    bool isTruncated() const { return isTruncated_; }

    // Lines are aligned within the options' width, or within this one when that is given.
    virtual void draw(Canvas& canvas, Point origin,
                      std::optional<Color> color = {}) const = 0;   // a colour for all runs
    virtual std::optional<size_t> offsetAt(Point point) const = 0;  // the byte of the letter there
    virtual double caretX(size_t offset) const = 0;                 // where a letter begins, on its line
    virtual std::vector<Rect> rects(TextRange range) const = 0;     // of the letters, one for each line

protected:
    Size size_;
    std::vector<Line> lines_;
    bool isTruncated_ = false;
};

}  // namespace ui
