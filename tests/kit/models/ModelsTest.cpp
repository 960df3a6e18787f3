/*
 * Checks the rules that models share: equality of ids and artwork, which models a shelf accepts,
 * how actions and artwork are found, how images are sized, how articles are copied and how
 * platforms are named. These are plain functions and value comparisons, so no clock, queue or
 * store is needed. Null and empty input is part of many cases, as the helpers are expected to
 * answer it without failing.
 */
#include <gtest/gtest.h>

#include "kit/actions/Action.h"
#include "kit/models/AppPlatform.h"
#include "kit/models/Artwork.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/models/ShelfContentType.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TolmId.h"

namespace velmora {
namespace {

TEST(ModelsTest, StoreIdsFromTheSameNumberOrTextAreEqual) {
    EXPECT_EQ(TolmId("7"), TolmId(7));
    // Ids are compared by their text, not by numeric value, so a leading zero makes a different
    // id.
    EXPECT_NE(TolmId("07"), TolmId(7));
    EXPECT_EQ(TolmId(), TolmId::missingTolmId);
    // Equal ids need equal hashes, or a hashed container could miss an entry stored under the
    // other form.
    EXPECT_EQ(std::hash<LibraryItemId>()(TolmId("7")), std::hash<LibraryItemId>()(TolmId(7)));
    EXPECT_NE(LibraryItemId(TolmId("7")), LibraryItemId("7"));  // a store id never equals a library uuid

    struct Case {
        std::string text;
        std::optional<int64_t> number;
    };
    // The whole text has to be a number that fits 64 signed bits. "12a" isn't cut to 12, and the
    // twenty digits overflow and give no number instead of a clamped one.
    for (const Case& each : {Case{"1234567890123", 1234567890123}, {"", {}}, {"12a", {}}, {"99999999999999999999", {}}})
        EXPECT_EQ(TolmId(each.text).numberValue(), each.number) << each.text;
}

TEST(ModelsTest, ShelvesAcceptTheirModelsAndSubclasses) {
    using Type = ShelfContentType;
    auto lockup = make<Lockup>();
    auto episode = make<EpisodeLockup>();
    auto purchase = make<InAppPurchaseLockup>();
    struct Case {
        Type type;
        Ref<ModelProtocol> model;
        bool isAccepted;
    };
    // A shelf takes its model class and subclasses, but not the reverse: an episode fits a small
    // lockup shelf, while a plain lockup doesn't fit an episode shelf. Null is rejected.
    for (const Case& each : {Case{Type::smallLockup, lockup, true},
                             {Type::smallLockup, episode, true},
                             {Type::smallLockup, make<Action>(), false},
                             {Type::smallLockup, nullptr, false},
                             {Type::episode, episode, true},
                             {Type::episode, lockup, false},
                             {Type::swipeableEpisode, lockup, false},
                             {Type::inAppPurchaseTiledLockup, purchase, true},
                             {Type::inAppPurchaseTiledLockup, lockup, false},
                             {Type::screenshotsLockup, lockup, false},
                             {Type::todayCard, make<TodayCard>(), true}})
        EXPECT_EQ(accepts(each.type, each.model), each.isAccepted) << name(each.type);
    // Pins the numeric value, so a change to the enumerators that shifts it fails here.
    EXPECT_EQ(int(Type::todayCard), 25);
    EXPECT_EQ(name(Type::roundedButton), "roundedButton");
}

TEST(ModelsTest, ActionsAndArtworkAreTheirOwnActionAndArtwork) {
    auto action = make<Action>();
    auto artwork = make<Artwork>();
    auto lockup = make<Lockup>();
    lockup->clickAction = action;
    lockup->artwork = artwork;
    EXPECT_EQ(actionOf(lockup), action);
    EXPECT_EQ(actionOf(action), action);
    // An object that neither is an action nor has one gives null, and so does a null object.
    EXPECT_FALSE(actionOf(artwork));
    EXPECT_FALSE(actionOf(nullptr));
    EXPECT_EQ(artworkOf(lockup), artwork);
    EXPECT_EQ(artworkOf(artwork), artwork);
    EXPECT_FALSE(artworkOf(make<Paragraph>()));
    EXPECT_FALSE(artworkOf(nullptr));
}

TEST(ModelsTest, ArtworkIsComparedByItsContent) {
    // Builds a temporary artwork and returns its key, so the comparisons below depend on content
    // and not on object identity.
    auto artwork = [](const char* name, double width, std::optional<ui::ContentMode> crop = {}) {
        auto made = make<Artwork>();
        made->urlTemplate = name;
        made->width = width;
        made->crop = crop;
        return made->key();
    };
    EXPECT_EQ(artwork("a", 1), artwork("a", 1));
    EXPECT_NE(artwork("a", 1), artwork("b", 1));
    EXPECT_NE(artwork("a", 1), artwork("a", 2));
    EXPECT_NE(artwork("a", 1), artwork("a", 1, ui::ContentMode::top));

    auto asked = make<Artwork>()->config({10, 20}, ui::ContentMode::top), other = asked;
    // The provider is left out of the comparison: configurations that ask for the same image are
    // equal whoever supplies it. The scale does count, as the next change shows.
    other.imageProvider = [](ui::Size, auto) {};
    EXPECT_EQ(asked, other);
    other.scale += 1;
    EXPECT_NE(asked, other);
}

TEST(ModelsTest, IconsAndImagesFitTheAvailableSpace) {
    EXPECT_EQ(iconWidth({}, 140), 140);
    // A pill is four units wide for three units of height, so 30 high gives 40 wide and the
    // reverse. Its corner radius is half the height, 15 of 30. The default style above keeps width
    // and height equal.
    EXPECT_EQ(iconWidth(ArtworkStyle::pill, 30), 40);
    EXPECT_EQ(iconHeight(ArtworkStyle::pill, 40), 30);
    EXPECT_EQ(iconCornerRadius(ArtworkStyle::pill, {40, 30}), 15);

    using enum ui::ContentMode;
    struct Case {
        ui::ContentMode mode;
        ui::Size image, fitted;
    };
    // In a space of 100 by 100, an image of 10 by 20 could grow 10 times in width or 5 times in
    // height. Fitting takes the smaller factor and gives 50 by 100, filling takes the larger and
    // gives 100 by 200. A position such as top keeps the image's size. An image without height
    // gives an empty size even when stretched.
    for (const Case& each : {Case{scaleToFill, {10, 20}, {100, 100}},
                             {redraw, {10, 20}, {100, 100}},
                             {aspectFit, {10, 20}, {50, 100}},
                             {aspectFill, {10, 20}, {100, 200}},
                             {top, {10, 20}, {10, 20}},
                             {scaleToFill, {10, 0}, {0, 0}}})
        EXPECT_EQ(fittedSize(each.image, {100, 100}, each.mode), each.fitted) << int(each.mode);
    // Without available space the result is empty, even for a mode that otherwise ignores the
    // space.
    EXPECT_EQ(fittedSize({10, 20}, {100, 0}, top), ui::Size());
}

TEST(ModelsTest, AnArticleIsCopiedWithAnotherCard) {
    auto page = make<ArticlePage>();
    page->title = "Title";
    page->card = make<TodayCard>();
    auto card = make<TodayCard>();

    auto copy = ArticlePage::copy(page, card);
    EXPECT_EQ(copy->title, "Title");
    EXPECT_EQ(copy->card, card);
    // The original page must keep its own card, as the copy is a separate object.
    EXPECT_NE(page->card, card);
    // A null card means that the page's card is kept. A null page gives a new article holding just
    // the card, and null is returned when both are missing.
    EXPECT_EQ(ArticlePage::copy(page, nullptr)->card, page->card);
    EXPECT_EQ(ArticlePage::copy(nullptr, card)->card, card);
    EXPECT_FALSE(ArticlePage::copy(nullptr, nullptr));
}

TEST(AppPlatformTest, ABadgeNamesThePlatformsOfAnApp) {
    using enum AppPlatform;
    // Names come in a fixed order, whatever the order of the input, and "other" adds none. If
    // nothing remains to be named, there is no badge at all.
    EXPECT_EQ(badgeText({tv, pad, other, watch}), "Tablet, Watch, TV");
    EXPECT_EQ(badgeText({other}), std::nullopt);
    EXPECT_EQ(badgeTextOnly(watch), "Only for Watch");
}

}  // namespace
}  // namespace velmora
