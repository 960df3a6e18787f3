#include <benchmark/benchmark.h>

#include <ctime>

#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/media/PlayerLayer.h"

// What a playing video asks of the main thread. It plays for real, so only that thread's own time is counted.

namespace {

using namespace ui;

double millisecondsOfThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

const Url video = *Url::parse(
    "file://" + (Bundle::sharedFolder() / "host/catalogue/clips/trailers/keeper-of-small-lights.webm").string());

// A phone's screen with a video of 1280 × 720 across its width.
struct VideoScreen {
    VideoScreen() {
        MainQueue::setClock(make<SystemClock>());
        layer->setFrame({0, 100, 375, 211});
        layer->setPlayer(player);
        player->setMuted(true);
        update();
        drawing = MainQueue::addStep(MainQueue::Step::drawing, [this] { update(); });
    }
    void update() { screen.update({layer}, {375, 667}, 2); }

    const Ref<Player> player = make<Player>();
    const Ref<PlayerLayer> layer = make<PlayerLayer>();
    ScreenPicture screen;
    Subscription drawing;
};

void waitUntil(const std::function<bool()>& isDone) {
    while (!isDone()) MainQueue::runFor(0.01);
}

// "frame": milliseconds for each picture, from its arrival to the last pixel.
void playingVideo(benchmark::State& state) {
    VideoScreen phone;
    phone.player->setCurrentItem(make<PlayerItem>(make<UrlAsset>(video)));
    phone.player->play();
    waitUntil([&] { return phone.layer->readyForDisplay().get(); });
    int pictures = 0;
    auto picture = phone.player->picture().observe([&](const Ref<Image>&) { ++pictures; });
    double start = millisecondsOfThread();
    for (auto _ : state) MainQueue::runFor(5);
    state.counters["frame"] = (millisecondsOfThread() - start) / pictures;
}
BENCHMARK(playingVideo)->Iterations(1)->Unit(benchmark::kMillisecond);

// "start" and "release": the longest that either has held the main thread, in milliseconds.
void startingVideo(benchmark::State& state) {
    VideoScreen phone;
    double start = 0, release = 0;
    auto measure = [](double& longest, const auto& work) {
        double before = millisecondsOfThread();
        work();
        longest = std::max(longest, millisecondsOfThread() - before);
    };
    for (auto _ : state) {
        measure(start, [&] {
            phone.player->setCurrentItem(make<PlayerItem>(make<UrlAsset>(video)));
            phone.player->play();
        });
        waitUntil([&] { return phone.layer->readyForDisplay().get(); });
        measure(release, [&] { phone.player->setCurrentItem(nullptr); });
    }
    state.counters["start"] = start;
    state.counters["release"] = release;
}
BENCHMARK(startingVideo)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
