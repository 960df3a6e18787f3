/*
 * Describes a shadow as a plain comparable value and defines the presets for different kinds of
 * artwork and cards; the color's alpha carries the strength.
 */
#pragma once

#include <optional>

#include "platform/graphics/Color.h"
#include "platform/graphics/Geometry.h"

namespace quellan {

struct Shadow {
    ui::Color color;
    double blurRadius = 0;
    ui::Size offset;

    bool operator==(const Shadow&) const = default;
};

inline constexpr Shadow productArtworkShadow{ui::Color::black().withAlpha(0.3), 2, {0, 1}};
inline constexpr Shadow lockupIconShadow{ui::Color::black().withAlpha(0.13f), 6, {0, 5}};
inline constexpr Shadow cardShadow{ui::Color::black().withAlpha(0.19f), 20, {0, 15}};
inline constexpr Shadow artworkGridShadow{ui::Color::black().withAlpha(0.19f), 6, {0, 5}};
// An empty optional, distinct from a Shadow with default values.
inline constexpr std::optional<Shadow> noShadow;

}  // namespace quellan
