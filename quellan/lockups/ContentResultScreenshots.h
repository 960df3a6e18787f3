#pragma once

#include <vector>

#include "kit/models/Artwork.h"
#include "quellan/lockups/LockupScreenshots.h"

namespace velmora {
struct Lockup;
struct Video;
}  // namespace velmora

namespace quellan {

// Layout of an item's strip of screenshots. If the first screenshot is portrait, landscape ones are rotated.

std::vector<Ref<Artwork>> screenshotsOf(const Lockup& lockup);  // without null entries
ScreenshotDisplayType screenshotDisplayType(const std::vector<Ref<Artwork>>& screenshots,
                                            const ui::TraitCollection& traits);
int screenshotCount(ScreenshotDisplayType type);

bool isRotated(const Artwork& screenshot, ScreenshotDisplayType type);  // true if landscape among portrait images
ui::Size screenshotSize(const Artwork& screenshot, ScreenshotDisplayType type, ui::Size strip);  // after rotation

// Whether the video replaces the first screenshot: only if both are portrait or both are landscape.
bool videoMatchesScreenshots(const Ref<Video>& video, const std::vector<Ref<Artwork>>& screenshots);

// The images to load for the strip, in their displayed sizes. A matching video's preview replaces the first screenshot.
std::vector<ArtworkLoaderConfig> contentResultArtworkConfigs(const std::vector<Ref<Artwork>>& screenshots,
                                                             const Ref<Video>& video, ScreenshotDisplayType type,
                                                             ui::Size strip);

}  // namespace quellan
