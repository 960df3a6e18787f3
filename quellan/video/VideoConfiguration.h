#pragma once

#include <optional>

#include "quellan/views/AspectRatio.h"
#include "quellan/views/RoundedCornerView.h"

namespace quellan {

enum class VideoFillMode { scaleAspectFit, scaleAspectFill };

// What a video view offers. Without any wishes it repeats a silent video by itself and can be paused.
struct VideoConfiguration {
    VideoFillMode fillMode = VideoFillMode::scaleAspectFill;
    std::optional<AspectRatio> aspectRatio;  // of the still; none: it takes the whole view
    bool showPlayPauseControl = true;        // the pause button only where the video does not start by itself
    bool showAudioControl = false;
    bool canPlayFullScreen = false;
    bool allowsAutoPlay = true;
    bool looping = true;
    bool roundedCorners = false;         // with a hairline around them
    Corner corner{5, CornerStyle::arc};  // where they are rounded

    bool operator==(const VideoConfiguration&) const = default;
};

}  // namespace quellan
