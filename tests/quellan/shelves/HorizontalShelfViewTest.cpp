/*
 * Checks a horizontally scrolling shelf inside a vertically scrolling page, using simulated
 * touches and offsets set by hand. The shelf takes its geometry, item count and cells from Items,
 * reports cells that come and go to Displayed, and has their videos registered with the
 * coordinator of the surrounding Page. These helpers fail a test themselves when an item is
 * announced twice, or ended without having been announced. A changed count or geometry shows its
 * effect after show(), or after reloadData() followed by settle().
 */
#include "quellan/shelves/HorizontalShelfView.h"

#include <set>

#include "platform/base/Application.h"
#include "platform/text/Label.h"
#include "quellan/video/VideoPlaybackCoordinator.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Point;
using ui::Rect;
using ui::Size;

// Displays the item's number. Can be registered like a cell with a video.
struct Cell : ui::CollectionViewCell, virtual VideoViewProviding {
    Cell() { contentView().addSubview(label); }
    // An empty reference is enough, because the tests only look at which cells are registered.
    Ref<VideoView> videoView() const override { return {}; }
    void layoutSubviews() override { label->setFrame(contentView().bounds()); }

    const Ref<ui::Label> label = make<ui::Label>();
};

struct Items : ui::Object, virtual HorizontalShelfDataSource {
    const HorizontalShelfLayout& layout() const override { return geometry; }
    int numberOfItems() const override { return count; }
    Ref<ui::CollectionViewCell> makeView() override {
        ++made;
        return make<Cell>();
    }
    void configure(ui::CollectionViewCell& view, int index) override {
        ++configured;
        // The reference cast throws std::bad_cast if the shelf passes a view that is not a Cell,
        // so mixed-up views cannot go unnoticed.
        dynamic_cast<Cell&>(view).label->setText(std::to_string(index));
    }
    void prepareForReuse(ui::CollectionViewCell&) override {}
    void apply(HorizontalShelfSelectionState state, ui::CollectionViewCell& view) override {
        view.setHighlighted(state == HorizontalShelfSelectionState::highlighted);
        view.setSelected(state == HorizontalShelfSelectionState::selected);
    }

    // Margins are given as top, left, bottom, right, followed by item size and spacing. Item i
    // therefore begins at 20 + 150 * i, and 40 items are 20 + 40 * 150 - 10 + 20 = 6030 wide,
    // which makes 6030 - 375 = 5655 the last offset.
    HorizontalShelfLayout geometry{{0, 20, 0, 20}, {140, 100}, {10, 0}};
    int count = 40, made = 0, configured = 0;
};

// Records the items between willDisplay() and didEndDisplaying().
struct Displayed : ui::Object, virtual HorizontalShelfDelegate {
    void willDisplay(ui::CollectionViewCell&, int index) override { EXPECT_TRUE(items.insert(index).second); }
    void didEndDisplaying(ui::CollectionViewCell&, int index) override { EXPECT_TRUE(items.erase(index)); }

    std::set<int> items;
};

struct Videos : VideoPlaybackCoordinator {
    Videos() : VideoPlaybackCoordinator(nullptr) {}
    void registerVideo(const Ref<VideoViewProviding>& shown) override { EXPECT_TRUE(registered.insert(shown).second); }
    void unregisterVideo(const Ref<VideoViewProviding>& gone) override { EXPECT_TRUE(registered.erase(gone)); }

    // Ordered by address, so two entries are equal only if they are the same cell.
    std::set<Ref<VideoViewProviding>, decltype([](const auto& a, const auto& b) { return a.get() < b.get(); })>
        registered;
};

struct Page : ui::ScrollView, virtual VideoPlaybackCoordinatorProvider {
    using ScrollView::ScrollView;
    Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const override { return videos; }

    const Ref<Videos> videos = make<Videos>();
};

struct HorizontalShelfViewTest : ui::WindowTest {
    // The delegate is set before the first show(), so that displayed knows the items from the
    // start.
    HorizontalShelfViewTest() {
        page->setContentSize({375, 3000});
        page->addSubview(shelf);
        window->addSubview(page);
        shelf->setHorizontalShelfDelegate(displayed);
        shelf->setSnapToColumnAfterScrolling(true);
        show();
    }

