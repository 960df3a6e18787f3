/*
 * Runs a PageViewController in a test window against a ManualStore, where a request stays open
 * until the test answers or fails it. Typically open() pushes a page that has only an address,
 * answer() delivers its content, and the test then looks at the list, the overlay or the reported
 * events. Other tests hand the presenter a finished Page, so nothing has to be loaded first, or
 * question a ShelfDataSource without showing a page. Taps end in the runner of the ActionPage
 * around the navigation stack, where performed() and the sender show which item was reached. Steps
 * are separated by settle() or runFor() where a result depends on pending work.
 */
#include "kit/actions/DialogActions.h"
#include "kit/models/Annotation.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/RefreshControl.h"
#include "platform/views/ContentUnavailableView.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/shelves/ActionCollectionViewCell.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"
#include "quellan/shelves/InfiniteScrollFooterView.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/shelves/ResizableCell.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Type = ShelfContentType;
using Asked = std::vector<std::string>;

struct ShelfPageTest : ui::WindowTest {
    ShelfPageTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        window->setRootViewController(root);
        settle();
    }

    // Opens a page that has to load its content.
    void open() {
        // With no page but an address, the presenter has to ask the store. Given a Page instead,
        // as in later tests, it has content from the start.
        presenter = make<PagePresenter>(store, nullptr, ui::Url::parse("store:/new"));
        page = make<PageViewController>(presenter, loader);
        stack->push(page, false);
        settle();
    }
    void answer(const Ref<Page>& content) {
        store->answer(content);
        settle();
    }

    static Ref<Action> action(std::string title) {
        auto action = make<Action>();
        action->title = std::move(title);
        return action;
    }
    // Creates a shelf with one item for each letter.
    template <class Item = Lockup>
    static Ref<Shelf> shelf(std::optional<std::string> title, std::string_view letters, Type type = Type::largeLockup) {
        auto shelf = make<Shelf>(type);
        shelf->title = std::move(title);
        // The letter ends up in the action's title, so performed() tells which item was tapped:
        // "open B" is the second item of "AB".
        for (char letter : letters) {
            auto item = make<Item>();
            item->clickAction = action("open " + std::string(1, letter));
            shelf->items.push_back(item);
        }
        return shelf;
    }
    static Ref<Page> pageOf(std::vector<Ref<Shelf>> shelves, std::optional<ui::Url> next = {}) {
        auto page = make<Page>();
        page->title = "New";
        page->shelves = std::move(shelves);
        page->nextPageUrl = std::move(next);
        return page;
    }

    ui::CollectionView& list() const { return page->collectionView(); }
    Ref<ui::CollectionViewCell> cell(int section, int item) const { return list().cellForItem({section, item}); }
    Ref<TitleHeaderView> header(int section) const {
        return ui::as<TitleHeaderView>(list().supplementaryView(ui::sectionHeader, {section, 0}));
    }
    // Sees only a footer that is on screen, so tests scroll to the end before they expect one.
    bool showsFooter() const { return !list().visibleSupplementaryViews(ui::sectionFooter).empty(); }
    std::string performed() const {
        // An empty string means that no action has run. The last action must have a title, because
        // it is read unchecked; the test with a SheetAction compares the sender instead.
        return root->runner->performed.empty() ? "" : *root->runner->performed.back()->title;
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    Ref<PagePresenter> presenter;
    Ref<PageViewController> page;
};

// Loading.

TEST_F(ShelfPageTest, AnErrorIsShownUntilARetry) {
    open();
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    store->fail();
    settle();
    auto shield = ui::as<ErrorShieldView>(page->overlayView());
    ASSERT_TRUE(shield);
    EXPECT_EQ(shield->frame(), page->view().bounds());
    shield->retryHandler()();
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));

    answer(pageOf({shelf("Shows", "AB")}));
    EXPECT_FALSE(page->overlayView());
    EXPECT_EQ(page->title(), "New");
    EXPECT_TRUE(cell(0, 1));
    EXPECT_EQ(store->recorder->events().size(), 4u);  // error, retry, page, loading time

    page->showLoading();  // does not cover existing content
    EXPECT_FALSE(page->overlayView());
}

