/*
 * Times vertical scrolling through a page of 100 screenshot rows. The page is loaded and given a
 * second to settle, and then each iteration scrolls by the average height of a row and runs the
 * queued work untimed.
 */
#include <benchmark/benchmark.h>

#include "bench/StorePage.h"
#include "kit/models/Screenshots.h"

// Rows with screenshots of apps.

namespace {

using namespace quellan;

// A row with ten screenshots, which need no loading.
Ref<Shelf> newRow() {
    // One bitmap serves all screenshots of all rows. Being static, it needs no capture in the
    // provider below and outlives it.
    static const Ref<ui::Bitmap> bitmap = make<ui::Bitmap>(440, 782, ui::Bitmap::Format::opaque);
    auto screenshots = make<Screenshots>();
    for (int number = 0; number < 10; ++number) {
        auto screenshot = newArtwork(number);
        screenshot->width = 750;
        screenshot->height = 1334;
        // Calls the completion before returning, so the image is there at once.
        screenshot->imageProvider = [](ui::Size, const auto& completion) { completion(make<ui::Image>(bitmap, 2)); };
        screenshots->artwork.push_back(screenshot);
    }
    screenshots->platform = AppPlatform::phone;
    screenshots->showsPageControl = true;
    auto shelf = make<Shelf>(ShelfContentType::screenshots);
    shelf->items = {screenshots};
    return shelf;
}

// In each frame, one screenshot becomes visible and another one leaves the screen.
void scrollingRowsOfScreenshots(benchmark::State& state) {
    constexpr int rows = 100;
    auto content = make<Page>();
    for (int row = 0; row < rows; ++row) content->shelves.push_back(newRow());
    StorePage open(content);
    open.load();
    ui::MainQueue::runFor(1);
    // The total height divided by the rows includes any spacing: a height of 45,000 would give
    // steps of 450.
    double step = open.page->collectionView().contentSize().height / rows;
    std::vector<double> frames;
    for (auto _ : state) {
        frames.push_back(open.scroll(step));
        state.SetIterationTime(frames.back() / 1000);
        ui::MainQueue::runFor(0);
    }
    state.counters["median"] = median(frames);
}
BENCHMARK(scrollingRowsOfScreenshots)->UseManualTime()->Iterations(2000)->Unit(benchmark::kMillisecond);

}  // namespace
