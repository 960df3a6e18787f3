/*
 * Checks how UberedCollectionViewController ties a large header image to the scrolling of its
 * list, to the navigation bar and to the title. RowsPage supplies plain rows; show() gives the
 * page an image and pushes it, and scrollTo() moves the list by offsets that count from the rest
 * position. The tests then compare the header's frame, the bar's opacity and tint, and the start
 * of the rows with calculated values. ManualStore records the image requests and leaves them open
 * until a test responds.
 */
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controls/Button.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/shelves/UberHeaderView.h"
#include "quellan/shelves/UberedCollectionViewController.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

// A page with twenty rows, each 100 points high.
class RowsPage : public UberedCollectionViewController {
public:
    explicit RowsPage(Ref<ArtworkLoader> loader)
        : UberedCollectionViewController(make<ui::FlowLayout>(), nullptr, std::move(loader)) {}

    int numberOfItems(ui::CollectionView&, int) override { return 20; }
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath) override {
        return ui::Size{list.bounds().width, 100};
    }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override {
        return make<ui::CollectionViewCell>();
    }
};

struct UberPageTest : ui::WindowTest {
    UberPageTest() {
        // Together with the bar's 44, these 20 make the 64 that appear in the tests: that much of
        // the header lies under the bar, and the rows begin there if there is no header.
        window->setSafeAreaInsets({20, 0, 0, 0});
        window->setRootViewController(stack);
        page->setTitle("Quiet Hours");
    }

    // The image is set on page, whatever controller is passed as shown. Pass null for a page
    // without a header.
    void show(const Ref<ui::ViewController>& shown, const Ref<Artwork>& uber = artwork("cave")) {
        page->setUber(uber);
        stack->push(shown, false);
        runFor(0.5);
    }
    static void runFor(double seconds) { ui::MainQueue::runFor(seconds); }

    static Ref<Artwork> artwork(std::string name) {
        auto artwork = make<Artwork>();
        artwork->urlTemplate = std::move(name);
        artwork->width = 1000;
        artwork->height = 500;
        return artwork;
    }

    Ref<UberHeaderView> header() const {
        for (const auto& view : page->view().subviews()) {
            if (auto header = ui::as<UberHeaderView>(view)) return header;
        }
        return {};
    }
    ui::CollectionView& list() const { return page->collectionView(); }
    double topOfRows() const { return list().cellForItem({0, 0})->frame().y - list().contentOffset().y; }

