/*
 * Checks the margins, columns and card sizes that pages derive from their size and traits.
 * Snapshots take both as arguments and need no window, while live pages read them from the window
 * that shows them. The last tests check presentedArticleWidth(), which depends on the shape of the
 * whole window and also works for pages without metrics of their own.
 */
#include "platform/controllers/ViewController.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Category = TodayCardSizeCategory;
using ui::InterfaceIdiom;
using ui::SizeClass;

// The other traits keep their defaults.
ui::TraitCollection traits(InterfaceIdiom idiom, SizeClass width) {
    return {.idiom = idiom, .horizontalSizeClass = width};
}

const auto phone = traits(InterfaceIdiom::phone, SizeClass::compact);
const auto tablet = traits(InterfaceIdiom::tablet, SizeClass::regular);
const auto narrowTablet = traits(InterfaceIdiom::tablet, SizeClass::compact);

TEST(PageMetricsTest, DependOnSizeAndTraits) {
    struct {
        ui::TraitCollection traits;
        ui::Size size;
        // Margins count on both sides: a phone of 375 points has a column of 375 - 2 × 20 = 335.
        // At 768 on a tablet, two columns share 768 - 2 × 34 - 20, which is 340 for either. At
        // 1366, a wide card fills what two normal cards and two gaps leave: 1366 - 102 - 102 - 670
        // = 492. Two extra wide cards share a row: (1366 - 102 - 51) / 2 = 606.5.
        double margin, columnMargin, columnWidth, cardMargin, cardGap, rowGap, normalCard, wideCard, extraWideCard;
    } cases[] = {
        {phone, {320, 568}, 16, 8, 288, 16, 8, 30, 288, 288, 288},
        {phone, {375, 667}, 20, 10, 335, 20, 10, 30, 335, 335, 335},
        {phone, {568, 320}, 16, 8, 536, 16, 8, 30, 536, 536, 536},
        {phone, {667, 375}, 20, 10, 627, 20, 10, 30, 627, 627, 627},
        {phone, {500, 500}, 20, 10, 460, 20, 10, 30, 460, 460, 460},  // a square counts as portrait
        {narrowTablet, {320, 1024}, 16, 8, 288, 8, 8, 30, 288, 288, 288},
        {tablet, {768, 1024}, 34, 20, 340, 17, 30, 30, 335, 335, 335},
        {tablet, {834, 1112}, 52, 30, 350, 26, 52, 52, 335, 343, 343},
        {tablet, {1024, 768}, 52, 30, 350, 26, 52, 52, 335, 533, 533},
        {tablet, {1366, 1024}, 51, 24, 344, 25.5, 51, 51, 335, 492, 606.5},
        {tablet, {720, 1000}, 34, 20, 316, 17, 30, 30, 652, 652, 652},  // two columns, but no space for two cards
        {tablet, {820, 1000}, 52, 30, 343, 26, 52, 52, 716, 716, 716},
        {tablet, {634, 1000}, 34, 20, 340, 17, 30, 30, 566, 566, 566},  // the width of an article
        {tablet, {1920, 1080}, 51 + 277, 24, 344, 25.5, 51, 51, 335, 492, 606.5},
    };
    // From 1366 to 1920 points nothing but the page margin changes: it grows by (1920 - 1366) / 2
    // = 277, which centres the content. The cards' own margin does not include this part.
    for (const auto& row : cases) {
        SCOPED_TRACE(testing::Message() << row.size.width << " × " << row.size.height);
        auto page = make<SnapshotPageTraitEnvironment>(row.size, ui::DirectionalEdgeInsets{}, row.traits);
        EXPECT_EQ(page->pageMarginInsets(), (ui::EdgeInsets{0, row.margin, 0, row.margin}));
        EXPECT_EQ(page->pageColumnMargin(), row.columnMargin);
        EXPECT_EQ(page->pageColumnWidth(), row.columnWidth);
        EXPECT_EQ(page->todayPageCardLayoutMargins(), (ui::EdgeInsets{0, row.cardMargin, 0, row.cardMargin}));
        EXPECT_EQ(page->todayPageColumnMargin(), row.cardGap);
        EXPECT_EQ(page->todayPageRowMargin(), row.rowGap);
        // The height of 412 depends neither on the page nor on the category.
        EXPECT_EQ(page->todayPageCardSize(Category::normal), (ui::Size{row.normalCard, 412}));
        EXPECT_EQ(page->todayPageCardSize(Category::wide), (ui::Size{row.wideCard, 412}));
        EXPECT_EQ(page->todayPageCardSize(Category::extraWide), (ui::Size{row.extraWideCard, 412}));
    }
}

