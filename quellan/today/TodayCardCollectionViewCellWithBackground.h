#pragma once

#include "kit/artwork/ArtworkLoaderConfig.h"
#include "platform/views/ImageView.h"
#include "quellan/today/TodayCardCollectionViewCell.h"

namespace quellan {

// A card over a picture. Collapsed it shows the middle of it, in its article all. The card appears together with its
// picture, at once if that is at hand in any size.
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
    virtual std::vector<Ref<ui::View>> animatedContentViews() const;  // that appear with the picture
    void showContentViews();
    void appearWith(const ArtworkLoaderConfig& picture, const Ref<ui::ImageView>& view, ArtworkLoader& loader);

    virtual void applyBackgroundArtwork(const Artwork& artwork, TodayCardSizeCategory category,
                                        const PageTraitEnvironment& page, ArtworkLoader& loader);
    virtual void applyMissingBackgroundArtwork(const TodayCardMediaWithArtwork& media, ArtworkLoader& loader);

    void layoutBackgrounds() override;

private:
    void hideContentViews();
    void animateContentViews();

    const Ref<ui::ImageView> imageBackgroundView_;
    ui::Size pictureSize_;
};

}  // namespace quellan
