#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Video.h"
#include "quellan/video/VideoView.h"

namespace quellan {

// Whether videos of the store may be local files. By default, playableAddress() returns an empty URL for files.
void setVideoFilesAllowed(bool areAllowed);
ui::Url playableAddress(const ui::Url& address);

// Displays the video in the view. Null removes the current video.
void showVideo(VideoView& view, const Ref<Video>& video, const VideoConfiguration& configuration);

// Returns nullopt if the preview image is missing or has no size.
std::optional<AspectRatio> previewAspectRatio(const Ref<Video>& video);

// Replaces the view's image by the video's preview image.
void showPreview(VideoView& view, const Ref<Video>& video, ui::Size size, ArtworkLoader& loader);
void forgetPreview(VideoView& view, ArtworkLoader& loader);

}  // namespace quellan
