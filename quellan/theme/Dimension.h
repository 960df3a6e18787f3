#pragma once

#include "platform/graphics/Geometry.h"
#include "quellan/theme/FontUseCase.h"

namespace quellan {

// The font whose leading determines how a length scales.
struct FontSource {
    struct Leadings {
        double reference, scaled;  // at ContentSizeCategory::large, and at the text size of `traits`
    };

    constexpr FontSource(ui::TextStyle style) : value(style) {}
    constexpr FontSource(const ScaledFont& font) : value(font) {}

    Leadings referenceAndScaledLeading(const ui::TraitCollection& traits) const;

    bool operator==(const FontSource&) const = default;

    std::variant<ui::TextStyle, ScaledFont> value;
};

enum class RoundingRule {
    toNearestOrAwayFromZero = 0,
    toNearestOrEven = 1,
    up = 2,
    down = 3,
    towardZero = 4,
    awayFromZero = 5
};

// A length that scales with the text size. `constant` is its value in points at ContentSizeCategory::large. value() is
// rounded to whole points, so don't round sums of such lengths.
struct Dimension {
    double constant;
    FontSource source;

    double value(const ui::TraitCollection& traits, RoundingRule rule = defaultRoundingRule) const;

    bool operator==(const Dimension&) const = default;

    static constexpr RoundingRule defaultRoundingRule = RoundingRule::toNearestOrAwayFromZero;
    static const Dimension bodySpace16, bodySpace20, bodySpace32;
};

inline constexpr Dimension Dimension::bodySpace16{16, ui::TextStyle::body};
inline constexpr Dimension Dimension::bodySpace20{20, ui::TextStyle::body};
inline constexpr Dimension Dimension::bodySpace32{32, ui::TextStyle::body};

struct DimensionPoint {
    double constantX, constantY;
    FontSource source;
};

struct DimensionSize {
    double constantWidth, constantHeight;
    FontSource source;
};

struct DimensionEdgeInsets {
    double constantTop, constantLeading, constantBottom, constantTrailing;
    FontSource source;

    ui::EdgeInsets value(const ui::TraitCollection& traits, RoundingRule rule = Dimension::defaultRoundingRule) const;

    static const DimensionEdgeInsets bodyVerticalInsets16;
};

inline constexpr DimensionEdgeInsets DimensionEdgeInsets::bodyVerticalInsets16{
    Dimension::bodySpace16.constant, 0, Dimension::bodySpace16.constant, 0, ui::TextStyle::body};

}  // namespace quellan
