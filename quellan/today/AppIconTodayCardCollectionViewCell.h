/*
 * Declares a today card whose media is a single app icon, held in one view for the lifetime of the
 * cell.
 */
#pragma once

#include "quellan/today/TodayCardCollectionViewCell.h"

namespace quellan {

class ArtworkView;

// A card with the large icon of one app.
class AppIconTodayCardCollectionViewCell
    : public TodayCardCollectionViewCell<AppIconTodayCardCollectionViewCell, TodayCardMediaAppIcon> {
public:
    static const TodayCardClass cellClass;
    // Used both to request the artwork and to set the view's frame, so the two sizes can't drift
    // apart.
    static constexpr ui::Size iconArtworkSize{191, 191};

    AppIconTodayCardCollectionViewCell();

    const Ref<ArtworkView>& iconArtworkView() const { return iconArtworkView_; }

    void apply(const TodayCard& card, const TodayCardMediaAppIcon& media, TodayCardSizeCategory category,
               const PageTraitEnvironment& page, ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

protected:
    void layoutBackgrounds() override;

private:
    const Ref<ArtworkView> iconArtworkView_;
};

}  // namespace quellan
