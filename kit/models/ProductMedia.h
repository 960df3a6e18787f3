#pragma once

#include <vector>

#include "kit/models/AppPlatform.h"
#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Video;

// A screenshot or a video.
struct ProductMediaItem {
    Ref<Artwork> artwork() const;  // the screenshot, or the video's still

    Ref<Artwork> screenshot;
    Ref<Video> video;
};

// What an app looks like on one platform.
struct ProductMedia : ModelProtocol, ManagedArtworkModelProtocol {
    bool hasPortraitPhoneArtwork() const;  // or may have some: an item without a picture tells no shape

    std::vector<ProductMediaItem> items;
    AppPlatform platform = AppPlatform::phone;
};

}  // namespace velmora
