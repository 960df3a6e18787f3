/*
 * Tests the page of top charts, which shows one chart with a selector or up to three charts side
 * by side, depending on the width and the number of charts. The fixture builds charts with
 * predictable titles, opens the page in a navigation stack and answers the store's requests by
 * hand. The tests then read the visible charts from left to right by the title in first place.
 * They also cover choosing a category, errors, memory use and the scroll test.
 */
#include "kit/models/Artwork.h"
#include "kit/models/Lockup.h"
#include "kit/models/Page.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/base/Application.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/TableViewCell.h"
#include "platform/views/ImageView.h"
#include "quellan/store/SelectCategoryViewController.h"
#include "quellan/store/TopChartSegmentViewController.h"
#include "quellan/store/TopChartsPageViewController.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingFlow.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Texts = std::vector<std::string>;

struct TopChartsTest : ui::WindowTest {
    TopChartsTest() { setRootFlowController(flow); }
    // The root flow controller is set globally, while the flow belongs to this fixture. Clearing
    // it here keeps it from reaching into the next test.
    ~TopChartsTest() override { setRootFlowController(nullptr); }

    void useTablet() { resize({1024, 768}, ui::InterfaceIdiom::tablet); }
    // Idiom and bounds change together before time runs on, so the page is laid out for the final
    // combination when this returns.
    void resize(ui::Size size, ui::InterfaceIdiom idiom) {
        ui::Device::current().setIdiom(idiom);
        ui::Screen::main().setBounds({{}, size});
        ui::MainQueue::runFor(1);
    }

    // Makes one segment of 30 lockups for each title, numbered from 1, as in "Podcasts 1" to
    // "Podcasts 30". There are two categories: "All", which is selected and has no artwork, and
    // "Comedy", whose artwork leads to an image request in the picker.
    static Ref<TopChartsPage> charts(const Texts& titles, int selected = 0) {
        auto charts = make<TopChartsPage>();
        charts->url = ui::Url::parse("store:/charts");
        charts->categories = {{"All", nullptr, *ui::Url::parse("store:/charts")},
                              {"Comedy", make<Artwork>(), *ui::Url::parse("store:/comedy")}};
        charts->categories[1].artwork->urlTemplate = "goose";
        charts->selectedCategory = 0;
        charts->selectedSegment = selected;
        for (const std::string& title : titles) {
            auto shelf = make<Shelf>(ShelfContentType::smallLockup);
            for (int place = 1; place <= 30; ++place) {
                auto lockup = make<Lockup>();
                lockup->title = title + " " + std::to_string(place);
                shelf->items.push_back(lockup);
            }
            auto page = make<Page>();
            page->shelves = {shelf};
            // The plain title is what the selector shows, and the one with "Top " is the heading
            // above a column.
            charts->segments.push_back({title, "Top " + title, page});
        }
        return charts;
    }

    // Given charts are shown at once, without an answer from the store. With null the page asks
    // the store, and the test has to answer or fail that request. A second call replaces the page
    // in the same stack.
    void open(const Ref<TopChartsPage>& charts = nullptr) {
        page = make<TopChartsPageViewController>(make<TopChartsPagePresenter>(store, charts, std::nullopt), loader);
        stack->setViewControllers({page});
        window->setRootViewController(stack);
        settle();
    }
    void answer(const Ref<TopChartsPage>& charts) {
        store->answer(charts);
        ui::MainQueue::runFor(1);
    }