TEST_F(ShelfPageTest, NextPagesAreLoadedAtTheEnd) {
    open();
    answer(pageOf({shelf("Shows", "ABCDEFGHIJ")}, ui::Url::parse("store:/new/2")));
    auto scrollToEnd = [&] {
        // Going back to the start first makes the second call a real movement, even if the list is
        // already at its end.
        list().setContentOffset({});
        list().setContentOffset({0, list().offsetRange().maxY()});
        settle();
    };
    scrollToEnd();
    EXPECT_EQ(store->asked.back(), "page store:/new/2");
    scrollToEnd();
    ASSERT_TRUE(showsFooter());

    // Until its next prepare(), the layout may still request the footer's view.
    page->hideNextPageLoading();
    EXPECT_TRUE(page->viewForSupplementary(list(), ui::sectionFooter, {0, 0}));
    settle();
    EXPECT_FALSE(showsFooter());
    page->showNextPageLoading();
    scrollToEnd();
    ASSERT_TRUE(showsFooter());

    ui::OutputCapture output;
    store->fail();
    settle();
    EXPECT_FALSE(showsFooter());
    ui::MainQueue::runFor(5);
    scrollToEnd();
    // The second page is requested twice in all: scrolling again while the first request was open
    // added none, and its failure allowed one more.
    EXPECT_EQ(store->asked, (Asked{"page store:/new", "page store:/new/2", "page store:/new/2"}));
    answer(pageOf({shelf("More", "K")}));
    EXPECT_FALSE(showsFooter());
    EXPECT_EQ(list().numberOfSections(), 2);
    scrollToEnd();
    EXPECT_TRUE(cell(1, 0));
}

TEST_F(ShelfPageTest, NextPageOfAShortPageIsLoadedAtOnce) {
    open();
    // One item doesn't fill the list, so the next page is requested without any scrolling. The ten
    // items that follow do fill it, and store:/new/3 isn't requested.
    answer(pageOf({shelf("Shows", "A")}, ui::Url::parse("store:/new/2")));
    answer(pageOf({shelf("More", "ABCDEFGHIJ")}, ui::Url::parse("store:/new/3")));
    EXPECT_EQ(store->asked, (Asked{"page store:/new", "page store:/new/2"}));
    EXPECT_EQ(list().numberOfSections(), 2);
}

TEST_F(ShelfPageTest, PullToRefreshReloadsThePage) {
    open();
    answer(pageOf({shelf("Shows", "A")}));
    store->asked.clear();
    drag({187, 200}, {187, 600});
    EXPECT_EQ(store->asked, Asked{"page store:/new"});
    EXPECT_TRUE(list().refreshControl()->isRefreshing());
    answer(pageOf({shelf("Shows", "AB")}));
    EXPECT_FALSE(list().refreshControl()->isRefreshing());
    EXPECT_EQ(list().numberOfItems(0), 2);
}

TEST_F(ShelfPageTest, AppearanceIsReportedWhenContentIsLoaded) {
    // Page events with an error field are left out, so that the failed loads below don't count as
    // appearances.
    auto appearances = [&] {
        return std::ranges::count_if(store->recorder->events(), [](const MetricsFields& event) {
            return event.at("eventType") == ui::Value("page") && !event.contains("error");
        });
    };
    open();
    for (int attempt = 0; attempt < 2; ++attempt) {
        store->fail();
        settle();
        presenter->reload(true);
    }
    EXPECT_EQ(appearances(), 0);
    // The first answer after two failures reports the appearance; the answer to the following
    // reload must not report it again.
    for (int answers = 0; answers < 2; ++answers) {
        answer(pageOf({shelf("Shows", "A")}));
        EXPECT_EQ(appearances(), 1);
        presenter->reload(true);
    }
}

