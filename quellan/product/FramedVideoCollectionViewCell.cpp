/*
 * Sizes, fills and loads a cell that shows a video with a preview image, either in a vertical list
 * or in a horizontal shelf. One function calculates the video's area for prefetching, measuring
 * and display, so the requested previews match what is shown. apply() must run before
 * fetchManagedArtwork(), because it stores the area from which the preview's size is derived.
 * Playback and preview handling are left to the video view, while caption, corners and margins
 * come from the base class.
 */
#include "quellan/product/FramedVideoCollectionViewCell.h"

#include "kit/base/VLKClient.h"
#include "quellan/video/VideoContent.h"

namespace quellan {

namespace {

constexpr AspectRatio phoneVideoAspectRatio{16, 9}, padVideoAspectRatio{4, 3};  // in a horizontal shelf

// Items in a row share one size, whatever the proportions of their videos, so that the shelf is
// even. A column 320 wide gives 320 x 180 on a phone and 320 x 240 on a pad.
ui::Size rowItemSize(const PageTraitEnvironment& page) {
    bool isPad = VLKClient::current().deviceType() == VLKDeviceTypePad;
    return (isPad ? padVideoAspectRatio : phoneVideoAspectRatio).sizeAcross(page.pageColumnWidth());
}

// The preview image covers the area of the video, and is cropped like the video.
ui::Size previewSize(const Ref<Video>& video, ui::Size area) {
    // A 4:3 preview over an area of 320 x 180 is requested as 320 x 240, so 60 of its height are
    // cropped. Without a known ratio, the default one is used.
    return previewAspectRatio(video).value_or(AspectRatio()).sizeFilling(area);
}

}  // namespace

constinit const ModelViewClass FramedVideoCollectionViewCell::cellClass =
    modelViewClass<FramedVideoCollectionViewCell>("FramedVideoCollectionViewCell");

// Measuring.

void FramedVideoCollectionViewCell::prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items,
                                                    ModelViewLayoutAxis axis, ui::Size fitting,
                                                    const PageTraitEnvironment& page, ArtworkLoader& loader) {
    for (const auto& item : items) {
        auto framed = ui::as<FramedVideo>(item);
        // Skips other kinds of models, and videos whose preview has no known ratio, since no exact
        // size could be requested for them.
        if (!framed || !previewAspectRatio(framed->video)) continue;
        // The same calculation as in apply(). The prefetched size matches the later request as
        // long as the cell becomes as wide as the fitting size.
        ui::Size area = videoSize(*framed, axis, fitting.width, page);
        prefetch({framed->video->preview}, ArtworkSize{previewSize(framed->video, area)}, loader);
    }
}

ui::Size FramedVideoCollectionViewCell::videoSize(const FramedVideo& framedVideo, ModelViewLayoutAxis axis,
                                                  double width, const PageTraitEnvironment& page) {
    // A row ignores both the given width and the video's own proportions.
    if (axis == ModelViewLayoutAxis::horizontal) return rowItemSize(page);
    return mediaSize(framedVideo.artwork, width, mediaMargins(framedVideo, page));
}

ui::Size FramedVideoCollectionViewCell::size(const FramedVideo& framedVideo, ui::Size fitting, bool,
                                             const PageTraitEnvironment& page) {
    // Always measured as vertical: in a row, horizontalShelfLayout() determines the size of the
    // items instead.
    ui::Size video = videoSize(framedVideo, ModelViewLayoutAxis::vertical, fitting.width, page);
    // The caption is measured with the width of the video, not of the cell, because it is laid out
    // within the same margins.
    return {fitting.width,
            mediaMargins(framedVideo, page).top + video.height + captionHeight(framedVideo, video.width, page)};
}

HorizontalShelfLayout FramedVideoCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                           const PageTraitEnvironment& page, ui::Size) {
    return makeHorizontalShelfLayout(rowItemSize(page), rowsPerColumn, page);
}

// Content.

FramedVideoCollectionViewCell::FramedVideoCollectionViewCell()
    : FramedVideoCollectionViewCell(make<VideoTransitionViewContainer>(make<VideoView>(VideoConfiguration()))) {}

// The container has to exist before the base is constructed: the base rounds the video view inside
// it, but lays out the container around that view.
FramedVideoCollectionViewCell::FramedVideoCollectionViewCell(const Ref<VideoTransitionViewContainer>& videoContainer)
    : FramedMediaCollectionViewCell(videoContainer->videoView(), videoContainer), videoContainer_(videoContainer) {}

// In a horizontal shelf, the cell needs no margins: the layout adds those of the page.
void FramedVideoCollectionViewCell::apply(FramedVideo& framedVideo, ModelViewLayoutAxis axis, bool, const Hints&,
                                          const PageTraitEnvironment& page) {
    bool isInRow = axis == ModelViewLayoutAxis::horizontal;
    show(framedVideo, framedVideo.hasRoundedCorners, isInRow ? ui::EdgeInsets() : mediaMargins(framedVideo, page),
         page);
    // Depends on the current bounds in a vertical list, so the cell needs its final width before
    // apply(). Kept for fetchManagedArtwork(), which gets no axis or page.
    videoSize_ = videoSize(framedVideo, axis, bounds().width, page);

    // Stays empty without artwork, so the video view is told that the ratio is unknown instead of
    // getting an invented one.
    std::optional<AspectRatio> ratio;
    if (const auto& artwork = framedVideo.artwork) ratio = {artwork->width, artwork->height};
    showVideo(*videoView(), framedVideo.video,
              {.aspectRatio = ratio,
               .showAudioControl = framedVideo.showAudioControl,
               .canPlayFullScreen = framedVideo.canPlayFullScreen,
               .allowsAutoPlay = framedVideo.allowsAutoPlay,
               .looping = framedVideo.looping,
               .roundedCorners = framedVideo.hasRoundedCorners,
               .corner = {FramedMediaCellConstants::roundedCornerRadius, CornerStyle::continuous}});
}

void FramedVideoCollectionViewCell::fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) {
    // A model of another type is ignored.
    if (auto framed = ui::as<FramedVideo>(model))
        showPreview(*videoView(), framed->video, previewSize(framed->video, videoSize_), loader);
}

void FramedVideoCollectionViewCell::forgetManagedArtworkFetch(ArtworkLoader& loader) {
    forgetPreview(*videoView(), loader);
}

void FramedVideoCollectionViewCell::prepareForReuse() {
    FramedMediaCollectionViewCell::prepareForReuse();
    // The video view outlives each use of the cell, so it has to be reset along with it.
    videoView()->prepareForReuse();
}

}  // namespace quellan
