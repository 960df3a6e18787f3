#pragma once

#include "quellan/today/TodayCardCollectionViewCellWithBackground.h"

namespace quellan {

class ArtworkView;

// A card in the look of one app: its icon and a title in large letters. Apps without a picture get one made of their
// icon.
class BrandedAppTodayCardCollectionViewCell : public TodayCardCollectionViewCellWithBackground {
public:
    static const TodayCardClass cellClass;
    static constexpr ui::Size iconArtworkSize{88, 88};

    BrandedAppTodayCardCollectionViewCell();
    ~BrandedAppTodayCardCollectionViewCell() override;

    const Ref<ArtworkView>& iconArtworkView() const { return iconArtworkView_; }

    void apply(const TodayCard& card, const TodayCardMediaWithArtwork& media, TodayCardSizeCategory category,
               const PageTraitEnvironment& page, ArtworkLoader& loader) override;
    void forgetArtworkFetch(ArtworkLoader& loader) override;

protected:
    std::vector<Ref<ui::View>> animatedContentViews() const override;
    void applyBackgroundArtwork(const Artwork& artwork, TodayCardSizeCategory category,
                                const PageTraitEnvironment& page, ArtworkLoader& loader) override;
    void applyMissingBackgroundArtwork(const TodayCardMediaWithArtwork& media, ArtworkLoader& loader) override;
    void layoutLabels(ui::Rect& area) override;

private:
    class NoArtBackgroundView;

    void removeNoArtBackground(ArtworkLoader& loader);

    const Ref<ArtworkView> iconArtworkView_;
    Ref<NoArtBackgroundView> noArtBackgroundView_;  // while the app has no picture
};

}  // namespace quellan
