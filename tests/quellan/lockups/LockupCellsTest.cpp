#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "quellan/lockups/BrickCollectionViewCell.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/lockups/LockupTexts.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;
using enum ui::ContentSizeCategory;

class LockupCellsTest : public ui::WindowTest {
protected:
    template <class Cell>
    static Ref<Cell> shown(ModelProtocol& model, PageTraits page, ui::Window& window) {
        auto cell = make<Cell>();
        cell->setFrame({{}, Cell::cellClass.size(model, {335, 600}, false, page)});
        window.addSubview(cell);
        cell->applyModel(model, ModelViewLayoutAxis::vertical, false, {}, page);
        settle();
        return cell;
    }
};

TEST_F(LockupCellsTest, LargeLockupHoldsItsTextsAtEveryTextSize) {
    auto lockup = make<Lockup>();
    lockup->title = "A show whose name goes on and on, until nobody remembers how it began";
    lockup->subtitles = {{"Harbour Radio", "Second line"}};
    for (auto textSize : {extraSmall, large, extraExtraExtraLarge}) {
        SCOPED_TRACE(int(textSize));
        ui::ContentSizePreference::shared().setCategory(textSize);
        auto page = pageTraits();
        auto cell = shown<LargeLockupCollectionViewCell>(*lockup, *page, *window);
        Rect artwork = cell->artworkView()->frame(), title = cell->titleLabel().frame(),
             subtitle = cell->subtitleLabel().frame();
        EXPECT_EQ(artwork, Rect(0, 0, 162.5, 162.5));
        EXPECT_GE(title.y, artwork.maxY());
        EXPECT_EQ(title.height, cell->titleLabel().font().lineHeight());
        EXPECT_GE(subtitle.maxY() - cell->subtitleLabel().lastBaselineFromBottom(), title.maxY());
        EXPECT_LT(subtitle.maxY(), cell->frame().height);

        auto shelf = cell->cellClass.horizontalShelfLayout(2, {}, *page, {375, 600});
        EXPECT_EQ(shelf.itemSize, cell->frame().size());
        EXPECT_EQ(shelf.rowsPerColumn, 2);
        cell->removeFromSuperview();
    }
}

TEST_F(LockupCellsTest, SubtitlesAreLinesOfOneText) {
    auto lockup = make<Lockup>();
    EXPECT_EQ(joinedSubtitles(*lockup), std::nullopt);
    lockup->subtitles = std::vector<std::string>();
    EXPECT_EQ(joinedSubtitles(*lockup), "");
    lockup->subtitles = {{"Harbour Radio", "Weekly", "News"}};
    EXPECT_EQ(joinedSubtitles(*lockup), "Harbour Radio\nWeekly\nNews");
}

TEST_F(LockupCellsTest, BrickIsElevenToSeven) {
    auto brick = make<Brick>();
    brick->accessibilityLabel = "Stories of the sea";
    auto page = pageTraits();
    EXPECT_EQ(BrickCollectionViewCell::cellClass.size(*brick, {330, 10}, false, *page), Size(330, 210));
    auto cell = shown<BrickCollectionViewCell>(*brick, *page, *window);
    EXPECT_EQ(cell->artworkView()->frame(), cell->bounds());
    EXPECT_EQ(cell->accessibilityLabel(), "Stories of the sea");
    Size item = cell->cellClass.horizontalShelfLayout(1, {}, *page, {375, 600}).itemSize;
    EXPECT_NEAR(item.width / item.height, 11.0 / 7, 1e-9);
}

}  // namespace
}  // namespace quellan
