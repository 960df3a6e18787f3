/*
 * Covers what a list with several pages needs: a coordinator that asks the presenter for the next
 * page near the end and holds back blocks while the list decelerates, a footer with a spinner, and
 * performUpdates(), which carries a presenter's changes over to a list. Pages and Letters supply
 * the state that these parts query. The updates are checked by comparing the letters stored in the
 * visible cells with the changed data.
 */
#include "platform/controls/ActivityIndicator.h"
#include "platform/lists/TableView.h"
#include "quellan/shelves/InfiniteScrollCoordinator.h"
#include "quellan/shelves/InfiniteScrollFooterView.h"
#include "quellan/shelves/PresenterUpdates.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Point;
using ui::Rect;

struct Pages : ui::Object, virtual PaginatedPresenter {
    bool isLoading() const override { return isBusy; }
    bool hasNextPage() const override { return hasMore; }
    void loadNextPage() override { ++asked; }

    bool isBusy = false, hasMore = true;
    int asked = 0;
};

struct ScrollCoordinatorTest : ui::WindowTest {};

TEST_F(ScrollCoordinatorTest, NextPageIsLoadedNearTheEnd) {
    // The list is 600 high. With a content of 2000 it asks from 900 on, where 2000 - 900 - 600 =
    // 500 are left below. A content of 500 is shorter than the list, and there the lower edge has
    // to reach the content's end, which happens at -100 + 600 = 500.
    struct {
        double content, offset;
        bool asks;
        bool isBusy = false, hasMore = true, isEnabled = true;
    } cases[] = {
        {2000, 900, true},
        {2000, 899, false},
        {400, 0, true},
        {500, -101, false},
        {500, -100, true},
        {2000, 1400, false, true},
        {2000, 1400, false, false, false},
        {2000, 1400, false, false, true, false},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(testing::Message() << each.content << " at " << each.offset);
        auto pages = make<Pages>();
        pages->isBusy = each.isBusy, pages->hasMore = each.hasMore;
        auto coordinator = make<InfiniteScrollCoordinator>(pages);
        coordinator->setEnabled(each.isEnabled);
        auto list = make<ui::ScrollView>(Rect(0, 0, 300, 600));
        list->setContentSize({300, each.content});
        list->setContentOffset({0, each.offset});
        coordinator->didScroll(*list);
        // The bool converts to 0 or 1, so this also rules out a second request.
        EXPECT_EQ(pages->asked, each.asks);
        // The test gives up its presenter, and another scroll must still work without that
        // reference.
        pages = nullptr;
        coordinator->didScroll(*list);
    }
}

TEST_F(ScrollCoordinatorTest, BlocksRunAfterDeceleration) {
    auto coordinator = make<InfiniteScrollCoordinator>(make<Pages>());
    // The list has only one delegate, so this one passes the scroll events on to the coordinator.
    auto all = make<ScrollViewDelegateCoordinator>();
    all->addScrollCoordinator(coordinator);
    auto list = make<ui::ScrollView>(Rect(0, 0, 300, 600));
    list->setContentSize({300, 5000});
    list->setDelegate(all);
    window->addSubview(list);

    std::string done;
    // The text is captured by value, because the parameter is gone by the time a delayed block
    // runs.
    auto note = [&](const char* what) { return [&, what] { done += what; }; };
    // The list is at rest, so the block runs immediately.
    coordinator->afterDeceleration(note("at once, "));
    drag({100, 500}, {100, 200}, 0.1);
    coordinator->afterDeceleration([&] {
        done += "first, ";
        // Added while the waiting blocks are already running. The list has stopped by then, so
        // this one runs at once and lands before "second".
        coordinator->afterDeceleration(note("inner, "));
    });
    coordinator->afterDeceleration(note("second"));
    EXPECT_EQ(done, "at once, ");
    ui::MainQueue::runFor(5);
    EXPECT_EQ(done, "at once, first, inner, second");
}

