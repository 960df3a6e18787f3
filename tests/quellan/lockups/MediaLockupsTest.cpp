/*
 * Tests the cells that present apps with screenshots or a video, and the LockupScreenshots strip
 * within them. The fixture supplies artwork whose image is handed over by an imageProvider instead
 * of the store, so a test can fetch pictures without answering requests. Its item() shows a cell
 * as a horizontal shelf would, and fetch() loads the pictures of the model that was applied
 * before. The tests cover layout, the choice between video and first screenshot, playback across a
 * reload, and what a cell keeps or drops when it gets another model.
 */
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "kit/models/Screenshots.h"
#include "kit/models/Video.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/media/MediaCatalogue.h"
#include "quellan/lockups/AppShowcaseCollectionViewCell.h"
#include "quellan/lockups/AppTrailerLockupCollectionViewCell.h"
#include "quellan/lockups/ContentResultScreenshots.h"
#include "quellan/lockups/ScreenshotsLockupCollecionViewCell.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/video/VideoContent.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"
#include "tests/support/ManualStore.h"
#include "tests/support/Pictures.h"

namespace quellan {
namespace {

// Apps with screenshots or a trailer, as items of horizontal shelves.
struct MediaLockupsTest : CellTest {
    // Whatever size is asked for, the provider completes at once with an upright bitmap of 100 by
    // 200. The counter gives each artwork a name of its own.
    static Ref<Artwork> artwork(ui::Size size) {
        static int count = 0;
        auto artwork = picture(size, std::to_string(++count));
        artwork->imageProvider = [](ui::Size, const auto& completion) {
            completion(make<ui::Image>(make<ui::Bitmap>(100, 200)));
        };
        return artwork;
    }
    static Ref<Screenshots> screenshots(const std::vector<ui::Size>& sizes) {
        auto screenshots = make<Screenshots>();
        for (ui::Size size : sizes) screenshots->artwork.push_back(artwork(size));
        return screenshots;
    }
    // The second screenshot is wide between two upright ones, which matters for the orientations
    // checked later; the video has a preview but no address.
    static void fill(Lockup& lockup) {
        lockup.title = "Snail Regatta";
        lockup.tagline = "The slowest race on earth, and the only one in which the last to arrive is asked to stay";
        lockup.artwork = artwork({600, 600});
        lockup.video = make<Video>();
        lockup.video->preview = artwork({1600, 900});
        lockup.screenshots = {screenshots({{750, 1334}, {1334, 750}, {750, 1334}})};
    }

    // Displays a cell in the size of a horizontal shelf's item.
    template <class Cell>
    Ref<Cell> item(ModelProtocol& model, const PageTraitEnvironment& page) {
        // The size comes from the shelf layout, not from the model, and nothing settles here, so
        // callers that compare frames call settle() first.
        auto cell = make<Cell>();
        cell->setFrame({{}, Cell::horizontalShelfLayout(1, {}, page, {}).itemSize});
        window->addSubview(cell);
        cell->applyModel(model, ModelViewLayoutAxis::horizontal, true, {}, page);
        return cell;
    }
    template <class Cell>
    void fetch(Cell& cell, const Ref<ModelProtocol>& model) {
        cell.fetchManagedArtwork(model, *loader);
        ui::MainQueue::runFor(1);
    }

    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = make<ManualStore>()});
    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
};

TEST_F(MediaLockupsTest, ContentFitsIntoTheItem) {
    auto screens = make<ScreenshotsLockup>();
    auto trailer = make<AppTrailersLockup>();
    fill(*screens);
    fill(*trailer);
    for (auto [idiom, size] : {std::pair{ui::InterfaceIdiom::phone, ui::Size(375, 667)},
                               {ui::InterfaceIdiom::tablet, ui::Size(1024, 768)}}) {
        // Device and text size are shared settings and have to be in place before the traits are
        // made and the cells laid out.
        ui::Device::current().setIdiom(idiom);
        for (auto textSize : textSizes) {
            SCOPED_TRACE(testing::Message() << "device " << int(idiom) << ", text " << int(textSize));
            ui::ContentSizePreference::shared().setCategory(textSize);
            auto page = pageTraits(size);
            bool isPhone = idiom == ui::InterfaceIdiom::phone;

            auto below = item<ScreenshotsLockupCollecionViewCell>(*screens, *page);
            settle();
            ScreenshotsLockupView& shown = below->screenshotsLockupView();
            double width = below->bounds().width;
            // A width of 320 would give a height of 180 on the phone (9:16) and about 205.7 on the
            // tablet (9:14).
            EXPECT_NEAR(shown.screenshots().frame().height, width * 9 / (isPhone ? 16 : 14), 0.001);
            EXPECT_GE(shown.screenshots().frame().y, shown.lockupView().frame().maxY());
            EXPECT_GE(shown.taglineLabel().frame().y, shown.screenshots().frame().maxY());
            EXPECT_LE(shown.taglineLabel().frame().maxY(), below->bounds().height);
            EXPECT_EQ(shown.taglineLabel().frame().height, 2 * shown.taglineLabel().font().lineHeight());

            auto above = item<AppTrailerLockupCollectionViewCell>(*trailer, *page);
            settle();
            AppTrailerLockupView& film = above->appTrailerLockup();
            ui::Rect video = ui::convertRect(film.videoView().bounds(), &film.videoView(), above.get());
            // Reuses the width of the screenshots cell, so both kinds of items have to be equally
            // wide. A width of 320 would give 180 on the phone and 240 on the tablet.
            EXPECT_NEAR(video.height, width * (isPhone ? 9.0 / 16 : 3.0 / 4), 0.001);
            // The order is the reverse of the screenshots cell: tagline, video, lockup from top to
            // bottom.
            EXPECT_GE(video.y, film.taglineLabel().frame().maxY());
            EXPECT_GE(film.lockupView().frame().y, video.maxY());
            EXPECT_LE(film.lockupView().frame().maxY(), above->bounds().height);
        }
    }
}

