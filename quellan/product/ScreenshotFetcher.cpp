/*
 * Turns sized screenshots into loader requests and keeps the resulting images by artwork key.
 * Cached images are stored during the call, the others when the loader delivers them, and both
 * pass through keep(), which rotates them if necessary and never replaces an image by a narrower
 * one.
 */
#include "quellan/product/ScreenshotFetcher.h"

namespace quellan {

std::vector<ArtworkLoaderConfig> ScreenshotFetcher::configs(const std::vector<SizedScreenshot>& screenshots,
                                                            bool isUprightRow) {
    std::vector<ArtworkLoaderConfig> configs;
    for (const auto& [artwork, size] : screenshots) {
        // The request describes the picture as it is before its rotation: a landscape picture
        // shown at 90 by 160 is requested at 160 by 90.
        bool isRotated = isUprightRow && !artwork->isPortrait();
        configs.push_back(
            artwork->config(isRotated ? ui::Size{size.height, size.width} : size, ui::ContentMode::aspectFit));
    }
    return configs;
}

void ScreenshotFetcher::fetchScreenshots(const std::vector<SizedScreenshot>& screenshots, bool isUprightRow,
                                         ArtworkLoader& loader) {
    auto wanted = configs(screenshots, isUprightRow);
    for (int index = 0; index < int(wanted.size()); ++index) {
        const Ref<Artwork>& artwork = screenshots[index].artwork;
        if (auto image = loader.cachedImage(wanted[index])) {
            keep(*artwork, image, isUprightRow);
            continue;
        }
        // Holds the fetcher weakly, so a pending load does not keep it alive and a late image is
        // dropped once the fetcher is gone.
        loader.fetchArtwork(wanted[index], ResourceLoadReason::display,
                            [fetcher = Weak<ScreenshotFetcher>(this), artwork, index, isUprightRow](
                                const Ref<ui::Image>& image, const Ref<ui::Error>&) {
                                auto self = fetcher.lock();
                                // After a failure nothing is stored and the delegate is not
                                // called.
                                if (!self || !image) return;
                                auto kept = self->keep(*artwork, image, isUprightRow);
                                if (auto delegate = self->delegate_.lock())
                                    delegate->screenshotDidLoad(*self, kept, index);
                            });
    }
}

Ref<ui::Image> ScreenshotFetcher::keep(const Artwork& artwork, Ref<ui::Image> image, bool isUprightRow) {
    bool isWide = image->size().height < image->size().width;
    if (isUprightRow && isWide && image->bitmap()) image = image->withOrientation(ui::Image::Orientation::left);
    // Creates an empty entry for a new key, hence the null check below. If an image 300 wide is
    // stored and one 150 wide arrives, the wider one stays and is returned.
    Ref<ui::Image>& loaded = loadedScreenshots_[artwork.key()];
    bool isSmaller = loaded && image->size().width < loaded->size().width;  // requested earlier, but loaded later
    if (!isSmaller) loaded = std::move(image);
    return loaded;
}

Ref<ui::Image> ScreenshotFetcher::loadedScreenshot(const Artwork& artwork) const {
    auto found = loadedScreenshots_.find(artwork.key());
    return found == loadedScreenshots_.end() ? nullptr : found->second;
}

}  // namespace quellan
