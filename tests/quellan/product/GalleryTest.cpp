/*
 * Checks two full-screen galleries, one for product pictures and one for screenshots. present()
 * shows a gallery in a navigation stack over another page, as dismissing it needs a page below.
 * The ArtworkLoader asks a ManualStore, so tests see the requested sizes and decide when and in
 * which order images arrive. Screen bounds and idiom are changed during a test, and the main queue
 * has to run before the new layout or requests are checked.
 */
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/product/GalleryViewController.h"
#include "quellan/product/ScreenshotsGalleryViewController.h"
#include "tests/support/ManualStore.h"
#include "tests/support/Pictures.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Cell = ScreenshotGalleryCollectionViewCell;

struct GalleryTest : ui::WindowTest {
    // Presents the gallery over another page, like the app does.
    void present(const Ref<ui::ViewController>& gallery) {
        auto app = make<ui::ViewController>();
        window->setRootViewController(app);
        // The lower page has to be in the window before it can present the stack.
        settle();
        stack->setViewControllers({gallery});
        app->present(stack, true);
        ui::MainQueue::runFor(1);
    }
    Ref<ScreenshotsGalleryViewController> screenshotsGallery(std::vector<Ref<Artwork>> screenshots, int selected) {
        auto gallery = make<ScreenshotsGalleryViewController>(
            std::move(screenshots), AppPlatform::phone, ScreenshotsGalleryViewController::Images(), loader, selected);
        present(gallery);
        return gallery;
    }
    // Meant for a screen 375 points wide, whose middle is at 187.5. The item is an index into the
    // shown screenshots, without those that were left out.
    void expectInMiddle(ScreenshotsGalleryViewController& gallery, int item) {
        auto cell = gallery.collectionView().cellForItem({0, item});
        ASSERT_TRUE(cell);
        EXPECT_NEAR(middle(*cell).x, 187.5, 0.001);
        EXPECT_EQ(gallery.selectedIndex(), item);
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
};

TEST_F(GalleryTest, ScreenshotsAreAsLargeAsTheScreenAllows) {
    struct Case {
        ui::Size screen, picture, size;
        ui::EdgeInsets insets;
    };
    // The size is the largest that keeps the picture's shape within the free area, but never
    // larger than the picture itself. For 1242 x 2208, the width is 375 - 2 * 30 = 315 and the
    // height 560. The next picture is taller, so the height limits it: 667 - 71 - 31 = 565. Insets
    // center the picture unless that would put its top above 71; the first would start at 53.5, so
    // it gets 71 above and 36 below.
    const Case cases[] = {
        {{375, 667}, {1242, 2208}, {315, 560}, {71, 30, 36, 30}},
        {{375, 667}, {1242, 2688}, {261.06, 565}, {71, 56.97, 31, 56.97}},
        {{375, 667}, {2208, 1242}, {315, 177.19}, {244.91, 30, 244.91, 30}},
        {{375, 667}, {100, 200}, {100, 200}, {233.5, 137.5, 233.5, 137.5}},
        {{1024, 768}, {2048, 1536}, {858.67, 644}, {71, 82.67, 53, 82.67}},
    };
    for (const auto& [screen, size, expected, insets] : cases) {
        SCOPED_TRACE(std::to_string(size.width) + " x " + std::to_string(size.height));
        bool isRegularPad = screen.width > 700;
        auto artwork = picture(size);
        ui::Size fitted = Cell::itemSize(*artwork, AppPlatform::phone, isRegularPad, screen);
        EXPECT_NEAR(fitted.width, expected.width, 0.01);
        EXPECT_NEAR(fitted.height, expected.height, 0.01);
        ui::EdgeInsets own = Cell::sectionInsets(*artwork, AppPlatform::phone, isRegularPad, screen);
        EXPECT_NEAR(own.top, insets.top, 0.01);
        EXPECT_NEAR(own.left, insets.left, 0.01);
        EXPECT_NEAR(own.bottom, insets.bottom, 0.01);
        EXPECT_NEAR(own.right, insets.right, 0.01);
    }
}

TEST_F(GalleryTest, DragsAndTapsScrollToTheNextScreenshot) {
    auto upright = [] { return picture({750, 1334}); };
    auto gallery = screenshotsGallery({upright(), upright(), upright(), upright()}, 1);
    expectInMiddle(*gallery, 1);
    // Moves by 50 points within 0.05 seconds, far less than half a page.
    drag({250, 300}, {200, 300}, 0.05);
    ui::MainQueue::runFor(2);
    expectInMiddle(*gallery, 2);  // although the drag was short
    // The left edge of the screen shows a part of the previous screenshot; tapping it scrolls
    // back.
    tap({5, 300});
    ui::MainQueue::runFor(2);
    expectInMiddle(*gallery, 1);

    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);  // on phones, galleries are not rotated
    ui::Screen::main().setBounds({0, 0, 667, 375});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(gallery->selectedIndex(), 1);
    // The selected screenshot stays in the middle of the new width, 667 / 2 = 333.5.
    EXPECT_NEAR(middle(*gallery->collectionView().cellForItem({0, 1})).x, 333.5, 0.001);
}

