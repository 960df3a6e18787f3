/*
 * Declares a card that owns two views besides the inherited ones, an ArtworkGrid and a
 * PaletteBackgroundView. Both are held by const references, so neither can be swapped after
 * construction. The class joins the common card cycle through apply(), forgetArtworkFetch() and
 * layoutBackgrounds(), the step in which the base class stretches the background subviews.
 */
#pragma once

#include "quellan/today/TodayCardCollectionViewCell.h"

namespace quellan {

class ArtworkGrid;
class PaletteBackgroundView;

// A card with a wall of icons in the background. The texts have a blurred background.
class GridTodayCardCollectionViewCell
    : public TodayCardCollectionViewCell<GridTodayCardCollectionViewCell, TodayCardMediaGrid> {
public:
    static const TodayCardClass cellClass;

    GridTodayCardCollectionViewCell();

    ArtworkGrid& artworkGrid() const { return *artworkGrid_; }
    PaletteBackgroundView& headerBackgroundView() const { return *headerBackgroundView_; }

    void apply(const TodayCard& card, const TodayCardMediaGrid& media, TodayCardSizeCategory category,
               const PageTraitEnvironment& page, ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

protected:
    void layoutBackgrounds() override;

private:
    const Ref<ArtworkGrid> artworkGrid_;
    const Ref<PaletteBackgroundView> headerBackgroundView_;
};

}  // namespace quellan
