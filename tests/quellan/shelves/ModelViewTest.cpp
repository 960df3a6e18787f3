/*
 * Looks up the cell class of a shelf content type with modelViewType() and checks what it answers
 * about size, spacing, insets and layout, as well as the cells it makes. The size, spacing and
 * inset queries also take the page's traits, which the tests share through one fixture member.
 * Further checks cover the functions that tell by type whether a shelf is horizontal and has
 * several columns.
 */
#include "kit/models/Artwork.h"
#include "kit/models/Lockup.h"
#include "kit/models/RoundedButton.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/shelves/ArtworkCollectionViewCell.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using enum ShelfContentType;
using Axis = ModelViewLayoutAxis;

class ModelViewTest : public ui::WindowTest {
protected:
    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
};

TEST_F(ModelViewTest, WrongModelIsReportedAndIgnored) {
    auto lockup = make<Lockup>();
    lockup->title = "Owl Hours";
    auto button = make<RoundedButton>();
    const ModelViewClass& cells = modelViewType(largeLockup);
    auto cell = ui::as<LargeLockupCollectionViewCell>(cells.make());
    cell->applyModel(*lockup, Axis::vertical, false, {}, *page);

    // Capturing begins after the valid model is applied, so the log holds just the three
    // mismatches below, one from each call.
    ui::OutputCapture output;
    EXPECT_EQ(cells.size(*button, {300, 100}, false, *page), ui::Size());
    cell->applyModel(*button, Axis::vertical, false, {}, *page);
    cell->didSelectModel(*button);
    // The cell keeps showing the last model that fitted.
    EXPECT_EQ(cell->titleLabel().text(), "Owl Hours");
    EXPECT_EQ(output.logged(), std::vector<std::string>(3,
                                                        "Fault: Model-ModelView mismatch: "
                                                        "LargeLockupCollectionViewCell expects Lockup, received "
                                                        "RoundedButton"));
}

TEST_F(ModelViewTest, CellClassesDetermineSpacingAndInsets) {
    const ModelViewClass& plain = modelViewType(largeLockup);
    EXPECT_EQ(plain.spaceBelow(brick, true, *page, Axis::vertical), 16);
    // No value is different from 0: the class leaves the spacing open here, whereas artwork below
    // explicitly asks for none.
    EXPECT_EQ(plain.spaceBelow(brick, false, *page, Axis::vertical), std::nullopt);
    EXPECT_EQ(plain.spaceBelow({}, true, *page, Axis::vertical), std::nullopt);
    EXPECT_EQ(plain.spaceAbove(brick, *page, Axis::vertical), std::nullopt);
    EXPECT_EQ(plain.horizontalInsets({20, 30}, *page), (SideInsets{20, 30}));

    const ModelViewClass& wide = modelViewType(artwork);
    EXPECT_EQ(wide.spaceBelow(brick, true, *page, Axis::vertical), 0);
    // This class drops the insets it is offered, while the large lockup above passes them on
    // unchanged.
    EXPECT_EQ(wide.horizontalInsets({20, 30}, *page), SideInsets());
    EXPECT_EQ(wide.horizontalShelfLayout, nullptr);

    const ModelViewClass& framed = modelViewType(framedArtwork);
    EXPECT_EQ(framed.spaceBelow(brick, true, *page, Axis::vertical), 16);  // space for the line above the title
    EXPECT_EQ(framed.spaceBelow(framedArtwork, false, *page, Axis::vertical), 0);

    const ModelViewClass& rows = modelViewType(action);
    EXPECT_EQ(rows.spaceBelow({}, false, *page, Axis::vertical), 0);
    // The result depends on the type passed in: 16 for an editable lockup, 0 without a type.
    EXPECT_EQ(rows.spaceBelow(editableLockup, false, *page, Axis::vertical), 16);
}

TEST_F(ModelViewTest, ArtworkHeightFollowsTheAspectRatio) {
    struct {
        ui::Size picture;
        // The width of 375 is kept and the height follows as 375 * 600 / 1200 = 187.5. If either
        // side is zero or negative there is no usable ratio, and the height becomes 0.
        double height;
    } cases[] = {{{1200, 600}, 187.5}, {{0, 600}, 0}, {{1200, 0}, 0}, {{-5, 600}, 0}};
    for (const auto& [size, height] : cases) {
        auto picture = make<Artwork>();
        picture->width = size.width;
        picture->height = size.height;
        EXPECT_EQ(ArtworkCollectionViewCell::cellClass.size(*picture, {375, 600}, false, *page), ui::Size(375, height));
    }
}

TEST_F(ModelViewTest, EveryTypeExceptTodayCardsHasCells) {
    // Counts up to roundedButton, so a type that is declared after it would not be tested.
    for (int kind = 0; kind <= int(roundedButton); ++kind) {
        auto type = ShelfContentType(kind);
        if (type == todayCard) continue;
        const ModelViewClass& cells = modelViewType(type);
        EXPECT_TRUE(ui::as<AnyModelView>(cells.make())) << name(type);
        // A type that can be a horizontal shelf needs a layout for it; for the others it may be
        // missing.
        EXPECT_TRUE(cells.horizontalShelfLayout || !canBeHorizontalShelf(type)) << name(type);
    }
    // While the guard exists, a fatal error arrives as an exception that the test can expect.
    ui::FatalGuard guard;
    EXPECT_THROW(modelViewType(todayCard), ui::FatalError);
    EXPECT_THROW(reuseIdentifier(todayCard), ui::FatalError);
}

TEST_F(ModelViewTest, TypesDifferInColumnsAndDirection) {
    // The second argument is the shelf's own wish. Bricks are horizontal even without it, large
    // lockups follow it, and paragraphs ignore it.
    EXPECT_TRUE(isHorizontalShelf(brick, false));
    EXPECT_FALSE(isHorizontalShelf(largeLockup, false));
    EXPECT_TRUE(isHorizontalShelf(largeLockup, true));
    EXPECT_FALSE(isHorizontalShelf(paragraph, true));
    EXPECT_EQ(layoutManagedMultiColumnMargin(annotation), 17);
    EXPECT_EQ(layoutManagedMultiColumnMargin(smallLockup), std::nullopt);
    EXPECT_TRUE(supportsMultiColumn(smallLockup));
    EXPECT_FALSE(supportsMultiColumn(paragraph));
}

}  // namespace
}  // namespace quellan
