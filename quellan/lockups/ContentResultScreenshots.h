#pragma once

#include <vector>

#include "kit/models/Artwork.h"
#include "quellan/lockups/LockupScreenshots.h"

namespace velmora {
struct Lockup;
}

namespace quellan {

// How screenshots stand in a strip below their item. The first one decides whether they are upright or wide.

const std::vector<Ref<Artwork>>& screenshotsOf(const Lockup& lockup);  // none: an empty list
ScreenshotDisplayType screenshotDisplayType(const std::vector<Ref<Artwork>>& screenshots,
                                            const ui::TraitCollection& traits);
int screenshotCount(ScreenshotDisplayType type);

bool isTurned(const Artwork& screenshot, ScreenshotDisplayType type);  // a wide one among upright ones
ui::Size screenshotSize(const Artwork& screenshot, ScreenshotDisplayType type, ui::Size strip);  // as it is seen

// The pictures to load for the strip, in the sizes that they are seen in.
std::vector<ArtworkLoaderConfig> contentResultArtworkConfigs(const std::vector<Ref<Artwork>>& screenshots,
                                                             ScreenshotDisplayType type, ui::Size strip);

}  // namespace quellan
