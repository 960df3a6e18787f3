#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Video.h"
#include "quellan/video/VideoView.h"

namespace quellan {

// What a video view shows of a video; none leaves it empty.

void showVideo(VideoView& view, const Ref<Video>& video, const VideoConfiguration& configuration);

std::optional<AspectRatio> previewAspectRatio(const Ref<Video>& video);  // none: its still is missing or has no size

// Has the still brought into the view, in place of what it showed.
void showPreview(VideoView& view, const Ref<Video>& video, ui::Size size, ArtworkLoader& loader);
void forgetPreview(VideoView& view, ArtworkLoader& loader);

}  // namespace quellan
