/*
 * Cell that puts an app's trailer lockup into a collection view. The static functions answer size
 * questions before a cell exists, while an existing cell passes its work on to the one lockup view
 * it holds. Images travel separately from the texts: a fetch fills the icon and the video's
 * preview through the loader, and the matching forget releases both.
 */
#include "quellan/lockups/AppTrailerLockupCollectionViewCell.h"

#include "quellan/lockups/ScreenshotsLockupView.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/video/VideoContent.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

constinit const ModelViewClass AppTrailerLockupCollectionViewCell::cellClass =
    modelViewClass<AppTrailerLockupCollectionViewCell>("AppTrailerLockupCollectionViewCell");

// Only the video's height is worked out here, from the full fitting width; it is the same for all
// videos on a device.
ui::Size AppTrailerLockupCollectionViewCell::size(const AppTrailersLockup& lockup, ui::Size fitting, bool,
                                                  const PageTraitEnvironment& page) {
    return taglineLockupSize(lockup, AppTrailerLockupView::videoHeight(fitting.width), fitting.width, page);
}

// Each item is as wide as a page column and takes the height that serves all apps, so no lockup is
// needed here.
HorizontalShelfLayout AppTrailerLockupCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                                const PageTraitEnvironment& page,
                                                                                ui::Size) {
    return makeHorizontalShelfLayout({page.pageColumnWidth(), AppTrailerLockupView::preferredHeight(page)},
                                     rowsPerColumn, page);
}

AppTrailerLockupCollectionViewCell::AppTrailerLockupCollectionViewCell() {
    contentView().addSubview(appTrailerLockup_);
}

void AppTrailerLockupCollectionViewCell::fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) {
    auto lockup = ui::as<AppTrailersLockup>(model);
    // A model of another type, or none, leaves both images as they are.
    if (!lockup) return;
    showArtwork(*appTrailerLockup_->lockupView().artworkView(), lockup->artwork, SmallLockupView::preferredArtworkSize,
                loader);
    // The preview is requested large enough to fill the cell's current bounds in its own shape, so
    // the cell needs its size before this call. A default ratio stands in when the preview's shape
    // is unknown.
    AspectRatio shape = previewAspectRatio(lockup->video).value_or(AspectRatio());
    showPreview(*videoView(), lockup->video, shape.sizeFilling(bounds().size()), loader);
}

void AppTrailerLockupCollectionViewCell::forgetManagedArtworkFetch(ArtworkLoader& loader) {
    forgetArtwork(*appTrailerLockup_->lockupView().artworkView(), loader);
    forgetPreview(*videoView(), loader);
}

// Resets the video view along with the base class's state. The texts stay until the next apply
// overwrites them.
void AppTrailerLockupCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    videoView()->prepareForReuse();
}

void AppTrailerLockupCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    appTrailerLockup_->setFrame(marginRect(contentView()));
}

}  // namespace quellan
