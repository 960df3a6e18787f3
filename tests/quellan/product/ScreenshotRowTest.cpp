/*
 * Checks the rows of screenshots and videos on a product page: the size of their items, where a
 * drag ends, what a reload keeps and how images arrive. The `show` helpers size a row, fill it,
 * ask for its artwork and put it into the window, in that order. Images come from a store that
 * answers on demand, so a test can look at a row before and after each one. Showing an equal model
 * a second time plays the part of a reload.
 */
#include "kit/models/ProductMedia.h"
#include "kit/models/Video.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controls/PageControl.h"
#include "quellan/product/ProductMediaCollectionViewCell.h"
#include "quellan/product/ScreenshotShelfCollectionViewCell.h"
#include "quellan/video/VideoCollectionViewCell.h"
#include "tests/support/ManualStore.h"
#include "tests/support/PageTraits.h"
#include "tests/support/Pictures.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ItemCell = ScreenshotCollectionViewCell;

struct ScreenshotRowTest : ui::WindowTest {
    // Upright unless a test passes other sizes, like the wide pictures of 1334 by 750.
    static Ref<Artwork> screenshot(const std::string& name, double width = 750, double height = 1334) {
        return velmora::picture({width, height}, name);
    }
    static Ref<Screenshots> screenshots(const std::string& names) {
        auto model = make<Screenshots>();
        // Each character becomes the name of one screenshot, so "abc" makes three of them.
        for (char name : names) model->artwork.push_back(screenshot({name}));
        model->platform = AppPlatform::phone;
        model->showsPageControl = true;
        return model;
    }
    // Fills the row again, like a page that is reloaded.
    void show(const Ref<Screenshots>& model) {
        // Runs even before the first use, so a row is filled the same way each time, and whatever
        // has to survive a reload must survive this call.
        row->prepareForReuse();
        row->setFrame({{}, ScreenshotShelfCollectionViewCell::size(*model, {375, 667}, true, *page)});
        row->applyModel(*model, ModelViewLayoutAxis::vertical, true, {}, *page);
        row->fetchManagedArtwork(model, *loader);
        window->addSubview(row);
        settle();
    }
    void show(ProductMediaCollectionViewCell& row, const Ref<ProductMedia>& media) {
        ProductPageItem::Media item{media, {AppPlatform::phone}};
        row.setFrame({{}, ProductMediaCollectionViewCell::size(item, 375, *page)});
        row.apply(item, *page, {});
        row.fetchManagedArtwork(media, *loader);
        window->addSubview(&row);
        settle();
    }
    void answerAll() {
        // Continues after the requests answered by an earlier call, since `answered` is kept
        // between calls.
        for (; answered < store->asked.size(); ++answered)
            store->answer(make<ui::Image>(make<ui::Bitmap>(4, 8)), answered);
        settle();
    }

    double offset() const { return row->collectionView().contentOffset().x; }
    int dot() const { return ui::as<PageControlView>(row->bottomAccessoryView())->pageControl().currentPage(); }
    // Returns null if the item has no screenshot cell at the moment, for example because it is off
    // screen.
    static Ref<ArtworkView> picture(const ScreenshotRow& row, int item) {
        auto cell = ui::as<ItemCell>(row.collectionView().cellForItem({0, item}));
        return cell ? cell->artworkView() : nullptr;
    }

    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ScreenshotShelfCollectionViewCell> row = make<ScreenshotShelfCollectionViewCell>();
    size_t answered = 0;
};

TEST_F(ScreenshotRowTest, TheSizeOfScreenshotsDependsOnThePage) {
    using enum AppPlatform;
    constexpr ui::Size upright{1242, 2208}, wide{2208, 1242}, padUpright{1536, 2048}, padWide{2048, 1536};
    struct Case {
        ui::Size container, picture;
        ItemCell::Row row;
        ui::Size expected;
    };
    // The width is chosen first and the height follows from the picture: 220 * 2208 / 1242 =
    // 391.11. A wide picture in a row with the flag set gets the upright size, as it will be
    // rotated. A picture without a width gets a height of 0 instead of a division by zero.
    const Case cases[] = {
        {{375, 667}, upright, {phone, true}, {220, 391.11}},
        {{375, 667}, wide, {phone, false}, {335, 188.44}},
        {{375, 667}, wide, {phone, true}, {220, 391.11}},
        {{375, 667}, upright, {}, {220, 391.11}},
        {{375, 667}, {312, 390}, {watch}, {190, 237.5}},
        {{375, 667}, {0, 390}, {phone, true}, {220, 0}},
        // On tablets, wider pages have more columns. No screenshot is higher than one of a tablet in landscape.
        {{1366, 1024}, padWide, {pad}, {405.33, 304}},
        {{1024, 768}, padWide, {pad}, {350, 262.5}},
        {{768, 1024}, padWide, {pad}, {340, 255}},
        {{834, 1112}, padWide, {pad}, {274, 205.5}},
        {{1024, 768}, padUpright, {pad}, {196.88, 262.5}},
    };
    for (const auto& [container, picture, row, expected] : cases) {
        SCOPED_TRACE(std::to_string(container.width) + ": " + std::to_string(picture.width));
        // Has to come before the traits are made for this container, and a width above 700 stands
        // for a tablet.
        ui::Device::current().setIdiom(container.width > 700 ? ui::InterfaceIdiom::tablet : ui::InterfaceIdiom::phone);
        auto page = pageTraits(container);
        ui::Size size = ItemCell::screenshotSize(picture, row, container.width, *page);
        EXPECT_NEAR(size.width, expected.width, 0.01);
        EXPECT_NEAR(size.height, expected.height, 0.01);
    }
    // The last case was a tablet, while the traits of the fixture belong to a phone.
    ui::Device::current().setIdiom(ui::InterfaceIdiom::phone);
    EXPECT_NEAR(ItemCell::rowHeight({}, {tv}, 375, *page), 335 * 9 / 16.0, 0.01) << "an empty row has the usual height";
}

