/*
 * Computes an icon's missing side and its corner radius from its style and known size.
 */
#include "kit/models/ArtworkStyle.h"

#include <algorithm>

namespace velmora {

// An empty optional never equals pill, so it counts as square; a pill 60 high is 80 wide.
static double widthToHeight(std::optional<ArtworkStyle> style) { return style == ArtworkStyle::pill ? 4.0 / 3 : 1; }

double iconWidth(std::optional<ArtworkStyle> style, double height) { return height * widthToHeight(style); }
double iconHeight(std::optional<ArtworkStyle> style, double width) { return width / widthToHeight(style); }

double iconCornerRadius(ArtworkStyle style, ui::Size size) {
    double side = std::min(size.width, size.height);
    return style == ArtworkStyle::round || style == ArtworkStyle::pill ? side / 2 : side / 5;
}

}  // namespace velmora
