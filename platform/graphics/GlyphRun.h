#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "platform/graphics/Color.h"

using cairo_scaled_font_t = struct _cairo_scaled_font;

namespace ui {

// A font at one size, for drawing on a Canvas.
class FontFace {
public:
    explicit FontFace(cairo_scaled_font_t* font);  // retains the font
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    cairo_scaled_font_t* font() const { return font_; }

private:
    cairo_scaled_font_t* font_;
};

// Shaped glyphs of one font and color, for Canvas::draw(). Draw all runs of a line at the same baselineStart, which
// is rounded to whole pixels: otherwise, the distances between the runs would change while the line moves.
struct GlyphRun {
    struct Glyph {
        std::uint32_t index;
        float x;  // distance from baselineStart, in points
    };

    std::shared_ptr<const FontFace> face;
    double faceScale = 1;  // the font size of `face` divided by that of the run: text is shaped at pixel size
    Color color;
    std::span<const Glyph> glyphs;  // owned by the TextLayout
};

}  // namespace ui