    // The visible charts from left to right.
    std::vector<Ref<TopChartSegmentViewController>> shown() const {
        std::vector<Ref<TopChartSegmentViewController>> pages;
        for (const auto& child : page->children()) pages.push_back(ui::as<TopChartSegmentViewController>(child));
        // Sorts by position, because the order of the children need not be the order on screen.
        // The right-to-left check depends on this.
        std::ranges::sort(pages, {}, [](const auto& chart) { return chart->view().frame().x; });
        return pages;
    }
    // Names each visible chart by its top cell: a chart whose first cell reads "Apps 1" yields
    // "Apps". Only the four titles listed here are recognised, so a chart with another title would
    // be left out silently.
    Texts firstPlaces() const {
        Texts texts;
        for (const auto& chart : shown()) {
            auto cell = chart->collectionView().cellForItem({0, 0});
            for (const std::string title : {"Podcasts", "Episodes", "Apps", "Games"})
                if (cell && label(*cell, title + " 1")) texts.push_back(title);
        }
        return texts;
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    const Ref<RecordingFlow> flow = make<RecordingFlow>(Weak<ui::ViewController>(stack));
    Ref<TopChartsPageViewController> page;
};

TEST_F(TopChartsTest, PhoneShowsOneChartAtATime) {
    open();
    answer(charts({"Podcasts", "Episodes", "Apps"}, 1));
    EXPECT_EQ(firstPlaces(), Texts{"Episodes"});
    EXPECT_FALSE(page->segments()[0].viewController);  // created when first shown
    EXPECT_EQ(page->selectorControl().selectedIndex(), 1);

    // The list begins below the header, also after the header's height has changed.
    auto top = [&] {
        auto cell = shown()[0]->collectionView().cellForItem({0, 0});
        // Both sides of the comparison must be in the page's coordinates, since the cell lies
        // inside a scrolling list in a child's view.
        return ui::convertRect(cell->bounds(), cell.get(), &page->view()).y;
    };
    EXPECT_EQ(top(), page->headerBackgroundView().frame().maxY());
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::extraExtraExtraLarge);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(top(), page->headerBackgroundView().frame().maxY());

    tap(*label(page->selectorControl(), "Apps"));
    ui::MainQueue::runFor(1);
    EXPECT_EQ(firstPlaces(), Texts{"Apps"});
    // Remembered to prove that going back to a chart reuses its controller instead of making
    // another.
    auto episodes = page->segments()[1].viewController;
    tap(*label(page->selectorControl(), "Episodes"));
    ui::MainQueue::runFor(1);
    EXPECT_EQ(shown()[0], episodes);

    // Episodes is on screen and Apps is not, so the warning may discard only the controller of
    // Apps.
    ui::Application::reportLowMemory();
    EXPECT_FALSE(page->segments()[2].viewController);
    EXPECT_EQ(page->segments()[1].viewController, episodes);
}

TEST_F(TopChartsTest, TabletShowsThreeChartsSideBySide) {
    // Comes before the page is opened, so that its first layout is already the wide one.
    useTablet();
    open();
    answer(charts({"Podcasts", "Episodes", "Apps"}));
    EXPECT_EQ(firstPlaces(), (Texts{"Podcasts", "Episodes", "Apps"}));
    EXPECT_TRUE(page->selectorControl().isHidden());
    auto columns = shown();
    ui::EdgeInsets margins = page->pageMarginInsets();
    EXPECT_EQ(columns[0]->view().frame().x, margins.left);
    // Column widths and gaps add up in floating point, so the right edge may miss the exact value
    // by a tiny fraction.
    EXPECT_NEAR(columns[2]->view().frame().maxX(), 1024 - margins.right, 0.001);
    EXPECT_NEAR(columns[1]->view().frame().x - columns[0]->view().frame().maxX(), page->pageColumnMargin(), 0.001);
    for (const auto& column : columns) {
        // Each column behaves like a narrow page although the window is wide. Its own margin is
        // zero because the page already leaves room around the columns.
        EXPECT_EQ(column->traitCollection().horizontalSizeClass, ui::SizeClass::compact);
        EXPECT_EQ(column->pageMarginInsets().left, 0);
    }
    EXPECT_TRUE(label(columns[2]->view(), "Top Apps"));

    // The first chart belongs on the right in this direction, so the list read from the left is
    // reversed.
    ui::Device::current().setLayoutDirection(ui::LayoutDirection::rightToLeft);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(firstPlaces(), (Texts{"Apps", "Episodes", "Podcasts"}));
    ui::Device::current().setLayoutDirection(ui::LayoutDirection::leftToRight);

    // Still a tablet, but too narrow for three columns: the width decides, not the idiom alone.
    // The headings go and the selector takes over.
    resize({375, 768}, ui::InterfaceIdiom::tablet);
    EXPECT_EQ(firstPlaces(), Texts{"Podcasts"});
    EXPECT_FALSE(label(page->view(), "Top Podcasts"));
    // Selecting a single chart must not disturb the columns. Once the page is wide again, all
    // three return in their order and with the same controllers.
    tap(*label(page->selectorControl(), "Apps"));
    resize({1024, 768}, ui::InterfaceIdiom::tablet);
    EXPECT_EQ(firstPlaces(), (Texts{"Podcasts", "Episodes", "Apps"}));
    EXPECT_EQ(shown(), columns);
}