    // Must be called again after a change of geometry, because the frame's height is derived from
    // it.
    void show() {
        shelf->setFrame({0, 200, 375, items->geometry.height()});
        shelf->reloadData();
        settle();
    }

    // The numbers displayed at the top of each visible column, from left to right.
    std::string seen() const {
        // Keyed by the left edge in the window, so the result does not depend on the order of the
        // subviews, which changes as cells are recycled.
        std::map<double, std::string> texts;
        for (const auto& each : shelf->subviews()) {
            Rect frame = ui::convertRect(each->bounds(), each.get(), nullptr);
            // Skips cells that merely touch an edge, and lower rows, which begin below the shelf's
            // top at 200. This holds while the page is not scrolled and the top margin is 0.
            if (each->isHidden() || frame.maxX() <= 0 || frame.x >= 375 || frame.y > 200) continue;
            texts[frame.x] = *ui::as<Cell>(each)->label->text();
        }
        std::string row;
        for (const auto& [x, text] : texts) row += (row.empty() ? "" : " ") + text;
        return row;
    }

    // Declared before the shelf, because members are initialized in this order and the shelf is
    // constructed with the items.
    const Ref<Items> items = make<Items>();
    const Ref<Displayed> displayed = make<Displayed>();
    const Ref<HorizontalShelfView> shelf = make<HorizontalShelfView>(items);
    const Ref<Page> page = make<Page>(Rect(0, 0, 375, 667));
};

TEST_F(HorizontalShelfViewTest, ScrollingRecyclesCellsAndLeavesNoGap) {
    for (int rows : {1, 3}) {
        SCOPED_TRACE(rows);
        items->geometry.rowsPerColumn = rows;
        items->geometry.contentMargin.left = 120;  // a column that scrolls over a wide margin must stay visible
        show();
        // At 500, columns 2 to 5 are in sight, with left edges from -80 to 370. Four is the most
        // that fit, so the cells made by now should suffice for the whole sweep and the reload
        // after it.
        shelf->setContentOffset({500, 0});
        settle();
        int made = items->made;
        // Steps much smaller than a column bring cells to many partly visible positions at both
        // edges.
        for (double x = 0; x <= shelf->offsetRange().maxX(); x += 35) {
            shelf->setContentOffset({x, 0});
            settle();
            for (int index = 0; index < items->count; index += rows) {
                // The integer division gives the column: with three rows, item 6 is in column 2
                // and begins at 120 + 300 - x.
                double left = 120 + index / rows * 150.0 - x;
                bool isInSight = left + 140 > 0 && left < 375;
                // Only one direction is required, as an item just out of sight may have a view
                // too.
                EXPECT_TRUE(!isInSight || shelf->viewForItem(index)) << index << " at " << x;
            }
            // At most four columns can be in sight, so this leaves room for three more that are
            // kept ready beyond the edges.
            ASSERT_LE(displayed->items.size(), 7U * rows);
            EXPECT_EQ(page->videos->registered.size(), displayed->items.size());
        }
        shelf->reloadData();
        settle();
        EXPECT_EQ(items->made, made);
    }
}

TEST_F(HorizontalShelfViewTest, ItemsAreArrangedInColumns) {
    items->geometry = {{5, 20, 7, 20}, {140, 60}, {10, 8}, true, 2};
    items->count = 5;
    show();
    // Five items in two rows need three columns. The last column has no gap after it, hence the -
    // 10.
    EXPECT_EQ(shelf->contentSize(), Size(20 + 3 * 150 - 10 + 20, 5 + 60 + 8 + 60 + 7));
    // Items fill a column from top to bottom before the next one begins. The upper frames are 68
    // high because they include the row spacing of 8, so a touch between two rows still belongs to
    // an item.
    const Rect frames[] = {
        {20, 5, 140, 68}, {20, 73, 140, 60}, {170, 5, 140, 68}, {170, 73, 140, 60}, {320, 5, 140, 68}};
    for (int index = 0; index < 5; ++index) {
        EXPECT_EQ(shelf->viewForItem(index)->frame(), frames[index]) << index;
        EXPECT_EQ(shelf->indexForItem(frames[index].center()), index);
    }
    // Item 5 would be here, but the third column holds item 4 alone. The next two points are in
    // the left margin and below the content, which is 140 high.
    EXPECT_FALSE(shelf->indexForItem({330, 80})) << "an empty place";
    EXPECT_FALSE(shelf->indexForItem({10, 30}));
    EXPECT_FALSE(shelf->indexForItem({30, 200}));
}