TEST_F(ShelfPageTest, VisibleItemsStayInPlaceWhenAShelfIsLoadedAboveThem) {
    // Creates a shelf that has only an address and is loaded by a request of its own.
    auto late = [](const std::string& address) {
        auto shelf = make<Shelf>(Type::largeLockup);
        shelf->url = ui::Url::parse(address);
        return shelf;
    };
    // Measures from the visible top of the list rather than from the start of its content, so an
    // equal value means that the item didn't move on screen.
    auto topOf = [&](int section, int item) { return cell(section, item)->frame().y - list().contentOffset().y; };
    open();
    answer(pageOf({late("store:/a"), late("store:/b"), shelf("Shows", "ABCDEFGHIJ"), late("store:/c")}));
    double before = topOf(2, 0);
    // The number is the position in store->asked: 0 is the page itself, 1 to 3 are the late
    // shelves in their order.
    store->answer(shelf("First", "X"), 1);
    settle();
    EXPECT_GT(topOf(2, 0), before);  // not scrolled yet: the new shelf becomes visible

    list().setContentOffset({0, 300});
    settle();
    auto read = list().visibleCells()[1];
    int item = list().indexPath(*read)->item;
    before = topOf(2, item);
    // This shelf is now above the item being read, so the content offset has to make up for its
    // new height. The last shelf is loaded below the item and must not move it either.
    store->answer(shelf("Second", "YZ"), 2);
    store->answer(shelf("Last", "YZ"), 3);
    settle();
    EXPECT_EQ(topOf(2, item), before);
    EXPECT_EQ(list().numberOfItems(1), 2);

    // After a refresh, the second shelf fails to load and is hidden.
    presenter->refresh();
    answer(pageOf({late("store:/a"), late("store:/b"), shelf("Shows", "ABCDEFGHIJ")}));
    EXPECT_EQ(topOf(2, item), before);
    // The refresh has added requests, so the position is counted from the end: the last one
    // belongs to store:/b.
    store->fail(LoadError::Kind::offline, store->asked.size() - 1);
    settle();
    EXPECT_EQ(list().numberOfItems(1), 0);
    EXPECT_EQ(topOf(2, item), before);
}

// Shelves.

// A presenter whose shelves can be replaced.
struct ChangingPresenter : PagePresenter {
    using PagePresenter::PagePresenter;
    using PagePresenter::setShelves;
};

TEST_F(ShelfPageTest, SpaceBetweenShelvesDependsOnBoth) {
    auto hidden = shelf("Hidden", "A");
    hidden->isHidden = true;
    struct {
        std::string name;
        std::vector<Ref<Shelf>> below;
        // The bottom inset expected for the first shelf: 16 if the next visible shelf has a title,
        // 32 if it has none or there is no such shelf.
        double room;
    } cases[] = {
        {"titled", {shelf("More", "A")}, 16},
        {"untitled", {shelf({}, "A")}, 32},
        {"last", {}, 32},
        {"hidden, then titled", {hidden, shelf("More", "A")}, 16},
        {"hidden at the end", {hidden}, 32},
    };
    open();
    for (auto& [name, below, room] : cases) {
        // The measured shelf goes in front, so it is section 0 in each case and the listed ones
        // follow from section 1.
        below.insert(below.begin(), shelf("Shows", "A"));
        auto source = make<ShelfDataSource>(make<PagePresenter>(store, pageOf(below)));
        EXPECT_EQ(source->insetForSection(0, *page), ui::EdgeInsets(0, 20, room, 20)) << name;
        // Hidden shelves keep their section but have no items. If there is only one shelf, section
        // 1 lies behind the last one and must answer 0 as well.
        EXPECT_EQ(source->numberOfItems(1), name.starts_with("hidden") || below.size() == 1 ? 0 : 1) << name;
    }
    // Today cards have no cell class, which would determine the space.
    auto presenter = make<ChangingPresenter>(store);
    presenter->setShelves({shelf("Shows", "A"), shelf({}, "A", Type::todayCard)});
    EXPECT_EQ(make<ShelfDataSource>(presenter)->bottomInset(0, 1, *page), 32);
}

TEST_F(ShelfPageTest, ColumnsManagedByTheLayoutHaveNoItemSpacing) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    open();
    auto source = make<ShelfDataSource>(make<PagePresenter>(
        store, pageOf({shelf("Shows", "ABC"), shelf<Annotation>("Notes", "ABC", Type::annotation)})));
    EXPECT_EQ(source->minimumInteritemSpacing(0, *page), page->pageColumnMargin());
    EXPECT_EQ(source->minimumInteritemSpacing(1, *page), 0);
    EXPECT_TRUE(source->shouldLayoutManageMultiColumn(1, page->traitCollection()));
    EXPECT_FALSE(source->shouldLayoutManageMultiColumn(0, page->traitCollection()));
    // Two columns: the margins of 52 at both sides and the 30 between the columns leave 890, so
    // 445 for each.
    EXPECT_EQ(source->fittingSize(Type::largeLockup, false, *page, list()).width, (1024 - 2 * 52 - 30) / 2.0);
    EXPECT_EQ(source->fittingSize(Type::largeLockup, true, *page, list()).width, 1024);

    // All items of the last line have no divider, and are therefore less high.
    auto rows = make<ShelfDataSource>(make<PagePresenter>(store, pageOf({shelf("Shows", "ABCD", Type::smallLockup)})));
    // Two columns put A and B on the first line, C and D on the last.
    auto height = [&](int item) { return rows->sizeForItem({0, item}, *page, list()).height; };
    EXPECT_EQ(height(0), height(1));
    EXPECT_GT(height(1), height(2));
    EXPECT_EQ(height(2), height(3));
}

