/*
 * Checks whether artwork of a requested size can be made, and fits images to that size.
 * exactImage() reuses an image that already has the right number of pixels, while filled()
 * renders, crops and scales one. Both compare or compute in whole pixels, since sizes in points
 * depend on the scale. filled() divides by the image's size, so neither side may be 0.
 */
#include "kit/artwork/ArtworkFilling.h"

#include <algorithm>
#include <cmath>

namespace velmora {

namespace {

// At least 1, so that a very small side does not round to an empty bitmap.
double wholePixels(double length) { return std::max(1.0, std::round(length)); }

ui::Size pixelSize(ui::Size size, double scale) {
    return {wholePixels(size.width * scale), wholePixels(size.height * scale)};
}

}  // namespace

bool isLoadable(const ArtworkLoaderConfig& config) {
    constexpr double longest = 1 << 14;  // in pixels; also rejects infinity and NaN
    // The limit applies to each side in pixels: at scale 3, 5,000 points are 15,000 pixels and
    // pass, but 6,000 points are 18,000 and fail.
    auto isPossible = [&](double side) { return side > 0 && side * config.scale <= longest; };
    return !config.urlTemplate.empty() && config.scale > 0 && isPossible(config.size.width) &&
           isPossible(config.size.height);
}

Ref<ui::Image> exactImage(const Ref<ui::Image>& image, const ArtworkLoaderConfig& config) {
    if (!image->bitmap() || pixelSize(image->size(), image->scale()) != pixelSize(config.size, config.scale)) return {};
    if (image->scale() == config.scale) return image;
    // The pixels fit and only the scale differs, for example 300 points at scale 1 for a request
    // of 100 points at scale 3. A new image with the other scale is enough, without drawing.
    ui::Image::Content content = image->content();
    content.bitmapScale = config.scale;
    return make<ui::Image>(std::move(content));
}

Ref<ui::Image> filled(const ui::Image& image, const ArtworkLoaderConfig& config) {
    ui::Size target = pixelSize(config.size, config.scale), picture = image.size();
    // The larger ratio fills both directions, and the excess is cut off. A bitmap of 200 x 100
    // points at scale 1 for 300 x 300 pixels gives max(1.5, 3) = 3.
    double pixelsPerPoint = std::max(target.width / picture.width, target.height / picture.height);

    // Bitmaps are cropped before they are scaled: a long, narrow bitmap would become too large. Vector images are
    // rendered at their final scale, then cropped.
    double scale = image.bitmap() ? image.scale() : pixelsPerPoint;
    Ref<ui::Bitmap> pixels = image.rendered(picture, scale);
    ui::Rect all(0, 0, pixels->width(), pixels->height());
    // The target's size in pixels of the source: 300 * 1 / 3 = 100 in the example, so the middle
    // 100 x 100 of 200 x 100 pixels remain. The minimum keeps rounding from reaching beyond the
    // bitmap.
    ui::Size part = {std::min(wholePixels(target.width * scale / pixelsPerPoint), all.width),
                     std::min(wholePixels(target.height * scale / pixelsPerPoint), all.height)};
    bool isHeldAtEdge = config.crop == ui::ContentMode::top || config.crop == ui::ContentMode::bottom;
    ui::Rect cut = ui::placement(isHeldAtEdge ? config.crop : ui::ContentMode::center, part, all);
    // Centering can give half pixels, such as 0.5 for 100 of 101, but a crop must start at a whole
    // one.
    cut = {std::floor(cut.x), std::floor(cut.y), part.width, part.height};
    if (cut != all) pixels = pixels->cropped(cut);

    return make<ui::Image>(ui::Image::Content{.bitmap = ui::scaled(pixels, int(target.width), int(target.height)),
                                              .bitmapScale = config.scale,
                                              .isTemplate = image.isTemplate(),
                                              .mirrorsForRightToLeft = image.mirrorsForRightToLeft()});
}

}  // namespace velmora
