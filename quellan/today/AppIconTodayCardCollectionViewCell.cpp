/*
 * Fills a today card with its texts and one app icon, and places the icon below the title. The
 * icon's view is created once and kept, so a refill only replaces its artwork.
 */
#include "quellan/today/AppIconTodayCardCollectionViewCell.h"

#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// constinit requires a constant initializer, so the value is ready before any dynamic
// initialization runs.
constinit const TodayCardClass AppIconTodayCardCollectionViewCell::cellClass =
    todayCardClass<AppIconTodayCardCollectionViewCell>("TodayCardAppIcon");

AppIconTodayCardCollectionViewCell::AppIconTodayCardCollectionViewCell()
    : iconArtworkView_(ArtworkView::iconArtworkView()) {
    iconArtworkView_->setShadow(lockupIconShadow);
    backgroundView()->addSubview(iconArtworkView_);
    titleLabel().setNumberOfLines(1);
    titleLabel().setLineBreak(ui::LineBreak::truncateTail);
}

void AppIconTodayCardCollectionViewCell::apply(const TodayCard& card, const TodayCardMediaAppIcon& media,
                                               TodayCardSizeCategory, const PageTraitEnvironment& page,
                                               ArtworkLoader& loader) {
    showTexts(card, page);
    showArtwork(*iconArtworkView_, media.artwork, iconArtworkSize, loader);
}

void AppIconTodayCardCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    forgetArtwork(*iconArtworkView_, loader);
}

void AppIconTodayCardCollectionViewCell::layoutBackgrounds() {
    constexpr double titleMargin = 46;
    // Centers the icon: on a card of 335, x is (335 - 191) / 2 = 72. The title must have its frame
    // by now, because y is derived from it.
    double x = (backgroundView()->bounds().width - iconArtworkSize.width) / 2;
    iconArtworkView_->setFrame({{x, titleLabel().frame().maxY() + titleMargin}, iconArtworkSize});
}

}  // namespace quellan