TEST_F(TopChartsTest, NewChartsSelectTheirOwnLayout) {
    useTablet();
    open();
    // Four charts are too many for columns even on a wide tablet, so the selector stays and index
    // 3 picks "Games".
    answer(charts({"Podcasts", "Episodes", "Apps", "Games"}, 3));
    EXPECT_EQ(firstPlaces(), Texts{"Games"});
    ASSERT_FALSE(page->selectorControl().isHidden());

    page->categoriesBarButton()->perform();
    ui::MainQueue::runFor(1);
    // Calls the picker's selection method directly, so the category's row need not be visible. The
    // popover must already be presented, which is why time runs after the button is performed.
    auto choose = [&](int row) {
        auto popover = ui::as<ui::NavigationController>(stack->presentedViewController());
        auto picker = ui::as<SelectCategoryViewController>(popover->topViewController());
        picker->didSelectItem(picker->tableView(), {0, row});
        ui::MainQueue::runFor(1);
    };
    choose(1);
    EXPECT_EQ(store->asked.back(), "topCharts store:/comedy");
    answer(charts({"Podcasts", "Episodes"}));
    EXPECT_EQ(firstPlaces(), (Texts{"Podcasts", "Episodes"}));
    // Index 3 from the previous charts would lie outside the two new ones. The selection has to
    // come from the new content.
    EXPECT_EQ(page->selectedIndex(), 0);
    EXPECT_TRUE(page->selectorControl().isHidden());

    page->categoriesBarButton()->perform();
    ui::MainQueue::runFor(1);
    choose(0);
    // Back to four charts, so the page must leave the columns again and show only the selected
    // first chart.
    answer(charts({"Podcasts", "Episodes", "Apps", "Games"}));
    EXPECT_EQ(firstPlaces(), Texts{"Podcasts"});
}

TEST_F(TopChartsTest, CategoriesButtonIsEnabledOnceChartsHaveLoaded) {
    open();
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    EXPECT_FALSE(page->categoriesBarButton()->isEnabled());
    store->fail();
    settle();
    auto shield = ui::as<ErrorShieldView>(page->overlayView());
    ASSERT_TRUE(shield);
    // The last subview is drawn on top, so nothing of the page covers the error.
    EXPECT_EQ(page->view().subviews().back(), shield);
    EXPECT_FALSE(page->categoriesBarButton()->isEnabled());  // there are no categories
    EXPECT_EQ(store->recorder->events().size(), 1u);
    // The retry sends a new request, which the next line answers.
    shield->retryHandler()();
    answer(charts({"Podcasts"}));
    EXPECT_FALSE(page->overlayView());
    EXPECT_EQ(firstPlaces(), Texts{"Podcasts"});
    EXPECT_EQ(page->categoriesBarButton()->title(), "All");

    // An error during an update finds categories already loaded, so unlike after the failed first
    // load the button stays usable.
    page->showUpdateError(make<LoadError>(LoadError::Kind::failed));
    EXPECT_TRUE(page->categoriesBarButton()->isEnabled());

    // The test's own reference and the stack's are both given up. If the page still lives after
    // that, something such as a handler that captures it is keeping it alive.
    Weak<TopChartsPageViewController> left(page);
    page = nullptr;
    stack->setViewControllers({make<ui::ViewController>()});
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(left.lock());
}

