/*
 * Times how the updates page takes in its data, once on a phone and once on a tablet. Each
 * iteration builds a new store, loader and window with the timer paused, and then resolves the
 * promise that the store hands out. The timed part is that answer, one turn of the main queue and
 * the layout. Idiom and screen are global, so updatesOpen() sets them first and puts the phone's
 * values back at the end.
 */
#include <benchmark/benchmark.h>

#include "bench/StorePage.h"
#include "kit/models/Lockup.h"
#include "kit/models/Paragraph.h"
#include "kit/models/Updates.h"
#include "kit/providers/StoreDataProviderWrapper.h"
#include "platform/graphics/Screen.h"
#include "platform/views/Device.h"
#include "quellan/store/UpdatesViewController.h"

// The updates page with a hundred apps and notes of 300 characters each, in one and two columns.

namespace {

using namespace quellan;

struct UpdatesStore : ui::Object, virtual StoreDataProviderProtocol {
    Promise<Ref<Updates>> updates() override { return answer; }

    // Public, so that the benchmark decides when the response arrives.
    Promise<Ref<Updates>> answer;
};

Ref<Updates> newUpdates() {
    constexpr int apps = 100;
    constexpr size_t lengthOfNotes = 300;
    auto updates = make<Updates>();
    for (int number = 1; number <= apps; ++number) {
        auto lockup = make<Lockup>();
        lockup->tolmId = TolmId(number);
        lockup->title = "App " + std::to_string(number);
        lockup->subtitles = {{"Harbour Radio"}};
        lockup->artwork = newArtwork(number);
        std::string notes;
        while (notes.size() < lengthOfNotes) notes += "Version " + std::to_string(number) + " is kinder to the gulls. ";
        // The loop stops at the first whole sentence past the limit. For app 1 that is 9 × 34 =
        // 306 characters, cut here to 300.
        notes.resize(lengthOfNotes);
        lockup->releaseNotes = make<Paragraph>();
        lockup->releaseNotes->text = {notes};
        updates->available.push_back(lockup);
    }
    return updates;
}

// Measures the time from the store's response to the layout of the first frame.
void updatesOpen(benchmark::State& state, ui::InterfaceIdiom idiom, const ui::Rect& screen) {
    ui::MainQueue::setClock(make<ui::ManualClock>());
    ui::Device::current().setIdiom(idiom);
    ui::Screen::main().setBounds(screen);
    for (auto _ : state) {
        state.PauseTiming();
        auto store = make<UpdatesStore>();
        auto wrapper =
            make<StoreDataProviderWrapper>(StoreDataProviderFactory{{.store = store}, make<NetworkObserver>()});
        auto loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
        auto window = make<ui::Window>();
        window->setHidden(false);
        window->setRootViewController(make<UpdatesViewController>(loader));
        // Lets the page do what it starts on appearing while the timer is still paused.
        ui::MainQueue::runFor(0);
        auto updates = newUpdates();
        state.ResumeTiming();

        store->answer.resolve(updates);
        ui::MainQueue::runFor(0);
        window->layoutIfNeeded();

        state.PauseTiming();
        // Taking down the page and the work it leaves on the queue belong neither to this time nor
        // to the next iteration's.
        window = nullptr;
        ui::MainQueue::runFor(1);
        state.ResumeTiming();
    }
    ui::Device::current().setIdiom(ui::InterfaceIdiom::phone);
    ui::Screen::main().setBounds({0, 0, 375, 667});
}
BENCHMARK_CAPTURE(updatesOpen, oneColumn, ui::InterfaceIdiom::phone, ui::Rect(0, 0, 375, 667))
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(updatesOpen, twoColumns, ui::InterfaceIdiom::tablet, ui::Rect(0, 0, 1024, 768))
    ->Unit(benchmark::kMillisecond);

}  // namespace
