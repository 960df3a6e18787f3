/*
 * Checks cells that show a picture or a video in a frame, with an optional caption below. The
 * cases give a model and the geometry expected at a page width of 375, and several tests reuse one
 * cell to find values left over from the model before. Prefetching and the later fetch for the
 * cell go through an ArtworkLoader with a ManualStore, whose list of requests shows whether both
 * ask for the same sizes.
 */
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Video.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/product/FramedArtworkCollectionViewCell.h"
#include "quellan/product/FramedVideoCollectionViewCell.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"
#include "tests/support/ManualStore.h"
#include "tests/support/Pictures.h"

namespace quellan {
namespace {

using ui::Rect;

class FramedMediaTest : public CellTest {
protected:
    // The defaults describe an inset picture without a caption. An ordinal that is absent differs
    // from an empty string.
    static Ref<FramedArtwork> framed(const Ref<Artwork>& artwork, bool isFullWidth = false, std::string caption = {},
                                     std::optional<std::string> ordinal = {}) {
        auto framed = make<FramedArtwork>();
        framed->artwork = artwork;
        framed->isFullWidth = isFullWidth;
        framed->caption = {std::move(caption)};
        framed->ordinal = std::move(ordinal);
        return framed;
    }

    // The expected measures: the page width, the space at the sides of an inset picture and the
    // space above a picture.
    static constexpr double width = 375, margin = 20, top = 24;
};

TEST_F(FramedMediaTest, PictureAndCaptionFillTheCell) {
    struct Case {
        Ref<FramedArtwork> model;
        Rect picture;
        double captionHeight, border;
    };
    const std::string caption = "Star trails.";
    // Pictures are twice as wide as high. Inset, the width is 375 - 2 * 20 = 335 and the height
    // 167.5; at full width they are 375 and 187.5.
    const Rect inset{margin, top, 335, 167.5}, full{0, top, 375, 187.5};
    auto page = pageTraits();
    auto cell = make<FramedArtworkCollectionViewCell>();  // reused for all cases
    // A border appears just on inset pictures without a caption. An ordinal does not count as a
    // caption, so the "1" with an empty text adds no height. Missing artwork or a picture of width
    // 0 gets height 0, but keeps its width. In the list, picture() is still the helper; inside the
    // loop the name means the expected frame.
    for (const auto& [model, picture, captionHeight, border] :
         std::initializer_list<Case>{{framed(picture({1000, 500})), inset, 0, 0.5},
                                     {framed(picture({1000, 500}), false, caption), inset, 50, 0},
                                     {framed(picture({1000, 500}), true, caption, "1"), full, 59, 0},
                                     {framed(picture({1000, 500}), true), full, 0, 0},
                                     {framed(picture({1000, 500}), false, "", "1"), inset, 0, 0.5},
                                     {framed(picture({0, 500}), false, caption), {margin, top, 335, 0}, 50, 0},
                                     {framed(nullptr), {margin, top, 335, 0}, 0, 0.5}}) {
        show(*cell, *model, *page, false, width);
        SCOPED_TRACE(testing::Message() << model->isFullWidth << captionHeight);
        EXPECT_EQ(cell->frame().height, picture.maxY() + captionHeight);
        EXPECT_EQ(cell->artworkView()->frame(), picture);
        EXPECT_EQ(cell->artworkView()->borderWidth(), border);
        EXPECT_EQ(cell->hasRoundedCorners(), !model->isFullWidth);
        EXPECT_EQ(cell->hasCaption(), captionHeight > 0);
        // The caption view is looked at just when the cell has a caption.
        if (!cell->hasCaption()) continue;
        // The caption starts where the picture ends and is as wide as the picture, so it follows
        // both the inset and the full width.
        EXPECT_EQ(cell->captionContentView().frame(), Rect(picture.x, picture.maxY(), picture.width, captionHeight));
    }
}

TEST_F(FramedMediaTest, CaptionsAreBesideTheirOrdinalAtEveryTextSize) {
    const std::string caption =
        "The harbour is never quite asleep. Somebody always has a rope to mend or a boat to count.";
    for (std::optional<std::string> ordinal : {std::optional<std::string>(), {"2"}, {"A rather long ordinal"}}) {
        for (auto textSize : textSizes) {
            SCOPED_TRACE(testing::Message() << ordinal.value_or("none") << ' ' << int(textSize));
            ui::ContentSizePreference::shared().setCategory(textSize);
            auto model = framed(picture({1000, 500}), false, caption, ordinal);
            // Makes a new cell for each size, so the text size is set before the cell exists.
            auto cell = shown<FramedArtworkCollectionViewCell>(*model, *pageTraits(), false, width);
            // The picture must keep its height of 335 / 2, however much room the caption needs.
            EXPECT_EQ(cell->artworkView()->frame().height, 167.5);
            Rect text = cell->captionLabel().frame(), number = cell->ordinalLabel().frame();
            // The text starts 30 points after the ordinal, or at the margin if there is none.
            EXPECT_EQ(text.x, ordinal ? number.maxX() + 30 : margin);
            EXPECT_LE(text.maxY(), cell->captionContentView().bounds().height);
            if (text.width == 0) continue;  // no space is left beside the ordinal
            // The caption view is 335 wide, so the text ends at 315.
            EXPECT_EQ(text.maxX(), 335 - margin);

            // A caption with its own larger font changes the height of the caption, and the cell
            // has to grow with it. Otherwise the picture would lose height.
            ui::Font larger = ui::Font::preferred(ui::TextStyle::title2, {});
            model->caption = {ui::AttributedString(caption, {.font = larger})};
            show(*cell, *model, *pageTraits(), false, width);
            EXPECT_NEAR(cell->artworkView()->frame().height, 167.5, 1e-9);
        }
    }
}

TEST_F(FramedMediaTest, ImagesArePrefetchedInTheSizeOfTheCell) {
    auto store = make<ManualStore>();
    auto loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    auto page = pageTraits();
    auto styled = picture({400, 400}), plain = picture({1000, 500});
    styled->style = ArtworkStyle::round;
    // The first two items must not cause requests: one has no artwork and the other is not a
    // framed artwork.
    const std::vector<Ref<ModelProtocol>> items{framed(nullptr), make<ModelProtocol>(), framed(styled, true),
                                                framed(plain)};
    FramedArtworkCollectionViewCell::cellClass.prefetchArtwork(items, ModelViewLayoutAxis::vertical, {width, 0}, *page,
                                                               *loader);
    // The round picture is square and fills the width of 375. The plain one is inset to 335, and
    // its height of 167.5 is rounded to 168.
    const std::vector<std::string> asked{"image picture 375x375", "image picture 335x168"};
    EXPECT_EQ(store->asked, asked);

    auto cell = make<FramedArtworkCollectionViewCell>();
    // Shows the round picture first and then the plain one in the same cell.
    for (size_t item : {2, 3}) {
        show(*cell, *items[item], *page, false, width);
        fetchArtwork(items[item], cell, *loader);
        settle();
    }
    // The store has given no answer, so the loader must recognize its pending requests. A size
    // that differed from the prefetched one would add an entry here.
    EXPECT_EQ(store->asked, asked);
    EXPECT_EQ(cell->artworkView()->corner(), (Corner{8, CornerStyle::continuous}));  // the previous image was round
}

TEST_F(FramedMediaTest, VideosFillTheirFrameInPagesAndInRows) {
    using enum ModelViewLayoutAxis;
    struct Case {
        ModelViewLayoutAxis axis;
        bool isFullWidth, isRound;
        std::string caption;
        ui::Size cell;
        Rect video;
    };
    auto page = pageTraits();
    auto cell = make<FramedVideoCollectionViewCell>();
    window->addSubview(cell);
    // On a page, the height is the top space, the picture and the caption: 24 + 187.5 + 50 =
    // 261.5. In a row, the size is found without a model, so the video gets 16:9 instead of the
    // picture's shape: 335 * 9 / 16 = 188.4375.
    for (const auto& [axis, isFullWidth, isRound, caption, size, video] :
         std::initializer_list<Case>{{vertical, false, true, "", {375, 191.5}, {margin, top, 335, 167.5}},
                                     {vertical, true, false, "One flame.", {375, 261.5}, {0, top, 375, 187.5}},
                                     {horizontal, false, true, "", {335, 188.4375}, {0, 0, 335, 188.4375}}}) {
        SCOPED_TRACE(testing::Message() << int(axis) << isFullWidth);
        // A new store and loader for each case, so the count of requests starts at zero and
        // nothing is cached.
        auto store = make<ManualStore>();
        auto loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
        auto model = make<FramedVideo>();
        model->video = make<Video>();
        // Preview and artwork are the same picture, so they need one request between them.
        model->video->preview = model->artwork = picture({1000, 500});
        model->isFullWidth = isFullWidth;
        model->hasRoundedCorners = isRound;
        model->caption = {caption};
        const ModelViewClass& cells = FramedVideoCollectionViewCell::cellClass;
        EXPECT_EQ(axis == vertical ? cells.size(*model, {width, 600}, false, *page)
                                   : cells.horizontalShelfLayout(1, {}, *page, {width, 600}).itemSize,
                  size);
        cells.prefetchArtwork({model}, axis, {width, 600}, *page, *loader);

        cell->setFrame({{}, size});
        cell->applyModel(*model, axis, false, {}, *page);
        // The cell has its frame but no layout yet; the size to load must still match the
        // prefetched one.
        fetchArtwork(model, cell, *loader);  // before the layout
        settle();
        // Converted to the coordinates of the cell, so the check does not depend on which view
        // contains the video.
        EXPECT_EQ(convertRect(cell->videoView()->bounds(), cell->videoView().get(), cell.get()), video);
        EXPECT_EQ(cell->videoView()->corner().radius, isRound ? 8 : 0);
        // Prefetching and fetching together ask once.
        EXPECT_EQ(store->asked.size(), 1U);
        cell->prepareForReuse();
    }
}

}  // namespace
}  // namespace quellan