TEST_F(MediaLockupsTest, VideoOfTheSameOrientationReplacesTheFirstScreenshot) {
    constexpr ui::Size upright{750, 1334}, wide{1334, 750};
    struct Case {
        std::vector<ui::Size> screenshots;
        ui::Size video;
        bool isIncluded;
    };
    // The first screenshot alone decides: a wide video is included with {wide, upright}, but not
    // with two upright ones. Without screenshots there is nothing to replace, so the video is left
    // out.
    const Case cases[] = {{{upright, upright}, {900, 1600}, true},
                          {{upright, upright}, {1600, 900}, false},
                          {{wide, upright}, {1600, 900}, true},
                          {{wide}, {900, 1600}, false},
                          {{}, {900, 1600}, false}};
    // One strip serves all cases, so each configuration also has to undo the one before.
    auto strip = make<LockupScreenshots>(ui::Rect(0, 0, 335, 188));
    window->addSubview(strip);
    for (const auto& [sizes, shape, isIncluded] : cases) {
        SCOPED_TRACE(testing::Message() << sizes.size() << " screenshots, video " << shape.width);
        auto video = make<Video>();
        video->preview = artwork(shape);
        strip->configureLockupScreenshots(screenshots(sizes)->artwork, video, page->traitCollection());
        strip->fetchScreenshots(*loader);
        ui::MainQueue::runFor(1);
        const auto& images = strip->imageViews();
        ASSERT_EQ(bool(strip->videoView()), isIncluded);
        EXPECT_EQ(images[0]->isHidden(), isIncluded || sizes.empty());
        if (!isIncluded) continue;
        ui::Rect film = strip->videoView()->frame();
        EXPECT_EQ(strip->videoView()->superview(), strip.get());
        EXPECT_TRUE(strip->videoView()->image());
        EXPECT_NEAR(film.width / film.height, sizes[0].width / sizes[0].height, 0.001);
        // The gap matters only if a second screenshot is visible; it then starts 8.5 points to the
        // right of the video.
        if (!images[1]->isHidden()) {
            EXPECT_NEAR(images[1]->frame().x - film.maxX(), 8.5, 0.001);
        }
    }
}

TEST_F(MediaLockupsTest, VideoContinuesWhenTheListIsReloaded) {
    auto video = make<Video>();
    video->preview = artwork({1600, 900});
    video->videoUrl = ui::Url::parse("https://videos.example/snails");
    ui::MediaCatalogue::shared().set(*video->videoUrl, {.duration = 60, .size = {16, 9}});
    // Has the orientation of the video, without which the strip would not include it.
    auto wide = screenshots({{1334, 750}})->artwork;
    auto strip = make<LockupScreenshots>(ui::Rect(0, 0, 335, 188));
    window->addSubview(strip);
    auto show = [&] { strip->configureLockupScreenshots(wide, video, page->traitCollection()); };
    show();
    // This reference keeps the view alive while the strip has let go of it.
    Ref<VideoView> film = strip->videoView();
    film->videoPlayerView().play();
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(film->isPlaying());

    // The strip gives up its view at once, but the main queue does not run before show()
    // configures the same video again. The strip then takes back the same view, still playing,
    // instead of starting with a new one.
    strip->prepareForReuse();
    EXPECT_FALSE(strip->videoView());
    show();
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(film->isPlaying());
    EXPECT_EQ(film->superview(), strip.get());

    // This time nothing claims the video while the queue runs, so it stops and leaves the strip.
    strip->prepareForReuse();
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(film->isPlaying() || film->superview());
    ui::MediaCatalogue::shared().clear();
}

