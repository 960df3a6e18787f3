/*
 * Moves a video model into a VideoView: its address and playback id in showVideo(), its preview
 * image through the artwork loader. A null video clears what the view shows. Addresses pass
 * through playableAddress(), which reads a process-wide flag that is false at the start.
 */
#include "quellan/video/VideoContent.h"

#include "kit/models/Artwork.h"
#include "platform/base/Text.h"

namespace quellan {

static bool areFilesAllowed = false;

void setVideoFilesAllowed(bool areAllowed) { areFilesAllowed = areAllowed; }

ui::Url playableAddress(const ui::Url& address) {
    bool isFile = ui::lowerCased(address.text()).starts_with("file:");
    // A blocked file becomes an empty URL, not nullopt, so showVideo() still sets a URL with the
    // playback id. The scheme is compared in lower case, so "FILE:" is blocked too.
    return isFile && !areFilesAllowed ? ui::Url() : address;
}

void showVideo(VideoView& view, const Ref<Video>& video, const VideoConfiguration& configuration) {
    if (!video) return view.set({}, {});
    view.setConfiguration(configuration);
    view.set(video->videoUrl ? std::optional(playableAddress(*video->videoUrl)) : std::nullopt, video->playbackId);
}

std::optional<AspectRatio> previewAspectRatio(const Ref<Video>& video) {
    auto preview = video ? video->preview : nullptr;
    if (!preview || preview->width <= 0 || preview->height <= 0) return {};
    return AspectRatio{preview->width, preview->height};
}

void showPreview(VideoView& view, const Ref<Video>& video, ui::Size size, ArtworkLoader& loader) {
    if (!previewAspectRatio(video)) return forgetPreview(view, loader);
    Ref<ui::Image> shown = view.image();  // retained, so that fetchArtwork() can find the image in the cache
    // Or a reused view would show the previous video's image while the new one loads.
    view.setImage(nullptr, false);
    loader.fetchArtwork(video->preview->config(size, video->preview->crop.value_or(ui::ContentMode::aspectFit)),
                        ResourceLoadReason::display, view);
}

void forgetPreview(VideoView& view, ArtworkLoader& loader) {
    view.setImage(nullptr, false);
    loader.forgetFetch(view);
}

}  // namespace quellan
