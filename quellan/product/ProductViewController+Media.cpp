/*
 * Fills the media rows of an app's page, opens the gallery when a screenshot is tapped, and
 * requests artwork before a row is displayed. A tap leads from the row's handler to
 * openScreenshots(), which collects the screenshots of that row and hands the gallery the images
 * already in the cache, to have something to show while it loads its own.
 */
#include <algorithm>

#include "kit/models/ProductMedia.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/product/ProductMediaCollectionViewCell.h"
#include "quellan/product/ProductViewController.h"
#include "quellan/product/ScreenshotsGalleryViewController.h"
#include "quellan/views/VLShadowlessNavigationBar.h"

// Screenshots and videos.

namespace quellan {

// Throws if the item holds something else, so callers check isMedia() for the section first.
ProductPageItem::Media ProductViewController::media(ui::IndexPath path) const {
    return std::get<ProductPageItem::Media>(presenter_->item(path)->value);
}

void ProductViewController::showMedia(ui::CollectionViewCell& cell, const ProductPageItem::Media& media) {
    auto& row = static_cast<ProductMediaCollectionViewCell&>(cell);
    row.apply(media, *this, [presenter = Weak<ProductPresenter>(presenter_)] {
        if (auto current = presenter.lock()) current->expandPlatforms();
    });
    row.fetchManagedArtwork(media.media, *artworkLoader());
    // The handler keeps the media that the row was filled with, so a tap opens exactly these
    // screenshots even if the presenter's content has changed since.
    row.setDidSelectHandler(
        [self = Weak<ProductViewController>(this), media = media.media](const Ref<Artwork>& screenshot, int) {
            if (auto page = self.lock()) page->openScreenshots(*media, screenshot);
        });
}

void ProductViewController::openScreenshots(const ProductMedia& media, const Ref<Artwork>& first) {
    std::vector<Ref<Artwork>> screenshots;
    for (const ProductMediaItem& item : media.items)
        if (item.screenshot) screenshots.push_back(item.screenshot);
    // Counts screenshots, not items: if a video without a screenshot comes before A and B, a tap
    // on B gives 1 and not 2.
    int index = int(std::ranges::find(screenshots, first) - screenshots.begin());
    ScreenshotsGalleryViewController::Images placeholders;
    for (const auto& screenshot : screenshots) {
        auto image =
            artworkLoader()->closestCachedImage(screenshot->config(screenshot->size(), ui::ContentMode::aspectFit));
        // Screenshots that have no cached image simply get no placeholder.
        if (image) placeholders[screenshot->key()] = image;
    }

    // The page's own loader is paused while the gallery covers the page.
    auto loader = make<ArtworkLoader>(artworkLoader());
    auto stack = make<ui::NavigationController>(make<VLShadowlessNavigationBar>());
    // Moves the screenshots away, so the index and the placeholders have to be determined before.
    stack->setViewControllers({make<ScreenshotsGalleryViewController>(
        std::move(screenshots), media.platform, std::move(placeholders), std::move(loader), index)});
    if (auto flow = nearestFlowController(*this))
        flow->show({FlowDestination::ViewController{stack}}, FlowPresentationHints::standard);
}

void ProductViewController::prefetchItems(ui::CollectionView& list, const std::vector<ui::IndexPath>& paths) {
    ProductPageViewController::prefetchItems(list, paths);
    // Only the first item of a media section is considered, and only the first such section among
    // the paths.
    auto first =
        std::ranges::find_if(paths, [&](ui::IndexPath path) { return isMedia(path.section) && path.item == 0; });
    if (first == paths.end()) return;
    // `this->` is required: the new variable already hides the method of the same name in its own
    // initializer.
    Ref<ProductMedia> media = this->media(*first).media;
    // Uses the same width as sizeForItem(), the full width of the list.
    auto screenshots = ProductMediaCollectionViewCell::sizedScreenshots(*media, list.bounds().width, *this);
    artworkLoader()->prefetchArtwork(ScreenshotFetcher::configs(screenshots, media->hasPortraitPhoneArtwork()));
}

}  // namespace quellan
