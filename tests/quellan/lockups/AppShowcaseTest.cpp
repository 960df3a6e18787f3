/*
 * Tests the cell that shows an app with its video beside or below it. The fixture keeps one
 * showcase with a complete lockup, which the tests alter before they show it. The first test lays
 * out the cell for many combinations of text size, type, video shape, description and width, and
 * checks the frames. The second one puts showcases into a page, whose content comes from a store
 * that is answered by hand, and follows playback while the list scrolls.
 */
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "kit/models/Lockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/Page.h"
#include "kit/models/Video.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/lockups/AppShowcaseCollectionViewCell.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/video/VideoView.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"
#include "tests/support/ManualStore.h"
#include "tests/support/Pictures.h"

namespace quellan {
namespace {

using enum AppShowcaseType;
using Cell = AppShowcaseCollectionViewCell;

struct AppShowcaseTest : CellTest {
    AppShowcaseTest() {
        auto lockup = make<Lockup>();
        lockup->title = "Snail Regatta";
        lockup->artwork = artwork({600, 600});
        lockup->buttonAction = make<Action>();
        lockup->offerDisplayProperties = make<OfferDisplayProperties>();
        lockup->offerDisplayProperties->title = "Get";
        showcase->lockup = lockup;
    }

    // The counter gives each picture a name of its own, so that no two of them are taken for the
    // same image.
    static Ref<Artwork> artwork(ui::Size size) {
        static int count = 0;
        return picture(size, std::to_string(++count));
    }
    static Ref<Video> video(ui::Size size) {
        auto video = make<Video>();
        video->preview = artwork(size);
        return video;
    }
    // Translates a nested view's bounds into the cell's coordinates, in which the test compares
    // them.
    static ui::Rect place(const ui::View& view, const Cell& cell) {
        return ui::convertRect(view.bounds(), &view, &cell);
    }

    const Ref<AppShowcase> showcase = make<AppShowcase>();
    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
};

TEST_F(AppShowcaseTest, ContentFitsIntoTheMeasuredCell) {
    struct Case {
        std::optional<std::string> description;
        bool hasPurchases;
    };
    const Case cases[] = {{{}, false},
                          {"Cheer.", true},
                          {"Choose your snail, polish its shell and cheer until the last one has come home.", true}};
    // From no video over wide, square and upright shapes down to a video without a size. The
    // narrowest is 900 by 2000, a ratio of 0.45.
    const std::optional<ui::Size> videos[] = {std::nullopt,  {{1600, 900}}, {{1024, 768}}, {{500, 500}},
                                              {{768, 1024}}, {{900, 1600}}, {{900, 2000}}, {{0, 0}}};
    for (auto textSize : textSizes) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        // Made anew after the text size was set, in place of the fixture's page, since that one
        // was created under the earlier setting.
        auto page = pageTraits();
        for (auto type : {large, compact, compactLeading}) {
            for (const auto& shape : videos) {
                for (const auto& [description, hasPurchases] : cases) {
                    for (double width : {280, 335, 728}) {
                        SCOPED_TRACE(testing::Message() << "text " << int(textSize) << ", type " << int(type)
                                                        << ", video " << (shape ? shape->width / shape->height : 0)
                                                        << ", " << description.value_or("-") << ", width " << width);
                        showcase->type = type;
                        showcase->video = shape ? video(*shape) : nullptr;
                        showcase->descriptionText = description;
                        showcase->lockup->offerDisplayProperties->hasInAppPurchases = hasPurchases;
                        auto cell = shown<Cell>(*showcase, *page, false, width);
                        ui::Rect whole = cell->bounds(), lockup = cell->lockupView().frame();

                        ui::Rect button = place(cell->lockupView().offerButton(), *cell);
                        // Hitting the button at its centre shows that it lies within reach and is
                        // not covered by another view.
                        EXPECT_EQ(cell->hitTest(button.center()), &cell->lockupView().offerButton());
                        // The lockup starts at least 20 points below the top; the small
                        // differences here and below allow for rounding.
                        EXPECT_GE(lockup.y, 19.999);
                        EXPECT_LE(place(cell->lockupView().offerBadgeLabel(), *cell).maxY(), whole.height);
                        EXPECT_LE(lockup.maxX(), width + 0.001);

                        ui::Rect film = place(*cell->videoView(), *cell);
                        // Without a usable shape the film has no area, and the ratio below would
                        // divide by zero.
                        if (!shape || shape->width == 0) {
                            EXPECT_TRUE(film.isEmpty());
                            continue;
                        }
                        EXPECT_LE(film.maxX(), width + 0.001);
                        EXPECT_LE(film.maxY(), whole.height + 0.001);
                        EXPECT_GE(film.y, -0.001);
                        // The view has the shape of the video: 1600 by 900 has to give about
                        // 1.778.
                        EXPECT_NEAR(film.width / film.height, shape->width / shape->height, 0.001);
                        EXPECT_TRUE(film.x >= lockup.maxX() || film.y >= lockup.maxY());
                    }
                }
            }
        }
    }
}

TEST_F(AppShowcaseTest, VideoPlaysWhileVisible) {
    showcase->video = video({1600, 900});
    showcase->video->videoUrl = ui::Url::parse("https://videos.example/snails");
    showcase->allowsAutoPlay = true;
    // Registers the clip in a catalogue that is shared beyond this test; hence the clear() at the
    // end.
    ui::MediaCatalogue::shared().set(*showcase->video->videoUrl, {.duration = 60, .size = {16, 9}});
    auto silent = make<AppShowcase>();
    silent->lockup = showcase->lockup;
    auto shelf = make<Shelf>(ShelfContentType::appShowcase);
    // Ten items, of which only the first has a video, make the list long enough to scroll that one
    // out of view.
    shelf->items.assign(10, silent);
    shelf->items.front() = showcase;
    auto content = make<Page>();
    content->shelves = {shelf};
    auto store = make<ManualStore>();
    auto page = make<PageViewController>(make<PagePresenter>(store, nullptr, ui::Url::parse("store:/showcases")),
                                         make<ArtworkLoader>(ClientConfiguration{.store = store}));
    window->setRootViewController(page);
    settle();
    // The answer comes after settle(), once the page is in the window and has had the chance to
    // ask for its content.
    store->answer<Ref<Page>>(content);
    ui::MainQueue::runFor(1);

    ui::CollectionView& list = page->collectionView();
    auto film = ui::as<Cell>(list.cellForItem({0, 0}))->videoView();
    EXPECT_TRUE(film->isPlaying());
    list.setContentOffset({0, list.offsetRange().maxY()});
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(film->isPlaying());
    ui::MediaCatalogue::shared().clear();
}

}  // namespace
}  // namespace quellan