TEST_F(ScreenshotRowTest, DragsEndWithAWholeScreenshot) {
    show(screenshots("abcdef"));
    auto layout = ui::as<ScreenshotShelfCollectionViewFlowLayout>(row->collectionView().collectionViewLayout());
    // A screenshot is 220 points wide and followed by a gap of 10.
    constexpr double pitch = 230;
    struct Case {
        double proposed, velocity, expected;
    };
    // Without velocity the nearest screenshot wins, and half of the pitch, 115, already counts for
    // the next one. A velocity decides the direction: 100 goes on to 230, and 200 goes back to 0.
    // An offset that is already a multiple stays, even with a velocity, while 231 moves on to 460.
    // Offsets before the start are left alone.
    const Case cases[] = {{-30, 0, -30},   {100, 0, 0},       {115, 0, pitch},    {100, 1, pitch},
                          {200, -1, 0},    {pitch, 0, pitch}, {pitch, -1, pitch}, {pitch + 1, 1, 2 * pitch},
                          {1100, -1, 1100}};  // unchanged at the end of the row
    for (const auto& [proposed, velocity, expected] : cases) {
        SCOPED_TRACE(std::to_string(proposed) + " at " + std::to_string(velocity));
        EXPECT_NEAR(layout->targetContentOffset({proposed, 0}, {velocity, 0}).x, expected, 0.001);
    }
}

TEST_F(ScreenshotRowTest, TheScrollPositionIsKeptForTheSameScreenshots) {
    show(screenshots("abcdef"));
    drag({300, 200}, {60, 200});
    ui::MainQueue::runFor(2);
    double position = offset();
    EXPECT_GT(position, 0);
    EXPECT_EQ(dot(), int(std::round(position / 230)));

    // This is a new model with new artwork objects, so the row has to recognize the screenshots by
    // their content.
    show(screenshots("abcdef"));
    EXPECT_EQ(offset(), position);
    EXPECT_EQ(dot(), int(std::round(position / 230)));
    row->setFrame({0, 0, 320, 600});
    settle();
    // The narrower row may have smaller screenshots, so the pitch is taken from a real one instead
    // of the usual 230.
    double narrowPitch = picture(*row, dot())->bounds().width + 10;
    EXPECT_NEAR(offset(), dot() * narrowPitch, 0.001) << "a whole screenshot is in front after a rotation, too";
    // Other screenshots start from the beginning, although the same row is used again.
    show(screenshots("ghijkl"));
    EXPECT_EQ(offset(), 0);
    EXPECT_EQ(dot(), 0);
}

TEST_F(ScreenshotRowTest, AReloadDoesNotInterruptADrag) {
    show(screenshots("abcdef"));
    // The finger stays down during the reload. Its moves are sent one by one, because `drag` would
    // also lift it.
    ui::Touch& finger = ui::Window::touchDown({300, 200});
    for (double x : {280, 240, 200}) ui::Window::touchMove(finger, {x, 200});
    double position = offset();
    EXPECT_GT(position, 0);
    show(screenshots("abcdef"));
    EXPECT_EQ(offset(), position);
    // Moves from 200 to 190, so the row has to follow by exactly 10 points. A drag that was
    // cancelled or started anew would not.
    ui::Window::touchMove(finger, {190, 200});
    EXPECT_EQ(offset(), position + 10);
    // Lifts the finger, so that no touch is left over when the test ends.
    ui::Window::touchUp(finger, {190, 200});
}