TEST_F(HorizontalShelfViewTest, ReloadWithFewerItemsCorrectsTheOffset) {
    shelf->setContentOffset({3000, 0});
    settle();
    shelf->selectItem(21);
    EXPECT_TRUE(shelf->viewForItem(21)->isSelected());

    items->count = 4;
    shelf->reloadData();
    settle();
    EXPECT_EQ(shelf->contentOffset().x, 20 + 4 * 150 - 10 + 20 - 375);
    EXPECT_EQ(seen(), "1 2 3");
    // Item 0 ends at 160 - 255 = -95 and is out of sight, but it still counts as displayed because
    // the shelf keeps it ready next to the visible ones.
    EXPECT_EQ(displayed->items, (std::set{0, 1, 2, 3}));
    // Cells are reused for other items, so a selection must not travel along with its former cell.
    for (int index : displayed->items) EXPECT_FALSE(shelf->viewForItem(index)->isSelected());

    items->count = 0;
    shelf->reloadData();
    settle();
    EXPECT_EQ(shelf->contentOffset().x, 0);
    EXPECT_TRUE(displayed->items.empty());
    EXPECT_TRUE(page->videos->registered.empty());

    // Item 21 exists again, but the selection it had before the reloads must not come back with
    // it.
    items->count = 40;
    shelf->reloadData();
    shelf->setContentOffset({3000, 0});
    settle();
    EXPECT_FALSE(shelf->viewForItem(21)->isSelected());
}

// In another view, a playing video would be interrupted.
TEST_F(HorizontalShelfViewTest, ItemsKeepTheirViewsInAReload) {
    shelf->setContentOffset({3000, 0});
    settle();
    // All run on the same shelf, one after the other, so each begins in the state that the
    // previous one left.
    const std::function<void()> reloads[] = {
        [&] { shelf->reloadData(); },
        [&] {
            shelf->endDisplay();
            shelf->reloadData();
        },
        [&] {
            shelf->endDisplay();
            // 160 is more than one column, so some items leave and others arrive while those in
            // between should keep their views.
            shelf->setContentOffset({shelf->contentOffset().x - 160, 0});
        },
        [&] {
            items->count = 22;  // the scroll offset decreases a little
            shelf->reloadData();
        },
    };
    for (const auto& reload : reloads) {
        // The references keep the former views alive, so a new view cannot get the address of an
        // old one and pass the comparison below by chance.
        std::map<int, Ref<ui::View>> former;
        for (int index : displayed->items) former[index] = shelf->viewForItem(index);
        int configured = items->configured;
        reload();
        settle();
        // Each displayed item is configured exactly once per reload, even if it keeps its view.
        EXPECT_EQ(items->configured, configured + int(displayed->items.size()));
        for (int index : displayed->items) {
            EXPECT_TRUE(!former.contains(index) || shelf->viewForItem(index) == former[index]) << index;
        }
    }
}