TEST_F(ShelfPageTest, LastLineOfColumnsHasNoSeparators) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    window->setFrame({0, 0, 1024, 768});
    auto links = make<Shelf>(Type::action);
    links->items = {action("A"), action("B"), action("C"), action("D")};
    open();
    answer(pageOf({links}));
    for (int item = 0; item < 4; ++item) {
        auto link = ui::as<ActionCollectionViewCell>(cell(0, item));
        EXPECT_EQ(link->row().separatorView().isHidden(), item >= 2) << item;
    }
}

TEST_F(ShelfPageTest, HeadersShowTitleAndSeeAll) {
    auto first = shelf("Shows", "A"), second = shelf("More shows", "B"), third = shelf("On another ground", "C");
    first->seeAllAction = action("See All");
    third->backgroundColor = ui::Color::tintBlue();
    open();
    answer(pageOf({first, second, third}));
    EXPECT_EQ(header(0)->titleLabel().text(), "Shows");
    EXPECT_EQ(header(0)->frame().height,
              page->headerSize(list(), static_cast<ui::FlowLayout&>(*list().collectionViewLayout()), 0)->height);
    tap(*header(0)->accessoryView());
    EXPECT_EQ(performed(), "See All");
    EXPECT_FALSE(header(1)->accessoryView());
    // A separator divides neighbors on the same ground. Before the third shelf, the change of
    // color does this, so its header has none.
    EXPECT_TRUE(header(1)->hasSeparator());
    list().setContentOffset({0, 300});
    settle();
    EXPECT_FALSE(header(2)->hasSeparator());
    EXPECT_EQ(header(2)->backgroundColor(), ui::Color::tintBlue());
    EXPECT_EQ(cell(2, 0)->backgroundColor(), ui::Color::tintBlue());

    // Hidden shelves are ignored when adjacent background colors are compared.
    third->isHidden = true;
    auto source = make<ShelfDataSource>(make<PagePresenter>(store, pageOf({third, first, third, second})));
    for (int section : {1, 3}) EXPECT_TRUE(source->headerStyle(section).hasSeparator) << section;
}

TEST_F(ShelfPageTest, VisibleViewsAdaptToNewNeighbors) {
    auto late = shelf("Late", "A"), shows = shelf("Shows", "B"), links = make<Shelf>(Type::action);
    links->items = {action("First"), action("Last")};
    late->isHidden = true;
    auto changing = make<ChangingPresenter>(store, pageOf({late, shows, links}));
    page = make<PageViewController>(changing, loader);
    stack->push(page, false);
    settle();
    auto title = header(1);
    auto link = [&](int item) { return ui::as<ActionCollectionViewCell>(cell(2, item)); };
    // Kept to check that these same views adapt, rather than being replaced by new ones.
    auto first = link(0), last = link(1);
    ASSERT_TRUE(title && first && last);
    EXPECT_FALSE(title->hasSeparator()) << "the bar above has a separator";
    EXPECT_FALSE(first->row().separatorView().isHidden());
    EXPECT_TRUE(last->row().separatorView().isHidden());

    auto shown = shelf("Late", "A"), more = make<Shelf>(Type::action);
    changing->setShelves({shown, shows, links});
    // Only section 0 is reloaded, yet the header of section 1 has to gain a separator, since it
    // now has a visible shelf above it.
    page->reloadShelves({0});
    more->items = links->items;
    more->items.push_back(action("New"));
    // The new shelf is set before the list is told about the insertion, since the item count of
    // the data source has to include the new item by then.
    changing->setShelves({shown, shows, more});
    list().insertItems({{2, 2}});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(header(1), title);
    EXPECT_TRUE(title->hasSeparator());
    EXPECT_FALSE(last->row().separatorView().isHidden());
}

