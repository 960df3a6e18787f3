/*
 * Tests the cells that offer an in-app purchase: a showcase, a tiled lockup and a plain one. The
 * tests build a complete purchase, remove or lengthen parts of it, and show it through the
 * CellTest helpers, partly with several text sizes. They check that texts and offer button stay
 * inside the measured cell, that a reused cell keeps nothing of its former model, and that icons
 * are requested from the store without repetition.
 */
#include "kit/actions/Action.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/lockups/InAppPurchaseLockupCollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseShowcaseCollectionViewCell.h"
#include "quellan/theme/Theme.h"
#include "tests/quellan/lockups/CellTest.h"
#include "tests/support/ManualStore.h"
#include "tests/support/Pictures.h"

namespace quellan {
namespace {

using ui::Rect;

class InAppPurchaseTest : public CellTest {
protected:
    static Ref<Artwork> icon(std::string name) { return picture({512, 512}, std::move(name)); }

    // Returns new objects on each call, so a test can change its purchase, or the parent app
    // within it, without affecting another one.
    static Ref<InAppPurchaseLockup> purchase() {
        auto lockup = make<InAppPurchaseLockup>();
        lockup->title = "Turbo Lettuce";
        lockup->descriptionText = "Up to four per cent faster.";
        lockup->artwork = icon("purchase");
        lockup->parent = make<Lockup>();
        lockup->parent->title = "Snail Regatta";
        lockup->parent->artwork = icon("app");
        lockup->buttonAction = make<Action>();
        lockup->offerDisplayProperties = make<OfferDisplayProperties>();
        lockup->offerDisplayProperties->title = "$0.99";
        return lockup;
    }

    // Takes a point in the button's own coordinates and sends it through the hit test of the whole
    // window. A hit on a view inside the button counts as well; if another view covers the point,
    // or nothing is hit, the answer is false.
    bool answersTap(const OfferButton& button, ui::Point place) {
        ui::View* touched = window->hitTest(convertPoint(place, &button, nullptr));
        return touched && touched->isDescendantOf(button);
    }

