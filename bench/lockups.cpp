/*
 * Times two costs of app lists: asking the cell classes for their sizes, and scrolling through a
 * loaded page of small lockups. Both benchmarks take their models from one factory, which varies
 * the title, artwork and price by number. The first calls the cell classes directly and is timed
 * as a whole, while the second reports the times that the page's own scroll call returns.
 */
#include <benchmark/benchmark.h>

#include "bench/StorePage.h"
#include "kit/actions/Action.h"
#include "kit/models/Lockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "platform/views/Device.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"

// Long lists of apps with offer buttons.

namespace {

using namespace quellan;
using enum ShelfContentType;

Ref<Lockup> newApp(int number) {
    auto app = make<Lockup>();
    app->title = std::to_string(number) + " Games for One Free Hand";
    app->subtitles = {{"Oxbow & Daughter"}};
    app->artwork = newArtwork(number);
    app->buttonAction = make<Action>();
    app->offerDisplayProperties = make<OfferDisplayProperties>();
    app->offerDisplayProperties->kind = OfferKind::app;
    app->offerDisplayProperties->itemId = TolmId(number);
    // The remainder keeps the price to at most two digits before the point: app 123 costs "$23.99"
    // and app 5 "$5.99".
    app->offerDisplayProperties->title = "$" + std::to_string(number % 100) + ".99";
    return app;
}

void measuringLockups(benchmark::State& state) {
    constexpr int count = 10'000;
    auto page = make<SnapshotPageTraitEnvironment>(ui::Size(375, 667), ui::DirectionalEdgeInsets(),
                                                   ui::Device::current().traitsOfWindow(375));
    auto app = newApp(1);
    for (auto _ : state) {
        for (int i = 0; i < count; ++i) {
            // Even steps use the small cell and odd ones the medium cell, so an iteration measures
            // the same app 5,000 times in each.
            const ModelViewClass& cells = modelViewType(i % 2 == 0 ? smallLockup : mediumLockup);
            benchmark::DoNotOptimize(cells.size(*app, {335, 667}, false, *page));
        }
    }
}
BENCHMARK(measuringLockups)->Unit(benchmark::kMillisecond);

void scrollingSmallLockups(benchmark::State& state) {
    auto shelf = make<Shelf>(smallLockup);
    for (int number = 0; number < 1000; ++number) shelf->items.push_back(newApp(number));
    auto content = make<Page>();
    content->shelves = {shelf};
    StorePage open(content);
    open.load();
    std::vector<double> frames;
    for (auto _ : state) {
        frames.push_back(open.scroll());
        state.SetIterationTime(frames.back() / 1000);
        // Runs queued work after the frame's time has been taken, so that it is not counted.
        ui::MainQueue::runFor(0);
    }
    state.counters["median"] = median(frames);
}
BENCHMARK(scrollingSmallLockups)->UseManualTime()->Iterations(3000)->Unit(benchmark::kMillisecond);

}  // namespace
