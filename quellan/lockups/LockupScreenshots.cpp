#include "quellan/lockups/LockupScreenshots.h"

#include "platform/views/Device.h"
#include "quellan/lockups/ContentResultScreenshots.h"

namespace quellan {

namespace {

constexpr double borderWidth = 0.5;
constexpr double roundness = 5;

const AspectRatio& aspectRatio() {
    bool isTablet = ui::Device::current().idiom() == ui::InterfaceIdiom::tablet;
    return isTablet ? LockupScreenshots::padVideoAspectRatio : LockupScreenshots::phoneVideoAspectRatio;
}

}  // namespace

ui::Size LockupScreenshots::itemSize(double fittingWidth) {
    return {fittingWidth, fittingWidth * aspectRatio().vertical / aspectRatio().horizontal};
}

LockupScreenshots::LockupScreenshots(const ui::Rect& frame) : View(frame) {
    for (auto& view : imageViews_) {
        view = make<ArtworkView>();
        view->setBorderColor(ArtworkView::iconBorderColor);
        view->setBorderWidth(borderWidth);
        view->setCorner(roundness, CornerStyle::arc);
        view->setHidden(true);
        addSubview(view);
    }
}

void LockupScreenshots::configureLockupScreenshots(const std::vector<Ref<Artwork>>& screenshots,
                                                   const ui::TraitCollection& traits) {
    screenshotDisplayType_ = quellan::screenshotDisplayType(screenshots, traits);
    size_t count = screenshotCount(screenshotDisplayType_);
    screenshots_.assign(screenshots.begin(), screenshots.begin() + count);
    for (size_t index = 0; index < imageViews_.size(); ++index) {
        imageViews_[index]->setHidden(index >= count);
        if (index >= count) imageViews_[index]->setImage(nullptr, false);
    }
    setNeedsLayout();
}

void LockupScreenshots::prepareForReuse() { configureLockupScreenshots({}, traitCollection()); }

// Pictures.

void LockupScreenshots::fetchScreenshots(ArtworkLoader& loader) {
    forgetScreenshots(loader);
    auto configs = contentResultArtworkConfigs(screenshots_, screenshotDisplayType_, bounds().size());
    for (int index = 0; index < int(configs.size()); ++index) {
        loader.fetchArtwork(
            configs[index], ResourceLoadReason::display,
            [strip = Weak<LockupScreenshots>(this), index](const Ref<ui::Image>& image, const Ref<ui::Error>&) {
                if (auto self = strip.lock(); self && image) self->setScreenshotImage(image, index);
            },
            imageViews_[index]);
    }
}

void LockupScreenshots::forgetScreenshots(ArtworkLoader& loader) {
    for (const auto& view : imageViews_) forgetArtwork(*view, loader);
}

void LockupScreenshots::setScreenshotImage(Ref<ui::Image> image, int index) {
    if (index >= int(screenshots_.size())) return;
    if (isTurned(*screenshots_[index], screenshotDisplayType_))
        image = image->withOrientation(ui::Image::Orientation::left);
    imageViews_[index]->setImage(std::move(image), false);
}

// Layout.

ui::Size LockupScreenshots::sizeThatFits(ui::Size available) { return aspectRatio().sizeFitting(available); }

// In the middle, side by side.
void LockupScreenshots::layoutSubviews() {
    View::layoutSubviews();
    std::vector<ui::Size> sizes;
    double width = -screenshotSpacing;
    for (const auto& screenshot : screenshots_) {
        sizes.push_back(screenshotSize(*screenshot, screenshotDisplayType_, bounds().size()));
        width += sizes.back().width + screenshotSpacing;
    }
    double x = (bounds().width - width) / 2;
    for (size_t index = 0; index < sizes.size(); ++index) {
        imageViews_[index]->setFrame({{x, 0}, sizes[index]});
        x += sizes[index].width + screenshotSpacing;
    }
}

}  // namespace quellan
