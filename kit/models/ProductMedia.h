#pragma once

#include <vector>

#include "kit/models/AppPlatform.h"
#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Video;

// A screenshot or a video.
struct ProductMediaItem {
    Ref<Artwork> artwork() const;  // the screenshot, or the video's preview image

    Ref<Artwork> screenshot;
    Ref<Video> video;
};

// The screenshots and videos of an app on one platform.
struct ProductMedia : ModelProtocol, ManagedArtworkModelProtocol {
    bool hasPortraitPhoneArtwork() const;  // also true if an item has no artwork, since its shape is unknown

    std::vector<ProductMediaItem> items;
    AppPlatform platform = AppPlatform::phone;
};

}  // namespace velmora