TEST(PageMetricsTest, SnapshotAddsTheSafeAreaToItsMargins) {
    auto page = make<SnapshotPageTraitEnvironment>(ui::Size{375, 667}, ui::DirectionalEdgeInsets{0, 10, 0, 20}, phone);
    // The phone's margin of 20 is added to the safe area on both sides, 10 and 20, which leaves
    // 375 - 30 - 40 = 305 for the column.
    EXPECT_EQ(page->pageMarginInsets(), (ui::EdgeInsets{0, 30, 0, 40}));
    EXPECT_EQ(page->pageColumnWidth(), 305);
    // A snapshot does not change, so it serves as its own snapshot.
    EXPECT_EQ(page->snapshotPageTraitEnvironment(), page);
}

// A page that overrides its margins, like the pages of the library.
class NarrowPage : public MeasuredPage<ui::ViewController> {
public:
    ui::EdgeInsets pageMarginInsets() const override { return {0, 100, 0, 100}; }
};

class LivePageMetricsTest : public ui::WindowTest {};

TEST_F(LivePageMetricsTest, PageUsesItsCurrentSizeAndTraits) {
    auto page = make<MeasuredPage<ui::ViewController>>();
    window->setRootViewController(page);
    EXPECT_EQ(page->pageContainerSize(), (ui::Size{375, 667}));
    EXPECT_EQ(page->pageColumnWidth(), 335);
    // A snapshot for another size uses the page's traits without resizing it: 320 - 2 × 16 = 288.
    EXPECT_EQ(page->snapshotPageTraitEnvironment({320, 568})->pageColumnWidth(), 288);

    // Taken before the window changes, to show that a snapshot keeps its values while the page
    // follows the window.
    auto before = page->snapshotPageTraitEnvironment();
    ui::Device::current().setIdiom(InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    settle();
    EXPECT_EQ(page->pageColumnWidth(), 350);
    EXPECT_EQ(before->pageColumnWidth(), 335);
}

TEST_F(LivePageMetricsTest, OverriddenMarginsAffectAllSizes) {
    auto page = make<NarrowPage>();
    window->setRootViewController(page);
    // 375 - 2 × 100. The cards must use the overridden margins as well, although the page
    // overrides nothing about cards.
    EXPECT_EQ(page->pageColumnWidth(), 175);
    EXPECT_EQ(page->todayPageCardSize(Category::normal).width, 175);
}

TEST_F(LivePageMetricsTest, ArticleFitsWindowsOfAllShapes) {
    struct {
        ui::Size window;
        double width;
    } cases[] = {{{700, 900}, 700}, {{720, 1400}, 634}, {{768, 768}, 533}, {{1000, 640}, 533}, {{1920, 1080}, 606.5}};
    // 533 and 606.5 are the widths of a wide card at 1024 × 768 and of an extra wide one at 1366 ×
    // 1024. Smaller square or landscape windows still get 533, and larger ones no more than 606.5.
    // At 700 × 900 the article fills the window.
    ui::Device::current().setIdiom(InterfaceIdiom::tablet);
    auto page = make<MeasuredPage<ui::ViewController>>();
    window->setRootViewController(page);
    for (const auto& each : cases) {
        ui::Screen::main().setBounds({{}, each.window});
        settle();
        EXPECT_EQ(presentedArticleWidth(*page), each.width) << each.window.width << " × " << each.window.height;
    }
}

TEST_F(LivePageMetricsTest, ArticleIsAsWideAsACardOnATabletInLandscape) {
    auto page = make<ui::ViewController>();  // a page of the host, which is no PageTraitEnvironment
    window->setRootViewController(page);
    // On a phone the article is as wide as the window.
    EXPECT_EQ(presentedArticleWidth(*page), 375);

    ui::Device::current().setIdiom(InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 834, 1112});
    settle();
    // The window is upright, but the width is that of a wide card with the longer side as page
    // width: the margins of 104, a normal card of 335 and a gap of 52 are taken off, which leaves
    // 621.
    EXPECT_EQ(presentedArticleWidth(*page), 1112 - 104 - 335 - 52);
    auto own = make<MeasuredPage<ui::ViewController>>();
    window->setRootViewController(own);
    // A page with metrics of its own must give the same width as the plain one.
    EXPECT_EQ(presentedArticleWidth(*own), 1112 - 104 - 335 - 52);
}

}  // namespace
}  // namespace quellan