TEST_F(HorizontalShelfViewTest, TapsSelectTheTouchedItem) {
    std::vector<int> selected;
    bool isCleared = true;
    // The handler's result decides what happens to the selection: true clears it after the call,
    // false leaves the item selected.
    shelf->setDidSelectHandler([&](int index) {
        selected.push_back(index);
        EXPECT_TRUE(shelf->viewForItem(index)->isSelected());
        return isCleared;
    });
    ui::Touch& touch = ui::Window::touchDown({200, 250});
    EXPECT_TRUE(shelf->viewForItem(1)->isHighlighted());
    tap(Point{50, 250});  // a second finger is ignored
    ui::Window::touchUp(touch, {200, 250});
    EXPECT_EQ(selected, std::vector{1});
    EXPECT_FALSE(shelf->viewForItem(1)->isHighlighted() || shelf->viewForItem(1)->isSelected());

    isCleared = false;
    tap(Point{50, 250});
    EXPECT_TRUE(shelf->viewForItem(0)->isSelected());
    // Items 0 and 1 cover 20 to 160 and 170 to 310, so 165 hits neither. Such a tap clears the
    // selection without calling the handler.
    tap(Point{165, 250});
    EXPECT_FALSE(shelf->viewForItem(0)->isSelected()) << "the gap between two items";
    EXPECT_EQ(selected, (std::vector{1, 0}));

    // The touched item is removed or reloaded during the touch.
    ui::Touch& late = ui::Window::touchDown({200, 250});
    // No reload follows, so the cell of item 1 is still under the finger although the data no
    // longer has that item. The handler must not receive its index.
    items->count = 1;
    ui::Window::touchUp(late, {200, 250});
    ui::Touch& reloaded = ui::Window::touchDown({50, 250});
    // Item 0 still exists here, but a reload ends the touch anyway, since the item may now show
    // something else.
    shelf->reloadData();
    settle();
    ui::Window::touchUp(reloaded, {50, 250});
    EXPECT_EQ(selected, (std::vector{1, 0}));
}

TEST_F(HorizontalShelfViewTest, ReloadCancelsAPressedButton) {
    auto button = make<ui::Control>(Rect(0, 0, 140, 100));
    int taps = 0;
    button->addTarget(window, ui::ControlEvent::touchUpInside, [&](ui::Control&) { ++taps; });
    shelf->viewForItem(0)->contentView().addSubview(button);
    tap(*button);
    EXPECT_EQ(taps, 1);
    // A reload keeps the view of item 0, so the button is still under the finger when it is
    // lifted. That taps stays at 1 shows that the reload itself cancels the press.
    ui::Touch& finger = ui::Window::touchDown(middle(*button));
    shelf->reloadData();
    settle();
    ui::Window::touchUp(finger, middle(*button));
    EXPECT_EQ(taps, 1);
}

TEST_F(HorizontalShelfViewTest, TheSelectionHandlerMayReleaseTheShelf) {
    auto other = make<HorizontalShelfView>(items);
    other->setFrame({0, 400, 375, 100});
    page->addSubview(other);
    settle();
    // The handler replaces itself, removes the shelf and drops the test's reference, and still has
    // to return a value. The shelf may therefore rely on neither its stored handler nor its owner
    // during the call.
    other->setDidSelectHandler([&](int) {
        other->setDidSelectHandler(nullptr);
        other->removeFromSuperview();
        other = nullptr;
        return true;
    });
    tap(Point{50, 450});
    EXPECT_FALSE(other);
}

TEST_F(HorizontalShelfViewTest, DragsScrollTheShelfOrThePage) {
    int taps = 0;
    shelf->setDidSelectHandler([&](int) { return ++taps > 0; });
    // The finger moves 120 to the left but only 20 down, so the drag belongs to the shelf, which
    // then goes on to the next column at 150.
    drag({300, 250}, {180, 270}, 1);
    ui::MainQueue::runFor(2);
    EXPECT_EQ(shelf->contentOffset(), Point(150, 0));
    EXPECT_EQ(page->contentOffset().y, 0);

    // Mostly vertical, so the page scrolls and the shelf stays on its column.
    drag({300, 250}, {280, 150});
    ui::MainQueue::runFor(2);
    EXPECT_EQ(shelf->contentOffset(), Point(150, 0));
    EXPECT_GT(page->contentOffset().y, 50);
    // Brings the shelf back under the touches at y = 250.
    page->setContentOffset({});

    drag({300, 250}, {100, 250}, 0.1);
    ui::MainQueue::runFor(0.1);
    ASSERT_TRUE(shelf->isDecelerating());
    tap(Point{200, 250});  // stops the deceleration
    EXPECT_EQ(taps, 0);
    ui::MainQueue::runFor(2);
    // Offsets that are multiples of 150 place a column exactly behind the left margin.
    EXPECT_EQ(std::fmod(shelf->contentOffset().x, 150), 0);
}

