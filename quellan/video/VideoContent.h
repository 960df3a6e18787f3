#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Video.h"
#include "quellan/video/VideoView.h"

namespace quellan {

// Whether videos of the store may be files on this device. By default they may not: their URLs are replaced by one that
// cannot be played.
void setVideoFilesAllowed(bool areAllowed);
ui::Url playableAddress(const ui::Url& address);

// Showing a video in a video view; null leaves the view empty.

void showVideo(VideoView& view, const Ref<Video>& video, const VideoConfiguration& configuration);

std::optional<AspectRatio> previewAspectRatio(
    const Ref<Video>& video);  // nullopt: the preview image is missing or has no size

// Replaces the view's image by the video's preview image.
void showPreview(VideoView& view, const Ref<Video>& video, ui::Size size, ArtworkLoader& loader);
void forgetPreview(VideoView& view, ArtworkLoader& loader);

}  // namespace quellan
