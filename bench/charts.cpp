/*
 * Times the way from arriving charts data to a laid out top charts page. Each iteration builds a
 * store, loader, presenter and window with the timer paused, then resolves the store's promise,
 * runs the main queue and lays out the window with the timer running. The screen and the device
 * idiom are shared by the process, so they are set before the loop and go back to phone values
 * after it.
 */
#include <benchmark/benchmark.h>

#include "bench/StorePage.h"
#include "kit/models/Lockup.h"
#include "platform/graphics/Screen.h"
#include "platform/views/Device.h"
#include "quellan/store/TopChartsPageViewController.h"

// The top charts on a tablet: three charts of 200 items, side by side.

namespace {

using namespace quellan;

struct ChartsStore : ui::Object, virtual StoreDataProviderProtocol {
    Promise<Ref<TopChartsPage>> topCharts(std::optional<ui::Url>) override { return answer; }

    // The page gets this promise when it asks for the charts, and waits until the benchmark
    // resolves it.
    Promise<Ref<TopChartsPage>> answer;
};

Ref<TopChartsPage> newCharts() {
    constexpr int places = 200;
    auto charts = make<TopChartsPage>();
    for (const std::string title : {"Podcasts", "Episodes", "Apps"}) {
        auto shelf = make<Shelf>(ShelfContentType::smallLockup);
        for (int place = 1; place <= places; ++place) {
            auto lockup = make<Lockup>();
            lockup->ordinal = std::to_string(place);
            lockup->title = title + " about the sea, number " + std::to_string(place);
            lockup->subtitles = {{"Harbour Radio"}};
            lockup->artwork = newArtwork(place);
            shelf->items.push_back(lockup);
        }
        auto page = make<Page>();
        page->shelves = {shelf};
        charts->segments.push_back({title, "Top " + title, page});
    }
    return charts;
}

// Measures the time from the store's response to the layout of the first frame.
void topChartsOpen(benchmark::State& state) {
    ui::MainQueue::setClock(make<ui::ManualClock>());
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    for (auto _ : state) {
        state.PauseTiming();
        auto store = make<ChartsStore>();
        auto loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
        auto presenter = make<TopChartsPagePresenter>(store, nullptr, std::nullopt);
        auto window = make<ui::Window>();
        window->setHidden(false);
        window->setRootViewController(make<TopChartsPageViewController>(presenter, loader));
        // Runs what the new window and page have queued, so that this work isn't counted below.
        ui::MainQueue::runFor(0);
        auto charts = newCharts();
        state.ResumeTiming();

        store->answer.resolve(charts);
        ui::MainQueue::runFor(0);
        window->layoutIfNeeded();

        state.PauseTiming();
        // Releases the window and runs a second of queued work while the timer is paused, so
        // neither is counted.
        window = nullptr;
        ui::MainQueue::runFor(1);
        state.ResumeTiming();
    }
    ui::Device::current().setIdiom(ui::InterfaceIdiom::phone);
    ui::Screen::main().setBounds({0, 0, 375, 667});
}
BENCHMARK(topChartsOpen)->Unit(benchmark::kMillisecond);

}  // namespace
