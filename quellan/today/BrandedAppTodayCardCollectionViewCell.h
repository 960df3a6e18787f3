/*
 * Declares a card cell that overrides its base class's background hooks to switch between real
 * artwork and an enlarged icon, and the label layout to make room for the small icon. The hooks
 * and forgetArtworkFetch() share noArtBackgroundView_, and all of them clear it through
 * removeNoArtBackground().
 */
#pragma once

#include "quellan/today/TodayCardCollectionViewCellWithBackground.h"

namespace quellan {

class ArtworkView;

// A card for one app, with its icon and a large title. Without artwork, the enlarged icon is the background.
class BrandedAppTodayCardCollectionViewCell : public TodayCardCollectionViewCellWithBackground {
public:
    static const TodayCardClass cellClass;
    // Used both for the fetch and for the frame, so the loaded image fits without scaling.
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

    // Needs the loader because the view's pending fetch has to end together with the view.
    void removeNoArtBackground(ArtworkLoader& loader);

    const Ref<ArtworkView> iconArtworkView_;
    Ref<NoArtBackgroundView> noArtBackgroundView_;  // null if there is artwork
};

}  // namespace quellan