    // 0 if the page is at rest with the whole header visible.
    double offset() const { return list().contentOffset().y + list().effectiveContentInset().top; }
    // The inverse of offset(). With an image of 200 and no title, the inset is 200, so scrollTo(0)
    // sets a content offset of -200 and scrollTo(136) sets -64.
    void scrollTo(double offset) {
        list().setContentOffset({0, offset - list().effectiveContentInset().top});
        settle();
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    const Ref<RowsPage> page = make<RowsPage>(loader);
    ui::NavigationBar& bar = stack->navigationBar();
};

TEST_F(UberPageTest, HeaderAndNavigationBarFollowTheList) {
    // At this offset the lower edge of the 200-point image meets that of the bar: 200 - 64 = 136.
    constexpr double underBar = 200 - 64;
    show(page);
    double title = header()->titleHeight(), height = 200 + title;
    EXPECT_EQ(store->asked, std::vector<std::string>{"image cave 400x200"});
    EXPECT_EQ(topOfRows(), height);
    struct {
        double offset;
        ui::Rect header;
        // For positive offsets, the image moves by 0.28 of the offset without a limit: 224 at 800.
        // The bar is half opaque at 68 and opaque from 136 on. Its title follows later, reaching
        // 0.5 when three quarters of the header's title have passed under the bar.
        double parallax, barOpacity, titleOpacity;
        ui::StatusBarStyle statusBar;
    } cases[] = {
        {0, {0, 0, 375, height}, 0, 0, 0, ui::StatusBarStyle::lightContent},
        {-40, {0, 0, 375, height + 40}, 0, 0, 0, ui::StatusBarStyle::lightContent},
        {underBar / 2, {0, -underBar / 2, 375, height}, underBar * 0.14, 0.5, 0, ui::StatusBarStyle::standard},
        {underBar, {0, -underBar, 375, height}, underBar * 0.28, 1, 0, ui::StatusBarStyle::standard},
        {underBar + title * 0.75,
         {0, -underBar - title * 0.75, 375, height},
         (underBar + title * 0.75) * 0.28,
         1,
         0.5,
         ui::StatusBarStyle::standard},
        {800, {0, -height, 375, height}, 224, 1, 1, ui::StatusBarStyle::standard},
    };
    for (const auto& [offset, frame, parallax, barOpacity, titleOpacity, statusBar] : cases) {
        SCOPED_TRACE(offset);
        scrollTo(offset);
        EXPECT_EQ(header()->frame(), frame);
        EXPECT_NEAR(header()->imageParallaxY(), parallax, 1e-9);
        EXPECT_NEAR(bar.backgroundOpacity(), barOpacity, 1e-9);
        EXPECT_NEAR(bar.titleOpacity(), titleOpacity, 1e-9);
        // White belongs to a fully transparent bar and the default tint to an opaque one; at half
        // opacity the tint is neither.
        EXPECT_EQ(bar.tintColor() == ui::Color::white(), barOpacity == 0);
        EXPECT_EQ(bar.tintColor() == ui::View::defaultTintColor(), barOpacity == 1);
        EXPECT_EQ(page->preferredStatusBarStyle(), statusBar);
    }
    // The opaque bar has to follow a new default at once. At offset 0 it is white again, so the
    // last check shows that pushing a page without a header restores the default tint.
    ui::View::setDefaultTintColor(ui::Color::tintRed());
    EXPECT_EQ(bar.tintColor(), ui::Color::tintRed());
    scrollTo(0);
    stack->push(make<ui::ViewController>(), false);
    EXPECT_EQ(bar.tintColor(), ui::Color::tintRed());
}

TEST_F(UberPageTest, ParallaxCanBeSetBeforeTheFirstLayout) {
    auto header = make<UberHeaderView>();
    header->setImageParallaxY(30);
    header->setFrame({0, 0, 375, 200});
    window->addSubview(header);
    settle();
    auto picture = header->subviews().front()->subviews().front();
    EXPECT_EQ(ui::convertRect(picture->bounds(), picture.get(), header.get()), ui::Rect(0, 30, 375, 200));
}

// In wide windows, a lower image would be too flat. Phones in landscape orientation have no space for a higher one.
TEST_F(UberPageTest, ImageIsHigherInWideWindows) {
    struct {
        ui::InterfaceIdiom idiom;
        ui::Size screen;
        // Phones stay at 200 whatever their width. On the widest tablet the height is a quarter of
        // the width, 1920 / 4 = 480; at 1366 a quarter would be 341.5, less than the expected 350.
        double height;
    } cases[] = {
        {ui::InterfaceIdiom::phone, {375, 667}, 200},    {ui::InterfaceIdiom::phone, {926, 428}, 200},
        {ui::InterfaceIdiom::tablet, {500, 800}, 200},   {ui::InterfaceIdiom::tablet, {1366, 1024}, 350},
        {ui::InterfaceIdiom::tablet, {1920, 1080}, 480},
    };
    auto header = make<UberHeaderView>();
    window->addSubview(header);
    for (const auto& [idiom, screen, height] : cases) {
        ui::Device::current().setIdiom(idiom);
        ui::Screen::main().setBounds({{}, screen});
        header->setFrame({0, 0, screen.width, 0});
        EXPECT_EQ(header->imageHeight(), height) << screen.width;
    }
}

TEST_F(UberPageTest, DragsEndAtAnEdgeOfTheHeader) {
    constexpr double underBar = 200 - 64;
    show(page);
    double title = header()->titleHeight();
    struct {
        // With velocity 1, a tenth of 136 is enough to go on to the bar's edge, while 6.8 goes
        // back to 0. With -1, 61.2 goes to 0 and 74.8 to 136. Just past the bar's edge, the drag
        // ends with the header hidden. Offsets beyond the header or below 0 are left alone.
        double proposed, velocity, rest;
    } cases[] = {
        {-10, 1, -10},
        {underBar * 0.05, 1, 0},
        {underBar * 0.1, 1, underBar},
        {underBar * 0.45, -1, 0},
        {underBar * 0.55, -1, underBar},
        {underBar + 1, -1, underBar + title},
        {underBar + title + 1, 1, underBar + title + 1},
    };
    for (const auto& [proposed, velocity, rest] : cases) {
        double top = list().effectiveContentInset().top;
        // The method changes target in place and works in content offsets, so the inset is
        // subtracted here and added again below. Only y may change.
        ui::Point target{3, proposed - top};
        page->willEndDragging(list(), {0, velocity}, target);
        EXPECT_EQ(target.x, 3);
        EXPECT_NEAR(target.y + top, rest, 1e-9) << proposed;
    }
}

TEST_F(UberPageTest, RowsBeginBelowTheHeaderWhateverItsTitle) {
    page->setTitle("A title that is long enough to need both of the lines that there are");
    show(page);
    double oneLine = header()->titleHeight();
    EXPECT_EQ(topOfRows(), 200 + oneLine);

    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::accessibilityLarge);
    settle();
    EXPECT_GT(header()->titleHeight(), oneLine);
    EXPECT_EQ(topOfRows(), 200 + header()->titleHeight());