// Taps.

TEST_F(ShelfPageTest, PathsOfThePresenterAreConvertedForTheList) {
    auto bricks = shelf<Brick>("Bricks", "XYZ", Type::brick), links = make<Shelf>(Type::editableAction);
    auto sheet = make<SheetAction>();
    ui::as<Brick>(bricks->items[1])->clickAction = sheet;
    links->items = {action("First"), sheet};
    links->isHorizontal = true;  // not supported by editableAction, thus ignored
    presenter = make<PagePresenter>(store, pageOf({bricks, links}));
    page = make<PageViewController>(presenter, loader);
    stack->push(page, false);
    settle();
    // A horizontal shelf is a single cell of the list, and its items are views inside that cell.
    // The presenter's path {0, 1} therefore means view 1 in cell {0, 0}, while {1, 1} of the
    // vertical shelf is also its path in the list.
    auto row = ui::as<HorizontalShelfCollectionViewCell>(cell(0, 0))->shelfView();
    presenter->didSelectItem({0, 1});
    EXPECT_EQ(root->runner->sender, row->viewForItem(1));
    presenter->didSelectItem({1, 1});
    EXPECT_TRUE(cell(1, 1));
    EXPECT_EQ(root->runner->sender, cell(1, 1));
}

TEST_F(ShelfPageTest, TapsAfterInsertionsReachTheRightItem) {
    auto bricks = shelf<Brick>("Bricks", "XYZ", Type::brick);
    auto shows = shelf("Shows", "AB");
    shows->seeAllAction = action("See All");
    auto changing = make<ChangingPresenter>(store, pageOf({bricks, shows}));
    page = make<PageViewController>(changing, loader);
    stack->push(page, false);
    settle();
    tap(*cell(1, 0));
    EXPECT_EQ(performed(), "open A");
    EXPECT_TRUE(list().indexPathsForSelectedItems().empty());

    auto row = ui::as<HorizontalShelfCollectionViewCell>(cell(0, 0))->shelfView();
    auto title = header(1);
    tap(*row->viewForItem(1));
    EXPECT_EQ(performed(), "open Y");

    // After an insertion above them, the visible cells have new paths, but are not configured again.
    auto news = shelf("News", "N");
    // The shelves and the sections change in one batch, so that the section count matches the
    // presenter's when the list applies the changes. The bricks move from section 0 to 1, the
    // shows from 1 to 2.
    list().performBatchUpdates([&] {
        changing->setShelves({news, bricks, shows});
        list().insertSections({0});
    });
    ui::MainQueue::runFor(1);
    // row and title were obtained before the insertion. A path stored in them at that time would
    // now lead to the wrong shelf, as section 0 is the news and section 1 the bricks.
    tap(*row->viewForItem(0));
    EXPECT_EQ(performed(), "open X");
    title->accessoryAction()();
    EXPECT_EQ(performed(), "See All");
    EXPECT_EQ(root->runner->sender, shows);

    // Taps on removed cells do nothing.
    root->runner->performed.clear();
    list().performBatchUpdates([&] {
        changing->setShelves({news});
        list().deleteSections({1, 2});
    });
    tap(*row->viewForItem(0));
    title->accessoryAction()();
    // The actions were cleared before the taps, because performed() returns the last one; only
    // then does an empty result prove that neither tap ran an action.
    EXPECT_EQ(performed(), "");
}

// A resizable cell that counts how often it has been configured.
struct GrowingCell : ui::CollectionViewCell, AnyModelView, ResizableCell {
    void applyModel(ModelProtocol&, ModelViewLayoutAxis, bool isLastItem, const Hints&,
                    const PageTraitEnvironment&) override {
        ++fillings;
        isLast = isLastItem;
    }
    void didSelectModel(ModelProtocol&) override {}
    // Keeps the handler, so that a test can report a new size without any real change of the cell,
    // and can see whether the page has removed it.
    void setIntrinsicSizeChangeHandler(std::function<void()> handler) override { sizeChanged = std::move(handler); }

    int fillings = 0;
    bool isLast = false;
    std::function<void()> sizeChanged;
};

