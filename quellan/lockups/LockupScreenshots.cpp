/*
 * Shows a strip of screenshots whose first place a video may take. configureLockupScreenshots()
 * picks the display type, keeps the screenshots that fit and shows or hides the slots;
 * layoutSubviews() then centers them, and fetchScreenshots() requests images for the current
 * bounds. Screenshots, slots and image requests share one index, and index 0 belongs to the video
 * view while video_ is set. The slots are created once and reused, and the video view stays in
 * memory after it leaves the strip.
 */
#include "quellan/lockups/LockupScreenshots.h"

#include "platform/views/Device.h"
#include "quellan/lockups/ContentResultScreenshots.h"
#include "quellan/video/VideoContent.h"

namespace quellan {

namespace {

constexpr double borderWidth = 0.5;
constexpr double roundness = 5;

const AspectRatio& aspectRatio() {
    bool isTablet = ui::Device::current().idiom() == ui::InterfaceIdiom::tablet;
    return isTablet ? LockupScreenshots::padVideoAspectRatio : LockupScreenshots::phoneVideoAspectRatio;
}

}  // namespace

ui::Size LockupScreenshots::itemSize(double fittingWidth) { return aspectRatio().sizeAcross(fittingWidth); }

LockupScreenshots::LockupScreenshots(const ui::Rect& frame) : View(frame) {
    for (auto& view : imageViews_) {
        view = make<Slot>();
        view->setBorderColor(ArtworkView::iconBorderColor);
        view->setBorderWidth(borderWidth);
        view->setCorner(roundness, CornerStyle::arc);
        view->setHidden(true);
        addSubview(view);
    }
}

void LockupScreenshots::configureLockupScreenshots(const std::vector<Ref<Artwork>>& screenshots,
                                                   const Ref<Video>& video, const ui::TraitCollection& traits) {
    screenshotDisplayType_ = quellan::screenshotDisplayType(screenshots, traits);
    size_t count = screenshotCount(screenshotDisplayType_);
    // The count must not exceed the number of screenshots or of slots, since the range is copied
    // without a check.
    screenshots_.assign(screenshots.begin(), screenshots.begin() + count);
    // Follows the assignment above because the video is compared with the screenshots that were
    // kept. showVideo() needs both results.
    video_ = videoMatchesScreenshots(video, screenshots_) ? video : nullptr;
    showVideo();
    for (size_t index = 0; index < imageViews_.size(); ++index) {
        Slot& view = *imageViews_[index];
        bool isDisplayed = index < count && !(index == 0 && video_);
        view.setHidden(!isDisplayed);
        // A slot that goes out of use drops its image, so that the old one does not reappear when
        // the slot is shown again.
        if (!isDisplayed) view.setImage(nullptr, false);
        // The test of isDisplayed comes first because index may lie beyond screenshots_ for a
        // hidden slot. The flag must be set before an image arrives, as setImage() reads it.
        view.isRotated = isDisplayed && isRotated(*screenshots_[index], screenshotDisplayType_);
    }
    setNeedsLayout();
}

void LockupScreenshots::showVideo() {
    if (!video_) {
        if (!videoView_) return;
        videoView_->prepareForReuse();
        return videoView_->removeFromSuperview();
    }
    // The video gets the shape of the screenshot it replaces, so there must be at least one
    // screenshot when video_ is set.
    const Artwork& replaced = *screenshots_.front();
    VideoConfiguration configuration{.aspectRatio = AspectRatio{replaced.width, replaced.height},
                                     .showPlayPauseControl = false,
                                     .roundedCorners = true};
    if (!videoView_) videoView_ = make<VideoView>(configuration);
    addSubview(videoView_);
    // Qualified because the member function of the same name hides the free one. The configuration
    // is passed again, since an existing view was made with that of an earlier video.
    quellan::showVideo(*videoView_, video_, configuration);
}

void LockupScreenshots::prepareForReuse() { configureLockupScreenshots({}, nullptr, traitCollection()); }

Ref<VideoView> LockupScreenshots::videoView() const { return video_ ? videoView_ : nullptr; }

// Images.

Ref<ui::Image> LockupScreenshots::Slot::rotatedIfNeeded(const Ref<ui::Image>& image) const {
    // Null passes through unchanged, which lets setImage(nullptr) clear a slot.
    return image && isRotated ? image->withOrientation(ui::Image::Orientation::left) : image;
}

// `shown` retains the current image during the new request, so that the loader finds it in its cache.
void LockupScreenshots::fetchScreenshots(ArtworkLoader& loader) {
    auto configs = contentResultArtworkConfigs(screenshots_, video_, screenshotDisplayType_, bounds().size());
    for (size_t index = 0; index < configs.size(); ++index) {
        Ref<ImageViewProtocol> view = imageViews_[index];
        if (index == 0 && video_) view = videoView_;
        Ref<ui::Image> shown = view->image();
        view->setImage(nullptr);
        loader.fetchArtwork(configs[index], ResourceLoadReason::display, view);
    }
}

void LockupScreenshots::forgetScreenshots(ArtworkLoader& loader) {
    for (const auto& view : imageViews_) forgetArtwork(*view, loader);
    // Tests videoView_ and not video_, so that a view that has already left the strip is covered
    // too.
    if (videoView_) forgetPreview(*videoView_, loader);
}

// Layout.

ui::Size LockupScreenshots::sizeThatFits(ui::Size available) { return aspectRatio().sizeFitting(available); }

// Centers the screenshots side by side.
void LockupScreenshots::layoutSubviews() {
    View::layoutSubviews();
    std::vector<ui::Size> sizes;
    // Starts at minus one gap because the loop adds a gap for each screenshot. Three of width 100
    // give -8.5 + 3 * 108.5 = 317, and in a strip of 375 the first one starts at 29.
    double width = -screenshotSpacing;
    for (const auto& screenshot : screenshots_) {
        sizes.push_back(screenshotSize(*screenshot, screenshotDisplayType_, bounds().size()));
        width += sizes.back().width + screenshotSpacing;
    }
    double x = (bounds().width - width) / 2;
    for (size_t index = 0; index < sizes.size(); ++index) {
        ui::View& view = index == 0 && video_ ? static_cast<ui::View&>(*videoView_) : *imageViews_[index];
        view.setFrame({{x, 0}, sizes[index]});
        x += sizes[index].width + screenshotSpacing;
    }
}

}  // namespace quellan
