#pragma once

#include "kit/artwork/ArtworkLoaderConfig.h"
#include "platform/views/ImageView.h"
#include "quellan/today/TodayCardCollectionViewCell.h"

namespace quellan {

// A card with a background image. The card fades in with its image, or appears at once if the image is cached in any
// size.
class TodayCardCollectionViewCellWithBackground
    : public TodayCardCollectionViewCell<TodayCardCollectionViewCellWithBackground, TodayCardMediaWithArtwork> {
public:
    static const TodayCardClass cellClass;

    static ui::Size size(const TodayCard& card, const TodayCardMediaWithArtwork& media, bool isExpanded,
                         TodayCardSizeCategory category, const PageTraitEnvironment& page, ui::Size fitting);

    TodayCardCollectionViewCellWithBackground();

    ui::ImageView& imageBackgroundView() const { return *imageBackgroundView_; }

    virtual void apply(const TodayCard& card, const TodayCardMediaWithArtwork& media, TodayCardSizeCategory category,
                       const PageTraitEnvironment& page, ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

protected:
    virtual std::vector<Ref<ui::View>> animatedContentViews() const;  // fade in with the image
    void showContentViews();
    // Loads the artwork into the view, and then fades the card in unless the artwork was cached.
    void fadeInWith(const ArtworkLoaderConfig& artwork, const Ref<ui::ImageView>& view, ArtworkLoader& loader);

    virtual void applyBackgroundArtwork(const Artwork& artwork, TodayCardSizeCategory category,
                                        const PageTraitEnvironment& page, ArtworkLoader& loader);
    virtual void applyMissingBackgroundArtwork(const TodayCardMediaWithArtwork& media, ArtworkLoader& loader);

    void layoutBackgrounds() override;

private:
    void hideContentViews();
    void animateContentViews();

    const Ref<ui::ImageView> imageBackgroundView_;
    ui::Size imageSize_;
};

}  // namespace quellan
