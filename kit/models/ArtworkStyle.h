#pragma once

#include <optional>

#include "platform/graphics/Geometry.h"

namespace velmora {

// The outline of an icon.
enum class ArtworkStyle { roundedRect, round, pill, iap };

// The other side of an icon whose one side is given. Without a style it is a rounded square.
double iconWidth(std::optional<ArtworkStyle> style, double height);
double iconHeight(std::optional<ArtworkStyle> style, double width);
double iconCornerRadius(ArtworkStyle style, ui::Size size);

}  // namespace velmora
