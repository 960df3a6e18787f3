#pragma once

#include <optional>

#include "platform/graphics/Geometry.h"

namespace velmora {

// The outline of an icon.
enum class ArtworkStyle { roundedRect, round, pill, iap };

// Return an icon's width for a given height, and vice versa. Icons without a style are square.
double iconWidth(std::optional<ArtworkStyle> style, double height);
double iconHeight(std::optional<ArtworkStyle> style, double width);
double iconCornerRadius(ArtworkStyle style, ui::Size size);

}  // namespace velmora