TEST_F(HorizontalShelfViewTest, DragsSnapToColumns) {
    // Asks the scroll delegate directly where a drag would come to rest. The point goes in as the
    // expected target and comes back corrected.
    auto rest = [&](double speed, double target) {
        Point point{target, 0};
        shelf->delegate().lock()->willEndDragging(*shelf, {speed, 0}, point);
        return point.x;
    };
    // The order matters, because the shelf remembers the direction of the last drag. In the fourth
    // case the flick back before it turns 310 into 300 instead of 450. In the last case the drag
    // back at 300 still counts, not the later ones to the start and the end.
    struct {
        double speed, target, rest;
        const char* what;
    } cases[] = {
        {0, 310, 450, "without velocity, the first drag goes forward"},
        {1, 310, 450, "flick"},
        {-1, 310, 300, "flick back"},
        {0, 310, 300, "without velocity, in the direction of the previous drag"},
        {1, 300, 450, "on a column"},
        {-1, 300, 300, "on a column, back"},
        {-1, 0, 0, "start"},
        {1, 5655, 5655, "end"},
        {0, 310, 300, "drags to either end do not count as the previous drag"},
    };
    for (const auto& each : cases) EXPECT_EQ(rest(each.speed, each.target), each.rest) << each.what;
    shelf->setSnapToColumnAfterScrolling(false);
    EXPECT_EQ(rest(1, 310), 310);
}

TEST_F(HorizontalShelfViewTest, ShelfIsMirroredInRightToLeftLanguages) {
    EXPECT_EQ(seen(), "0 1 2");
    ui::Device::current().setLayoutDirection(ui::LayoutDirection::rightToLeft);
    settle();
    EXPECT_EQ(seen(), "2 1 0");
    Rect text{0, 0, 30, 100};
    // Item 0 begins at 375 - 20 - 140 = 215 in the window. If its content were mirrored as well,
    // the rectangle would begin at 325.
    EXPECT_EQ(ui::convertRect(text, shelf->viewForItem(0).get(), nullptr), Rect(375 - 20 - 140, 200, 30, 100))
        << "items are not mirrored themselves";

    std::optional<int> selected;
    shelf->setDidSelectHandler([&](int index) { return selected = index, true; });
    tap(Point{300, 250});
    EXPECT_EQ(selected, 0);
    // A drag to the right goes forward here. At offset 150, a strip of item 0 that is 10 wide
    // remains at the right edge.
    drag({100, 250}, {220, 250}, 1);
    ui::MainQueue::runFor(2);
    EXPECT_EQ(seen(), "3 2 1 0");
}

TEST_F(HorizontalShelfViewTest, FirstColumnStaysVisibleWhenTheItemSizeChanges) {
    shelf->setContentOffset({450, 0});
    settle();
    // Columns are now 210 apart instead of 150. Column 3 was first at 3 * 150 = 450, so the offset
    // has to become 3 * 210 = 630.
    items->geometry.itemSize.width = 200;
    show();
    EXPECT_EQ(shelf->contentOffset().x, 630);
    EXPECT_EQ(seen(), "2 3 4");
}

TEST_F(HorizontalShelfViewTest, LowMemoryDropsHiddenCellsUnlessTheRowIsTouched) {
    // Ends the display but leaves the cells as subviews, which are then free to be dropped. A
    // finger on the row must prevent this until it is lifted.
    shelf->endDisplay();
    ui::Touch& touch = ui::Window::touchDown({50, 250});
    ui::Application::reportLowMemory();
    EXPECT_FALSE(shelf->subviews().empty());
    ui::Window::touchUp(touch, {50, 250});
    ui::Application::reportLowMemory();
    EXPECT_TRUE(shelf->subviews().empty());
}

}  // namespace
}  // namespace quellan