    // While the page is pulled down, the header is higher, which must not affect the content inset.
    scrollTo(-50);
    // At -50 the header is 50 higher than at rest. If that height went into the inset, the rows
    // would start too low after scrolling back.
    page->setTitle("Short");
    settle();
    scrollTo(0);
    EXPECT_EQ(topOfRows(), 200 + header()->titleHeight());

    page->setTitle("");
    settle();
    EXPECT_EQ(topOfRows(), 200);

    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    settle();
    EXPECT_EQ(header()->frame(), ui::Rect(0, 0, 1024, 350));
    EXPECT_EQ(topOfRows(), 350);
}

TEST_F(UberPageTest, RowsFollowTheTitleWhenTheWindowIsRotated) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    page->setTitle("A title of two lines on a phone");
    show(page);
    double twoLines = header()->titleHeight();
    for (ui::Size size : {ui::Size{667, 375}, ui::Size{375, 667}}) {
        ui::Screen::main().setBounds({{}, size});
        runFor(1);
        // The title fits on one line at a width of 667 and needs two again at 375, so the inset
        // has to change in both directions.
        EXPECT_EQ(header()->titleHeight() < twoLines, size.width > size.height);
        EXPECT_EQ(topOfRows(), page->currentUberHeight()) << size.width;
    }
}

TEST_F(UberPageTest, PageWithoutAnImageHasANormalNavigationBar) {
    auto button = make<ui::Button>();
    button->setTitle("Sort");
    page->displayAccessoryView(button);
    show(page);
    EXPECT_EQ(header()->titleAccessoryView(), button);
    EXPECT_FALSE(page->navigationItem().largeTitleAccessoryView());
    EXPECT_EQ(header()->hitTest({187, 100}), nullptr);  // leaves the touch to the list behind
    EXPECT_EQ(header()->hitTest(ui::convertPoint(button->bounds().center(), button.get(), header().get())), button);

    // Without the header, the accessory view has to move to the navigation item, or it would
    // disappear together with the header.
    page->setUber(nullptr);
    settle();
    EXPECT_FALSE(header());
    EXPECT_EQ(page->navigationItem().largeTitleAccessoryView(), button);
    EXPECT_EQ(bar.backgroundOpacity(), 1);
    EXPECT_EQ(topOfRows(), 64);
    EXPECT_EQ(list().scrollIndicatorInsets(), ui::EdgeInsets());
}

TEST_F(UberPageTest, NewImageReplacesTheFirst) {
    show(page);
    store->answer(make<ui::Image>(make<ui::Bitmap>(800, 400)));
    settle();
    auto first = header();
    EXPECT_TRUE(first->image());
    // A different object with the same address keeps the loaded image. Another address clears it
    // at once, without waiting for the new image, while the header view itself is reused.
    page->setUber(artwork("cave"));
    EXPECT_TRUE(first->image());
    page->setUber(artwork("lake"));
    EXPECT_EQ(header(), first);
    EXPECT_FALSE(first->image());
    settle();
    EXPECT_EQ(store->asked.back(), "image lake 400x200");
}