    static Rect inCell(const ui::View& view, const ui::View& cell) { return convertRect(view.bounds(), &view, &cell); }
};

TEST_F(InAppPurchaseTest, ShowcaseContentFitsIntoTheMeasuredCell) {
    const std::string longText =
        "Nine more streets, all of them made of snow, and one that is not on any map of the town.";
    auto showcase = make<InAppPurchaseShowcase>();
    showcase->lockup = purchase();
    for (const std::optional<std::string>& subtitle : {std::optional<std::string>(), {"Snail Regatta"}, {longText}}) {
        for (const std::optional<std::string>& description : {std::optional<std::string>(), {longText}}) {
            showcase->subtitle = subtitle;
            showcase->descriptionText = description;
            for (auto textSize : textSizes) {
                SCOPED_TRACE(testing::Message()
                             << subtitle.value_or("-") << description.value_or("-") << int(textSize));
                ui::ContentSizePreference::shared().setCategory(textSize);
                auto cell = shown<InAppPurchaseShowcaseCollectionViewCell>(*showcase, *pageTraits());
                const auto& lockup = cell->lockupView();
                Rect button = lockup.offerButton().frame();
                // The button follows the subtitle, or the title if there is no subtitle.
                const ui::Label& above = subtitle ? lockup.subtitleLabel() : lockup.titleLabel();
                EXPECT_GE(button.y, above.frame().maxY());
                for (const auto& view : lockup.subviews()) EXPECT_LE(inCell(*view, *cell).maxY(), cell->frame().height);
                // One point inside two opposite corners: the whole button has to be reachable, not
                // just its middle.
                EXPECT_TRUE(answersTap(lockup.offerButton(), {1, 1}));
                EXPECT_TRUE(answersTap(lockup.offerButton(), {button.width - 1, button.height - 1}));
            }
        }
    }
}

TEST_F(InAppPurchaseTest, ReusedCellShowsNothingOfThePreviousPurchase) {
    auto first = purchase();
    first->theme = InAppPurchaseTheme::spotlight;
    auto page = pageTraits();
    auto cell = shown<InAppPurchaseTiledLockupCollectionViewCell>(*first, *page);
    const InAppPurchaseLockupView& lockup = cell->lockupView();
    EXPECT_EQ(lockup.subtitleLabel()->text(), "Add-on for Snail Regatta");
    EXPECT_FALSE(cell->spotlightView().isHidden());
    EXPECT_EQ(lockup.frame(), Rect(0, 0, 335, 115));
    // The spotlight reaches 10 points beyond the lockup at the left, top and bottom (-10 + 135 =
    // 125, against 115) but ends with it at the right, as -10 + 345 = 335.
    EXPECT_EQ(cell->spotlightView().frame(), Rect(-10, -10, 345, 135));
    EXPECT_EQ(lockup.offerButton().frame().maxY(), 115);

    auto second = purchase();
    // Has neither the spotlight theme nor the texts that depend on a parent and a description, so
    // whatever remains would come from the first purchase.
    second->parent = nullptr;
    second->descriptionText = std::nullopt;
    show(*cell, *second, *page, true);
    EXPECT_FALSE(lockup.subtitleLabel()->text());
    EXPECT_FALSE(lockup.descriptionLabel().text());
    EXPECT_TRUE(cell->spotlightView().isHidden());
    EXPECT_FALSE(cell->dividerView());
}

TEST_F(InAppPurchaseTest, OfferButtonStaysInsideTheCellBelowLongTexts) {
    auto lockup = purchase();
    lockup->title = "Turbo Lettuce for All Snails of the Regatta";
    lockup->descriptionText = "Up to four per cent faster, on dry roads, with the wind and all friends behind you.";
    for (auto textSize : textSizes) {
        // Set before the traits are made, as these are passed to the measurement of the cell.
        ui::ContentSizePreference::shared().setCategory(textSize);
        auto cell = shown<InAppPurchaseTiledLockupCollectionViewCell>(*lockup, *pageTraits());
        const OfferButton& price = cell->lockupView().offerButton();
        EXPECT_LE(inCell(price, *cell).maxY(), cell->frame().height) << int(textSize);
        EXPECT_TRUE(answersTap(price, {price.frame().width - 1, price.frame().height - 1})) << int(textSize);
    }
}

TEST_F(InAppPurchaseTest, AppNamesHaveTheLinkColor) {
    auto lockup = purchase();
    lockup->parent->title = "on";  // also part of "Add-on", which precedes the name
    auto cell = shown<InAppPurchaseTiledLockupCollectionViewCell>(*lockup, *pageTraits());
    auto text = cell->lockupView().subtitleLabel()->attributedText();
    ASSERT_TRUE(text);
    const auto& last = text->runs().back();
    // In "Add-on for on" the name starts at 11, whereas a plain search would find the "on" at 4.
    EXPECT_EQ(text->text().substr(last.range.start), "on");
    EXPECT_EQ(last.attributes.color, Theme::linkTintColor);
    // One run for the words before the name and one for the name itself.
    EXPECT_EQ(text->runs().size(), 2U);
}

TEST_F(InAppPurchaseTest, BothIconsAreFetchedOnce) {
    auto store = make<ManualStore>();
    auto loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    auto page = pageTraits();
    auto showcase = make<InAppPurchaseShowcase>();
    showcase->lockup = purchase();
    // The first model is not a showcase; prefetching has to pass over it.
    InAppPurchaseShowcaseCollectionViewCell::cellClass.prefetchArtwork(
        {make<ModelProtocol>(), showcase}, ModelViewLayoutAxis::vertical, {}, *page, *loader);
    auto shownAsShowcase = shown<InAppPurchaseShowcaseCollectionViewCell>(*showcase, *page);
    fetchArtwork(showcase, shownAsShowcase, *loader);
    auto tiled = shown<InAppPurchaseTiledLockupCollectionViewCell>(*showcase->lockup, *page);
    fetchArtwork(showcase->lockup, tiled, *loader);
    auto plain = shown<InAppPurchaseNonTiledLockupCollectionViewCell>(*showcase->lockup, *page);
    fetchArtwork(showcase->lockup, plain, *loader);
    settle();
    // One prefetch and three cells with two icons each could make eight requests. Four arrive, one
    // for each icon and size, since equal ones are shared.
    EXPECT_EQ(store->asked, (std::vector<std::string>{"image purchase 88x88", "image app 29x29",
                                                      "image purchase 113x113", "image app 37x37"}));
}

}  // namespace
}  // namespace quellan
