#include <benchmark/benchmark.h>

#include "bench/Memory.h"
#include "kit/models/Lockup.h"
#include "kit/models/Page.h"
#include "kit/models/Shelf.h"
#include "platform/base/MainQueue.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/views/Window.h"
#include "quellan/shell/FlowTabBarController.h"
#include "quellan/shell/RootFlowController.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/RecordingHost.h"

namespace {

using namespace quellan;

// Provides all pages immediately, with more content than fits on the screen.
class ReadyStore : public ui::Object, public virtual StoreDataProviderProtocol {
public:
    Promise<Ref<Page>> page(ui::Url) override { return makePage(); }
    Promise<Ref<Page>> listenNowPage() override { return makePage(); }

private:
    static Ref<Page> makePage() {
        auto page = make<Page>();
        page->title = "Shows";
        for (int shelf = 0; shelf < 10; ++shelf) page->shelves.push_back(makeShelf(shelf));
        return page;
    }
    static Ref<Shelf> makeShelf(int number) {
        auto shelf = make<Shelf>(ShelfContentType::largeLockup);
        shelf->title = "Shelf " + std::to_string(number);
        shelf->isHorizontal = number % 2 == 0;
        for (int item = 0; item < 20; ++item) {
            auto lockup = make<Lockup>();
            lockup->title = "Conversations " + std::to_string(item);
            lockup->subtitles = {{"About music, machines and the sea"}};
            shelf->items.push_back(lockup);
        }
        return shelf;
    }
};

// Measures the time from creating the app to the first painted frame of a tab. Run this benchmark alone: otherwise the
// time does not include loading the fonts, and the memory includes that of other benchmarks.
void appStarts(benchmark::State& state) {
    ui::MainQueue::setClock(make<ui::ManualClock>());
    auto host = make<RecordingHost>();
    for (auto _ : state) {
        auto tabs = make<FlowTabBarController>();
        auto app = make<AppBootstrap>(host, make<ManualLibrary>(), host, tabs, host);
        app->setStoreDataProvider(make<ReadyStore>());
        auto window = make<ui::Window>();
        window->setRootViewController(app->rootViewController());
        tabs->setSelectedIndex(int(state.range(0)));
        window->setHidden(false);
        ui::MainQueue::runFor(0);
        ui::ScreenPicture screen;
        screen.update({window->layer()}, window->bounds().size(), 2);
        state.counters["resident MB"] = residentMegabytes();
    }
    RootFlowController::setShared(nullptr);
}
BENCHMARK(appStarts)->ArgName("tab")->Arg(0)->Arg(2)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
