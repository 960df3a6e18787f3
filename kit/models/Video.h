#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "platform/base/Url.h"

namespace velmora {

struct Video : ModelProtocol {
    std::optional<ui::Url> videoUrl;  // of the network; a file only after setVideoFilesAllowed
    Ref<Artwork> preview;
    std::string playbackId;  // identifies the video among those of its page; may be empty
};

}  // namespace velmora