TEST_F(GalleryTest, PortraitScreenshotsBetweenLandscapeOnesFitTheScreen) {
    // Index 2 is selected in the given list. The picture of size 0 x 0 before it is dropped, so
    // the gallery must turn this into index 1.
    auto gallery =
        screenshotsGallery({picture({1334, 750}), picture({0, 0}), picture({750, 1334}), picture({1334, 750})}, 2);
    EXPECT_EQ(gallery->collectionView().numberOfItems(0), 3) << "an image without a size is left out";
    expectInMiddle(*gallery, 1);
    auto top = [&](int item) {
        auto cell = gallery->collectionView().cellForItem({0, item});
        // Converts to coordinates outside the scrolling list, so tops can be compared with the
        // screen.
        return ui::convertRect(cell->bounds(), cell.get(), nullptr).y;
    };
    EXPECT_NEAR(top(1), 71, 0.001);
    // A picture of 1334 x 750 is 315 wide and about 177 high here, so its top is near 245.
    EXPECT_GT(top(0), 200) << "centered vertically";
}

TEST_F(GalleryTest, PlaceholdersAreShownUntilTheLargeImagesAreLoaded) {
    auto small = make<ui::Image>(make<ui::Bitmap>(3, 6)), large = make<ui::Image>(make<ui::Bitmap>(30, 60));
    auto screenshot = picture({750, 1334});
    // The placeholder is found by the artwork's key. It has to be visible right after presenting,
    // while the request is still open.
    auto gallery = make<ScreenshotsGalleryViewController>(
        std::vector{screenshot}, AppPlatform::phone,
        ScreenshotsGalleryViewController::Images{{screenshot->key(), small}}, loader, 0);
    present(gallery);
    auto shown = [&] { return ui::as<Cell>(gallery->collectionView().cellForItem({0, 0}))->artworkView()->image(); };
    EXPECT_EQ(shown(), small);
    store->answer(large);
    settle();
    // Compares with the placeholder alone, so the loader may deliver an image object other than
    // the one passed to the store.
    EXPECT_NE(shown(), small);
}

TEST_F(GalleryTest, LargerWindowsGetLargerImages) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    auto expectSharp = [&](const Ref<ui::ViewController>& gallery) {
        ui::Screen::main().setBounds({0, 0, 600, 500});
        // Both galleries use the same store, so requests of the first must not count for the
        // second.
        store->asked.clear();
        present(gallery);
        // At 610 the image for 1000 is loaded, which is enough for 700 and 990 as well. 1400 needs
        // the one for 1500, and 2560 gets the picture's full width of 2000. The narrower windows,
        // 500 and the final 600, ask for nothing.
        for (double width : {500, 610, 700, 990, 1400, 2560, 600}) {
            ui::Screen::main().setBounds({0, 0, width, 500});
            ui::MainQueue::runFor(1);
        }
        const std::vector<std::string> expected{"image picture 600x300", "image picture 1000x500",
                                                "image picture 1500x750", "image picture 2000x1000"};
        EXPECT_EQ(store->asked, expected) << "larger images are loaded in steps";
    };
    std::vector pictures{picture({2000, 1000})};
    // Each gallery gets its own loader; with a shared one, the second gallery would find the sizes
    // already requested.
    auto newLoader = [&] { return make<ArtworkLoader>(ClientConfiguration{.store = store}); };
    expectSharp(make<GalleryViewController>(pictures, newLoader()));
    expectSharp(make<ScreenshotsGalleryViewController>(pictures, AppPlatform::phone,
                                                       ScreenshotsGalleryViewController::Images(), newLoader(), 0));
}