struct GrowingShelves : ShelfDataSource {
    using ShelfDataSource::ShelfDataSource;
    Ref<ui::CollectionViewCell> cellForItem(ui::IndexPath path, ui::CollectionView&) override {
        // Returns one of two fixed cells by item and ignores the section, so it suits only a
        // single shelf of at most two items.
        return cells[path.item];
    }

    std::vector<Ref<GrowingCell>> cells{make<GrowingCell>(), make<GrowingCell>()};
};

struct GrowingPage : BaseShelfViewController {
    GrowingPage(const Ref<PagePresenter>& presenter, const Ref<ArtworkLoader>& loader,
                const Ref<GrowingShelves>& shelves)
        : BaseShelfViewController(presenter, loader, shelves) {}
};

TEST_F(ShelfPageTest, ResizedCellIsReloaded) {
    presenter = make<PagePresenter>(store, pageOf({shelf("Shows", "AB")}));
    auto shelves = make<GrowingShelves>(presenter);
    stack->push(make<GrowingPage>(presenter, loader, shelves), false);
    settle();
    auto [first, last] = std::pair(shelves->cells[0], shelves->cells[1]);
    EXPECT_FALSE(first->isLast);
    EXPECT_TRUE(last->isLast);
    // Both cells have been configured equally often so far, so the count of one serves as the
    // start value for both.
    int fillings = last->fillings;
    first->sizeChanged();
    settle();
    EXPECT_EQ(first->fillings, fillings + 1);
    EXPECT_EQ(last->fillings, fillings);
    stack->setViewControllers({});
    settle();
    // The local shelves still own the cells after the page has left the stack. A handler left in
    // them could call a page that no longer exists.
    EXPECT_FALSE(first->sizeChanged);
}

// Composite pages and page lifetime.

struct Composite : ui::Object, CompositeViewControllerDelegate {
    void setChildHeight(double height, ui::ViewController&) override { heights.push_back(height); }
    void showChildLoading(ui::ViewController&) override { calls.push_back("loading"); }
    void hideChildLoading(ui::ViewController&) override { calls.push_back("loaded"); }
    void showChildUpdateError(const Ref<ui::Error>&, ui::ViewController&) override { calls.push_back("error"); }

    Asked calls;
    std::vector<double> heights;
};

TEST_F(ShelfPageTest, CompositePageDisplaysLoadingAndErrorsOfItsChild) {
    auto composite = make<Composite>();
    presenter = make<PagePresenter>(store, nullptr, ui::Url::parse("store:/related"));
    page = make<PageViewController>(presenter, loader);
    // Set before the page is shown, so that the first loading is already reported to the
    // composite.
    page->setDelegate(composite);
    stack->push(page, false);
    settle();
    store->fail();
    settle();
    presenter->reload(true);
    answer(pageOf({shelf("Shows", "AB")}));
    // Opening gives the first loading, the failure ends it and reports the error, and the reload
    // gives the second pair.
    EXPECT_EQ(composite->calls, (Asked{"loading", "loaded", "error", "loading", "loaded"}));
    EXPECT_FALSE(page->overlayView());
    EXPECT_EQ(composite->heights.back(), list().contentSize().height);
    EXPECT_GT(composite->heights.back(), 300);

    // The page doesn't keep its delegate alive. Once the composite is gone, the page shows errors
    // in an overlay of its own again.
    composite = nullptr;
    page->showUpdateError(make<LoadError>(LoadError::Kind::failed));
    EXPECT_TRUE(page->overlayView());
}

TEST_F(ShelfPageTest, ClosedPageIsReleased) {
    open();
    auto content =
        pageOf({shelf("Shows", "AB"), shelf<Brick>("Bricks", "XYZ", Type::brick)}, ui::Url::parse("store:/new/2"));
    content->uberArtwork = make<Artwork>();
    content->uberArtwork->urlTemplate = "cave";
    content->uberArtwork->width = content->uberArtwork->height = 100;
    answer(content);
    Weak<ui::Object> left[] = {page, presenter, page->collectionView()};
    stack->pop(false);
    stack->setViewControllers({});
    // The fixture's own references must go too, otherwise lock() would still succeed. The waiting
    // below gives pending work time to drop any that it holds.
    page = nullptr;
    presenter = nullptr;
    ui::MainQueue::runFor(1);
    for (const auto& object : left) EXPECT_FALSE(object.lock());
}

}  // namespace
}  // namespace quellan
