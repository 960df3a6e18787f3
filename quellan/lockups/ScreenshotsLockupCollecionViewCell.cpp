/*
 * Measures and fills a collection view cell that shows an app with its screenshots. apply() must
 * come before fetchManagedArtwork(), because it configures the screenshots that the latter loads.
 * The nested view arranges the content; the cell only gives it a frame inside the margins and
 * passes on loading and reuse.
 */
#include "quellan/lockups/ScreenshotsLockupCollecionViewCell.h"

#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// constinit guarantees that no code runs at startup for this definition, so static initializers in
// other files can already use cellClass.
constinit const ModelViewClass ScreenshotsLockupCollecionViewCell::cellClass =
    modelViewClass<ScreenshotsLockupCollecionViewCell>("ScreenshotsLockupCollecionViewCell");

// Computed from the model and the fitting width alone, without creating a view. The screenshots'
// height follows from that width.
ui::Size ScreenshotsLockupCollecionViewCell::size(const ScreenshotsLockup& lockup, ui::Size fitting, bool,
                                                  const PageTraitEnvironment& page) {
    return taglineLockupSize(lockup, LockupScreenshots::itemSize(fitting.width).height, fitting.width, page);
}

// The items of a shelf share one size: preferredHeight() depends on the page and not on a lockup.
HorizontalShelfLayout ScreenshotsLockupCollecionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                                const PageTraitEnvironment& page,
                                                                                ui::Size) {
    return makeHorizontalShelfLayout({page.pageColumnWidth(), ScreenshotsLockupView::preferredHeight(page)},
                                     rowsPerColumn, page);
}

ScreenshotsLockupCollecionViewCell::ScreenshotsLockupCollecionViewCell() {
    contentView().addSubview(screenshotsLockupView_);
}

void ScreenshotsLockupCollecionViewCell::fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) {
    auto lockup = ui::as<ScreenshotsLockup>(model);
    // With a model of another type, neither the icon nor the screenshots are requested.
    if (!lockup) return;
    showArtwork(*screenshotsLockupView_->lockupView().artworkView(), lockup->artwork,
                SmallLockupView::preferredArtworkSize, loader);
    layoutIfNeeded();  // the screenshots are loaded in their displayed size
    screenshotsLockupView_->screenshots().fetchScreenshots(loader);
}

// Must cover the same views as fetchManagedArtwork(): the icon and the screenshots.
void ScreenshotsLockupCollecionViewCell::forgetManagedArtworkFetch(ArtworkLoader& loader) {
    forgetArtwork(*screenshotsLockupView_->lockupView().artworkView(), loader);
    screenshotsLockupView_->screenshots().forgetScreenshots(loader);
}

void ScreenshotsLockupCollecionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    screenshotsLockupView_->screenshots().prepareForReuse();
}

void ScreenshotsLockupCollecionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    screenshotsLockupView_->setFrame(marginRect(contentView()));
}

}  // namespace quellan