TEST_F(UberPageTest, ImageOfUnknownSizeIsRequestedInTheAspectRatioOfTheHeader) {
    auto unsized = artwork("cave");
    unsized->width = unsized->height = 0;
    struct {
        ui::InterfaceIdiom idiom;
        double pageWidth;
        ui::Size size;
    } cases[] = {
        {ui::InterfaceIdiom::phone, 400, {500, 250}},
        {ui::InterfaceIdiom::tablet, 700, {1000, 500}},
        {ui::InterfaceIdiom::tablet, 1920, {2000, 500}},
    };
    for (const auto& [idiom, pageWidth, size] : cases) {
        ui::Device::current().setIdiom(idiom);
        EXPECT_EQ(UberHeaderView::artworkConfig(*unsized, pageWidth).size, size) << pageWidth;
    }
    ui::Device::current().setIdiom(ui::InterfaceIdiom::phone);
    show(page, unsized);
    // The header image is 375 x 200, so a width of 500 needs a height of 500 * 200 / 375 = 266.7,
    // rounded to 267.
    EXPECT_EQ(store->asked, std::vector<std::string>{"image cave 500x267"});
}

TEST_F(UberPageTest, ImageIsRequestedAgainAfterAnError) {
    show(page);
    store->fail();
    page->setOverlayView(ErrorShieldView::make(make<ui::Error>("no answer"), nullptr));
    settle();
    auto asked = store->asked;
    // Removing the overlay asks for the same image once more. asked is a copy made before, so
    // exactly one new request is accepted.
    page->setOverlayView(nullptr);
    asked.push_back(asked.back());
    EXPECT_EQ(store->asked, asked);
}

TEST_F(UberPageTest, NavigationBarIsResetWhenAnotherPageIsPushed) {
    stack->push(make<ui::ViewController>(), false);
    show(page);
    EXPECT_EQ(bar.titleOpacity(), 0);
    // page is popped while a presented controller covers the stack, so the bar has to be reset
    // even though the stack is not in front at that time.
    stack->present(make<ui::ViewController>(), false);
    stack->popToRoot(false);
    stack->dismiss(false);
    runFor(0.5);
    EXPECT_EQ(bar.titleOpacity(), 1);
    EXPECT_EQ(bar.backgroundOpacity(), 1);
}

// The page must not change the navigation bar while another page or an overlay covers it.
TEST_F(UberPageTest, OnlyThePageInFrontMakesTheBarTransparent) {
    show(page, nullptr);
    auto next = make<RowsPage>(loader);
    stack->push(next, false);
    settle();
    // page is below next now. Its image must not affect the bar until the page is in front again,
    // because both share one bar.
    page->setUber(artwork("late"));
    runFor(1);
    EXPECT_EQ(bar.backgroundOpacity(), 1);

    stack->pop(true);
    runFor(1);
    EXPECT_EQ(bar.backgroundOpacity(), 0);
    page->setOverlayView(make<ui::View>());
    // Calls the scroll handler directly: while the overlay is there, scrolling must not make the
    // bar transparent again.
    page->didScroll(list());
    EXPECT_EQ(bar.backgroundOpacity(), 1);
    EXPECT_EQ(page->preferredStatusBarStyle(), ui::StatusBarStyle::standard);
    page->setOverlayView(nullptr);
    EXPECT_EQ(bar.backgroundOpacity(), 0);
    EXPECT_EQ(page->preferredStatusBarStyle(), ui::StatusBarStyle::lightContent);

    // A presented controller, unlike an overlay or a pushed page, doesn't take the bar away from
    // the page.
    page->present(make<ui::ViewController>(), false);
    EXPECT_EQ(bar.backgroundOpacity(), 0);
    page->dismiss(false);
    stack->push(make<RowsPage>(loader), true);
    runFor(1);
    EXPECT_EQ(bar.backgroundOpacity(), 1);
}

}  // namespace
}  // namespace quellan
