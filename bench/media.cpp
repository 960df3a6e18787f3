#include <benchmark/benchmark.h>

#include "bench/Timing.h"
#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/media/PlayerLayer.h"

// The load of a playing video on the main thread. Measures processor time, since the video plays in real time.

namespace {

using namespace ui;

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

// "frame": milliseconds for each frame of the video, from receiving it to the last painted pixel.
void playingVideo(benchmark::State& state) {
    VideoScreen phone;
    phone.player->setCurrentItem(make<PlayerItem>(make<UrlAsset>(video)));
    phone.player->play();
    waitUntil([&] { return phone.layer->readyForDisplay().get(); });
    int pictures = 0;
    auto picture = phone.player->picture().observe([&](const Ref<Image>&) { ++pictures; });
    double time = 0;
    for (auto _ : state) time += threadMilliseconds([] { MainQueue::runFor(5); });
    state.counters["frame"] = time / pictures;
}
BENCHMARK(playingVideo)->Iterations(1)->Unit(benchmark::kMillisecond);

// "start" and "release": the most processor time that starting or releasing the player took on the main thread, in ms.
void startingVideo(benchmark::State& state) {
    VideoScreen phone;
    std::vector<double> starts, releases;
    for (auto _ : state) {
        starts.push_back(threadMilliseconds([&] {
            phone.player->setCurrentItem(make<PlayerItem>(make<UrlAsset>(video)));
            phone.player->play();
        }));
        waitUntil([&] { return phone.layer->readyForDisplay().get(); });
        releases.push_back(threadMilliseconds([&] { phone.player->setCurrentItem(nullptr); }));
    }
    state.counters["start"] = std::ranges::max(starts);
    state.counters["release"] = std::ranges::max(releases);
}
BENCHMARK(startingVideo)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
