/*
 * Plays a video in a real window and measures how long the main thread is busy: per frame while
 * playing or paused, and at worst while starting and releasing. Phone holds the window, the view
 * and the picture of the screen. Its turn() is the unit of all measurements: it runs the queue
 * once, updates the picture, and then sleeps outside the measured time.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/views/Window.h"
#include "quellan/video/VideoView.h"

// A real video of 1280 × 720, as wide as a phone. What is counted is how long it holds the main thread.

namespace {

using namespace quellan;
using Time = std::chrono::steady_clock;

struct Phone {
    Phone() {
        // turn() sleeps in real time, so the queue needs a clock that goes on meanwhile.
        ui::MainQueue::setClock(make<ui::SystemClock>());
        // 375 × 720 / 1280 is 210.9, so the height keeps the proportions of the video.
        video->setFrame({0, 100, 375, 211});
        window->addSubview(video);
        window->setHidden(false);
    }

    // Returns without waiting for the first picture. Callers wait with longestTurnUntil(true).
    void open() {
        auto file = ui::Bundle::sharedFolder() / "host/catalogue/clips/trailers/keeper-of-small-lights.webm";
        video->set(ui::Url::parse("file://" + file.string()), "clip");
        video->videoPlayerView().play();
    }

    // A turn with its frame, in µs, without the time until the next one.
    double turn() {
        auto start = Time::now();
        ui::MainQueue::runFor(0);
        screen.update({ui::Ref<ui::Layer>(window->layer())}, window->bounds().size(), 2);
        double time = std::chrono::duration<double, std::micro>(Time::now() - start).count();
        std::this_thread::sleep_for(std::chrono::milliseconds(16));
        return time;
    }

    // Gives 0 if the state is already reached. There is no time limit, so the clip must exist and
    // be playable.
    double longestTurnUntil(bool isPlaying) {
        double longest = 0;
        while (video->isPlaying() != isPlaying) longest = std::max(longest, turn());
        return longest;
    }

    const Ref<ui::Window> window = make<ui::Window>();
    const Ref<VideoView> video = make<VideoView>(VideoConfiguration{.showAudioControl = true});
    ui::ScreenPicture screen;
};

void frameOfVideo(benchmark::State& state) {
    Phone phone;
    phone.open();
    phone.longestTurnUntil(true);
    if (!state.range(0)) phone.video->videoPlayerView().pause();
    for (int i = 0; i < 30; ++i) phone.turn();  // the controls have faded by then
    for (auto _ : state) state.SetIterationTime(phone.turn() / 1e6);
}
BENCHMARK(frameOfVideo)
    ->ArgName("plays")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(200)
    ->UseManualTime()
    ->Unit(benchmark::kMicrosecond);

void startAndReleaseOfVideo(benchmark::State& state) {
    Phone phone;
    double starting = 0, releasing = 0;
    auto longest = [](double& longest, const auto& act) {
        auto start = Time::now();
        act();
        longest = std::max(longest, std::chrono::duration<double, std::micro>(Time::now() - start).count());
    };
    for (auto _ : state) {
        longest(starting, [&] { phone.open(); });
        // The longest single hold, not the sum: if open() takes 3,000 µs and the turns after it
        // 900 and 5,000, the result is 5,000.
        starting = std::max(starting, phone.longestTurnUntil(true));
        longest(releasing, [&] { phone.video->videoPlayerView().reset(); });
        // Ten more turns catch work that reset() leaves for later.
        for (int i = 0; i < 10; ++i) releasing = std::max(releasing, phone.turn());
    }
    state.counters["starting"] = starting;
    state.counters["releasing"] = releasing;
}
// The time reported for this benchmark includes the sleeps. The two counters are the result.
BENCHMARK(startAndReleaseOfVideo)->Iterations(10);

}  // namespace
