#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Video.h"
#include "quellan/video/VideoView.h"

namespace quellan {

// Whether videos of the store may be files on this device. By default they may not: their URLs are replaced by one that
// cannot be played.
void setVideoFilesAllowed(bool areAllowed);
ui::Url playableAddress(const ui::Url& address);

// Display in a video view, which is empty if `video` is null.

void showVideo(VideoView& view, const Ref<Video>& video, const VideoConfiguration& configuration);

// Returns nullopt if the preview image is missing or has no size.
std::optional<AspectRatio> previewAspectRatio(const Ref<Video>& video);

// Replaces the view's image by the video's preview image.
void showPreview(VideoView& view, const Ref<Video>& video, ui::Size size, ArtworkLoader& loader);
void forgetPreview(VideoView& view, ArtworkLoader& loader);

}  // namespace quellan