TEST_F(ScrollCoordinatorTest, FooterStopsSpinningWhenRemoved) {
    auto footer = make<InfiniteScrollFooterView>();
    auto& spinner = *footer->subviews().front();
    footer->setFrame({{}, footer->sizeThatFits({375, 0})});
    EXPECT_EQ(footer->frame(), Rect(0, 0, 375, 32));
    window->addSubview(footer);
    settle();
    EXPECT_EQ(spinner.center(), Point(187.5, 16));

    footer->setAnimating(true);
    footer->removeFromSuperview();
    EXPECT_FALSE(footer->isAnimating());
    // Being shown again must not restart the spinner; that takes another setAnimating(true).
    window->addSubview(footer);
    EXPECT_FALSE(footer->isAnimating());
    footer->setAnimating(true);
    footer->prepareForReuse();
    EXPECT_FALSE(footer->isAnimating());
}

// The data of a list that shows one row for each letter.
struct Letters : ui::Object, ui::CollectionViewDataSource {
    int numberOfItems(ui::CollectionView&, int) override { return int(letters.size()); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override {
        auto cell = list.dequeueCell(ui::CollectionViewCell::cellClass.name, path);
        // The tag carries the letter, so that shown() can read it back from the cell without any
        // text view.
        cell->setTag(letters[path.item]);
        return cell;
    }

    std::string letters = "abcd";
};

struct PresenterUpdatesTest : ui::WindowTest {
    void show(ui::CollectionView& list) {
        letters->letters = "abcd";
        list.registerCell(ui::CollectionViewCell::cellClass);
        list.setDataSource(letters);
        list.setFrame({0, 0, 375, 600});
        window->addSubview(list);
        settle();
    }
    static std::string shown(ui::CollectionView& list) {
        std::string letters;
        for (const auto& cell : list.visibleCells()) letters += char(cell->tag());
        return letters;
    }

    const Ref<Letters> letters = make<Letters>();
    // Removed, reloaded and moved items are named by their old positions, inserted ones and the
    // targets of moves by their new ones. From "abcd", d goes, c becomes C and e arrives in front.
    // The move from 1 to 1 is not idle: it puts b right behind e and before a, which gives "ebaC".
    const CollectionPresenterViewUpdates updates{{{CollectionPresenterViewUpdate::Insert{{0, 0}}},
                                                  {CollectionPresenterViewUpdate::Remove{{0, 3}}},
                                                  {CollectionPresenterViewUpdate::Reload{{0, 2}}},
                                                  {CollectionPresenterViewUpdate::Move{{0, 1}, {0, 1}}}}};
    const std::function<void()> applyData = [this] { letters->letters = "ebaC"; };
};

TEST_F(PresenterUpdatesTest, UpdatesChangeCollectionViewsAndTables) {
    bool isDone = false;
    auto done = [&] { isDone = true; };
    auto table = make<ui::TableView>();
    show(*table);
    // A table has applied the data and called done by the time this returns. The collection view
    // further down applies the data at once too, but calls done only after its animation.
    performUpdates(*table, updates, applyData, done);
    EXPECT_TRUE(isDone);
    settle();
    EXPECT_EQ(shown(*table), "ebaC");
    table->removeFromSuperview();

    isDone = false;
    auto list = make<ui::CollectionView>(make<ui::TableLayout>());
    show(*list);
    performUpdates(list.get(), updates, applyData, done);
    EXPECT_FALSE(isDone) << "not before the animation's end";
    EXPECT_EQ(letters->letters, "ebaC");
    ui::MainQueue::runFor(1);
    EXPECT_EQ(shown(*list), "ebaC");
    EXPECT_TRUE(isDone);

    // With an empty set of updates, or without a list, both blocks must still run, and in this
    // order: (0 + 1) * 10 is 10, whereas the reverse would give 1.
    for (ui::CollectionView* each : {list.get(), static_cast<ui::CollectionView*>(nullptr)}) {
        int changes = 0;
        performUpdates(
            each, each ? CollectionPresenterViewUpdates() : updates, [&] { ++changes; }, [&] { changes *= 10; });
        EXPECT_EQ(changes, 10);
    }
}

}  // namespace
}  // namespace quellan
