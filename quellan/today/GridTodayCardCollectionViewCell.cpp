/*
 * Shows a grid of icons behind the card's texts, with a bar-styled background behind the title.
 * Each round of loading starts with beginFilling(), whose number goes along with every icon
 * request of that round.
 */
#include "quellan/today/GridTodayCardCollectionViewCell.h"

#include "kit/models/Artwork.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkGrid.h"
#include "quellan/views/PaletteBackgroundView.h"

namespace quellan {

constinit const TodayCardClass GridTodayCardCollectionViewCell::cellClass =
    todayCardClass<GridTodayCardCollectionViewCell>("TodayCardGrid");

GridTodayCardCollectionViewCell::GridTodayCardCollectionViewCell()
    : artworkGrid_(make<ArtworkGrid>()), headerBackgroundView_(PaletteBackgroundView::navigationBarStyled()) {
    titleLabel().setNumberOfLines(2);
    // The header background is added last, so it covers the upper part of the grid.
    backgroundView()->addSubviews({artworkGrid_, headerBackgroundView_});
}

void GridTodayCardCollectionViewCell::apply(const TodayCard& card, const TodayCardMediaGrid& media,
                                            TodayCardSizeCategory, const PageTraitEnvironment& page,
                                            ArtworkLoader& loader) {
    showTexts(card, page);
    int filling = artworkGrid_->beginFilling(media.gridType, int(media.items.size()));
    // Null items are skipped but still count: with the second of three missing, the others keep
    // places 0 and 2.
    for (size_t index = 0; index < media.items.size(); ++index)
        if (const auto& icon = media.items[index]) artworkGrid_->fetchIcon(*icon, int(index), filling, loader);
}

// beginFilling() makes the grid ignore icons that are still loading.
void GridTodayCardCollectionViewCell::forgetArtworkFetch(ArtworkLoader&) {
    // Starts an empty round with the same grid type, so the loader is not needed.
    artworkGrid_->beginFilling(artworkGrid_->gridType(), 0);
}

void GridTodayCardCollectionViewCell::layoutBackgrounds() {
    artworkGrid_->setFrame(backgroundView()->bounds());
    // Uses the title's frame, so the labels must have been placed before.
    double bottom = titleLabel().frame().maxY() + Dimension::bodySpace20.value(traitCollection());
    headerBackgroundView_->setFrame({0, 0, bounds().width, bottom});
}

}  // namespace quellan
