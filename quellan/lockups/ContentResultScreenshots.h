#pragma once

#include <vector>

#include "kit/models/Artwork.h"
#include "quellan/lockups/LockupScreenshots.h"

namespace velmora {
struct Lockup;
struct Video;
}  // namespace velmora

namespace quellan {

// Layout of the strip of screenshots below an item. The first one determines whether all are portrait or landscape.

std::vector<Ref<Artwork>> screenshotsOf(const Lockup& lockup);  // without null entries
ScreenshotDisplayType screenshotDisplayType(const std::vector<Ref<Artwork>>& screenshots,
                                            const ui::TraitCollection& traits);
int screenshotCount(ScreenshotDisplayType type);

bool isRotated(const Artwork& screenshot, ScreenshotDisplayType type);  // true if landscape among portrait images
ui::Size screenshotSize(const Artwork& screenshot, ScreenshotDisplayType type, ui::Size strip);  // after rotation

// Whether the video replaces the first screenshot: only if both are portrait or both are landscape.
bool videoMatchesScreenshots(const Ref<Video>& video, const std::vector<Ref<Artwork>>& screenshots);

// The images to load for the strip, in their displayed sizes, including the preview image of a matching video.
std::vector<ArtworkLoaderConfig> contentResultArtworkConfigs(const std::vector<Ref<Artwork>>& screenshots,
                                                             const Ref<Video>& video, ScreenshotDisplayType type,
                                                             ui::Size strip);

}  // namespace quellan
