/*
 * Checks the small lockup row: where icon, ordinal, texts, subtitle button and offer button are
 * placed, and what a reused cell keeps of an earlier item. The tests change the fixture's lockup
 * and pass it through the cell with show(), or straight to its view with apply(), then read the
 * frames. A reference to the lockup view is used across these calls, so the cell must keep the
 * same view.
 */
#include "kit/actions/Action.h"
#include "kit/models/Artwork.h"
#include "kit/models/OfferDisplayProperties.h"
#include "quellan/lockups/SmallLockupCollectionViewCell.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"

namespace quellan {
namespace {

using ui::Rect;

class SmallLockupTest : public CellTest {
protected:
    SmallLockupTest() {
        lockup->title = "Snail Regatta";
        lockup->subtitles = {{"Oxbow & Daughter"}};
        lockup->artwork = make<Artwork>();
        lockup->buttonAction = make<Action>();
        lockup->offerDisplayProperties = make<OfferDisplayProperties>();
        lockup->offerDisplayProperties->title = "Get";
    }

    // Texts in different fonts line up by baseline, not by frame, so this is what the tests
    // compare.
    static double firstBaseline(ui::Label& label) { return label.frame().y + label.firstBaselineFromTop(); }

    const Ref<Lockup> lockup = make<Lockup>();
    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
};

TEST_F(SmallLockupTest, TextsAreBetweenIconAndOfferButton) {
    auto cell = shown<SmallLockupCollectionViewCell>(*lockup, *page, true);
    SmallLockupView& view = cell->lockupView();
    EXPECT_EQ(view.frame(), Rect(0, 0, 335, 62));
    EXPECT_EQ(view.artworkView()->frame(), Rect(0, 0, 62, 62));
    // The button is at the right edge, 335 - 74 = 261, and centered, (62 - 30) / 2 = 16. The title
    // starts 10 after the icon, at 72, and ends 16 before the button, at 245.
    EXPECT_EQ(view.offerButton().frame(), Rect(261, 16, 74, 30));
    EXPECT_EQ(view.titleLabel().frame().x, 72);
    EXPECT_EQ(view.titleLabel().frame().maxX(), 245);
    EXPECT_EQ(firstBaseline(view.titleLabel()), 26);
    EXPECT_EQ(firstBaseline(view.subtitleLabel()), 46);
    EXPECT_TRUE(view.ordinalLabel().isHidden());
    EXPECT_EQ(view.buyBadgeLabel().text(), std::nullopt);

    // Space is reserved for a missing offer button, but not for a missing icon.
    lockup->buttonAction = nullptr;
    lockup->artwork = nullptr;
    show(*cell, *lockup, *page, true);
    EXPECT_TRUE(view.offerButton().isHidden() && view.artworkView()->isHidden());
    EXPECT_EQ(view.titleLabel().frame().x, 0);
    EXPECT_EQ(view.titleLabel().frame().maxX(), 245);

    // A text that would be truncated extends into the missing button's space.
    auto title = std::exchange(lockup->title, "A regatta for snails that goes on and on, with a view of the lettuce");
    show(*cell, *lockup, *page, true);
    EXPECT_EQ(view.titleLabel().frame().maxX(), 335);
    lockup->title = title;

    // The ordinal's column grows with its text up to 43, and the title starts where it ends. The
    // flag is one visible character made of two code points and eight bytes, so a width chosen by
    // either count would be too large.
    const std::pair<const char*, double> ordinals[] = {{"7", 24}, {"42", 32}, {"100", 43}, {"1000", 43}, {"🇫🇷", 24}};
    for (const auto& [ordinal, width] : ordinals) {
        lockup->ordinal = ordinal;
        show(*cell, *lockup, *page, true);
        EXPECT_FALSE(view.ordinalLabel().isHidden()) << ordinal;
        EXPECT_EQ(view.ordinalLabel().frame().width, width) << ordinal;
        EXPECT_EQ(view.titleLabel().frame().x, width) << ordinal;
        EXPECT_EQ(firstBaseline(view.ordinalLabel()), firstBaseline(view.titleLabel())) << ordinal;
    }
}

TEST_F(SmallLockupTest, ContentFitsIntoTheRowAtEveryTextSize) {
    lockup->title = "A regatta for snails that goes on and on, until nobody remembers who was first";
    lockup->subtitles = {{"Oxbow & Daughter", "Games"}};
    lockup->offerDisplayProperties->hasInAppPurchases = true;
    for (auto textSize : textSizes) {
        SCOPED_TRACE(int(textSize));
        ui::ContentSizePreference::shared().setCategory(textSize);
        // Used instead of the fixture's page, which was made before the text size was set.
        auto page = pageTraits();
        auto cell = shown<SmallLockupCollectionViewCell>(*lockup, *page);
        SmallLockupView& view = cell->lockupView();
        double title = view.titleLabel().frame().maxY(), subtitle = view.subtitleLabel().frame().y;
        EXPECT_GE(view.titleLabel().frame().y, 0);
        // The subtitle's frame may start above the title's bottom edge, as long as its first
        // baseline does not.
        EXPECT_GE(subtitle + view.subtitleLabel().firstBaselineFromTop(), title);
        EXPECT_LE(view.subtitleLabel().frame().maxY(), cell->frame().height);
        EXPECT_LE(view.buyBadgeLabel().frame().maxY(), cell->frame().height);
        EXPECT_EQ(view.frame().maxY(), cell->dividerView()->frame().y);

        // In a horizontal shelf, the divider is between the items.
        auto row = cell->cellClass.horizontalShelfLayout(3, {}, *page, {375, 600});
        EXPECT_EQ(row.itemSize.height + row.itemSpacing.y, cell->frame().height);
    }
}

TEST_F(SmallLockupTest, ReusedCellHasTheDividerOfItsRow) {
    auto cell = shown<SmallLockupCollectionViewCell>(*lockup, *page);
    // Holding the divider keeps it alive after the cell drops it, so its superview can still be
    // checked.
    auto divider = cell->dividerView();
    ASSERT_TRUE(divider);
    cell->artworkView()->setImage(make<ui::Image>(make<ui::Bitmap>(1, 1)));
    cell->prepareForReuse();
    EXPECT_FALSE(cell->artworkView()->image());
    show(*cell, *lockup, *page, true);
    // The cell must both forget the divider and take it out of the view hierarchy, or the old line
    // would stay visible.
    EXPECT_FALSE(cell->dividerView() || divider->superview());
    EXPECT_EQ(cell->lockupView().frame(), cell->bounds());
    show(*cell, *lockup, *page);
    EXPECT_EQ(cell->dividerStyle(), DividerView::Style::smallLockup);
}

TEST_F(SmallLockupTest, SubtitleLeavesSpaceForItsButton) {
    auto cell = shown<SmallLockupCollectionViewCell>(*lockup, *page);
    SmallLockupView& view = cell->lockupView();
    DynamicTypeButton& button = view.subtitleButton();
    double start = view.subtitleLabel().frame().x;
    int taps = 0;
    // Layout has to run again after the button is shown, as it is what moves the subtitle aside.
    auto showButton = [&] {
        button.setTitle("Ad");
        button.setHidden(false);
        view.setSubtitleButtonCallback([&] { ++taps; });
        view.setNeedsLayout();
        settle();
    };
    EXPECT_TRUE(button.isHidden());
    showButton();
    EXPECT_EQ(button.frame().x, start);
    EXPECT_EQ(view.subtitleLabel().frame().x, button.frame().maxX() + 10);
    // The button's title is nested, so its baseline is converted to the lockup view's coordinates;
    // it may be off by half a point.
    EXPECT_NEAR(convertPoint({0, button.titleLabel().firstBaselineFromTop()}, &button.titleLabel(), &view).y,
                firstBaseline(view.subtitleLabel()), 0.5);
    tap(button);
    EXPECT_EQ(taps, 1);

    view.apply(*lockup);
    EXPECT_TRUE(button.isHidden());
    // The button is shown again by hand to prove that apply() also dropped the callback: this tap
    // must not raise the count to 2.
    button.setHidden(false);
    settle();
    tap(button);
    EXPECT_EQ(taps, 1);

    lockup->ordinal = "1";
    view.apply(*lockup);
    // With an ordinal, the button ends up hidden although showButton() has just shown it.
    showButton();
    EXPECT_TRUE(button.isHidden());
}

}  // namespace
}  // namespace quellan
