/*
 * Lays out editorial cells 375 points wide and compares the frame of the artwork with those of the
 * texts and the cell. Both tests get their cell from shown(), and the second then squeezes that
 * same cell.
 */
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/today/EditorialCardCollectionViewCell.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"

namespace quellan {
namespace {

using EditorialCardTest = CellTest;

TEST_F(EditorialCardTest, ImageIsBelowTheTextsAtEveryTextSize) {
    EditorialCard card;
    card.displayCaption = "OUT AT NIGHT";
    card.title = "A title that is far too long to stand in one line on any phone";
    card.subtitle = "Six shows";
    for (auto textSize : textSizes) {
        SCOPED_TRACE(int(textSize));
        // Set before shown() makes the cell, so that its texts are measured in this size.
        ui::ContentSizePreference::shared().setCategory(textSize);
        auto cell = shown<EditorialCardCollectionViewCell>(card, *pageTraits(), false, 375);
        ui::Rect artwork = cell->artworkView()->frame();
        // The artwork has the ratio 1125:456, and 375 * 456 / 1125 = 152.
        EXPECT_EQ(artwork.size(), ui::Size(375, 152));
        EXPECT_GE(artwork.y, cell->subtitleLabel().frame().maxY());
        EXPECT_GE(cell->titleLabel().frame().maxY(), cell->captionLabel().frame().maxY());
        EXPECT_LT(artwork.maxY(), cell->bounds().height);
    }
}

TEST_F(EditorialCardTest, ImageKeepsItsAspectRatioInALowCell) {
    EditorialCard card;
    auto cell = shown<EditorialCardCollectionViewCell>(card, *pageTraits(), false, 375);
    for (double height : {190.0, 20.0}) {
        cell->setFrame({0, 0, 375, height});
        settle();
        ui::Rect artwork = cell->artworkView()->frame();
        EXPECT_GE(artwork.height, 0);
        EXPECT_LE(artwork.height, height);
        // Cross-multiplied, the ratio also holds for an artwork of zero size, where a division
        // would give NaN.
        EXPECT_NEAR(artwork.width * 456, artwork.height * 1125, 1e-6);
        EXPECT_NEAR(artwork.midX(), 187.5, 1e-6);
    }
}

}  // namespace
}  // namespace quellan