TEST_F(GalleryTest, VisibleScreenshotsGetTheLargestLoadedImage) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    auto image = [](int width) { return make<ui::Image>(make<ui::Bitmap>(width, width / 2)); };
    auto screenshot = picture({2000, 1000});
    // Presents at a width of 600 and then widens to 1000, which leads to one request for each
    // width unless the loader has the images.
    auto enlargeWindow = [&] {
        ui::Screen::main().setBounds({0, 0, 600, 500});
        auto gallery = screenshotsGallery({screenshot}, 0);
        ui::Screen::main().setBounds({0, 0, 1000, 500});
        ui::MainQueue::runFor(1);
        return gallery;
    };
    auto widthOfImage = [](ScreenshotsGalleryViewController& gallery) {
        return ui::as<Cell>(gallery.collectionView().cellForItem({0, 0}))->artworkView()->image()->size().width;
    };
    auto gallery = enlargeWindow();
    ASSERT_EQ(store->asked, (std::vector<std::string>{"image picture 600x300", "image picture 1000x500"}));
    // Answers the request for the large image first. When the small image follows, it must not
    // replace the sharper one.
    for (size_t request : {1, 0}) {
        store->answer(image(request == 1 ? 1000 : 600), request);
        settle();
        EXPECT_EQ(widthOfImage(*gallery), 1000) << "the small image arrives last";
    }
    // Opens a second gallery with the same loader. It must show the large image without waiting,
    // and the number of requests stays at 2.
    EXPECT_EQ(widthOfImage(*enlargeWindow()), 1000) << "both images are cached";
    EXPECT_EQ(store->asked.size(), 2u);
}

TEST_F(GalleryTest, TapsAndScrollingHideTheBars) {
    auto gallery =
        make<GalleryViewController>(std::vector{picture({2000, 1000}), picture({600, 1200}), picture({0, 0})}, loader);
    present(gallery);
    // The width asked for is the longer side of the screen, 667, and half of it, 333.5, is rounded
    // to 334.
    EXPECT_EQ(store->asked.front(), "image picture 667x334");
    struct Appearance {
        bool isBarHidden, isStatusBarHidden;
        std::optional<ui::Color> backgroundColor;
        bool operator==(const Appearance&) const = default;
    };
    // Lets the bars finish their change before reading them. Bars and background are compared
    // together, since they have to change as one.
    auto appearance = [&] {
        ui::MainQueue::runFor(1);
        return Appearance{stack->isNavigationBarHidden(), gallery->prefersStatusBarHidden(),
                          gallery->collectionView().backgroundColor()};
    };
    const Appearance withBars{false, false, ui::Color::white()}, withoutBars{true, true, ui::Color::black()};
    EXPECT_EQ(appearance(), withBars);
    tap({187, 400});
    EXPECT_EQ(appearance(), withoutBars);
    tap({187, 400});
    EXPECT_EQ(appearance(), withBars);
    // Swipes to the second page, at offset 375. Scrolling hides the bars that the tap before has
    // brought back.
    drag({300, 400}, {60, 400});
    EXPECT_EQ(appearance(), withoutBars);
    EXPECT_EQ(gallery->collectionView().contentOffset().x, 375);
    // Scrolling on must leave the bars hidden, not toggle them as a tap does.
    drag({300, 400}, {60, 400});
    EXPECT_EQ(appearance(), withoutBars);
    EXPECT_EQ(store->asked.back(), "image picture 375x667") << "an image without a size is as large as the page";

    // A quick drag down dismisses the gallery, after which the stack has no presenting controller.
    drag({187, 200}, {187, 500}, 0.1);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(stack->presentingViewController());
}

}  // namespace
}  // namespace quellan
