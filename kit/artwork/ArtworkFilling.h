#pragma once

#include "kit/artwork/ArtworkLoaderConfig.h"

namespace velmora {

// Whether the configuration has a urlTemplate, and a size that is positive and not too large.
bool isLoadable(const ArtworkLoaderConfig& config);

// Returns the image without scaling it if it has exactly the configured number of pixels, else null.
Ref<ui::Image> exactImage(const Ref<ui::Image>& image, const ArtworkLoaderConfig& config);

// Scales and crops the image to the configured size. Slow: call it on a worker thread.
Ref<ui::Image> filled(const ui::Image& image, const ArtworkLoaderConfig& config);

}  // namespace velmora