TEST_F(ScreenshotRowTest, TheDotsScrollToTheirScreenshots) {
    show(screenshots("abcdef"));
    const ui::View& dots = *row->bottomAccessoryView();
    // A tap near the right end moves on by one screenshot and does not jump to the last one.
    tap({dots.bounds().width - 10, middle(dots).y});
    ui::MainQueue::runFor(1);
    EXPECT_NEAR(offset(), 230, 0.001) << "a drag also ends at this offset";

    // Starts 40 points before the end, so that the drag of 100 points is sure to reach it.
    row->collectionView().setContentOffset({row->collectionView().offsetRange().maxX() - 40, 0});
    drag({300, 200}, {200, 200});
    ui::MainQueue::runFor(2);
    EXPECT_EQ(dot(), 5) << "at the end of the row, the last dot is selected";
}

TEST_F(ScreenshotRowTest, CachedImagesAreShownAtOnce) {
    show(screenshots("abc"));
    EXPECT_EQ(store->asked.size(), 3u) << "screenshots off screen are loaded, too";
    EXPECT_FALSE(picture(*row, 0)->image());
    answerAll();
    ASSERT_TRUE(picture(*row, 0)->image());
    EXPECT_TRUE(picture(*row, 0)->imageView().layer().animation("opacity")) << "fades in";
    // Lets the fade end, so an animation found after the reload would have to be a new one.
    ui::MainQueue::runFor(1);

    show(screenshots("abc"));
    // The number of requests is unchanged, so the images came from the cache. They are there
    // without an answer from the store and do not fade in.
    EXPECT_EQ(store->asked.size(), 3u);
    ASSERT_TRUE(picture(*row, 0)->image());
    EXPECT_FALSE(picture(*row, 0)->imageView().layer().animation("opacity"));
}

TEST_F(ScreenshotRowTest, LandscapeScreenshotsAreRotatedAmongPortraitOnes) {
    auto model = screenshots("a");
    model->artwork.push_back(screenshot("wide", 1334, 750));
    show(model);
    // The wide picture is requested in its own orientation, 391 by 220, and turned after it has
    // been loaded.
    EXPECT_EQ(store->asked, (std::vector<std::string>{"image a 220x391", "image wide 391x220"}));
    store->answer(make<ui::Image>(make<ui::Bitmap>(8, 4)), 1);
    settle();
    // The answer was 8 by 4, so an image that is higher than wide must have been rotated.
    ui::Size seen = picture(*row, 1)->image()->size();
    EXPECT_LT(seen.width, seen.height);
}

TEST_F(ScreenshotRowTest, PreviewsOfLandscapeVideosAreNotRotated) {
    auto media = make<ProductMedia>();
    auto video = make<Video>();
    video->preview = screenshot("wide", 1334, 750);
    media->items = {{.video = video}, {.screenshot = screenshot("a")}};
    auto row = make<ProductMediaCollectionViewCell>();
    show(*row, media);
    // The video is the first item, so request 0 is the one for its preview.
    store->answer(make<ui::Image>(make<ui::Bitmap>(8, 4)), 0);
    settle();
    auto cell = ui::as<VideoCollectionViewCell>(row->collectionView().cellForItem({0, 0}));
    ui::Size seen = cell->videoView()->image()->size();
    // An upright screenshot shares this row, but the preview keeps its orientation.
    EXPECT_GT(seen.width, seen.height);
}

TEST_F(ScreenshotRowTest, ScreenshotsOfUnknownDevicesAreShown) {
    auto model = screenshots("abc");
    // Without a platform, the row falls back to a width of 220 and still rounds the corners.
    model->platform = {};
    show(model);
    EXPECT_EQ(picture(*row, 0)->bounds().size().width, 220);
    EXPECT_EQ(picture(*row, 0)->corner().radius, 5);
}

TEST_F(ScreenshotRowTest, ImagesAreShownInTheirItems) {
    auto media = make<ProductMedia>();
    // The item in the middle has neither a video nor a screenshot. It makes no request, so request
    // 1 belongs to item 2, and a row that took one number for the other would show the image in
    // the wrong place.
    media->items = {{.screenshot = screenshot("a")}, {}, {.screenshot = screenshot("b")}};
    auto row = make<ProductMediaCollectionViewCell>();
    show(*row, media);
    ASSERT_EQ(store->asked.size(), 2u);
    auto second = make<ui::Image>(make<ui::Bitmap>(4, 8));
    store->answer(second, 1);
    settle();
    // The first request is still open, so the answer to the second one must not appear here.
    EXPECT_FALSE(picture(*row, 0)->image());
    ASSERT_TRUE(picture(*row, 2));
    EXPECT_TRUE(picture(*row, 2)->image());
}

}  // namespace
}  // namespace quellan
