#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "platform/graphics/Color.h"

using cairo_scaled_font_t = struct _cairo_scaled_font;

namespace ui {

// A font file at one size, as the canvas needs it.
class FontFace {
public:
    explicit FontFace(cairo_scaled_font_t* font);  // shares it
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    cairo_scaled_font_t* font() const { return font_; }

private:
    cairo_scaled_font_t* font_;
};

// Shaped letters of one font and colour, ready to be painted at a point of the baseline. The runs of one line count
// from the same point, which is rounded to whole pixels: so they keep their distances while the line slides.
struct GlyphRun {
    struct Glyph {
        std::uint32_t index;
        float x;  // from that point, in points
    };

    std::shared_ptr<const FontFace> face;
    double faceScale = 1;  // the face's size divided by the run's: text is shaped at pixel size
    Color color;
    std::span<const Glyph> glyphs;  // kept by the text they belong to
};

}  // namespace ui
