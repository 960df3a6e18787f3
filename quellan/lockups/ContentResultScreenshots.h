#pragma once

#include <vector>

#include "kit/models/Artwork.h"
#include "quellan/lockups/LockupScreenshots.h"

namespace velmora {
struct Lockup;
struct Video;
}  // namespace velmora

namespace quellan {

// How screenshots stand in a strip below their item. The first one decides whether they are upright or wide.

std::vector<Ref<Artwork>> screenshotsOf(const Lockup& lockup);  // those that are there; maybe none
ScreenshotDisplayType screenshotDisplayType(const std::vector<Ref<Artwork>>& screenshots,
                                            const ui::TraitCollection& traits);
int screenshotCount(ScreenshotDisplayType type);

bool isTurned(const Artwork& screenshot, ScreenshotDisplayType type);  // a wide one among upright ones
ui::Size screenshotSize(const Artwork& screenshot, ScreenshotDisplayType type, ui::Size strip);  // as it is seen

// Whether the video takes the place of the first one: both are upright, or both are wide.
bool videoMatchesScreenshots(const Ref<Video>& video, const std::vector<Ref<Artwork>>& screenshots);

// The pictures to load for the strip, in the sizes that they are seen in: where there is a video, first its still.
std::vector<ArtworkLoaderConfig> contentResultArtworkConfigs(const std::vector<Ref<Artwork>>& screenshots,
                                                             const Ref<Video>& video, ScreenshotDisplayType type,
                                                             ui::Size strip);

}  // namespace quellan
