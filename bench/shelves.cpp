/*
 * Builds a synthetic store page and times two things on it: loading it, and scrolling it frame by
 * frame. Both benchmarks hand the result of newPage() to a StorePage, call load() before anything
 * else, and report times they took themselves. While scrolling, the cells on screen are also
 * collected, to find out how many are still being created once the list should be reusing old
 * ones.
 */
#include <benchmark/benchmark.h>

#include <set>

#include "bench/StorePage.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"

// A page of the store with 200 shelves of 50 items each. Every second shelf is horizontal.

namespace {

using namespace quellan;

constexpr int shelfCount = 200, itemCount = 50;

Ref<ModelProtocol> newItem(ShelfContentType type, int number) {
    std::string title = std::to_string(number) + " Conversations About the Sea";
    if (type == ShelfContentType::action) {
        auto action = make<Action>();
        action->title = title;
        return action;
    }
    if (type == ShelfContentType::brick) {
        auto brick = make<Brick>();
        brick->artwork = newArtwork(number);
        return brick;
    }
    auto lockup = make<Lockup>();
    lockup->title = title;
    lockup->subtitles = {{"Harbour Radio"}};
    lockup->artwork = newArtwork(number);
    return lockup;
}

Ref<Page> newPage() {
    using enum ShelfContentType;
    // The list has four entries so that its period fits the change of direction: index 2 gives a
    // vertical shelf of large lockups, index 3 a horizontal one. Actions are thus vertical and
    // bricks horizontal.
    constexpr ShelfContentType types[] = {action, brick, largeLockup, largeLockup};
    auto page = make<Page>();
    for (int index = 0; index < shelfCount; ++index) {
        auto shelf = make<Shelf>(types[index % std::size(types)]);
        shelf->title = "Shelf " + std::to_string(index);
        shelf->isHorizontal = index % 2 == 1;
        // Numbers run on from shelf to shelf: shelf 3 gets 150 to 199, the last one ends at 9,999.
        // No two items share a number.
        for (int item = 0; item < itemCount; ++item)
            shelf->items.push_back(newItem(shelf->contentType, index * itemCount + item));
        page->shelves.push_back(shelf);
    }
    return page;
}

// Measures the time from the store's response to the layout of the first frame.
void openingShelfPage(benchmark::State& state) {
    for (auto _ : state) {
        StorePage open(newPage());
        // The page is built before the clock starts. SetIterationTime() expects seconds, hence the
        // division.
        state.SetIterationTime(milliseconds([&] { open.load(); }) / 1000);
    }
}
BENCHMARK(openingShelfPage)->UseManualTime()->Unit(benchmark::kMillisecond);

// The median duration of frames while scrolling far down. "newCells": cells created after all shelf types were visible.
void scrollingShelfPage(benchmark::State& state) {
    constexpr double wayPastAllKinds = 12'000;
    StorePage open(newPage());
    open.load();
    ui::CollectionView& list = open.page->collectionView();
    std::set<ui::Object*> known;
    // Holds a reference to each cell in `known`. Without it, a released cell's address could be
    // given to a new cell, which would then pass for a known one.
    std::vector<Ref<ui::Object>> cells;
    auto noteCells = [&] {
        auto note = [&](const Ref<ui::Object>& cell) {
            if (cell && known.insert(cell.get()).second) cells.push_back(cell);
        };
        for (const auto& cell : list.visibleCells()) {
            note(cell);
            auto row = ui::as<HorizontalShelfCollectionViewCell>(cell);
            for (int item = 0; row && item < itemCount; ++item) note(row->shelfView()->viewForItem(item));
        }
    };
    std::vector<double> frames;
    size_t cellsAtFirst = 0;
    for (auto _ : state) {
        frames.push_back(open.scroll());
        state.SetIterationTime(frames.back() / 1000);
        noteCells();
        // The last count taken above this offset is the baseline. If the list does not get that
        // far, "newCells" is 0.
        if (list.contentOffset().y < wayPastAllKinds) cellsAtFirst = cells.size();
        ui::MainQueue::runFor(0);
    }
    state.counters["median"] = median(frames);
    state.counters["newCells"] = double(cells.size() - cellsAtFirst);
}
// The number of iterations is fixed because it decides how far the list is scrolled, and with it
// the counters.
BENCHMARK(scrollingShelfPage)->UseManualTime()->Iterations(3000)->Unit(benchmark::kMillisecond);

}  // namespace
