/*
 * Lays out medium lockup cells for several devices and text sizes and checks their frames, taps,
 * reuse and shelf sizes. The fixture holds one filled lockup; a test changes it, then shown()
 * creates a cell for it or show() fills an existing cell again. Idiom, screen and text size are
 * global settings, so they are set before the page traits and the cell are made.
 */
#include "kit/actions/Action.h"
#include "kit/models/Artwork.h"
#include "kit/models/OfferDisplayProperties.h"
#include "quellan/lockups/MediumLockupCollectionViewCell.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"

namespace quellan {
namespace {

using ui::Rect;

class MediumLockupTest : public CellTest {
protected:
    MediumLockupTest() {
        lockup->title = "A regatta for snails that goes on until nobody remembers who was first";
        lockup->subtitles = {{"Oxbow & Daughter", "Games"}};
        lockup->buttonAction = make<Action>();
        lockup->offerDisplayProperties = make<OfferDisplayProperties>();
        lockup->offerDisplayProperties->title = "Get";
    }

    // Frames are relative to the superview, so a view nested deeper in the cell must be converted
    // before it is compared with others.
    static Rect inCell(ui::View& view, ui::View& cell) { return convertRect(view.bounds(), &view, &cell); }

    const Ref<Lockup> lockup = make<Lockup>();
};

TEST_F(MediumLockupTest, TextsAndOfferButtonFitIntoTheRowOnEveryDevice) {
    struct Device {
        ui::InterfaceIdiom idiom;
        double width, artwork, textStart;
        int titleLines;
    };
    using enum ui::InterfaceIdiom;
    // The cell is 300 wide in each case, so the larger artwork and the second title line come from
    // the page: a tablet 320 wide has the same metrics as the phone.
    for (const Device& device :
         {Device{phone, 375, 88, 102, 1}, {tablet, 320, 88, 102, 1}, {tablet, 1024, 105, 120, 2}}) {
        ui::Device::current().setIdiom(device.idiom);
        ui::Screen::main().setBounds({0, 0, device.width, 800});
        window->setFrame({0, 0, device.width, 800});
        for (auto textSize : textSizes) {
            SCOPED_TRACE(testing::Message() << device.width << ' ' << int(textSize));
            ui::ContentSizePreference::shared().setCategory(textSize);
            auto page = pageTraits({device.width, 800});
            auto cell = shown<MediumLockupCollectionViewCell>(*lockup, *page, false, 300);
            ui::Label &title = cell->titleLabel(), &subtitle = cell->subtitleLabel();
            Rect offer = inCell(cell->offerButton(), *cell);
            EXPECT_EQ(cell->artworkView()->frame().size(), ui::Size(device.artwork, device.artwork));
            EXPECT_EQ(title.frame().x, device.textStart);
            EXPECT_NEAR(title.frame().height, device.titleLines * title.font().lineHeight(), 1e-9);
            EXPECT_GE(title.frame().y, 0);
            // Measured from the subtitle's last baseline, so the space below it may overlap the
            // button: with a bottom edge at 60 and a baseline 4 above it, the button may start at
            // 56.
            EXPECT_LE(subtitle.frame().maxY() - subtitle.lastBaselineFromBottom(), offer.y);
            EXPECT_LE(offer.maxY(), cell->dividerView()->frame().y);
        }
    }
}

TEST_F(MediumLockupTest, WholeOfferButtonReceivesTapsAfterItHasGrown) {
    auto cell = shown<MediumLockupCollectionViewCell>(*lockup, *pageTraits());
    OfferButton& button = cell->offerButton();
    double before = button.frame().width;
    button.showText("Subscribe for $12.99", OfferButton::Theme::standard);
    ui::MainQueue::runFor(1);
    EXPECT_GT(button.frame().width, before + 50);
    Rect shown = inCell(button, *cell);
    // The button grew by more than 50, so with its left edge in place this point is over 40 beyond
    // the old right edge. The rectangle is in cell coordinates, which match the window's only
    // while the cell is at its origin.
    ui::View* touched = window->hitTest({shown.maxX() - 10, shown.midY()});
    EXPECT_TRUE(touched && touched->isDescendantOf(button));
}

TEST_F(MediumLockupTest, ReusedCellShowsNothingOfThePreviousItem) {
    lockup->offerDisplayProperties->hasInAppPurchases = true;
    auto page = pageTraits();
    auto cell = shown<MediumLockupCollectionViewCell>(*lockup, *page);
    EXPECT_EQ(cell->buyBadgeLabel().text(), "In-App Purchases");
    EXPECT_EQ(inCell(cell->buyBadgeLabel(), *cell).x, inCell(cell->offerButton(), *cell).maxX() + 10);

    lockup->buttonAction = nullptr;
    show(*cell, *lockup, *page, true);
    EXPECT_TRUE(cell->offerButton().isHidden());
    // Without the button, the badge moves to the start of the text column.
    EXPECT_EQ(inCell(cell->buyBadgeLabel(), *cell).x, 102);
    EXPECT_FALSE(cell->dividerView());

    show(*cell, *make<Lockup>(), *page);
    // The texts are optionals, so even an empty string left in a label would fail here.
    EXPECT_FALSE(cell->titleLabel().text() || cell->subtitleLabel().text() || cell->buyBadgeLabel().text());
    EXPECT_EQ(cell->dividerStyle(), DividerView::Style::regular);
}

TEST_F(MediumLockupTest, AllRowsOfAShelfHaveTheSameHeight) {
    auto page = pageTraits();
    const ModelViewClass& cells = MediumLockupCollectionViewCell::cellClass;
    EXPECT_EQ(cells.size(*lockup, {335, 0}, true, *page), cells.size(*make<Lockup>(), {335, 0}, true, *page));
    HorizontalShelfLayout row = cells.horizontalShelfLayout(2, {}, *page, {375, 0});
    // The spacing between stacked items makes up the difference to a row with a divider, and the
    // bottom margin adds it once more below the last item.
    EXPECT_EQ(row.itemSize.height + row.itemSpacing.y, cells.size(*lockup, {335, 0}, false, *page).height);
    EXPECT_EQ(row.contentMargin.bottom, page->pageMarginInsets().bottom + row.itemSpacing.y);

    // A vertical shelf has space below its last row only if the next shelf has a title.
    using enum ModelViewLayoutAxis;
    EXPECT_EQ(cells.spaceBelow(ShelfContentType::brick, true, *page, vertical), 16);
    EXPECT_EQ(cells.spaceBelow(ShelfContentType::brick, true, *page, horizontal), 0);
    EXPECT_EQ(cells.spaceBelow(ShelfContentType::roundedButton, false, *page, vertical), 0);
}

}  // namespace
}  // namespace quellan
