#include <benchmark/benchmark.h>

#include <algorithm>

#include "host/PaintedScreen.h"
#include "host/PodcastApp.h"
#include "host/ScrollTester.h"
#include "host/pages/Tabs.h"

// Scrolls the sample app's four kinds of pages with a scroll test ten times down and up. Measures each frame from the
// scrolling step to the last painted pixel. The goal is to never miss a frame at 120 frames a second. Phones have two
// pixels per point, the large window on a desktop has one.

namespace {

using Options = ui::Value::Map;

void scroll(benchmark::State& state, Options options) {
    options.insert({{"scrollIterations", "10"}, {"scrollDelta", "40"}});
    for (auto _ : state) {
        auto app = ui::make<host::PodcastApp>(ui::make<host::Connection>());
        auto window = ui::make<ui::Window>();
        app->openIn(*window);
        auto tester = ui::make<host::ScrollTester>(app->tabs());
        auto frames = tester->run(quellan::PerformanceTestCase::from("scrolling", options).value());
        if (frames.empty()) return state.SkipWithError(tester->failure().c_str());
        std::ranges::sort(frames);
        state.counters["frames"] = double(frames.size());
        state.counters["median ms"] = frames[frames.size() / 2];
        state.counters["99% ms"] = frames[frames.size() * 99 / 100];
        state.counters["longest ms"] = frames.back();
    }
    ui::MainQueue::clear();
}

void scrolling(benchmark::State& state, const Options& options) {
    host::PaintedScreen phone;
    scroll(state, options);
}

void scrollingLargeWindow(benchmark::State& state, const Options& options) {
    host::PaintedScreen desktop({1920, 1080}, 1);
    scroll(state, options);
}

BENCHMARK_CAPTURE(scrolling, page, Options{{"tab", "browse"}})->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(scrolling, library, Options{{"tab", "library"}})->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(scrolling, search, Options{{"tab", "search"}, {"searchTerm", "the"}})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(scrolling, charts, Options{{"tab", "browse"}, {"pushToUrl", "x-vl3-internal:/charts"}})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(scrollingLargeWindow, page, Options{{"tab", "browse"}})->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
