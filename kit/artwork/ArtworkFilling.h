#pragma once

#include "kit/artwork/ArtworkLoaderConfig.h"

namespace velmora {

// There are pictures of this size, and it has a name that tells it from others.
bool canBeFilled(const ArtworkLoaderConfig& config);

// The picture as it is, if it has exactly the configured pixels; else none.
Ref<ui::Image> asItIs(const Ref<ui::Image>& image, const ArtworkLoaderConfig& config);

// The picture made to fill the configured size. Takes its time; from any thread.
Ref<ui::Image> filled(const ui::Image& image, const ArtworkLoaderConfig& config);

}  // namespace velmora
