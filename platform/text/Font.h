#pragma once

#include <functional>
#include <optional>

#include "platform/views/Traits.h"

namespace ui {

enum class TextStyle {
    title0,
    title1,
    title2,
    title3,
    headline1,
    body,
    callout,
    subheadline,
    subheadline2,
    footnote,
    caption1,
    caption2
};

enum class FontWeight { regular, medium, semibold, bold, heavy };

struct FontTraits {
    bool bold = false, italic = false, tightLeading = false;

    bool operator==(const FontTraits&) const = default;
};

// The size and style of a font. Line heights and baselines use the metrics below, not those of the font file.
struct Font {
    double pointSize = 16;
    FontWeight weight = FontWeight::regular;
    bool italic = false;
    bool tightLeading = false;
    std::optional<TextStyle> style;

    static Font preferred(TextStyle style, const TraitCollection& traits, FontTraits fontTraits = {});
    static Font system(double size, FontWeight weight = FontWeight::regular);
    Font adjustedTo(const TraitCollection& traits) const;  // at the text size of `traits`; unchanged without a style

    double ascender() const { return pointSize; }
    double descender() const { return -pointSize / 4; }
    double lineHeight() const { return ascender() - descender(); }
    double leading() const { return pointSize * (tightLeading ? 1.125 : 1.25); }
    double capHeight() const { return pointSize * 0.727; }

    bool operator==(const Font&) const = default;
};

}  // namespace ui

template <>
struct std::hash<ui::Font> {
    size_t operator()(const ui::Font& font) const noexcept;
};