TEST_F(TopChartsTest, ChartsWithoutCategoriesDisableTheirButton) {
    auto content = charts({"Podcasts"});
    open(content);
    EXPECT_TRUE(page->categoriesBarButton()->isEnabled());
    // Changes the same object that the first page was given. Opening again makes a new page, which
    // finds the list of categories empty.
    content->categories.clear();
    open(content);
    EXPECT_FALSE(page->categoriesBarButton()->isEnabled());
}

TEST_F(TopChartsTest, AScrollTestNeedsCharts) {
    struct Runner : ui::Object, virtual PerformanceTestRunner {
        // Collects the messages, so the test can tell how often and why a run was refused.
        void failTest(const PerformanceTestCase&, const std::string& message) override { failures.push_back(message); }

        Texts failures;
    };
    auto runner = make<Runner>();
    open();
    double start = clock->time();
    page->runPerformanceTest({}, runner);
    EXPECT_EQ(runner->failures, Texts{"No top chart segments loaded"});
    // Without charts the run fails at once and takes no time on the clock.
    EXPECT_EQ(clock->time(), start);

    answer(charts({"Podcasts", "Episodes"}));
    // Even with no chart selected the run must find one to scroll.
    page->setSelectedIndex(TopChartsPageViewController::noSelectedIndex);
    start = clock->time();
    page->runPerformanceTest({}, runner);
    // The runner is shared by both runs, so the one failure is still that of the first. The second
    // adds none and takes 3 seconds.
    EXPECT_EQ(runner->failures.size(), 1u);
    EXPECT_EQ(clock->time(), start + 3);
}

TEST_F(TopChartsTest, CategoriesAreChosenFromAList) {
    open();
    answer(charts({"Podcasts"}));
    auto openPicker = [&] {
        page->categoriesBarButton()->perform();
        ui::MainQueue::runFor(1);
    };
    openPicker();
    auto pickerStack = ui::as<ui::NavigationController>(stack->presentedViewController());
    ASSERT_TRUE(pickerStack);
    auto picker = ui::as<SelectCategoryViewController>(pickerStack->topViewController());
    // Captures the variable picker by reference, so after the list is opened again and picker is
    // reassigned, this reads rows of the new list.
    auto row = [&](int item) { return ui::as<ui::TableViewCell>(picker->tableView().cellForItem({0, item})); };
    EXPECT_EQ(picker->title(), "Categories");
    EXPECT_EQ(row(0)->accessoryType(), ui::CellAccessory::checkmark);
    // "All" has no artwork and shows no image, not even a placeholder.
    EXPECT_FALSE(row(0)->imageView().image());
    EXPECT_EQ(row(1)->textLabel().text(), "Comedy");
    EXPECT_EQ(row(1)->accessoryType(), ui::CellAccessory::none);
    auto placeholder = row(1)->imageView().image();
    // The placeholder has the same size as the image requested below, so the row need not change
    // its layout when the image arrives.
    EXPECT_EQ(placeholder->size(), ui::Size(22, 22));
    EXPECT_EQ(store->asked.back(), "image goose 22x22");
    store->answer(make<ui::Image>(make<ui::Bitmap>(22, 22)));
    settle();
    EXPECT_NE(row(1)->imageView().image(), placeholder);

    // Counted after the image request, so the numbers below show only what closing the list or
    // choosing a row causes.
    size_t asked = store->asked.size();
    // The button on the right closes the list without a choice, so no charts may be requested.
    picker->navigationItem().rightItem()->perform();
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(stack->presentedViewController());
    EXPECT_EQ(store->asked.size(), asked);

    openPicker();
    // Each opening presents a new stack with a new list, so both have to be looked up again.
    pickerStack = ui::as<ui::NavigationController>(stack->presentedViewController());
    picker = ui::as<SelectCategoryViewController>(pickerStack->topViewController());
    tap(*row(1));
    tap(*row(1));  // ignored while the list is closing
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(stack->presentedViewController());
    // Two taps on "Comedy" lead to a single request.
    EXPECT_EQ(store->asked.size(), asked + 1);
    EXPECT_EQ(store->asked.back(), "topCharts store:/comedy");
}

}  // namespace
}  // namespace quellan
