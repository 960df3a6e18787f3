/*
 * Tests the layout of cells for large and editable lockups, banners and bricks, and the joining of
 * subtitles into one text. Most tests show a cell through CellTest at a width of 335 points and
 * compare the frames of its parts, partly for several text sizes. The editable lockup is also
 * tapped, to see when its remove button acts.
 */
#include "kit/models/Banner.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "platform/controls/Button.h"
#include "quellan/lockups/BannerCollectionViewCell.h"
#include "quellan/lockups/BrickCollectionViewCell.h"
#include "quellan/lockups/EditableLockupCollectionViewCell.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/lockups/LockupTexts.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;
using enum ui::ContentSizeCategory;

using LockupCellsTest = CellTest;

TEST_F(LockupCellsTest, LargeLockupHasSpaceForTextsOfEverySize) {
    auto lockup = make<Lockup>();
    lockup->title = "A show whose name goes on and on, until nobody remembers how it began";
    lockup->subtitles = {{"Harbour Radio", "Second line"}};
    for (auto textSize : {extraSmall, large, extraExtraExtraLarge}) {
        SCOPED_TRACE(int(textSize));
        ui::ContentSizePreference::shared().setCategory(textSize);
        auto page = pageTraits();
        auto cell = shown<LargeLockupCollectionViewCell>(*lockup, *page);
        Rect artwork = cell->artworkView()->frame(), title = cell->titleLabel().frame(),
             subtitle = cell->subtitleLabel().frame();
        EXPECT_EQ(artwork, Rect(0, 0, 162.5, 162.5));
        EXPECT_GE(title.y, artwork.maxY());
        // However long the title is, it stays on a single line.
        EXPECT_EQ(title.height, cell->titleLabel().font().lineHeight());
        // The subtraction gives the position of the subtitle's last baseline, which has to lie
        // below the title.
        EXPECT_GE(subtitle.maxY() - cell->subtitleLabel().lastBaselineFromBottom(), title.maxY());
        EXPECT_LT(subtitle.maxY(), cell->frame().height);

        // A horizontal shelf takes its item size from this layout and not from size(), so both
        // must agree.
        auto shelf = cell->cellClass.horizontalShelfLayout(2, {}, *page, {375, 600});
        EXPECT_EQ(shelf.itemSize, cell->frame().size());
        EXPECT_EQ(shelf.rowsPerColumn, 2);
    }
}

// The button is displayed during editing, for items that can be deleted.
TEST_F(LockupCellsTest, EditableLockupHasARemoveButton) {
    auto lockup = make<Lockup>();
    lockup->title = "Night Train";
    auto page = pageTraits();
    auto cell = shown<EditableLockupCollectionViewCell>(*lockup, *page);
    EXPECT_EQ(cell->artworkView()->frame(), Rect(0, 0, 335, 335));
    EXPECT_LT(cell->subtitleLabel().frame().maxY(), cell->frame().height);

    // Moves the cell away from the window's corner, so that the part of the button beyond the
    // cell's edges can be tapped.
    cell->setFrame({{20, 20}, cell->frame().size()});
    int removals = 0;
    cell->setDeleteAction([&] { ++removals; });
    for (bool isEditing : {false, true}) {
        for (bool canDelete : {false, true}) {
            cell->setEditing(isEditing);
            cell->setCanDelete(canDelete);
            ui::MainQueue::runFor(1);  // the button ignores the second tap of a double tap
            // Counted anew for each combination: one tap removes at most once, and only with both
            // flags set.
            removals = 0;
            tap({16, 16});  // a part of the button outside of the cell
            EXPECT_EQ(removals, isEditing && canDelete) << isEditing << canDelete;
        }
    }
    // With the cell at 20, the button spans 13 to 35 in the window, which includes the tap at 16.
    EXPECT_EQ(cell->removeButton().frame(), Rect(-7, -7, 22, 22));
}

TEST_F(LockupCellsTest, BannerHasSpaceForMessagesOfEverySize) {
    auto banner = make<Banner>();
    for (const char* message : {"Short", "A message that says what everybody should know first, and then some more"}) {
        banner->message = message;
        for (auto textSize : textSizes) {
            SCOPED_TRACE(int(textSize));
            ui::ContentSizePreference::shared().setCategory(textSize);
            auto cell = shown<BannerCollectionViewCell>(*banner, *pageTraits());
            Rect text = cell->messageLabel().frame();
            // Both distances are measured from baselines rather than from the label's edges: the
            // first line's to the top, less 5 points, and the last line's to the bottom.
            double above = text.y + cell->messageLabel().font().ascender() - 5;
            double below = cell->frame().height - text.maxY() + cell->messageLabel().lastBaselineFromBottom();
            EXPECT_EQ(text.x, 10);
            // Ten points remain free on both sides, as 335 - 20 = 315.
            EXPECT_EQ(text.width, 315);
            // Compares the ratio, about 0.571, so that the distances themselves may change with
            // the text size.
            EXPECT_NEAR(below / above, 16.0 / 28, 0.03);
        }
    }
}

TEST_F(LockupCellsTest, SubtitlesAreLinesOfOneText) {
    auto lockup = make<Lockup>();
    // A missing list gives no text at all, which differs from an empty list.
    EXPECT_EQ(joinedSubtitles(*lockup), std::nullopt);
    lockup->subtitles = std::vector<std::string>();
    EXPECT_EQ(joinedSubtitles(*lockup), "");
    lockup->subtitles = {{"Harbour Radio", "Weekly", "News"}};
    EXPECT_EQ(joinedSubtitles(*lockup), "Harbour Radio\nWeekly\nNews");
}

TEST_F(LockupCellsTest, BrickHasAnAspectRatioOfElevenToSeven) {
    auto brick = make<Brick>();
    brick->accessibilityLabel = "Stories of the sea";
    auto page = pageTraits();
    // The height follows from the width alone, 330 * 7 / 11 = 210; the 10 that is passed in has no
    // effect.
    EXPECT_EQ(BrickCollectionViewCell::cellClass.size(*brick, {330, 10}, false, *page), Size(330, 210));
    auto cell = shown<BrickCollectionViewCell>(*brick, *page);
    EXPECT_EQ(cell->artworkView()->frame(), cell->bounds());
    EXPECT_EQ(cell->accessibilityLabel(), "Stories of the sea");
    Size item = cell->cellClass.horizontalShelfLayout(1, {}, *page, {375, 600}).itemSize;
    EXPECT_NEAR(item.width / item.height, 11.0 / 7, 1e-9);
}

}  // namespace
}  // namespace quellan