TEST_F(MediaLockupsTest, VideosCanBeFilesOnlyIfTheHostAllowsIt) {
    auto view = make<VideoView>(VideoConfiguration());
    auto video = make<Video>();
    auto shown = [&](const char* address) {
        video->videoUrl = ui::Url::parse(address);
        showVideo(*view, video, {});
        return view->videoPlayerView().videoUrl()->text();
    };
    EXPECT_EQ(shown("https://videos.example/snails"), "https://videos.example/snails");
    // The capital F makes no difference: the scheme is recognised as that of a file, and the
    // address does not reach the player.
    EXPECT_EQ(shown("File:///etc/passwd"), "");
    setVideoFilesAllowed(true);
    EXPECT_EQ(shown("file:///clips/snails.webm"), "file:///clips/snails.webm");
    // The permission is not tied to this view or test, so it is withdrawn again for the tests that
    // follow.
    setVideoFilesAllowed(false);
}

TEST_F(MediaLockupsTest, MissingScreenshotsAreSkipped) {
    Lockup lockup;
    EXPECT_TRUE(screenshotsOf(lockup).empty());
    auto some = screenshots({{750, 1334}, {750, 1334}});
    auto last = some->artwork.back();
    // Gaps occur at both levels, a missing group and a missing picture in a group; the one picture
    // that remains is returned.
    some->artwork.front() = nullptr;
    lockup.screenshots = {nullptr, some};
    EXPECT_EQ(screenshotsOf(lockup), std::vector{last});
}

TEST_F(MediaLockupsTest, CachedImagesAreDisplayedAtOnce) {
    auto lockup = make<ScreenshotsLockup>();
    fill(*lockup);
    auto cell = item<ScreenshotsLockupCollecionViewCell>(*lockup, *page);
    fetch(*cell, lockup);
    auto& views = cell->screenshotsLockupView().screenshots().imageViews();
    for (const auto& view : views) ASSERT_TRUE(view->image());
    EXPECT_EQ(views[0]->image()->orientation(), ui::Image::Orientation::up);
    // The wide screenshot is turned on its side to match the upright first one.
    EXPECT_EQ(views[1]->image()->orientation(), ui::Image::Orientation::left);

    // Does what a list does during a reload.
    cell->prepareForReuse();
    cell->forgetManagedArtworkFetch(*loader);
    for (const auto& view : views) EXPECT_FALSE(view->image());
    cell->applyModel(*lockup, ModelViewLayoutAxis::horizontal, true, {}, *page);
    // Called directly instead of through fetch(): the main queue does not run, so the images must
    // be there when this returns.
    cell->fetchManagedArtwork(lockup, *loader);
    for (const auto& view : views) {
        EXPECT_TRUE(view->image());
        // Full opacity means that no fade is under way.
        EXPECT_EQ(view->imageView().alpha(), 1);
    }
    EXPECT_EQ(views[1]->image()->orientation(), ui::Image::Orientation::left);
}

TEST_F(MediaLockupsTest, ReusedCellsShowNothingOfThePreviousApp) {
    auto screens = make<ScreenshotsLockup>();
    fill(*screens);
    auto below = item<ScreenshotsLockupCollecionViewCell>(*screens, *page);
    fetch(*below, screens);
    auto icon = below->screenshotsLockupView().lockupView().artworkView();
    ASSERT_TRUE(icon->image());
    auto plain = make<ScreenshotsLockup>();
    // Applied without prepareForReuse(), so applyModel() and the fetch have to clear the old
    // content themselves.
    below->applyModel(*plain, ModelViewLayoutAxis::horizontal, true, {}, *page);
    fetch(*below, plain);
    EXPECT_FALSE(icon->image());
    EXPECT_FALSE(below->screenshotsLockupView().taglineLabel().text());
    for (const auto& view : below->screenshotsLockupView().screenshots().imageViews())
        EXPECT_TRUE(view->isHidden() && !view->image());

    auto trailer = make<AppTrailersLockup>();
    fill(*trailer);
    auto film = item<AppTrailerLockupCollectionViewCell>(*trailer, *page);
    fetch(*film, trailer);
    icon = film->appTrailerLockup().lockupView().artworkView();
    ASSERT_TRUE(icon->image() && film->videoView()->image());
    auto silent = make<AppTrailersLockup>();
    film->applyModel(*silent, ModelViewLayoutAxis::horizontal, true, {}, *page);
    fetch(*film, silent);
    EXPECT_FALSE(icon->image() || film->videoView()->image());
    EXPECT_TRUE(film->videoView()->superview()->isHidden());
    EXPECT_FALSE(film->videoView()->videoPlayerView().videoUrl());

    auto showcase = make<AppShowcase>();
    // The trailer from above serves as an ordinary lockup here, with its icon and its video.
    showcase->lockup = trailer;
    showcase->video = trailer->video;
    auto beside = shown<AppShowcaseCollectionViewCell>(*showcase, *page);
    fetch(*beside, showcase);
    icon = beside->lockupView().iconView();
    ASSERT_TRUE(icon->image() && beside->videoView()->image());
    auto bare = make<AppShowcase>();
    bare->lockup = silent;
    show(*beside, *bare, *page);
    fetch(*beside, bare);
    EXPECT_FALSE(icon->image() || beside->videoView()->image());
    EXPECT_TRUE(beside->videoView()->superview()->isHidden());
}

}  // namespace
}  // namespace quellan
