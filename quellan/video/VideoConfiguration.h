#pragma once

#include <optional>

#include "quellan/views/AspectRatio.h"
#include "quellan/views/RoundedCornerView.h"

namespace quellan {

enum class VideoFillMode { scaleAspectFit, scaleAspectFill };

// The options of a video view. By default a video is muted, autoplays and loops.
struct VideoConfiguration {
    VideoFillMode fillMode = VideoFillMode::scaleAspectFill;
    std::optional<AspectRatio> aspectRatio;  // of the preview image and the full-screen video; nullopt: fills the view
    bool showPlayPauseControl = true;        // the pause button is only shown without autoplay
    bool showAudioControl = false;
    bool canPlayFullScreen = false;
    bool allowsAutoPlay = true;
    bool looping = true;
    bool roundedCorners = false;         // with a hairline as border
    Corner corner{5, CornerStyle::arc};  // used if roundedCorners

    bool operator==(const VideoConfiguration&) const = default;
};

}  // namespace quellan
