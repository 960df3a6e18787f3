#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "platform/base/Url.h"

namespace velmora {

struct Video : ModelProtocol {
    std::optional<ui::Url> videoUrl;  // file URLs need quellan::setVideoFilesAllowed(true)
    Ref<Artwork> preview;
    std::string playbackId;  // identifies the video among those of its page; may be empty
};

}  // namespace velmora
